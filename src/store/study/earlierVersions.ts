/**
 * What is written over in a document of My Study stays as an earlier version of it, on this device. A
 * version is the whole record. Most of its lines stand in the next one too, so each is kept once, under
 * its hash.
 */
import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import type { Entry } from '../createKvStore';

const DOCUMENTS = 'quillmeridian_my_study:';
export const VERSIONS_PREFIX = 'qm_my_study_versions:';

const MOST = 40;
/** What stood for so long is kept as it was, however little is changed in it then. */
const REST_MS = 5 * 60_000;

interface Kept {
  /** By their hashes. */
  lines: Record<string, string>;
  /** The oldest first. */
  versions: Version[];
}

interface Version {
  id: string;
  /** The hashes of its lines. */
  text: string;
  /** For how long it stood, in milliseconds. */
  stood: number;
  /** How many of its letters the next version lacks. */
  lost?: number;
}

/** What to write along with these entries, so that no document loses what it held. */
export function earlierVersionEntries(
  entries: Entry[],
  read: (key: string) => string | null,
): Entry[] {
  return entries.flatMap(([key, now]): Entry[] => {
    const before = key.startsWith(DOCUMENTS) ? read(key) : null;
    if (!before || !now || [before, now].some((text) => text.includes('"deleted":true'))) return [];
    const own = VERSIONS_PREFIX + key.slice(DOCUMENTS.length);
    const kept = read(own);
    const next = withWrittenOver(kept, before, now);
    return next === kept ? [] : [[own, next]];
  });
}

/** The versions of a record after it was written over. */
export function withWrittenOver(versions: string | null, before: string, now: string) {
  const kept = readKept(versions);
  return isNewVersion(kept, before, now) ? JSON.stringify(withVersion(kept, before)) : versions;
}

/** The records as they were stored, by the ids of the versions. The latest first. */
export function readVersions(text: string | null): [id: string, record: string][] {
  const kept = readKept(text);
  return kept.versions
    .map((version): [string, string] => [version.id, recordOf(kept, version)])
    .reverse();
}

function readKept(text: string | null): Kept {
  const kept = parseJSON(text) as Kept | undefined;
  const isSound = isPlainObject(kept?.lines) && Array.isArray(kept.versions);
  return isSound ? kept : { lines: {}, versions: [] };
}

function recordOf({ lines }: Kept, version: Version | undefined): string {
  const names = version?.text.split(' ') ?? [];
  return names.map((name) => lines[name]).join('');
}

/** What is typed, or taken out, letter by letter makes no version each second. */
function isNewVersion(kept: Kept, before: string, now: string): boolean {
  const isLess = partsLost(before, now).length > 0;
  if (Date.now() - changedAt(before) >= REST_MS) return isLess || partsLost(now, before).length > 0;
  return isLess && !isTakenOut(recordOf(kept, kept.versions.at(-1)), before, now);
}

/** The user has only taken out parts of the latest version, and goes on beside them. */
function isTakenOut(latest: string, before: string, now: string): boolean {
  const [lost, lostNow] = [before, now].map((text) => placesLost(latest, text));
  const isBeside = (place: number) => lost?.some((other) => Math.abs(place - other) <= 2);
  return partsLost(before, latest).length === 0 && Boolean(lostNow?.every(isBeside));
}

function withVersion(kept: Kept, before: string): Kept {
  const id = textHash(before);
  const versions = kept.versions.filter((version) => version.id !== id);
  const last = versions.pop();
  if (last) {
    const parts = partsLost(recordOf(kept, last), before);
    const isSlip = last.stood < REST_MS && parts.every(({ isSlip }) => isSlip);
    if (!isSlip) versions.push({ ...last, lost: parts.map(({ text }) => text).join('').length });
  }
  if (versions.length >= MOST) versions.splice(leastWorth(versions), 1);

  const lines = new Map(Object.entries(kept.lines));
  const names = linesOf(before).map((line) => {
    let name = textHash(line);
    // Two lines may have one hash.
    while ((lines.get(name) ?? line) !== line) name += '+';
    lines.set(name, line);
    return name;
  });
  versions.push({ id, text: names.join(' '), stood: Date.now() - changedAt(before) });
  const used = new Set(versions.flatMap(({ text }) => text.split(' ')));
  return { lines: Object.fromEntries([...lines].filter(([name]) => used.has(name))), versions };
}

/** Of which the next one has nearly all, or that stood only for a moment. */
function leastWorth(versions: Version[]): number {
  const worths = versions.map(({ stood, lost = 0 }) => (1 + lost) * stood);
  return worths.indexOf(Math.min(...worths));
}

const CHANGED_AT = /"updatedAt":"([^"]*)"/;

const changedAt = (record: string) => Date.parse(CHANGED_AT.exec(record)?.[1] ?? '') || 0;

/** The lines of all texts in the record, and the marks between the texts. */
const linesOf = (record: string) => record.split(/(?<=",|\\n)|(?=",)/);

const BODY = /"body":"[^"\\]*(?:\\.[^"\\]*)*"/;

/** Without what is made anew with each change, as the body of a sermon is. */
function comparedLines(record: string): string[] {
  const text = record.replace(CHANGED_AT, '');
  return linesOf(text.includes('"sermonData":{') ? text.replace(BODY, '') : text);
}

/** Where the lines stand that another record lacks. */
function placesLost(record: string, other: string): number[] {
  const known = new Set(comparedLines(other));
  return comparedLines(record).flatMap((line, at) => (known.has(line) ? [] : at));
}

interface Part {
  text: string;
  /** A few letters within a word, which were typed wrong. */
  isSlip: boolean;
}

/** What of a record has no place in another one, letter by letter. */
function partsLost(record: string, other: string): Part[] {
  const [lines, others] = [comparedLines(record), comparedLines(other)];
  const added = placesLost(other, record);
  return placesLost(record, other)
    .map((place, at) => partLost(lines[place] ?? '', others[added[at] ?? -1] ?? ''))
    .filter(({ text }) => text);
}

function partLost(line: string, other: string): Part {
  const shorter = Math.min(line.length, other.length);
  let start = 0;
  while (start < shorter && line[start] === other[start]) start += 1;
  let end = 0;
  while (end < shorter - start && line.at(-1 - end) === other.at(-1 - end)) end += 1;
  const text = line.slice(start, line.length - end);
  // What is only taken out may go on until nothing is left.
  const isReplaced = other.length > start + end;
  const isInWord = /^\p{L}{2,4}$/u.test((line[start - 1] ?? '') + text);
  return { text, isSlip: isReplaced && isInWord };
}
