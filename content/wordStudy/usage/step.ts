import type { Step } from '../../step';
import { glaux, papyGreek } from '../sources';

/** How Greek outside the Bible uses the words of the New Testament. */
export const usage = {
  optional: { glaux, papyGreek },
  reads: ['originals/greek'],
  outputs: ['/data/wordstudy/usage/', '/data/wordstudy/papyri/'],
} satisfies Step;
