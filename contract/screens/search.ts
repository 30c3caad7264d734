import type { NoFields } from './noFields';

export interface SearchScreens {
  SEARCH: NoFields;
  RESEARCH: { qmbotSavedId?: string };
}
