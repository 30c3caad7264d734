import type { Step } from '../../step';
import { collatinus, frenchEnglish, germanEnglish, lsj, taggedVulgate } from '../sources';

/** What a word means that the user selects in any text. */
export const wordLists = {
  optional: { lsj, collatinus, taggedVulgate, frenchEnglish, germanEnglish },
  reads: ['bibles', 'originals/greek', 'originals/hebrew', 'lexicons/greek', 'lexicons/hebrew'],
  outputs: ['/data/lexica/'],
} satisfies Step;
