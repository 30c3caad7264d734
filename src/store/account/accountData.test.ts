/*
 * Plays the life of a device that several accounts use: claiming, switching, signing out and
 * deleting, against a real `localStorage` and an in-memory IndexedDB. A test calls `loadPage`
 * wherever a browser would load again, writes with `work` and reads back with `seen`. Storage
 * outlives a page but not a test, so what a later page sees is what the earlier ones really left
 * behind.
 */
import 'fake-indexeddb/auto';
import { isAccountDataKey } from '@contract/accountData';
import { on } from '@contract/events';
import { IDBFactory } from 'fake-indexeddb';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const ANNA = 'anna@example.org';
const BEN = 'ben@example.org';

/**
 * With a reload that does nothing, the old page object stays usable after a switch. Tests can thus
 * let it write too late, and must call `loadPage` themselves for its successor.
 */
const reload = vi.spyOn(location, 'reload').mockImplementation(() => {});
let switches: unknown[];
let stopListening: () => void;

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  localStorage.clear();
  // A new factory means empty databases without having to close or delete those of the test
  // before.
  globalThis.indexedDB = new IDBFactory();
  reload.mockClear();
  switches = [];
  stopListening = on('qm-account-data-switched', (detail) => switches.push(detail));
});

afterEach(() => stopListening());

/** A page outside the desktop host, freshly loaded. */
async function loadPage() {
  // Stores and the page's owner live in module state. Without the reset, the imports below would
  // return the modules of the previous page, with the records they have already read.
  vi.resetModules();
  const { kvStore } = await import('../kvStore');
  const { notesStore } = await import('../notes/notesStore');
  const root = notesStore.getDefaultNotesFolder();
  return {
    ...(await import('./accountData')),
    ...(await import('./owner')),
    kvStore,
    // Writes the same words to both kinds of storage, a key and a note, so that a hand-over that
    // forgets one of them shows up in `seen`.
    async work(words: string) {
      kvStore.setItem('qm_highlights', words);
      await notesStore.createNote(root, 'Easter', '', words);
    },
    // The value of the key comes first, then the text of each note: `['old', 'old']` is untouched
    // work, and `[null]` means neither key nor note is left.
    async seen() {
      const paths = (await notesStore.listNotes(root)).map(({ fullPath }) => fullPath);
      return [kvStore.getItem('qm_highlights'), ...(await notesStore.readNotes(paths))];
    },
  };
}

test.each([
  ['qm_highlights', true],
  ['qm_kv_sync_queue', true],
  ['qm_session_panels', true],
  ['QuillMeridian-reading', true],
  ['qm_auth_session', false],
  ['qm_dock_on', false],
  [`qm_kv_seeded:${ANNA}`, false],
  ['theme', false],
])('%s goes with the account: %s', (key, goes) => {
  expect(isAccountDataKey(key)).toBe(goes);
});

test('the first account claims an empty device without a reload', async () => {
  const page = await loadPage();
  expect((await page.reconcileAccountData(' ')).reason).toBe('no account');
  // Both calls start together, yet the queue runs them in turn: the first claims the device, and
  // the second finds its owner already on record. The capitals and the leading space also show
  // that addresses are normalised first.
  const results = [' Anna@Example.org', ANNA].map(page.reconcileAccountData);
  expect((await Promise.all(results)).map(({ action }) => action)).toEqual(['claimed', 'none']);
  expect(switches).toEqual([{ owner: ANNA, from: null }]);
  // Owning the data is not being signed in: the second value stays false until a session for the
  // same address is stored.
  expect([page.getDataOwner(), page.ownedBySignedIn()]).toEqual([ANNA, false]);
  page.kvStore.setJSON('qm_auth_session', { email: 'ANNA@example.org' });
  expect(page.ownedBySignedIn()).toBe(true);
  expect(reload).not.toHaveBeenCalled();
});

// Markers decide whose unowned data it is. With one for each account, the earlier date wins, so
// the data counts as ANNA's and is put away before BEN gets the device. Two undated notes markers
// give no order, and the request is blocked.
test.each([
  ['no markers', {}, { action: 'claimed' }],
  ['its own marker', { [`qm_notes_seeded:${BEN}`]: '1' }, { action: 'claimed' }],
  [
    'an earlier marker of another account',
    { [`qm_kv_seeded:${BEN}`]: '2026-02-01', [`qm_kv_seeded:${ANNA}`]: '2026-01-01' },
    { action: 'switched', from: ANNA },
  ],
  [
    'two notes markers',
    { [`qm_notes_seeded:${BEN}`]: '1', [`qm_notes_seeded:${ANNA}`]: '1' },
    { action: 'blocked', reason: expect.stringContaining('more than one account') },
  ],
])('an account meets data without an owner and with %s', async (_, markers, expected) => {
  const page = await loadPage();
  await page.work('old');
  page.kvStore.setItems(Object.entries(markers));
  expect(await page.reconcileAccountData(BEN)).toMatchObject(expected);
  const isPutAway = expected.action === 'switched';
  // Read through a new page, since the old one may hold records in memory that are no longer
  // stored.
  expect(await (await loadPage()).seen()).toEqual(isPutAway ? [null] : ['old', 'old']);
  // A claim of data that was already there emits no event, unlike the claim of an empty device in
  // the test above.
  expect(switches).toEqual(isPutAway ? [{ owner: BEN, from: ANNA }] : []);
});

test('each account finds its own work again, whatever pages wrote in between', async () => {
  let page = await loadPage();
  await page.reconcileAccountData(ANNA);
  await page.work('of Anna');
  expect(await page.releaseAccountData()).toEqual({ changed: true, owner: ANNA });
  // The page is outdated since the release. If this write got through, it would turn up in the
  // next account's data or in place of ANNA's own highlights.
  page.kvStore.setItem('qm_highlights', 'too late');

  page = await loadPage();
  page.kvStore.setItem('qm_highlights', 'while signed out');
  // With no owner to release, nothing moves and the text stays where it is.
  expect(await page.releaseAccountData()).toEqual({ changed: false });
  await page.reconcileAccountData(BEN);
  page = await loadPage();
  // What was written while signed out does not pass to BEN.
  expect(await page.seen()).toEqual([null]);
  await page.work('of Ben');

  const switched = { action: 'switched', changed: true, from: BEN };
  expect(await page.reconcileAccountData(ANNA)).toEqual(switched);
  expect(await (await loadPage()).seen()).toEqual(['of Anna', 'of Anna']);
  // The release, BEN's arrival over the signed-out text, and the return to ANNA. The claim of the
  // empty device at the start needs no reload.
  expect(reload).toHaveBeenCalledTimes(3);
});

test('a deleted account is wiped from the device, and its stash, but no other', async () => {
  const deleteAs = async (email: string) => {
    const page = await loadPage();
    localStorage.setItem('qm_auth_session', JSON.stringify({ email, token: 't' }));
    vi.stubGlobal('fetch', async () => Response.json({ ok: true }));
    const { deleteAccount } = await import('./deleteAccount');
    expect(await deleteAccount(false)).toBeNull();
    vi.unstubAllGlobals();
    return page;
  };
  const first = await loadPage();
  await first.reconcileAccountData(ANNA);
  await first.work('of Anna');
  await first.reconcileAccountData(BEN);
  const ben = await loadPage();
  await ben.work('of Ben');

  // Anna was let in to a device that holds Ben's data.
  await deleteAs(ANNA);
  // Only ANNA's stash may go here: the data on view belongs to BEN, whatever account the session
  // names.
  const still = await loadPage();
  expect(await still.seen()).toEqual(['of Ben', 'of Ben']);
  await still.reconcileAccountData(ANNA);
  // Her stash would have brought back 'of Anna'; nothing is restored, so it is gone.
  expect(await (await loadPage()).seen()).toEqual([null]);

  await (await loadPage()).reconcileAccountData(BEN);
  await deleteAs(BEN);
  // Tries again with a new page each time until the key and the note have both disappeared.
  await vi.waitFor(async () => expect(await (await loadPage()).seen()).toEqual([null]));
});

test.each([
  [409, { congregation: true, detail: 'You administer.' }, 'You administer.'],
  [409, { congregation: true }, 'This account administers a congregation.'],
  [409, { detail: 'Busy.' }, new Error('Busy.')],
  [500, null, new Error('Deletion failed. Please try again or contact support.')],
])('a refused deletion (%s, %o) removes nothing', async (status, body, outcome) => {
  const page = await loadPage();
  await page.reconcileAccountData(ANNA);
  await page.work('of Anna');
  localStorage.setItem('qm_auth_session', JSON.stringify({ email: ANNA, token: 't' }));
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(body), { status }));
  const { deleteAccount } = await import('./deleteAccount');
  // A refusal over a congregation resolves with a text, while others reject. Catching the error
  // turns both into a value that one comparison can check.
  const result = await deleteAccount(false).catch((error: Error) => error);
  vi.unstubAllGlobals();
  expect(result).toEqual(outcome);
  // Asked of the same page on purpose: a refusal leaves it in use, with its data in place.
  expect(await page.seen()).toEqual(['of Anna', 'of Anna']);
});
