// @vitest-environment jsdom

import type { NavDataOf } from '@contract/navigation';
import { asPrinted } from '@core/printed';
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { hasBuiltInText } from '@/data/installed';
import { UndoOffer } from '@/kit/UndoOffer';
import {
  deleteDialecticalNote,
  editDialecticalNote,
  getDialecticalNotes,
} from '@/store/dialecticalNotes';
import { kvStore } from '@/store/kvStore';
import { exampleTag, serveCorpus } from '../exampleCorpus';
import DialecticalViewScreen from './DialecticalViewScreen';

const ACTS = 'Acts 2:38';
const objection = { category: 'counter-move', counterMoveName: 'Proves too much' } as const;

// The corpus is shared by all tests here, and their counts rest on it. The second argument, the
// curated debates, is empty; the third gives John 3:16 a citation from a debate that has no tag on
// it.
serveCorpus(
  [
    exampleTag('pivot', {
      category: 'lexical-pivot',
      originalWord: 'εἰς',
      assertedSense: 'Peter said unto them',
      contestedSense: 'because of',
      targetSpeaker: 'Ben Hale',
      side: 'affirmative',
    }),
    exampleTag('a', { side: 'affirmative', denomination: 'Baptist' }),
    exampleTag('b', { side: 'affirmative' }),
    exampleTag('c', {
      side: 'negative',
      reviewStatus: 'Approved',
      verseRefs: [ACTS, 'Mark 16:16'],
    }),
    exampleTag('o1', { ...objection, outcome: 'stalemated' }),
    exampleTag('o2', { ...objection, outcome: 'stalemated' }),
    exampleTag('o3', { ...objection, outcome: 'forced-retraction' }),
    exampleTag('q', { category: 'cross-exam', crossExamId: 'x1', role: 'question' }),
    exampleTag('r', { category: 'cross-exam', crossExamId: 'x1', role: 'answer', verseRefs: [] }),
    exampleTag('verseless', { verseRefs: [], propositionId: 'p_infants_baptised' }),
    exampleTag('stance', {
      category: 'hermeneutical-stance',
      stance: 'Plain sense',
      verseRefs: ['Romans 6:3-4'],
    }),
    exampleTag('later', { verseRefs: ['Genesis 17', 'Psalms 2:7', 'Romans 6:3-4'] }),
  ],
  {},
  {
    'John 3:16': [
      {
        debateId: 'deb-other',
        debateTitle: 'Another debate',
        sides: [
          { name: 'Cora Dean', position: 'Baptist', printed: asPrinted('God so loved the world.') },
        ],
      },
    ],
  },
);

// Notes live in kvStore and the last verse in sessionStorage; left in place, they would decide
// what the next test shows.
beforeEach(() => {
  kvStore.clearAll();
  sessionStorage.clear();
});

type Nav = NavDataOf<'DIALECTICAL VIEW'>;

async function open(navigationData: Nav) {
  const view = (data: Nav) => (
    <DialecticalViewScreen
      navigationData={data}
      panelTabId="1"
      currentModule="DIALECTICAL VIEW"
      inSplitScreen={false}
      onBack={vi.fn()}
      onCloseTab={vi.fn()}
    />
  );
  const { rerender } = render(view(navigationData));
  // Text is matched whole and by case, so this waits for the screen's own title and is not met by
  // the 'Dialectical View' of the welcome page.
  await screen.findByText('Dialectical view');
  // Rendering again with new data keeps the screen mounted, so the state it has built up meets the
  // new navigation, as a fresh render would not show.
  return { navigate: (data: Nav) => rerender(view(data)) };
}

const shownRef = () => screen.queryByTestId('dialectical-header-ref')?.textContent;
/**
 * A string name must match in full, and the query throws unless exactly one button has it.
 */
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

/**
 * Works only for references the field offers, that is, those cited in the corpus and not filtered
 * out.
 */
async function jumpTo(ref: string): Promise<void> {
  const field = await screen.findByRole('combobox');
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value: ref } });
  fireEvent.click(screen.getByRole('option', { name: ref }));
}

// The rows fix the precedence: a verse object wins over verseRef, and a tag leads to the first
// verse it cites. A speaker names no verse, so the last one visited is kept.
test.each<[Nav, string]>([
  [{ verse: { book: 'Acts', chapter: 2, verseNumber: 38 }, verseRef: 'Mark 16:16' }, ACTS],
  [{ dialecticalFilter: { type: 'tag', value: 'c' } }, ACTS],
  [{ dialecticalFilter: { type: 'verse', value: 'Genesis 17' } }, 'Genesis 17'],
  [{ verseRef: 'Romans 6:3-4' }, 'Romans 6:3-4'],
  [{ dialecticalFilter: { type: 'speaker', value: 'Anna Gray' } }, 'Jude 1:3'],
])('%j shows %s', async (nav, ref) => {
  // The last verse is stored for every row, so the first four also prove that it gives way to what
  // the navigation names.
  const last = { book: 'Jude', chapter: 1, verseNumber: 3 };
  sessionStorage.setItem('lastDialecticalVerse', JSON.stringify(last));
  await open(nav);
  expect(shownRef()).toBe(`· ${ref}`);
});

// The tag filter becomes one on the proposition 'p_infants_baptised', which only this tag has,
// hence the single match.
test('a tag without a verse leads to the others on its proposition', async () => {
  await open({ dialecticalFilter: { type: 'tag', value: 'verseless' } });
  expect(screen.getByText('infants baptised')).toBeDefined();
  press('Show tags');
  expect(await screen.findByText(/1 tag matching/)).toBeDefined();
});

test('the user goes back and forth between verses, and every navigation shows its own', async () => {
  const { navigate } = await open({ verseRef: ACTS });
  await jumpTo('Psalms 2:7');
  await jumpTo('Mark 16:16');
  press('Previous view');
  press('Previous view');
  expect(shownRef()).toBe(`· ${ACTS}`);
  // Two steps back leave two views ahead. A new jump drops them, so there is nothing to go forward
  // to.
  await jumpTo('Genesis 17');
  expect(screen.getByRole('button', { name: 'Next view' })).toHaveProperty('disabled', true);
  // The verse is the one the test began with, but a new data object is a new navigation and must
  // replace Genesis 17.
  navigate({ verseRef: ACTS });
  expect(shownRef()).toBe(`· ${ACTS}`);
});

// On Acts 2:38 no tag of category 'hermeneutical-stance' exists; on Romans 6:3-4 there is one, and
// its stance becomes a button.
test('ways to read Scripture are offered only where somebody stated one', async () => {
  const { navigate } = await open({ verseRef: ACTS });
  expect(screen.queryByText('Hermeneutical stance')).toBeNull();
  navigate({ verseRef: 'Romans 6:3-4' });
  expect(screen.getByRole('button', { name: 'Plain sense' })).toBeDefined();
});

test('the references to jump to are those of the corpus in the order of the Bible', async () => {
  await open({ verseRef: ACTS });
  const offered = async () => {
    fireEvent.mouseDown(await screen.findByRole('combobox'));
    return screen.getAllByRole('option').map((option) => option.textContent);
  };
  // Each reference appears once, although many tags cite Acts 2:38. Genesis 17 names a whole
  // chapter and stands last, after the references that name verses.
  expect(await offered()).toEqual(['Psalms 2:7', 'Mark 16:16', ACTS, 'Romans 6:3-4', 'Genesis 17']);
  // Only tag 'c' has a review status, so the two verses it cites are all that remain.
  press('Reviewed');
  expect(await offered()).toEqual(['Mark 16:16', ACTS]);
});

test('a verse is analysed by its tags', async () => {
  await open({ verseRef: ACTS });
  expect(screen.getByText('settled').dataset.active).toBe('true');
  // Four tags on the verse have a side: 'pivot', 'a' and 'b' affirmative, 'c' negative, which
  // gives 3 of 4. The objections are given none here.
  expect(screen.getByText(/The bar counts marks/).textContent).toContain(
    '3 of the 4 on this verse and claim are by the side that affirmed the printed question of the debate (Anna Gray)',
  );
  expect(screen.getByText('Ben Hale took it as: because of')).toBeDefined();
  expect(screen.getByRole('heading', { name: ACTS })).toBeDefined();
  // The query throws on a second match, so it also proves that three objections of one name share
  // a single card.
  const move = screen.getByTestId('counter-move');
  // Two of the three ended in a stalemate, and the third in a forced retraction.
  expect(move.textContent).toContain('stalemated · 2× of 3');
  expect(within(move).getByText('Show the exchange (2)')).toBeDefined();
  // The answer does not cite the verse.
  expect(screen.getByTestId('cross-exam').textContent).toContain('answered directly');
});

// Romans 6:4 is found through the range 6:3-4, cited by two tags of one debate. John 3:16 has no
// tag but one citation, and John 3:17 has neither.
test.each([
  ['Romans 6:4', '2 corpus tags', '1 linked debate'],
  ['John 3:16', 'God so loved the world.', '1 linked debate'],
  ['John 3:17', "John 3:17 doesn't yet appear in our debate corpus.", '0 linked debates'],
])('%s is said to be in no debate only when none cites it', async (verseRef, text, debates) => {
  await open({ verseRef });
  // The number of debates is awaited before anything else is checked, because the citations arrive
  // after the first render.
  expect(await screen.findByText(debates)).toBeDefined();
  expect(screen.getByText(text, { exact: false })).toBeDefined();
  // The notice must appear exactly once when no debate is linked, and not at all otherwise.
  expect(screen.queryAllByText(/doesn't yet appear/)).toHaveLength(debates.startsWith('0') ? 1 : 0);
});

// The marked words lie in the verse text itself, so the test runs only where that translation is
// built in.
test.runIf(hasBuiltInText('ASV'))(
  'the sense of a disputed word is marked across what the translators supplied',
  async () => {
    await open({ verseRef: ACTS });
    expect(screen.getByText('Peter said unto them').localName).toBe('mark');
  },
);

test('the drawer lists the tags of the verse, and a verse picked in it is shown', async () => {
  await open({ dialecticalFilter: { type: 'speaker', value: 'Anna Gray' } });
  expect(screen.getByText("Anna Gray's arguments")).toBeDefined();
  press('Corpus');
  // All twelve example tags are by Anna Gray, those that cite no verse included.
  expect(await screen.findByText(/12 tags matching/)).toBeDefined();
  // The search for verses is reached only after the speaker filter has been cleared.
  press('← Clear');
  const search = screen.getByLabelText('Search verses');
  fireEvent.change(search, { target: { value: 'zzzz' } });
  expect(screen.getByText('No verses match.')).toBeDefined();
  // The search ignores case and takes part of a name: 'psalm' finds 'Psalms 2:7'.
  fireEvent.change(search, { target: { value: 'psalm' } });
  fireEvent.click(screen.getByText('Psalms 2:7'));
  expect(shownRef()).toBe('· Psalms 2:7');
  expect(await screen.findByText('Position corpus')).toBeDefined();
});

async function write(html: string): Promise<void> {
  const area = await screen.findByRole('textbox', { name: 'Note' });
  // The editor holds HTML and not a value, so its content is assigned as innerHTML before the
  // input event is fired.
  fireEvent.input(area, { target: { innerHTML: html } });
}

test('a note is kept when it is saved, and gone when a new one is cancelled', async () => {
  await open({ verseRef: ACTS });
  press('+ Add note');
  // A lone line break counts as empty, so saving it stores no note.
  await write('<br>');
  press('Save');
  press('+ Add note');
  await write('Mine');
  press('Cancel');
  expect(getDialecticalNotes(ACTS)).toEqual([]);

  press('+ Add note');
  await write('Mine');
  // Leaving the window stores the draft without Save, which is why the next line already finds an
  // id.
  fireEvent.blur(window);
  const [{ id = '' } = {}] = getDialecticalNotes(ACTS);
  // The last argument is the text the edit started from. The stored note now differs from what
  // this editor wrote.
  act(() => void editDialecticalNote(ACTS, id, 'Mine<br>Of another device', 'Mine'));
  // Cancelling a new note normally removes it, but here that would destroy words written
  // elsewhere, so the note stays.
  press('Cancel');
  expect(getDialecticalNotes(ACTS)[0]?.text).toContain('Of another device');
  deleteDialecticalNote(ACTS, id);

  press('+ Add note');
  await write('<b>Kept</b>');
  press('Save');
  expect(screen.getByText('Kept').localName).toBe('b');
  press('Edit');
  await write('Changed');
  press('Cancel');
  // Cancel removes only a note begun in this editor. In an existing one, what was typed remains.
  expect(getDialecticalNotes(ACTS).map(({ text }) => text)).toEqual(['Changed']);

  press('Edit');
  // As another window does.
  const [note] = getDialecticalNotes(ACTS);
  // The store changes behind the open editor, which still starts from 'Changed'.
  act(() => void editDialecticalNote(ACTS, note?.id ?? '', 'Theirs', 'Changed'));
  await write('Changed again');
  press('Save');
  const [both] = getDialecticalNotes(ACTS);
  // Both edits survive, joined by a line break. They are sorted because the test leaves open which
  // comes first.
  expect(both?.text.split('<br>').sort()).toEqual(['Changed again', 'Theirs']);

  // The offer to undo is not part of this screen, so it is rendered beside it.
  render(<UndoOffer />);
  // A note can be deleted from its display or from its open editor, and Undo must bring back the
  // same note, id included, in both cases.
  for (const steps of [['Delete'], ['Edit', 'Delete']]) {
    for (const step of steps) press(step);
    expect(getDialecticalNotes(ACTS)).toEqual([]);
    press('Undo');
    expect(getDialecticalNotes(ACTS)).toEqual([both]);
  }

  press('Edit');
  // With the note gone, Save has nothing to update. It must put the typed text back under the old
  // id instead of losing it.
  act(() => void deleteDialecticalNote(ACTS, note?.id ?? ''));
  await write('Typed while it was deleted');
  press('Save');
  expect(getDialecticalNotes(ACTS)).toMatchObject([
    { id: note?.id, text: 'Typed while it was deleted' },
  ]);
});

test('a note that the store does not take stays in its editor', async () => {
  await open({ verseRef: ACTS });
  press('+ Add note');
  await write('Precious');
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The write is dropped without an exception, so the failure can be noticed only by checking
  // whether the note was stored.
  const broken = vi.spyOn(kvStore, 'updateItems').mockImplementation(() => {});
  press('Save');
  expect(screen.getByRole('alert').textContent).toContain('The note could not be saved.');
  // The text must still be in the editor after the failure, since there is no other copy of it.
  expect(screen.getByRole('textbox', { name: 'Note' }).textContent).toBe('Precious');
  broken.mockRestore();
  // The second attempt uses the same open editor, and the single entry shows that the failed one
  // left no duplicate.
  press('Save');
  expect(getDialecticalNotes(ACTS).map(({ text }) => text)).toEqual(['Precious']);
});
