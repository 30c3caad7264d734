/*
 * Declares the sources that the Hebrew step reads and the paths that it writes.
 */
import { hebrewLexicon, septuagintEquivalents, ubsHebrew } from '../../lexicons/sources';
import type { Step } from '../../step';
import { bsbAlignments, bsbPhrases, etcbc, oshb, ubsHebrewDomains } from '../sources';

/**
 * `satisfies` checks the shape against `Step` but keeps the exact keys, so `oshb` stays distinct
 * from the optional sources.
 */
export const hebrew = {
  required: { oshb },
  optional: {
    bsbAlignments,
    bsbPhrases,
    etcbc,
    hebrewLexicon,
    septuagintEquivalents,
    ubsHebrew,
    ubsHebrewDomains,
  },
  // The Septuagint.
  readsIfBuilt: ['editions'],
  outputs: [
    '/data/hebrewOT/',
    '/data/macula-hebrew/',
    '/data/breakdown-hebrew/',
    '/data/morph/hebrew-ot.json',
    '/data/morph/hebrew-ot-syntax.json',
    '/data/morph/hebrew-ot-domains.json',
    '/data/morph/hebrew-ot-forms.json',
  ],
} satisfies Step;
