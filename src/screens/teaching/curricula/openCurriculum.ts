/*
 * Puts a saved class on its page in the studio, and opens the last page again after a restart.
 * loadCurriculum reads the body first, so one that cannot be read changes nothing. Then it settles
 * a changed name, leaves the page alone where it has unsaved text of the same class, and otherwise
 * keeps what stands there before writing over it. studioPlace and returnToPlace belong together:
 * the second checks field by field what the first has given, since it arrives as unknown.
 */
import { isPlainObject } from '@core/isPlainObject';
import { showAlert } from '@/kit/showAlert';
import { getMyStudyItem, type MyStudyItem } from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import { DIFFICULTY_LEVELS, isAgeLevel } from '../characters/difficultyLevels';
import { isClassTypeId } from '../studio/classTypes';
import {
  classOn,
  createStudio,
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
import { hasWords, workOf } from './classOnPage';
import { readCurriculumBody } from './curriculumBody';
import { saveWork } from './keptWork';
import { settleNewName } from './saveCurriculum';
import { renamedClass, SCREEN, tell } from './savedCurricula';
import { showUnsaved } from './unsavedClasses';

export async function loadCurriculum(studio: Studio, listed: MyStudyItem): Promise<void> {
  const item = getMyStudyItem(listed.id) ?? listed;
  const body = readCurriculumBody(item.body);
  if (!body) {
    console.error('Failed to load curriculum:', item.id);
    return showAlert(SCREEN, 'Failed to load curriculum data.');
  }
  const { type, week } = body;
  const page = { mode: isClassTypeId(type) ? type : ('builder' as const), classType: type };
  const work = workOf(item, body);
  // A function and not a value, because settling the name can give the written text a new id. The
  // second call below then answers false, and the saved class is loaded.
  const isWrittenOnPage = () =>
    originOn(page.mode, studio.get())?.id === item.id && hasUnsaved(studio, page.mode);
  // Another class may have been begun over it, and not saved.
  const written = isWrittenOnPage() ? studio : studioWith(item.id, work);
  const origin = originName(page.mode);
  if (origin && renamedClass(origin, written.get())) {
    if (!(await settleNewName(written, origin))) return;
    saveWork(written);
  }
  // With what was written in it since.
  if (isWrittenOnPage()) return studio.set(page);

  // Must run before the page is set, for it reads the text that is about to be replaced.
  waitForSave(studio, work);
  const character =
    type === 'bibleCharacters' && week ? await characterWeek(week, body.difficultyId) : {};
  studio.set({ ...work, ...character, ...page, opened: newRecordId('class') });
  markSaved(studio, work);
  // Comes after markSaved, so that these words are laid over the saved version and still count as
  // unsaved.
  showUnsaved(studio, item.id);
}

/** The saved class as it would open, with what is not saved of it. */
function studioWith(id: string, work: Partial<StudioWork>): Studio {
  const studio = createStudio();
  studio.set(work);
  markSaved(studio, work);
  showUnsaved(studio, id);
  return studio;
}

/** What was not saved where `work` will stand is found again under “Not saved yet”. */
function waitForSave(studio: Studio, work: Partial<StudioWork>): void {
  saveWork(studio);
  const unsaved = unsavedWork(studio);
  for (const field of Object.values(ORIGINS)) {
    const written = classOn(field, studio.get());
    if (!Object.hasOwn(work, field) || !Object.hasOwn(unsaved, field) || !hasWords(written))
      continue;
    tell(
      `“${written.title.trim() || 'Untitled'}” waits in Curriculum Studio under “Not saved yet”.`,
    );
  }
}

async function characterWeek(week: number, levelId = ''): Promise<Partial<StudioState>> {
  const { CHARACTER_STUDIES } = await import('../characters/characterStudies');
  const selectedCharacter = CHARACTER_STUDIES.find((study) => study.week === week);
  if (!selectedCharacter) return {};
  // An empty or unknown level, such as the default '', gives 'elementary'.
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
  // Where the page has unsaved text, the saved version is not loaded, as it would replace that
  // text.
  if (typeof savedId === 'string' && !hasUnsaved(studio, mode)) {
    const item = getMyStudyItem(savedId);
    const body = item && readCurriculumBody(item.body);
    // It was deleted since.
    if (!body) return;
    const work = workOf(item, body);
    studio.set(work);
    markSaved(studio, work);
  }
  // A course without lessons is not opened, and the mode stays as it was.
  if (mode === 'builder' && studio.get().lessons.length === 0) return;
  studio.set({ mode, classType: typeof classType === 'string' ? classType : null });
  if (typeof week === 'number') studio.set(await characterWeek(week, String(levelId)));
}
