import type { HebrewLexiconEntry, HebrewMasterLexicon } from '@contract/lexicons';
import { spellingsOf, translitKey } from '@core/morphology/words/transliterations';
import { foldForSearch } from '@core/text/foldForSearch';
import { pointedHebrew } from '@core/text/pointedHebrew';

export type WordFilter = 'all' | 'verbs' | 'nouns';

/** An entry with what a search compares. */
interface Searchable {
  entry: HebrewLexiconEntry;
  /** What may have been typed whole, folded. */
  names: string[];
  translitKeys: string[];
  gloss: string;
}

const SHOWN = 100;

/** The most frequent word first, so that each search gives its results in that order. */
export function prepareSearch({ lexicon }: HebrewMasterLexicon): Searchable[] {
  return Object.values(lexicon)
    .sort((a, b) => (b.occurrences || 0) - (a.occurrences || 0))
    .map((entry) => {
      const spellings = spellingsOf(entry.transliteration, entry.hebrew);
      return {
        entry,
        names: [...[entry.hebrew, entry.id].map(foldForSearch), ...spellings],
        translitKeys: spellings.map(translitKey),
        gloss: foldForSearch(entry.gloss),
      };
    });
}

/**
 * The first hundred. First comes a word that was typed whole, with its points before others; then
 * those of `meant`, the numbers of words that the text may also mean, and then those that have it.
 */
export function findWords(
  words: Searchable[],
  query: string,
  filter: WordFilter,
  meant: readonly string[] = [],
): HebrewLexiconEntry[] {
  const text = foldForSearch(query);
  const [pointed, key] = [pointedHebrew(query.trim()), translitKey(query)];
  const places = new Map(meant.map((id, place) => [id, place + 3]));
  function rank({ entry, names, gloss, translitKeys }: Searchable): number {
    if (text === '') return 0;
    if (entry.hebrew === pointed) return 0;
    if (names.includes(text)) return 1;
    if (key !== '' && translitKeys.includes(key)) return 2;
    const isPart = [...names, gloss].some((it) => it.includes(text));
    return places.get(entry.id) ?? (isPart ? LAST : Number.POSITIVE_INFINITY);
  }
  return words
    .filter(({ entry }) => passes(entry, filter))
    .map((word) => ({ entry: word.entry, rank: rank(word) }))
    .filter(({ rank }) => rank <= LAST)
    .sort((a, b) => a.rank - b.rank)
    .slice(0, SHOWN)
    .map(({ entry }) => entry);
}

const LAST = Number.MAX_SAFE_INTEGER;

/** Any "v" or "n" in the code counts, so adverbs are among the verbs and pronouns among the nouns. */
function passes({ part_of_speech }: HebrewLexiconEntry, filter: WordFilter): boolean {
  if (filter === 'all') return true;
  return part_of_speech.includes(filter === 'verbs' ? 'v' : 'n');
}
