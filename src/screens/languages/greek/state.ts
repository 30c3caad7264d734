import type { NavData, VerseNavData } from '@contract/navigation';
import type { ChapterRef } from '@core/bible/chapters';
import { type PaneTarget, resolvePaneTarget } from '@core/bible/paneTarget';
import type { ScrollTarget } from '../interlinear/useScrollTarget';

export type GreekView = 'reader' | 'workspace' | 'lexicon' | 'reading' | 'breakdown';

/** The word to mark in a verse: by its Strong's number or its form. */
export interface WordHighlight {
  strong?: string;
  form?: string;
  verse: number;
}

export interface GreekState {
  view: GreekView;
  place: ChapterRef;
  /** The verse of the last word chosen, or the one that was asked for. */
  verse: number;
  target?: ScrollTarget;
  /** A verse that was asked for in the sentence breakdown, and when. */
  breakdownTarget?: { verse: number; ts: number };
  highlight?: WordHighlight;
  /** The last request, when it was for a place that this reader does not have. */
  notice: PaneTarget | null;
}

const START: GreekState = {
  view: 'reader',
  place: { book: 'John', chapter: 1 },
  verse: 1,
  notice: null,
};

export function startState(request: NavData | null | undefined, views: GreekView[]): GreekState {
  const view = views.find((it) => it === request?.view) ?? 'reader';
  return applyRequest({ ...START, view }, request, views);
}

export function applyRequest(
  state: GreekState,
  request: NavData | null | undefined,
  views: GreekView[],
): GreekState {
  const { action, view, highlight, _ts } = (request ?? {}) as Partial<VerseNavData>;
  const asksForBreakdown = action === 'sentenceBreakdown' || view === 'breakdown';
  const asked = asksForBreakdown ? 'breakdown' : request?.lemma && 'lexicon';
  const opened = views.find((it) => it === asked);
  const next = opened ? { ...state, view: opened } : state;

  const target = resolvePaneTarget(request, 'nt');
  if (target.status === 'none') return next;
  if (target.status !== 'ok') return { ...next, notice: target };
  const { book, chapter, verse } = target;
  // The lexicon shows no verses.
  const isUnseen = next.view === 'lexicon' && !request?.lemma && view !== 'lexicon';
  const shown: GreekState = isUnseen ? { ...next, view: 'reader' } : next;
  return {
    ...moveTo(shown, { book, chapter }, verse ? { verse } : undefined),
    breakdownTarget:
      verse && next.view === 'breakdown' ? { verse, ts: _ts ?? Date.now() } : undefined,
    highlight: verse && highlight?.strong ? { strong: highlight.strong, verse } : undefined,
  };
}

export function moveTo(state: GreekState, place: ChapterRef, target?: ScrollTarget): GreekState {
  const verse = target?.verse ?? 1;
  return {
    ...state,
    place,
    verse,
    target: target ?? { verse },
    breakdownTarget: undefined,
    highlight: undefined,
    notice: null,
  };
}
