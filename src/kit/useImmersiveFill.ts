/*
 * Sets a box's height inline, from its top edge to the window's bottom, while the root element has
 * the class `qm-immersive`, and clears it when the class goes. One effect reapplies this on class
 * changes and resizes; a layout effect after each render catches a box newly put in the ref. Both
 * share `filled`, the set of boxes styled here.
 */
import { type RefObject, useEffect, useLayoutEffect } from 'react';

const LEAST_HEIGHT = 220;
/** The toolbars have moved away by then. */
const SETTLED_MS = 260;
const page = document.documentElement;

const isImmersive = () => page.classList.contains('qm-immersive');

/** Stretches a scrolling box to the bottom of the window while the text has the window to itself. */
export function useImmersiveFill(
  ref: RefObject<HTMLElement | null>,
  on = true,
  property: 'maxHeight' | 'height' = 'maxHeight',
): void {
  useEffect(() => {
    if (!on) return;
    let timer: ReturnType<typeof setTimeout>;
    const apply = () =>
      isImmersive() ? fill(ref.current, property) : release(ref.current, property);
    // Measured at once, and again after the delay, for the box's top may still move; another class
    // change restarts the wait.
    const classes = new MutationObserver(() => {
      apply();
      clearTimeout(timer);
      timer = setTimeout(apply, SETTLED_MS);
    });
    classes.observe(page, { attributeFilter: ['class'] });
    window.addEventListener('resize', apply);
    apply();
    return () => {
      classes.disconnect();
      clearTimeout(timer);
      window.removeEventListener('resize', apply);
      release(ref.current, property);
    };
  }, [ref, on, property]);

  // The reader may have drawn a new box.
  useLayoutEffect(() => {
    if (on && isImmersive() && ref.current && !filled.has(ref.current)) fill(ref.current, property);
  });
}

const filled = new WeakSet<HTMLElement>();

function fill(box: HTMLElement | null, property: 'maxHeight' | 'height'): void {
  if (!box) return;
  filled.add(box);
  const top = Math.max(0, box.getBoundingClientRect().top);
  // In a window 800 high, a top at 120 gives 680px, and a top at 700 gives the least height,
  // 220px.
  box.style[property] = `${Math.max(LEAST_HEIGHT, Math.round(window.innerHeight - top))}px`;
  box.style.boxSizing = 'border-box';
  box.style.paddingBottom = 'env(safe-area-inset-bottom, 0px)';
}

function release(box: HTMLElement | null, property: 'maxHeight' | 'height'): void {
  // Deleting from the set tells whether the box was filled here; one that was not keeps its inline
  // styles.
  if (!box || !filled.delete(box)) return;
  box.style[property] = '';
  box.style.boxSizing = '';
  box.style.paddingBottom = '';
}
