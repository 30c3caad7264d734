import type { NoFields } from './noFields';

export interface WritingScreens {
  START_WRITING: { openDocId?: string };
  'SERMON CREATOR': NoFields;
}
