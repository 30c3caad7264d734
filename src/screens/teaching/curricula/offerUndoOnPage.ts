import { offerUndo } from '@/kit/offerUndo';
import { getMyStudyItem } from '@/store/study/myStudy';
import { idOf, type OriginName, type Studio } from '../studio/studioState';
import { typeOn } from './classOnPage';
import { openUnsaved } from './keptWork';
import { loadCurriculum } from './openCurriculum';
import { PAGES, readUnsaved } from './unsavedClasses';

/** Offers to take back what was changed in the class on a page, which is shown again with it. */
export function offerUndoOnPage(
  studio: Studio,
  origin: OriginName,
  message: string,
  bringBack: () => void,
): void {
  const id = idOf(origin, studio.get());
  offerUndo(message, async () => {
    if (await showClass(studio, origin, id)) bringBack();
  });
}

/** By then another class may stand on its page, or another page be open. False when it is gone. */
export async function showClass(studio: Studio, origin: OriginName, id?: string): Promise<boolean> {
  if (id && id !== idOf(origin, studio.get())) {
    const [saved, unsaved] = [getMyStudyItem(id), readUnsaved(id)];
    if (saved) await loadCurriculum(studio, saved);
    else if (unsaved) openUnsaved(studio, unsaved);
    else return false;
  }
  const [mode] = PAGES.find(([, name]) => name === origin) ?? [];
  if (mode) studio.set({ mode, classType: typeOn(mode, studio.get()) });
  return true;
}
