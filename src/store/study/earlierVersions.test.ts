/*
 * Saves one document, `a`, again and again under a clock that the tests move, then looks at which
 * earlier versions are left. Whether a text is kept depends on what the next one loses of it and
 * on how long it stood, so the steps of the clock matter as much as the words.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '../kvStore';
import { undoable } from '../undoable';
import {
  dropVersionsOfDeleted,
  earlierVersions,
  hasEarlierVersions,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
  removeMyStudyItem,
} from './myStudy';

const SECOND = 1000;
const DAY = 86_400_000;

beforeEach(() => {
  kvStore.clearAll();
  // Only `Date` is faked. Real timers run on, so background work that is awaited can't hang on a
  // clock that nobody moves.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 1, 9) });
});
afterEach(() => vi.useRealTimers());

/**
 * The stored record goes over the defaults and the changes over both, so a save may name one field
 * and `createdAt` stays that of the first save. The clock moves first, which gives each save an
 * `updatedAt` of its own.
 */
const save = (changes: Partial<MyStudyItem>) => {
  vi.setSystemTime(Date.now() + SECOND);
  const now = new Date().toISOString();
  const first = { id: 'a', category: 'sermon' as const, title: '', body: '', tags: [] };
  const item = { ...first, createdAt: now, ...before(), ...changes, updatedAt: now };
  return putMyStudyItem(item) as MyStudyItem;
};
const before = () => kvStore.getJSON<Partial<MyStudyItem>>(`${MY_STUDY_PREFIX}a`, {});

/** Saves after every few letters, as an editor does. */
function type(field: 'title' | 'body', text: string, start = ''): void {
  // Steps of three may miss the end, hence the full save after the loop: five letters are saved as
  // 1, 4 and then 5.
  for (let at = 1; at <= text.length; at += 3) save({ [field]: start + text.slice(0, at) });
  save({ [field]: start + text });
}

function takeOut(field: 'title' | 'body'): void {
  const text = String(before()[field]);
  // The bound lets the last step pass below zero, so that the field ends up empty: from four
  // letters `at` is 1, then -2, which is cut to 0.
  for (let at = text.length - 3; at > -3; at -= 3)
    save({ [field]: text.slice(0, Math.max(0, at)) });
}

const RUTH = { title: 'Ruth', body: 'Ruth went out.\nShe gleaned in the field “of Boaz”.' };
const SAUL = { title: 'Saul', body: 'Saul sought asses.\nHe found a kingdom.' };

test.each<[string, (saul: typeof SAUL) => unknown]>([
  ['at once', save],
  ['the title first', ({ title, body }) => [{ title }, { body }].forEach(save)],
  ['the title last', ({ title, body }) => [{ body }, { title }].forEach(save)],
  [
    'letter by letter',
    ({ title, body }) => {
      takeOut('body');
      type('body', body);
      takeOut('title');
      type('title', title);
    },
  ],
  [
    'a line a day',
    ({ title, body }) => {
      const [first] = body.split('\n');
      // Without the `g` flag, and as a dot matches no line break, only the first line is replaced.
      // The second line of Ruth stands under the first of Saul for a day.
      save({ body: RUTH.body.replace(/.*/, String(first)) });
      vi.setSystemTime(Date.now() + DAY);
      save({ body });
      vi.setSystemTime(Date.now() + DAY);
      save({ title });
    },
  ],
  [
    'by a sync',
    (saul) =>
      kvStore.updateInBackground(() => [
        [`${MY_STUDY_PREFIX}a`, JSON.stringify({ ...before(), ...saul })],
      ]),
  ],
])('what was written over stays whole: %s', async (_, writeOver) => {
  const ruth = save({ ...RUTH, sources: [{ n: 1 }] });
  await writeOver(SAUL);
  expect(before()).toMatchObject(SAUL);
  // The whole record must come back, with the sources that no later save names, under an id of its
  // own that begins with that of the document.
  expect(earlierVersions('a')).toContainEqual({ ...ruth, id: expect.stringMatching(/^a-/) });
});

test('typing and its slips make few versions, and a pause keeps what stood there', () => {
  type('title', 'Ruth');
  type('body', `${RUTH.body}\n${SAUL.body}`);
  // Text that only grows loses nothing, so no version is due yet.
  expect(hasEarlierVersions('a')).toBe(false);
  // Each round types a slip and then goes back to the same start to type it rightly. Twenty slips
  // within seconds must not make twenty versions.
  for (let at = 0; at < 20; at += 1) {
    const { body = '' } = before();
    type('body', ' they wnet', body);
    type('body', ' they went', body);
  }
  expect(earlierVersions('a').length).toBeLessThan(3);
  const { body } = before();
  vi.setSystemTime(Date.now() + DAY);
  // Nothing is lost by adding a word, yet the text had rested for a day, far beyond the five
  // minutes after which it is kept as it was.
  save({ body: `${body} Amen.` });
  expect(earlierVersions('a')[0]?.body).toBe(body);
});

test('of too many versions those stay that had stood longest', () => {
  for (let week = 0; week < 10; week += 1) {
    save({ title: `Week ${week}`, body: `All that was preached in week ${week}.` });
    vi.setSystemTime(Date.now() + 7 * DAY);
    // These drafts stand for a second each, while the text before them stood for a week. The 210
    // saves pass the limit of 40 versions, so drafts have to give way.
    for (let at = 0; at < 20; at += 1) save({ body: `Draft ${at} of week ${week + 1}` });
  }
  const titles = new Set(earlierVersions('a').map(({ body }) => body));
  expect(titles.size).toBeLessThan(60);
  for (let week = 0; week < 10; week += 1)
    expect(titles).toContain(`All that was preached in week ${week}.`);
});

test('versions go with their document, once its deletion can’t be taken back', () => {
  save(RUTH);
  save(SAUL);
  const undo = undoable(() => removeMyStudyItem('a'));
  // The deletion can still be undone here, so the versions must outlast this call. The same call
  // two days after the second deletion drops them.
  dropVersionsOfDeleted();
  undo();
  expect(earlierVersions('a')).toMatchObject([RUTH]);
  removeMyStudyItem('a');
  vi.setSystemTime(Date.now() + 2 * DAY);
  dropVersionsOfDeleted();
  expect(hasEarlierVersions('a')).toBe(false);
});
