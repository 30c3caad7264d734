import { spellingOf } from './tracedWords';
import { withApostrophes } from './typedPhrase';
import { versesWith, type WordIndex, writtenIn } from './wordIndex';
import { writtenWords } from './words';

/** What stands in quotation marks, in those of any language, is meant word for word. */
export const QUOTED = /["“”„«»]([^"“”„«»]+)["“”„«»]/g;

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
  const idsOf = (word: string, forms: string[]) => {
    const written = forms
      .flatMap((form) => words.get(form) ?? [])
      // A family may be called "armor" where the text has "armour".
      .filter((id) => id < families.length);
    const isKnown = written.length > 0 || versesWith(index, word).length > 0;
    return new Set(isKnown ? written : spellingsIn(index, word).map((each) => words.get(each)));
  };
  const wanted = typedWords.map((word) => ({
    ids: idsOf(word, withPossessive(word)),
    times: typedWords.filter((each) => each === word).length,
  }));
  const inPhrase = withApostrophes(typedWords).map((forms, at) =>
    idsOf(typedWords[at] ?? '', forms.flatMap(withPossessive)),
  );
  return (verse: number): FoundWords | undefined => {
    const own = text.subarray(textStarts[verse], textStarts[verse + 1]);
    const isPhrase = own.some((_, start) =>
      inPhrase.every((ids, at) => ids.has(own[start + at] ?? -1)),
    );
    if (isPhrase) return 'phrase';
    const hasAll = wanted.every(({ ids, times }) => {
      let missing = times;
      return own.some((word) => ids.has(word) && --missing === 0);
    });
    return hasAll ? 'words' : undefined;
  };
}

/** "Lord" is also in "lord's", which is only itself. */
function withPossessive(word: string): string[] {
  const forms = /['’]/.test(word) ? [word.replace('’', "'")] : [word, `${word}'s`];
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
