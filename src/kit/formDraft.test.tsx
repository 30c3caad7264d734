/*
 * Follows what is typed into a form through closing, reopening, a changed or deleted record and a
 * second window. The small Form stands for a real one: its props are the record as it is now, and
 * a rerender changes that record under the open form. The hook's edit and isDeleted are put into a
 * shared variable at each render, so a test reads them after its last event.
 */
import { cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { listSetAside } from '@/store/sync/bringBack';
import { type FormDraft, useFormDraft } from './formDraft';

afterEach(() => {
  cleanup();
  kvStore.clearAll();
});

let latest: Partial<FormDraft<{ title: string; source: string }>>;

function Form({ title = '', source = '', isGone = false }) {
  // An undefined record in a form that began with one means that it was deleted; from the start it
  // would mean a new record.
  const record = isGone ? undefined : { title, source };
  const { fields, field, end, edit, isDeleted } = useFormDraft('illustration 1', record);
  latest = { edit, isDeleted };
  return (
    <>
      <input {...field('title')} />
      <output>{fields.source}</output>
      <button type="button" onClick={end}>
        Cancel
      </button>
    </>
  );
}

const field = () => screen.getByRole<HTMLInputElement>('textbox');
const type = (value: string) => fireEvent.change(field(), { target: { value } });

test('a form has what was typed again, over the fields of its record as they are by then', () => {
  const { unmount } = render(<Form title="Ship" />);
  type('Ship and anchor');
  unmount();
  render(<Form title="Ship" source="Acts 27" />);
  expect(field().value).toBe('Ship and anchor');
  expect(screen.getByRole('status').textContent).toBe('Acts 27');
});

test('only what was typed is saved, with what it was typed over, and all of a deleted record', () => {
  const { rerender } = render(<Form title="Ship" source="Acts" />);
  type('Anchor');
  rerender(<Form title="Boat" source="Acts 27" />);
  expect(field().value).toBe('Anchor');
  // The title still counts as typed over Ship, not Boat: the value read first is kept when the
  // record changes. The source was never typed in, so it is left out.
  expect(latest).toEqual({
    edit: { typed: { title: 'Anchor' }, read: { title: 'Ship' } },
    isDeleted: false,
  });
  rerender(<Form isGone />);
  expect(field().value).toBe('Anchor');
  // Nothing is left to join with, so the edit holds all the fields, the source as the record last
  // had it, and read is empty.
  expect(latest).toEqual({
    edit: { typed: { title: 'Anchor', source: 'Acts 27' }, read: {} },
    isDeleted: true,
  });
  rerender(<Form title="Boat" source="Acts 27" />);
  // Ship is what the title was typed over, so the field no longer counts as typed in and shows the
  // record's present title, Boat.
  type('Ship');
  expect(field().value).toBe('Boat');
});

test('what was typed for a record that is gone is set aside when its form is closed', () => {
  const { rerender, unmount } = render(<Form title="Ship" />);
  type('Anchor of hope');
  rerender(<Form isGone />);
  unmount();
  expect(listSetAside().map(({ text }) => text)).toEqual(['Anchor of hope']);
});

test('a form that was saved or given up begins anew', () => {
  const { unmount } = render(<Form />);
  type('Anchor');
  fireEvent.click(screen.getByText('Cancel'));
  unmount();
  render(<Form />);
  expect(field().value).toBe('');
});

test('what another window has typed into the same form is set aside, not written over', () => {
  const first = render(<Form title="Ship" />);
  const second = render(<Form title="Ship" />);
  // Both forms are in one page, where a search through the whole screen would find two text boxes
  // and throw.
  const typeIn = ({ container }: typeof first, value: string) => {
    fireEvent.change(within(container).getByRole('textbox'), { target: { value } });
    fireEvent.blur(within(container).getByRole('textbox'));
  };
  typeIn(first, 'Ship and anchor');
  typeIn(first, 'Ship and two anchors');
  // A form replaces its own earlier text without setting it aside; only the text of the other form
  // is kept that way.
  expect(listSetAside()).toEqual([]);
  typeIn(second, 'Ship and sail');
  expect(listSetAside().map(({ text }) => text)).toEqual(['Ship and two anchors']);
  // Cancel in the first form drops its text that was set aside, but leaves the draft that the
  // second has written since.
  fireEvent.click(within(first.container).getByText('Cancel'));
  expect(listSetAside()).toEqual([]);
  first.unmount();
  second.unmount();
  render(<Form title="Ship" />);
  expect(field().value).toBe('Ship and sail');
});
