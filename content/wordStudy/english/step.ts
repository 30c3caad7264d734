import { kjv } from '../../bibles/sources';
import { strongsGreek } from '../../lexicons/sources';
import type { Step } from '../../step';

/** The Greek and Hebrew words behind each English one of the King James Version. */
export const english = {
  required: { kjv, strongsGreek },
  reads: ['originals/greek', 'originals/hebrew', 'lexicons/greek', 'lexicons/hebrew'],
  outputs: ['/data/wordstudy/english/', '/data/wordstudy/english-lex.json'],
} satisfies Step;
