import { emit } from '@contract/events';
import { isPlainObject } from '@core/isPlainObject';
import { fileNameOf } from '@core/text/fileName';
import { freeName } from '@core/text/freeName';
import { askToConfirm } from '@/kit/askToConfirm';
import { offerUndo } from '@/kit/offerUndo';
import { showAlert } from '@/kit/showAlert';
import { withUndo } from '@/kit/withUndo';
import { versionsDeletedWith } from '@/shared/documents/versions';
import { keepWork, workIsSaved } from '@/shared/documents/writtenOver';
import { resolveConflict, wordsOf } from '@/store/conflicts';
import { copyId } from '@/store/merges';
import type { CurriculumFile } from '@/store/study/curriculumFile';
import {
  eachMyStudyItem,
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
  removeMyStudyItem,
  subscribeMyStudy,
} from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import { DIFFICULTY_LEVELS, isAgeLevel } from '../characters/difficultyLevels';
import { type CourseLesson, type LessonId, withIds } from '../courses/courseLesson';
import { AGE_GROUPS } from '../courses/courseOptions';
import type { SocraticQuestions } from '../lessons/lesson';
import { saveOrTell } from '../saveOrTell';
import { CLASS_TYPES, findClassType, isClassTypeId, WEEKLY_COURSE } from '../studio/classTypes';
import {
  type Course,
  classOn,
  hasUnsaved,
  idOf,
  markSaved,
  ORIGINS,
  type Origin,
  type OriginName,
  originOn,
  type Studio,
  type StudioMode,
  type StudioState,
  type StudioWork,
  unsavedWork,
  type WrittenClass,
} from '../studio/studioState';
import { workOfClass } from '../studio/writtenClass';
import { type CurriculumBody, readCurriculumBody } from './curriculumBody';
import { localDate } from './curriculumLabels';

const SCREEN = 'Curriculum Studio';
const RANDOM_LETTERS = 6;
const COPY_TOLD_MS = 10_000;
const KEPT_IN_COPY = 'This class was changed elsewhere. Your text is kept in this copy.';

/** A class or course that was saved from the studio. */
export type Curriculum = MyStudyItem;

export function listCurricula(): Curriculum[] {
  return [...eachMyStudyItem()].filter(isCurriculum);
}

/** In My Study a text may be written under "Curricula", and a class be put under "Notes". */
function isCurriculum({ category, curriculumType, body }: MyStudyItem): boolean {
  return Boolean(curriculumType) || (category === 'curriculum' && body.startsWith('{'));
}

interface NewCurriculum {
  title: string;
  type: string | null;
  /** Without the type. */
  body: object;
  tags: string[];
  lessonCount?: number;
}

function curriculumOf(type: string | null, { title, fields: body }: WrittenClass): NewCurriculum {
  if (isClassTypeId(type)) return { title, type, body, tags: [CLASS_TYPES[type].name] };
  const { ageGroup = '', topic, book, lessons = [] }: Partial<Course> = body;
  const typeName = findClassType(type)?.name ?? type ?? '';
  const age = AGE_GROUPS.find(({ id }) => id === ageGroup)?.name ?? '';
  const tags = [typeName, age, topic || book || ''].filter(Boolean);
  return { title, type, body, tags, lessonCount: lessons.length };
}

/**
 * Saves work in the class that it was opened from. Other classes of its title stay beside it, named by
 * their dates. Null when it did not reach the store.
 */
function storeCurriculum(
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
  const others = own?.title === title ? [] : namesakes;
  if (!others.every((item) => keepAs(localDate(item.createdAt), item))) return null;
  if (own) return saveIn({ ...own, ...saved }, text, origin?.body ?? text);
  // A class that was deleted meanwhile comes back as itself, as with "Undo".
  const id = idOf(page, state) ?? newRecordId('', RANDOM_LETTERS);
  return put({ ...saved, id, body: text, createdAt: now, updatedAt: now });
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

/**
 * Notes what is not saved on each page, for its earlier versions. Where another class was written over one,
 * that one goes into My Study, as if it had been saved before, and the page goes on with the other.
 */
export function keepWorkOnPages(studio: Studio): void {
  for (const [page, field] of Object.entries(ORIGINS)) {
    const state = studio.get();
    const written = classOn(field, state);
    if (!hasUnsaved(studio, page as StudioMode) || !hasWords(written)) continue;
    const { type, body, ...curriculum } = curriculumOf(typeOn(page, state), written);
    const known = idOf(field, state);
    const id = keepWork(
      {
        ...curriculum,
        id: known ?? newRecordId('', RANDOM_LETTERS),
        category: 'curriculum',
        curriculumType: type,
        body: JSON.stringify({ type, ...body }),
      },
      workOfClass,
    );
    if (id === known) continue;
    studio.set({ [field]: undefined, newIds: { ...state.newIds, [field]: id } });
  }
}

const hasWords = (written: WrittenClass) => wordsOf(JSON.stringify(written)).length > 0;

/** The type of the class on a page, also when another page is open. */
function typeOn(page: string, { courseOrigin }: StudioState): string {
  if (isClassTypeId(page)) return page;
  return readCurriculumBody(courseOrigin?.body ?? '')?.type ?? WEEKLY_COURSE.id;
}

function keepCopy(item: MyStudyItem, body: string): boolean {
  return keepAs('earlier copy', { ...item, id: newRecordId('', RANDOM_LETTERS), body });
}

/** What was saved here goes on in a copy where another device's text has taken its place. */
function classOf({ id, body, copyId = '' }: Origin): MyStudyItem | null {
  const now = getMyStudyItem(id);
  return now?.body === body ? now : (getMyStudyItem(copyId) ?? now);
}

/** Under a name of its own, which the user is told. */
function keepAs(what: string, item: MyStudyItem): boolean {
  const name = item.title.replace(/ \(earlier copy(?:, \d+)?\)$/, '');
  const taken = listCurricula().map(({ title }) => title);
  const numbered = (number: number) => `${name} (${what}, ${number})`;
  const title = freeName(`${name} (${what})`, taken, numbered);
  if (!put({ ...item, title })) return false;
  tell(`The other class is kept as “${title}”.`);
  return true;
}

const tell = (message: string) => emit('qm-link-toast', { message, ms: COPY_TOLD_MS });

function put(item: MyStudyItem): MyStudyItem | null {
  const stored = putMyStudyItem(item);
  return stored?.body === item.body ? stored : null;
}

export async function quickSave(
  studio: Studio,
  type: 'standardBibleClass' | 'socraticBibleClass',
  title: string,
  fields: Partial<StudioWork>,
): Promise<void> {
  if (!title.trim()) return showAlert(SCREEN, 'Please enter a title before saving.');
  const page = type === 'standardBibleClass' ? 'standardOrigin' : 'socraticOrigin';
  const isSaved = savePage(studio, page, curriculumOf(type, { title, fields }));
  if (!isSaved) console.error('Quick save failed:', 'not saved');
  await showAlert(SCREEN, isSaved ? 'Saved successfully!' : 'Failed to save. Please try again.');
}

/** Whether the course was saved; otherwise the user has been told why not. */
export async function saveCurriculum(studio: Studio): Promise<boolean> {
  const course = classOn('courseOrigin', studio.get());
  if (!course.title.trim()) {
    await showAlert(SCREEN, 'Please enter a curriculum name before saving.');
    return false;
  }
  const curriculum = curriculumOf(studio.get().classType, course);
  if (savePage(studio, 'courseOrigin', curriculum)) return true;
  console.error('Save failed:', 'not saved');
  await showAlert(SCREEN, 'Failed to save curriculum. Please try again.');
  return false;
}

function savePage(studio: Studio, page: OriginName, curriculum: NewCurriculum): boolean {
  keepWorkOnPages(studio);
  const unsavedId = idOf(page, studio.get());
  const item = storeCurriculum(curriculum, page, studio.get());
  if (item) workIsSaved(unsavedId ?? item.id, item.id);
  if (item) showSaved(studio, item);
  return Boolean(item);
}

export async function loadCurriculum(studio: Studio, listed: MyStudyItem): Promise<void> {
  const item = getMyStudyItem(listed.id) ?? listed;
  const body = readCurriculumBody(item.body);
  if (!body) {
    console.error('Failed to load curriculum:', item.id);
    return showAlert(SCREEN, 'Failed to load curriculum data.');
  }
  const { type, week } = body;
  const page = { mode: isClassTypeId(type) ? type : ('builder' as const), classType: type };
  const isOnPage = originOn(page.mode, studio.get())?.id === item.id;
  // With what was written in it since.
  if (isOnPage && hasUnsaved(studio, page.mode)) return studio.set(page);

  const work = workOf(item, body);
  if (!keepUnsaved(studio, work)) return showAlert(SCREEN, 'Failed to save. Please try again.');

  const character =
    type === 'bibleCharacters' && week ? await characterWeek(week, body.difficultyId) : {};
  const replaced = work.lessons && { replacedLessons: [] };
  studio.set({ ...work, ...character, ...replaced, ...page });
  markSaved(studio, work);
}

/** Where `work` will stand, what was not saved goes into My Study. False when it did not get there. */
function keepUnsaved(studio: Studio, work: Partial<StudioWork>): boolean {
  return Object.entries(ORIGINS).every(([page, field]) => {
    const isInTheWay = Object.hasOwn(work, field) && Object.hasOwn(unsavedWork(studio), field);
    const state = studio.get();
    const written = classOn(field, state);
    if (!isInTheWay || !hasWords(written)) return true;
    const title = written.title.trim() || 'Untitled';
    const curriculum = curriculumOf(typeOn(page, state), { ...written, title });
    if (!savePage(studio, field, curriculum)) return false;
    tell(`“${title}” was not saved yet, and is in My Study now.`);
    return true;
  });
}

/** The page of the studio that is open, and the saved class on it. */
export function studioPlace(state: StudioState): object | undefined {
  const { mode, classType, selectedCharacter, selectedDifficulty } = state;
  if (mode === 'selector') return undefined;
  const savedId = originOn(mode, state)?.id;
  const week = selectedCharacter?.week;
  return { mode, classType, savedId, week, levelId: selectedDifficulty?.id };
}

/** Opens that page again after a restart. What was not saved is there already, and stays. */
export async function returnToPlace(studio: Studio, place: unknown): Promise<void> {
  const { mode, classType, savedId, week, levelId } = isPlainObject(place) ? place : {};
  if (!isClassTypeId(mode) && mode !== 'builder' && mode !== 'savedCurricula') return;
  if (typeof savedId === 'string' && !hasUnsaved(studio, mode)) {
    const item = getMyStudyItem(savedId);
    const body = item && readCurriculumBody(item.body);
    // It was deleted since.
    if (!body) return;
    const work = workOf(item, body);
    studio.set(work);
    markSaved(studio, work);
  }
  if (mode === 'builder' && studio.get().lessons.length === 0) return;
  studio.set({ mode, classType: typeof classType === 'string' ? classType : null });
  if (typeof week === 'number') studio.set(await characterWeek(week, String(levelId)));
}

/** Shows a class as it is saved: with what other devices have written. */
function showSaved(studio: Studio, item: MyStudyItem): void {
  const body = readCurriculumBody(item.body);
  if (!body) return;
  const work = workOf(item, body);
  const state = studio.get();
  studio.set({ ...work, ...(work.lessons && withOpenLessons(state, work.lessons)) });
  markSaved(studio, work);
}

/** An open lesson that was deleted elsewhere stays where it was, as work that is not yet saved. */
function withOpenLessons({ lessons, openLessons }: StudioState, saved: CourseLesson[]) {
  const isSaved = (id: LessonId) => saved.some((lesson) => lesson.id === id);
  const deleted = lessons.filter(({ id }) => openLessons.includes(id) && !isSaved(id));
  return {
    lessons: deleted.reduce(
      (all, lesson) => all.toSpliced(lessons.indexOf(lesson), 0, lesson),
      saved,
    ),
    deletedLessons: deleted.map(({ id }) => id),
  };
}

/** Shows what is written elsewhere in an open class, unless something here waits for its save. */
export function followSaved(studio: Studio): () => void {
  return subscribeMyStudy(() => {
    const unsaved = unsavedWork(studio);
    for (const field of ['courseOrigin', 'standardOrigin', 'socraticOrigin'] as const) {
      const origin = studio.get()[field];
      const item = origin && !Object.hasOwn(unsaved, field) && classOf(origin);
      if (!item || (item.id === origin.id && item.body === origin.body)) continue;
      const before = studio.get();
      showSaved(studio, item);
      offerLostQuestion(studio, before);
      if (item.id !== origin.id) tell(KEPT_IN_COPY);
    }
  });
}

/** Somebody may have been writing in it here. */
function offerLostQuestion(studio: Studio, before: SocraticQuestions): void {
  for (const field of ['openingQuestions', 'probingQuestions', 'closingQuestions'] as const) {
    const left = studio.get()[field];
    const isLeft = (text: string) => left.some(({ custom }) => custom === text);
    const place = before[field].findIndex(({ custom }) => custom && !isLeft(custom));
    const lost = before[field][place];
    if (!lost || left.length >= before[field].length) continue;
    offerUndo(`Question ${place + 1} was deleted elsewhere`, () =>
      studio.set({ [field]: studio.get()[field].toSpliced(place, 0, lost) }),
    );
  }
}

/** The work in a saved class, which remembers where it was opened from. */
function workOf(item: MyStudyItem, body: CurriculumBody): Partial<StudioWork> {
  const { id, title, body: text, updatedAt: savedAt } = item;
  const work = workIn(title, body);
  const { lessons, standardLesson, socraticLesson } = work;
  const from = (pageTitle: string): Origin => ({
    id,
    title: pageTitle,
    body: text,
    savedAt,
    copyId: copyId(id, JSON.stringify(item)),
  });
  return {
    ...work,
    ...(lessons && { courseOrigin: from(title) }),
    ...(standardLesson && { standardOrigin: from(standardLesson.title) }),
    ...(socraticLesson && { socraticOrigin: from(socraticLesson.title) }),
  };
}

/** What a saved class brings to the pages of the studio: the others keep their work. */
export function workIn(title: string, body: CurriculumBody): Partial<StudioWork> {
  const { standardLesson, socraticLesson } = body;
  const { openingQuestions, probingQuestions, closingQuestions } = body;
  const { type, description, ageGroup, topic, book, numWeeks, courseOrigin } = body;
  return {
    ...(!isClassTypeId(type) && {
      curriculumName: title,
      description,
      ageGroup,
      topic,
      book,
      numWeeks,
      lessons: withIds(body.lessons),
      courseOrigin,
    }),
    ...(standardLesson && { standardLesson, standardOrigin: body.standardOrigin }),
    ...(socraticLesson && { socraticLesson, socraticOrigin: body.socraticOrigin }),
    ...(openingQuestions && { openingQuestions }),
    ...(probingQuestions && { probingQuestions }),
    ...(closingQuestions && { closingQuestions }),
  };
}

async function characterWeek(week: number, levelId = ''): Promise<Partial<StudioState>> {
  const { CHARACTER_STUDIES } = await import('../characters/characterStudies');
  const selectedCharacter = CHARACTER_STUDIES.find((study) => study.week === week);
  if (!selectedCharacter) return {};
  const level = isAgeLevel(levelId) ? levelId : 'elementary';
  return { selectedCharacter, selectedDifficulty: DIFFICULTY_LEVELS[level] };
}

export async function deleteCurriculum(id: string): Promise<void> {
  const versions = versionsDeletedWith(MY_STUDY_PREFIX + id, getMyStudyItem(id)?.title ?? '');
  const question = `Delete this curriculum? ${versions}This cannot be undone.`;
  if (await askToConfirm(SCREEN, question))
    withUndo('Curriculum deleted', () => removeMyStudyItem(id));
}

export async function exportCurriculumJson(studio: Studio): Promise<void> {
  const { classType, curriculumName, description, ageGroup, topic, book, lessons } = studio.get();
  const course = { description, ageGroup, topic, book, lessons };
  const createdAt = new Date().toISOString();
  const content: CurriculumFile = { type: classType, name: curriculumName, ...course, createdAt };
  await saveOrTell({
    name: `${fileNameOf(curriculumName, 'curriculum')}-${classType}.json`,
    content: JSON.stringify(content, null, 2),
    type: 'application/json',
    title: 'Export Curriculum',
  });
}
