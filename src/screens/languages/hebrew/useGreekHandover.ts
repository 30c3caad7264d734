import { on, type PanePlace } from '@contract/events';
import { resolvePaneTarget } from '@core/bible/paneTarget';
import { useEffect, useEffectEvent } from 'react';
import { useTabVisible } from '@/kit/tabVisible';

/**
 * Opens the Greek reader when the Bible is sent to the New Testament. In the second panel the
 * workspace has put that reader in this one's place by the time it would be opened here.
 */
export function useGreekHandover(isLinked: boolean, openGreek: (place: PanePlace) => void): void {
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
