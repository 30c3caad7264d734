// @vitest-environment jsdom
import { STORED_KEYS } from '@contract/storedKeys';
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from '../kvStore';
import { putMyStudyItem } from '../study/myStudy';
import { addRecords } from './records';

const [OLD, NEW] = ['2026-01-01T00:00:00.000Z', '2026-02-02T00:00:00.000Z'];
const record = (id: string, text: string, updatedAt = OLD) => ({ id, title: text, updatedAt });

// `void` drops the return value, because Vitest would take a function returned from this hook for
// a cleanup.
beforeEach(() => void kvStore.clearAll());

/**
 * Reads the value after the first restore, then restores the same text again and expects no
 * counts, so each test that calls this also proves that a repeated restore adds nothing. With null
 * for `mine` the store stays as it is.
 */
async function restored(key: string, mine: unknown, theirs: unknown): Promise<unknown> {
  if (mine !== null) kvStore.setJSON(key, mine);
  await addRecords([[key, JSON.stringify(theirs)]]);
  const value = kvStore.getJSON(key, null);
  expect(await addRecords([[key, JSON.stringify(theirs)]])).toEqual({});
  return value;
}

test.each([
  ['qm_highlights', (all: object[]) => ({ enabled: true, scopes: { 'bible:John:3': all } })],
  ['qm_margin_notes', (all: object[]) => ({ 'John:3': all })],
  ['quillmeridian_illustrations', (all: object[]) => all],
  ['qm_unfinished_worksheets', (all: object[]) => all],
])(
  'of %s what is missing is added, and the newer version of each record holds',
  async (key, of) => {
    // `a` is newer here, `b` is newer in the backup, `c` is only here and `d` only there, so four
    // titles must remain.
    const mine = of([record('a', 'written since', NEW), record('b', 'older'), record('c', 'mine')]);
    const theirs = of([
      record('a', 'as it was'),
      record('b', 'newer', NEW),
      record('d', 'deleted'),
    ]);
    // Picks the titles out of the text, since the lists sit at a different depth under each key;
    // sorting them leaves the order of the records open.
    const texts = JSON.stringify(await restored(key, mine, theirs)).match(/(?<="title":")[^"]+/g);
    expect(texts?.sort()).toEqual(['deleted', 'mine', 'newer', 'written since']);
  },
);

// The cases come from the table of stored keys, so another account row with an `indexKey` is
// tested without a change here.
test.each(
  Object.entries(STORED_KEYS.account).flatMap(([name, row]) => ('indexKey' in row ? [name] : [])),
)('a record of %s comes back after its deletion, and never replaces a newer one', async (name) => {
  const key = `${name}a`;
  const doc = { title: 'old', blocks: [{ id: 'b', html: 'old' }] };
  const old = { ...record('a', 'old'), doc };
  const tombstone = { id: 'a', deleted: true, deletedAt: NEW };
  // The tombstone has the later date, yet the record returns: something absent here is replaced
  // without comparing dates.
  expect(await restored(key, tombstone, old)).toEqual(old);
  const now = { ...record('a', 'new', NEW), doc: { ...doc, blocks: [] } };
  // The newer version has no blocks, and block `b` of the older one must not be added to it: a
  // record counts as one whole.
  expect(await restored(key, now, old)).toEqual(now);
  // A deletion in the backup deletes nothing here.
  expect(await restored(key, now, tombstone)).toEqual(now);
  expect(await restored(key, old, now)).toEqual(now);
  expect(kvStore.pendingSyncKeys()).toContain(key);
});

test('of two sermons in progress the one here stays, and the other becomes a document', async () => {
  const [blank, faith, hope] = ['', 'Faith', 'Hope'].map((sermonTitle) => ({ sermonTitle }));
  // A sermon without words gives way, and no document is made of it; the single document expected
  // below comes from the next restore.
  expect(await restored('qm_sermon_draft', blank, hope)).toEqual(hope);
  expect(await restored('qm_sermon_draft', faith, hope)).toEqual(faith);
  const documents = kvStore.keys().filter((key) => key.startsWith('quillmeridian_my_study:'));
  expect(documents.map((key) => JSON.parse(kvStore.getItem(key) ?? ''))).toMatchObject([
    { title: 'Hope (from a backup)', sermonData: hope },
  ]);
});

test.each([
  ['Grace', 'My Study has its beginning'],
  ['', 'neither has a title yet'],
])('a sermon called "%s" comes back whole where %s', async (sermonTitle) => {
  const begun = { sermonTitle, introduction: 'Hear.' };
  const document = { ...record('a', sermonTitle), body: '', tags: [], createdAt: OLD };
  // My Study has this sermon without its conclusion, so the backup's longer version must not pass
  // for one that is already there.
  putMyStudyItem({ ...document, category: 'sermon', sermonData: begun });
  const here = { sermonTitle: '', introduction: 'Begun since.' };
  const written = { ...begun, conclusion: 'The work of three weeks.' };
  expect(await restored('qm_sermon_draft', here, written)).toEqual(here);
  const texts = kvStore.keys().map((key) => kvStore.getItem(key) ?? '');
  // Exactly one text has the conclusion, although `restored` has brought the backup in twice by
  // now.
  expect(texts.filter((text) => text.includes('three weeks'))).toHaveLength(1);
  // What is written in the restored one stays, whatever is restored later.
  const copy = kvStore.keys().find((key) => kvStore.getItem(key)?.includes('three weeks')) ?? '';
  const edited = { ...kvStore.getJSON(copy, {}), sermonData: { ...begun, conclusion: 'Shorter.' } };
  kvStore.setJSON(copy, edited);
  // Null leaves `here` as the sermon in progress, so the same backup meets a copy whose conclusion
  // has since been rewritten.
  await restored('qm_sermon_draft', null, written);
  expect(kvStore.getJSON(copy, null)).toEqual(edited);
});

test('a file that may hold anything brings in only what is the user’s, and sound', async () => {
  const html = '<b>bold</b><img src="x" onerror="alert(1)">';
  // Some entries fail by their key, `qm_tags` because its value is no string, and
  // `qm_margin_notes` because 5 is no map. `qm_highlights` loses only its `odd` scope and keeps
  // the rest.
  await addRecords([
    ['qm_auth_session', '{"email":"x"}'],
    ['qm_data_owner', 'x'],
    ['qm_notes_folder_path', '/etc'],
    ['qm_webviewer_policy', '{}'],
    ['qm_kv_sync_queue', '["x"]'],
    ['qm_study_pictures_differing', '{"yard.png":"Tablet"}'],
    ['qm_study_sheet_a', '{"id":"a"}'],
    ['Theme', 'dark'],
    ['qm_highlights', '{"scopes":{"bible:John:3":[{"id":"a"}],"odd":5}}'],
    ['qm_margin_notes', '5'],
    ['qm_study_sheet:a', JSON.stringify({ id: 'a', items: [{ id: 'i', html }] })],
    ['qm_library_notes', JSON.stringify({ '1::2::3': [{ id: 'n', text: html }] })],
    ['qm_tags', 7],
  ]);
  // What the sync stores for itself is left out, so that only the user's records are compared.
  const kept = kvStore.keys().filter((key) => !/^qm_(sync_base|kv_)/.test(key));
  expect(kept.sort()).toEqual(['qm_highlights', 'qm_library_notes', 'qm_study_sheet:a']);
  expect(kvStore.getItem('qm_highlights')).toBe('{"scopes":{"bible:John:3":[{"id":"a"}]}}');
  // The markup stands once under `html` and once under `text`, which are cleaned by different
  // sanitizers.
  for (const key of kept) expect(kvStore.getItem(key)).not.toContain('alert');
});

test('what an earlier backup holds of a long map beside it is counted once', async () => {
  const [a, b, c] = ['a', 'b', 'c'].map((id) => ({ id, text: id }));
  // The long map counts 2, for `a` and `b`. The first entry beside it adds 2 - 1 = 1, as `a` is in
  // its base too, and the second adds 1 - 1 = 0, as `b` was only changed. That makes 3.
  const counts = await addRecords([
    ['qm_library_notes', JSON.stringify({ '1::2::3': [a], '1::2::4': [b] })],
    ['qm_library_notes:1::2::3', JSON.stringify({ now: [a, c], base: [a] })],
    ['qm_library_notes:1::2::4', JSON.stringify({ now: [{ ...b, bv: 'x' }], base: [b] })],
  ]);
  expect(counts).toEqual({ 'library notes': 3 });
});
