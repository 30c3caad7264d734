import { ignoreErrors } from '@/utils/ignoreErrors';
import { linesOf, sentencesOf } from './textMerge';

/** The lines of a version with sentences that stand in none of these texts. */
export function lostWords(version: string, ...texts: (string | null)[]): string[] {
  const known = texts.flatMap((text) => wordsOf(text ?? '')).join('\n');
  return wordsOf(version).filter(
    (line) => !known.includes(line) && !sentencesOf(line).every((it) => known.includes(it)),
  );
}

/** Fields whose texts nobody writes. */
const NOT_WORDS =
  /(id|Id|At|Idx)$|^(color|icon|kind|type|lang|category|curriculumType|sermonType|sermonDate|audience|ageGroup)$/;

/** A time or a day; a picture, which is one long word. */
const TIME_OR_DATA = /^(\d{4}-\d\d-\d\d(T[\d:.]+Z)?|\S{500,})$/;

/** Every line of text in the JSON, but for its times, names and choices. */
export function wordsOf(json: string): string[] {
  const texts: string[] = [];
  const collect = (field: string, value: unknown) => {
    if (NOT_WORDS.test(field)) return undefined;
    if (typeof value === 'string' && !TIME_OR_DATA.test(value))
      texts.push(...(bodyWords(value) ?? linesOf(value)));
    return value;
  };
  // Ignored: a value may be any text.
  return ignoreErrors(() => JSON.parse(json, collect) ?? null) === undefined ? [json] : texts;
}

/** The text of a saved class is JSON itself. */
function bodyWords(text: string): string[] | undefined {
  return text.startsWith('{"') && text.endsWith('}') ? wordsOf(text) : undefined;
}
