import { isPlainObject } from '@core/isPlainObject';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { parseJSON } from '@/utils/parseJSON';
import { syncRuleFor } from '../syncRules';
import { linesOf } from '../textMerge';

type Value = string | null;

export interface Resolved {
  value: Value;
  /** What holds words that the value lacks: whole versions where they go on as copies. */
  aside: string[];
}

/** What becomes of a key that is queued here and has been changed by another device. */
export function resolveConflict(key: string, mine: Value, theirs: Value, base: Value): Resolved {
  if (mine === base) return { value: theirs, aside: [] };
  const rule = syncRuleFor(key);
  if (!rule) throw new Error(`"${key}" is not a synced key`);
  const { merge, keepLoser, hasNoWords } = rule;
  if (mine === null || theirs === null) {
    // A list that was removed has been emptied. Anything else comes back, for it has new words.
    const left = mine ?? theirs;
    const value = left?.startsWith('[') ? merge(mine ?? '[]', theirs ?? '[]', base) : left;
    return { value, aside: [] };
  }
  const value = merge(mine, theirs, base);
  if (hasNoWords) return { value, aside: [] };
  const versions = [mine, theirs].map((text) => ({ text, lost: lostWords(text, value, base) }));
  const losers = versions.filter(({ lost }) => lost.length > 0);
  const aside = losers.map(({ text, lost }) => (keepLoser ? text : recordsWith(text, lost)));
  return { value, aside };
}

/** The lines of a version that stand neither in these texts. */
export function lostWords(version: string, ...texts: Value[]): string[] {
  const known = texts.flatMap((text) => wordsOf(text ?? '')).join('\n');
  return wordsOf(version).filter((words) => !known.includes(words));
}

/** What is left of a version without the records in which nothing is lost. */
function recordsWith(version: string, lost: string[]): string {
  const isLost = (value: unknown) =>
    typeof value === 'string' && wordsOf(JSON.stringify(value)).some((line) => lost.includes(line));
  const prune = (value: unknown): unknown => {
    if (Array.isArray(value)) {
      const left = value.map(prune).filter((entry) => entry !== undefined);
      return left.length > 0 ? left : undefined;
    }
    if (!isPlainObject(value)) return isLost(value) ? value : undefined;
    if (value.id !== undefined || Object.values(value).some(isLost)) {
      const hasLost = wordsOf(JSON.stringify(value)).some((line) => lost.includes(line));
      return hasLost ? value : undefined;
    }
    const left = Object.entries(value).map(([name, part]) => [name, prune(part)]);
    const parts = left.filter(([, part]) => part !== undefined);
    return parts.length > 0 ? Object.fromEntries(parts) : undefined;
  };
  const left = prune(parseJSON(version));
  return left === undefined ? version : JSON.stringify(left);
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
