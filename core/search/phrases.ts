import { spellingOf } from './tracedWords';
import { versesWith, type WordIndex, writtenIn } from './wordIndex';
import { writtenWords } from './words';

const QUOTED = /["“”„«»]([^"“”„«»]+)["“”„«»]/g;

/** What stands in quotation marks, in those of any language, is meant word for word. */
export const quotedPhrases = (query: string): string[] =>
  [...query.matchAll(QUOTED)].map(([, phrase = '']) => phrase);

/** All the words, as they were typed: one after the other, or apart. */
export type FoundWords = 'phrase' | 'words';

/**
 * Tells what a verse has of the words that were typed. A word that the version does not have may stand
 * there in another spelling, "armor" as "armour", but not in another form.
 */
export function wordFinder(index: WordIndex, typed: string) {
  const { text, textStarts, words, families } = index;
  const typedWords = writtenWords(typed);
  const wanted = typedWords.map((word) => {
    const written = possessivesOf(word)
      .flatMap((each) => words.get(each) ?? [])
      // A family may be called "armor" where the text has "armour".
      .filter((id) => id < families.length);
    const isKnown = written.length > 0 || versesWith(index, word).length > 0;
    return new Set(isKnown ? written : spellingsIn(index, word).map((each) => words.get(each)));
  });
  const isRepeated = new Set(typedWords).size < typedWords.length;
  const timesWanted = (word: string) => typedWords.filter((each) => each === word).length;
  const hasAllRepeated = (own: Uint16Array) =>
    wanted.every(
      (ids, at) => own.filter((word) => ids.has(word)).length >= timesWanted(typedWords[at] ?? ''),
    );
  return (verse: number): FoundWords | undefined => {
    const own = text.subarray(textStarts[verse], textStarts[verse + 1]);
    if (!wanted.every((ids) => own.some((word) => ids.has(word)))) return undefined;
    if (isRepeated && !hasAllRepeated(own)) return undefined;
    const isPhrase = own.some((_, start) =>
      wanted.every((ids, at) => ids.has(own[start + at] ?? -1)),
    );
    return isPhrase ? 'phrase' : 'words';
  };
}

/** "Lord" and "lords" are also "lord's", which people type without its sign; "lord's" is only itself. */
function possessivesOf(word: string): string[] {
  const forms = /['’]/.test(word)
    ? [word.replace('’', "'")]
    : [word, `${word}'s`, word.replace(/s$/, "'s")];
  return forms.flatMap((form) => [form, form.replace("'", '’')]);
}

const spellingsIn = (index: WordIndex, word: string) => writtenIn(index).filter(spellingOf(word));

/** Whether a verse has all that was typed, as it stands: "What is truth?" */
export function hasPhrase(index: WordIndex, typed: string): boolean {
  const [first = []] = writtenWords(typed)
    .map((word) => versesWith(index, word))
    .sort((a, b) => a.length - b.length);
  const find = wordFinder(index, typed);
  return [...first].some((verse) => find(verse) === 'phrase');
}
