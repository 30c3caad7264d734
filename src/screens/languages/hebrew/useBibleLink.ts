import type { PanePlace } from '@contract/events';
import type { NavData } from '@contract/navigation';
import type { ChapterRef } from '@core/bible/chapters';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useBibleSync } from '../interlinear/useBibleSync';
import { useHandover } from '../interlinear/useHandover';
import { inEnglish } from './state';

interface Options {
  inSplitScreen: boolean;
  /** Where the reader is, in Hebrew numbers. */
  place: ChapterRef;
  verse: number | null;
  /** Is given English numbers. */
  follow(place: PanePlace): void;
  tabId: string;
  /** What the screen was last asked for. */
  request?: NavData | null;
}

/** The user's link with the Bible beside the reader. */
export function useBibleLink(options: Options) {
  const { inSplitScreen, place, verse, follow, request, tabId } = options;
  const [isOn, setOn] = useState(true);
  const isLinked = isOn && inSplitScreen;
  const sendToBible = useBibleSync({
    from: 'bibleSyncToHebrew',
    to: 'hebrewToBibleSync',
    isLinked,
    follow,
    request,
  });
  useHandover('bibleSyncToHebrew', isLinked, tabId);

  const wasOn = useRef(isOn);
  const onLinked = useEffectEvent(() => sendToBible(inEnglish(place, verse)));
  useEffect(() => {
    if (isOn && !wasOn.current) onLinked();
    wasOn.current = isOn;
  }, [isOn]);

  return { isOn, isLinked, toggle: () => setOn(!isOn), sendToBible };
}
