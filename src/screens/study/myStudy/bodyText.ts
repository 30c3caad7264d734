import { oncePer } from '@core/oncePer';
import type { MyStudyItem } from '@/store/study/myStudy';
import { parseJSON } from '@/utils/parseJSON';

/** The text of a document as a list shows it. The body of a saved class is JSON. */
export const bodyText = oncePer(({ body, curriculumType }: MyStudyItem): string => {
  const saved = curriculumType ? parseJSON(body) : undefined;
  if (typeof saved !== 'object' || saved === null) return body;
  return textsIn({ ...saved, type: null }).join(' ');
});

function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return value.trim() ? [value] : [];
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(textsIn) : [];
}
