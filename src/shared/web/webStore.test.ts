/*
 * Tests what the Web Viewer keeps in the store: its history, its preferences and its bookmarks.
 * Each test writes through the public functions and reads the result back through them, so the
 * form of the stored records stays free to change. All of them share one kvStore, which is emptied
 * before each test.
 */
import { on } from '@contract/events';
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import {
  addViewerHistory,
  getViewerHistory,
  removeFromHistory,
  updateHistoryTitle,
  viewerHistory,
} from './viewerHistory';
import { getViewerPrefs, setViewerPref } from './viewerPrefs';
import { findWebBookmark, listBookmarkFolders, saveWebBookmark } from './webBookmarks';

beforeEach(() => kvStore.clearAll());

/**
 * Leaves out the time of the visit, which differs from run to run.
 */
const visited = () => getViewerHistory().map(({ url, title }) => `${url} ${title}`);

// A second visit moves the address to the front instead of adding a row, and a file address is not
// recorded at all. Of the 400 letters given as a title, 300 are kept.
test('the history holds each address once, the newest first, and a thousand at most', () => {
  addViewerHistory('https://a.org', 'A');
  addViewerHistory('https://b.org');
  addViewerHistory('https://a.org', 'A again');
  addViewerHistory('file:///etc/passwd', 'No page');
  updateHistoryTitle('https://b.org', 'B'.repeat(400));
  expect(visited()).toEqual(['https://a.org A again', `https://b.org ${'B'.repeat(300)}`]);

  const entry = { title: '', at: '2024-01-01T00:00:00.000Z' };
  // Fills the list directly to its limit, which is quicker than a thousand visits.
  viewerHistory.set(
    Array.from({ length: 1000 }, (_, i) => ({ url: `https://${i}.org`, ...entry })),
  );
  addViewerHistory('https://new.org');
  removeFromHistory('https://0.org');
  expect([getViewerHistory().length, getViewerHistory()[0]?.url]).toEqual([999, 'https://new.org']);
});

// An empty title counts as unknown, not as a wish to clear the old one. History and bookmarks both
// follow this rule.
test('a page that did not load this time keeps the title that it had', () => {
  addViewerHistory('https://a.org', 'On grace');
  addViewerHistory('https://a.org', '');
  expect(visited()).toEqual(['https://a.org On grace']);
  saveWebBookmark({ url: 'https://a.org', title: 'On grace' });
  expect(saveWebBookmark({ url: 'https://a.org', title: '' }).title).toBe('On grace');
});

test('a title that is known already is not written again', () => {
  addViewerHistory('https://a.org', 'A');
  // Counts the change events, since a needless write would show up as one and make listeners work
  // for nothing.
  const changed = vi.fn();
  const stop = on('qm-webviewer-history', changed);
  updateHistoryTitle('https://a.org', 'A');
  // An address that is not in the history gets no entry by way of its title.
  updateHistoryTitle('https://other.org', 'Other');
  expect(changed).not.toHaveBeenCalled();
  updateHistoryTitle('https://a.org', 'New');
  expect(changed).toHaveBeenCalledOnce();
  stop();
});

// The stored name is checked when it is read: "gone" becomes "duckduckgo", while the valid choice
// beside it is kept. The link preference was never set and shows its default.
test('an unknown search engine gives way to the usual one', () => {
  setViewerPref('engine', 'gone');
  setViewerPref('trusted', true);
  expect(getViewerPrefs()).toEqual({
    openLinksInViewer: true,
    engine: 'duckduckgo',
    trusted: true,
  });
});

test('a bookmark saved again keeps what is not given anew', () => {
  const first = saveWebBookmark(
    { url: 'https://a.org' },
    { typed: { folder: 'Grace', tags: ['x'] }, read: {} },
  );
  const again = saveWebBookmark({ url: 'https://a.org', title: 'A' });
  expect(again).toMatchObject({ id: first.id, title: 'A', folder: 'Grace', tags: ['x'] });
  const filing = { folder: 'Grace', tags: ['x'] };
  // Here the empty values were typed, and they differ from what was read, so they do clear the
  // folder and the tags. Leaving the filing out, as in the save before, changes neither.
  saveWebBookmark({ url: 'https://a.org' }, { typed: { folder: '', tags: [] }, read: filing });
  expect(findWebBookmark('https://a.org')).toMatchObject({ folder: '', tags: [] });
  saveWebBookmark({ url: 'https://b.org' }, { typed: { folder: '1 John' }, read: {} });
  expect(listBookmarkFolders()).toEqual(['', '1 John']);
});
