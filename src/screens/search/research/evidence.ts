import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { escapeHtml } from '@core/text/escapeHtml';
import { appendToWriting } from '@/shared/documents/writing/appendToWriting';
import { newWritingBlock } from '@/shared/documents/writing/document';
import type { LibraryBookHits, LibrarySectionHit } from './find/books';

/** Adds an excerpt, with where it was found, to what the user writes. False when that failed. */
export function appendResearchEvidence(
  { bookTitle, bookAuthor, bookYear }: LibraryBookHits,
  section: LibrarySectionHit,
  query: string,
): boolean {
  const { chapterTitle, chapterAuthor = bookAuthor, shards } = section;
  const [{ text, author = chapterAuthor } = { text: '' }] = shards;
  const parts = [decodeXmlEntities(bookTitle), author, bookYear];
  const label = parts.filter(Boolean).join(', ');
  const piece = decodeXmlEntities(chapterTitle);
  const html = `${escapeHtml(text)} <i>(${escapeHtml(label)})</i>`;
  return appendToWriting(
    newWritingBlock('evidence', html, {
      sources: [piece ? `${label} — ${piece}` : label],
      note: `Found in Research while searching for: ${query}`,
    }),
  );
}
