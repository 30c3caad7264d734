/**
 * A block's HTML is made in stages, so that a change redoes only those after it:
 *
 *     text → references → persons → bold and variants → footnotes
 */
import { findBook } from '@core/bible/books';
import { bookNamedInText } from '@core/bible/references/bookNamedInText';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { RefScheme } from '@core/bible/references/lexicons/schemes';
import { boldMarkup, linkScriptureElements, variantMarkup } from '@core/books/text/inlineMarkup';
import { BROKEN_PAGE_MARKER } from '@core/books/text/patterns';
import type { ReaderParagraph, ReaderSection } from '@core/books/types';
import { mapHtmlText } from '@core/text/htmlText';
import { linkScriptureHtml } from '@/scripture/links/linkScriptureHtml';
import { verseExists } from '@/scripture/verseCounts';
import { restoreMarkup } from './bookMarkup';
import { createFootnotePlacer, type FootnotePages } from './footnotes';
import type { Block, BlockForm } from './layOutSection';
import { sanitizeTableHtml } from './tables';

const PLAIN_FORMS: BlockForm[] = ['h2', 'h3', 'titleLine', 'caps'];

interface LinkedBlock {
  block: Block;
  /** Its own HTML, then that of the paragraph joined to it. None for plain text. */
  parts: string[];
}

export interface DrawnBlock {
  block: Block;
  html: string;
  /** Its notes that have no marker in the text. */
  looseNotes?: string[];
}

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

export function referenceLinker(book: string | null, scheme: RefScheme | null = null) {
  return (text: string) =>
    restoreMarkup(linkScriptureElements(linkScriptureHtml(text, book, { scheme })));
}

export function linkReferences(block: Block, toHtml: (text: string) => string): LinkedBlock {
  const { form, text, joined } = block;
  if (PLAIN_FORMS.includes(form)) return { block, parts: [] };
  if (isTable(block)) return { block, parts: [sanitizeTableHtml(text)] };
  return { block, parts: joined ? [toHtml(text), toHtml(joined.text)] : [toHtml(text)] };
}

export function linkPersons(
  linked: LinkedBlock,
  linker: { linkHTML(html: string): string },
): LinkedBlock {
  if (linked.block.form !== 'prose') return linked;
  return { ...linked, parts: linked.parts.map((html) => linker.linkHTML(html)) };
}

export function finishBlocks(
  blocks: readonly LinkedBlock[],
  footnotes: FootnotePages,
): DrawnBlock[] {
  const { placeFootnoteMarkers, unplacedNotes } = createFootnotePlacer(footnotes);
  return blocks.map(({ block, parts }) => {
    if (isTable(block)) return { block, html: parts.join('') };
    const indexes = indexesOf(block);
    const finished = parts.map((part, i) => {
      const marked = variantMarkup(boldMarkup(part));
      return placeFootnoteMarkers(withoutTex(marked), indexes[i] ?? block.index);
    });
    const html = finished
      .join(' ')
      .replace(BROKEN_PAGE_MARKER, '<span class="qm-pgmark">$&</span>');
    const looseNotes = indexes.flatMap(unplacedNotes);
    return { block, html, ...(looseNotes.length > 0 && { looseNotes }) };
  });
}

/** Of the paragraphs whose text the block shows. */
export function indexesOf({ index, joined }: Block): number[] {
  return joined ? [index, joined.index] : [index];
}

export function isTable({ form }: Block): boolean {
  return form === 'table' || form === 'pipeTable';
}

/** Two prices in one sentence are no formula. */
function withoutTex(html: string): string {
  if (!html.includes('$')) return html;
  return mapHtmlText(html, (text) => text.replace(/ *\$(?=[^$]*[\\^_{])[^$]*\$ */g, ' '));
}
