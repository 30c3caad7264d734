/** The user's own writing, from all its stores, as plain documents. */

import { on } from '@contract/events';
import type { ScreenTarget } from '@contract/navigation';
import { oneLine } from '@core/text/oneLine';
import { bodyText } from '@/shared/documents/bodyText';
import { bookTitleById, loadLibraryCatalog } from '@/shared/library/catalog';
import { getAllMarginNotes } from '@/store/notes/marginNotes';
import { loadNoteTexts } from '@/store/notes/noteTexts';
import { getAllParagraphNotes, subscribeParagraphNotes } from '@/store/notes/paragraphNotes';
import { listMyStudy } from '@/store/study/myStudy';
import { failedTo, tryTo } from '@/utils/errorReports';

/**
 * On a document, 'library' marks a paragraph note; tagIndex gives it to the hashtags set on books
 * as well.
 */
export type Source = 'margin' | 'library' | 'mystudy' | 'note';

export const SOURCE_NAMES: Record<Source, string> = {
  margin: 'margin note',
  library: 'Library',
  mystudy: 'My Study',
  note: 'note',
};

/** Where something was written, and how to get there. */
export interface SourcePlace {
  source: Source;
  id: string;
  /** The place as it is shown to the user. */
  ref: string;
  /**
   * Which of the following fields are set depends on the source: book, chapter and verse come from
   * margin notes, the book id and the two indexes from library entries, and the category from My
   * Study. Note files have none of them.
   */
  book?: string;
  chapter?: string;
  verse?: number;
  bookId?: string;
  sectionIdx?: string | number | null;
  paraIdx?: string | number | null;
  category?: string;
  /**
   * Milliseconds since 1970, or null where the store has no readable date.
   */
  dateMs: number | null;
  nav: ScreenTarget;
}

export interface SourceDocument extends SourcePlace {
  text: string;
}

interface SourceNoteFile {
  fullPath: string;
  title?: string;
  name?: string;
  modified?: string;
  content?: string;
}

/** A source is read unless it is false here. */
export interface SourceOptions {
  margin?: boolean;
  library?: boolean;
  myStudy?: boolean;
  notes?: boolean;
  /** In place of the notes folder's files. */
  noteFiles?: readonly SourceNoteFile[];
}

/**
 * tagIndex drops its kept counts on these events. A store whose changes are announced by none of
 * them would be counted late.
 */
const CHANGES = [
  'qm-note-mutated',
  'qm-margin-notes-changed',
  'qm-library-tags-changed',
  'qm-my-study-changed',
  'qm-account-data-switched',
] as const;

/** Calls back whenever the user has written something, or tagged a book. */
export function subscribeWriting(listener: () => void): () => void {
  // The wrapper drops whatever the event carries, so for these events the listener is called
  // without arguments.
  const stops = [
    ...CHANGES.map((event) => on(event, () => listener())),
    subscribeParagraphNotes(listener),
  ];
  // One call ends all the subscriptions made above, those to the events and the one to the
  // paragraph notes.
  return () => {
    for (const stop of stops) stop();
  };
}

/** Margin notes, paragraph notes, My Study and note files, in this order. */
export async function sourceDocuments(options: SourceOptions = {}): Promise<SourceDocument[]> {
  // Switching notes off wins even over files that are passed in, and files that are passed in keep
  // the notes folder from being read.
  const files = options.notes === false ? [] : (options.noteFiles ?? (await loadNoteFiles()));
  // It has the books' titles.
  await loadLibraryCatalog();
  // Nothing is awaited from here on, so the three stores are read in one go and no other code can
  // change them in between.
  return [
    ...readSource(options.margin, marginDocuments),
    ...readSource(options.library, paragraphDocuments),
    ...readSource(options.myStudy, myStudyDocuments),
    ...files.map(noteDocument),
  ];
}

/** One store that cannot be read must not hide the others. */
export function readSource<T>(isOn: boolean | undefined, read: () => T[]): T[] {
  // Undefined counts as on. A source that is off yields false, which becomes an empty list that
  // the caller can spread.
  return (isOn !== false && tryTo('read a source of tags', read)) || [];
}

export function loadNoteFiles(force = false): Promise<SourceNoteFile[]> {
  return loadNoteTexts({ force }).catch(failedTo('read the notes', []));
}

export function marginDocuments(): SourceDocument[] {
  return Object.entries(getAllMarginNotes()).flatMap(([key, notes]) => {
    // The first group is greedy, so the key is split at its last colon: "Romans:5" gives "Romans"
    // and "5". A key without a colon leaves book undefined and is skipped.
    const [, book, chapter = ''] = /^(.*):(.*)$/.exec(key) ?? [];
    if (book === undefined) return [];
    // Empty slots are dropped first, because taking fields out of null would throw. The chapter
    // stays text in the document, but the navigation data gets it as a number.
    return notes.filter(Boolean).map(({ id, verse, text, createdAt, updatedAt }) => ({
      source: 'margin',
      id,
      ref: `${book} ${chapter}:${verse}`,
      book,
      chapter,
      verse,
      text: stripHtml(text),
      dateMs: parseDateMs(updatedAt || createdAt),
      nav: {
        module: 'BIBLE TEXTS',
        data: { book, chapter: Number(chapter), verse, openMarginNote: id },
      },
    }));
  });
}

export function paragraphDocuments(): SourceDocument[] {
  return Object.entries(getAllParagraphNotes()).flatMap(([key, notes]) => {
    // The key "12::3::4" gives book "12", section "3" and paragraph "4". A key with fewer than
    // three parts, such as "12", names no paragraph and is skipped.
    const [bookId = '', sectionIdx, paraIdx] = key.split('::');
    if (paraIdx === undefined) return [];
    // Navigation gets the indexes as numbers, while the document below keeps the text from the
    // key.
    const place = {
      openBookId: bookId,
      bookId,
      sectionIdx: Number(sectionIdx),
      paraIdx: Number(paraIdx),
    };
    return notes.filter(Boolean).map(({ id, text, created }) => ({
      source: 'library',
      id,
      ref: `Note on ${bookTitleById(bookId, bookId)}`,
      bookId,
      sectionIdx,
      paraIdx,
      text: stripHtml(text),
      dateMs: parseDateMs(created),
      nav: { module: 'LIBRARY', data: { ...place, openLibraryNote: id } },
    }));
  });
}

function myStudyDocuments(): SourceDocument[] {
  return listMyStudy().map((item) => {
    const { id, title, category, createdAt, updatedAt } = item;
    // The date of the last change wins over that of creation, as it does for margin notes. The
    // category is kept both for filtering and for opening the item.
    return {
      source: 'mystudy',
      id,
      ref: title || 'Untitled',
      category,
      text: bodyText(item),
      dateMs: parseDateMs(updatedAt || createdAt),
      nav: { module: 'MY_STUDY', data: { openDocId: id, category } },
    };
  });
}

function noteDocument({
  fullPath,
  title,
  name,
  modified,
  content,
}: SourceNoteFile): SourceDocument {
  // The path serves as the id, so to the scanners a file under a new path is a new document. Its
  // content is taken as it stands, without stripHtml.
  return {
    source: 'note',
    id: fullPath,
    ref: title || name || fullPath,
    text: content ?? '',
    dateMs: parseDateMs(modified),
    nav: { module: 'NOTES', data: { openNotePath: fullPath, noteTitle: title } },
  };
}

/** The words of stored HTML, on one line. */
export function stripHtml(html: string | null | undefined): string {
  // A stored note may hold anything.
  const text = String(html ?? '')
    .replace(/<(style|script).*?<\/\1>/gis, ' ')
    .replace(/<[^>]*>|&nbsp;/g, ' ')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&amp;', '&');
  // Tags go before the entities are decoded, so an escaped "<" that the user typed is not taken
  // for markup. The ampersand is decoded last: "&amp;lt;" ends as "&lt;" and not as "<". Colours
  // such as "#c62828" vanish with the tag that holds them, and so never look like hashtags.
  return oneLine(text);
}

export function parseDateMs(value: string | number | null | undefined): number | null {
  // A number is taken as milliseconds already. A missing value and a text that is no date both
  // parse to NaN, which becomes null.
  const time = typeof value === 'number' ? value : Date.parse(value ?? '');
  return Number.isNaN(time) ? null : time;
}

export function toDateISO(dateMs: number | null): string | null {
  // For a time beyond the range of Date, toJSON gives null where toISOString would throw.
  return dateMs ? new Date(dateMs).toJSON() : null;
}

/** The first words of the text from a position on, without splitting all the rest. */
export function wordsFrom(text: string, index: number, count: number): string[] {
  const word = /\S+/g;
  // With the "g" flag, exec starts at lastIndex. A position inside a word therefore yields the
  // rest of that word first.
  word.lastIndex = index;
  const words: string[] = [];
  for (let match = word.exec(text); match && words.length < count; match = word.exec(text))
    words.push(match[0]);
  return words;
}
