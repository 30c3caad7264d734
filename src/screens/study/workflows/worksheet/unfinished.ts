import { renameTextHistory } from '@/kit/textUndo';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { newRecordId } from '@/utils/ids';
import { answerRecord, isFilled, saveWorksheet, type Worksheet, worksheetTitle } from './worksheet';

/** The worksheets with answers that were not saved to My Study, the latest first. */
export const unfinishedWorksheets: StoredValue<Worksheet[]> = storedValue(
  'qm_unfinished_worksheets',
  { fallback: [] },
);

export function keepWorksheet({ left: _left, ...worksheet }: Worksheet): void {
  unfinishedWorksheets.update((all) => {
    const others = all.filter(({ id }) => id !== worksheet.id);
    return isFilled(worksheet) ? [worksheet, ...others] : others;
  });
}

export function dropWorksheet({ id }: Worksheet): void {
  unfinishedWorksheets.update((all) => all.filter((other) => other.id !== id));
}

/** Keeps what another worksheet was written over, and says where. */
export function keepLeft(worksheet: Worksheet): string {
  const { workflow, saved } = worksheet;
  const title = workflow ? worksheetTitle(workflow, worksheet) : worksheet.passage;
  if (workflow && saved) saveWorksheet(workflow, worksheet);
  else keepWorksheet({ ...worksheet, id: newRecordId('ws') });
  return `“${title}” is kept ${saved ? 'in My Study' : 'as unfinished'}, beside this one`;
}

/** With a new id: another tab that still shows the worksheet must not write over this one. */
export function continueWorksheet(worksheet: Worksheet): Worksheet {
  const own = { ...worksheet, id: newRecordId('ws') };
  for (const key of Object.keys(worksheet.answers))
    renameTextHistory(answerRecord(worksheet, key), answerRecord(own, key));
  unfinishedWorksheets.update((all) => all.map((it) => (it.id === worksheet.id ? own : it)));
  return own;
}
