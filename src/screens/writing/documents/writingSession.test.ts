/*
 * Drives a writing session without its screen and checks what reaches the store. Most tests open a
 * session, edit it, move the fake clock past the delay of the save, and then compare the session's
 * state with the stored entries. Calling the entry functions or kvStore directly stands for
 * another window or device. The store and the step list behind the undo offers are shared by all
 * sessions, so each session must be stopped, and its last saves must run, before the store is
 * emptied.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { doneSteps } from '@/kit/offerUndo';
import { runningTour } from '@/kit/tours/runningTour';
import {
  newWritingBlock,
  newWritingDoc,
  type WritingBlock,
  type WritingDoc,
} from '@/shared/documents/writing/document';
import {
  changeWritingDoc,
  getWritingDoc,
  lastWrittenIn,
  listWritingDocSummaries,
  listWritingDocs,
  removeWritingDoc,
  saveWritingDoc,
} from '@/shared/documents/writing/entries';
import { makeTourDocument, returnFromTour } from '@/shared/documents/writing/tourDocument';
import { kvStore } from '@/store/kvStore';
import { removeBlock } from '../editor/blocks';
import { createWritingSession, type WritingSession } from './writingSession';

const LIVE_KEY = 'qm_writing_doc';
/**
 * Holds the stop function of the session opened last, so that afterEach can end it. It starts as
 * an empty function for a test that opens none.
 */
let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

afterEach(async () => {
  // The order matters: stopping may still save, so the clock runs on for 2000 ms before the store
  // is emptied. With real timers restored earlier, the pending fake ones would never fire.
  stop();
  await vi.advanceTimersByTimeAsync(2000);
  kvStore.clearAll();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/**
 * Passing null means no screen element is attached. The second that passes lets the work of the
 * start finish before a test makes its first edit.
 */
async function open(): Promise<WritingSession> {
  const session = createWritingSession();
  stop = session.start(null);
  await vi.advanceTimersByTimeAsync(1000);
  return session;
}

const setTitle = (session: WritingSession, title: string) =>
  session.edit((doc) => ({ ...doc, title }));
const titles = () => listWritingDocSummaries().map(({ title }) => title);
/**
 * Reads the state at each call. A test must call it again after an edit, because an object kept
 * from before shows the old document.
 */
const shown = ({ state }: WritingSession) => state.get().open;

test('typing is saved when it pauses, and once a second when it does not', async () => {
  const session = await open();
  for (const title of ['G', 'Gr', 'Gra']) {
    setTitle(session, title);
    await vi.advanceTimersByTimeAsync(300);
  }
  // The edits fall at 0, 300 and 600 ms and the check at 900 ms, so the newest title must be
  // stored without waiting for a full second of silence.
  expect(titles()).toEqual(['Gra']);
  setTitle(session, 'Grace');
  await vi.advanceTimersByTimeAsync(600);
  expect(titles()).toEqual(['Grace']);
});

test('where the next title and one new line were typed over a document, each is there, as its writer says', async () => {
  const asked = vi.fn(() => true);
  vi.stubGlobal('confirm', asked);
  vi.setSystemTime(new Date(2026, 4, 4, 13));
  const session = await open();
  const write = (title: string, ...lines: string[]) => {
    const blocks = lines.map((line) => newWritingBlock('paragraph', line));
    session.edit((doc) => ({ ...doc, title, blocks }));
  };
  const always = 'Worship is at ten, and the evening service at six.';
  write('Bulletin for May 3', always, 'We sing 212.');
  // An hour passes between the two bulletins, so the second is typed over a text that has long
  // been saved.
  await vi.advanceTimersByTimeAsync(3_600_000);
  write('Bulletin for May 10', always, 'We sing 34.');
  // Leaving the document is the point by which the writer must have been asked. The stubbed
  // confirm says yes, and both versions must then exist as documents.
  await session.create();
  await vi.advanceTimersByTimeAsync(1000);
  expect(asked).toHaveBeenCalledOnce();
  const texts = listWritingDocs().map(({ title, doc }) => [title, doc.blocks.at(-1)?.html]);
  expect(texts).toContainEqual(['Bulletin for May 3', 'We sing 212.']);
  expect(texts).toContainEqual(['Bulletin for May 10', 'We sing 34.']);
});

test('a text that the full storage refuses is not said to be saved', async () => {
  const session = await open();
  // Makes the store report that the text was not kept. savedAt must stay null then, or the screen
  // would claim a save that did not happen.
  const isKept = vi.spyOn(kvStore, 'isKept').mockReturnValue(false);
  setTitle(session, 'Grace');
  await vi.advanceTimersByTimeAsync(600);
  expect(session.state.get()).toMatchObject({ isSaveFailing: true, savedAt: null });
  isKept.mockRestore();
  // Once the store accepts texts again, a flush without any new edit must clear the failure.
  await session.flush();
  expect(session.state.get().isSaveFailing).toBe(false);
});

test('only a live text that is this document with new blocks is taken in', async () => {
  const session = await open();
  setTitle(session, 'Grace');
  await session.flush();
  const live = JSON.parse(kvStore.getItem(LIVE_KEY) ?? '');
  const block = newWritingBlock('evidence', 'Acts 2:38');
  // A changed title marks this live text as another document, so its extra block must not come in.
  // The next one differs by the added block alone and is accepted, which brings the document from
  // two blocks to three.
  kvStore.setJSON(LIVE_KEY, { ...live, title: 'Another', blocks: [...live.blocks, block] });
  expect(shown(session).doc.blocks).toHaveLength(2);
  kvStore.setJSON(LIVE_KEY, { ...live, blocks: [...live.blocks, block] });
  expect(shown(session).doc).toMatchObject({ title: 'Grace', blocks: [{}, {}, block] });
});

test('a deleted document that was open is open again after "Undo", and no other', async () => {
  const session = await open();
  const pause = () => vi.advanceTimersByTimeAsync(1000);
  for (const title of ['Faith', 'Hope', 'Love']) {
    if (title !== 'Faith') await session.create();
    setTitle(session, title);
    await pause();
  }
  const { id } = shown(session);
  // Takes the newest offer at the moment of the call, just as a click on the latest message would.
  const undoRemove = () => doneSteps.get().steps.at(-1)?.bringBack();
  session.remove(id);
  await pause();
  // Removing the open document must show another in its place, so the screen is never left on a
  // deleted one.
  expect(shown(session).id).not.toBe(id);
  undoRemove();
  await pause();
  expect(shown(session).doc.title).toBe('Love');

  session.remove(id);
  await pause();
  const next = shown(session).id;
  // Two documents are left, and this removes the one that is not open. Bringing it back must
  // restore the entry without changing what the screen shows.
  session.remove(listWritingDocSummaries().find((it) => it.id !== next)?.id ?? '');
  await pause();
  undoRemove();
  await pause();
  expect([titles().length, shown(session).id]).toEqual([2, next]);
});

test('a document that was deleted elsewhere is written again by "Save", and by nothing less', async () => {
  const session = await open();
  setTitle(session, 'Grace');
  await session.flush();
  const { id } = shown(session);
  removeWritingDoc(id);
  // An ordinary flush must not revive the entry, or a deletion made in another window would be
  // reversed by whoever still has the text open. The document is marked as deleted instead.
  await session.flush();
  expect([titles(), shown(session).base.isDeleted]).toEqual([[], true]);
  // The explicit save writes it again and takes the mark away.
  await session.store();
  expect([titles(), shown(session).base.isDeleted]).toEqual([['Grace'], undefined]);
});

test('the paragraph that one writes in can be brought back when it is deleted elsewhere', async () => {
  const session = await open();
  const [first, second, third] = ['a', 'b', 'c'].map((html) => newWritingBlock('paragraph', html));
  const blocks = [first, second, third].filter((block) => block !== undefined);
  session.edit((doc) => ({ ...doc, blocks }));
  // The focus is what makes this the paragraph being written in. It is then removed from the
  // stored entry directly, as another window would do it.
  session.focusBlock(first?.id ?? null);
  await session.flush();
  const { id } = shown(session);
  const texts = (doc?: WritingDoc) => doc?.blocks.map(({ html }) => html).join('');
  changeWritingDoc(id, (doc) => doc && removeBlock(doc, first?.id ?? ''));
  expect(texts(shown(session).doc)).toBe('bc');

  // The offer has to repair both places: the open document and, after the flush, the stored entry.
  doneSteps.get().steps.at(-1)?.bringBack();
  await session.flush();
  expect([texts(shown(session).doc), texts(getWritingDoc(id)?.doc)]).toEqual(['abc', 'abc']);
});

test('a paragraph that was deleted is offered back, also after more was written or another was opened', async () => {
  const session = await open();
  const [first, second] = ['a', 'b'].map((html) => newWritingBlock('paragraph', html));
  const texts = (doc?: WritingDoc) => doc?.blocks.map(({ html }) => html).join('');
  const bringBack = () => doneSteps.get().steps.at(-1)?.bringBack();
  if (!first || !second) return;
  session.edit((doc) => ({ ...doc, title: 'Grace', blocks: [first, second] }));
  const { id, doc } = shown(session);

  session.deleteBlock(first.id);
  expect([texts(shown(session).doc), doneSteps.get().steps.at(-1)?.message]).toEqual([
    'b',
    'Paragraph deleted',
  ]);
  bringBack();
  // Nothing was edited since the deletion, so the very document from before it returns, checked by
  // identity.
  expect(shown(session).doc).toBe(doc);

  session.deleteBlock(first.id);
  setTitle(session, 'Mercy');
  // Here a title was typed after the deletion. The block must return without taking the new title
  // back to the old one.
  bringBack();
  expect(shown(session).doc).toMatchObject({ title: 'Mercy', blocks: [first, second] });

  session.deleteBlock(first.id);
  await session.create();
  await vi.advanceTimersByTimeAsync(1000);
  expect(texts(getWritingDoc(id)?.doc)).toBe('b');
  // Another document is open by now, so the paragraph must go back into the stored entry of the
  // first one.
  bringBack();
  expect(texts(getWritingDoc(id)?.doc)).toBe('ab');
});

test('a live text is paired with the entry only until this device has written one of its own', async () => {
  const block = newWritingBlock('evidence', 'Acts 2:38');
  const doc = { ...newWritingDoc(), title: 'Grace' };
  saveWritingDoc('wd1', doc);
  kvStore.setItem('qm_writing_current', 'wd1');
  // Set up before the session starts: the live text is the entry plus one block, and nothing has
  // been written from here yet. The start must therefore carry that block over into the entry.
  kvStore.setJSON(LIVE_KEY, { ...doc, blocks: [...doc.blocks, block] });
  await open();
  expect(getWritingDoc('wd1')?.doc.blocks).toContainEqual(block);

  stop();
  // By now a session has written its own live text. A differing one that turns up later must
  // neither replace the entry nor become a document of its own.
  kvStore.setJSON(LIVE_KEY, { ...doc, title: 'Of another device' });
  expect(shown(await open())).toMatchObject({ id: 'wd1', doc: { title: 'Grace' } });
  expect(titles()).toEqual(['Grace']);
});

test('what would replace the document waits until the user has chosen a version', async () => {
  const session = await open();
  // Changes the title and the second block only, so that two versions made with it collide in the
  // same paragraph.
  const reading = (doc: WritingDoc, html: string) => ({
    ...doc,
    title: 'Grace',
    blocks: doc.blocks.with(1, { ...(doc.blocks[1] as WritingBlock), html }),
  });
  const textIn = ({ blocks }: WritingDoc) => blocks[1]?.html;
  session.edit((doc) => reading(doc, 'Of old'));
  await session.flush();
  const { id, doc } = shown(session);
  // This edit is not saved yet when the entry is overwritten with a different wording of the same
  // paragraph. Both start from the flushed text, and that is what makes it a conflict.
  session.edit((it) => reading(it, 'Of old, here'));
  saveWritingDoc(id, reading(doc, 'Of old, there'));
  saveWritingDoc('other', { ...doc, title: 'Mercy' });
  // The request to open another document must be held back while the choice is pending. The first
  // document stays on the screen, and its text is kept in a copy named after this window.
  session.open('other');
  await vi.advanceTimersByTimeAsync(600);
  expect([shown(session).id, textIn(shown(session).doc)]).toEqual([id, 'Of old, here']);
  expect([lastWrittenIn(id), titles()]).toEqual([
    'window',
    expect.arrayContaining(['Grace (from this window)']),
  ]);

  await session.choose('mine');
  // After the choice, the waiting request is carried out, so Mercy is shown. The copy made for the
  // conflict must be gone from the list.
  await vi.advanceTimersByTimeAsync(600);
  expect(shown(session).doc.title).toBe('Mercy');
  expect(textIn(getWritingDoc(id)?.doc ?? doc)).toBe('Of old, here');
  expect(titles().sort()).toEqual(['Grace', 'Mercy']);
});

describe('a manuscript that another is written over', () => {
  const textOf = (name: string) => [1, 2, 3].map((part) => `${name} rose early on day ${part}.`);
  // Builds new blocks on each call, as if everything had been typed afresh, then waits a second
  // for the save. The heading in front is empty.
  const write = (session: WritingSession, title: string, texts = textOf(title)) => {
    const blocks = texts.map((html) => newWritingBlock('paragraph', html));
    session.edit((doc) => ({ ...doc, title, blocks: [newWritingBlock('heading'), ...blocks] }));
    return vi.advanceTimersByTimeAsync(1000);
  };
  const day = () => vi.advanceTimersByTimeAsync(24 * 3_600_000);
  // Turns each document into one line of text and sorts them, so tests compare content regardless
  // of ids and order. Empty parts are dropped, which is why a blank document shows up as an empty
  // string.
  const documents = () =>
    listWritingDocs()
      .map(({ doc }) =>
        [doc.title, ...doc.blocks.map(({ html }) => html)].filter(Boolean).join(' '),
      )
      .sort();
  const whole = (...names: string[]) => names.map((name) => [name, ...textOf(name)].join(' '));

  type Step = [title: string, texts: string[]];
  test.each<[string, (old: string, next: string) => Step[]]>([
    ['at once', () => []],
    ['emptied first', () => [['', ['']]]],
    ['the title last', (old, next) => [[old, textOf(next)]]],
    ['a part after the other', (_, next) => [1, 2].map((at) => [next, textOf(next).slice(0, at)])],
  ])('stays as a document each evening, %s', async (_, steps) => {
    const session = await open();
    await write(session, 'Ruth');
    const { id } = shown(session);
    const names = ['Ruth', 'Saul', 'Boaz', 'Esther'];
    // at counts from 0 while the names start at the second. In the first round names[at] is Ruth,
    // next is Saul, and the two documents expected are names.slice(0, 2).
    for (const [at, next] of names.slice(1).entries()) {
      await day();
      for (const step of steps(names[at] ?? '', next)) await write(session, ...step);
      await write(session, next);
      await session.flush();
      expect(documents()).toEqual(whole(...names.slice(0, at + 2).sort()));
    }
    // The entry being written in keeps its id through all the changes, so it is the older text
    // that moves to an entry of its own.
    expect(shown(session)).toMatchObject({ id, doc: { title: 'Esther' } });
  });

  test('also stays when a third is typed over it later', async () => {
    const session = await open();
    await write(session, 'Ruth');
    await day();
    // A half-way state is saved here: the first paragraph is already Saul's while the title and
    // the rest are still Ruth's. This mixture must not end up as the version that is kept.
    await write(session, 'Ruth', [...textOf('Saul').slice(0, 1), ...textOf('Ruth').slice(1)]);
    await write(session, 'Saul');
    await session.flush();
    expect(documents()).toEqual(whole('Ruth', 'Saul'));
    await day();
    const ruth = listWritingDocSummaries().find(({ title }) => title === 'Ruth');
    session.open(ruth?.id ?? '');
    // Moving the clock by 0 ms lets pending promises and immediate timers finish, so that the next
    // edit goes into the document just opened.
    await vi.advanceTimersByTimeAsync(0);
    await write(session, 'Esther', [...textOf('Esther').slice(0, 1), ...textOf('Ruth').slice(1)]);
    await write(session, 'Esther');
    await session.flush();
    expect(documents()).toEqual(whole('Esther', 'Ruth', 'Saul'));
  });

  test('is there once, as is the next one, when its writer says that it is another', async () => {
    vi.stubGlobal('confirm', () => true);
    const session = await open();
    const [first = '', second = '', third = ''] = textOf('Ruth');
    const half = `Worship is at ten. ${first}`;
    await write(session, 'Bulletin for March 7', [half, second]);
    await day();
    // The first paragraph shares its opening with the earlier one, and the second is new. The
    // title changes only in the following write, so text and title are replaced in separate saves.
    const next = [`Worship is at ten. ${third}`, 'We sing 34 and 212.'];
    await write(session, 'Bulletin for March 7', next);
    await write(session, 'Bulletin for March 14', next);
    // Writing goes on under the new title after the bulletin was replaced. The added line must end
    // up in the new bulletin, without a further copy of either.
    await write(session, 'Bulletin for March 14', [...next, 'Amen.']);
    await day();
    await session.create();
    await day();
    // create has left an empty document behind, which the filter removes from the comparison.
    expect(documents().filter(Boolean)).toEqual([
      ['Bulletin for March 14', ...next, 'Amen.'].join(' '),
      ['Bulletin for March 7', half, second].join(' '),
    ]);
  });

  test('stays week by week, of a list that mostly stays the same, whether it is left or not', async () => {
    const session = await open();
    const listOf = (week: number) => [
      `Brother ${week} serves.`,
      'All bring a chair.',
      'Come early.',
    ];
    vi.setSystemTime(new Date(2027, 7, 2, 9));
    const weeks = [1, 2, 3, 4];
    for (const week of weeks) {
      const title = `Duty list ${week}`;
      // From the second week on, the new lines are first saved under the old title. Week 2 passes
      // through "Duty list 1" with "Brother 2 serves." before its own title is typed, and the list
      // of week 1 must still survive with its own line.
      if (week > 1) await write(session, `Duty list ${week - 1}`, listOf(week));
      await write(session, title, listOf(week));
      await vi.advanceTimersByTimeAsync(7 * 24 * 3_600_000);
    }
    expect(documents()).toEqual(weeks.map((it) => [`Duty list ${it}`, ...listOf(it)].join(' ')));
  });

  test('stays when it is emptied and left, and is one again once that is undone', async () => {
    const session = await open();
    await write(session, 'Ruth');
    await day();
    await write(session, '', ['']);
    // While the session is open, the emptied document is the only entry. The old text gets its own
    // entry when the session stops, as the next check shows.
    expect(documents()).toEqual(['']);
    stop();
    await vi.advanceTimersByTimeAsync(0);
    expect(documents()).toEqual(['', ...whole('Ruth')]);
    const again = await open();
    // A new session can still undo the emptying. The text is then back in its document, and the
    // separate copy must go, or Ruth would be listed twice.
    again.undo();
    await again.flush();
    expect(documents()).toEqual(whole('Ruth'));
  });

  test('is no other work while it is written and improved', async () => {
    const session = await open();
    await write(session, 'Ruth', textOf('Ruth').slice(0, 1));
    await day();
    await write(session, 'Ruth in the field', textOf('Ruth'));
    await day();
    // Adding paragraphs, renaming for a while and reversing the order all keep the writer's own
    // sentences, so none of these saves may split off a second document.
    await write(session, 'Ruth', textOf('Ruth').toReversed());
    await session.create();
    expect(documents().filter((it) => it.includes('Ruth'))).toHaveLength(1);
  });
});

describe('the document of the study tour', () => {
  function tour(): string {
    // The running tour is set before its document is made, and the sentence passed to
    // makeTourDocument is the evidence that a later test adds to it.
    runningTour.set({ tour: { name: 'study', run: 1, step: 0, sheetId: 'sh' } });
    const blocks = [newWritingBlock('claim', 'A claim')];
    return makeTourDocument({ ...newWritingDoc(), title: 'Tour', blocks }, ['Acts 2:38']);
  }

  async function write(title: string): Promise<WritingSession> {
    const session = await open();
    setTitle(session, title);
    await session.flush();
    return session;
  }

  // The running tour is shared state outside kvStore, so emptying the store does not end it.
  afterEach(() => runningTour.set({ tour: null }));

  test('leaves the manuscript as it is, and gives way to it in an open screen', async () => {
    const session = await write('Grace');
    const manuscript = shown(session).id;
    // Keeps the stored text itself, not the parsed document, so the comparison at the end would
    // notice even a rewrite with the same content.
    const record = kvStore.getItem(`qm_writing_doc:${manuscript}`);
    session.open(tour());
    await vi.advanceTimersByTimeAsync(600);
    expect(shown(session).doc.title).toBe('Tour');
    // Adds the evidence that the tour was told to expect. This must not count as the user's own
    // writing, so the tour document still disappears on return.
    session.edit((doc) => ({
      ...doc,
      blocks: [...doc.blocks, newWritingBlock('evidence', 'Acts 2:38')],
    }));
    await session.flush();

    returnFromTour();
    await vi.advanceTimersByTimeAsync(600);
    expect([shown(session).id, titles()]).toEqual([manuscript, ['Grace']]);
    expect(kvStore.getItem(`qm_writing_doc:${manuscript}`)).toBe(record);
  });

  test('gives way at the next start when the page was closed in the middle', async () => {
    const session = await write('Grace');
    session.open(tour());
    await vi.advanceTimersByTimeAsync(600);
    // The page ends here without returnFromTour being called, so it falls to the next start to
    // bring the manuscript back and remove the tour's document.
    stop();
    runningTour.set({ tour: null });
    expect(shown(await open()).doc.title).toBe('Grace');
    expect(titles()).toEqual(['Grace']);
  });

  test('stays once the user has written in it, and where there was none before', async () => {
    const session = await write('Grace');
    session.open(tour());
    await vi.advanceTimersByTimeAsync(600);
    // A title of one's own turns the tour document into the user's work, and it must then stay
    // beside the manuscript.
    setTitle(session, 'My own title');
    await session.flush();
    returnFromTour();
    expect(titles().sort()).toEqual(['Grace', 'My own title']);

    stop();
    // With an empty store there is no earlier manuscript to return to, so the tour's document is
    // kept even though nobody wrote in it.
    kvStore.clearAll();
    tour();
    returnFromTour();
    expect(titles()).toEqual(['Tour']);
  });
});
