import { isPlainObject } from '@core/isPlainObject';
import { offerUndo } from '@/kit/offerUndo';
import { showAlert } from '@/kit/showAlert';
import { getMyStudyItem, type MyStudyItem, subscribeMyStudy } from '@/store/study/myStudy';
import { DIFFICULTY_LEVELS, isAgeLevel } from '../characters/difficultyLevels';
import type { SocraticQuestions } from '../lessons/lesson';
import { isClassTypeId } from '../studio/classTypes';
import {
  classOn,
  hasUnsaved,
  idOf,
  markSaved,
  ORIGINS,
  originName,
  originOn,
  type Studio,
  type StudioState,
  type StudioWork,
  unsavedWork,
} from '../studio/studioState';
import { curriculumOf, hasWords, showSaved, typeOn, workOf } from './classOnPage';
import { readCurriculumBody } from './curriculumBody';
import { savePage } from './saveCurriculum';
import { classOf, SCREEN, tell } from './savedCurricula';
import { showUnsaved } from './unsavedClasses';

const KEPT_IN_COPY = 'This class was changed elsewhere. Your text is kept in this copy.';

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
  showUnsaved(studio, item.id);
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

async function characterWeek(week: number, levelId = ''): Promise<Partial<StudioState>> {
  const { CHARACTER_STUDIES } = await import('../characters/characterStudies');
  const selectedCharacter = CHARACTER_STUDIES.find((study) => study.week === week);
  if (!selectedCharacter) return {};
  const level = isAgeLevel(levelId) ? levelId : 'elementary';
  return { selectedCharacter, selectedDifficulty: DIFFICULTY_LEVELS[level] };
}

/** The page of the studio that is open, and the class on it. */
export function studioPlace(state: StudioState): object | undefined {
  const { mode, classType, selectedCharacter, selectedDifficulty } = state;
  if (mode === 'selector') return undefined;
  const origin = originName(mode);
  const savedId = origin && idOf(origin, state);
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
