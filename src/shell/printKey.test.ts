/*
 * Sends Ctrl+P key events to a small page and records which button is clicked: first through a
 * menu that opens on the way, then for a table of tabs.
 */
import { marks } from '@contract/marks';
import { beforeAll, expect, test } from 'vitest';
import { installPrintKey } from './printKey';

beforeAll(installPrintKey);

test('Ctrl+P also presses the "Print" of a menu, once that is open', async () => {
  document.body.innerHTML = '<button aria-keyshortcuts="Control+P">More</button>';
  const menu = '<p role="menu"><a role="menuitem" tabindex="0">Print</a></p>';
  const clicked: (string | null)[] = [];
  document.body.onclick = ({ target }) => {
    clicked.push((target as Element).textContent);
    // Only the first click adds the menu. Its "Print" is looked for in the next animation frame,
    // so the test has to poll.
    if (clicked.length === 1) document.body.insertAdjacentHTML('beforeend', menu);
  };
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'p', ctrlKey: true }));
  await expect.poll(() => clicked).toEqual(['More', 'Print']);
});

// The rows rule out a hidden button, a word that merely begins with "Print", a disabled item, and
// a button outside the dialog that has the focus.
test.each([
  [
    '<input id="focused"><button style="display: none">Print</button><button>Print plan</button>',
    'Print plan',
  ],
  ['<input id="focused"><button>Printed books</button>', undefined],
  ['<input id="focused"><a role="menuitem" aria-disabled="true">Print</a>', undefined],
  ['<input id="focused"><button aria-keyshortcuts="Control+P">More</button>', 'More'],
  ['<p role="dialog"><input id="focused"></p><button>Print</button>', undefined],
])('in a tab with %s, Ctrl+P presses "%s"', (tab, pressed) => {
  const host = `<div ${marks.tabContainer}>`;
  // The other tab comes first in the document, so a search of the whole page would press its
  // button.
  document.body.innerHTML = `${host}<button>Print another</button></div>${host}${tab}</div>`;
  document.getElementById('focused')?.focus();
  let clicked: string | null | undefined;
  document.body.onclick = ({ target }) => {
    clicked = (target as Element).textContent;
  };
  const press = { key: 'p', ctrlKey: true, bubbles: true, cancelable: true };
  const event = new KeyboardEvent('keydown', press);
  document.activeElement?.dispatchEvent(event);
  // The browser's own printing is prevented even when nothing is pressed.
  expect([clicked, event.defaultPrevented]).toEqual([pressed, true]);
});
