/*
 * Renders the pop-up for one Greek word and drives it by clicks and keys. The lookup is passed in
 * each form that the pop-up takes: a result, null and a promise. Documents go through the real
 * `kvStore`, while translations get their answer from a stubbed `fetch`. Screens, globals, timers
 * and the store outlive a test, so they are reset after each.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setOpenableScreens } from '@/kit/openable';
import { kvStore } from '@/store/kvStore';
import type { SelectionLookup } from './lookupSelection';
import { SelectionPopup } from './SelectionPopup';
import type { SelectedPassage } from './selectedPassage';

const box = { left: 100, right: 160, top: 100, bottom: 120 };
/**
 * With its own `lang`, the passage can be offered for translation even when the lookup is null.
 */
const passage: SelectedPassage = {
  text: 'λόγον',
  box,
  lang: 'greek',
  textLanguage: 'foreign',
  cite: 'John 5:24',
  hit: '',
};
/**
 * The angle brackets in the gloss show whether it is escaped on its way into a document.
 */
const lookup: SelectionLookup = {
  lang: 'greek',
  head: 'λόγον',
  gloss: 'a <word>',
  exact: true,
  alternatives: [],
};
const onClose = vi.fn();

beforeEach(() => onClose.mockReset());
afterEach(() => {
  cleanup();
  setOpenableScreens(() => false);
  vi.unstubAllGlobals();
  vi.useRealTimers();
  kvStore.clearAll();
});

test('a word is sent to Start Writing, once that can be opened', () => {
  const { unmount } = render(
    <SelectionPopup passage={passage} lookup={lookup} onClose={onClose} />,
  );
  expect(screen.queryByLabelText(/Start Writing/)).toBeNull();
  // Whether the screen can be opened is read during rendering, so the second half starts with a
  // fresh pop-up.
  unmount();

  // Must come before the click, which starts the closing timer.
  vi.useFakeTimers();
  setOpenableScreens((key) => key === 'START_WRITING');
  render(<SelectionPopup passage={passage} lookup={lookup} onClose={onClose} />);
  fireEvent.click(screen.getByLabelText('Send to Start Writing as evidence'));
  screen.getByText('added');
  const [block] = kvStore.getJSON('qm_writing_doc', { blocks: [] as object[] }).blocks;
  expect(block).toMatchObject({
    kind: 'evidence',
    html: '<b>λόγον</b> (Greek) — a &lt;word&gt;',
    trail: { sources: ['Greek lexicon'], note: 'Looked up from a highlight of "λόγον"' },
  });
  expect(onClose).not.toHaveBeenCalled();
  // Equals `SENT_MS` in `LookupResult`.
  vi.advanceTimersByTime(900);
  expect(onClose).toHaveBeenCalled();
});

test('a document that cannot be read is not said to have the word', () => {
  setOpenableScreens(() => true);
  // Cut-off JSON cannot be parsed, so appending fails and `isSent` stays false.
  kvStore.setItem('qm_writing_doc', '{"cut');
  render(<SelectionPopup passage={passage} lookup={lookup} onClose={onClose} />);
  fireEvent.click(screen.getByLabelText(/Start Writing/));
  expect(screen.queryByText('added')).toBeNull();
});

test('a translation shows its bold words and where the passage stands', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ translation: '**word** of life' }));
  // Null is a settled answer, so the button is there at once, without waiting for a lookup.
  render(<SelectionPopup passage={passage} lookup={null} onClose={onClose} />);
  fireEvent.click(screen.getByTestId('seltranslate-translate'));
  // Checked before anything is awaited, while the answer is still pending.
  screen.getByText('translating…');
  expect((await screen.findByTestId('seltranslate-english')).innerHTML).toBe('<b>word</b> of life');
  screen.getByText('Machine translation — check the original');
  expect(screen.getByTestId('seltranslate-cite').textContent).toBe('John 5:24');
  expect(screen.queryByTestId('seltranslate-translate')).toBeNull();
});

test('Escape closes the pop-up, and nothing under it', async () => {
  const under = vi.fn();
  // Listens in the capture phase on `document`, which comes right after `window`. It would hear
  // the key if the pop-up let it pass.
  document.addEventListener('keydown', under, true);
  render(<SelectionPopup passage={passage} lookup={Promise.resolve(lookup)} onClose={onClose} />);
  // Matches the paragraph alone, as the heading has a capital "L".
  screen.getByText('looking up…');
  await screen.findByText('a <word>');
  fireEvent.keyDown(document.body, { key: 'Escape' });
  // Removed before the assertions, so that a failing one does not leave it behind for other tests.
  document.removeEventListener('keydown', under, true);
  expect(onClose).toHaveBeenCalledOnce();
  expect(under).not.toHaveBeenCalled();
});
