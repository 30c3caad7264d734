/*
 * Renders the occurrence dialogs against a stubbed fetch that serves three small chapters, and
 * checks the counts, groups and clicks they show. The corpus mock yields undefined unless a test
 * sets it, so a search walks the whole New Testament. Chapters that were read stay in memory from
 * one test to the next, while failed ones are requested again. The order of the tests therefore
 * matters: those that count requests or failures come before those that read the text
 * successfully.
 */
import type { GreekChapter, InterlinearWord } from '@contract/interlinear';
import { indexMorphCorpus, type MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { GREEK_WORDS } from '@core/morphology/corpus/testCorpus';
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { VersePopupContext } from '@/scripture/popup/useVersePopup';
import { FormOccurrencesDialog } from './FormOccurrencesDialog';
import { LemmaInBookDialog } from './LemmaInBookDialog';
import { PatternSearchDialog } from './PatternSearchDialog';
import { PrincipalPartOccurrences } from './PrincipalPartOccurrences';

/** "text lemma code" for each word. */
function verse(v: number, ...words: string[]): GreekChapter[number] {
  // A part that is missing becomes an empty text. The Strong's number is G1 for any word, so tests
  // can't tell words apart by it.
  const toWord = (word: string): InterlinearWord => {
    const [t = '', l = '', m = ''] = word.split(' ');
    return { t, l, m, s: 'G1', g: `${l}!` };
  };
  return { v, words: words.map(toWord) };
}

/**
 * The comma belongs to the text: the list of forms must show this word without it.
 */
const SENT = 'ἀπέστειλεν, ἀποστέλλω V-AAI-3S';
/**
 * Keyed by file name without its ending. The expected numbers follow from these verses: καί stands
 * once in Matthew and twice in John 3:17; ἀποστέλλω has three aorist active forms and one passive
 * participle.
 */
const CHAPTERS: Record<string, GreekChapter> = {
  matt_1: [verse(1, 'Καὶ καί CONJ', SENT, 'θεὸς, θεός N-NSM')],
  john_3: [
    verse(17, 'καὶ καί CONJ', 'ἀποσταλεὶς ἀποστέλλω V-APP-NSM', 'καί· καί CONJ'),
    verse(18, 'ἀπέστειλα ἀποστέλλω V-AAI-1S', 'θεὸν θεός N-ASM', 'λέγει λέγω V-PAI-3S'),
  ],
  '1cor_13': [verse(4, SENT, 'ἀγάπη ἀγάπη N-NSF')],
};

/**
 * The mock reads this at the time of each call, so a test can set it after the imports have run.
 */
let corpus: MorphCorpus | undefined;
vi.mock('../loadMorphCorpus', () => ({ loadedMorphCorpus: () => corpus }));

/**
 * Decides by path which requests are answered with status 503.
 */
let broken: (path: string) => boolean;
const showPopup = vi.fn();
const onClose = vi.fn();

beforeEach(() => {
  broken = () => false;
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (path: string) => {
    if (broken(path)) return new Response(null, { status: 503 });
    // A path without a fixture gets an empty chapter, which counts as read and holds no matches.
    return Response.json(CHAPTERS[/greekNT\/(.*)\.json/.exec(path)?.[1] ?? ''] ?? []);
  });
});
afterEach(() => {
  cleanup();
  // showPopup and onClose are shared by the tests, so their recorded calls must go, or a check
  // such as "not called" would see those of an earlier test.
  vi.clearAllMocks();
});

const show = (dialog: ReactNode) =>
  render(<VersePopupContext value={{ showPopup, hidePopup() {} }}>{dialog}</VersePopupContext>);

/** The heads of the groups, the open ones marked. */
const groups = () =>
  [...document.querySelectorAll('details')].map(
    (group) => (group.open ? '+' : '') + group.querySelector('summary')?.textContent,
  );

/**
 * Navigation goes to showPopup with "reader" in front, so that one mock can tell a jump to the
 * reader from a popup.
 */
const formDialog = (
  <FormOccurrencesDialog
    open
    onClose={onClose}
    form="καί"
    lemma="καί"
    parse="CONJ"
    onNavigateToVerse={(...place) => showPopup('reader', ...place)}
  />
);

// The first ones need chapters that were not read yet: one that was is never asked for again.
test('a search asks for a few chapters at a time, and stops when its dialog is closed', async () => {
  // Holds back the answer to the requests, so that the six parallel readers stay at their first
  // chapter until the test lets them go.
  let reply = (_: Response) => {};
  const replies = new Promise<Response>((resolve) => {
    reply = resolve;
  });
  const request = vi.fn((_path: string) => replies);
  vi.stubGlobal('fetch', request);
  const view = show(formDialog);
  // Other files that a dialog may ask for don't count.
  const chapters = () => request.mock.calls.filter(([path]) => path.includes('greekNT'));
  await waitFor(() => expect(chapters()).toHaveLength(6));
  view.unmount();
  reply(new Response(null, { status: 503 }));
  // A timer fires after the pending promise steps, so a reader that ignored the stop would have
  // sent its seventh request by now.
  await new Promise((resolve) => setTimeout(resolve));
  expect(chapters()).toHaveLength(6);
});

test('with the corpus at hand, only chapters that have the lemma are read', async () => {
  corpus = indexMorphCorpus(GREEK_WORDS, null, null);
  const requested: string[] = [];
  // push returns the new length, which is above zero: each request is noted and fails as well.
  broken = (path) => requested.push(path.replace(/.*\//, '')) > 0;
  const view = show(
    <PrincipalPartOccurrences open onClose={onClose} lemma="λόγος" partNumber={1} />,
  );
  await screen.findByText('2 chapters could not be read.');
  expect(requested.filter((name) => name.includes('_'))).toEqual(['acts_1.json', 'rom_1.json']);
  view.unmount();
  // Left in place, it would narrow the chapters that the later searches read.
  corpus = undefined;
});

test('a search says how many chapters it could not read', async () => {
  // With nothing readable, an empty result proves nothing, so the dialog must not claim that there
  // are no occurrences.
  broken = () => true;
  const view = show(formDialog);
  await screen.findByText('260 chapters could not be read.');
  expect(screen.queryByText('No occurrences found')).toBeNull();
  view.unmount();

  // The other 259 chapters are requested anew and succeed, so John's two matches show beside the
  // one failure.
  broken = (path) => path.includes('matt_1.json');
  show(formDialog);
  await screen.findByText('1 chapter could not be read.');
  expect(groups()).toEqual(['+John 2']);
});

test('a form is found however its place has changed it; the fullest book comes first', async () => {
  show(formDialog);
  await screen.findByText('3 occurrences in NT');
  expect(groups()).toEqual(['+John 2', '+Matthew 1']);
  // A click on the reference opens the popup and leaves the dialog open; a click on the word goes
  // to the reader and closes it.
  fireEvent.click(screen.getByText('Matthew 1:1'));
  expect(showPopup).toHaveBeenCalledWith('Matthew', 1, 1, expect.anything());
  expect(onClose).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Καὶ'));
  expect(showPopup).toHaveBeenLastCalledWith('reader', 'Matthew', 1, 1);
  expect(onClose).toHaveBeenCalled();
});

test('a principal part lists the forms that are made from it', async () => {
  show(
    <PrincipalPartOccurrences
      open
      onClose={onClose}
      lemma="ἀποστέλλω"
      partNumber={3}
      partForm="ἀπέστειλα"
    />,
  );
  // The passive participle ἀποσταλεὶς is left out. One match in each book leaves the books in the
  // order of the text.
  await screen.findByText('3 occurrences in 3 books');
  expect(screen.getByRole('heading').textContent).toBe('Aorist Active Forms of ἀποστέλλω');
  expect(groups()).toEqual(['+Matthew 1', '+John 1', '+1 Corinthians 1']);
  expect([...document.querySelectorAll('li')].map((form) => form.textContent)).toEqual([
    'ἀπέστειλεν',
    'ἀπέστειλα',
  ]);
  fireEvent.click(screen.getByText(/^13:4 ·/));
  expect(showPopup).toHaveBeenCalledWith('1 Corinthians', 13, 4, expect.anything());
});

test('a pattern is found in any words, or in the same ones', async () => {
  // Without its first word, Matthew 1:1 leaves a verb and a noun: ἀποστέλλω, θεός.
  const phrase = CHAPTERS.matt_1?.[0]?.words.slice(1).map((word) => ({ word }));
  show(<PatternSearchDialog open onClose={onClose} pattern={['V', 'N']} originalPhrase={phrase} />);
  await screen.findByText('3 matches in 3 books');
  screen.getByText('Verb → Noun');
  // The switch asks for the same lemmas: John 3:18 still matches in other forms, while 1
  // Corinthians drops out because its noun is ἀγάπη.
  fireEvent.click(screen.getByRole('switch'));
  await screen.findByText('2 matches in 2 books');
  expect(groups()).toEqual(['+Matthew 1', '+John 1']);
});

test('a lemma in a book is listed by its forms', async () => {
  const dialog = (bookName: string) => (
    <LemmaInBookDialog open onClose={onClose} lemma="ἀποστέλλω" bookName={bookName} />
  );
  const view = show(dialog('John'));
  await screen.findByText('in John (2 occurrences)');
  expect(groups()).toEqual([
    '+Verb, Aorist, Passive, Participle, Singular V-APP-NSM 1',
    'Verb, Aorist, Active, Indicative, 1st, Singular V-AAI-1S 1',
  ]);
  // getByTestId fails on more than one match, so this also shows that the closed group has no
  // reference in the page yet.
  fireEvent.click(screen.getByTestId('lemma-book-ref'));
  expect(showPopup.mock.lastCall?.slice(0, 3)).toEqual(['John', 3, 17]);
  expect(showPopup.mock.lastCall?.[6].highlight).toMatchObject({ strong: 'G1' });
  view.unmount();
  show(dialog('Jude'));
  await screen.findByText('No occurrences found in Jude');
});
