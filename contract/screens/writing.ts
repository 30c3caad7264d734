/** A sermon on a verse, by the approach of this id. */
export interface SermonStart {
  ref?: string;
  text?: string;
  workflow?: string | null;
}

export interface WritingScreens {
  START_WRITING: { openDocId?: string };
  'SERMON CREATOR': {
    /** The id of a sermon's document in My Study. */
    openSermonId?: string;
    /** A day of the planner, such as "2026-04-05". */
    openPlanDay?: string;
    findIllustration?: string;
    startOn?: SermonStart;
  };
}
