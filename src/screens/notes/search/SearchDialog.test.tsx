/*
 * Checks that an Enter pressed while the notes are still null is remembered by the dialog and
 * carried out once they arrive. The notebook is mocked, but its state is a real observable, so the
 * dialog is told of the notes as usual.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createObservable } from '@/utils/observable';
import SearchDialog from './SearchDialog';

const state = createObservable<{ notes: object[] | null }>({ notes: null });
const open = vi.fn();
vi.mock('../model/notebook', () => ({
  useNotebook: () => ({ list: { state }, view: { set: () => {} }, open }),
}));

test('Enter opens the note also when it was pressed before the notes had been read', async () => {
  render(<SearchDialog onClose={() => {}} />);
  const field = screen.getByLabelText('Search notes', { selector: 'input' });
  fireEvent.change(field, { target: { value: 'harvest' } });
  fireEvent.keyDown(field, { key: 'Enter' });
  const notes = ['Ruth', 'Harvest'].map((title) => ({ title, fullPath: title, content: '' }));
  // Only now can the index be built, in slices, so the opening comes later and has to be awaited.
  act(() => state.set({ notes }));
  await waitFor(() => expect(open).toHaveBeenCalledWith('Harvest', { joinsHistory: false }));
});
