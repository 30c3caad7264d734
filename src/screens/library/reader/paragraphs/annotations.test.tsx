// @vitest-environment jsdom

import { emit } from '@contract/events';
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { UndoOffer } from '@/kit/UndoOffer';
import { addBookmark, getBookmarksForBook } from '@/shared/library/bookmarks';
import { libraryTags } from '@/shared/library/libraryTags';
import { kvStore } from '@/store/kvStore';
import {
  deleteParagraphNote,
  editParagraphNote,
  listParagraphNotes,
  replaceAllParagraphNotes,
} from '@/store/notes/paragraphNotes';
import { LibraryReader } from '../LibraryReader';
import { notesShown } from '../model/settings';
import { PROSE, sectionsOf } from '../testBooks';
import { commitParagraphTag, type OpenSection } from './annotations';

/**
 * Each row is a title and its paragraphs. The markup inside the second paragraph makes its HTML
 * differ from the plain words that tags quote.
 */
const sections = sectionsOf(
  ['Grace', PROSE, 'It is <em>all</em> of grace, he said.'],
  ['Hope', PROSE],
);
/**
 * The notes, tags and bookmarks below that carry bv v2 match this content hash, so they belong to
 * the present text.
 */
const BOOK = { meta: { id: 'sermons', title: 'Sermons', contentHash: 'v2' }, sections };

// Starts from an empty store, so that what one test writes does not show up in the next.
beforeEach(() => {
  kvStore.clearAll();
  notesShown.set(true);
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
      disconnect() {}
    },
  );
  Element.prototype.scrollIntoView = () => {};
});
// Also puts back the spy on Selection.prototype, which would otherwise reach into later tests.
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

const open = () => render(<LibraryReader bookData={BOOK} />);
/**
 * Looks inside one paragraph of the first section, because controls such as "+ note" are repeated
 * on each paragraph and a search of the whole screen would find several.
 */
const paragraph = (index: number) =>
  within(document.getElementById(`qm-para-0-${index}`) as HTMLElement);
const click = (text: string) => fireEvent.click(screen.getByText(text));
/**
 * The notes on the very first paragraph of the book, and no others.
 */
const storedTexts = () => listParagraphNotes('sermons', 0, 0).map(({ text }) => text);

/**
 * The note field is edited as HTML, so typing is imitated by replacing its content and firing an
 * input event.
 */
function type(innerHTML: string) {
  fireEvent.input(screen.getByRole('textbox', { name: 'Note' }), { target: { innerHTML } });
}

// Each row gives a way of leaving the editor and the notes that should then be stored. Cleanup
// unmounts the reader, which stands for closing the book.
test.each<[string, () => void, string[]]>([
  ['Save', () => click('Save'), ['Kept']],
  ['another "+ note"', () => fireEvent.click(paragraph(1).getByText('+ note')), ['Kept']],
  ['the next section', () => click('Next'), ['Kept']],
  ['closing the book', cleanup, ['Kept']],
  ['closing the window', () => act(() => emit('qm-save-request', { waitFor() {} })), ['Kept']],
  ['Cancel', () => click('Cancel'), []],
])('a new note that is left by %s', (_, leave, stored) => {
  open();
  fireEvent.click(paragraph(0).getByText('+ note'));
  type('Ke');
  // The blur stores the text so far. Later typing has to change that same note, or both "Ke" and
  // "Kept" would be stored, and Cancel has to take back what was already written.
  fireEvent.blur(window);
  type('Kept');
  leave();
  expect(storedTexts()).toEqual(stored);
});

// The component stays mounted while the section or the column goes away and returns, so an editor
// left in its state could open again and take the focus.
test.each([
  ['section', () => click('Next'), () => click('Previous')],
  [
    'column of notes',
    () => fireEvent.click(screen.getByLabelText('Notes on (tap to hide)')),
    () => fireEvent.click(screen.getByLabelText('Show margin notes')),
  ],
])('a note that was left open takes no keys as its %s comes back', (_, leave, comeBack) => {
  open();
  fireEvent.click(paragraph(0).getByText('+ note'));
  type('Kept');
  leave();
  comeBack();
  // Fails by itself if the text is missing: the note must be there to read, just not open for
  // writing.
  paragraph(0).getByText('Kept');
  expect(screen.queryByRole('textbox', { name: 'Note' })).toBeNull();
});

// The first paragraph is the author's own prose. In the second the same words stand in someone
// else's quotation, so the book's author must not be credited and the field stays empty.
test('a paragraph is tagged with the name of whoever says it', () => {
  const paragraphs = [{ text: PROSE }, { text: `Then Amos said, “${PROSE}”` }];
  const book = { key: 'sermons', meta: { title: 'Sermons', author: 'Ann Lee' } };
  const place = { book, section: { title: 'Grace', paragraphs }, sectionIdx: 0 };
  // The cast is needed because the object has just the few fields that tagging reads.
  for (const at of [0, 1]) commitParagraphTag(place as unknown as OpenSection, at, 'grace');
  expect(libraryTags.getForBook('sermons').map(({ author }) => author)).toEqual(['Ann Lee', '']);
});

// Both sides start from "Mine first": the blur stores it, the other window replaces it, and this
// one goes on typing.
test('a note that two windows have open keeps the words of both', () => {
  replaceAllParagraphNotes({
    'sermons::0::0': [{ id: 'n', text: 'Mine', sectionIdx: 0, paraIdx: 0, created: 1 }],
  });
  open();
  click('Mine');
  type('Mine first');
  fireEvent.blur(window);
  act(() => editParagraphNote('sermons', 0, 0, 'n', 'Theirs', 'Mine first'));
  type('Mine first and last');
  click('Save');
  // Accepts the two texts in one note, joined by a line break, or in two notes, and in either
  // order.
  expect(
    storedTexts()
      .flatMap((text) => text.split('<br>'))
      .sort(),
  ).toEqual(['Mine first and last', 'Theirs']);
});

test('a new note that is cancelled leaves what another device has written in it', () => {
  open();
  fireEvent.click(paragraph(0).getByText('+ note'));
  type('Mine.');
  fireEvent.blur(window);
  // The note got its id when the blur stored it, so the test has to read it back. The defaults
  // satisfy the type checker if the list is empty.
  const [{ id = '' } = {}] = listParagraphNotes('sermons', 0, 0);
  act(() => editParagraphNote('sermons', 0, 0, id, 'Mine.<br>Theirs.', 'Mine.'));
  click('Cancel');
  // Asks only that the other device's words survive, not what form the note takes.
  expect(storedTexts().join()).toContain('Theirs.');
});

test('a note that is deleted elsewhere while it is written in keeps its editor, and comes back', () => {
  replaceAllParagraphNotes({
    'sermons::0::0': [{ id: 'n', text: 'Mine', sectionIdx: 0, paraIdx: 0, created: 1 }],
  });
  open();
  click('Mine');
  type('Mine first');
  fireEvent.blur(window);
  // The void makes the callback return nothing, so that act treats it as synchronous.
  act(() => void deleteParagraphNote('sermons', 0, 0, 'n'));
  type('Mine first and last');
  click('Save');
  // Saving writes the note again although its entry was gone.
  expect(storedTexts()).toEqual(['Mine first and last']);
});

test('a deleted note can be brought back, with its last words', () => {
  replaceAllParagraphNotes({
    'sermons::0::0': [{ id: 'n', text: 'Mine', sectionIdx: 0, paraIdx: 0, created: 1 }],
  });
  open();
  // The offer is rendered as a tree of its own, beside the reader.
  render(<UndoOffer />);
  click('Mine');
  // These words are not saved before Delete is pressed, so undo has to restore more than the
  // stored "Mine".
  type('Mine, and more');
  click('Delete');
  expect(storedTexts()).toEqual([]);
  click('Undo');
  expect(storedTexts()).toEqual(['Mine, and more']);
});

test('a moved note is shown safely, checked by one click, and deleted by emptying it', () => {
  const text = '<b>Mine</b><img src=x onerror=x()>';
  const mig = { from: 'v1', kind: 'text', check: true } as const;
  const note = { id: 'n', text, sectionIdx: 0, paraIdx: 0, created: 1, mig };
  replaceAllParagraphNotes({ 'sermons::0::0': [note] });
  open();
  // The note is drawn as HTML, but the handler attribute must not reach the document.
  expect(document.querySelector('[onerror]')).toBeNull();
  click('moved — check placement ✓');
  // The click settles the move and must not open the editor as well, which a Save button would
  // give away.
  expect([screen.queryByText(/moved —/), screen.queryByText('Save')]).toEqual([null, null]);
  // Neither drawing nor checking the note may rewrite its stored text.
  expect(storedTexts()).toEqual([text]);

  click('Mine');
  // A lone line break is what an emptied editable field often holds, and it counts as no text.
  type('<br>');
  click('Save');
  expect(storedTexts()).toEqual([]);
});

test('in a book loaded in part, notes and hashtags stand at their own paragraphs', () => {
  const bv = 'v2';
  const noteOn = (pn: number) => ({
    id: `n${pn}`,
    text: `Note on ${pn}`,
    sectionIdx: 0,
    paraIdx: pn,
    pn,
    bv,
    created: 1,
  });
  replaceAllParagraphNotes({ 'sermons::0::1': [noteOn(1)], 'sermons::0::7': [noteOn(7)] });
  for (const pn of [1, 7])
    libraryTags.addTag('sermons', { tag: `Tag${pn}`, sectionIdx: 0, paraIdx: pn, pn, bv });
  // Here position and number differ: index 0 is a line of the interface and index 1 holds
  // paragraph number 7. Matching by index would put the note and tag of paragraph 1 on it.
  const paragraphs = [
    { text: 'Earlier…', ui: true },
    { text: PROSE, pn: 7 },
  ];
  const part = {
    meta: { ...BOOK.meta, windowed: true },
    sections: [{ title: 'Grace', paragraphs }],
  };
  render(<LibraryReader bookData={part} />);
  paragraph(1).getByText('#Tag7');
  // The first search that finds something gives the value, so null means that neither is shown.
  expect(screen.queryByText('Note on 1') ?? screen.queryByText('#Tag1')).toBeNull();

  fireEvent.click(paragraph(1).getByText('Note on 7'));
  type('Changed');
  click('Save');
  // The edit is stored under number 7, not under index 1, where the paragraph stands on screen.
  expect(listParagraphNotes('sermons', 0, 7)).toMatchObject([{ id: 'n7', text: 'Changed' }]);
});

test('a bookmark made in a part of the book is found, and removed, in the whole', () => {
  // The stored section 5 does not exist in this book of two. Number 2, counted from zero through
  // the whole book, is the first paragraph of "Hope".
  addBookmark('sermons', 5, 0, { bv: 'v2', pn: 2 });
  open();
  // The first section must not claim the bookmark, so its button still offers to make one.
  screen.getByLabelText('Bookmark this place');
  click('Next');
  expect(screen.getByTestId('bookmark-item').textContent).toBe('★ Hope');
  fireEvent.click(screen.getByLabelText('Remove bookmark'));
  expect(getBookmarksForBook('sermons')).toEqual([]);
});

// "of grac" has 7 letters, one short of a sentence, so the whole paragraph is quoted. "all of
// grace" has 12 and counts. A selection of the entire paragraph is no part of it, and Escape
// stores nothing.
test.each([
  ['of grac', 'Enter', ['paragraph', 'It is all of grace, he said.']],
  ['all of grace', 'Enter', ['sentence', 'all of grace']],
  ['It is all of grace, he said.', 'Enter', ['paragraph', 'It is all of grace, he said.']],
  ['', 'Escape', []],
])('a hashtag typed with "%s" selected, then %s', (selected, key, stored) => {
  open();
  const selection = vi.spyOn(Selection.prototype, 'toString').mockReturnValue(selected);
  fireEvent.click(paragraph(1).getByText('+ #tag'));
  // The field takes the selection with the focus.
  selection.mockReturnValue('');
  const field = screen.getByPlaceholderText('tag…');
  fireEvent.keyDown(field, { key, target: { value: '#Grace' } });
  const tags = libraryTags.getForBook('sermons');
  expect(tags.flatMap(({ scope, quote }) => [scope, quote])).toEqual(stored);
  expect(paragraph(1).queryAllByText('#Grace')).toHaveLength(tags.length);
});

// jsdom offers no clipboard, so the copy fails. The message comes later, which is why the test
// waits for it.
test('a citation that did not reach the clipboard is not reported as copied', async () => {
  open();
  fireEvent.click(screen.getByTestId('reader-header-more'));
  click('Copy citation');
  expect((await screen.findByRole('status')).textContent).toBe('Could not copy');
});
