/*
 * Presses Enter in one field after another and compares the labels of the fields that have the
 * focus afterwards. The listener sits on the window and outlives a rendered form, so each test
 * stops its own.
 */
import { marks } from '@contract/marks';
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { enterNextField } from './enterNextField';

function after(label: string): string | null | undefined {
  const field = screen.getByLabelText(label);
  field.focus();
  fireEvent.keyDown(field, { key: 'Enter' });
  return document.activeElement?.getAttribute('aria-label');
}

test('Enter leads from line to line, past what is no text, and stays in a text of several lines', () => {
  const stop = enterNextField();
  render(
    <form>
      <input aria-label="Title" />
      <input type="checkbox" />
      <input aria-label="Closed" disabled />
      <input aria-label="Own key" onKeyDown={(event) => event.preventDefault()} />
      <input aria-label="Enough" {...{ [marks.enterSaves]: '' }} />
      <textarea aria-label="Text" />
    </form>,
  );
  const lines = ['Title', 'Own key', 'Enough', 'Text'];
  // Title skips the checkbox and the disabled field. The other three stay: one has prevented the
  // default itself, one bears the enterSaves mark, and a textarea is no input element.
  expect(lines.map(after)).toEqual(['Own key', 'Own key', 'Enough', 'Text']);
  stop();
});

test('a region that is no form leads on as one, and no line leads out of it', () => {
  const stop = enterNextField();
  render(
    <>
      <div {...{ [marks.form]: 'textarea' }}>
        <input aria-label="Title" />
        <input aria-label="Tag" />
        <textarea aria-label="Text" />
        <input aria-label="Last" />
      </div>
      <input aria-label="Search" />
    </>,
  );
  // The mark's value is the selector for the next field, so Title passes over Tag. No textarea
  // follows Last, and Search has no form around it.
  expect(['Title', 'Last', 'Search'].map(after)).toEqual(['Text', 'Last', 'Search']);
  stop();
});
