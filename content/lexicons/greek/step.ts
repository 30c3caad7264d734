import { crossReferences } from '../../crossReferences/step';
import { abbottSmith } from '../../originals/sources';
import type { Step } from '../../step';
import { dodson, ubsGreek } from '../sources';

/** The lexicon of the Greek New Testament. */
export const greekLexicon = {
  required: { abbottSmith },
  optional: { dodson, ubsGreek, openBible: crossReferences.required.openBible },
  reads: ['originals/greek'],
  outputs: ['/data/greeklex/', '/data/lexicon-greek.json'],
} satisfies Step;
