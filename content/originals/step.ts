/*
 * Declares a step's sources and output paths; `satisfies` checks them against Step yet keeps the
 * exact source keys in its type.
 */
import { kjv } from '../bibles/sources';
import type { Step } from '../step';
import { abbottSmith, etcbc, oshb, sblgnt, statResGnt } from './sources';

export const originals = {
  required: { kjv },
  optional: { sblgnt, statResGnt, abbottSmith, oshb, etcbc },
  outputs: [
    '/data/greekNT/',
    '/data/align/KJV/',
    '/data/hebrewOT/',
    '/data/kjv-word-to-strongs.json',
  ],
} satisfies Step;
