/*
 * Renders the search card of a word over a small test corpus and checks its rows, their counts and
 * the tabs that they open. Two global settings decide the form of the card: which screens can be
 * opened, and whether the page runs on a telephone. The tests set these before rendering, and the
 * hook after each test sets them back. Counts arrive only when the corpus has loaded, so the tests
 * wait for them.
 */
import { on } from '@contract/events';
import type { MorphCorpusId } from '@contract/morphology';
import type { NavDataOf } from '@contract/navigation';
import { indexMorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { GREEK_WORDS, HEBREW_WORDS } from '@core/morphology/corpus/testCorpus';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { setOpenableScreens } from '@/kit/openable';
import { WordSearchCard } from './WordSearchCard';

// Vitest lifts this above the imports, so the card already receives this loader when its module is
// read.
vi.mock('@/shared/corpus/loadMorphCorpus', () => ({
  // Indexes the test words with the real code, so the counts in the tests come from an actual
  // search.
  loadMorphCorpus: async (id: MorphCorpusId) =>
    indexMorphCorpus(id === 'greek-nt' ? GREEK_WORDS : HEBREW_WORDS, null, null),
}));

afterEach(() => {
  cleanup();
  // Both settings outlive a test. Left in place, the telephone of one test would change the card
  // in the next.
  setOpenableScreens(() => false);
  globalThis.phoneShell = undefined;
});

/**
 * The rows in the order of the page. Label and count join without a gap, as in "Every form of
 * λόγος2".
 */
const searches = () =>
  [...document.querySelectorAll('[data-testid^="card-search-"]')].map((row) => row.textContent);

test('a word comes with its searches and their counts, as text while none can be opened', async () => {
  render(<WordSearchCard lang="greek" strongs="G3056" lemma="λόγος" morph="N-NSM" />);
  // Read directly after rendering, before the corpus is there: an ellipsis holds the place of each
  // count.
  expect(searches()).toEqual([
    'λόγος in this form…',
    'All words in this form…',
    'Every form of λόγος…',
  ]);
  expect(screen.getByTestId('word-code').textContent).toBe('NNMS');
  // Waits for the count; the rows can be compared with their numbers only after that.
  await screen.findByText('2');
  expect(searches().at(-1)).toBe('Every form of λόγος2');
  // No screen can be opened here, so a button would lead nowhere.
  expect(screen.queryAllByRole('button')).toEqual([]);
});

test('a search opens in a new Word Study tab', async () => {
  setOpenableScreens(() => true);
  const opened: unknown[] = [];
  // Collects the targets in the order of the clicks, which the destructuring below relies on.
  const stop = on('qm-open-in-quadrant', (target) => opened.push(target));
  const onDone = vi.fn();
  render(<WordSearchCard lang="hebrew" strongs="H1121" lemma="בֵּן" morph="HR" onDone={onDone} />);

  // The rows come with the corpus, so the clicks have to wait for it.
  await screen.findByTitle('Every form of בֵּן');
  // The written form that is not read does not count.
  expect(searches()).toEqual(['Every form of בֵּן1']);
  fireEvent.click(screen.getByTestId('card-search-every-form'));
  fireEvent.click(screen.getByTestId('card-word-study'));
  stop();

  // Once for each click, so whoever shows the card can close it after either of them.
  expect(onDone).toHaveBeenCalledTimes(2);
  const [search, study] = opened as { module: string; data: NavDataOf<'WORD STUDY'> }[];
  // The search goes by Strong's number and not by the written lemma.
  expect(search?.data.search?.guided).toMatchObject({
    lang: 'hebrew-ot',
    words: [{ lemma: { kind: 'strong', value: 'H1121' } }],
  });
  // The time stamp differs on every run, so any number will do; the other fields must match
  // exactly.
  expect(study).toEqual({
    module: 'WORD STUDY',
    data: { strong: 'H1121', lang: 'hebrew', _alwaysNew: true, _ts: expect.any(Number) },
  });
});

test('on the telephone the counts stand in one line, and the word itself can be studied', async () => {
  // This is what makes the card take the page for one on a telephone.
  globalThis.phoneShell = { isNativePlatform: () => true };
  setOpenableScreens(() => true);
  render(<WordSearchCard lang="hebrew" strongs="H1121" lemma="בֵּן" morph="HR" />);
  // The count is the same 1 as on the desktop, but it stands in a sentence and not in a row.
  await screen.findByText(
    'Every form of בֵּן: 1 — the searches open in Word Study’s Search on the desktop.',
  );
  // No search rows at all, although every screen was declared open; only the word study remains.
  expect(searches()).toEqual([]);
  screen.getByTestId('card-word-study');
});

test('a Greek word that Strong lacks is found by its lemma; a Hebrew pronoun has no searches', async () => {
  // The empty number leaves the lemma as the only key, and it has to find the same two occurrences
  // as G3056 did.
  const { rerender } = render(
    <WordSearchCard lang="greek" strongs="" lemma="λόγος" morph="N-NSM" />,
  );
  await screen.findByText('2');
  expect(searches().at(-1)).toBe('Every form of λόγος2');
  // Neither a number nor a word of its own to search for, so the whole card disappears and not
  // just its rows.
  rerender(<WordSearchCard lang="hebrew" strongs="" lemma="ל" morph="HR/Sp3ms" />);
  expect(screen.queryByTestId('word-search-card')).toBeNull();
});
