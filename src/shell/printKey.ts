import { marks } from '@contract/marks';
import { setImmersive } from './frame/immersive';

const BUTTONS = 'button:not(:disabled), [role="menuitem"]:not([aria-disabled="true"])';
const LEADS_THERE = '[aria-keyshortcuts="Control+P"]';

/** Ctrl+P presses the "Print" of what has the focus. */
export function installPrintKey(): void {
  document.addEventListener('keydown', (event) => {
    const { key, ctrlKey, metaKey, altKey, shiftKey } = event;
    if (key.toLowerCase() !== 'p' || !(ctrlKey || metaKey) || altKey || shiftKey) return;
    event.preventDefault();
    if (event.repeat) return;
    // It hides the tools of a text that is being read.
    setImmersive(false);
    const { print, menu } = printButtons();
    (print ?? menu)?.click();
    if (!print && menu) requestAnimationFrame(() => printButtons().print?.click());
  });
}

/** The "Print" of what has the focus, and the button whose menu has it. */
function printButtons(): { print?: HTMLElement; menu?: HTMLElement } {
  const focused = document.activeElement;
  const place = focused?.closest(
    `[role="dialog"], [role="menu"], [${marks.overlay}], [${marks.tabContainer}]`,
  );
  const buttons = [...(place ?? document).querySelectorAll<HTMLElement>(BUTTONS)].filter((button) =>
    button.checkVisibility(),
  );
  return {
    print: buttons.find((button) => /^\W*print\b/i.test(nameOf(button))),
    menu: buttons.find((button) => button.matches(LEADS_THERE)),
  };
}

function nameOf({ ariaLabel, textContent, title }: HTMLElement): string {
  return ariaLabel || textContent || title;
}
