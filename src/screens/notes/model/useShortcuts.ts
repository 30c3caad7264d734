import { marks } from '@contract/marks';
import { type RefObject, useEffect, useEffectEvent } from 'react';
import { useTabVisible } from '@/kit/tabVisible';

/** The Notes tab that answers while the focus is in no tab at all. */
let lastUsed: Element | null = null;

/** Ctrl or Cmd with one of these keys, in the Notes tab that is in use and in no other. */
export function useShortcuts(root: RefObject<Element | null>, actions: Record<string, () => void>) {
  const isVisible = useTabVisible();

  const onKey = useEffectEvent((event: KeyboardEvent) => {
    const action = (event.ctrlKey || event.metaKey) && actions[event.key.toLowerCase()];
    if (!action || event.altKey || event.shiftKey || !root.current) return;
    const around = (event.target as Element).closest?.(`[${marks.tabContainer}], [role="dialog"]`);
    if (around ? !around.contains(root.current) : lastUsed !== root.current) return;
    event.preventDefault();
    action();
  });

  useEffect(() => {
    if (!isVisible) return;
    const stop = new AbortController();
    const markUsed = () => {
      lastUsed = root.current;
    };
    markUsed();
    for (const type of ['pointerdown', 'focusin'])
      root.current?.addEventListener(type, markUsed, stop);
    window.addEventListener('keydown', onKey, stop);
    return () => stop.abort();
  }, [isVisible, root]);
}
