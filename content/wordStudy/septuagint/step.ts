import { septuagintEquivalents } from '../../lexicons/sources';
import type { Step } from '../../step';

/** The Greek words by which the Septuagint renders the Hebrew ones, and the reverse. */
export const septuagint = {
  // They went into the Hebrew text that this step reads; without them it has nothing to say.
  required: { septuagintEquivalents },
  reads: ['originals/greek', 'originals/hebrew', 'editions'],
  outputs: ['/data/wordstudy/lxx-bridge.json'],
} satisfies Step;
