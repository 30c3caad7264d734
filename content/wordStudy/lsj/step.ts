import { lsj as source } from '../../lexicons/sources';
import type { Step } from '../../step';

/** What Liddell, Scott and Jones say of the words of the New Testament. */
export const lsj = {
  required: { lsj: source },
  reads: ['originals/greek', 'lexicons/greek', 'library/lexicons'],
  outputs: ['/data/wordstudy/lsj-nt.json'],
} satisfies Step;
