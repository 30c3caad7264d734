import type { NoFields } from './noFields';

export interface StudyScreens {
  MY_STUDY: { openDocId?: string; category?: string };
  'STUDY SHEETS': { openSheetId?: string };
  'STUDY MATERIAL': NoFields;
  'STUDY WORKFLOWS': { openWorkflowId?: string };
}
