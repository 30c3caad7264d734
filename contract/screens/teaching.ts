/*
 * Types the optional id or list that opens two of these screens.
 */
import type { NoFields } from './noFields';

export interface TeachingScreens {
  CURRICULUM_STUDIO: { openCurriculumId?: string };
  MEMORIZE: { openMemoryList?: string };
  'READING PLANS': NoFields;
}
