import type { NoFields } from './noFields';

export interface TeachingScreens {
  CURRICULUM_STUDIO: NoFields;
  MEMORIZE: { openMemoryList?: string };
  'READING PLANS': NoFields;
}
