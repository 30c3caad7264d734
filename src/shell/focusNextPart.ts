import { marks } from '@contract/marks';
import { setImmersive } from './frame/immersive';

const PARTS = `.qm-app-header, [${marks.sidebar}], .qm-main, .qm-bottom-bar`;
/** Where the keys go on in a part that has not had the focus yet. */
const FIRST = `[aria-current="page"]:not(.qm-main *), [aria-hidden="false"] > [${marks.tabContainer}]`;

/**
 * F6 leads to the next part of the window, and with Shift to the one before, until the returned
 * function is called. The dock takes the key itself, to lead from pane to pane.
 */
export function focusNextPart(): () => void {
  /** In the screen, where one comes back to the same word. */
  let lastInScreen: HTMLElement | undefined;

  function press(event: KeyboardEvent): void {
    if (event.key !== 'F6' || event.defaultPrevented) return;
    event.preventDefault();
    setImmersive(false);
    const focused = document.activeElement as HTMLElement;
    const parts = [...document.querySelectorAll<HTMLElement>(PARTS)].filter(
      (part) => !part.inert && part.checkVisibility(),
    );
    const isScreen = (part?: Element) => part?.matches('.qm-main');
    const holder = parts.findIndex((part) => part.contains(focused));
    const from = holder < 0 ? parts.findIndex(isScreen) : holder;
    if (isScreen(parts[holder])) lastInScreen = focused;

    const next = parts.at((from + (event.shiftKey ? -1 : 1)) % parts.length);
    const isBack = isScreen(next) && lastInScreen?.checkVisibility({ visibilityProperty: true });
    const first = next?.querySelector<HTMLElement>(FIRST) ?? next?.querySelector('button');
    (isBack ? lastInScreen : first)?.focus();
  }

  window.addEventListener('keydown', press);
  return () => window.removeEventListener('keydown', press);
}
