import { isPlainObject } from '@core/isPlainObject';
import { wordsOfId } from '@core/text/capitalize';
import { parseJSON } from '@/utils/parseJSON';
import { kvStore } from '../kvStore';
import { createSyncedCollection } from '../syncedCollection';
import { readVersions, VERSIONS_PREFIX } from './earlierVersions';

/** A document of My Study, or something saved there from another screen. */
export interface MyStudyItem {
  id: string;
  category: 'sermon' | 'bibleclass' | 'notes' | 'curriculum' | 'versestudy' | SavedCategory;
  title: string;
  body: string;
  tags: string[];
  createdAt: string;
  updatedAt: string;

  question?: string;
  answer?: string;
  sources?: PlainSource[];
  ref?: string;
  scope?: string;

  word?: { strong?: string; lemma?: string; lang: 'greek' | 'hebrew' };
  /** How the Word Study tab looked. */
  tab?: { view: string; panes?: unknown[] };

  debate?: { debateId: string | number; sessionIndex: number; sessionTitle?: string };

  /** Each screen adds the fields of its own documents. */
  [field: string]: unknown;
}

export type SavedCategory = 'qmbot' | 'wordstudy' | 'debate';

export type PlainSource = Record<string, string | number | boolean>;

export const {
  list: listMyStudy,
  each: eachMyStudyItem,
  get: getMyStudyItem,
  put: putMyStudyItem,
  putMany: putMyStudyItems,
  updateLater: updateMyStudyLater,
  prefix: MY_STUDY_PREFIX,
  remove: removeMyStudyItem,
  subscribe: subscribeMyStudy,
} = createSyncedCollection<MyStudyItem>('quillmeridian_my_study:', {
  normalize: withTexts,
});

export function hasEarlierVersions(id: string): boolean {
  return kvStore.getItem(VERSIONS_PREFIX + id) !== null;
}

const DAY_MS = 86_400_000;

/** Of documents whose deletion nobody takes back any more. */
export function dropVersionsOfDeleted(): void {
  const isGone = (key: string) => {
    const document = MY_STUDY_PREFIX + key.slice(VERSIONS_PREFIX.length);
    const { deletedAt = '' } = kvStore.getJSON<{ deletedAt?: string } | null>(document, null) ?? {};
    return Date.now() - Date.parse(deletedAt) > DAY_MS;
  };
  const keys = kvStore.keys().filter((key) => key.startsWith(VERSIONS_PREFIX) && isGone(key));
  kvStore.setItems(keys.map((key) => [key, null]));
}

/** All that the earlier versions hold, with much beside it. */
export function earlierWords(id: string): string {
  return kvStore.getItem(VERSIONS_PREFIX + id)?.replace(/\\+[n"]?/g, ' ') ?? '';
}

/**
 * What the document held before it was written over, the latest first: each as a document of its own,
 * which is yet to be stored.
 */
export function earlierVersions(id: string): MyStudyItem[] {
  const versions = readVersions(kvStore.getItem(VERSIONS_PREFIX + id)).flatMap(
    ([version, record]) => {
      const item = parseJSON(record);
      if (!isPlainObject(item)) return [];
      // Start Writing goes on with the document that has its mark.
      const own = { ...item, id: `${id}-${version}`, fromWriting: undefined };
      return withTexts(own as unknown as MyStudyItem);
    },
  );
  // A backup adds its own at the end.
  return versions.sort((a, b) => Date.parse(b.updatedAt) - Date.parse(a.updatedAt) || 0);
}

/** A record of a backup or of another device may hold anything, and every screen searches these. */
export function withTexts<Item extends Partial<MyStudyItem>>(item: Item) {
  const { title, body, tags, category, curriculumType } = item;
  // Classes once had the names that the code has for their type and their age.
  const isId = (tag: string) => tag === curriculumType || (curriculumType && tag === 'youngAdult');
  const readable = (tag: string) => (isId(tag) ? wordsOfId(tag) : tag);
  return {
    ...item,
    ...(category !== undefined && { category: toText(category) }),
    title: toText(title),
    body: toText(body),
    tags: Array.isArray(tags) ? tags.map(toText).filter(Boolean).map(readable) : [],
  };
}

function toText(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}
