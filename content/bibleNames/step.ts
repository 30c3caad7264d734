import { BIBLE_NAMES_FILE } from '@contract/searchIndexes';
import { luther1912 } from '../bibles/sources';
import type { Step } from '../step';

/** How the names of the Bible are written and spoken in other languages. */
export const bibleNames = {
  optional: { luther1912 },
  reads: ['bibles', 'originals/greek', 'strongsIndexes', 'wordStudy/septuagint'],
  outputs: [BIBLE_NAMES_FILE],
} satisfies Step;
