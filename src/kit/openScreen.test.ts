/*
 * Checks which window events a request to open a screen raises, with what details and in what
 * order. One helper records the events while the request runs, and the expected lists are
 * complete, so an extra event from those listened to fails a test as well. The last two tests are
 * about types and matter to the type check rather than at run time.
 */
import { emit, on, type PageEvent } from '@contract/events';
import { expect, expectTypeOf, onTestFinished, test, vi } from 'vitest';
import { openScreen, setAskingTab, type Where } from './openScreen';
import type { ScreenEntry } from './screenEntry';
import type { ScreenProps } from './screenProps';

/** The events that a request raises, in their order. */
function raisedBy(open: () => void, ...events: PageEvent[]): unknown[] {
  // The list is returned right after `open()`, so it holds only what is delivered during that
  // call. The listeners go when the test finishes, or they would pile up over the rows of a table.
  const raised: unknown[] = [];
  for (const event of events)
    onTestFinished(on(event, (detail) => void raised.push([event, detail])));
  open();
  return raised;
}

const OPENING: PageEvent[] = [
  'qm-open-from-tab',
  'qm-navigate-module',
  'qm-open-in-quadrant',
  'openScripture',
];

// `NOTES` has no event of its own for another pane, so 'otherPane' ends in the general one,
// without the `minIndex` that keeps 'besideFirst' out of the first pane.
test.each<[Where, PageEvent, object]>([
  ['here', 'qm-open-from-tab', { tabId: 't1' }],
  ['beside', 'qm-open-from-tab', { tabId: 't1', beside: { staysInView: false } }],
  ['alongside', 'qm-open-from-tab', { tabId: 't1', beside: { staysInView: true } }],
  ['besideFirst', 'qm-open-in-quadrant', { minIndex: 1 }],
  ['otherPane', 'qm-open-in-quadrant', {}],
])('%s raises %s', (where, event, detail) => {
  setAskingTab('t1');
  // The asking tab is kept in the module between calls. Left set, it would make the next test's
  // 'here' raise `qm-open-from-tab`.
  onTestFinished(() => setAskingTab(undefined));
  const data = { openNotePath: 'a.md' };
  expect(raisedBy(() => openScreen('NOTES', data, where), ...OPENING)).toEqual([
    [event, { module: 'NOTES', data, ...detail }],
  ]);
});

test('without a screen that asks, another one opens in place of the one in front', () => {
  expect(raisedBy(() => openScreen('NOTES'), ...OPENING)).toEqual([
    ['qm-navigate-module', { module: 'NOTES', data: undefined }],
  ]);
});

test('a new tab is asked for anew each time', () => {
  // The clock stands at 5, which makes the `_ts` taken from `Date.now()` predictable.
  vi.useFakeTimers({ now: 5 });
  onTestFinished(() => void vi.useRealTimers());
  const open = () => openScreen('LIBRARY', { openBookId: 1 }, 'newTab');
  const data = { openBookId: 1, _alwaysNew: true, _ts: 5 };
  expect(raisedBy(open, ...OPENING)).toEqual([
    ['qm-open-in-quadrant', { module: 'LIBRARY', data }],
  ]);
});

test('what a screen is handed by another name reaches it before it opens, and once', () => {
  const open = () => openScreen('HEBREW LEXICON', { strongs: 'H430' });
  // The word travels in the first event and is taken out of the data, which leaves `{}` for the
  // screen.
  expect(raisedBy(open, 'quillmeridian:openHebrewLemma', ...OPENING)).toEqual([
    ['quillmeridian:openHebrewLemma', { strongs: 'H430' }],
    ['qm-navigate-module', { module: 'HEBREW LEXICON', data: {} }],
  ]);
});

// The type check runs the rest; nothing in it is called.

test('opening a screen with a wrong key or field does not compile', () => {
  expectTypeOf(() => {
    openScreen('NOTES', { openNotePath: 'a.md', _ts: 1 });
    // @ts-expect-error No such screen.
    openScreen('NOTE');
    // @ts-expect-error A field of another screen.
    openScreen('NOTES', { openNotePath: 'a.md', openBookId: '1' });
    // @ts-expect-error This screen has no fields.
    openScreen('CREDITS', { book: 'John' });
    // @ts-expect-error A value of the wrong type.
    openScreen('BIBLE TEXTS', { book: 43 }, 'beside');
    // @ts-expect-error The way back is checked too.
    openScreen('NOTES', { _returnContext: { moduleKey: 'DEBATES', navigationData: { pn: 1 } } });
    // @ts-expect-error A key of an earlier version is for stored data only.
    emit('qm-reopen-module', { module: 'MORPH SEARCH' });
  }).toBeFunction();
});

test('a screen names only its own fields, and must check their values', () => {
  type Received = NonNullable<ScreenProps<'NOTES'>['navigationData']>;
  expectTypeOf<Received['openNotePath']>().toBeUnknown();
  expectTypeOf<Received>().not.toHaveProperty('openBookId');
  // A one-field tuple stands for a list of transient fields that names a field of another screen.
  expectTypeOf<['openBookId']>().not.toExtend<ScreenEntry<'NOTES'>['transientFields']>();
});
