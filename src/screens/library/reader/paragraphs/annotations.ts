/** What the controls of a paragraph, and the reader's tools, write about a place in the book. */
import type { LibraryAnchor } from '@contract/library';
import { makeLibraryAnchor } from '@core/books/anchors';
import { partSubheader } from '@core/books/text/titles';
import type { BookId, ReaderSection } from '@core/books/types';
import { oneLine } from '@core/text/oneLine';
import { addBookmark, getBookmarksForBook, removeBookmark } from '@/shared/library/bookmarks';
import { bookSlugFor } from '@/shared/library/catalog';
import { libraryTags } from '@/shared/library/libraryTags';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { paraSheetItem } from '@/store/study/sheetParagraphs';
import { withoutMarkup } from './bookMarkup';
import { prepareParagraphs } from './prepareParagraphs';
import { repairText } from './repairText';

/** The section that a reader shows, and its book. */
export interface OpenSection {
  bookId: BookId;
  bookTitle?: string;
  author?: string;
  year?: number | string | null;
  bv?: string | null;
  sectionIdx: number;
  section: ReaderSection;
}

const SHORTEST_SENTENCE = 8;

export function anchorAt({ section, bv }: OpenSection, paraIdx: number): LibraryAnchor {
  return makeLibraryAnchor(section.paragraphs[paraIdx] ?? {}, bv);
}

export function selectedText(): string {
  return oneLine(window.getSelection()?.toString() ?? '');
}

function wordsAt({ section }: OpenSection, paraIdx: number): string {
  return oneLine(withoutMarkup(section.paragraphs[paraIdx]?.text ?? ''));
}

/** The selection, when it is a part of the paragraph: as the file has it, or as it is shown. */
function sentenceIn(words: string, selected: string): string {
  const isPart = (text: string) => selected.length < text.length && text.includes(selected);
  const isSentence = selected.length >= SHORTEST_SENTENCE && [words, repairText(words)].some(isPart);
  return isSentence ? selected : '';
}

export function commitParagraphTag(open: OpenSection, paraIdx: number, tag: string, selected = '') {
  const { bookId, sectionIdx, bookTitle, author } = open;
  const words = wordsAt(open, paraIdx);
  const sentence = sentenceIn(words, selected);
  libraryTags.addTag(bookId, {
    ...{ tag, sectionIdx, paraIdx, bookTitle, author },
    scope: sentence ? 'sentence' : 'paragraph',
    quote: sentence || words,
    ...anchorAt(open, paraIdx),
  });
}

export function addSectionTag(open: OpenSection, tag: string, scope: 'chapter' | 'book'): void {
  const { bookId, sectionIdx, section, bookTitle, author } = open;
  const place =
    scope === 'chapter'
      ? { sectionIdx, quote: section.title || 'This section' }
      : { quote: bookTitle || 'This book' };
  libraryTags.addTag(bookId, { tag, scope, bookTitle, author, ...place });
}

export function addParagraphToSheet(open: OpenSection, paraIdx: number): void {
  const { bookId, bookTitle, author, sectionIdx, section, bv } = open;
  const item = paraSheetItem({
    ...{ bookId, bookTitle, author, sectionIdx, paraIdx },
    slug: bookSlugFor(bookId),
    sectionTitle: partSubheader(section, prepareParagraphs(section), paraIdx) ?? section.title,
    paragraph: section.paragraphs[paraIdx] ?? {},
    bookHash: bv ?? undefined,
    quote: sentenceIn(wordsAt(open, paraIdx), selectedText()),
  });
  requestAddToSheet(item);
}

/** Takes the section's bookmarks away, or else marks the paragraph at the top of the view. */
export function toggleSectionBookmark(open: OpenSection, topParaIdx: number): void {
  const { bookId, sectionIdx } = open;
  const held = getBookmarksForBook(bookId).filter((mark) => mark.sectionIdx === sectionIdx);
  for (const { id } of held) removeBookmark(bookId, id);
  if (held.length === 0) addBookmark(bookId, sectionIdx, topParaIdx, anchorAt(open, topParaIdx));
}
