export interface NoteScreens {
  NOTES: { openNotePath?: string; noteTitle?: string };
}
