/*
 * Checks that text which was written over can be found again among the earlier versions of a
 * document, a manuscript or unsaved work, and how versions are shown, brought back and dropped.
 * The tests write through the real store and read through `./versions`. Only `Date` is faked: it
 * starts at nine on 1 June 2026 and stands still until a test moves it, so the tests decide how
 * long each state stood.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import {
  listMyStudy,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
  removeMyStudyItem,
} from '@/store/study/myStudy';
import { undoable } from '@/store/undoable';
import { keepWork } from './unsavedWork';
import {
  bringBack,
  dropVersionsOfDeleted,
  earlierVersions,
  hasEarlierVersions,
  versionsDeletedWith,
  versionsToShow,
} from './versions';
import { newWritingBlock, newWritingDoc } from './writing/document';
import { listWritingDocs, saveWritingDoc, WRITING_DOC_PREFIX } from './writing/entries';

const KEY = `${MY_STUDY_PREFIX}a`;
const SECOND = 1000;
const DAY = 86_400_000;

beforeEach(() => {
  kvStore.clearAll();
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 1, 9) });
});
afterEach(() => vi.useRealTimers());

/**
 * Moves the clock first, so that no two saves have the same time. The order of the spreads
 * matters: the stored record overrides the defaults and keeps its first `createdAt`, the changes
 * override the record, and `updatedAt` comes last. With another id the changes make a copy of
 * record `a`.
 */
const save = (changes: Partial<MyStudyItem>) => {
  vi.setSystemTime(Date.now() + SECOND);
  const now = new Date().toISOString();
  const first = { id: 'a', category: 'sermon' as const, title: '', body: '', tags: [] };
  const item = { ...first, createdAt: now, ...before(), ...changes, updatedAt: now };
  return putMyStudyItem(item) as MyStudyItem;
};
const before = () => kvStore.getJSON<Partial<MyStudyItem>>(KEY, {});

/** Saves after every few letters, as an editor does. */
function type(field: 'title' | 'body', text: string, start = ''): void {
  for (let at = 1; at <= text.length; at += 3) save({ [field]: start + text.slice(0, at) });
  save({ [field]: start + text });
}

function takeOut(field: 'title' | 'body'): void {
  const text = String(before()[field]);
  // Ends with an empty field whatever the length, as the last step falls on 0, -1 or -2 and is
  // raised to 0: four letters leave one, then none.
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
      // Without the `g` flag the pattern takes the first line only, so for a day Saul's opening
      // stands above Ruth's second line.
      save({ body: RUTH.body.replace(/.*/, String(first)) });
      vi.setSystemTime(Date.now() + DAY);
      save({ body });
      vi.setSystemTime(Date.now() + DAY);
      save({ title });
    },
  ],
  [
    'by a sync',
    (saul) => kvStore.updateInBackground(() => [[KEY, JSON.stringify({ ...before(), ...saul })]]),
  ],
])('what was written over stays whole: %s', async (_, writeOver) => {
  const ruth = save({ ...RUTH, sources: [{ n: 1 }] });
  await writeOver(SAUL);
  expect(before()).toMatchObject(SAUL);
  // A version has an id of its own, made from that of its record; all else must be as it was
  // saved, `sources` included.
  expect(earlierVersions(KEY)).toContainEqual({ ...ruth, id: expect.stringMatching(/^a-/) });
});

test('typing and its slips make few versions, and a pause keeps what stood there', () => {
  type('title', 'Ruth');
  type('body', `${RUTH.body}\n${SAUL.body}`);
  expect(hasEarlierVersions(KEY)).toBe(false);
  for (let at = 0; at < 20; at += 1) {
    // Read once a round, so that the right words are typed over the slip and the body grows by one
    // “ they went” each time.
    const { body = '' } = before();
    type('body', ' they wnet', body);
    type('body', ' they went', body);
  }
  expect(earlierVersions(KEY).length).toBeLessThan(3);
  const { body } = before();
  vi.setSystemTime(Date.now() + DAY);
  save({ body: `${body} Amen.` });
  expect(earlierVersions(KEY)[0]?.body).toBe(body);
});

const MINUTE = 60_000;
const PARTS = ['a', 'b', 'c', 'd'];

/** Each writes the title and the parts, and gives the keys under which all of it must be found. */
const places: Record<string, () => (title: string, parts: string[]) => string[]> = {
  'a document of My Study': () => (title, parts) => {
    save({ title, body: parts.join('\n') });
    return [KEY];
  },
  'a manuscript': () => {
    const [doc, blocks] = [newWritingDoc(), PARTS.map(() => newWritingBlock())];
    return (title, parts) => {
      // The blocks are the same ones at each write, and only their `html` changes, as when someone
      // types over a manuscript.
      const written = blocks.map((block, at) => ({ ...block, html: parts[at] ?? '' }));
      saveWritingDoc('wd', { ...doc, title, blocks: written });
      return [`${WRITING_DOC_PREFIX}wd`];
    };
  },
  'work that was never saved': () => {
    let id = 'new';
    return (title, parts) => {
      const body = parts.join('\n');
      // `keepWork` may go on under a new id, and the next write has to use it. The work left
      // behind may be a document by then, so the keys of all documents are given too.
      id = keepWork({ id, category: 'notes', title, body, tags: [] });
      return [id, ...listMyStudy().map((item) => item.id)].map((it) => MY_STUDY_PREFIX + it);
    };
  },
};

/** Works are written over each other, part by part, in an order, a length and a time that a lot decides. */
test.each(Object.keys(places))('what stood for a minute in %s is found again', (place) => {
  let last = 58;
  // A fixed start gives the same draws in every run, so a failure can be repeated. The first step
  // makes 58 × 16,807 = 974,806, of which `lot(3)` gives 1.
  const lot = (most: number) => {
    last = (last * 16_807) % 2_147_483_647;
    return last % most;
  };
  const pause = (...times: number[]) =>
    vi.setSystemTime(Date.now() + Number(times[lot(times.length)]));
  for (let round = 0; round < 10; round += 1) {
    kvStore.clearAll();
    const write = places[place]?.();
    const since = new Map<string, number>();
    const stood = new Set<string>();
    let [title, parts, keys]: [string, string[], string[]] = ['', PARTS.map(() => ''), []];
    for (let work = 0; work < 5; work += 1) {
      const steps = ['title', ...PARTS.keys()].sort(() => lot(3) - 1);
      for (const step of steps) {
        const text = Array.from(
          { length: 1 + lot(8) },
          (_, at) => `${work} ${step} ${at} ${lot(99)}.`,
        );
        if (step === 'title') title = `Work ${work}`;
        else parts = parts.with(Number(step), text.join(' '));
        keys = write?.(title, parts) ?? [];
        const now = parts.flatMap((part) => part.match(/[^.]+\./g) ?? []);
        // Has to come before the removal below: a sentence that this very write replaced counts if
        // it had stood for a minute, and it would be forgotten otherwise.
        for (const [it, at] of since) if (Date.now() - at >= MINUTE) stood.add(it);
        for (const it of since.keys()) if (!now.includes(it)) since.delete(it);
        for (const it of now) if (!since.has(it)) since.set(it, Date.now());
        pause(SECOND, 20 * SECOND, 3 * MINUTE);
      }
      pause(0, MINUTE, DAY);
    }
    const all = [...keys.flatMap(versionsToShow), ...listMyStudy()].map(({ body }) => body);
    const found = [...all, ...parts].join('\n');
    // Without this the next check could pass because hardly anything had stood long enough.
    expect(stood.size).toBeGreaterThan(10);
    expect([...stood].filter((it) => !found.includes(it))).toEqual([]);
  }
});

test('a sermon is shown once, and not for each day that it had while its date was typed', () => {
  const days = ['2020-03-07', '2027-03-01', '2027-03-21', '2027-03-07'];
  for (const sermonDate of days) save({ ...RUTH, sermonData: { sermonDate } });
  vi.setSystemTime(Date.now() + DAY);
  save({ ...SAUL, sermonData: { sermonDate: '2027-03-14' } });
  expect(versionsToShow(KEY)).toMatchObject([{ ...RUTH, sermonData: { sermonDate: days.at(-1) } }]);
});

test('shown are whole works, and not what stood on the way from one to the next', () => {
  save(RUTH);
  // On the way stand Ruth's text without a title, nothing at all, and Saul's title alone. None of
  // them is a work to show.
  for (const changes of [{ title: '' }, { body: '' }, { title: 'Saul' }, { body: SAUL.body }])
    save(changes);
  expect(versionsToShow(KEY)).toMatchObject([RUTH]);
  expect(versionsDeletedWith(KEY, 'Saul')).toContain('“Ruth”');
  // It stays, whatever of it goes here.
  save({ id: 'b', title: 'Ruth' });
  expect(versionsDeletedWith(KEY, 'Saul')).not.toContain('“Ruth”');
});

test.each(['a document', 'a manuscript'])(
  '%s is brought back as it was read, again and again',
  (kind) => {
    const [doc, block] = [newWritingDoc(), newWritingBlock()];
    const texts = [RUTH, SAUL].map(({ title, body }) => ({
      ...doc,
      title,
      blocks: [{ ...block, html: body }],
    }));
    const key = kind === 'a document' ? KEY : `${WRITING_DOC_PREFIX}wd`;
    for (const [at, work] of [RUTH, SAUL].entries()) {
      if (key === KEY) save(work);
      else saveWritingDoc('wd', texts[at] ?? doc);
    }
    const [version] = earlierVersions(key);
    if (!version) throw new Error('not kept');
    const count = () => listMyStudy().length + listWritingDocs().length;
    // The first call stores the copy beside the original, and the second finds it unchanged and
    // only opens it. Before the third, Saul is written into the copy, so Ruth needs a new id and
    // there are three.
    for (const [written, expected] of [
      [false, 2],
      [false, 2],
      [true, 3],
    ] as const) {
      if (written && key === KEY) putMyStudyItem({ ...version, ...SAUL });
      else if (written) saveWritingDoc(version.id, texts[1] ?? doc);
      expect(bringBack(version)).toBe(true);
      expect(count()).toBe(expected);
    }
  },
);

test('of too many versions those stay that had stood longest, though their neighbours have each line', () => {
  const preached = (week: number) => [`Opening of week ${week}.`, `Call of week ${week}.`];
  for (let week = 0; week < 10; week += 1) {
    const [opening, call] = preached(week);
    for (let at = 0; at < 20; at += 1) {
      save({ body: `${opening}\nDraft ${at} of week ${week}` });
      vi.setSystemTime(Date.now() + 120 * SECOND);
    }
    save({ title: `Week ${week}`, body: `${opening}\n${call}` });
    vi.setSystemTime(Date.now() + 7 * DAY);
    // Last week's call now stands beside the next opening. With the drafts, which have the old
    // opening, the neighbours hold both lines of what was preached, and only its seven days
    // against their two minutes speak for it.
    save({ body: `Opening of week ${week + 1}.\n${call}` });
    vi.setSystemTime(Date.now() + 120 * SECOND);
  }
  const bodies = new Set(earlierVersions(KEY).map(({ body }) => body));
  for (let week = 0; week < 10; week += 1) expect(bodies).toContain(preached(week).join('\n'));
});

test('versions go with their document, once its deletion can’t be taken back', () => {
  save(RUTH);
  save(SAUL);
  const undo = undoable(() => removeMyStudyItem('a'));
  // The deletion is only a moment old here, less than the day that must pass, so the versions have
  // to outlast this call for `undo`.
  dropVersionsOfDeleted();
  undo();
  expect(earlierVersions(KEY)).toMatchObject([RUTH]);
  removeMyStudyItem('a');
  vi.setSystemTime(Date.now() + 2 * DAY);
  dropVersionsOfDeleted();
  expect(hasEarlierVersions(KEY)).toBe(false);
});
