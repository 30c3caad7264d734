/*
 * Checks across repeated study tours that a filled sheet survives.
 */
import { expect, test } from 'vitest';
import { addSheetItem } from '@/store/study/sheetChanges';
import { getSheet, lastSheetId, listSheets } from '@/store/study/sheets';
import { startTour } from './startTour';

test('a second study tour leaves what was gathered since the first', () => {
  startTour();
  const first = lastSheetId() ?? '';
  addSheetItem(first, { kind: 'text', html: 'For Sunday' });
  startTour();
  expect(getSheet(first)?.items).toMatchObject([{ html: 'For Sunday' }]);
  // The second sheet is still empty, so this start deletes it: the renamed first and a new one
  // remain.
  startTour();
  expect(listSheets()).toHaveLength(2);
});
