import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { enterNextField } from './enterNextField';

test('Enter leads from line to line, past what is no text, and stays in a text of several lines', () => {
  render(
    // biome-ignore lint/a11y/noStaticElementInteractions: as in the screens that use it.
    <div onKeyDown={(event) => enterNextField(event)}>
      <input aria-label="Title" />
      <input type="checkbox" />
      <input aria-label="Closed" disabled />
      <input aria-label="Own key" onKeyDown={(event) => event.preventDefault()} />
      <textarea aria-label="Text" />
    </div>,
  );
  const after = (label: string) => {
    const field = screen.getByLabelText(label);
    field.focus();
    fireEvent.keyDown(field, { key: 'Enter' });
    return document.activeElement?.getAttribute('aria-label');
  };
  expect(['Title', 'Own key', 'Text'].map(after)).toEqual(['Own key', 'Own key', 'Text']);
});
