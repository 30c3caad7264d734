import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { asPrinted } from '@core/printed';
import { escapeHtml } from '@core/text/escapeHtml';
import { citeWords } from '@/shared/debates/citeWords';
import { appendToWriting } from '@/shared/documents/writing/appendToWriting';
import { newWritingBlock } from '@/shared/documents/writing/document';
import { debatePlace } from '../debatePlace';
import type { LibraryBookHits, LibrarySectionHit } from './find/books';

/** Adds an excerpt, with where it was found, to what the user writes. False when that failed. */
export async function appendResearchEvidence(
  { bookId, bookTitle, bookAuthor, bookYear }: LibraryBookHits,
  section: LibrarySectionHit,
  query: string,
): Promise<boolean> {
  const { chapterTitle, chapterAuthor = bookAuthor, shards } = section;
  const [{ text, author = chapterAuthor } = { text: '' }] = shards;
  const parts = [decodeXmlEntities(bookTitle), author, bookYear];
  const { debateId } = debatePlace(bookId, text) ?? {};
  const cited = debateId && (await citeWords(debateId, asPrinted(text)));
  const label = cited ? cited.slice(0, -1) : parts.filter(Boolean).join(', ');
  const piece = cited ? '' : decodeXmlEntities(chapterTitle);
  const html = `${escapeHtml(text)} <i>(${escapeHtml(label)})</i>`;
  return appendToWriting(
    newWritingBlock('evidence', html, {
      sources: [piece ? `${label} — ${piece}` : label],
      note: `Found in Research while searching for: ${query}`,
    }),
  );
}
