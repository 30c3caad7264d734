/** A sermon on a verse, by the approach of this id. */
export interface SermonStart {
  ref?: string;
  text?: string;
  workflow?: string | null;
}

export interface WritingScreens {
  START_WRITING: { openDocId?: string };
  /** The id of a sermon's document in My Study. */
  'SERMON CREATOR': { openSermonId?: string; findIllustration?: string; startOn?: SermonStart };
}
