import { renameTextHistory } from '@/kit/textUndo';
import { discardWork } from '@/shared/documents/unsavedWork';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { newRecordId } from '@/utils/ids';
import { answerRecord, documentIdOf, isFilled, type Worksheet } from './worksheet';

/** The worksheets with answers that were not saved to My Study, the latest first. */
export const unfinishedWorksheets: StoredValue<Worksheet[]> = storedValue(
  'qm_unfinished_worksheets',
  { fallback: [] },
);

export function keepWorksheet(worksheet: Worksheet): void {
  unfinishedWorksheets.update((all) => {
    const others = all.filter(({ id }) => id !== worksheet.id);
    return isFilled(worksheet) ? [worksheet, ...others] : others;
  });
}

export function dropWorksheet(worksheet: Worksheet): void {
  discardWork(documentIdOf(worksheet));
  unfinishedWorksheets.update((all) => all.filter(({ id }) => id !== worksheet.id));
}

/** With a new id: another tab that still shows the worksheet must not write over this one. */
export function continueWorksheet(worksheet: Worksheet): Worksheet {
  const own = { ...worksheet, id: newRecordId('ws'), documentId: documentIdOf(worksheet) };
  for (const key of Object.keys(worksheet.answers))
    renameTextHistory(answerRecord(worksheet, key), answerRecord(own, key));
  unfinishedWorksheets.update((all) => all.map((it) => (it.id === worksheet.id ? own : it)));
  return own;
}
