/*
 * Listens to My Study and brings a page of the studio up to date when the class on it was changed
 * elsewhere. For each of the three origins it looks up the stored item and stops where id and body
 * are the same. A page with nothing unsaved takes the new text, with an undo for a lost question.
 * A page with unsaved text is joined with it through resolveConflict, and stays as it is where
 * that is not possible.
 */
import { resolveConflict } from '@/store/conflicts';
import { MY_STUDY_PREFIX, type MyStudyItem, subscribeMyStudy } from '@/store/study/myStudy';
import type { SocraticQuestions } from '../lessons/lesson';
import { type OriginName, type Studio, unsavedWork, workOn } from '../studio/studioState';
import { showSaved, workOf } from './classOnPage';
import { readCurriculumBody } from './curriculumBody';
import { offerUndoOnPage } from './offerUndoOnPage';
import { classOf, tell } from './savedCurricula';

const KEPT_IN_COPY = 'This class was changed elsewhere. Your text is kept in this copy.';

/** Shows what is written elsewhere in an open class. */
export function followSaved(studio: Studio): () => void {
  return subscribeMyStudy(() => {
    const unsaved = unsavedWork(studio);
    for (const field of ['courseOrigin', 'standardOrigin', 'socraticOrigin'] as const) {
      const origin = studio.get()[field];
      const item = origin && classOf(origin);
      if (!item || (item.id === origin.id && item.body === origin.body)) continue;
      if (Object.hasOwn(unsaved, field)) {
        if (item.id === origin.id) joinSaved(studio, field, item);
        continue;
      }
      const before = studio.get();
      showSaved(studio, item);
      offerLostQuestion(studio, before);
      if (item.id !== origin.id) tell(KEPT_IN_COPY);
    }
  });
}

/** With what is not saved here. Where both have changed one paragraph, the next save keeps a copy of one. */
function joinSaved(studio: Studio, field: OriginName, item: MyStudyItem): void {
  const state = studio.get();
  const origin = state[field];
  const [now, before] = [item.body, origin?.body ?? ''].map(readCurriculumBody);
  if (!now || !before) return;
  const old = { ...workOf({ ...item, title: origin?.title ?? '' }, before), [field]: origin };
  const [saved, written, base = null] = [workOf(item, now), state, old].map((work) =>
    JSON.stringify(workOn(field, work)),
  );
  // The base is the class as this page last knew it. Against it resolveConflict can tell which
  // side changed a paragraph.
  const versions = { mine: saved ?? null, theirs: written ?? null, base };
  const { value, aside } = resolveConflict(MY_STUDY_PREFIX, versions);
  if (!value || aside.length > 0) return;
  showSaved(studio, item, JSON.parse(value));
  studio.set({ kept: state.kept });
}

/** Somebody may have been writing in it here. */
function offerLostQuestion(studio: Studio, before: SocraticQuestions): void {
  for (const field of ['openingQuestions', 'probingQuestions', 'closingQuestions'] as const) {
    const left = studio.get()[field];
    const isLeft = (text: string) => left.some(({ custom }) => custom === text);
    const place = before[field].findIndex(({ custom }) => custom && !isLeft(custom));
    const lost = before[field][place];
    // A list that did not get shorter was edited, not cut. From 'Why 0?', 'Why 1?' to 'Why 1?' the
    // place is 0, and the message names question 1.
    if (!lost || left.length >= before[field].length) continue;
    offerUndoOnPage(studio, 'socraticOrigin', `Question ${place + 1} was deleted elsewhere`, () =>
      studio.set({ [field]: studio.get()[field].toSpliced(place, 0, lost) }),
    );
  }
}
