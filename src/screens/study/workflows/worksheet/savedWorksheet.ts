import { isPlainObject } from '@core/isPlainObject';
import { withFields } from '@/store/fields';
import { getMyStudyItem } from '@/store/study/myStudy';
import type { StudyWorkflow } from '../store/workflow';
import { shownWorkflow } from './shownWorkflow';
import { continueWorksheet, unfinishedWorksheets } from './unfinished';
import { documentIdOf, NOT_FILLED, newWorksheet, type Worksheet, worksheetText } from './worksheet';

/**
 * The worksheet to go on with that is in this document of My Study, or will be. Null where there is none.
 */
export function savedWorksheet(id: string, workflows: StudyWorkflow[]): Worksheet | null {
  const unfinished = unfinishedWorksheets.get().find((it) => documentIdOf(it) === id);
  if (unfinished) return continueWorksheet(unfinished);
  const item = getMyStudyItem(id);
  if (!isPlainObject(item?.worksheet)) return null;
  const blank = newWorksheet({ id: '', custom: false });
  const stored = withFields({ ...blank, ...item.worksheet }, blank);
  const answers = Object.entries(stored.answers).map(([key, text]) => [key, String(text ?? '')]);
  const worksheet = { ...stored, answers: Object.fromEntries(answers), documentId: id };
  const workflow = shownWorkflow(worksheet, workflows);
  const isOwn =
    workflow && withoutBlanks(worksheetText(workflow, worksheet)) === withoutBlanks(item.body);
  // What was written in My Study since stays there, and the worksheet gets another document.
  return isOwn ? { ...worksheet, saved: { id, body: item.body } } : worksheet;
}

const withoutBlanks = (text: string) => text.replaceAll(NOT_FILLED, '');
