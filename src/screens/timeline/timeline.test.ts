/*
 * Tests how the timeline reads references and years, filters and searches events, merges layers
 * and pairs world events with biblical ones, along with the two stores that keep the user's
 * changes. The store tests save through the stores' own functions, and write to kvStore directly
 * where data has to look as if it came from elsewhere. Several expected ids and counts rest on the
 * built-in events, so a change to that list can change them too.
 */
import { TIMELINE_LAYERS_FILE, type TimelineLayerEntry } from '@contract/timeline';
import { beforeEach, expect, test } from 'vitest';
import {
  createCustomTimeline,
  customTimelines,
  deleteCustomTimeline,
  deleteTimelineEntry,
  saveTimelineEntry,
} from '@/store/customTimelines';
import { eventEdits, resetEventEdit, saveEventEdit } from '@/store/eventEdits';
import { kvStore } from '@/store/kvStore';
import { undoable } from '@/store/undoable';
import { fromDraft, toDraft } from './EventTextFields';
import { ALL, filterTimelineEvents, searchTimelineEvents, timelinePeople } from './filterEvents';
import { mergeLayers, searchEntries } from './layers/layers';
import { parseTimelineRef } from './parseTimelineRef';
import { TIMELINE_EVENTS } from './timelineEvents';
import { compareYears } from './world/compareYears';
import {
  centuryLabel,
  centuryStart,
  eventYearNumber,
  groupByCentury,
  inOrderOfTime,
} from './years';

// The stores keep their data in kvStore, which outlives a single test. Without this an edit or a
// custom timeline would leak into the next test.
beforeEach(() => kvStore.clearAll());

/**
 * A set of texts that has passed through the draft form and back. The store tests spread it and
 * change a field at a time.
 */
const texts = fromDraft(toDraft({ title: 'Pentecost', year: 'AD 33' }));
const idsOf = (records: { id: string }[]) => records.map(({ id }) => id);

// A range gives its start. Jude, Philemon and 2 John have one chapter, so a lone number is a
// verse: "Phlm 9-10" is chapter 1, verse 9. With a colon the first number stays the chapter, as in
// "3 John 1:9".
test.each([
  ['Gen 1-2', 'Genesis', 1, null],
  ['1 Cor 11:23-26', '1 Corinthians', 11, 23],
  ['2 Sam 7', '2 Samuel', 7, null],
  ['James 1:1', 'James', 1, 1],
  ['Exo 3', 'Exodus', 3, null],
  ['Jude 17', 'Jude', 1, 17],
  ['Phlm 9-10', 'Philemon', 1, 9],
  ['2 John 7', '2 John', 1, 7],
  ['3 John 1:9', '3 John', 1, 9],
  ['Enoch 3:1', 'Enoch', 3, 1],
])('"%s" is a place in %s', (text, book, chapter, verse) => {
  expect(parseTimelineRef(text)).toEqual({ book, chapter, verse });
});

// A reference needs a name, a space and a number: "Genesis" lacks the number, and "3:16" has no
// space before its digits.
test.each(['', 'Genesis', '3:16', undefined])('"%s" is no reference', (text) => {
  expect(parseTimelineRef(text)).toBeNull();
});

// With BC the number next to it counts, so "605-586 BC" is -586. "5 March 1832" passes over the 5,
// since without AD or BC a number of three digits or more comes first. A century gives its
// earliest year: the 8th BC is 100 * -8 = -800.
test.each([
  ['~4000 BC', -4000, '4000–3901 BC'],
  ['605-586 BC', -586, '600–501 BC'],
  ['~5 BC', -5, '100–1 BC'],
  ['AD 48-64', 48, 'AD 1–99'],
  ['AD 1950', 1950, 'AD 1900–1999'],
  ['5 March 1832', 1832, 'AD 1800–1899'],
  ['Spring 2, 33 AD', 33, 'AD 1–99'],
  ['8th century BC', -800, '800–701 BC'],
  ['5th c. BC', -500, '500–401 BC'],
  ['5th cent. BC', -500, '500–401 BC'],
  ['late 5th-century BC', -500, '500–401 BC'],
  ['c. 1,446 B.C.', -1446, '1500–1401 BC'],
  ['A.D. 70', 70, 'AD 1–99'],
])('"%s" is the year %i, in %s', (text, year, century) => {
  expect(eventYearNumber(text)).toBe(year);
  // Rounding goes down, not towards zero: -5 falls in the century that starts at -100, and 33 in
  // the one at 0, whose label begins with AD 1.
  expect(centuryLabel(centuryStart(year))).toBe(century);
});

test('entries stand in the order of time, and one without a year behind the one before it', () => {
  // "The same spring" takes over -1090 from the entry before it, and the stable sort then keeps
  // the two together.
  const years = ['about 1090 BC', 'The same spring', 'AD 30', 'about 1110 BC', '1150 BC'];
  expect(inOrderOfTime(years.map((year) => ({ year }))).map(({ year }) => year)).toEqual([
    '1150 BC',
    'about 1110 BC',
    'about 1090 BC',
    'The same spring',
    'AD 30',
  ]);
});

test('the filters work together', () => {
  // The three filters are era, person and feast, in that order. ALL switches one off.
  const shown = (...filters: [string, string, string]) =>
    idsOf(filterTimelineEvents({}, ...filters));
  expect(shown('jesus', ALL, 'Passover')).toEqual([
    'e_triumphal_entry',
    'e_last_supper',
    'e_cross',
  ]);
  expect(shown(ALL, 'Paul', ALL)).toHaveLength(16);
  expect(shown(ALL, ALL, 'Tabernacles')).toEqual([]);
  expect(timelinePeople()).toHaveLength(36);
});

test('the search reads the events as the user has changed them', () => {
  // The edits are read anew at each call, so the same query can be repeated after every change.
  const find = (query: string) =>
    searchTimelineEvents(filterTimelineEvents(eventEdits.get(), ALL, ALL, ALL), query);
  expect(find('  CALL of abraham ')).toEqual(['e3']);
  // The four hits are as many as the era earlyChurch has events. The spaced form must find at
  // least these.
  expect(find('earlychurch')).toHaveLength(4);
  expect(find('Early Church')).toEqual(expect.arrayContaining(find('earlychurch')));
  // A blank query finds nothing, not everything.
  expect(find(' ')).toEqual([]);

  // The new texts go in as typed, those they replace as read.
  saveEventEdit('e3', {
    typed: { title: 'Abram leaves Haran', userNotes: 'zikkurat' },
    read: { title: 'Call of Abraham', userNotes: '' },
  });
  expect(Object.keys(eventEdits.get().e3 ?? {})).toEqual(['title', 'userNotes']);
  expect([find('call of abraham'), find('abram leaves'), find('zikkurat')]).toEqual([
    [],
    ['e3'],
    ['e3'],
  ]);
  // Kept before the reset, to compare with what the undo brings back.
  const edits = eventEdits.get();
  // The reset runs at once, and what comes back is the function that undoes it.
  const bringBack = undoable(() => resetEventEdit('e3'));
  expect(find('call of abraham')).toEqual(['e3']);
  // The event's key has to go altogether: an empty object left under e3 would fail here.
  expect(eventEdits.get()).toEqual({});
  bringBack();
  expect(eventEdits.get()).toEqual(edits);
});

test('an odd edit from elsewhere leaves the event its own texts', () => {
  // Each field is judged by itself: the title, year and refs are of the wrong type and give way to
  // the event's own, while the summary is a string and stays.
  const odd = { title: { a: 1 }, year: null, refs: 5, summary: 'Mine' };
  kvStore.setJSON(eventEdits.key, { e1: odd });
  const [first] = filterTimelineEvents(eventEdits.get(), ALL, ALL, ALL);
  expect(first).toMatchObject({ title: 'Creation', refs: ['Gen 1-2'], summary: 'Mine' });
  // Nothing is checked afterwards: the reset only has to get through such data without throwing.
  resetEventEdit('e1');
});

test('an entry is added to what another device has sent meanwhile', () => {
  const id = createCustomTimeline('Acts', '');
  const timeline = { id, title: 'Acts' };
  const elsewhere = { id: 'ct_1700000000000', title: 'Kings', description: '', entries: [] };
  // The list changes behind the back of whoever holds the timeline, so saving has to start from
  // what is stored now, or Kings would be lost.
  kvStore.setJSON(customTimelines.key, [...customTimelines.get(), elsewhere]);
  saveTimelineEntry(timeline, { typed: texts, read: {} });
  saveTimelineEntry(timeline, { typed: { ...texts, title: 'Stephen' }, read: {} });
  const [acts, kings] = customTimelines.get();
  expect(kings).toEqual(elsewhere);
  expect(acts?.entries.map(({ title }) => title)).toEqual(['Pentecost', 'Stephen']);
  // Two entries saved one right after the other still need ids of their own.
  expect(new Set(idsOf(acts?.entries ?? [])).size).toBe(2);

  const [first] = acts?.entries ?? [];
  if (!first) throw new Error('there is no entry');
  // Deletes and at once undoes it, so the entry must be back in its old place.
  undoable(() => deleteTimelineEntry(id, first.id))();
  expect(customTimelines.get()[0]?.entries).toEqual(acts?.entries);
  deleteTimelineEntry(id, first.id);
  const edit = { typed: { ...texts, title: 'The Spirit comes' }, read: {} };
  // The id belongs to an entry that is gone by now. The text isn't dropped but added at the end,
  // behind Stephen.
  saveTimelineEntry(timeline, edit, first.id);
  expect(customTimelines.get()[0]?.entries.map(({ title }) => title)).toEqual([
    'Stephen',
    'The Spirit comes',
  ]);
  deleteCustomTimeline(id);
  // The whole timeline is gone, so saving makes it again from its title, behind Kings, with this
  // one entry.
  saveTimelineEntry(timeline, edit, first.id);
  expect(customTimelines.get()[1]).toMatchObject({ title: 'Acts', entries: [edit.typed] });
});

// A comma parts only where a book follows: the one in "13:2,4" stays, the one before "1 Cor"
// parts. Semicolons don't part, and empty pieces are dropped.
test.each([
  ['Gen 3, ,Isa 40:3; John 1,', ['Gen 3', 'Isa 40:3; John 1']],
  ['Acts 13:2,4; 14:26, 1 Cor 1:1', ['Acts 13:2,4; 14:26', '1 Cor 1:1']],
])('the references "%s" are parted by commas, before a book', (typed, refs) => {
  expect(fromDraft({ ...toDraft({}), refs: typed }).refs).toEqual(refs);
});

test('references that an earlier version has parted can be changed', () => {
  // "Acts 13:2, 4; 14:26" is stored here as two pieces, cut at a comma inside the reference.
  const parted = { ...texts, id: 'ce_1', refs: ['Acts 13:2', '4; 14:26', 'Gal 1:1'] };
  const timeline = { id: 'ct_1', title: 'Acts', description: '', entries: [parted] };
  kvStore.setJSON(customTimelines.key, [timeline]);
  kvStore.setJSON(eventEdits.key, { e1: { refs: parted.refs } });
  const whole = ['Acts 13:2, 4; 14:26', 'Gal 1:1'];
  // The texts read have the reference whole, unlike the stored ones. The change must be saved in
  // spite of that difference, in both stores.
  const edit = { typed: { refs: ['Gal 1:1'] }, read: { refs: whole } };
  saveTimelineEntry(timeline, edit, parted.id);
  saveEventEdit('e1', edit);
  expect(customTimelines.get()[0]?.entries[0]?.refs).toEqual(['Gal 1:1']);
  expect(eventEdits.get().e1?.refs).toEqual(['Gal 1:1']);
});

test('events of one year share a row, wherever an edit has put them', () => {
  const world = { id: 'w', category: 'battles', year: 70, yearLabel: 'AD 70', title: 'x' } as const;
  const rowOf = (year: number, edits = {}) =>
    compareYears([world], edits).find((row) => row.year === year);
  expect(rowOf(70)).toMatchObject({ world: [world], biblical: [{ id: 'e_temple_destroyed' }] });
  // The world event keeps the row of the year 70 alive, with nothing left beside it.
  expect(rowOf(70, { e_temple_destroyed: { year: 'AD 71' } })?.biblical).toEqual([]);
  // An event whose year can't be read gets no row, so equal numbers show that each built-in event
  // has a readable one.
  expect(compareYears([], {}).flatMap(({ biblical }) => biblical)).toHaveLength(
    TIMELINE_EVENTS.length,
  );
});

test('what is known by its century stands beside no single year', () => {
  // The year is the same as that of a biblical event on purpose: rows are told apart by label, not
  // by number.
  const aeneid = { id: 'w', category: 'books', year: -586, yearLabel: '6th century BC' } as const;
  const rows = compareYears([{ ...aeneid, title: 'x' }], {});
  expect(rows.filter(({ year }) => year === -586)).toMatchObject([
    { label: '6th century BC', world: [{ id: 'w' }], biblical: [] },
    { label: '586 BC', world: [] },
  ]);
});

test('layers are merged in the order of their list, and searched with the user’s changes', () => {
  // Holds just the fields these tests need, hence the cast.
  const entry = (id: string, year: number, more = {}) =>
    ({
      id,
      year,
      title: id,
      summary: '',
      yearLabel: '',
      cites: [],
      ...more,
    }) as unknown as TimelineLayerEntry;
  const layers = ['a', 'b', 'c'].map((id) => ({
    id,
    label: id,
    file: TIMELINE_LAYERS_FILE,
    count: 1,
  }));
  const entries = {
    a: [entry('a1', 30), entry('a2', -1, { people: ['Moses'] })],
    b: [entry('b1', 30, { disputed: { claim: '', views: [] } })],
    c: [entry('c1', 1)],
  };
  const edits = { b1: { title: '', summary: '', userNotes: 'like MOSES' } };
  // Picked as b, a but shown as a, b: a1 and b1 share the year 30, and the list of layers decides
  // between them. Layer c isn't picked, so c1 stays out.
  const shown = mergeLayers(layers, ['b', 'a'], entries, edits);
  expect(idsOf(shown)).toEqual(['a2', 'a1', 'b1']);
  // An emptied title counts as a change and doesn't fall back to the entry's own.
  expect(shown[2]).toMatchObject({ title: '', edited: true });
  expect(groupByCentury(shown).map(({ label }) => label)).toEqual(['100–1 BC', 'AD 1–99']);
  // One is found by its people, the other by the user's notes, whatever the case.
  expect(idsOf(searchEntries(shown, ' moses', false))).toEqual(['a2', 'b1']);
  // The last argument keeps only disputed entries, and here an empty query lets all of those
  // through.
  expect(idsOf(searchEntries(shown, '', true))).toEqual(['b1']);
});
