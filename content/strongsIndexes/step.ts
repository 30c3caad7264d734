import { VERSE_STRONGS_FILE } from '@contract/corpusIndexes';
import { STRONGS_WORDS_FILES, WORD_SOUNDS_FILES } from '@contract/searchIndexes';
import type { Step } from '../step';

/** Where each Greek and Hebrew word stands, for the search by Strong's number or lemma. */
export const strongsIndexes = {
  reads: ['originals/greek', 'originals/hebrew', 'lexicons/greek', 'lexicons/hebrew', 'editions'],
  outputs: [
    '/data/greek-strongs-index.json',
    '/data/hebrew-strongs-index.json',
    STRONGS_WORDS_FILES.greek,
    STRONGS_WORDS_FILES.hebrew,
    WORD_SOUNDS_FILES.greek,
    WORD_SOUNDS_FILES.hebrew,
    VERSE_STRONGS_FILE,
  ],
} satisfies Step;
