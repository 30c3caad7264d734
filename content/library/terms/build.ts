/*
 * Counts how often each word stem occurs in each book and writes the result as one index. Books
 * are read one at a time through a generator, so their texts need not all be held at once. The
 * index names a book by its position in the list of books, so that list and the token counts must
 * stay in the same order.
 */
import { CORPUS_TERM_FILE, type CorpusTermIndex } from '@contract/corpusIndexes';
import { isTermStopWord, stemTerm } from '@core/search/termStem';
import { writeJsonLines } from '@core/text/jsonLines';
import { copyOf } from '../../formats/copyOf';
import type { Folder, StepContext } from '../../step';
import { readBookFiles } from '../bookFiles';
import { chaptersOf } from '../search/searchDatabase';

const SHORTEST_STEM = 3;

export function build({ outputOf, output }: StepContext): void {
  const terms = indexTerms(readTexts(outputOf('library')));
  output.write(CORPUS_TERM_FILE, writeJsonLines(terms));
  console.log(`Terms: ${terms.vocabulary} in ${terms.files} books, ${terms.tokens} words`);
}

function* readTexts(library: Folder) {
  for (const { book, slug, file, ads } of readBookFiles(library)) {
    const texts = chaptersOf(file.toString(), ads).map(({ text }) => text);
    yield { id: slug, title: book.title, texts };
  }
}

export function indexTerms(
  library: Iterable<{ id: string; title: string; texts: string[] }>,
): CorpusTermIndex {
  const books: CorpusTermIndex['books'] = [];
  const bookTokens: number[] = [];
  const postings = new Map<string, [book: number, count: number][]>();
  const stemOf = new Map<string, string>();
  for (const { id, title, texts } of library) {
    const counts = new Map<string, number>();
    let tokens = 0;
    for (const text of texts)
      for (const word of text.toLowerCase().match(/[a-z']+/g) ?? []) {
        // Stop words and short stems count here too, though they are not indexed.
        tokens += 1;
        let stem = stemOf.get(word);
        if (stem === undefined) {
          // The empty stem marks a stop word. It is remembered like the others, and is too short
          // to be counted below.
          stem = isTermStopWord(word) ? '' : copyOf(stemTerm(word));
          stemOf.set(copyOf(word), stem);
        }
        if (stem.length >= SHORTEST_STEM) counts.set(stem, (counts.get(stem) ?? 0) + 1);
      }
    for (const [stem, count] of counts) {
      const ofStem = postings.get(stem) ?? [];
      postings.set(stem, ofStem);
      // The book is not in the list yet, so the length is the position it is about to get: 0 for
      // the first.
      ofStem.push([books.length, count]);
    }
    books.push({ id, title });
    bookTokens.push(tokens);
  }
  return {
    // No clock enters a build, so that the same books give the same file.
    generated: `from ${books.length} books`,
    files: books.length,
    totalBooks: books.length,
    vocabulary: postings.size,
    tokens: bookTokens.reduce((sum, count) => sum + count, 0),
    books,
    bookTokens,
    index: Object.fromEntries([...postings].sort(([a], [b]) => (a < b ? -1 : 1))),
  };
}
