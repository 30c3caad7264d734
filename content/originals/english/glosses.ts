import { wordKey } from '@core/bible/words';
import { Tally } from '../tally';
import { isContentWord } from './smallWords';
import type { Phrase, TaggedVerse } from './taggedKjv';
import { createVerbGloss } from './verbs';

/** How a phrase is trimmed: to a verb's plain form, to a noun or adjective, or not at all. */
export type WordClass = 'verb' | 'passive' | 'noun' | 'other';

/** Makes a gloss of a King James phrase; empty when the phrase holds no word of that class. */
export type Glosser = (verse: TaggedVerse, phrase: Phrase, wordClass: WordClass) => string;

export function createGlosser(kjv: TaggedVerse[]): Glosser {
  const verbGloss = createVerbGloss(kjv);
  const spellings = new Tally();
  for (const { words } of kjv) {
    for (const [index, word] of words.entries()) {
      if (!opensClause(words, index) || /^[a-z]/.test(word))
        spellings.add(wordKey(word), bare(word));
    }
  }

  /** A capital that only opens a sentence or a speech is dropped. */
  function spelled(words: string[], index: number): string {
    const word = bare(words[index] ?? '');
    if (!opensClause(words, index)) return word;
    const lower = word.toLowerCase();
    const usual = spellings.usual(wordKey(word));
    return usual === lower ? lower : word;
  }

  return ({ words }, { english }, wordClass) => {
    const phrase = english.map((index) => spelled(words, index));
    if (wordClass === 'noun') return trimmed(phrase).join(' ');
    if (wordClass === 'other') return [...new Set(phrase)].join(' ');
    const lower = phrase.map((word) => word.toLowerCase());
    return verbGloss(lower, wordClass === 'passive');
  };
}

/** "and of the Son of man" gives "Son of man". */
function trimmed(phrase: string[]): string[] {
  const first = phrase.findIndex(isContentWord);
  return phrase.slice(first, first < 0 ? 0 : phrase.findLastIndex(isContentWord) + 1);
}

function opensClause(words: string[], index: number): boolean {
  return !/[A-Za-z']$/.test(words[index - 1] ?? '') || words[index]?.startsWith('(') === true;
}

function bare(word: string): string {
  return word.replace(/[^A-Za-z']/g, '');
}
