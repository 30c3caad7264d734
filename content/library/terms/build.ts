import { CORPUS_TERM_FILE, type CorpusTermIndex } from '@contract/corpusIndexes';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { slugOfBookPath } from '@core/books/catalog';
import { isTermStopWord, stemTerm } from '@core/search/termStem';
import { writeJsonLines } from '@core/text/jsonLines';
import { copyOf } from '../../formats/copyOf';
import type { StepContext } from '../../step';
import { chaptersOf } from '../search/searchDatabase';

const SHORTEST_STEM = 3;

export function build({ outputOf, output }: StepContext): void {
  const library = outputOf('library');
  const files = new Set(library.list());
  const read = (path: string) => library.text(path.slice(1));
  const catalog: CatalogBook[] = JSON.parse(read(CATALOG_FILE));
  function* books() {
    for (const { xmlUrl, title } of catalog) yield readBook(xmlUrl, title);
  }
  function readBook(xmlUrl: string, title: string) {
    const id = slugOfBookPath(xmlUrl) as string;
    const adsFile = `/data/ads/${id}.json`;
    const ads: number[] = files.has(adsFile.slice(1)) ? JSON.parse(read(adsFile)).hide : [];
    const texts = chaptersOf(read(xmlUrl), new Set(ads)).map(({ text }) => text);
    return { id, title, texts };
  }
  const terms = indexTerms(books());
  output.write(CORPUS_TERM_FILE, writeJsonLines(terms));
  console.log(`Terms: ${terms.vocabulary} in ${terms.files} books, ${terms.tokens} words`);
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
        tokens += 1;
        let stem = stemOf.get(word);
        if (stem === undefined) {
          stem = isTermStopWord(word) ? '' : copyOf(stemTerm(word));
          stemOf.set(copyOf(word), stem);
        }
        if (stem.length >= SHORTEST_STEM) counts.set(stem, (counts.get(stem) ?? 0) + 1);
      }
    for (const [stem, count] of counts) {
      const ofStem = postings.get(stem) ?? [];
      postings.set(stem, ofStem);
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
