import { SPEAKERS_FILE } from '@contract/speakers';
import type { Step } from '../step';

/** Who says what in the Bible. */
export const speakers = {
  reads: ['bibles'],
  outputs: [SPEAKERS_FILE],
} satisfies Step;
