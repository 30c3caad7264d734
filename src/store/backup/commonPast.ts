import { isPlainObject } from '@core/isPlainObject';
import { lastChange } from '../merges';

/**
 * What two versions of a value are taken to come from, so that a merge finds no conflict in them: the
 * older version of each record that both have, and none of those that only one has. So the newer
 * version holds, whole, and what is missing is added.
 */
export function commonPast(mine: unknown, theirs: unknown): unknown {
  if (isRecord(mine) && isRecord(theirs))
    return lastChange(theirs) > lastChange(mine) ? mine : theirs;
  if (isPlainObject(mine) && isPlainObject(theirs))
    return Object.fromEntries(
      Object.entries(theirs)
        .filter(([name]) => Object.hasOwn(mine, name))
        .map(([name, value]) => [name, commonPast(mine[name], value)]),
    );
  if (!isSet(mine) || !isSet(theirs)) return theirs;
  const known = new Map(mine.map((entry) => [identityOf(entry), entry]));
  return theirs
    .filter((entry) => known.has(identityOf(entry)))
    .map((entry) => commonPast(known.get(identityOf(entry)), entry));
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return isPlainObject(value) && (value.id !== undefined || lastChange(value) > 0);
}

/** Any other list, of numbers or points, is one value. */
function isSet(value: unknown): value is unknown[] {
  return Array.isArray(value) && value.every((it) => isPlainObject(it) || typeof it === 'string');
}

function identityOf(entry: unknown): string {
  return JSON.stringify((isPlainObject(entry) ? entry.id : undefined) ?? entry);
}
