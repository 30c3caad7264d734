/*
 * Plays through what can happen to a document between opening and saving: changes and deletions
 * elsewhere, copies made by the sync, typing during a save, and a new document written over an old
 * one. The tests use the real store and a clock that they move by hand, since the time between two
 * saves and the order of the dates decide much of the outcome. Most read the result from the whole
 * list, so that a copy too many is noticed as well.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { copyRecord } from '@/store/merges';
import {
  getMyStudyItem,
  listMyStudy,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
  removeMyStudyItem,
  subscribeMyStudy,
} from '@/store/study/myStudy';
import { createOpenDocument, newDocument } from './openDocument';

let item: MyStudyItem;

// The item is made at 1000 and the tests begin at 2000, which leaves room for a change elsewhere
// at 1500, newer than the item and older than what is saved next. The sources are a field that the
// editor does not edit.
beforeEach(() => {
  kvStore.clearAll();
  vi.useFakeTimers({ now: 1000 });
  item = putMyStudyItem({
    ...newDocument('notes'),
    body: 'One.',
    sources: [{ n: 1 }],
  }) as MyStudyItem;
  vi.setSystemTime(2000);
});

/**
 * Writes straight to the store, past the open document, which learns of it by follow or at its
 * next save.
 */
const changeElsewhere = () =>
  putMyStudyItem({ ...item, body: 'Two.', updatedAt: new Date(1500).toISOString() });

test('a save keeps the fields that other screens added', async () => {
  const open = createOpenDocument(item);
  open.edit({ title: 'Grace' });
  await open.save();
  // The whole record is compared, so a save that wrote just the fields of the draft would fail for
  // want of the sources.
  expect(getMyStudyItem(item.id)).toEqual({
    ...item,
    title: 'Grace',
    updatedAt: new Date(2000).toISOString(),
  });
});

test('without unsaved text, the editor shows what was written elsewhere', () => {
  const open = createOpenDocument(item);
  changeElsewhere();
  open.follow();
  expect(open.state.get().draft.body).toBe('Two.');
});

test('unsaved text becomes a document of its own when the other one was changed elsewhere', async () => {
  const open = createOpenDocument(item);
  open.edit({ body: 'Mine.' });
  changeElsewhere();
  open.follow();
  await open.save();
  // The second round shows that the editor has moved on to the new document. Had it stayed with
  // the old one, a third would appear or "Two." would be written over.
  open.edit({ body: 'Mine, and more.' });
  await open.save();
  expect(listMyStudy().map(({ title, body }) => [title, body])).toEqual([
    ['Untitled (from this device)', 'Mine, and more.'],
    ['Untitled', 'Two.'],
  ]);
});

/** The sync has moved what was saved in it into a copy. */
async function openMovedDocument() {
  const open = createOpenDocument(item);
  open.edit({ body: 'Mine.' });
  await open.save();
  const saved = kvStore.getItem(MY_STUDY_PREFIX + item.id) ?? '';
  // Stores the copy that a sync would make of the saved text, named after the other device. The
  // change that follows then takes the original id.
  kvStore.setItems(copyRecord(MY_STUDY_PREFIX, 'title')(saved, 'desk'));
  changeElsewhere();
  return open;
}

test('where the sync has made a copy of the saved text, that copy is written on', async () => {
  const open = await openMovedDocument();
  open.edit({ body: 'Mine, and more.' });
  await open.save();
  // The title says "desk" and not "this device": the copy that was there already is used, and no
  // second one is made.
  expect(listMyStudy().map(({ title, body }) => [title, body])).toEqual([
    ['Untitled (from desk)', 'Mine, and more.'],
    ['Untitled', 'Two.'],
  ]);
});

test('the saved text stays on the screen when the sync has moved it into a copy', async () => {
  const open = await openMovedDocument();
  // Nothing is unsaved here, yet follow must not simply show "Two.", because the words on the
  // screen now live in the copy.
  open.follow();
  expect(open.state.get()).toMatchObject({
    notice: expect.stringContaining('changed elsewhere'),
    draft: { title: 'Untitled (from desk)', body: 'Mine.' },
  });
});

test('a paragraph that was added elsewhere joins what is being typed', async () => {
  const open = createOpenDocument(item);
  open.edit({ body: 'One.\n\nMine' });
  putMyStudyItem({ ...item, body: 'Theirs.\n\nOne.', updatedAt: new Date(1500).toISOString() });
  // Not awaited yet, so that the next edit falls into the time of the save. The merge with the
  // paragraph from elsewhere must then keep the later typing too.
  const saving = open.save();
  open.edit({ body: 'One.\n\nMine, and more.' });
  await saving;
  expect(open.state.get().draft.body).toBe('Theirs.\n\nOne.\n\nMine, and more.');
  await open.save();
  expect(listMyStudy()).toMatchObject([{ body: 'Theirs.\n\nOne.\n\nMine, and more.' }]);
});

test('unsaved text outlives its deletion on another device', async () => {
  const open = createOpenDocument(item);
  open.edit({ body: 'Mine.' });
  removeMyStudyItem(item.id);
  await open.save();
  // One document under its old title: with nothing left in the store to disagree with, no copy is
  // needed.
  expect(listMyStudy()).toMatchObject([{ title: 'Untitled', body: 'Mine.' }]);
});

test('a saved text that was deleted elsewhere is written again when it is saved', async () => {
  const open = createOpenDocument(item);
  removeMyStudyItem(item.id);
  // No edit comes before this save, so it must write although the draft equals what was stored.
  await open.save();
  expect(listMyStudy()).toMatchObject([{ id: item.id, body: 'One.', sources: [{ n: 1 }] }]);
});

test('what is typed while a save is under way stays, and is saved next', async () => {
  const open = createOpenDocument(item);
  open.edit({ body: 'Abide' });
  const saving = open.save();
  // Goes back to the very text that was stored before the save began. Compared with that, the
  // draft looks unchanged, and follow could wrongly replace it with "Abide" once the save is done.
  open.edit({ body: 'One.' });
  open.follow();
  await saving;
  open.follow();
  expect(open.state.get().draft.body).toBe('One.');
  await open.save();
  expect(getMyStudyItem(item.id)?.body).toBe('One.');
});

test('a sermon over which the next one is typed stays, and is the only one once that is taken back', async () => {
  const week = 7 * 24 * 3_600_000;
  const text = 'He went up into a tree. He came down in haste.';
  const open = createOpenDocument(item);
  open.edit({ category: 'sermon', title: 'Zacchaeus', body: text });
  await open.save();
  // The clock stands at one week, while the sermon was saved at 2000 ms. Writing over a text this
  // old is what makes it worth keeping.
  vi.setSystemTime(week);
  // Each step is saved by itself, a minute after the last, as the autosave would do while someone
  // types.
  const type = async (changes: object) => {
    open.edit(changes);
    await open.save();
    vi.setSystemTime(Date.now() + 60_000);
  };
  await type({ title: 'Nicodemus' });
  await type({ body: 'He came by night.' });
  await type({ body: 'He came by night, and asked.' });
  // The first entry tells whether the record has the original id. The old sermon must keep it, and
  // the next one gets another.
  const kept = () => listMyStudy().map(({ id, title, body }) => [id === item.id, title, body]);
  expect(kept()).toEqual(
    expect.arrayContaining([
      [true, 'Zacchaeus', text],
      [false, 'Nicodemus', 'He came by night, and asked.'],
    ]),
  );
  // Typing the old title and text again leaves nothing that is new, so the second document has to
  // go.
  await type({ title: 'Zacchaeus', body: text });
  expect(kept()).toEqual([[true, 'Zacchaeus', text]]);
});

test('a list that is used again weeks later stays as it was, without the names of the next one', async () => {
  const WEEK = 7 * 24 * 3_600_000;
  const rest = 'Roy sings.\nTom counts.';
  const title = 'Rota for January 2';
  const body = `Ames has the key.\nPruitt lights a fire.\n${rest}`;
  let open = createOpenDocument(item);
  const type = async (title: string, body: string) => {
    open.edit({ title, body });
    await open.save();
    vi.setSystemTime(Date.now() + 20_000);
  };
  await type(title, body);
  vi.setSystemTime(Date.now() + WEEK);
  // The names change while the old title still stands, and the title follows in the next step. The
  // first list must come out whole although its text was written over under its own title.
  await type(title, `Young brother Hal\nWebb and his wife\n${rest}`);
  await type('Rota for January 9', `Young brother Hal\nWebb and his wife\n${rest}`);
  vi.setSystemTime(Date.now() + WEEK);
  // Opens the record again from the store, as after a closed program, so nothing remembered from
  // the earlier weeks can help.
  open = createOpenDocument(getMyStudyItem(item.id) as MyStudyItem);
  await type('Rota for January 16', body);
  await type('Rota for January 16', `Joe alone\nPruitt lights a fire.\n${rest}`);
  await type('Rota for January 16', `Joe alone\nPruitt lights a fire.\nMark sings.`);
  // One list for each of the three dates, however many steps each was typed in.
  expect(listMyStudy()).toHaveLength(3);
  expect(getMyStudyItem(item.id)).toMatchObject({ title, body });
});

test.each([
  ['another document', true, ['Hope', 'Grace']],
  ['the same one', false, ['Hope']],
])(
  'who leaves an old document under a new title says whose that is: %s',
  async (_, isNext, titles) => {
    const asked = vi.fn(() => isNext);
    vi.stubGlobal('confirm', asked);
    // Each round comes a day after the last and opens the document afresh, so the title that it
    // finds counts as an old one.
    const retitle = async (title: string) => {
      vi.setSystemTime(Date.now() + 24 * 3_600_000);
      const open = createOpenDocument(getMyStudyItem(item.id) as MyStudyItem);
      open.edit({ title });
      await open.save();
      // As the page does.
      const stop = subscribeMyStudy(open.follow);
      await open.settleTitle();
      stop();
    };
    await retitle('Grace');
    await retitle('Grace');
    // Neither the first title in place of "Untitled" nor the same title typed again gives a reason
    // to ask.
    expect(asked).not.toHaveBeenCalled();
    await retitle('Hope');
    expect(asked).toHaveBeenCalledOnce();
    expect(listMyStudy().map(({ title }) => title)).toEqual(titles);
    // The last of the expected titles is the one under the original id: "Grace" when the new title
    // belongs to another document, "Hope" when it is the same one renamed.
    expect(getMyStudyItem(item.id)).toMatchObject({ title: titles.at(-1), body: 'One.' });
  },
);

test('of a title without text nobody is asked, and what is written under the next one stands in the list', async () => {
  const asked = vi.fn(() => true);
  vi.stubGlobal('confirm', asked);
  removeMyStudyItem(item.id);
  // A title with an empty body has no text that could be lost, so the new title and text may take
  // its place.
  const jotted = { ...newDocument('notes'), title: 'Something about Mnason', body: '' };
  const open = createOpenDocument(putMyStudyItem(jotted) as MyStudyItem);
  vi.setSystemTime(Date.now() + 24 * 3_600_000);
  open.edit({ title: 'The Old Man’s Spare Room', body: 'He had one bed. He gave it.' });
  await open.save();
  await open.settleTitle();
  expect(asked).not.toHaveBeenCalled();
  expect(listMyStudy()).toMatchObject([
    { title: 'The Old Man’s Spare Room', body: 'He had one bed. He gave it.' },
  ]);
});

test('nobody is asked here whose the title of a sermon is, which has its text in another screen', async () => {
  const asked = vi.fn(() => true);
  vi.stubGlobal('confirm', asked);
  // Changes title and text in the store itself, as the other screen does, so the open document
  // gets the new title through follow and not by an edit.
  const write = (title: string) => {
    vi.setSystemTime(Date.now() + 24 * 3_600_000);
    const updatedAt = new Date().toISOString();
    const sermonData = { sermonTitle: title, introduction: 'Grace came.' };
    return putMyStudyItem({ ...item, title, sermonData, updatedAt }) as MyStudyItem;
  };
  const open = createOpenDocument(write('Grace'));
  write('Hope');
  open.follow();
  await open.settleTitle();
  expect(asked).not.toHaveBeenCalled();
});

test('who closed the program over the new title is asked when they write on the next evening', async () => {
  const asked = vi.fn(() => true);
  vi.stubGlobal('confirm', asked);
  const body = 'One. He stands at the door. Another sings.';
  // The second evening changes the title alone and the third the text alone, so the question has
  // to come from a title that was saved a day before.
  const evenings = [{ title: 'Monday', body }, { title: 'Tuesday' }, { body: `${body} So be it.` }];
  for (const [evening, changes] of evenings.entries()) {
    vi.setSystemTime(Date.now() + 24 * 3_600_000);
    const open = createOpenDocument(getMyStudyItem(item.id) as MyStudyItem);
    open.edit(changes);
    await open.save();
    // The evenings count from 0, so the title is settled on the third. Leaving it out on the
    // second stands for a program that was closed without asking.
    if (evening === 2) await open.settleTitle();
  }
  expect(asked).toHaveBeenCalledOnce();
  expect(listMyStudy().map(({ title }) => title)).toEqual(['Tuesday', 'Monday']);
});
