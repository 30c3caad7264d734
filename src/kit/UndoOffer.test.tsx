import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { offerUndo } from './offerUndo';
import { UndoOffer } from './UndoOffer';

test('two things that were deleted in a row both come back, the latest first', () => {
  const back: string[] = [];
  render(<UndoOffer />);
  for (const name of ['a note', 'a tag'])
    act(() => offerUndo(`Deleted ${name}`, () => back.push(name)));
  expect(screen.getByRole('status').textContent).toContain('Deleted a tag');
  fireEvent.click(screen.getByRole('button', { name: 'Undo' }));
  fireEvent.keyDown(window, { key: 'z', ctrlKey: true });
  expect(back).toEqual(['a tag', 'a note']);
  expect(screen.queryByRole('status')).toBeNull();
});

test('in a text Ctrl+Z takes back what was done only as long as nothing followed', () => {
  const back: string[] = [];
  render(
    <>
      <UndoOffer />
      <input />
      <input type="checkbox" />
    </>,
  );
  const undo = () => fireEvent.keyDown(screen.getByRole('textbox'), { key: 'z', ctrlKey: true });
  act(() => offerUndo('Swapped', () => back.push('a swap')));
  undo();
  expect(back).toEqual(['a swap']);
  act(() => offerUndo('Swapped', () => back.push('another')));
  fireEvent.keyDown(screen.getByRole('textbox'), { key: 'a' });
  undo();
  expect(back).toEqual(['a swap']);
  fireEvent.keyDown(screen.getByRole('checkbox'), { key: 'z', ctrlKey: true });
  expect(back).toEqual(['a swap', 'another']);
});
