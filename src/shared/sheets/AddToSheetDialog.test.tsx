/*
 * Renders the dialog over the real sheet store, with only `openScreen` mocked, and follows an item
 * from the choice of a sheet to the notice. `ask` gives every request a new number, because the
 * dialog opens once for each number.
 */
import type { NewSheetItem } from '@contract/studySheet';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { openScreen } from '@/kit/openScreen';
import { addSheetItem } from '@/store/study/sheetChanges';
import { createSheet, deleteSheet, listSheets } from '@/store/study/sheets';
import AddToSheetDialog from './AddToSheetDialog';

vi.mock('@/kit/openScreen');

/**
 * Two notes with one title are alike in every field, which is how a test gets a duplicate.
 */
const note = (title: string) => ({ kind: 'note', sourceId: title, title }) as NewSheetItem;
let requests = 0;

beforeEach(() => {
  cleanup();
  localStorage.clear();
});

function ask(title: string) {
  requests += 1;
  const request = { item: note(title), number: requests };
  return <AddToSheetDialog request={request} />;
}
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const chosen = () => screen.getByRole<HTMLInputElement>('radio', { checked: true }).value;
const notice = () => screen.queryByRole('status')?.textContent;

test('without any sheet the item goes on a new one, which the notice opens', () => {
  render(ask('Hope'));
  expect(chosen()).toBe('new');
  press('Add');
  const [sheet] = listSheets();
  expect(sheet).toMatchObject({ title: 'Untitled sheet', items: [{ title: 'Hope' }] });
  expect(notice()).toContain('Added to “Untitled sheet”');
  press('Open');
  expect(openScreen).toHaveBeenCalledWith('STUDY SHEETS', { openSheetId: sheet?.id });
});

test('the sheet that was added to last is chosen, and takes an item once', () => {
  // "Faith" is made later, but "Grace" was the last to receive an item, so "Grace" is chosen.
  const { id } = createSheet('Grace');
  addSheetItem(id, note('Hope'));
  createSheet('Faith');
  const { rerender } = render(ask('Joy'));
  // A second request replaces the first one, which was never answered.
  rerender(ask('Hope'));
  expect(screen.queryByText('Joy')).toBeNull();
  expect(chosen()).toBe(id);
  press('Add');
  expect(notice()).toContain('Already on “Grace”');
  expect(listSheets().map(({ items }) => items.length)).toEqual([0, 1]);
});

test('a sheet deleted meanwhile takes nothing, and Cancel says nothing', () => {
  const { id } = createSheet('Grace');
  const { rerender } = render(ask('Hope'));
  // The open dialog has read its list already and still has this sheet chosen.
  deleteSheet(id);
  press('Add');
  expect(notice()).toContain('Could not add to the sheet');
  expect(listSheets()).toEqual([]);

  // The new number opens the dialog again after the last answer.
  rerender(ask('Hope'));
  press('Cancel');
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(listSheets()).toEqual([]);
});
