import type { NavData, VerseNavData } from '@contract/navigation';
import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { type PaneTarget, resolvePaneTarget } from '@core/bible/paneTarget';
import { englishToHebrewRef, hebrewToEnglishRef, hebrewVersesOf } from '@core/bible/versification';
import { strongsKey } from '@core/text/wordLanguage';
import type { ScrollTarget } from '../interlinear/useScrollTarget';

const HEBREW_VIEWS = ['text', 'breakdown'] as const;
export type HebrewView = (typeof HEBREW_VIEWS)[number];

/** All in Hebrew numbers. What other screens send and receive has the English ones. */
export interface HebrewState {
  view: HebrewView;
  place: ChapterRef;
  /** The verse that is marked. */
  verse: number | null;
  target?: ScrollTarget;
  /** A verse that was asked for in the sentence breakdown, and when. */
  breakdownTarget?: { verse: number; ts: number };
  /** The studied word, by its Strong's number. */
  highlight?: { strong: string; verse: number };
  /** The last request, when it was for a place that this reader does not have. */
  notice: PaneTarget | null;
}

interface EnglishPlace extends ChapterRef {
  verse: number | null;
}

const ABOVE_VERSE_PX = 8;
/** The title of a psalm, which stands over its first English verse. */
const ABOVE_FIRST_VERSE_PX = 200;

const START = { place: { book: 'Genesis', chapter: 1 }, verse: null, notice: null };

export function startState(request: NavData | null | undefined, lastView: HebrewView): HebrewState {
  return applyRequest({ ...START, view: lastView }, request);
}

export function applyRequest(state: HebrewState, request: NavData | null | undefined): HebrewState {
  const next = { ...state, view: requestedView(request) ?? state.view };
  const asked = resolvePaneTarget(request, 'ot');
  if (asked.status === 'ok')
    return askForBreakdown(markWord(showEnglish(next, asked), request), request);
  if (asked.status !== 'none') return { ...next, notice: asked };
  const verse = Number(request?.verse) || null;
  return verse ? askForBreakdown({ ...next, verse, target: { verse } }, request) : next;
}

export function requestedView(request: NavData | null | undefined): HebrewView | undefined {
  const { action, view } = (request ?? {}) as Partial<VerseNavData>;
  return action === 'sentenceBreakdown' ? 'breakdown' : HEBREW_VIEWS.find((it) => it === view);
}

function markWord(state: HebrewState, request: NavData | null | undefined): HebrewState {
  const strong = strongsKey((request as Partial<VerseNavData>).highlight?.strong);
  return state.verse && strong ? { ...state, highlight: { strong, verse: state.verse } } : state;
}

function askForBreakdown(state: HebrewState, request: NavData | null | undefined): HebrewState {
  const { view, verse } = state;
  if (!verse || view !== 'breakdown') return state;
  return { ...state, breakdownTarget: { verse, ts: Number(request?._ts) || Date.now() } };
}

/** Follows the Bible. In the chapter that is shown, its verse is marked where it stands. */
export function followBible(
  state: HebrewState,
  english: EnglishPlace,
  isScrolled = false,
): HebrewState {
  const next = showEnglish(state, english);
  if (isSameChapter(next.place, state.place)) return { ...state, verse: next.verse ?? state.verse };
  return isScrolled ? { ...next, target: { verse: 1 } } : next;
}

function showEnglish(state: HebrewState, english: EnglishPlace): HebrewState {
  const { book, chapter, verse } = english;
  const hebrew = englishToHebrewRef(book, chapter, verse);
  const next = moveTo(state, { book, chapter: hebrew.chapter });
  // Malachi 4 begins in the middle of a Hebrew chapter.
  if (verse === null && hebrew.chapter === chapter) return next;
  const top = (verse ?? 1) === 1 ? ABOVE_FIRST_VERSE_PX : ABOVE_VERSE_PX;
  const target = { verse: hebrew.verse, top };
  return hebrewVersesOf(book, chapter, verse ?? 1).length === 0
    ? { ...next, target, notice: { status: 'absent', book, chapter, verse } }
    : { ...next, verse: hebrew.verse, target };
}

/** Shows a chapter from its beginning. */
export function moveTo(state: HebrewState, place: ChapterRef): HebrewState {
  return {
    view: state.view,
    place,
    verse: null,
    target: { verse: 1 },
    notice: null,
  };
}

/** A place in English numbers. The title of a psalm leads to its first verse. */
export function inEnglish({ book, chapter }: ChapterRef, verse: number | null) {
  const english = hebrewToEnglishRef(book, chapter, verse ?? 1);
  return { book, chapter: english.chapter, verse: english.verse ?? 1 };
}
