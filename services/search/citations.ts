/*
 * Turns a passage found by the search into the citation sent out, and into a readable source line.
 */
import type { LibraryCitation } from '@contract/searchService';
import { writerInBook } from '@core/citations/model';
import type { PassageRow } from './passages';

export function toCitation(passage: PassageRow): LibraryCitation {
  const { slug, fileIndex, pn, page } = passage;
  // The chunk id joins book, file and `pn`: "some-book:3:12".
  return {
    book_id: slug,
    chunk_id: `${slug}:${fileIndex}:${pn}`,
    title: passage.title,
    author: passage.author,
    year: passage.year,
    category: passage.category,
    text: passage.text,
    page,
    section: passage.sectionTitle || null,
    book_type: null,
    section_idx: passage.sectionIdx,
    chapter_index: fileIndex,
    pn,
  };
}

/** "Alexander Campbell, The Christian System (1839)" */
export function describeBook({ author, bookAuthor, title, year }: PassageRow): string {
  // An empty name is filtered out, so no stray comma precedes the title: "Psalms (1885)".
  const names = [writerInBook(author, bookAuthor), title].filter(Boolean);
  return `${names.join(', ')}${year ? ` (${year})` : ''}`;
}
