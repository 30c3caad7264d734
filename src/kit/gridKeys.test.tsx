/*
 * Types letters into a grid of buttons and checks which one has the focus at the end. No button
 * begins with x, so the focus stays on Jude, where it started; 1 finds the button of just that
 * name, though 1 Peter and 10 stand before it.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { moveFocusInGrid } from './gridKeys';

let time = 0;

test.each([
  ['g', 'Genesis'],
  ['joh', 'John'],
  ['1 j', '1 John'],
  ['x', 'Jude'],
  ['1', '1'],
  ['12', '12'],
])('the letters “%s” lead to the button %s', (typed, label) => {
  render(
    <div {...{ onKeyDown: moveFocusInGrid }}>
      {['Genesis', 'Joshua', 'John', '1 Peter', '1 John', 'Jude', '10', '12', '1'].map((name) => (
        <button key={name} type="button">
          {name}
        </button>
      ))}
    </div>,
  );
  screen.getByText('Jude').focus();
  // The time runs on through all cases, and this long pause parts the letters of one case from
  // those of the last.
  time += 10_000;
  for (const key of typed) {
    time += 100;
    const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
    // An event's timeStamp can't be set by its constructor or by assignment, so it is defined on
    // the object.
    Object.defineProperty(event, 'timeStamp', { value: time });
    fireEvent(document.activeElement ?? document.body, event);
  }
  expect(document.activeElement?.textContent).toBe(label);
});
