/*
 * Names the sources of the lexicons and the folder they are written to; all are optional, so
 * `build` tests each before use.
 */
import {
  dodson,
  hebrewLexicon,
  lsj,
  stepHebrew,
  strongsGreek,
  ubsGreek,
  ubsHebrew,
} from '../../lexicons/sources';
import { abbottSmith } from '../../originals/sources';
import type { Step } from '../../step';

export const lexicons = {
  optional: {
    abbottSmith,
    lsj,
    strongsGreek,
    hebrewLexicon,
    ubsGreek,
    ubsHebrew,
    dodson,
    stepHebrew,
  },
  outputs: ['/data/wordstudy/lexbooks/'],
} satisfies Step;
