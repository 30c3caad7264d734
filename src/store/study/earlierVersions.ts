/**
 * What is written over in a document, or in work that has yet to be saved as one, stays as an earlier
 * version of it, on this device. A version is the whole record. Most of its lines stand in the next one
 * too, so each is kept once, under its hash.
 */
import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import type { Entry } from '../createKvStore';
import { partsLost } from './partsLost';

const MY_STUDY = 'quillmeridian_my_study:';
const MANUSCRIPTS = 'qm_writing_doc:';
/** By the ids of the documents of My Study that it will be. */
export const UNSAVED_PREFIX = 'qm_unsaved_work:';
const KEEPING = [MY_STUDY, MANUSCRIPTS, UNSAVED_PREFIX];
export const VERSIONS_PREFIX = 'qm_my_study_versions:';

/** Beyond so many, those go of which others have all. */
const MANY = 40;
/** Beyond so many, that one goes which has least of its own. */
const MOST = 400;
/** What stood for so long is kept as it was, however little is changed in it then. */
const REST_MS = 5 * 60_000;
const MINUTE_MS = 60_000;
const NIGHT_MS = 8 * 60 * MINUTE_MS;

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
  /** How many letters that stood for a minute neither the version before it has nor the next. */
  own?: number;
}

/** Where the earlier versions of a record are kept: those of My Study by their ids alone. */
export function versionsKey(key: string): string {
  const prefix = [MY_STUDY, UNSAVED_PREFIX].find((start) => key.startsWith(start)) ?? '';
  return VERSIONS_PREFIX + key.slice(prefix.length);
}

/** The record whose earlier versions are kept there. */
export function recordKey(versions: string): string {
  const name = versions.slice(VERSIONS_PREFIX.length);
  return name.startsWith(MANUSCRIPTS) ? name : MY_STUDY + name;
}

/** What to write along with these entries, so that no record loses what it held. */
export function earlierVersionEntries(
  entries: Entry[],
  read: (key: string) => string | null,
): Entry[] {
  return entries.flatMap(([key, now]): Entry[] => {
    const before = KEEPING.some((prefix) => key.startsWith(prefix)) ? read(key) : null;
    if (!before || !now || [before, now].some((text) => text.includes('"deleted":true'))) return [];
    const stood = Date.now() - changedAt(before);
    const hasRested = stood >= REST_MS && partsLost(now, before).length > 0;
    if (!hasRested && partsLost(before, now).length === 0) return [];
    const kept = readKept(read(versionsKey(key)));
    const latest = recordOf(kept, kept.versions.at(-1));
    // The last of all under its title may be a whole work, over which the next one is typed.
    const isLater = changedAt(before) > changedAt(latest);
    const isLast =
      isLater && titleOf(before) === titleOf(latest) && titleOf(before) !== titleOf(now);
    // What is typed, or taken out, letter by letter makes no version each second.
    if (stood < MINUTE_MS && !isLast && partsLost(before, latest).length === 0) return [];
    return [[versionsKey(key), JSON.stringify(withVersion(kept, before))]];
  });
}

/** With the records as they were stored, the latest first. */
export function readVersions(text: string | null) {
  const kept = readKept(text);
  return kept.versions
    .map((version) => ({ id: version.id, stood: version.stood, record: recordOf(kept, version) }))
    .reverse();
}

/** What to write so that the earlier versions of one record go on with another. */
export function movedVersions(
  from: string,
  to: string,
  read: (key: string) => string | null,
): Entry[] {
  const [moved, there] = [from, to].map((key) => readKept(read(versionsKey(key))));
  if (!moved?.versions.length || !there || versionsKey(from) === versionsKey(to)) return [];
  const lines = { ...there.lines, ...moved.lines };
  const versions = [...there.versions, ...moved.versions];
  const timeOf = (version: Version) => changedAt(recordOf({ lines, versions }, version));
  versions.sort((a, b) => timeOf(a) - timeOf(b));
  return [
    [versionsKey(to), JSON.stringify({ lines, versions })],
    [versionsKey(from), null],
  ];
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

function withVersion(kept: Kept, before: string): Kept {
  const id = textHash(before);
  const versions = kept.versions.filter((version) => version.id !== id);
  const last = versions.at(-1);
  const lostOfLast = last && last.stood < REST_MS ? partsLost(recordOf(kept, last), before) : null;
  if (lostOfLast?.every(({ isSlip }) => isSlip)) versions.pop();

  const lines = { ...kept.lines };
  const text = linesOf(before).map((line) => addLine(lines, line));
  versions.push({ id, text: text.join(' '), stood: Date.now() - changedAt(before) });
  if (versions.length > MANY) makeRoom({ lines, versions });
  const used = new Set(versions.flatMap(({ text }) => text.split(' ')));
  const usedLines = Object.entries(lines).filter(([name]) => used.has(name));
  return { lines: Object.fromEntries(usedLines), versions };
}

const HASHED_LETTERS = 10_000;

/** Gives the name under which it is kept. */
function addLine(lines: Kept['lines'], line: string): string {
  // The end will do of a line with a picture.
  let name = textHash(line.slice(-HASHED_LETTERS));
  // Two lines may have one hash.
  while ((lines[name] ?? line) !== line) name += '+';
  lines[name] = line;
  return name;
}

/** Takes out the version that has least of its own. The latest stays: its next one is still being written. */
function makeRoom(kept: Kept): void {
  const { versions } = kept;
  const older = versions.slice(0, -1).map((version, at) => {
    version.own ??= countOwn(kept, at);
    return { at, own: version.own, stood: version.stood };
  });
  const [least] = older.sort((a, b) => a.own - b.own || a.stood - b.stood);
  if (!least || (least.own > 0 && versions.length <= MOST)) return;
  versions.splice(least.at, 1);
  for (const beside of versions.slice(Math.max(0, least.at - 1), least.at + 1)) delete beside.own;
}

/** All that stood overnight is its own: that was finished, and no two drafts together are it. */
function countOwn(kept: Kept, at: number): number {
  const [before = '', text = '', next = ''] = [at - 1, at, at + 1].map((place) =>
    recordOf(kept, kept.versions[place]),
  );
  const stood = kept.versions[at]?.stood ?? 0;
  if (stood > NIGHT_MS) return text.length;
  // What neither neighbour has was written after the one and gone before the other.
  const endOfBefore = changedAt(before) + (kept.versions[at - 1]?.stood ?? 0);
  if (changedAt(text) + stood - endOfBefore < MINUTE_MS) return 0;
  const own = partsLost(text, before, next).filter(({ isSlip }) => !isSlip);
  return own.reduce((sum, part) => sum + part.text.length, 0);
}

const CHANGED_AT = /"updatedAt":"([^"]*)"/;

const changedAt = (record: string) => Date.parse(CHANGED_AT.exec(record)?.[1] ?? '') || 0;

const titleOf = (record: string) => /"title":("(?:[^"\\]|\\.)*")/.exec(record)?.[1];

const SHORT = 60;

/** The lines of all texts in the record. Short ones stand together with what is between them. */
function linesOf(record: string): string[] {
  const lines: string[] = [];
  for (const line of splitAfter('",', record).flatMap((text) => splitAfter('\\n', text))) {
    const last = lines.at(-1);
    if (last !== undefined && last.length < SHORT && line.length < SHORT)
      lines[lines.length - 1] = last + line;
    else lines.push(line);
  }
  return lines;
}

const splitAfter = (mark: string, text: string) =>
  text.split(mark).map((part, at, { length }) => (at < length - 1 ? part + mark : part));
