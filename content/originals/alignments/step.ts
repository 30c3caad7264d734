/*
 * Declares what the step requires, reads and writes; satisfies checks it but keeps its exact type.
 */
import type { Step } from '../../step';
import { bsbAlignments, bsbPhrases } from '../sources';

export const alignments = {
  required: { bsbAlignments, bsbPhrases },
  reads: ['bibles', 'originals/greek', 'originals/hebrew'],
  outputs: ['/data/align/BSB/', '/data/align/coverage.json'],
} satisfies Step;
