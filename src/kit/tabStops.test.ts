/*
 * Sends Tab from several places in a card and checks which control then has the focus.
 */
import { expect, test } from 'vitest';
import { keepTabInside } from './tabStops';

test.each([
  ['last', false, 'first'],
  ['text behind the last', false, 'first'],
  ['card', true, 'last'],
  ['first', true, 'last'],
  ['middle', false, 'middle'],
])('from the %s control of a card, Tab (with Shift: %s) leads to the %s', (from, shiftKey, to) => {
  document.body.innerHTML = `<div id="card" tabindex="-1"><button id="first"></button>
    <button id="middle"></button><button id="last"></button><p id="text behind the last" tabindex="-1"></p></div><button></button>`;
  // keepTabInside passes over stops that are not visible, so each button has to report that it is.
  for (const button of document.querySelectorAll('button')) button.checkVisibility = () => true;
  const card = document.getElementById('card') as HTMLElement;
  card.addEventListener('keydown', (event) => keepTabInside(card, event));
  const start = document.getElementById(from);
  start?.focus();
  start?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab', shiftKey, bubbles: true }));
  // A dispatched event moves no focus by itself, so staying on the middle button shows that
  // keepTabInside left the key alone.
  expect(document.activeElement?.id).toBe(to);
});
