import { hebrewLexicon, strongsGreek } from '../../lexicons/sources';
import type { Step } from '../../step';

/** What Strong’s dictionaries say of where a word comes from, and the Hebrew words by their roots. */
export const dictionaries = {
  required: { strongsGreek, hebrewLexicon },
  outputs: [
    '/data/wordstudy/strongs-greek.json',
    '/lexicon/strongs-hebrew.json',
    '/data/wordstudy/hebrew-roots.json',
  ],
} satisfies Step;
