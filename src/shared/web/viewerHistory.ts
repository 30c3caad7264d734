import { isWebAddress } from '@core/text/addressToUrl';
import { recordsWith } from '@/store/fields';
import { storedValue } from '@/store/storedValue';

export interface WebHistoryEntry {
  url: string;
  title: string;
  /** ISO time of the last visit. */
  at: string;
}

const MOST_ENTRIES = 1000;
const LONGEST_TITLE = 300;

/** The newest first, each address once. It stays on this device. */
export const viewerHistory = storedValue('qm_webviewer_history', {
  fallback: [],
  normalize: (entries: WebHistoryEntry[]) => recordsWith(entries, { url: '', title: '', at: '' }),
  event: 'qm-webviewer-history',
});

export const getViewerHistory = viewerHistory.get;

export function addViewerHistory(url: string, title = ''): void {
  if (!isWebAddress(url)) return;
  const at = new Date().toISOString();
  viewerHistory.update((entries) => {
    // A page that did not load this time has none.
    const known = title || entries.find((entry) => entry.url === url)?.title || '';
    const visit = { url, title: known.slice(0, LONGEST_TITLE), at };
    return [visit, ...without(entries, url)].slice(0, MOST_ENTRIES);
  });
}

/** A page's title may come long after its address. */
export function updateHistoryTitle(url: string, title: string): void {
  const newest = getViewerHistory().find((entry) => entry.url === url);
  const cut = title.slice(0, LONGEST_TITLE);
  if (!cut || !newest || newest.title === cut) return;
  viewerHistory.update((entries) => {
    const first = entries.find((entry) => entry.url === url);
    return entries.map((entry) => (entry === first ? { ...entry, title: cut } : entry));
  });
}

export function removeFromHistory(url: string): void {
  viewerHistory.update((entries) => without(entries, url));
}

export function clearViewerHistory(): void {
  viewerHistory.set([]);
}

function without(entries: WebHistoryEntry[], url: string): WebHistoryEntry[] {
  return entries.filter((entry) => entry.url !== url);
}
