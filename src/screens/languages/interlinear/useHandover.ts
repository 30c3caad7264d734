import { emit, on } from '@contract/events';
import { resolvePaneTarget } from '@core/bible/paneTarget';
import { useEffect } from 'react';
import { useTabVisible } from '@/kit/tabVisible';

const READERS = {
  bibleSyncToHebrew: { own: 'ot', other: 'ORIGINAL LANGUAGES' },
  bibleSyncToGreek: { own: 'nt', other: 'HEBREW OT' },
} as const;

/**
 * Gives the tab to the reader of the other testament when the linked Bible is sent there. In the
 * second panel the workspace has done so by then.
 */
export function useHandover(from: keyof typeof READERS, isLinked: boolean, tabId: string): void {
  const isVisible = useTabVisible();

  useEffect(() => {
    if (!isLinked || !isVisible) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const { own, other: module } = READERS[from];
    const stop = on(from, (place) => {
      clearTimeout(timer);
      const asked = resolvePaneTarget(place, own);
      if (asked.status !== 'other' || place.fromScroll) return;
      const { book, chapter, verse } = asked;
      const data = { book, chapter, verse: verse ?? undefined, _ts: Date.now() };
      timer = setTimeout(() => emit('qm-turn-reader', { tabId, module, data }));
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [from, isLinked, isVisible, tabId]);
}
