/** What a few library books say on verses that the debates fight over. */
import type { BookTagsIndex } from '@contract/debates';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { bookPath } from '@core/books/catalog';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { expandVerses, formatVerseKey, parseDebateRef } from '@core/debates/references';
import { groupBy } from '@core/groupBy';
import type { Folder } from '../../step';
import { withoutMarkup } from '../../verseIndex/citations';
import type { Verdict } from './marks';
import marked from './marks/books.json';
import { hashWords } from './places';

/** A claim, and the place of the words on which it rests. */
interface MarkedClaim {
  book: string;
  pn: number;
  refs: string[];
  claim: string;
  start: number;
  end: number;
  hash: string;
  verdict?: Verdict;
}

const PROVENANCE = { proposer: 'a machine reading', verifier: 'a second reading' };

export function bookTagsFile(library: Folder): BookTagsIndex {
  const claims = (marked as MarkedClaim[]).filter(({ verdict }) => verdict === 'supported');
  const catalog: CatalogBook[] = JSON.parse(library.text(CATALOG_FILE));
  const books: BookTagsIndex['books'] = [];
  const tags: BookTagsIndex['tags'] = [];
  for (const [slug, own] of groupBy(claims, ({ book }) => book)) {
    const record = catalog.find(({ xmlUrl }) => xmlUrl === bookPath(slug));
    if (!record) continue;
    const { title, author, year, categories } = record;
    const id = String(record.id);
    books.push({ id, title, author, year, kind: categories[0] });
    const paragraphs = readParagraphs(library.text(bookPath(slug)));
    for (const { pn, refs, claim, start, end, hash } of own) {
      const quote = (paragraphs.get(pn) ?? '').slice(start, end);
      if (hashWords(quote) !== hash) {
        throw new Error(`“${claim}” has lost its words in paragraph ${pn} of ${slug}`);
      }
      tags.push({ b: id, pn, ref: refs.join('; '), vk: refs.flatMap(verseKeys), claim, quote });
    }
  }
  return { books, provenance: PROVENANCE, tags };
}

function readParagraphs(xml: string): Map<number | undefined, string> {
  const sections = parseSectionsSync(xml, null, null, { windowed: true });
  return new Map(
    sections.flatMap(({ paragraphs }) =>
      paragraphs.map(({ pn, text }) => [pn, withoutMarkup(text)] as const),
    ),
  );
}

function verseKeys(reference: string): string[] {
  const ref = parseDebateRef(reference);
  return ref ? expandVerses(ref).map(formatVerseKey) : [];
}
