import { SPEAKERS_FILE } from '@contract/speakers';
import { kjv } from '../bibles/sources';
import type { Step } from '../step';

/** Who speaks in each verse of the Bible, and to whom, as far as a text says it. */
export const speakers = {
  required: { kjv },
  reads: ['bibles'],
  readsIfBuilt: ['originals/greek', 'originals/hebrew', 'originals/alignments'],
  outputs: [SPEAKERS_FILE],
} satisfies Step;
