/*
 * Loads the text of a passage for the pop-up, from the first source that has it: the cache, then
 * the verse service, then the installed or remote book. Failures inside the sources end up in
 * loadPopupVerseText, which turns them into a result with an `error`. Only successes reach the
 * cache, so a failed passage can be asked for again.
 */
import { findBook } from '@core/bible/books';
import type { VerseRef } from '@core/bible/references/scriptureRef';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { plainVerseText } from '@core/bible/verseMarkup';
import { getVersionInfo, ntOnlyMessage, versionCoversTestament } from '@core/bible/versions';
import { passagesMeet, passagesOf } from '@core/search/passages';
import { versionContent } from '@/data/installed';
import { whyMissing } from '@/store/contentStatus';
import { logFailure } from '@/utils/errorReports';
import { ensureRemoteBook, getChapter } from '../bibleService';
import { fetchFromVerseService } from './verseService';

export interface PopupVerse {
  book_name: string;
  chapter: number;
  verse: number;
  text: string;
}

/** One passage in one version. */
export interface PopupVerseText {
  /** The whole passage; null when it could not be loaded. */
  text: string | null;
  /** The version's id. */
  translation: string;
  verses: PopupVerse[];
  error?: string;
  /** Why it will fail again, where that is known. */
  reason?: string;
}

/**
 * Keys are in small letters, since the name is lowered before the lookup; a name that is not
 * listed is used as given.
 */
const POPUP_BOOK_ALIASES = new Map([
  ['psalm', 'Psalms'],
  ['song of songs', 'Song of Solomon'],
  ['canticles', 'Song of Solomon'],
]);

/**
 * Keyed by reference and version in capitals, such as "John 3:16,18-20_ASV", and kept for as long
 * as the module lives.
 */
const loaded = new Map<string, PopupVerseText>();

/** Never fails: a passage that cannot be had comes with an `error`, and is tried again next time. */
export async function loadPopupVerseText(ref: VerseRef, version = 'KJV'): Promise<PopupVerseText> {
  const translation = version.toUpperCase();
  // The reference is both the service's query and part of the cache key, so a change in its form
  // affects both.
  const reference = formatScriptureRef(ref).replace(', ', ',');
  const key = `${reference}_${translation}`;
  const isRemote = getVersionInfo(translation).source === 'remote';
  try {
    // The order matters: a source is only tried when those before it gave null. A remote version
    // skips the service, and only the last source may throw.
    const passage =
      loaded.get(key) ??
      (isRemote ? null : await fetchFromVerseService(reference, translation)) ??
      (await loadInstalledVerseText(ref, translation));
    loaded.set(key, passage);
    return passage;
  } catch (error) {
    logFailure('show the verse', error);
    const reason = failureReason(ref.book, translation);
    return { text: null, translation, verses: [], error: 'Could not load verse text.', reason };
  }
}

async function loadInstalledVerseText(ref: VerseRef, translation: string): Promise<PopupVerseText> {
  const name = ref.book.trim();
  const book = POPUP_BOOK_ALIASES.get(name.toLowerCase()) ?? name;
  // getChapter answers at once and cannot wait, so a remote book has to be fetched before it is
  // called.
  await ensureRemoteBook(book, translation);

  // A reference can fall into several passages, for instance on both sides of a chapter's end.
  // Each reads its own chapter and keeps the verses that it meets, so the verses come in the order
  // of the passages.
  const verses = passagesOf({ ...ref, book }).flatMap((passage) => {
    const { chapter } = passage;
    const { book: book_name, verses } = getChapter(book, chapter, translation.toLowerCase());
    return verses
      .filter(({ num: verse }) => passagesMeet(passage, { book, chapter, verse }))
      .map(({ num: verse, text }) => {
        return { book_name, chapter, verse, text: plainVerseText(text) };
      });
  });
  // An empty result has to throw here; returned, it would be cached as a success with an empty
  // text.
  if (verses.length === 0) throw new Error(`no verses in ${formatScriptureRef(ref)}`);
  return { text: verses.map(({ text }) => text).join(' '), translation, verses };
}

/** The number that stands before a verse, with its chapter where another one begins: "13:1". */
export function numberShown({ chapter, verse }: PopupVerse, before?: PopupVerse): string {
  return before && before.chapter !== chapter ? `${chapter}:${verse}` : `${verse}`;
}

/**
 * A version that does not cover the book's testament is the reason given first, whatever the state
 * of its content. An unknown book gives no reason.
 */
function failureReason(book: string, id: string): string | undefined {
  const info = findBook(book);
  if (!info) return undefined;
  if (!versionCoversTestament(id, info.testament)) return ntOnlyMessage(id, info.name);
  return whyMissing(versionContent(id));
}
