import { emit } from '@contract/events';
import type { ReceivedNavData } from '@contract/navigation';
import { type Passage, readMissingChapters, readPassages } from '@core/search/passages';
import { reportLinkFailure } from '@/scripture/linkFailures';
import { verseHistory } from '@/scripture/verseHistory';
import { checkVerseRef, refLabel } from '@/scripture/verseRef';
import { createObservable } from '@/utils/observable';
import { type StudyFilter, VERSE_STUDY_FILTERS } from './filters';

export interface Verse {
  /** As the book table names it. */
  book: string;
  chapter: number;
  verse: number;
}

interface VerseTabState {
  /** Null while no verse was chosen; undefined until the tab has read what it was opened with. */
  verse?: Verse | null;
  /** The oldest first, as in `forward`. */
  back: readonly Verse[];
  forward: readonly Verse[];
  /** Several verses, or a chapter, that the user asked for. */
  span: Passage | null;
  /** The panels that are shown. */
  filters: readonly StudyFilter[];
}

/** The first place that a text names, if it names nothing else. The Bible may not have it. */
export const readPlace = (typed: string): Passage | null =>
  (readPassages(typed) ?? readMissingChapters(typed))?.[0] ?? null;

export type VerseTab = ReturnType<typeof createVerseTab>;

/** Which verse a tab studies, and the verses that led there. */
export function createVerseTab(tabId: string) {
  const state = createObservable<VerseTabState>({
    back: [],
    forward: [],
    span: null,
    filters: ['all'],
  });

  /** The shell saves it with the tab. */
  function report(verse: Verse): void {
    const { book, chapter } = verse;
    const data = { book, chapter, verse: verse.verse, show: undefined };
    emit('qm-tab-nav-update', { tabId, data });
  }

  function moveTo({ book, chapter, verse }: Verse, isRecorded = true): void {
    const { verse: left, back } = state.get();
    const next = { book, chapter, verse };
    if (left && refLabel(left) === refLabel(next)) return;
    state.set({ verse: next, back: left && isRecorded ? [...back, left] : back });
    verseHistory.push(next);
    report(next);
  }

  /** Says why, and changes nothing, where there is no such place. */
  function study(typed: string, changes: Partial<VerseTabState> = {}): boolean {
    const place = readPlace(typed);
    if (!isInBible(place, typed)) return false;
    const isSpan = !place.verse || place.rangeEnd;
    state.set({ span: isSpan ? place : null, ...changes });
    moveTo({ verse: 1, ...place });
    return true;
  }

  return {
    state,
    moveTo,
    study,

    /** What the tab was opened with, or is asked to show now. Its own reports come back here, too. */
    follow(asked: ReceivedNavData<'VERSE STUDY'>): void {
      const { verse } = state.get();
      const { show } = asked;
      if (isFilter(show)) state.set({ filters: [show] });
      const label = askedPlace(asked, !verse);
      const isNew = label && !(verse && namesVerse(label, verse));
      if (isNew && study(label, { forward: [] })) return;
      if (!verse) state.set({ verse: null });
      // A request that did not move the tab has taken the place of its verse in what is saved.
      else if (show || refLabel(asked) !== refLabel(verse)) report(verse);
    },

    goBack(): Verse | undefined {
      const { verse, back, forward } = state.get();
      const target = back.at(-1);
      if (!target || !verse) return undefined;
      state.set({ back: back.slice(0, -1), forward: [...forward, verse] });
      moveTo(target, false);
      return target;
    },

    goForward(): Verse | undefined {
      const { verse, back, forward } = state.get();
      const target = forward.at(-1);
      if (!target || !verse) return undefined;
      state.set({ forward: forward.slice(0, -1), back: [...back, verse] });
      moveTo(target, false);
      return target;
    },

    clearSpan: () => state.set({ span: null }),
  };
}

const isFilter = (name: unknown): name is StudyFilter =>
  typeof name === 'string' && Object.hasOwn(VERSE_STUDY_FILTERS, name);

/** A chapter alone moves only a tab that has no verse yet. */
function askedPlace(
  { book, chapter, verse, verseRef }: ReceivedNavData<'VERSE STUDY'>,
  takesChapter: boolean,
): string | undefined {
  if (book && chapter && verse) return `${book} ${chapter}:${verse}`;
  if (typeof verseRef === 'string') return verseRef;
  return takesChapter && book && chapter ? `${book} ${chapter}` : undefined;
}

function namesVerse(label: string, verse: Verse): boolean {
  const place = readPlace(label);
  return !!place && refLabel({ verse: 1, ...place }) === refLabel(verse);
}

function isInBible(place: Passage | null, typed: string): place is Passage {
  const check = checkVerseRef(place);
  if (!check.ok) reportLinkFailure(typed, check.reason, 'verse-study', check.message);
  return check.ok;
}
