import { on } from '@contract/events';
import type { NavData } from '@contract/navigation';
import { type ChapterRef, stepChapter } from '@core/bible/chapters';
import { getVersionInfo } from '@core/bible/versions';
import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { useBiblePreferences } from '@/scripture/preferences';
import { applyRequest, moveTo, startPosition, withTopVerse } from './position';
import type { Reference } from './reference';
import { topVerse } from './scrolling';
import { takeHandoff } from './settings';

/** The screen's position, as the user and requests from outside change it. */
export function usePosition(
  { navigationData: request, savedPlace }: ScreenProps<'BIBLE TEXTS'>,
  root: RefObject<HTMLElement | null>,
) {
  const { preferredTranslation } = useBiblePreferences();
  const preferred = getVersionInfo(String(preferredTranslation).toUpperCase()).id;
  const [position, setPosition] = useState(() =>
    startPosition(request, preferred, savedPlace?.() as NavData | undefined),
  );

  function keepTopVerse(): void {
    const verse = root.current && topVerse(root.current);
    setPosition((now) => withTopVerse(now, verse));
  }

  /** To the verse that was kept, as if it had been asked for. */
  function returnToTopVerse(): void {
    setPosition((now) => ({ ...now, target: { verse: now.target?.verse ?? 1, flash: true } }));
  }

  function setVersion(version: string): void {
    keepTopVerse();
    setPosition((now) => ({ ...now, version }));
  }

  function follow(asked: NavData | null | undefined): void {
    if (!asked) return;
    // A request may change the version and nothing else.
    if (asked.translation) keepTopVerse();
    setPosition((now) => applyRequest(now, asked));
  }

  useOnChange(request, follow);
  useOnChange(preferred, setVersion);

  const followHandoff = useEffectEvent(() => follow(takeHandoff()));
  useLayoutEffect(() => followHandoff(), []);
  // Only another window's: in this one, the screen that left it opens the tab that is to take it.
  useEffect(() => on('qm-kv-changed', followHandoff), []);

  const moves = {
    setVersion,
    showPassage: (passage: ChapterRef, verse?: number | null) =>
      setPosition((now) => moveTo(now, passage, verse)),
    goBack: (place: Reference) =>
      setPosition((now) => ({
        ...moveTo(now, place, place.verse),
        visit: { place, isBack: true },
      })),
    stepChapter: (delta: 1 | -1) =>
      setPosition((now) => {
        const next = stepChapter(now.reference, delta);
        return next ? moveTo(now, next) : now;
      }),
    selectVerse: (verse: number) =>
      setPosition((now) => ({
        ...now,
        reference: { ...now.reference, verse: verse },
      })),
    toggleVerse: (verse: number) =>
      setPosition((now) => ({
        ...now,
        reference: { ...now.reference, verse: now.reference.verse === verse ? null : verse },
      })),
  };
  return { position, keepTopVerse, returnToTopVerse, moves };
}

/** Before the next paint, and not for the first value. */
function useOnChange<T>(value: T, act: (value: T) => void): void {
  const seen = useRef(value);
  const onChange = useEffectEvent(act);
  useLayoutEffect(() => {
    if (seen.current !== value) onChange(value);
    seen.current = value;
  }, [value]);
}
