/*
 * Lets the arrow keys turn sections when several readers may be on view at once. Each visible
 * reader listens on the document, and a shared set, ordered by last use, decides which of them
 * answers. A key is left alone where something else has a use for it.
 */
import { marks } from '@contract/marks';
import { type RefObject, useEffect, useEffectEvent } from 'react';
import { useTabVisible } from '@/kit/tabVisible';

const DIRECTIONS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

const USES_ARROWS = `input, textarea, select, [contenteditable], dialog, [role=dialog], [role=menu],
  [role=listbox], [role=tablist], [role=tab], [role=slider], [role=separator], [role=radiogroup]`;

/** The readers on view, the one last used at the end. */
const shown = new Set<HTMLElement>();

/** The left and right arrows turn the section, in one reader only. */
export function useSectionKeys(
  rootRef: RefObject<HTMLElement | null>,
  turn: (by: number) => void,
  directions = DIRECTIONS,
) {
  const isVisible = useTabVisible();
  const onTurn = useEffectEvent(turn);

  useEffect(() => {
    const root = rootRef.current;
    if (!root || !isVisible) return;
    const markUsed = () => {
      // A Set keeps the position of an element that is added again, so it has to be deleted first
      // to move to the end.
      shown.delete(root);
      shown.add(root);
    };
    const onKey = (event: KeyboardEvent) => {
      const direction = directions[event.key];
      if (direction && [...shown].at(-1) === root && isFreeKey(event, root)) onTurn(direction);
    };
    const listening = new AbortController();
    const options = { signal: listening.signal, passive: true };
    for (const use of ['pointerdown', 'focusin', 'wheel'])
      root.addEventListener(use, markUsed, options);
    document.addEventListener('keydown', onKey, options);
    // A reader that comes into view counts as just used, so the arrows work before it is touched.
    markUsed();
    return () => {
      listening.abort();
      // Otherwise a hidden reader could stay last in the set and keep the keys from those on view.
      shown.delete(root);
    };
  }, [rootRef, isVisible, directions]);
}

function isFreeKey(event: KeyboardEvent, root: HTMLElement): boolean {
  const { target, altKey, ctrlKey, metaKey, shiftKey } = event;
  if (event.defaultPrevented || altKey || ctrlKey || metaKey || shiftKey) return false;
  if (!(target instanceof Element)) return true;
  const tab = target.closest(`[${marks.tabContainer}]`);
  // Focus in a tab container without any shown reader means that the key belongs to that screen.
  // Where the container holds another shown reader, the order of use has already decided.
  const isInOtherScreen =
    tab !== null && !tab.contains(root) && ![...shown].some((it) => tab.contains(it));
  return !isInOtherScreen && !target.closest(USES_ARROWS);
}
