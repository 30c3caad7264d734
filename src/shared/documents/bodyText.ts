import { isPlainObject } from '@core/isPlainObject';
import { oncePer } from '@core/oncePer';
import { countWords } from '@core/text/countWords';
import type { MyStudyItem } from '@/store/study/myStudy';
import { joinKnown } from '@/store/study/plainText';
import { MY_STUDY_TEXTS } from '@/store/syncRules';
import { longDate, shortDate, timeOf } from '@/utils/dates';
import { parseJSON } from '@/utils/parseJSON';

/** The text of a document as a list shows it. The body of a saved class is JSON. */
export const bodyText = oncePer(({ body, curriculumType }: MyStudyItem): string => {
  const saved = curriculumType ? parseJSON(body) : undefined;
  if (typeof saved !== 'object' || saved === null) return body;
  return textsIn(saved).join('\n');
});

export const wordCountOf = oncePer((item: MyStudyItem) => countWords(bodyText(item)));

/** "Sunday, January 3, 2027 · Luke 15:20 — And he arose…": the body of a sermon has neither. */
export function sermonHead({ sermonData }: MyStudyItem): string {
  if (!isPlainObject(sermonData)) return '';
  const { sermonDate, textPassage } = sermonData;
  const date = sermonDate && longDate(`${sermonDate}T00:00`);
  return joinKnown(' · ', date, textPassage).replace(/[{}]/g, '');
}

/** "for Jan 24": tells a sermon from the one of its name that was preached before. */
export function sermonDay({ sermonData }: MyStudyItem): string {
  const time = isPlainObject(sermonData) && timeOf(`${sermonData.sermonDate}T00:00`);
  return time ? `for ${shortDate(time)}` : '';
}

/** A saved class also holds ids and choices, which are no words of its teacher. */
function textsIn(saved: object): string[] {
  return Object.entries(saved).flatMap(([field, value]) => {
    if (typeof value === 'string') return field in MY_STUDY_TEXTS && value.trim() ? [value] : [];
    return typeof value === 'object' && value !== null ? textsIn(value) : [];
  });
}
