import { septuagintEquivalents } from '../../lexicons/sources';
import type { Step } from '../../step';
import { bsbAlignments, bsbPhrases, etcbc, oshb, septuagintLemmas } from '../sources';

export const hebrew = {
  required: { oshb },
  optional: { bsbAlignments, bsbPhrases, etcbc, septuagintLemmas, septuagintEquivalents },
  outputs: ['/data/hebrewOT/', '/data/macula-hebrew/'],
} satisfies Step;
