import { ignoreErrors } from '@/utils/ignoreErrors';
import { syncRuleFor } from '../syncRules';

type Value = string | null;

export interface Resolved {
  value: Value;
  /** Versions that hold words which the value lacks. */
  aside: string[];
}

/** What becomes of a key that is queued here and has been changed by another device. */
export function resolveConflict(key: string, mine: Value, theirs: Value, base: Value): Resolved {
  if (mine === base) return { value: theirs, aside: [] };
  const merge = syncRuleFor(key)?.merge;
  if (!merge) throw new Error(`"${key}" is not a synced key`);
  if (mine === null || theirs === null) {
    // A list that was removed has been emptied. Anything else comes back, for it has new words.
    const left = mine ?? theirs;
    const value = left?.startsWith('[') ? merge(mine ?? '[]', theirs ?? '[]', base) : left;
    return { value, aside: [] };
  }
  const value = merge(mine, theirs, base);
  const known = new Set([...wordsOf(value), ...wordsOf(base ?? '')]);
  const hasMore = (version: string) => wordsOf(version).some((words) => !known.has(words));
  return { value, aside: [mine, theirs].filter(hasMore) };
}

/** Every text in the JSON, but for its times. */
function wordsOf(json: string): string[] {
  const texts: string[] = [];
  const collect = (_: string, value: unknown) => {
    if (typeof value === 'string' && !/^\d{4}-\d\d-\d\dT[\d:.]+Z$/.test(value)) texts.push(value);
    return value;
  };
  return ignoreErrors(() => JSON.parse(json, collect)) === undefined ? [json] : texts;
}
