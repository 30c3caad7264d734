import { VERSE_DEBATES_FILE, VERSE_TOPICS_FILE } from '@contract/verseStudy';
import type { Step } from '../step';

/** What is said on each side of much-disputed verses. */
export const verseStudy = {
  reads: [
    'bibles',
    'lexicons/greek',
    'library',
    'verseIndex',
    'debates/catalog',
    'debates/analysis',
  ],
  outputs: [VERSE_TOPICS_FILE, VERSE_DEBATES_FILE],
} satisfies Step;
