import { BIBLE_NAMES_FILE } from '@contract/searchIndexes';
import { luther1912, vulgate } from '../bibles/sources';
import type { Step } from '../step';

/** How the names of the Bible are written and spoken in other languages, and who writes here. */
export const bibleNames = {
  optional: { luther1912, vulgate },
  reads: [
    'bibles',
    'originals/greek',
    'strongsIndexes',
    'wordStudy/dictionaries',
    'wordStudy/septuagint',
    'library',
    'debates/catalog',
  ],
  dataPackages: {
    'dictionary-en': {
      name: 'English spelling dictionary',
      what: 'The words of today’s English, by which the search tells them from misspelt ones.',
      by: 'Kevin Atkinson and others; arranged by Titus Wormer',
      licence: 'MIT and BSD',
      licenceUrl: 'https://github.com/wooorm/dictionaries/blob/main/dictionaries/en/license',
      url: 'http://wordlist.aspell.net',
    },
  },
  outputs: [BIBLE_NAMES_FILE],
} satisfies Step;
