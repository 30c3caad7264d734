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

/** "Alexander Campbell, The Christian System (1839)" */
export function describeBook({ author, title, year }: PassageRow): string {
  return `${[author, title].filter(Boolean).join(', ')}${year ? ` (${year})` : ''}`;
}
