/*
 * Types the opening fields of three screens; only `TIMELINE` has one.
 */
import type { NoFields } from './noFields';

export interface TimelineScreens {
  TIMELINE: { openTimelineId?: string };
  'BIBLE MAPS': NoFields;
  'MAPS GALLERY': NoFields;
}
