/*
 * Tries the dialog for a new list with a lookup that is mocked: adding verses by Enter, what
 * becomes of words that were changed, and saving twice. The fields are found by their labels, and
 * each test waits for the answer of the lookup to show in the page. The stored form drafts are
 * removed before each test, so that none begins with what another typed.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { memoryLists } from '@/store/memoryLists';
import { lookUpVerses } from './lookUpVerses';
import { NewListDialog } from './NewListDialog';

// Without a factory, Vitest mocks the module's functions by itself; each test then sets what the
// lookup answers.
vi.mock('./lookUpVerses');
beforeEach(() => kvStore.removeItem('qm_form_drafts'));

test('a second Enter adds the verse, and words that were changed stay those of the version that they were found in', async () => {
  const found = { text: 'Jesus wept.', reference: 'John 11:35', place: 'John 11:35' };
  vi.mocked(lookUpVerses).mockResolvedValue(found);
  render(<NewListDialog isOpen onClose={() => {}} onSave={() => {}} />);
  const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label);
  fireEvent.change(field('Reference'), { target: { value: 'John 11:35' } });
  fireEvent.keyDown(field('Reference'), { key: 'Enter' });
  await waitFor(() => expect(field('Verse text').value).toBe('Jesus wept.'));
  // The words have been found by now, so this Enter adds the verse, which empties the field, and
  // does not look it up again.
  fireEvent.keyDown(field('Reference'), { key: 'Enter' });
  expect(field('Reference').value).toBe('');
  screen.getByText('Remove');
  fireEvent.change(field('Reference'), { target: { value: 'John 11:35' } });
  fireEvent.keyDown(field('Reference'), { key: 'Enter' });
  await waitFor(() => expect(field('Verse text').value).toBe('Jesus wept.'));
  // The changed words still count as those of the KJV: choosing the ASV below brings up a note
  // that says so.
  fireEvent.change(field('Verse text'), { target: { value: 'Jesus wept. Amen.' } });
  // The select of MUI opens on mouse down, so a click event alone would not show its options.
  fireEvent.mouseDown(field('Version'));
  fireEvent.click(await screen.findByRole('option', { name: 'ASV' }));
  await screen.findByText('These are the words of the KJV.');
});

// The same verse, or a range that begins with it, keeps the changed words and adds them. Another
// passage replaces them with the words that are looked up.
test.each([
  ['John 11:35', 'He wept.'],
  ['John 11:35-36', 'He wept.'],
  ['John 3:16', 'Jesus wept.'],
])('after a change of its words, Enter at %s goes on with "%s"', async (reference, text) => {
  const found = { text: 'Jesus wept.', reference: 'John 11:35', place: 'John 11:35' };
  // The text is the same for whatever is typed, so "Jesus wept." after the change can only come
  // from a new lookup.
  vi.mocked(lookUpVerses).mockImplementation(async (typed) => ({ ...found, reference: typed }));
  render(<NewListDialog isOpen onClose={() => {}} onSave={() => {}} />);
  const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label);
  const type = (label: string, value: string) =>
    fireEvent.change(field(label), { target: { value } });
  type('Reference', 'John 11:35');
  fireEvent.keyDown(field('Reference'), { key: 'Enter' });
  await waitFor(() => expect(field('Verse text').value).toBe('Jesus wept.'));
  type('Verse text', 'He wept.');
  type('Reference', reference);
  fireEvent.keyDown(field('Reference'), { key: 'Enter' });
  await screen.findByText(text);
  // Each verse that was added has one 'Remove'. There is none when Enter has only looked up the
  // other passage.
  expect(screen.queryAllByText('Remove')).toHaveLength(text === 'He wept.' ? 1 : 0);
});

test('a list that is saved twice, while its last verse is looked up, is one list', async () => {
  const found = { text: 'Jesus wept.', reference: 'John 11:35', place: 'John 11:35' };
  vi.mocked(lookUpVerses).mockResolvedValue(found);
  const onClose = vi.fn();
  render(<NewListDialog isOpen onClose={onClose} onSave={() => {}} />);
  const type = (label: string, value: string) =>
    fireEvent.change(screen.getByLabelText(label), { target: { value } });
  type('List name', 'Comfort');
  type('Reference', 'John 14:1');
  type('Verse text', 'Let not your heart be troubled');
  fireEvent.click(screen.getByText('Add verse'));
  // This verse has no words yet and is not added, so saving has to look it up first.
  type('Reference', 'John 11:35');

  // Both clicks come before the promise of the lookup can settle, so the second one meets a save
  // that is still under way.
  fireEvent.click(screen.getByText('Save list'));
  fireEvent.click(screen.getByText('Save list'));
  await waitFor(() => expect(onClose).toHaveBeenCalled());
  // Counts what was stored, not what is shown: a second save under an id of its own would make it
  // two.
  expect(Object.keys(memoryLists.get())).toHaveLength(1);
});
