import { emit } from '@contract/events';
import { askToConfirm } from '@/kit/askToConfirm';
import { withUndo } from '@/kit/withUndo';
import { nameOfCopy } from '@/shared/documents/studyDocuments';
import { versionsDeletedWith } from '@/shared/documents/versions';
import { resolveConflict } from '@/store/conflicts';
import {
  eachMyStudyItem,
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  newMyStudyId,
  putMyStudyItem,
  removeMyStudyItem,
} from '@/store/study/myStudy';
import { timeOf } from '@/utils/dates';
import {
  classOn,
  idOf,
  type Origin,
  type OriginName,
  type StudioState,
} from '../studio/studioState';
import { localDate } from './curriculumLabels';

export const SCREEN = 'Curriculum Studio';
const COPY_TOLD_MS = 10_000;

/** A class or course that was saved from the studio. */
export type Curriculum = MyStudyItem;

/** The latest saved first, as in My Study. */
export function listCurricula(): Curriculum[] {
  const curricula = [...eachMyStudyItem()].filter(isCurriculum);
  return curricula.sort((a, b) => timeOf(b.updatedAt) - timeOf(a.updatedAt));
}

/** In My Study a text may be written under "Curricula", and a class be put under "Notes". */
function isCurriculum({ category, curriculumType, body }: MyStudyItem): boolean {
  return Boolean(curriculumType) || (category === 'curriculum' && body.startsWith('{'));
}

export interface NewCurriculum {
  title: string;
  type: string | null;
  /** Without the type. */
  body: object;
  tags: string[];
  lessonCount?: number;
}

/**
 * Saves work in the class that it was opened from. A new title may belong to other classes, which are named
 * by their dates then. Null when it did not reach the store.
 */
export function storeCurriculum(
  { title, type, body, tags, ...more }: NewCurriculum,
  page: OriginName,
  state: StudioState,
): MyStudyItem | null {
  const origin = state[page];
  const now = new Date().toISOString();
  const text = JSON.stringify({ type, ...body });
  const saved = { ...more, category: 'curriculum' as const, title, tags, curriculumType: type };
  const namesakes = listCurricula().filter((it) => it.title === title && it.id !== origin?.id);
  const own = (origin && classOf(origin)) ?? namesakes.find((item) => item.body === text);
  const isRenamed = !own || isNewName(title, own, origin);
  if (isRenamed && !namesakes.every((item) => keepUnderOtherName(item, localDate(item.createdAt))))
    return null;
  const name = isRenamed ? title : own.title;
  if (own) return saveIn({ ...own, ...saved, title: name }, text, origin?.body ?? text);
  // A class that was deleted meanwhile comes back as itself, as with "Undo".
  const id = idOf(page, state) ?? newMyStudyId();
  return put({ ...saved, id, body: text, createdAt: now, updatedAt: now });
}

/** The list may name a class by its date, and its page not. */
const isNewName = (title: string, saved: MyStudyItem, origin?: Origin) =>
  title !== saved.title && title !== origin?.title;

/** The class that a page was opened from, where that has another name now. */
export function renamedClass(page: OriginName, state: StudioState): MyStudyItem | null {
  const origin = state[page];
  const saved = origin ? classOf(origin) : null;
  return saved && isNewName(classOn(page, state).title, saved, origin) ? saved : null;
}

/** Another device may have written in the class since `base` was opened here. */
function saveIn(item: MyStudyItem, text: string, base: string): MyStudyItem | null {
  const { value, aside } = resolveConflict(MY_STUDY_PREFIX, {
    mine: item.body,
    theirs: text,
    base,
  });
  const areKept = aside.every((body) => keepCopy(item, body));
  const updatedAt = new Date().toISOString();
  return areKept ? put({ ...item, body: value ?? text, updatedAt }) : null;
}

/** What was saved here goes on in a copy where another device's text has taken its place. */
export function classOf({ id, body, copyId = '' }: Origin): MyStudyItem | null {
  const now = getMyStudyItem(id);
  return now?.body === body ? now : (getMyStudyItem(copyId) ?? now);
}

function keepCopy(item: MyStudyItem, body: string): boolean {
  return keepUnderOtherName({ ...item, id: newMyStudyId(), body });
}

/** Which the user is told. */
function keepUnderOtherName(item: MyStudyItem, what?: string): boolean {
  const title = nameOfCopy(item.title, what);
  if (!put({ ...item, title })) return false;
  tell(`The other class is kept as “${title}”.`);
  return true;
}

export const tell = (message: string) => emit('qm-link-toast', { message, ms: COPY_TOLD_MS });

function put(item: MyStudyItem): MyStudyItem | null {
  const stored = putMyStudyItem(item);
  return stored?.body === item.body ? stored : null;
}

export async function deleteCurriculum(id: string): Promise<void> {
  const title = getMyStudyItem(id)?.title ?? '';
  const versions = versionsDeletedWith(MY_STUDY_PREFIX + id, title);
  const question = `Delete this curriculum? It is “${title}”. ${versions}`.trim();
  if (await askToConfirm(SCREEN, question))
    withUndo('Curriculum deleted', () => removeMyStudyItem(id));
}
