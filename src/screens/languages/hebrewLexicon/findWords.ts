import type { HebrewLexiconEntry, HebrewMasterLexicon } from '@contract/lexicons';

export type WordFilter = 'all' | 'verbs' | 'nouns';

/** An entry with what the search compares, in lower case. */
interface Searchable {
  entry: HebrewLexiconEntry;
  transliteration: string;
  texts: string[];
}

const SHOWN = 100;

/** The most frequent word first, so that each search gives its results in that order. */
export function prepareSearch({ lexicon }: HebrewMasterLexicon): Searchable[] {
  return Object.values(lexicon)
    .sort((a, b) => (b.occurrences || 0) - (a.occurrences || 0))
    .map((entry) => {
      const transliteration = entry.transliteration.toLowerCase();
      const texts = [transliteration, entry.gloss.toLowerCase(), entry.id.toLowerCase()];
      return { entry, transliteration, texts };
    });
}

/** The first hundred. A word whose transliteration or number was typed whole comes first. */
export function findWords(
  words: Searchable[],
  query: string,
  filter: WordFilter,
): HebrewLexiconEntry[] {
  const text = query.toLowerCase();
  const found = words.filter(
    ({ entry, texts }) =>
      passes(entry, filter) &&
      (entry.hebrew.includes(query) || texts.some((it) => it.includes(text))),
  );
  const isExact = ({ entry, transliteration }: Searchable) =>
    text !== '' && (transliteration === text || entry.id.toLowerCase() === text);
  return [...found.filter(isExact), ...found.filter((word) => !isExact(word))]
    .slice(0, SHOWN)
    .map(({ entry }) => entry);
}

/** Any "v" or "n" in the code counts, so adverbs are among the verbs and pronouns among the nouns. */
function passes({ part_of_speech }: HebrewLexiconEntry, filter: WordFilter): boolean {
  if (filter === 'all') return true;
  return part_of_speech.includes(filter === 'verbs' ? 'v' : 'n');
}
