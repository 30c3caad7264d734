/** The book as the reader is given it, and what the reader derives from it. */
import type { CatalogBook } from '@contract/libraryCatalog';
import type {
  BookId,
  BookSection,
  FileSectionIndex,
  LoadedBook,
  ReaderBook,
  ReaderBookMeta,
  ReaderParagraph,
  ReaderSection,
} from './types';

export function toReaderBook(book: LoadedBook, record: Partial<CatalogBook>): ReaderBook {
  const { title, author, year } = record;
  return { meta: { ...book, title, author, year }, sections: book.sections };
}

export function bookMetaOf(book?: ReaderBook | null): ReaderBookMeta {
  return book?.meta ?? book ?? {};
}

/** The key of the book in every store. */
export function bookKeyOf(book?: ReaderBook | null): BookId {
  const { id, title } = bookMetaOf(book);
  return id || title || 'unknown';
}

export function bookVersionOf(book?: ReaderBook | null): string | null {
  return book?.contentHash || book?.meta?.contentHash || null;
}

/** A window book with the sections loaded since in place of their stubs. */
export function withLoadedSections(
  book: ReaderBook,
  loaded: ReadonlyMap<FileSectionIndex, BookSection>,
): ReaderBook {
  if (loaded.size === 0) return book;
  return { ...book, sections: book.sections?.map((section, i) => loaded.get(i) ?? section) };
}

/** What a section of a window book still has to load: itself, or stubs folded into it. */
export function stubIndexesOf(section?: ReaderSection): FileSectionIndex[] {
  return section?.paragraphs.flatMap(({ _raw }) => _raw ?? []) ?? [];
}

/** The sub-heading in force at a paragraph; empty when there is none. */
export function subHeadingAt(paragraphs: readonly ReaderParagraph[], index: number): string {
  return subHeadingOf(paragraphs.slice(0, index + 1).findLast(subHeadingOf));
}

/** Empty for a paragraph that is no sub-heading. */
export function subHeadingOf({ type, text }: ReaderParagraph = { text: '' }): string {
  if (type !== 'h2' && !/^###\s/.test(text)) return '';
  const heading = text.replace(/^[#\s]+/, '').trim();
  return heading.length >= 3 && heading.length < 90 ? heading : '';
}

export function subHeadingId(sectionIdx: number, heading: string): string {
  return `qm-sub-${sectionIdx}-${heading.replace(/[^a-z0-9]+/gi, '-').slice(0, 60)}`;
}
