import { transcriptions } from '../editions/sources';
import { sblgnt } from '../originals/sources';
import type { Step } from '../step';

/** What the early manuscripts and the printed editions read in each verse of the New Testament. */
export const manuscripts = {
  required: { transcriptions, sblgnt },
  reads: ['originals/greek', 'editions'],
  outputs: ['/data/manuscripts/'],
} satisfies Step;
