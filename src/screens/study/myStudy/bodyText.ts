import { isPlainObject } from '@core/isPlainObject';
import { oncePer } from '@core/oncePer';
import type { MyStudyItem } from '@/store/study/myStudy';
import { joinKnown } from '@/store/study/plainText';
import { parseJSON } from '@/utils/parseJSON';
import { longDate } from './dates';

/** The text of a document as a list shows it. The body of a saved class is JSON. */
export const bodyText = oncePer(({ body, curriculumType }: MyStudyItem): string => {
  const saved = curriculumType ? parseJSON(body) : undefined;
  if (typeof saved !== 'object' || saved === null) return body;
  return textsIn({ ...saved, type: null }).join(' ');
});

/** "Sunday, January 3, 2027 · Luke 15:20 — And he arose…": the body of a sermon has neither. */
export function sermonHead({ sermonData }: MyStudyItem): string {
  if (!isPlainObject(sermonData)) return '';
  const { sermonDate, textPassage } = sermonData;
  const date = sermonDate && longDate(`${sermonDate}T00:00`);
  return joinKnown(' · ', date, textPassage).replace(/[{}]/g, '');
}

function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return value.trim() ? [value] : [];
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(textsIn) : [];
}
