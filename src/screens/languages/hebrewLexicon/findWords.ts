import type { HebrewLexiconEntry, HebrewMasterLexicon } from '@contract/lexicons';
import { foldForSearch } from '@core/text/foldForSearch';

export type WordFilter = 'all' | 'verbs' | 'nouns';

/** An entry with the folded texts that a search compares. */
interface Searchable {
  entry: HebrewLexiconEntry;
  /** What may have been typed whole. */
  names: string[];
  gloss: string;
}

const SHOWN = 100;

/** The most frequent word first, so that each search gives its results in that order. */
export function prepareSearch({ lexicon }: HebrewMasterLexicon): Searchable[] {
  return Object.values(lexicon)
    .sort((a, b) => (b.occurrences || 0) - (a.occurrences || 0))
    .map((entry) => {
      const names = [entry.hebrew, entry.transliteration, entry.id].map(foldForSearch);
      return { entry, names, gloss: foldForSearch(entry.gloss) };
    });
}

/** The first hundred. A word, transliteration or number that was typed whole comes first. */
export function findWords(
  words: Searchable[],
  query: string,
  filter: WordFilter,
): HebrewLexiconEntry[] {
  const text = foldForSearch(query);
  const found = words.filter(
    ({ entry, names, gloss }) =>
      passes(entry, filter) && [...names, gloss].some((it) => it.includes(text)),
  );
  const isExact = ({ names }: Searchable) => names.includes(text);
  return [...found.filter(isExact), ...found.filter((word) => !isExact(word))]
    .slice(0, SHOWN)
    .map(({ entry }) => entry);
}

/** Any "v" or "n" in the code counts, so adverbs are among the verbs and pronouns among the nouns. */
function passes({ part_of_speech }: HebrewLexiconEntry, filter: WordFilter): boolean {
  if (filter === 'all') return true;
  return part_of_speech.includes(filter === 'verbs' ? 'v' : 'n');
}
