// @vitest-environment jsdom
// Stored HTML is cleaned as browsers read it.

import type { NewSheetItem, StudySheet } from '@contract/studySheet';
import { asPrinted } from '@core/printed';
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { ScreenProps } from '@/kit/screenProps';
import { UndoOffer } from '@/kit/UndoOffer';
import { collectLinkableTextNodes, refsIn } from '@/scripture/links/linkableText';
import { paragraphSheetItem } from '@/shared/debates/records';
import {
  addSheetItem,
  addSheetLink,
  removeSheetItem,
  writeSheetText,
} from '@/store/study/sheetChanges';
import { createSheet, deleteSheet, getSheet } from '@/store/study/sheets';
import { sheetItemLabel } from '@/store/study/sheetText';
import StudySheetsScreen from './StudySheetsScreen';

beforeEach(() => {
  // Unmounting comes first, so that no screen of the former test is still mounted when its storage
  // is emptied.
  cleanup();
  localStorage.clear();
  // jsdom has no scrollIntoView, and a call to it would throw.
  Element.prototype.scrollIntoView = () => {};
});

/**
 * Each call makes a new request object. The screen tells requests apart by identity, so a rerender
 * with screenAt(id) counts as a fresh request. Without an id there is none, and the list shows.
 */
function screenAt(openSheetId?: string) {
  const navigationData = openSheetId ? { openSheetId } : null;
  const props = { navigationData } as unknown as ScreenProps<'STUDY SHEETS'>;
  return <StudySheetsScreen {...props} />;
}

/**
 * A bare string stands for a note with that title. The ids come back in the order given, so ids[0]
 * belongs to card 1.
 */
function sheetWith(...items: (string | NewSheetItem)[]) {
  const { id } = createSheet('Grace');
  const ids = items.map((item) => {
    const given = typeof item === 'string' ? ({ kind: 'note', title: item } as NewSheetItem) : item;
    return addSheetItem(id, given).item?.id ?? '';
  });
  return { id, ids };
}
/**
 * The number is the place in the list, from 1, and not the item: after a move card(1) may be
 * another item.
 */
const card = (number: number) => screen.getByTestId(`sheet-item-${number}`);
/**
 * getByRole throws unless exactly one button has this whole name, so each press is also a check.
 */
const press = (name: string, within_ = document.body) =>
  fireEvent.click(within(within_).getByRole('button', { name }));
/**
 * Joined without a gap, the order of four notes reads as one word such as "badc".
 */
const labelsOf = (id: string) => getSheet(id)?.items.map(sheetItemLabel).join('');

test('a sheet opens by name or by link, and says when it is gone', () => {
  const [first, second] = [sheetWith('a'), createSheet('Faith')];
  const { rerender } = render(screenAt());
  press('Open Faith');
  screen.getByText('0 items · 0 links');
  // A new request takes the place of the sheet that is open, here Faith.
  rerender(screenAt(first.id));
  screen.getByText('1 item · 0 links');
  press('All sheets');
  // The request for the first sheet is still in the props. It must not pull the screen back there.
  press('Open Faith');
  press('All sheets');
  act(() => deleteSheet(second.id));
  rerender(screenAt(second.id));
  screen.getByText('This sheet is no longer here.');
  press('All sheets');
  expect(screen.queryByText('Faith')).toBeNull();
});

test('what is deleted elsewhere while it is open stays on the screen, and comes back with the next change', () => {
  const { id, ids } = sheetWith('a', { kind: 'text', html: 'Grace' }, 'b');
  render(screenAt(id));
  fireEvent.click(screen.getByTitle('Click to edit'));
  const text = screen.getByRole('textbox', { name: 'Note' });
  // The words are stored by input and blur alone; Save is pressed only further down.
  const writeOn = (words: string) => {
    text.innerHTML += words;
    fireEvent.input(text);
    fireEvent.blur(text);
  };
  // First the one item goes, then the whole sheet. The same text box lives through both rounds,
  // which is why the stored text ends with "abounds" twice.
  const deletions = [() => removeSheetItem(id, ids[1] ?? ''), () => deleteSheet(id)];
  for (const deleteElsewhere of deletions) {
    act(deleteElsewhere);
    screen.getByText(/deleted elsewhere/);
    // It must be the very same element: a box drawn anew would lose the caret and what is being
    // typed.
    expect(card(2).contains(text)).toBe(true);
    act(() => writeOn(' abounds'));
    expect(screen.queryByText(/deleted elsewhere/)).toBeNull();
  }
  expect(getSheet(id)?.items).toMatchObject([{}, { html: 'Grace abounds abounds' }, {}]);

  press('Save');
  act(() => deleteSheet(id));
  screen.getByText(/deleted elsewhere/);
  // With the text box closed, a move brings the sheet back as well. From a, Commentary, b the
  // third card goes up one place, which gives a, b, Commentary.
  press('Move up', card(3));
  expect(labelsOf(id)).toBe('abCommentary');
});

test('a psalm in a letter that numbers them as the Douay Bible does leads to the one that is meant', () => {
  // Psalm 89 in the Douay numbering is Psalm 90 in the Hebrew and most English Bibles, so the link
  // must say 90:2 while the printed text says 89:2.
  const item = { text: asPrinted('Thou art God (Psalm 89:2).'), refScheme: 'douay' as const };
  const place = { debate: { id: 'deb-x', title: 'The Debate' }, sessionIndex: 2, paraIndex: 24 };
  render(screenAt(sheetWith(paragraphSheetItem({ ...place, item })).id));
  const cited = collectLinkableTextNodes(card(1)).flatMap(refsIn);
  expect(cited.map(({ formatted }) => formatted)).toEqual(['Psalms 90:2']);
});

test('links follow their items, whose numbers change, and go with them', () => {
  const { id, ids } = sheetWith('a', 'b', 'c', 'd');
  // The fourth item points to the first. Both cards show the link, each with the other's present
  // number.
  addSheetLink(id, ids[3] ?? '', 'expands', ids[0] ?? '');
  render(screenAt(id));
  expect(card(4).textContent).toContain('→ expands 1');
  expect(card(1).textContent).toContain('← 4 expands');

  // The order abcd becomes abdc, so the source of the link is now number 3.
  press('Move up', card(4));
  expect(card(1).textContent).toContain('← 3 expands');
  // Alt with an arrow key moves a card too: abdc becomes badc, and the target is now number 2.
  fireEvent.keyDown(card(1), { key: 'ArrowDown', altKey: true });
  expect(labelsOf(id)).toBe('badc');
  expect(card(3).textContent).toContain('→ expands 2');
  // Card 2 is the target by now. Its link goes with it, so the word is left on neither end.
  press('Remove', card(2));
  expect(document.body.textContent).not.toContain('expands');
});

test('a commentary that is removed while one writes in it comes back whole', () => {
  const { id } = sheetWith({ kind: 'text', html: 'Grace' });
  render(screenAt(id));
  // The offer to undo is not part of the screen, so it gets a root of its own in the same
  // document.
  render(<UndoOffer />);
  for (const button of ['Remove', 'Delete']) {
    // Read anew in each round, since the second starts from what the first brought back: "Grace,
    // more" becomes "Grace, more, more".
    const before = getSheet(id)?.items[0] as { html: string };
    fireEvent.click(screen.getByTitle('Click to edit'));
    const text = screen.getByRole('textbox', { name: 'Note' });
    text.innerHTML = `${before.html}, more`;
    // There is no blur before the button is pressed, so the last words must be kept by the removal
    // itself.
    fireEvent.input(text);
    press(button);
    expect(getSheet(id)?.items).toEqual([]);
    press('Undo');
    expect(getSheet(id)?.items).toMatchObject([{ html: `${before.html}, more` }]);
  }
});

test('a commentary that was left open takes no keys as the list comes back from the map', () => {
  // jsdom has no ResizeObserver. The stub never reports a size, and the map is drawn without one.
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
      disconnect() {}
    },
  );
  const { id } = sheetWith({ kind: 'text', html: 'Grace' });
  render(screenAt(id));
  fireEvent.click(screen.getByTitle('Click to edit'));
  press('Map');
  press('List');
  screen.getByTitle('Click to edit');
  expect(screen.queryByRole('textbox', { name: 'Note' })).toBeNull();
});

test('a commentary is kept as it was when it is cancelled or emptied', () => {
  const { id } = sheetWith({ kind: 'text', html: '<b>Grace</b><script>alert(1)</script>' });
  render(screenAt(id));
  // The script is already gone from what is stored, before anything is edited.
  expect(getSheet(id)?.items).toMatchObject([{ html: '<b>Grace</b>' }]);
  const edit = (html: string, button: string) => {
    const text = screen.getByRole('textbox', { name: 'Note' });
    text.innerHTML = html;
    fireEvent.input(text);
    press(button);
  };
  const htmlsOf = () => getSheet(id)?.items.map((item) => item.kind === 'text' && item.html);

  fireEvent.click(screen.getByTitle('Click to edit'));
  edit('Mercy', 'Cancel');
  expect(htmlsOf()).toEqual(['<b>Grace</b>']);
  fireEvent.click(screen.getByTitle('Click to edit'));
  // A lone line break counts as empty, so Save leaves the old text in place.
  edit('<br>', 'Save');
  expect(htmlsOf()).toEqual(['<b>Grace</b>']);

  press('+ commentary');
  // A new commentary that is cancelled leaves no item behind: the last check finds two texts, not
  // three.
  edit('Mercy', 'Cancel');
  press('+ commentary');
  edit(' Mercy ', 'Save');
  expect(htmlsOf()).toEqual(['<b>Grace</b>', 'Mercy']);
});

test('a commentary that two windows have open keeps the words of both', () => {
  const { id, ids } = sheetWith({ kind: 'text', html: 'Grace' });
  render(screenAt(id));
  fireEvent.click(screen.getByTitle('Click to edit'));
  const text = screen.getByRole('textbox', { name: 'Note' });
  const type = (html: string) => {
    text.innerHTML = html;
    fireEvent.input(text);
    fireEvent.blur(text);
  };
  type('Grace abounds');
  // Stands for the other window, which starts from the text as it is stored at this moment. The
  // box on the screen knows nothing of it.
  writeSheetText(getSheet(id) as StudySheet, ids[0] ?? '', 'Grace and truth', 'Grace abounds');
  type('Grace abounds to');
  // Typing on after the two texts were joined must replace this window's own line, and not add a
  // third.
  type('Grace abounds to all');
  const [item] = getSheet(id)?.items ?? [];
  // Sorted, because the test does not care which of the two lines stands first.
  const lines = item?.kind === 'text' && item.html.split('<br>').sort();
  expect(lines).toEqual(['Grace abounds to all', 'Grace and truth']);
});

// Blanks around an address are cut off. A blank inside it, or another scheme than http and https,
// makes it no web address, and nothing is added.
test.each([
  [' https://a.example/x\n', 'Web page added', 1],
  ['https://a.example/x y', '', 0],
  ['file:///etc/passwd', '', 0],
])('pasting %j: %s', (text, status, count) => {
  const { id } = createSheet('Grace');
  render(screenAt(id));
  const paste = (target: Element) =>
    fireEvent.paste(target, { clipboardData: { getData: () => text } });
  press('Grace');
  // A paste into the title belongs to the title, even when it is an address.
  paste(screen.getByRole('textbox', { name: 'Sheet title' }));
  expect(getSheet(id)?.items).toEqual([]);

  paste(screen.getByTestId('sheet-editor'));
  expect(screen.getByRole('status').textContent).toBe(status);
  expect(getSheet(id)?.items).toHaveLength(count);
  // The same address a second time adds no second card.
  paste(screen.getByTestId('sheet-editor'));
  expect(getSheet(id)?.items).toHaveLength(count);
});

test('only a text longer than the card is shortened', () => {
  // 320 characters still fit and 321 do not. Pressing "more" also proves that only one card offers
  // it.
  const verse = { kind: 'verse', ref: 'Ps 1', book: 'Psalms', chapter: 1, verse: null } as const;
  const { id } = sheetWith(
    { ...verse, translation: 'KJV', text: 'a'.repeat(321) },
    { ...verse, translation: 'ASV', text: 'a'.repeat(320) },
  );
  render(screenAt(id));
  press('more');
  press('less');
  expect(within(card(2)).queryByRole('button', { name: 'more' })).toBeNull();
});
