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
