import { kjv } from '../../bibles/sources';
import type { Step } from '../../step';

/** How the English versions render each Greek and Hebrew word, use by use. */
export const renderings = {
  required: { kjv },
  reads: ['bibles', 'originals/greek', 'originals/hebrew', 'originals/alignments'],
  outputs: [
    '/data/wordstudy/renderings-nt.json',
    '/data/wordstudy/renderings-ot.json',
    '/data/wordstudy/renderings-occ-nt/',
    '/data/wordstudy/renderings-occ-ot/',
  ],
} satisfies Step;
