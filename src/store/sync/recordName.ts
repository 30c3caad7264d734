import { rowOf } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { capitalize } from '@core/text/capitalize';
import { parseJSON } from '@/utils/parseJSON';
import { joinKnown } from '../study/plainText';

/** What the user knows a stored text as: "Margin notes, John 3". */
export function recordName(key: string, text: string | null): string {
  const label = rowOf(key)?.label ?? 'unsaved text';
  return joinKnown(', ', capitalize(label), placeOf(parseJSON(text)));
}

/** The record's title, or the chapter, verse, day or note under which a map keeps it. */
function placeOf(value: unknown): string {
  if (!isPlainObject(value)) return '';
  const { title, name, sermonTitle } = value;
  const titles = [title, name, sermonTitle].filter((it) => typeof it === 'string' && it);
  if (titles.length > 0 || value.id !== undefined) return String(titles[0] ?? '');
  // A library note stands under numbers alone, and the fields of a record name no place.
  const places = Object.keys(value).filter((name) => /\W/.test(name) && /[^\d:]/.test(name));
  return places
    .slice(0, 3)
    .map((name) => name.replace(/^.*[\\/](.+)\.md$/, '$1').replace(/(?<=[a-z]):/i, ' '))
    .join(', ');
}
