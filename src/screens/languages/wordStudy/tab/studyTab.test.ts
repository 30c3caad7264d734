/*
 * Plays the part of the two views and of the user against a study tab, with nothing rendered, and
 * reads the outcome from its state and its history. Calls to `wordShown`, `searchChanged` and
 * `scrolled` stand for what a view reports, and `userActed` for a press. Their order matters: a
 * different word or search reported after a press opens an entry of its own, while one without a
 * press changes the current entry. Time matters as well, so each test moves a fake clock by hand.
 */
import { newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { MorphSearchState } from '../search/searchState';
import { entryName, serializeHistory, type WordStudyHistory } from './history';
import { createStudyTab, tabData } from './studyTab';

const AGAPE = { strong: 'G26', lemma: 'ἀγάπη', lang: 'greek' } as const;
const LOGOS = { strong: 'G3056', lemma: 'λόγος', lang: 'greek' } as const;
const HESED = { strong: 'H2617', lemma: 'חֶסֶד', lang: 'hebrew' } as const;

/**
 * One lemma is enough here: it gives the entry its name, as in 'ἀγαπάω · Search', and so tells two
 * searches apart.
 */
const searchFor = (lemma: string): MorphSearchState => ({
  mode: 'guided',
  guided: {
    g: {
      ...newGuidedSearch('word', 'greek-nt'),
      words: [{ lemma: { kind: 'lemma', value: lemma }, feats: {}, use: null, role: null }],
    },
  },
});

beforeEach(() => {
  // The fake clock drives `Date.now()` as well as `setTimeout`, so one advance moves both the age
  // of a press and the pause before a search is filed.
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

type Tab = ReturnType<typeof createStudyTab>;

const names = (tab: Tab) => tab.get().history.entries.map(entryName);
const current = (tab: Tab) => names(tab)[tab.get().history.index];

/** The user presses something in the tab, and a moment passes. */
function act(tab: Tab): void {
  // Two seconds outlast the 300 ms search pause, so a waiting search is filed before the press.
  // The 10 ms afterwards stay far below the 1500 ms within which a press and the step that follows
  // count as one act.
  vi.advanceTimersByTime(2000);
  tab.userActed();
  vi.advanceTimersByTime(10);
}

/**
 * Leaves the tab on the last of four entries, index 3. The closing second lets the search be filed
 * into the entry that `openSearch` left pending, so it fills that entry and adds none.
 */
function studyThreeWordsAndASearch(): Tab {
  const tab = createStudyTab({ ...AGAPE });
  tab.wordShown(AGAPE);
  for (const word of [LOGOS, HESED]) {
    act(tab);
    tab.studyWord(word);
    tab.wordShown(word);
  }
  act(tab);
  tab.openSearch({ strong: 'G25' });
  tab.searchChanged(searchFor('ἀγαπάω'));
  vi.advanceTimersByTime(1000);
  return tab;
}

test('after a restart the tab stands where it stood, with the same way back and forward', () => {
  const tab = studyThreeWordsAndASearch();
  tab.step(-1);
  tab.step(-1);
  expect(current(tab)).toBe('λόγος · Word');

  // The round trip through JSON proves that the kept data is plain enough to be stored as text.
  const stored = JSON.parse(JSON.stringify(tabData(tab.get())));
  const reopened = createStudyTab(stored);
  expect(reopened.get().word).toEqual(LOGOS);
  expect(names(reopened)).toEqual([
    'ἀγάπη · Word',
    'λόγος · Word',
    'חֶסֶד · Word',
    'ἀγαπάω · Search',
  ]);
  // A reopened word entry is pending until the view reports its word. The step of 2 then leads
  // from index 1 to index 3.
  reopened.wordShown(LOGOS);
  reopened.step(2);
  expect(current(reopened)).toBe('ἀγαπάω · Search');
  expect(reopened.get().searchRequest.morph?.guided?.g?.words[0]?.lemma?.value).toBe('ἀγαπάω');
});

test('a search that was gone back to is not replaced by the request that once opened the tab', () => {
  const tab = createStudyTab({ view: 'search', search: { strong: 'G25' }, _ts: 1 });
  tab.searchChanged(searchFor('λόγος'));
  vi.advanceTimersByTime(1000);
  // Once the entry holds a `morph`, `tabData` sets the request to null, so a restart begins from
  // the search itself and not from G25.
  expect(tabData(tab.get())).toMatchObject({ view: 'search', search: null, strong: null });
});

test('a request for a new search leaves the last one in the history', () => {
  const tab = createStudyTab({ view: 'search', search: { strong: 'G3056' }, _ts: 1 });
  tab.searchChanged(searchFor('λόγος'));
  // No pause has passed, yet λόγος is kept: opening a search first files the waiting one into the
  // entry being left.
  tab.answer({ view: 'search', search: {}, _ts: 2 });
  const { searchRequest, made } = tab.get();
  expect([searchRequest.morph, made.search]).toEqual([{ mode: 'guided' }, 2]);
  tab.searchChanged({ mode: 'guided' });
  tab.step(-1);
  expect(current(tab)).toBe('λόγος · Search');
});

test('what a view fills in belongs to the entry, and what the user reaches in it is a new one', () => {
  const tab = createStudyTab({ strong: 'G26' });
  // The entry still waits for G26, so a report of another word leaves it alone. The next report
  // has the same number and fills in the lemma; after that the entry is settled, and without a
  // press a different word replaces it.
  tab.wordShown(LOGOS);
  expect(names(tab)).toEqual(['G26 · Word']);
  tab.wordShown(AGAPE);
  expect(names(tab)).toEqual(['ἀγάπη · Word']);
  tab.wordShown(LOGOS);
  expect(names(tab)).toEqual(['λόγος · Word']);

  act(tab);
  tab.scrolled(900);
  tab.wordShown(HESED);
  expect(names(tab)).toEqual(['λόγος · Word', 'חֶסֶד · Word']);
});

test('an entry keeps the scroll and the pane it had when the user pressed the link out of it', () => {
  const tab = createStudyTab({ ...AGAPE });
  tab.wordShown(AGAPE);
  tab.scrolled(640);
  tab.panes.word.open('english', { book: 'John', chapter: 3, verse: 16 }, AGAPE);
  // The press records the open pane, and `studyWord` 10 ms later puts it back into the entry being
  // left, although the drawer is empty by then.
  act(tab);
  // The press outside closes the drawer before the click opens the word.
  tab.panes.word.closeAll();
  tab.studyWord(LOGOS);
  expect(tab.get().panes.word).toEqual([]);
  tab.wordShown(LOGOS);
  vi.advanceTimersByTime(5000);
  tab.step(-1);
  expect(tab.get().panes.word).toMatchObject([{ kind: 'english', ref: { book: 'John' } }]);
  expect(tab.get().scrollTo).toEqual({ offset: 640 });
});

test('Back leaves a search that has only just begun, and one that has just changed', () => {
  const tab = createStudyTab({ ...AGAPE });
  tab.wordShown(AGAPE);
  act(tab);
  tab.switchTo('search');
  tab.searchChanged({});
  // This press is no older than the entry, so only the pending mark makes the empty search fill
  // that entry instead of adding a third.
  tab.userActed();
  tab.step(-1);
  expect([current(tab), names(tab).length]).toEqual(['ἀγάπη · Word', 2]);

  tab.step(1);
  tab.searchChanged(searchFor('λόγος'));
  act(tab);
  tab.searchChanged(searchFor('θεός'));
  // θεός is still within its pause. The step files it as index 2 before counting back, and so
  // lands on λόγος at index 1.
  tab.step(-1);
  expect(current(tab)).toBe('λόγος · Search');
});

test('a request is answered once, and the one that opened the tab never again', () => {
  const tab = createStudyTab({ ...AGAPE, _ts: 1 });
  tab.answer({ ...AGAPE, _ts: 1 });
  expect(names(tab)).toHaveLength(1);
  const request = { ...LOGOS, view: 'word', _ts: 2 };
  tab.answer(request);
  // A copy counts as the same request, because `_ts` is compared and not the object.
  tab.answer({ ...request });
  expect(names(tab)).toEqual(['ἀγάπη · Word', 'λόγος · Word']);
});

test('a word that is asked for again comes back from behind the list of an English one', () => {
  const tab = createStudyTab({ ...AGAPE, _ts: 1 });
  tab.wordShown(AGAPE);
  tab.switchTo('english');
  // The English list lies over the view without an entry of its own, so showing the same word
  // again only takes the list away.
  tab.answer({ ...AGAPE, _ts: 2 });
  expect(tab.get().english.isOn).toBe(false);
  expect(names(tab)).toEqual(['ἀγάπη · Word']);
});

test('a saved study brings its panes into a tab that is open already', () => {
  const saved = createStudyTab({ ...LOGOS });
  saved.panes.word.open('english', { book: 'John', chapter: 1, verse: 1 }, LOGOS);
  const tab = createStudyTab({ ...AGAPE, _ts: 1 });
  tab.answer({ ...LOGOS, panes: { word: saved.get().panes.word }, _ts: 2 });
  expect(tab.get().panes.word).toMatchObject([{ kind: 'english', ref: { book: 'John' } }]);
  tab.answer({ ...HESED, _ts: 3 });
  expect(tab.get().panes.word).toEqual([]);
});

test('the history has fifty entries, and is cut at its far end when its text grows too long', () => {
  const tab = createStudyTab({ strong: 'G1' });
  for (let number = 2; number <= 51; number++) tab.studyWord({ strong: `G${number}` });
  expect(names(tab)).toHaveLength(50);
  expect(names(tab)[0]).toBe('G2 · Word');

  // The leading digit tells which entries survive the cut.
  const long = (at: number): WordStudyHistory['entries'][number] => {
    return { view: 'word', word: { lemma: `${at}${'x'.repeat(25_000)}` } };
  };
  const entries = [0, 1, 2, 3].map(long);
  const saved = (index: number) => {
    const history = serializeHistory({ entries, index });
    return [history?.entries.map(({ word }) => word?.lemma?.charAt(0)).join(''), history?.index];
  };
  // Entries 0 and 1 are dropped, so index 3 becomes 1. With index 0 the cut falls on the other
  // end, and the index stays.
  expect(saved(3)).toEqual(['23', 1]);
  expect(saved(0)).toEqual(['01', 0]);
});
