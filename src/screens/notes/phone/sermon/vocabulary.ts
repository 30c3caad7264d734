/*
 * Gathers the names of Bible books and of library authors into one list without repeats. Author
 * fields are free text, so they are split into single names and cleaned of roles and suffixes
 * first. Full names come before bare surnames, and the first spelling met is the one kept.
 */
import { books } from '@core/bible/books';
import { oneLine } from '@core/text/oneLine';
import { loadLibraryCatalog } from '@/shared/library/catalog';

const ORDINALS = ['First', 'Second', 'Third'];
const NOT_A_NAME = /^(various|unknown|anonymous|editors?|ed\.?|compiler|translator|others?|n\/a)$/i;
const SUFFIX = /^(jr\.?|sr\.?|ii|iii|iv)$/i;

/** The words that speech recognition should favour: the Bible's books and the library's authors. */
export async function recognitionVocabulary(): Promise<string[]> {
  // A leading 1 picks index 0, "First". A digit without an entry is dropped.
  const spoken = books.map(({ name }) =>
    name.replace(/^\d/, (digit) => ORDINALS[Number(digit) - 1] ?? ''),
  );
  const authors = authorVocabulary(await loadLibraryCatalog());
  return firstOfEach([...spoken, 'Psalm', 'Song of Songs', ...authors], (word) =>
    word.toLowerCase(),
  );
}

/** The names, then their surnames. */
export function authorVocabulary(records: readonly { author?: string }[]): string[] {
  // Brackets go first, so that a comma or "and" inside them does not split a name.
  const parts = records
    .flatMap(({ author = '' }) =>
      author.replace(/\([^)]*\)/g, ' ').split(/[&;,]|\b(?:and|with)\b/i),
    )
    .map(oneLine)
    .filter((part) => part.length >= 3 && /[a-z]{2}/i.test(part))
    .filter((part) => !NOT_A_NAME.test(part) && !SUFFIX.test(part));
  // The key ignores the space after a full stop, so "A. B. Smith" and "a.b. smith" count as one.
  const names = firstOfEach(parts, (name) => name.toLowerCase().replaceAll('. ', '.'));
  // Suffixes are removed before the first word is skipped, so a single name has no surname. Those
  // under three letters, not counting full stops, are left out.
  const surnames = names.flatMap((name) => {
    const last =
      name
        .split(' ')
        .filter((word) => !SUFFIX.test(word))
        .slice(1)
        .at(-1) ?? '';
    return last.replaceAll('.', '').length >= 3 ? last : [];
  });
  return [...names, ...firstOfEach(surnames, (name) => name.toLowerCase())];
}

/**
 * A Map keeps insertion order, so the result follows the input.
 */
function firstOfEach(words: string[], keyOf: (word: string) => string): string[] {
  const first = new Map<string, string>();
  for (const word of words) if (!first.has(keyOf(word))) first.set(keyOf(word), word);
  return [...first.values()];
}
