/*
 * Fills in a verse of two words, both of them blank, with the keyboard alone, and follows where
 * Enter takes the focus and when the score is reported.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { MEMORY_LEVELS } from './drill';
import { MemoryFlashcard } from './MemoryFlashcard';

test('Enter leads from gap to gap, back to one that is empty, and then to the grade, which counts at once', () => {
  const verse = { ref: 'John 11:35', text: 'Jesus wept' };
  const level = MEMORY_LEVELS.at(-1);
  if (!level) throw new Error('no level');
  const onScore = vi.fn();
  render(<MemoryFlashcard verse={verse} level={level} onScore={onScore} onComplete={vi.fn()} />);
  const gaps = screen.getAllByRole<HTMLInputElement>('textbox');
  const enter = () => fireEvent.keyDown(document.activeElement ?? document.body, { key: 'Enter' });
  gaps[0]?.focus();
  enter();
  expect(document.activeElement).toBe(gaps[1]);
  fireEvent.change(gaps[1] as HTMLInputElement, { target: { value: 'wept' } });
  // There is no gap after this one, so Enter goes back to the first that is empty.
  enter();
  expect(document.activeElement).toBe(gaps[0]);
  fireEvent.change(gaps[0] as HTMLInputElement, { target: { value: 'Jesus' } });
  // The first Enter goes to the next gap, though it is filled; the second finds none empty, and
  // checks the answers.
  enter();
  enter();
  expect(screen.getByRole('status').textContent).toContain('100%');
  expect(document.activeElement?.textContent).toBe('Next Verse');
  expect(onScore.mock.calls).toEqual([[100]]);
});
