/** What a few library books say on verses that the debates fight over. */
import type { BookTagsIndex } from '@contract/debates';
import { parseDebateRef, verseKeysOf } from '@core/debates/references';
import { groupBy } from '@core/groupBy';
import { openQuotableBook, type PlaceInBook } from '../../library/quotedWords';
import type { Folder } from '../../step';
import type { Verdict } from '../marks/marks';
import marked from '../marks/records/books.json';

/** A claim, and the place of the words on which it rests. */
interface MarkedClaim extends PlaceInBook {
  refs: string[];
  claim: string;
  /**
   * Absent until somebody has judged the claim, and an unjudged claim is not published.
   */
  verdict?: Verdict;
}

const PROVENANCE = { proposer: 'a machine reading', verifier: 'a second reading' };

/**
 * Claims are grouped by book, so that each book is opened once. One that can't be opened is left
 * out with all its claims, and so no tag points to a book missing from the list.
 */
export function bookTagsFile(library: Folder): BookTagsIndex {
  const claims = (marked as MarkedClaim[]).filter(({ verdict }) => verdict === 'supported');
  const books: BookTagsIndex['books'] = [];
  const tags: BookTagsIndex['tags'] = [];
  for (const [slug, own] of groupBy(claims, ({ book }) => book)) {
    const book = openQuotableBook(library, slug);
    if (!book) continue;
    const { title, author, year, categories } = book.record;
    const id = String(book.record.id);
    books.push({ id, title, author, year, kind: categories[0] });
    for (const { refs, claim, ...place } of own) {
      // The words are taken from the book itself at the marked place. The record holds only the
      // claim and the place.
      const quote = book.quote(place, claim).words;
      // Two refs "Acts 2:38" and "Mark 16:16" are shown as "Acts 2:38; Mark 16:16". The verse keys
      // leave out a ref that can't be parsed.
      tags.push({
        b: id,
        pn: place.pn,
        ref: refs.join('; '),
        vk: verseKeysOf(refs.flatMap((ref) => parseDebateRef(ref) ?? [])),
        claim,
        quote,
      });
    }
  }
  return { books, provenance: PROVENANCE, tags };
}
