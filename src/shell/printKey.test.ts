import { marks } from '@contract/marks';
import { beforeAll, expect, test } from 'vitest';
import { installPrintKey } from './printKey';

beforeAll(installPrintKey);

test.each([
  [
    '<input id="focused"><button style="display: none">Print</button><button>Print plan</button>',
    'Print plan',
  ],
  ['<input id="focused"><button>Printed books</button>', undefined],
  ['<input id="focused"><button aria-keyshortcuts="Control+P">More</button>', 'More'],
  ['<p role="dialog"><input id="focused"></p><button>Print</button>', undefined],
])('in a tab with %s, Ctrl+P presses "%s"', (tab, pressed) => {
  const host = `<div ${marks.tabContainer}>`;
  document.body.innerHTML = `${host}<button>Print another</button></div>${host}${tab}</div>`;
  document.getElementById('focused')?.focus();
  let clicked: string | null | undefined;
  document.body.onclick = ({ target }) => {
    clicked = (target as Element).textContent;
  };
  const press = { key: 'p', ctrlKey: true, bubbles: true, cancelable: true };
  const event = new KeyboardEvent('keydown', press);
  document.activeElement?.dispatchEvent(event);
  expect([clicked, event.defaultPrevented]).toEqual([pressed, true]);
});
