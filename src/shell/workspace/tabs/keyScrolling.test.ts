import { expect, test } from 'vitest';
import { startTabInView } from './keyScrolling';

test.each([
  ['comes to the control in view', '<button><i>Ruth</i></button>', 'BUTTON', true],
  ['goes on from a text in view', '<p><i>Ruth</i></p>', 'I', false],
])('Tab %s', (_, html, focused, isDone) => {
  document.body.innerHTML = `<div style="overflow-y: auto" tabindex="0">${html}</div>`;
  const scroller = document.body.firstElementChild as Element;
  Object.defineProperty(scroller, 'scrollHeight', { value: 900 });
  document.elementFromPoint = () => document.querySelector('i');
  const event = new KeyboardEvent('keydown', { key: 'Tab', cancelable: true });
  scroller.dispatchEvent(event);
  startTabInView(event);
  expect([document.activeElement?.tagName, event.defaultPrevented]).toEqual([focused, isDone]);
});
