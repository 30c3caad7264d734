import { on, type PanePlace } from '@contract/events';
import type { NavData } from '@contract/navigation';
import type { ChapterRef } from '@core/bible/chapters';
import { resolvePaneTarget } from '@core/bible/paneTarget';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { useBibleSync } from '../interlinear/useBibleSync';
import { inEnglish } from './state';

interface Options {
  inSplitScreen: boolean;
  /** Where the reader is, in Hebrew numbers. */
  place: ChapterRef;
  verse: number | null;
  /** Both are given English numbers. */
  follow(place: PanePlace): void;
  openGreek(place: PanePlace): void;
  /** What the screen was last asked for. */
  request?: NavData | null;
}

/** The user's link with the Bible beside the reader. */
export function useBibleLink(options: Options) {
  const { inSplitScreen, place, verse, follow, openGreek, request } = options;
  const [isOn, setOn] = useState(true);
  const isLinked = isOn && inSplitScreen;
  const sendToBible = useBibleSync({
    from: 'bibleSyncToHebrew',
    to: 'hebrewToBibleSync',
    isLinked,
    follow,
    request,
  });
  useGreekHandover(isLinked, openGreek);

  const wasOn = useRef(isOn);
  const onLinked = useEffectEvent(() => sendToBible(inEnglish(place, verse)));
  useEffect(() => {
    if (isOn && !wasOn.current) onLinked();
    wasOn.current = isOn;
  }, [isOn]);

  return { isOn, isLinked, toggle: () => setOn(!isOn), sendToBible };
}

/**
 * Opens the Greek reader when the Bible is sent to the New Testament. In the second panel the
 * workspace has put that reader in this one's place by the time it would be opened here.
 */
function useGreekHandover(isLinked: boolean, openGreek: (place: PanePlace) => void): void {
  const isVisible = useTabVisible();
  const open = useEffectEvent(openGreek);

  useEffect(() => {
    if (!isLinked || !isVisible) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = on('bibleSyncToHebrew', (place) => {
      clearTimeout(timer);
      const asked = resolvePaneTarget(place, 'ot');
      if (asked.status !== 'other' || place.fromScroll) return;
      const { book, chapter, verse } = asked;
      timer = setTimeout(() => open({ book, chapter, verse }));
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [isLinked, isVisible]);
}
