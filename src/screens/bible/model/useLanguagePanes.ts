import { emit, on, type PageEvents, type PanePlace } from '@contract/events';
import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { useLatestEvent } from '@/kit/useLatestEvent';
import { scrollerOf, useUserScroll } from '@/kit/userScroll';
import type { ScrollTarget } from './position';
import { existingVerse, type Reference } from './reference';
import { bringIntoView, distanceFromTop, topVerse } from './scrolling';

interface Options {
  root: RefObject<HTMLElement | null>;
  reference: Reference;
  /** Where the text is to scroll once it is drawn. */
  target?: ScrollTarget;
  /** What the screen was last asked for. */
  request: unknown;
  inSplitScreen: boolean;
  /** What was found stands in place of the chapter, which waits there for the way back. */
  isSearching: boolean;
  /** Scrolling beside a margin note that is being written leads no other pane. */
  isWriting: boolean;
  showPassage(passage: ChapterRef, verse: number | null): void;
  selectVerse(verse: number): void;
}

export const PLACE_EVENTS = [
  'bibleSyncToGreek',
  'bibleSyncToLatin',
  'bibleSyncToGerman',
  'bibleSyncToHebrew',
] as const;

/** The user's own scrolling comes first: no other pane moves the text for so long after it. */
const HOLD_MS = 1500;
const HOLDING_INPUTS = ['touchstart', 'touchmove', 'wheel', 'pointerdown'];

const NO_GLOSSES: readonly string[] = [];

/** Leads the readers of other languages, and follows them where the workspace shows both. */
export function useLanguagePanes(options: Options) {
  const { root, reference, target, request, inSplitScreen, isSearching, isWriting } = options;
  const { showPassage, selectVerse } = options;
  const isVisible = useTabVisible();
  const [isLinked, setLinked] = useState(true);
  const [marked, setMarked] = useState({ passage: '', glosses: NO_GLOSSES });
  const follows = isLinked && inSplitScreen;
  const passage = `${reference.book} ${reference.chapter}`;
  const lastTop = useRef('');
  const isHeld = useHold(root, follows);

  useEffect(() => on('syncToggled', ({ enabled }) => setLinked(enabled === true)), []);
  const verseRead = () => (root.current && topVerse(root.current)) ?? target?.verse;
  useAnnouncement(reference, verseRead, isLinked && !isSearching, isVisible);

  useUserScroll(
    () => root.current && scrollerOf(root.current),
    isLinked && isVisible,
    () => {
      const verse = root.current && topVerse(root.current);
      const place = `${passage}:${verse}`;
      if (!root.current || !verse || place === lastTop.current) return;
      lastTop.current = place;
      if (isWriting) return;
      announce({
        book: reference.book,
        chapter: reference.chapter,
        verse,
        fromScroll: true,
        leaderTop: distanceFromTop(root.current, verse),
      });
    },
  );

  function follow(place: PanePlace): void {
    if (place.fromScroll) return;
    const asked = { book: place.book, chapter: Number(place.chapter) };
    const verse = existingVerse(asked, place.verse);
    if (!isSameChapter(asked, reference)) showPassage(asked, verse === 1 ? null : verse);
    else if (verse) {
      selectVerse(verse);
      if (root.current && !isHeld()) bringIntoView(root.current, verse);
    }
    if (place.glosses?.length)
      setMarked({ passage: `${asked.book} ${asked.chapter}`, glosses: place.glosses });
  }
  function followScroll(place: PageEvents['languagePanelScroll']): void {
    if (!('verse' in place) || !isSameChapter(place, reference)) return;
    if (root.current && !isHeld()) bringIntoView(root.current, place.verse);
  }
  useLatestEvent('greekSyncToBible', follows && !isSearching, follow, request);
  useLatestEvent('latinSyncToBible', follows && !isSearching, follow, request);
  useLatestEvent('germanSyncToBible', follows && !isSearching, follow, request);
  useLatestEvent('hebrewToBibleSync', follows && !isSearching, follow, request);

  useLatestEvent('languagePanelScroll', follows, followScroll, request);
  useLatestEvent('languageHoverHighlight', follows, ({ glosses }) =>
    setMarked({ passage, glosses }),
  );
  useLatestEvent('languageHoverClear', follows, () => setMarked({ passage, glosses: NO_GLOSSES }));
  if (!follows && marked.passage) setMarked({ passage: '', glosses: NO_GLOSSES });

  return {
    isLinked,
    /** Their English words are marked, in the chapter for which they came. */
    glosses: marked.passage === passage ? marked.glosses : NO_GLOSSES,
    toggleLink: () => emit('syncToggled', { enabled: !isLinked }),
  };
}

function announce(place: PanePlace): void {
  for (const event of PLACE_EVENTS) emit(event, place);
}

/** Tells the readers of every passage and verse that the screen is sent to. */
function useAnnouncement(
  { book, chapter, verse }: Reference,
  verseRead: () => number | undefined,
  isLinked: boolean,
  isVisible: boolean,
): void {
  const announced = useRef<Reference>(undefined);

  const update = useEffectEvent((place: Reference) => {
    const last = announced.current;
    announced.current = place;
    // A verse that is no longer selected sends nobody back to the first.
    const isNews =
      !last || !isSameChapter(last, place) || (place.verse && place.verse !== last.verse);
    // Whoever comes back, or links the panes again, goes on reading where he was.
    const read = last ? undefined : verseRead();
    if (isNews) announce({ ...place, verse: place.verse ?? read ?? 1 });
  });

  useEffect(() => {
    if (!isLinked) announced.current = undefined;
    else if (isVisible) update({ book, chapter, verse });
  }, [book, chapter, verse, isLinked, isVisible]);
}

/** Whether the user has just touched the text, or its scrolling since then has not ended. */
function useHold(root: RefObject<HTMLElement | null>, isOn: boolean): () => boolean {
  const until = useRef(0);
  useEffect(() => {
    const scroller = isOn && root.current && scrollerOf(root.current);
    if (!scroller) return;
    const hold = () => {
      until.current = performance.now() + HOLD_MS;
    };
    for (const input of HOLDING_INPUTS) scroller.addEventListener(input, hold, { passive: true });
    return () => {
      for (const input of HOLDING_INPUTS) scroller.removeEventListener(input, hold);
    };
  }, [root, isOn]);
  return () => performance.now() < until.current;
}
