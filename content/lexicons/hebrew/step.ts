import { crossReferences } from '../../crossReferences/step';
import { oshb } from '../../originals/sources';
import type { Step } from '../../step';
import { hebrewLexicon as source, stepHebrew, strongsGreek } from '../sources';

/** The lexicon of the Hebrew Bible. */
export const hebrewLexicon = {
  required: { hebrewLexicon: source, strongsGreek },
  optional: {
    oshb,
    stepHebrew,
    openBible: crossReferences.required.openBible,
  },
  reads: ['originals/hebrew', 'lexicons/greek', 'wordStudy/septuagint'],
  outputs: [
    '/lexicon/hebrew-lexicon-master.json',
    '/lexicon/hebrew-master/',
    '/lexicon/hebrew-detail/',
    '/lexicon/bdb.json',
  ],
} satisfies Step;
