/*
 * Runs the sheet functions against the real key-value store: listing, adding, linking, removing,
 * bringing back, pulling and merging. The clock is faked and stands still unless a test moves it,
 * which matters where the time of a change decides. Storage is emptied before each test, but the
 * subscription is made once for them all, so a test that counts calls must clear the mock first.
 */
import { emit } from '@contract/events';
import type { NewSheetItem, SheetLink, StudySheet } from '@contract/studySheet';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '../kvStore';
import { syncRuleFor } from '../syncRules';
import {
  addSheetItem,
  addSheetLink,
  bringBackSheetItem,
  clearSheetItemCheck,
  moveSheetItem,
  removeSheetItem,
  removeSheetLink,
  setSheetItemPosition,
  updateSheetItemLater,
  writeSheetText,
} from './sheetChanges';
import { webSheetItem } from './sheetItems';
import { paraSheetItem } from './sheetParagraphs';
import {
  createSheet,
  deleteSheet,
  getSheet,
  lastSheetId,
  listSheets,
  renameSheet,
  subscribeSheets,
} from './sheets';
import { sheetItemText } from './sheetText';

const changed = vi.fn();
const text = (html: string): NewSheetItem => ({ kind: 'text', html });
const verse = (translation: string): NewSheetItem => ({
  kind: 'verse',
  ref: 'John 3:16',
  book: 'John',
  chapter: 3,
  verse: 16,
  text: '',
  translation,
});
const para = (pn?: number, fields = {}) =>
  paraSheetItem({ bookId: 7, paragraph: { text: 'Of faith', pn }, ...fields });
/**
 * Joins the items' texts in order, so one short string such as "adbc" shows both what is on a
 * sheet and where.
 */
const textsOf = (sheet: StudySheet | null) => sheet?.items.map(sheetItemText).join('');

subscribeSheets(changed);
beforeEach(() => {
  localStorage.clear();
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

/**
 * The sheet's id is passed on instead of the sheet, so each addition works on what is stored by
 * then.
 */
function sheetOfThree() {
  const { id } = createSheet();
  const [a = '', b = '', c = ''] = ['a', 'b', 'c'].map(
    (html) => addSheetItem(id, text(html)).item?.id,
  );
  return { id, a, b, c };
}

test('sheets are listed by their last change, and wait for the sync', () => {
  const [first, second] = [createSheet(' Faith '), createSheet(' ')];
  // Without this step both sheets would carry the same time, and their order would prove nothing.
  vi.advanceTimersByTime(1);
  renameSheet(second.id, ' ', 'Untitled sheet');
  expect(listSheets().map(({ title }) => title)).toEqual(['Untitled sheet', 'Faith']);

  addSheetItem(first.id, text('a'));
  expect(lastSheetId()).toBe(first.id);
  deleteSheet(first.id);
  expect([lastSheetId(), kvStore.getJSON('qm_study_sheets', [])]).toEqual([null, [second.id]]);
  // The key of the deleted sheet must wait for the sync too, or other devices would not hear of
  // the removal.
  expect(kvStore.pendingSyncKeys()).toContain(`qm_study_sheet:${first.id}`);
  // A deleted sheet is not made anew by its id alone. Nothing was added, so it is no duplicate
  // either.
  expect(addSheetItem(first.id, text('b'))).toEqual({ sheet: null, item: null, duplicate: false });
});

// The third row has the book's id once as a number and once as a string, which must count as one.
// Paragraphs without a number are told apart by their place, here 0 and 1.
test.each([
  ['a verse', verse('KJV'), verse('KJV'), true],
  ['a verse in another version', verse('KJV'), verse('ASV'), false],
  ['a paragraph', { ...para(1), bookId: 7 }, para(1), true],
  ['another quote of a paragraph', para(1), para(1, { quote: 'faith' }), false],
  ['another paragraph without a number', para(), para(undefined, { paraIdx: 1 }), false],
  ['a block of text', text('a'), text('a'), false],
])('%s added again is a duplicate: %#', (_, first, second, duplicate) => {
  const { id } = createSheet();
  const { item } = addSheetItem(id, first);
  const again = addSheetItem(id, second);
  expect([again.duplicate, again.item?.id === item?.id]).toEqual([duplicate, duplicate]);
  expect(again.sheet?.items).toHaveLength(duplicate ? 1 : 2);
});

test('items are placed, moved and removed with all that hangs on them', () => {
  const { id, a, b, c } = sheetOfThree();
  expect(textsOf(addSheetItem(id, text('d'), a).sheet)).toBe('adbc');
  // Index 10 is beyond the end and is held to the last place, 3.
  expect(textsOf(moveSheetItem(id, a, 10))).toBe('dbca');

  addSheetLink(id, a, 'supports', b);
  addSheetLink(id, c, 'refutes', a);
  addSheetLink(id, b, 'expands', c);
  setSheetItemPosition(id, a, -1, 20_001);
  const placed = setSheetItemPosition(id, b, 33.333, 12.6)?.layout;
  // Positions are held within the map and rounded: x to one decimal, so 33.333 becomes 33.3, and y
  // to whole numbers, so 12.6 becomes 13.
  expect(placed).toEqual({ [a]: { x: 0, y: 20_000 }, [b]: { x: 33.3, y: 13 } });

  const sheet = removeSheetItem(id, a);
  // One link began at the removed item and one ended there; both go, and only the link between the
  // other two stays.
  expect(sheet?.edges.map(({ type }) => type)).toEqual(['expands']);
  expect([textsOf(sheet), Object.keys(sheet?.layout ?? {})]).toEqual(['dbc', [b]]);
});

test('a removed item comes back to its place with all that hung on it', () => {
  const { id, a, b, c } = sheetOfThree();
  addSheetLink(id, a, 'supports', b);
  addSheetLink(id, c, 'refutes', b);
  const before = setSheetItemPosition(id, b, 10, 20);
  if (!before) throw new Error('no sheet');
  removeSheetItem(id, b);
  // Place, links and position are all as before; only the time of the change may differ.
  expect(bringBackSheetItem(before, b)).toEqual({ ...before, updated: expect.any(String) });

  removeSheetItem(id, b);
  removeSheetItem(id, a);
  addSheetItem(id, text('d'));
  const sheet = bringBackSheetItem(before, b);
  // The item that stood above b is gone, so b goes to the top. Its link from a stays away, as one
  // end is missing, while the one from c returns.
  expect([textsOf(sheet), sheet?.edges.map(({ type }) => type)]).toEqual(['bcd', ['refutes']]);
  // The item is there already, so nothing changes and the same record comes back.
  expect(bringBackSheetItem(before, b)).toBe(sheet);
});

test('a change that does not apply saves nothing', () => {
  const { id, a, b } = sheetOfThree();
  const before = addSheetLink(id, a, 'supports', b);
  // The clock moves on so that a needless save would show as a new time in the results.
  vi.advanceTimersByTime(1);
  changed.mockClear();
  // Each call fails for its own reason: a link that exists, one from an item to itself, one to a
  // missing item, an unknown type, a missing link, a move to the same place, a missing item, and
  // an item with nothing to check.
  const results = [
    addSheetLink(id, a, 'supports', b),
    addSheetLink(id, a, 'supports', a),
    addSheetLink(id, a, 'supports', 'gone'),
    addSheetLink(id, a, 'causes' as SheetLink['type'], b),
    removeSheetLink(id, 'gone'),
    moveSheetItem(id, b, 1),
    removeSheetItem(id, 'gone'),
    clearSheetItemCheck(id, a),
  ];
  expect(results).toEqual(results.map(() => before));
  expect(changed).not.toHaveBeenCalled();
});

test('no address but one of the web is stored, however it comes', async () => {
  const { id } = createSheet();
  // The image is set after webSheetItem has done its work, so only the cleaning in addSheetItem
  // can catch it.
  const page = { ...webSheetItem({ url: 'https://a.example/' }), image: 'file:///etc/passwd' };
  const { item } = addSheetItem(id, page);
  expect(item).toMatchObject({ url: 'https://a.example/', image: '' });
  // Patches take another path than new items and must be cleaned too. Browsers drop a line break
  // within an address, so this one would still be read as a script.
  await updateSheetItemLater(id, item?.id ?? '', { url: 'java\nscript:alert(1)' });
  expect(getSheet(id)?.items).toMatchObject([{ url: '' }]);
});

test('words for an item that is gone bring it back to its place, and its sheet too', () => {
  const { id, a, b } = sheetOfThree();
  // Taken before anything is removed: this is the state from which both the item and the sheet are
  // restored.
  const seen = getSheet(id) as StudySheet;
  removeSheetItem(id, b);
  writeSheetText(seen, b, 'b, and more', 'b');
  expect(textsOf(getSheet(id))).toBe('ab, and morec');
  deleteSheet(id);
  writeSheetText(seen, a, 'a, and more', 'a');
  // The sheet returns as it was seen, so b has its first text again and not the words written to
  // it in between.
  expect(textsOf(getSheet(id))).toBe('a, and morebc');
});

test('pulled sheets join the list, and pulled removals and damaged sheets leave it', () => {
  const { id } = createSheet('Removed elsewhere');
  // One sheet was removed elsewhere, one has items that are no list, and one is JSON cut short.
  // The second is still listed, with an empty title and no items.
  const pulled = { [id]: null, new: '{"id":"new","items":3}', damaged: '{"id' };
  const entries = Object.entries(pulled).map(([name, value]) => [`qm_study_sheet:${name}`, value]);
  kvStore.setItemsRaw(entries as [string, string | null][]);
  changed.mockClear();
  const keys = entries.map(([key]) => key as string);
  emit('qm-kv-pulled', { keys });

  expect(listSheets()).toMatchObject([{ id: 'new', title: '', items: [] }]);
  // Three keys arrived, but subscribers are called once, and without arguments.
  expect(changed.mock.calls).toEqual([[]]);
  emit('qm-kv-pull-done', { received: keys, full: false });
  expect(kvStore.getJSON('qm_study_sheets', [])).not.toContain(id);
});

test('two devices that changed one sheet keep the work of both', () => {
  const { id, a, b, c } = sheetOfThree();
  const key = `qm_study_sheet:${id}`;
  // The state both devices start from; the merge needs it to tell what each of them changed.
  const base = kvStore.getItem(key) ?? '';
  const write = (html: string) => writeSheetText(getSheet(id) as StudySheet, a, html, 'a');
  // Plays one device: puts the common state back, works a second later than the one before, and
  // returns the sheet as stored. Both devices draw the link from a to b, which must end up there
  // once.
  function onDevice(work: () => void): string {
    kvStore.setItemRaw(key, base);
    vi.advanceTimersByTime(1000);
    work();
    addSheetLink(id, a, 'supports', b);
    return kvStore.getItem(key) ?? '';
  }
  const mine = onDevice(() => {
    renameSheet(id, 'Renamed here', 'Untitled sheet');
    write('older ');
    addSheetItem(id, text(' mine'));
    addSheetLink(id, b, 'expands', c);
  });
  const theirs = onDevice(() => {
    write('newer ');
    addSheetItem(id, text(' theirs'));
    removeSheetItem(id, c);
  });

  kvStore.setItemRaw(key, syncRuleFor(key)?.merge(mine, theirs, base) ?? '');
  // Both wrote to a, and both texts stay, the newer first. Each device's new item is there, and c
  // is gone.
  expect(textsOf(getSheet(id))).toBe('newer \nolderbtheirsmine');
  // The link from b to c falls away with c, although the first device had only just drawn it.
  expect(getSheet(id)).toMatchObject({ title: 'Renamed here', edges: [{ from: a, to: b }] });
});
