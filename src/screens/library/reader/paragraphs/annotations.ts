/** What the controls of a paragraph, and the reader's tools, write about a place in the book. */
import type { LibraryAnchor } from '@contract/library';
import { makeLibraryAnchor } from '@core/books/anchors';
import { plainParagraphText } from '@core/books/paragraphText';
import { partSubheader } from '@core/books/text/titles';
import { oneLine } from '@core/text/oneLine';
import { addBookmark, removeBookmark } from '@/shared/library/bookmarks';
import { bookSlugFor } from '@/shared/library/catalog';
import { citedWriter } from '@/shared/library/citations/citedWriter';
import { libraryTags } from '@/shared/library/libraryTags';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { paraSheetItem } from '@/store/study/sheetParagraphs';
import type { Reader } from '../context';
import { bookmarksIn } from '../model/useBookmarks';
import { pieceAt } from './citePosition';
import { prepareParagraphs } from './prepareParagraphs';
import { repairText } from './repairText';

/** The section that a reader shows, and its book. */
export type OpenSection = Pick<Reader, 'book' | 'section' | 'sectionIdx'>;

/**
 * In characters. A shorter selection is taken for a stray one, and the whole paragraph is used.
 */
const SHORTEST_SENTENCE = 8;

/**
 * An index without a paragraph gives an anchor made from an empty object instead of an error.
 */
export function anchorAt({ book, section }: OpenSection, paraIdx: number): LibraryAnchor {
  return makeLibraryAnchor(section.paragraphs[paraIdx] ?? {}, book.bv);
}

export function selectedText(): string {
  // Without a selection this is an empty string, which the functions below read as the whole
  // paragraph.
  return oneLine(window.getSelection()?.toString() ?? '');
}

function wordsAt({ section }: OpenSection, paraIdx: number): string {
  return plainParagraphText(section.paragraphs[paraIdx]);
}

/** The paragraph as the file has it or as it is shown, whichever has the selection. */
function textWith(selected: string, words: string): string {
  // A selection comes from the screen, where repaired text may differ from the file, so each form
  // is tried.
  const forms = [words, repairText(words), repairText(words, true)];
  // An empty selection is found in the first form and gives the plain words. One from another
  // paragraph usually matches none and gives an empty string.
  return forms.find((text) => text.includes(selected)) ?? '';
}

/** The selection, when it is a part of the paragraph. */
function sentenceIn(words: string, selected: string): string {
  // Compares lengths within the form that matched: 12 letters out of 28 are a part, all 28 are
  // not. Where nothing matched the length is 0, so the selection is dropped.
  const isPart = selected.length < textWith(selected, words).length;
  return isPart && selected.length >= SHORTEST_SENTENCE ? selected : '';
}

/** Who is cited for the paragraph, or for the sentence that was selected in it. */
function writerAt(open: OpenSection, paraIdx: number, sentence: string): string {
  // The author of this piece of the book is the starting point; citedWriter then judges by the
  // words around the cited range.
  const { author } = pieceAt(open, open.section.paragraphs[paraIdx]);
  const text = textWith(sentence, wordsAt(open, paraIdx));
  // For "all of grace" in "It is all of grace, he said." the range starts at 6 and is 12 long.
  // Without a sentence it starts at 0 and covers the whole text.
  const { length } = sentence || text;
  return citedWriter([{ text, index: text.indexOf(sentence), length, author }]) ?? '';
}

export function commitParagraphTag(open: OpenSection, paraIdx: number, tag: string, selected = '') {
  const words = wordsAt(open, paraIdx);
  // From here on, an empty sentence means that the tag is for the whole paragraph.
  const sentence = sentenceIn(words, selected);
  libraryTags.addTag(open.book.key, {
    tag,
    sectionIdx: open.sectionIdx,
    paraIdx,
    bookTitle: open.book.meta.title ?? '',
    author: writerAt(open, paraIdx, sentence),
    scope: sentence ? 'sentence' : 'paragraph',
    quote: sentence || words,
    ...anchorAt(open, paraIdx),
  });
}

export function addSectionTag(open: OpenSection, tag: string, scope: 'chapter' | 'book'): void {
  const { book, sectionIdx, section } = open;
  // A chapter tag keeps its section index, a book tag has none. The title, or a general phrase if
  // that is missing or empty, serves as the quote.
  const place =
    scope === 'chapter'
      ? { sectionIdx, quote: section.title || 'This section' }
      : { quote: book.meta.title || 'This book' };
  const bookTitle = book.meta.title ?? '';
  // A chapter may have a writer of its own, as in a collection, so it is not credited from the
  // book's metadata.
  const author = scope === 'chapter' ? pieceAt(open).author : (book.meta.author ?? '');
  libraryTags.addTag(book.key, { tag, scope, bookTitle, author, ...place });
}

export function addParagraphToSheet(open: OpenSection, paraIdx: number): void {
  const { book, sectionIdx, section } = open;
  const paragraph = section.paragraphs[paraIdx] ?? { text: '' };
  const { sectionTitle } = pieceAt(open, paragraph);
  // Read from the live selection, so this has to run before anything clears it. The quote is empty
  // when the whole paragraph is meant.
  const quote = sentenceIn(wordsAt(open, paraIdx), selectedText());
  const item = paraSheetItem({
    bookId: book.key,
    bookTitle: book.meta.title ?? '',
    author: writerAt(open, paraIdx, quote),
    sectionIdx,
    paraIdx,
    slug: bookSlugFor(book.key),
    sectionTitle: partSubheader(section, prepareParagraphs(section), paraIdx) ?? sectionTitle,
    paragraph,
    bookHash: book.bv ?? undefined,
    quote,
  });
  requestAddToSheet(item);
}

/** Takes the section's bookmarks away, or else marks the paragraph at the top of the view. */
export function toggleSectionBookmark(open: OpenSection, topParaIdx: number): void {
  const { sectionIdx } = open;
  const bookId = open.book.key;
  // Collected before the removal, so that a press which removes bookmarks does not also add one. A
  // section with two loses both, and the next press sets a new one.
  const held = bookmarksIn(open.book).filter((mark) => mark.sectionIdx === sectionIdx);
  for (const { id } of held) removeBookmark(bookId, id);
  if (held.length === 0) addBookmark(bookId, sectionIdx, topParaIdx, anchorAt(open, topParaIdx));
}
