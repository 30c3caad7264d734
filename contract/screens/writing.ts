export interface WritingScreens {
  START_WRITING: { openDocId?: string };
  /** The id of a sermon's document in My Study. */
  'SERMON CREATOR': { openSermonId?: string };
}
