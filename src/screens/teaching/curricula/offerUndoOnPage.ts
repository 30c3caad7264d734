import { offerUndo } from '@/kit/offerUndo';
import { getMyStudyItem } from '@/store/study/myStudy';
import { idOf, type OriginName, type Studio } from '../studio/studioState';
import { openUnsaved } from './keptWork';
import { loadCurriculum } from './openCurriculum';
import { readUnsaved } from './unsavedClasses';

/**
 * Offers to take back what was changed in the class on a page. By then another may stand there: then the
 * changed one is opened again first.
 */
export function offerUndoOnPage(
  studio: Studio,
  origin: OriginName,
  message: string,
  bringBack: () => void,
): void {
  const id = idOf(origin, studio.get());
  offerUndo(message, async () => {
    if (id && id !== idOf(origin, studio.get())) {
      const [saved, unsaved] = [getMyStudyItem(id), readUnsaved(id)];
      if (saved) await loadCurriculum(studio, saved);
      else if (unsaved) openUnsaved(studio, unsaved);
      else return;
    }
    bringBack();
  });
}
