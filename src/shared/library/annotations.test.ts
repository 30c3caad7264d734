// @vitest-environment jsdom
import { emit } from '@contract/events';
import { CATALOG_FILE } from '@contract/libraryCatalog';
import { beforeEach, expect, test, vi } from 'vitest';
import { reloadContentManifest } from '@/store/contentManifest';
import { kvStore } from '@/store/kvStore';
import {
  addParagraphNote,
  deleteParagraphNote,
  editParagraphNote,
  getAllParagraphNotes,
  listParagraphNotes,
} from '@/store/notes/paragraphNotes';
import { syncRuleFor } from '@/store/syncRules';
import { addBookmark, getAllBookmarks, getBookmarksForBook, removeBookmark } from './bookmarks';
import { libraryTags } from './libraryTags';
import { installLibraryMigration, migrateLibraryUserData } from './migrateUserData';
import { listOpenBooks, recordOpenBook } from './openBooks';

// The suites share one kvStore, so leftover notes, tags or open books would change the counts and
// orders that the later tests expect.
beforeEach(() => kvStore.clearAll());

/** What two devices hold after each has made its change to what is stored now. */
function syncTwoDevices(key: string, here: () => unknown, there: () => unknown) {
  // Both changes start from this same text. It is put back before the second one runs, so the
  // second device does not see what the first did, just as two offline devices would not.
  const base = kvStore.getItem(key) ?? '';
  const [mine = '', theirs = ''] = [here, there].map((change) => {
    kvStore.setItem(key, base);
    change();
    return kvStore.getItem(key) ?? '';
  });
  // The merge gets both results and the common base. With the base it can tell a deletion on one
  // side from an addition on the other. A key without a sync rule would end up as an empty text
  // here, and the expectations after it would fail.
  kvStore.setItem(key, syncRuleFor(key)?.merge(mine, theirs, base) ?? '');
}

test('two devices keep each other’s notes, edits and deletions', () => {
  const [gone, edited] = [addParagraphNote(1, 0, 0, 'gone'), addParagraphNote(1, 0, 1, 'old')];
  // The last argument is the text that the editor started from. Both devices pass 'old', so their
  // edits are in conflict and neither is simply newer.
  const edit = (text: string) => editParagraphNote(1, 0, 1, edited.id, text, 'old');
  syncTwoDevices(
    'qm_library_notes',
    () => [deleteParagraphNote(1, 0, 0, gone.id), edit('one text')],
    () => [addParagraphNote(1, 0, 0, 'new'), edit('another')],
  );
  const texts = Object.values(getAllParagraphNotes()).flatMap((notes) => notes.map((n) => n.text));
  // The conflicting edits end up joined in one note, the deleted note stays gone, and the note
  // added on the other device in that same paragraph survives. Sorting keeps the check independent
  // of the order of the places.
  expect(texts.sort()).toEqual(['another<br>one text', 'new']);
});

test('two devices keep each other’s bookmarks and hashtags', () => {
  const first = addBookmark(1, 0, 0);
  syncTwoDevices(
    'qm_library_bookmarks',
    () => removeBookmark(1, first?.id ?? ''),
    () => [addBookmark(1, 5, 0), addBookmark(1, 2, 0)],
  );
  // The bookmark in section 0 was removed on one device, and the other still held it in its copy.
  // The two new ones were added as 5, then 2, and are listed by place.
  expect(getBookmarksForBook(1).map(({ sectionIdx }) => sectionIdx)).toEqual([2, 5]);

  const tag = (name: string) => () => libraryTags.addTag(1, { tag: name, scope: 'book' });
  tag('a')();
  syncTwoDevices('qm_library_tags', tag('b'), tag('c'));
  expect(libraryTags.allTags().map((group) => group.tag)).toEqual(['a', 'b', 'c']);
});

test('a hashtag is one in any spelling, and stands once on the same words', () => {
  const place = { sectionIdx: 0, paraIdx: 0, quote: 'one  two three four five six' };
  // The first three spellings are one tag on the same words and count once; '#' alone has no name
  // and adds nothing. The sentence within the paragraph is another place, and book 2 adds one more
  // for its two spellings, which makes a count of 3 in 2 books. The name shown is the first
  // spelling, without its '#'.
  for (const tag of ['#Grace', 'grace', '##GRACE', '#']) libraryTags.addTag(1, { ...place, tag });
  libraryTags.addTag(1, { ...place, tag: 'grace', scope: 'sentence', quote: 'two three' });
  for (const tag of ['GRACE', 'grace']) libraryTags.addTag(2, { tag, scope: 'book' });
  expect(libraryTags.allTags()).toMatchObject([{ tag: 'Grace', count: 3, bookCount: 2 }]);
  // The double space in the quote is collapsed, and the sixth word gives way to the ellipsis.
  expect(libraryTags.getForBook(1)[0]?.snippet).toBe('one two three four five…');
});

test('an unreadable value is set aside before it is written over', () => {
  // JSON that breaks off in the middle, so parsing it fails.
  kvStore.setItem('qm_library_bookmarks', '{"1":[{"id":');
  // The spy has no implementation of its own, so the real markDamaged still runs.
  const markDamaged = vi.spyOn(kvStore, 'markDamaged');
  expect(getAllBookmarks()).toEqual({});
  addBookmark(2, 0, 0);
  expect(markDamaged.mock.calls.map(([key]) => key)).toContain('qm_library_bookmarks');
  expect(Object.keys(getAllBookmarks())).toEqual(['2']);
});

test('twelve books stay open; one that is only restored keeps its place', () => {
  // The thirteenth book pushes out book 1, which leaves 13 down to 2. Opening 5 again then moves
  // it to the front, while restoring 2 leaves it last.
  for (let id = 1; id <= 13; id++) recordOpenBook(id);
  recordOpenBook('5', 'Five');
  recordOpenBook(2, 'Two', { restore: true });
  expect(listOpenBooks().map(({ id }) => Number(id))).toEqual([
    5, 13, 12, 11, 10, 9, 8, 7, 6, 4, 3, 2,
  ]);
});

test('marks follow a new version at the start and after a pull; without its table they wait', async () => {
  const files: Record<string, unknown> = {
    [CATALOG_FILE]: [{ id: 1, title: 'One', xmlUrl: '/xml-v3/one.xml' }],
    '/data/migrations/index.json': { books: { one: [{ file: 'one.json' }] } },
  };
  vi.stubGlobal('fetch', async (address: string) => {
    // The manifest gives the book the version 'new', which differs from the 'old' that the marks
    // below carry. An address that is not in the record gets a 404, as the table one.json does at
    // first.
    const file = address.includes('manifest')
      ? { hashes: { '/xml-v3/one.xml': 'new' } }
      : files[address];
    return file ? Response.json(file) : new Response(null, { status: 404 });
  });
  await reloadContentManifest();
  addParagraphNote(1, 0, 1, 'Mine', { bv: 'old', pn: 1 });
  // The run takes place, but moves no note, because the index names a table that cannot be fetched
  // yet.
  expect(await migrateLibraryUserData()).toMatchObject({ ran: true, notes: 0 });

  const table = { from: 'old', to: 'new', pn: [[0, 3, 2, 2]], new: { all: [[[0, 2]], [[2, 3]]] } };
  // The stub looks the address up at each call, so the table can be fetched from here on.
  files['/data/migrations/one.json'] = table;
  installLibraryMigration();
  // Nothing is returned to wait for, so the result is polled. The note moves from section 0 to
  // section 1, and its pn from 1 to 3.
  await expect.poll(() => Object.keys(getAllParagraphNotes())).toEqual(['1::1::1']);
  expect(listParagraphNotes(1, 1, 1)).toMatchObject([{ bv: 'new', pn: 3, mig: { check: true } }]);

  addBookmark(1, 0, 0, { bv: 'old', pn: 0 });
  // This bookmark is added with the old version after the notes have moved. The event names its
  // key, as a pull from another device would, and that sets off its move from pn 0 to pn 2.
  emit('qm-kv-pulled', { keys: ['qm_library_bookmarks'] });
  await expect.poll(() => getBookmarksForBook(1)).toMatchObject([{ sectionIdx: 1, pn: 2 }]);
});
