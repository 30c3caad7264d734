/*
 * Turns the excerpts of one section into blocks of the user's writing, each with its citation in
 * italics. Words that citeWords can place in a debate get that citation; others are cited by
 * title, writer and year.
 */
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { writerInBook } from '@core/citations/model';
import { asPrinted } from '@core/printed';
import { escapeHtml } from '@core/text/escapeHtml';
import { citeWords } from '@/shared/debates/citeWords';
import { appendToWriting } from '@/shared/documents/writing/appendToWriting';
import { newWritingBlock } from '@/shared/documents/writing/document';
import { debatePlace } from '../debatePlace';
import { citedFor, type LibraryBookHits, type LibrarySectionHit } from './find/books';

/** Adds a section's excerpts, with where they were found, to what the user writes. False when that failed. */
export async function appendResearchEvidence(
  book: LibraryBookHits,
  section: LibrarySectionHit,
  query: string,
): Promise<boolean> {
  // A section without excerpts still gives one block, with the citation alone. With an empty list,
  // every() would report success though nothing was added.
  const shards = section.shards.length > 0 ? section.shards : [{ text: '' }];
  const blocks = await Promise.all(shards.map((shard) => evidenceOf(book, section, shard, query)));
  // Appends in order and stops at the first failure; the blocks before it have been handed over by
  // then.
  return blocks.every(appendToWriting);
}

async function evidenceOf(
  book: LibraryBookHits,
  section: LibrarySectionHit,
  { text, author }: LibrarySectionHit['shards'][number],
  query: string,
) {
  const { bookId, bookTitle, bookAuthor, bookYear } = citedFor(book, section);
  const { chapterTitle, chapterAuthor } = section;
  // Only null and undefined are passed over, so an empty chapterAuthor, which means that nobody is
  // named, does not fall back to the book's author.
  const writer = writerInBook(author ?? chapterAuthor ?? bookAuthor ?? '', bookAuthor);
  const parts = [decodeXmlEntities(bookTitle), writer, bookYear];
  const { debateId } = debatePlace(bookId, text) ?? {};
  const cited = debateId && (await citeWords(debateId, asPrinted(text)));
  const label = cited ? cited.slice(0, -1) : parts.filter(Boolean).join(', ');
  const piece = cited ? '' : decodeXmlEntities(chapterTitle);
  // The block takes HTML, so a "<" in an excerpt or title has to be escaped to stay text.
  const html = `${escapeHtml(text)} <i>(${escapeHtml(label)})</i>`;
  return newWritingBlock('evidence', html, {
    sources: [piece ? `${label} — ${piece}` : label],
    note: `Found in Research while searching for: ${query}`,
  });
}
