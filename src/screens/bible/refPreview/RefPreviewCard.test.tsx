/*
 * Opens the card for a reference with no verse, in a stub reader, and follows both ways out of it:
 * the text read in place and the jump.
 */
import { on } from '@contract/events';
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { type Reader, ReaderContext } from '../reader';
import { RefPreviewCard } from './RefPreviewCard';

test('a reference without a verse is read, and gone to, at verse 1', () => {
  const [showPassage, onClose, followed] = [vi.fn(), vi.fn(), vi.fn()];
  // `on` hands back what ends the listening, and it runs when the test is over.
  onTestFinished(on('bibleSyncToHebrew', followed));
  // With no `dialog` in the margin notes, `jump` has none to close.
  const reader = { actions: { showPassage }, marginNotes: {} } as unknown as Reader;
  render(
    <ReaderContext value={reader}>
      <RefPreviewCard preview={{ ref: { book: 'Genesis', chapter: 1 } }} onClose={onClose} />
    </ReaderContext>,
  );
  fireEvent.click(screen.getByText('Preview'));
  screen.getByText('In the beginning God created the heaven and the earth.');

  fireEvent.click(screen.getByText('Jump'));
  const place = { book: 'Genesis', chapter: 1 };
  expect(showPassage).toHaveBeenCalledWith(place, 1);
  expect(followed).toHaveBeenCalledWith({ ...place, verse: 1 });
  expect(onClose).toHaveBeenCalled();
});
