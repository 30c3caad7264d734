import { marks } from '@contract/marks';
import { expect, test } from 'vitest';
import { dialogAt, isUnusedScrollKey, startTabInView } from './keyScrolling';

test.each([
  ['comes to the control in view', '<button><i>Ruth</i></button>', 'BUTTON', true],
  ['goes on from a text in view', '<p><i>Ruth</i></p>', 'I', false],
  [
    'passes over a bar that stays in view',
    '<p style="position: sticky"><b>Back</b></p><i>Ruth</i>',
    'I',
    false,
  ],
])('Tab %s', (_, html, focused, isDone) => {
  document.body.innerHTML = `<div style="overflow-y: auto" tabindex="0">${html}</div>`;
  const scroller = document.body.firstElementChild as Element;
  Object.defineProperty(scroller, 'scrollHeight', { value: 900 });
  document.elementsFromPoint = () => [...document.querySelectorAll('b, i')];
  scroller.scrollTop = 300;
  (scroller as HTMLElement).focus();
  const event = new KeyboardEvent('keydown', { key: 'Tab', cancelable: true });
  scroller.dispatchEvent(event);
  startTabInView(event);
  expect([document.activeElement?.tagName, event.defaultPrevented]).toEqual([focused, isDone]);
});

test.each([
  ['the dialog itself', '<div role="dialog" id="focus"></div>', true],
  ['what holds the dialog', '<div id="focus"><div role="dialog"></div></div>', true],
  ['its button', '<div role="dialog"><button id="focus">Got it</button></div>', true],
  ['a panel over the workspace', `<section ${marks.overlay} id="focus"></section>`, true],
  ['its field', '<div role="dialog"><input id="focus"></div>', false],
  ['a menu', '<div role="menu" id="focus"></div>', false],
])('a scroll key pressed on %s is for the dialog’s text', (_, html, isForText) => {
  document.body.innerHTML = html;
  const focused = document.getElementById('focus');
  const keys: boolean[] = [];
  document.body.onkeydown = (event) =>
    keys.push(isUnusedScrollKey(event) && dialogAt(event.target) !== null);
  focused?.dispatchEvent(new KeyboardEvent('keydown', { key: 'PageDown', bubbles: true }));
  expect(keys).toEqual([isForText]);
});

test.each([
  ['a button that was scrolled away', '<button id="focus"></button>', true],
  [
    'one on a panel over the text',
    '<p style="position: fixed"><button id="focus"></button></p>',
    false,
  ],
  ['a field that is written in', '<input id="focus">', false],
])('Tab goes on in view from %s: %s', (_, html, isInView) => {
  document.body.innerHTML = `<div style="overflow-y: auto">${html}<a href="#">Ruth</a></div>`;
  const scroller = document.body.firstElementChild as HTMLElement;
  const focused = document.getElementById('focus') as HTMLElement;
  Object.defineProperty(scroller, 'scrollHeight', { value: 900 });
  scroller.getBoundingClientRect = () => new DOMRect(0, 100, 600, 300);
  document.elementsFromPoint = () => [...document.querySelectorAll('a')];
  focused.focus();
  const event = new KeyboardEvent('keydown', { key: 'Tab', cancelable: true });
  focused.dispatchEvent(event);
  startTabInView(event);
  expect(document.activeElement?.tagName === 'A').toBe(isInView);
});
