export interface NoteScreens {
  NOTES: {
    openNotePath?: string;
    noteTitle?: string;
    /** Below the notes folder: finds the note on another device, whose folder lies elsewhere. */
    relativePath?: string;
  };
}
