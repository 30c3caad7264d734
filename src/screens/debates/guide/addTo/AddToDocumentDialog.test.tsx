/*
 * Renders the dialog over nine stored sermons of the same title, and checks that their labels
 * differ, that the newest comes first and that the limit on the list is explained.
 */
import type { NoteItem } from '@contract/studySheet';
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { putMyStudyItem } from '@/store/study/myStudy';
import { AddToDocumentDialog } from './AddToDocumentDialog';

test('sermons of one name are told apart, and older ones are not taken for lost', () => {
  // The times differ only in their seconds, which the label does not print, so the sermon date
  // alone tells the nine apart. Day 9 is the newest.
  for (let day = 1; day <= 9; day += 1) {
    // The one that was preached is written again when its successor is begun.
    const updatedAt = new Date(2026, 3, 9, 9, 5, day).toISOString();
    const item = { id: `s${day}`, title: 'Grace', body: '', tags: [], createdAt: updatedAt };
    const sermonData = { sermonDate: `2026-05-0${day}` };
    putMyStudyItem({ ...item, updatedAt, category: 'sermon', sermonData });
  }
  const ignore = () => undefined;
  render(
    <AddToDocumentDialog
      kind="sermon"
      testId="x"
      passage={{ title: '', text: '', sheetItem: {} as NoteItem }}
      onClose={ignore}
      onDone={ignore}
    />,
  );
  // Eight sermons and the choice of a new one make nine radios.
  const labels = screen.getAllByRole('radio').map((radio) => radio.closest('label')?.textContent);
  expect(new Set(labels).size).toBe(9);
  expect(labels[0]).toMatch(/^Grace · for May 9(, 2026)? · Apr 9, 2026, 9:05\sAM$/);
  expect(screen.getByText(/^These are the 8 of your 9 sermons/)).toBeTruthy();
});
