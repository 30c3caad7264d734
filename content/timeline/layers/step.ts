import { TIMELINE_FOLDER } from '@contract/timeline';
import type { Step } from '../../step';

/** Sets of dated entries, each cited to words of a library book. */
export const timelineLayers = {
  reads: ['library'],
  outputs: [TIMELINE_FOLDER],
} satisfies Step;
