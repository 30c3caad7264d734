import type { LibraryCitation } from '@contract/searchService';
import type { PassageRow } from './passages';

export function toCitation(passage: PassageRow): LibraryCitation {
  const { slug, fileIndex, pn, page } = passage;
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

/**
 * "Alexander Campbell, The Christian System (1839)". Whom the writer of a book quotes is not its author, and
 * didn't live in its year: "Oliver Heywood, in C. H. Spurgeon, The Treasury of David (1885)".
 */
export function describeBook({ author, bookAuthor, title, year }: PassageRow): string {
  const isQuoted = author && !bookAuthor.includes(author) && !/\(editors?\)/.test(bookAuthor);
  const names = isQuoted && bookAuthor ? [`${author}, in ${bookAuthor}`, title] : [author, title];
  return `${names.filter(Boolean).join(', ')}${year ? ` (${year})` : ''}`;
}
