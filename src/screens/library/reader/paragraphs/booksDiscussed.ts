import { findBook } from '@core/bible/books';
import { bookNamedInText } from '@core/bible/references/bookNamedInText';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { ReaderParagraph, ReaderSection } from '@core/books/types';
import { verseExists } from '@/scripture/verseCounts';

/** "Chapter XVIII" goes on with what an earlier title names. */
const NUMBER_ONLY = /^\W*(?:(?:chapter|section|part)\s+)?[ivxlc\d]+\W*$/i;
/** Other titles speak of John himself, or of a revelation. */
const NAMES_BOOK = /\b(?:Gospel|Epistle|Acts|Book of)\b|: Revelation$|^The Revelation of\b/;
const BOOK_OF = /\bBook of (?:the )?(\w+)/;

/** The Bible book that a bare "3:16" means in a section. */
export function bookDiscussedAt(
  sections: readonly ReaderSection[],
  index: number,
  bookTitle: string,
): string | null {
  const titles = sections.slice(0, index + 1).map(({ title }) => title);
  const title = titles.findLast((it) => !NUMBER_ONLY.test(it)) ?? '';
  return bookOfTitle(title) ?? bookNamedIn(bookTitle);
}

/** "III. Amos", "I. Epistle to the Romans" */
const HEADING_OF_BOOK =
  /^(?:[IVXLC\d]+\. )?(?:The )?(?:(?:General )?(?:Epistle|Gospel)(?: of| to| According to)(?: the)? (?:St\. )?)?(.+)$/;

/** The same for each paragraph, where headings within the section go from book to book. */
export function booksDiscussed(
  paragraphs: readonly ReaderParagraph[],
  ofSection: string | null,
): (string | null)[] {
  let book = ofSection;
  return paragraphs.map(({ type, text }) => {
    if (type && type !== 'p') book = findBook(HEADING_OF_BOOK.exec(text)?.[1])?.name ?? ofSection;
    return book;
  });
}

/** "2 Peter 1 to 3", "Isaiah (article)", "Introduction to the Gospel of Mark" */
function bookOfTitle(title: string): string | null {
  const [passage] = findScriptureRefs(title, { verseExists });
  const name = title.replace(/\s*[,(].*/s, '');
  return passage?.book ?? findBook(name)?.name ?? bookNamedIn(title);
}

function bookNamedIn(title: string): string | null {
  const named = findBook(BOOK_OF.exec(title)?.[1])?.name;
  const treated = named ?? (NAMES_BOOK.test(title) ? bookNamedInText(title) : null);
  return treated ?? (title.includes('Apocalypse') ? 'Revelation' : null);
}
