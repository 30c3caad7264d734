/*
 * Drives a verse tab through its calls and compares four things: the verse, the verses behind and
 * ahead, and the span asked for. What the tab tells others is caught from two events, and the
 * shared verse history is emptied before each test.
 */
import { on } from '@contract/events';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { beforeEach, expect, test } from 'vitest';
import { verseHistory } from '@/scripture/verseHistory';
import { refLabel } from '@/scripture/verseRef';
import { createVerseTab } from './verseTab';

let reports: unknown[];
let notices: string[];
// Registered once for all tests. The handlers look up the variables when they run, so they fill
// the fresh lists made before each test.
on('qm-tab-nav-update', ({ data }) => reports.push(refLabel(data)));
on('qm-link-toast', ({ message }) => notices.push(message));

beforeEach(() => {
  reports = [];
  notices = [];
  verseHistory.clear();
});

function open(asked: object) {
  const tab = createVerseTab('tab');
  tab.follow(asked);
  const now = () => {
    const { verse, back, forward, span } = tab.state.get();
    // Only the verse numbers are kept: '17' is one verse, '' is none.
    const labels = [back, forward].map((verses) => verses.map((it) => it.verse).join());
    return [verse && refLabel(verse), ...labels, span && formatScriptureRef(span)];
  };
  return { ...tab, now };
}

// A chapter alone opens at its first verse, with the whole chapter as the span. An empty request
// leaves the tab without a verse and reports nothing.
test.each([
  [{}, [null, '', '', null]],
  [{ book: 'Rom', chapter: 6, verse: 3 }, ['Romans 6:3', '', '', null]],
  [{ verseRef: 'john 3:16-18' }, ['John 3:16', '', '', 'John 3:16-18']],
  [{ verseRef: 'John 3' }, ['John 3:1', '', '', 'John 3']],
  [{ book: 'John', chapter: 3 }, ['John 3:1', '', '', 'John 3']],
])('opened with %o', (asked, state) => {
  expect(open(asked).now()).toEqual(state);
  expect(reports).toEqual(state[0] ? [state[0]] : []);
});

test.each([
  ['eph 2.8', 'Ephesians 2:8'],
  ['Jn 3 16', 'John 3:16'],
  ['Prov 31:10ff', 'Proverbs 31:10'],
  ['Gen 12:1-13:4', 'Genesis 12:1'],
  ['Matthew 5–7', 'Matthew 5:1'],
  ['Hb 4:12', 'Hebrews 4:12'],
  ['Jude 3', 'Jude 1:3'],
])('"%s" is read as the search reads it', (typed, verse) => {
  const tab = open({});
  expect(tab.study(typed)).toBe(true);
  expect(tab.now()[0]).toBe(verse);
});

test('Back and Forward go through the verses, and an old report changes nothing', () => {
  const tab = open({ verseRef: 'John 3:16' });
  tab.moveTo({ book: 'John', chapter: 3, verse: 17 });
  tab.goBack();
  // This repeats the verse the tab is already at. If it counted as a new move, 17 would no longer
  // be ahead.
  tab.follow({ book: 'John', chapter: 3, verse: 16 });
  expect(tab.now()).toEqual(['John 3:16', '', '17', null]);
  tab.goForward();
  expect(tab.now()).toEqual(['John 3:17', '16', '', null]);
  expect(verseHistory.getAll().map(refLabel)).toEqual(['John 3:17', 'John 3:16']);
});

test('a chapter alone does not move the tab, whose verse is reported again', () => {
  const tab = open({ verseRef: 'John 3:16' });
  tab.follow({ book: 'Acts', chapter: 2 });
  expect(tab.now()[0]).toBe('John 3:16');
  expect(reports).toEqual(['John 3:16', 'John 3:16']);
});

test('what a request asks to see alone is shown until the user chooses again', () => {
  const tab = open({ verseRef: 'John 3:16', show: 'library' });
  expect(tab.state.get().filters).toEqual(['library']);
  tab.state.set({ filters: ['all'] });
  tab.follow({ book: 'John', chapter: 3, verse: 17 });
  expect(tab.state.get().filters).toEqual(['all']);
});

// John 3 ends before verse 99, and “constructor” is a name that plain objects inherit, so a lookup
// of books by name must not take it for one.
test.each(['room 12', 'John 3:99', 'constructor 1:1'])('"%s" is told, and not studied', (typed) => {
  const tab = open({ verseRef: 'John 3:16' });
  expect(tab.study(typed)).toBe(false);
  expect(tab.now()[0]).toBe('John 3:16');
  expect(notices).toHaveLength(1);
  expect(verseHistory.getAll()).toHaveLength(1);
});
