import { emit } from '@contract/events';
import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import type { Entry } from './createKvStore';
import { kvStore } from './kvStore';
import { lostWords, wordsOf } from './lostWords';
import { mergeByRecord } from './merges';
import { isNewSermon } from './sermonMerge';
import { setAsideEntry } from './setAside';
import { eachMyStudyItem } from './study/myStudy';
import { type SyncRule, syncRuleFor } from './syncRules';

type Value = string | null;

interface Versions {
  mine: Value;
  theirs: Value;
  /** What both were made from, where that is known: what a version has changed in it is no loss. */
  base: Value;
  /** Where nobody knows the base: what the merge takes for it. Words that only this has count as lost. */
  likelyBase?: Value;
}

export interface Resolved {
  value: Value;
  /** What holds words that the value lacks: whole versions where they go on as copies. */
  aside: string[];
}

export const SERMON_KEY = 'qm_sermon_draft';

/** For what stays on this device. */
const LOCAL_RULE: SyncRule = { merge: mergeByRecord() };

/** What becomes of a key that is queued here and has been changed by another device. */
export function resolveConflict(key: string, versions: Versions): Resolved {
  const { mine, theirs, base, likelyBase = base } = versions;
  if (mine === base) return { value: theirs, aside: [] };
  if (theirs === base) return { value: mine, aside: [] };
  const { merge, keepLoser, hasNoWords, whenAbsent } = syncRuleFor(key) ?? LOCAL_RULE;
  if (mine === null || theirs === null) {
    const left = mine ?? theirs;
    if (whenAbsent && left !== null) {
      const absent = whenAbsent(left);
      return resolveConflict(key, { ...versions, mine: mine ?? absent, theirs: theirs ?? absent });
    }
    // A list that was removed has been emptied. Anything else comes back, for it has new words.
    const value = left?.startsWith('[') ? merge(mine ?? '[]', theirs ?? '[]', base) : left;
    return { value, aside: [] };
  }
  if (hasNoWords) return { value: merge(mine, theirs, base), aside: [] };
  const value = merge(mine, theirs, likelyBase);
  const checked = [mine, theirs].map((text) => ({ text, lost: lostWords(text, value, base) }));
  const losers = checked.filter(({ lost }) => lost.length > 0);
  const aside = losers.map(({ text, lost }) => (keepLoser ? text : recordsWith(text, lost)));
  return { value, aside };
}

/**
 * What to write so that all words of both versions go on: in the merged value, in copies beside it, or
 * set aside. `from` names where each version was written, for the titles of copies.
 */
export function joinedEntries(
  key: string,
  versions: Versions,
  from: { mine: string; theirs: string },
): Entry[] {
  const { value, aside } = resolveConflict(key, versions);
  const { keepLoser } = syncRuleFor(key) ?? LOCAL_RULE;
  const beside = aside.flatMap((text, at) => {
    if (key === SERMON_KEY && isAnotherSermon(text, value) && isInMyStudy(text)) return [];
    const copy = keepLoser?.(text, text === versions.mine ? from.mine : from.theirs) ?? [];
    return copy.length > 0 ? copy : setAsideOnce(key, text, at);
  });
  // A copy that an earlier merge has made may have been written in since.
  return [...beside.filter(([copy]) => isAbsent(kvStore.getItem(copy))), [key, value]];
}

/** The document of the same sermon is written over next. */
function isAnotherSermon(sermon: string, kept: Value): boolean {
  const [one, other] = [sermon, kept].map((text) => parseJSON(text));
  return isPlainObject(one) && isPlainObject(other) && isNewSermon(one, other);
}

/** Whether a document there has all words of the sermon, which then needs no copy. */
export function isInMyStudy(sermon: string): boolean {
  const texts = [...eachMyStudyItem()].map(({ sermonData }) => JSON.stringify(sermonData));
  return texts.some((text) => lostWords(sermon, text ?? '').length === 0);
}

/**
 * Writes records of any kind, made anew when another window wrote first. Who keeps lists of records
 * then looks for new ones, as after a sync.
 */
export function writeRecords(make: () => Entry[]): Entry[] {
  let entries: Entry[] = [];
  kvStore.updateItems(() => {
    entries = make();
    return entries;
  });
  if (entries.length > 0) emit('qm-kv-pulled', { keys: entries.map(([key]) => key) });
  return entries;
}

function setAsideOnce(key: string, text: string, at: number): Entry[] {
  const earlier = kvStore.keys().filter((other) => other.startsWith(`qm_set_aside:${key}:`));
  const isKept = lostWords(text, ...earlier.map(kvStore.getItem)).length === 0;
  return isKept ? [] : setAsideEntry(key, text, earlier.length + at);
}

/** There is no such record, or no longer. */
export function isAbsent(text: Value): boolean {
  if (!text?.includes('"deleted":true')) return text === null;
  return (parseJSON(text) as { deleted?: unknown } | undefined)?.deleted === true;
}

/** What is left of a version without the records in which nothing is lost. */
function recordsWith(version: string, lost: string[]): string {
  const holdsLost = (value: unknown) =>
    wordsOf(JSON.stringify(value)).some((line) => lost.includes(line));

  function prune(value: unknown): unknown {
    if (Array.isArray(value)) return value.filter(holdsLost).map(prune);
    const isMap = isPlainObject(value) && value.id === undefined;
    // What holds texts of its own is a record too.
    if (!isMap || Object.values(value).some((it) => typeof it === 'string')) return value;
    const parts = Object.entries(value).filter(([, part]) => holdsLost(part));
    return Object.fromEntries(parts.map(([name, part]) => [name, prune(part)]));
  }
  const value = parseJSON(version);
  return value === undefined ? version : JSON.stringify(prune(value));
}
