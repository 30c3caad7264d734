import { type StoredValue, storedValue } from '@/store/storedValue';
import {
  createSheet,
  deleteSheet,
  freeSheetTitle,
  listSheets,
  renameSheet,
  setLastSheetId,
} from '@/store/study/sheets';
import { tryTo } from '@/utils/errorReports';
import { type RunningTour, runningTour } from './runningTour';

export const STUDY_TOUR_SHEET_TITLE = 'Baptism in Acts (tour)';

interface StudyTourRecord {
  /** The user has gone through it to its end. */
  done?: boolean;
  /** It was offered once, and is not offered by itself again. */
  offered?: boolean;
}

export const studyTourRecord: StoredValue<StudyTourRecord> = storedValue('qm_tour_study', {
  fallback: {},
});

let runs = 0;

/** In place of any that runs. False when the study tour gets no sheet to gather on. */
export function startTour(name: RunningTour['name'] = 'study'): boolean {
  const sheetId = name === 'study' ? makeTourSheet() : null;
  if (name === 'study' && !sheetId) return false;
  runs += 1;
  runningTour.set({ tour: { name, run: runs, step: 0, sheetId } });
  return true;
}

/**
 * It becomes the sheet last added to, so that it is offered first. That of an earlier tour stays under
 * another title, for the user may have gone on with it.
 */
function makeTourSheet(): string | null {
  for (const sheet of listSheets()) {
    if (sheet.title !== STUDY_TOUR_SHEET_TITLE) continue;
    if (sheet.items.length > 0)
      renameSheet(sheet, freeSheetTitle('Baptism in Acts (earlier tour)'), sheet.title);
    else deleteSheet(sheet.id);
  }
  const sheet = tryTo("create the tour's sheet", () => createSheet(STUDY_TOUR_SHEET_TITLE));
  if (!sheet) return null;
  setLastSheetId(sheet.id);
  tryTo("save the tour's state", () =>
    studyTourRecord.update((record) => ({ ...record, offered: true })),
  );
  return sheet.id;
}
