/*
 * Loads a catalogue record into the shape the reader shows, trying one source after another. The
 * book's XML file comes first, as a window around a place if one was asked for, otherwise whole
 * and perhaps preceded by its first section. If that fails or has no sections, a text file is
 * tried, then a JSON file, and at last the bare record is returned.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { bookFileOf } from '@core/books/catalog';
import { safeFilePath } from '@core/books/fileNames';
import { textOfParagraph } from '@core/books/paragraphText';
import { toReaderBook } from '@core/books/readerBook';
import type { LoadedBook, ReaderBook, SourceSection, WindowTarget } from '@core/books/types';
import { loadBookFromXML } from '@/shared/library/xmlLoader';
import { loadBookWindow, loadFirstSection } from '@/shared/library/xmlWindowLoader';
import { fetchJsonOrNull } from '@/store/content';

const TEXT_FILE_FOLDER = '/library-data/';

interface Options {
  window?: WindowTarget | null;
  /** Given the first section, to show while the whole book loads. */
  onInterim?(book: ReaderBook): void;
}

/** Never fails: what is left is the bare record, of which the reader says that it did not load. */
export async function loadReaderBook(record: CatalogBook, options: Options): Promise<ReaderBook> {
  const path = bookFileOf(record);
  if (path) {
    try {
      const book = await loadBookFile(record, path, options);
      // A book without sections counts as a failed load and falls through to the other sources.
      if (book?.sections.length) return toReaderBook(book, record);
      console.warn('[handleBookClick] XML loaded but no sections:', record.id, path);
    } catch (error) {
      console.error('[handleBookClick] XML load failed for', record.id, path, error);
    }
  }
  return (await loadTextFile(record)) ?? (await loadJsonBook(record)) ?? record;
}

async function loadBookFile(
  record: CatalogBook,
  path: string,
  { window, onInterim }: Options,
): Promise<LoadedBook | null> {
  // When the window cannot be had, the whole book is loaded instead.
  const part = window && (await loadBookWindow(record.id, path, window));
  if (part) return part;

  // It is read first: beside the whole book it would be slow to come.
  const first = onInterim && (await loadFirstSection(record.id, path));
  if (onInterim) console.info(`[xmlLoader] interim window: ${first ? 'ready' : 'not available'}`);
  if (first) {
    console.info(`[xmlLoader] first section shown while the whole book loads: ${record.id}`);
    onInterim(toReaderBook(first, record));
  }
  return loadBookFromXML(record.id, path);
}

async function loadTextFile(record: CatalogBook): Promise<ReaderBook | null> {
  if (!record.textFile) return null;
  const file = await fetchJsonOrNull<ReaderBook>(safeFilePath(TEXT_FILE_FOLDER, record.textFile));
  // This also catches a null file, so `file` is known to hold chapters below.
  if (!Array.isArray(file?.chapters)) {
    console.error('Failed to load textFile:', record.textFile);
    return null;
  }
  const { id, title, author, year } = record;
  // The record's values are defaults that the file's meta may override, but the id comes last so
  // that it stays the record's.
  return {
    meta: { title, author, year, ...file.meta, id },
    sections: file.chapters.map(sectionOf),
  };
}

function sectionOf({ title, number, startPage, paragraphs = [] }: SourceSection): SourceSection {
  const texts = paragraphs.map(textOfParagraph);
  // An untitled section numbered 4 becomes 'Chapter 4'. The text is kept both as paragraphs and as
  // one string with blank lines between them.
  return {
    title: title || `Chapter ${number}`,
    startPage,
    paragraphs: texts.map((text) => ({ text })),
    content: texts.join('\n\n'),
  };
}

async function loadJsonBook({ jsonPath }: CatalogBook): Promise<ReaderBook | null> {
  if (!jsonPath) return null;
  try {
    const response = await fetch(jsonPath);
    // fetch() does not reject on a status such as 404, so it is turned into an error here and ends
    // as null like the rest.
    if (!response.ok) throw new Error('Book JSON not found');
    // The await keeps a parse failure inside this try; a bare returned promise would reject past
    // the catch.
    return await response.json();
  } catch (error) {
    console.error('Failed to load book:', error);
    return null;
  }
}
