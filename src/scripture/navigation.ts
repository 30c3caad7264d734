import type { OpenScriptureRequest, ReaderKey, VerseNavData } from '@contract/navigation';
import { findBook } from '@core/bible/books';
import type { VerseRef } from '@core/bible/references/scriptureRef';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { markTappedLink } from '@/utils/navigationLog';
import { reportLinkFailure } from './linkFailures';
import { checkVerseRef, refLabel, type UncheckedRef } from './verseRef';

export const READERS = {
  bible: 'BIBLE TEXTS',
  greek: 'ORIGINAL LANGUAGES',
  hebrew: 'HEBREW OT',
} as const;

export type Reader = keyof typeof READERS;

/** The reader that has a book word by word. */
export function originalReader(book: string): typeof READERS.greek | typeof READERS.hebrew {
  return findBook(book)?.testament === 'OT' ? READERS.hebrew : READERS.greek;
}

type ScriptureNav = { module: ReaderKey; data: VerseNavData } | { error: string; message: string };

/** Asks for a reader, or any screen by its key, at a verse. False when the user was told why not. */
export function openAtVerse(
  target: Reader | ReaderKey,
  ref: VerseRef,
  extra?: Partial<OpenScriptureRequest>,
): boolean {
  const module = Object.hasOwn(READERS, target) ? READERS[target as Reader] : (target as ReaderKey);
  const label = refLabel(ref);
  markTappedLink(label);

  const check = checkFor(module, ref);
  if (!check.ok) {
    reportLinkFailure(label, check.reason, 'openAtVerse', check.message);
    return false;
  }
  const { book, chapter, verse } = check;
  const place = verse === null ? { book, chapter } : { book, chapter, verse };
  openScreen(module, { ...place, _ts: Date.now(), ...extra } as VerseNavData, 'anyPane');
  return true;
}

export function openSentenceBreakdown(target: Reader | ReaderKey, ref: VerseRef): boolean {
  return openAtVerse(target, ref, { action: 'sentenceBreakdown', view: 'breakdown' });
}

/** Opens the Bible at a text like "John 3", "John 3:16" or the first verse of "John 3:16-18". */
export function openBibleRefText(text: string): boolean {
  const [, book, chapter, verse] =
    text.trim().match(/^(.+?)\s+(\d+)(?::(\d+))?\s*(?:[-–—].*)?$/) ?? [];
  return book && chapter ? openAtVerse('bible', { book, chapter, verse }) : false;
}

/** What the shell makes of an `openScripture` request: a screen and its data, or a refusal. */
export function buildScriptureNav(
  detail: OpenScriptureRequest | null | undefined,
  canOpen: (moduleKey: ReaderKey) => boolean = canOpenScreen,
): ScriptureNav {
  const { module = READERS.bible, _ts, action, view, highlight } = detail ?? {};
  const check = checkFor(module, detail);
  if (!check.ok) return { error: check.reason, message: check.message };
  if (!canOpen(module))
    return { error: `unknown-module ${module}`, message: 'That reader is not available.' };

  const { book, chapter, verse } = check;
  const data: VerseNavData = { book, chapter, verse, _ts: _ts || Date.now() };
  if (action) data.action = action;
  if (view) data.view = view;
  if (highlight) data.highlight = highlight;
  return { module, data };
}

/** The Hebrew reader has chapters and verses that the English Bible lacks. */
function checkFor(module: string, ref: UncheckedRef) {
  return checkVerseRef(ref, { skipRange: module === READERS.hebrew });
}
