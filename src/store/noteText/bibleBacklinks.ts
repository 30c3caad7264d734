import { emit, on } from '@contract/events';
import type { BacklinkChange, BibleBacklinkIndex } from '@contract/notes';
import { parseJSON } from '@/utils/parseJSON';
import { getDataOwner } from '../account/owner';
import { kvStore } from '../kvStore';
import { onKeysChanged } from '../storedValue';

export const BIBLE_BACKLINKS_KEY = 'qm_bible_backlinks';
const OWNER_KEY = 'qm_bible_backlinks_owner';
const STAMPS_KEY = 'qm_bible_backlinks_stamps';

/** By path, the time and size that a note had when it was read. One without is read again. */
export type Stamps = Record<string, string>;

let parsed: { text: string | null; index?: BibleBacklinkIndex } = { text: null };

/** An index that was made for another account is never shown. */
export function readBibleBacklinks(): BibleBacklinkIndex {
  if (isOwn()) return storedIndex() ?? {};
  emit('qm-bible-backlinks-outdated');
  return {};
}

export function subscribeBibleBacklinks(listener: () => void): () => void {
  const stops = [
    on('qm-bible-backlinks-changed', listener),
    onKeysChanged((key) => key.startsWith(BIBLE_BACKLINKS_KEY), listener),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

/** Stamps vouch only for the index that they were saved with. */
export function readStamps(): Stamps {
  return (isOwn() && storedIndex() && kvStore.getJSON<Stamps | null>(STAMPS_KEY, null)) || {};
}

/** The index of thousands of notes is megabytes long, so the page goes on while it is written. */
export async function saveBibleBacklinks(
  index: BibleBacklinkIndex,
  change: BacklinkChange,
  stamps: Stamps = {},
): Promise<void> {
  const text = JSON.stringify(index);
  const values = Object.entries({
    [BIBLE_BACKLINKS_KEY]: text,
    [STAMPS_KEY]: JSON.stringify(stamps),
    [OWNER_KEY]: getDataOwner() ?? '',
  });
  await kvStore.updateInBackground(() => values);
  parsed = { text, index };
  emit('qm-bible-backlinks-changed', { index, ...change });
}

function isOwn(): boolean {
  const owner = kvStore.getItem(OWNER_KEY);
  return owner === null || owner === (getDataOwner() ?? '');
}

/** Every turn of a chapter asks, so a text is parsed once. */
function storedIndex(): BibleBacklinkIndex | undefined {
  const text = kvStore.getItem(BIBLE_BACKLINKS_KEY);
  if (text !== parsed.text) parsed = { text, index: parseJSON(text) as BibleBacklinkIndex };
  return parsed.index;
}
