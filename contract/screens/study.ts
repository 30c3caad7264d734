import type { NoFields } from './noFields';

export interface StudyScreens {
  MY_STUDY: { openDocId?: string; category?: string };
  'STUDY SHEETS': { openSheetId?: string };
  'STUDY MATERIAL': NoFields;
  /** The second is the id of a worksheet's document in My Study. */
  'STUDY WORKFLOWS': { openWorkflowId?: string; openWorksheetId?: string };
}
