import { type BookInfo, books } from '@core/bible/books';
import { bookText } from './bookText';
import { refLabel } from './verseRef';

export interface BibleHit {
  reference: string;
  book: string;
  chapter: number;
  verse: number;
  text: string;
  version: string;
}

const TESTAMENT_WORDS = { OT: ['ot', 'old', 'old testament'], NT: ['nt', 'new', 'new testament'] };

/** Every verse whose stored text contains the query in any case, in canonical order. */
export function searchBible(
  query: string,
  version = 'kjv',
  { testament }: { testament?: string } = {},
): BibleHit[] {
  const wanted = query.toLowerCase();
  const hits: BibleHit[] = [];
  for (const info of books.filter((book) => matchesTestament(book, testament)))
    for (const [chapter, { verses }] of Object.entries(bookText(info, version) ?? {}))
      for (const { num, text } of verses) {
        if (!text.toLowerCase().includes(wanted)) continue;
        const place = { book: info.name, chapter: Number(chapter), verse: num };
        hits.push({ reference: refLabel(place), ...place, text, version: version.toUpperCase() });
      }
  return hits;
}

function matchesTestament(book: BookInfo, testament?: string): boolean {
  return !testament || TESTAMENT_WORDS[book.testament].includes(testament.trim().toLowerCase());
}
