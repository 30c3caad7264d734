import { subscribeMyStudy } from '@/store/study/myStudy';
import type { SocraticQuestions } from '../lessons/lesson';
import { type Studio, unsavedWork } from '../studio/studioState';
import { showSaved } from './classOnPage';
import { offerUndoOnPage } from './offerUndoOnPage';
import { classOf, tell } from './savedCurricula';

const KEPT_IN_COPY = 'This class was changed elsewhere. Your text is kept in this copy.';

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
    offerUndoOnPage(studio, 'socraticOrigin', `Question ${place + 1} was deleted elsewhere`, () =>
      studio.set({ [field]: studio.get()[field].toSpliced(place, 0, lost) }),
    );
  }
}
