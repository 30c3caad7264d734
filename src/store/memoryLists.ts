/** The lists that the user learns by heart. The Bible adds to one; Scripture Memory opens it. */
import { emit } from '@contract/events';
import { verseToLearn } from '@core/bible/verseMarkup';
import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { recordsWith, withFields } from './fields';
import { kvStore } from './kvStore';
import { storedValue } from './storedValue';

export interface MemoryVerse {
  /** "John 3:16" */
  ref: string;
  text: string;
  /** A version's id in upper case; KJV where it is missing. */
  version?: string;
}

export interface MemoryList {
  title: string;
  icon: string;
  category: string;
  /** Absent on the built-in lists. */
  isCustom?: boolean;
  verses: MemoryVerse[];
  description: string;
}

/** Which list Scripture Memory is to open, and at which verse. */
export interface MemoryListRequest {
  list: string;
  ref?: string;
  version?: string;
}

/** The list that the Bible adds to. */
export const FROM_BIBLE = 'custom-from-bible';
const EMPTY_LIST = {
  title: 'From the Bible',
  icon: '📖',
  category: 'My Lists',
  isCustom: true,
  verses: [],
  description: '',
};

/** The user's own, by id. */
export const memoryLists = storedValue('quillmeridian_memorization_custom_lists', {
  fallback: {},
  normalize: (all: Record<string, MemoryList>) =>
    Object.fromEntries(Object.entries(all).map(([id, list]) => [id, withAllFields(list)])),
});

/** Stays on this device. */
const REQUEST_KEY = 'qm_memory_open_list';

function withAllFields(stored: MemoryList): MemoryList {
  const empty = { title: '', icon: '', category: '', description: '', verses: [] };
  const list = withFields(stored, empty);
  const verses = recordsWith(list.verses, { ref: '', text: '' });
  // Earlier versions kept the marks of the Bible's text.
  return { ...list, verses: verses.map((it) => ({ ...it, text: verseToLearn(it.ref, it.text) })) };
}

export const readMemoryLists = memoryLists.get;

/** Also asks for the list to be opened at the verse. False when there is nothing to learn. */
export function addVerseToMemory({ ref, text, version }: MemoryVerse): boolean {
  const verse = {
    ref: ref.trim(),
    text: verseToLearn(ref, text),
    version: versionOf({ version }),
  };
  if (!verse.ref || !verse.text) return false;

  const changed = memoryLists.update((all) => {
    const list = { ...EMPTY_LIST, ...all[FROM_BIBLE] };
    const learned = versesIn(list);
    const verses = learned.some((it) => isSameVerse(it, verse)) ? learned : [...learned, verse];
    const description = `${verses.length} ${verses.length === 1 ? 'verse' : 'verses'} added from the Bible`;
    return { ...all, [FROM_BIBLE]: { ...list, verses, description } };
  });
  if (!versesIn(changed[FROM_BIBLE]).some((it) => isSameVerse(it, verse))) return false;
  request({ list: FROM_BIBLE, ref: verse.ref, version: verse.version });
  return true;
}

export function requestMemoryList(list: string): boolean {
  if (!list) return false;
  request({ list });
  return true;
}

/** A request can be taken once. */
export function takeMemoryListRequest(): MemoryListRequest | undefined {
  const text = kvStore.getItem(REQUEST_KEY);
  if (text === null) return undefined;
  kvStore.removeItem(REQUEST_KEY);
  const asked = parseJSON(text);
  if (asked === undefined) return { list: text };
  return isPlainObject(asked) && typeof asked.list === 'string' && asked.list
    ? { ...asked, list: asked.list }
    : undefined;
}

/** The first verse when the request names none of the list. */
export function memoryVerseIndex(
  list: Pick<MemoryList, 'verses'>,
  { ref, version }: Pick<MemoryListRequest, 'ref' | 'version'>,
): number {
  const index = versesIn(list).findIndex(
    (verse) => verse.ref === ref && (!version || versionOf(verse) === version.toUpperCase()),
  );
  return Math.max(0, index);
}

function request(asked: MemoryListRequest): void {
  kvStore.setJSON(REQUEST_KEY, asked);
  emit('qm-memory-added', { list: asked.list, ref: asked.ref });
}

export function versesIn(list: Pick<MemoryList, 'verses'> | undefined): MemoryVerse[] {
  return Array.isArray(list?.verses) ? list.verses.filter(isPlainObject) : [];
}

function isSameVerse(one: MemoryVerse, other: MemoryVerse): boolean {
  return one.ref === other.ref && versionOf(one) === versionOf(other);
}

export function versionOf({ version }: Pick<MemoryVerse, 'version'>): string {
  return String(version || 'KJV').toUpperCase();
}
