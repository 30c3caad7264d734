/*
 * Declares one output file, and two sources the step can do without.
 */
import type { Step } from '../../step';
import { hebrewLexicon, strongsGreek } from '../sources';

export const pronunciations = {
  optional: { strongsGreek, hebrewLexicon },
  outputs: ['/data/pronunciation.json'],
} satisfies Step;
