import { wordsOfId } from '@core/text/capitalize';
import { newRecordId } from '@/utils/ids';
import { createSyncedCollection } from '../syncedCollection';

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

export const newMyStudyId = () => newRecordId('', 6);

/** A class of the Curriculum Studio is also found among the Bible classes. */
export const isOfCategory = ({ category, curriculumType }: MyStudyItem, wanted: string) =>
  category === wanted || (wanted === 'bibleclass' && Boolean(curriculumType));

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
