/** The words that a merge or a failed save could not leave in their place. */

import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import { resolveConflict, writeRecords } from '../conflicts';
import type { Entry } from '../createKvStore';
import { kvStore } from '../kvStore';
import { lostWords } from '../lostWords';
import { bringDraftsBack } from '../notes/drafts';
import { onKeysChanged } from '../storedValue';
import { putMyStudyItem } from '../study/myStudy';
import { htmlToText } from '../study/plainText';
import { syncRuleFor } from '../syncRules';
import { recordName } from './recordName';

const PREFIX = 'qm_set_aside:';

export interface SetAside {
  /** Its key in the store. */
  id: string;
  /** What it belongs to: "Margin notes, John 3". */
  about: string;
  /** Epoch milliseconds; undefined where an older version has not kept it. */
  time?: number;
  /** The words, in paragraphs. */
  text: string;
}

/** The latest first. What an older version set aside and nobody misses is left out. */
export function listSetAside(): SetAside[] {
  return kvStore
    .keys()
    .filter((key) => key.startsWith(PREFIX))
    .map(readSetAside)
    .filter(({ text }) => text !== '')
    .sort((a, b) => (b.time ?? 0) - (a.time ?? 0));
}

export function subscribeSetAside(listener: () => void): () => void {
  return onKeysChanged((key) => key.startsWith(PREFIX), listener);
}

function readSetAside(id: string): SetAside {
  const { key, stamp } = partsOf(id);
  const stored = kvStore.getItem(id) ?? '';
  const lost = syncRuleFor(key)?.hasNoWords ? [] : lostWords(stored, kvStore.getItem(key));
  const text = htmlToText([...new Set(lost)].join('\n\n')) || (lost.length > 0 ? 'A picture' : '');
  return { id, about: recordName(key, stored), time: timeOf(stamp), text };
}

/** "qm_set_aside:qm_tags:m1-0" is about "qm_tags", and carries the time in base 36. */
function partsOf(id: string): { key: string; stamp: string } {
  const end = id.lastIndexOf(':');
  return { key: id.slice(PREFIX.length, end), stamp: id.slice(end + 1) };
}

function timeOf(stamp: string): number | undefined {
  const [, digits = ''] = /^([0-9a-z]{8})(?:-[0-9a-z]+)?$/.exec(stamp) ?? [];
  return digits ? Number.parseInt(digits, 36) : undefined;
}

/**
 * Puts the words back where their writer finds them: into their record, into a copy of it, or else
 * into a document of My Study. Says where; null when they could not be stored: then they stay set aside.
 */
export function bringBack({ id, about, text }: SetAside): string | null {
  const { key } = partsOf(id);
  if (key === 'qm_note_drafts' && bringDraftsBack(parseJSON(kvStore.getItem(id)))) {
    kvStore.removeItem(id);
    return 'The words are back in their note. Open it to save them.';
  }
  const written = writeRecords(() => {
    const entries = asRecords(key, kvStore.getItem(id) ?? '');
    return entries.length > 0 ? [...entries, [id, null]] : [];
  });
  if (written.length > 0) return 'The words are back in their place, or in a copy beside it.';
  const now = new Date().toISOString();
  const title = `Brought back: ${about}`;
  const texts = { title, body: text, tags: [], createdAt: now, updatedAt: now };
  const document = { id: `aside-${textHash(id + text)}`, category: 'notes' as const, ...texts };
  if (putMyStudyItem(document)?.body !== text) return null;
  kvStore.removeItem(id);
  return `The words are in My Study: “${title}”.`;
}

/** For words that the user no longer wants. */
export function dismissSetAside({ id }: SetAside): void {
  kvStore.removeItem(id);
}

/** What to write to have the words in a record of their kind; nothing when that can't be. */
function asRecords(key: string, stored: string): Entry[] {
  const rule = syncRuleFor(key);
  const copies = rule?.keepLoser?.(stored, 'what was set aside') ?? [];
  if (!rule || copies.length > 0) return copies;
  const current = kvStore.getItem(key);
  const lost = lostWords(stored, current);
  const isLost = (value: unknown) =>
    typeof value === 'string' && lostWords(JSON.stringify(value)).some((it) => lost.includes(it));
  // As if both sides had come from a version without the words: what was deleted since stays so.
  const base = JSON.stringify(parseJSON(stored), (_, value) => (isLost(value) ? '' : value));
  const { value, aside } = resolveConflict(key, { mine: current, theirs: stored, base });
  return aside.length === 0 && parseJSON(stored) !== undefined ? [[key, value]] : [];
}
