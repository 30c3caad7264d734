/**
 * What is written over in a document, or in work that has yet to be saved as one, stays as an earlier
 * version of it, on this device. A version is the whole record. Most of its lines stand in the next one
 * too, so each is kept once, under its hash.
 */
import { nameEachPicture } from '@contract/pictureNames';
import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import type { Entry } from '../createKvStore';

const MY_STUDY = 'quillmeridian_my_study:';
const MANUSCRIPTS = 'qm_writing_doc:';
/** By the ids of the documents of My Study that it will be. */
export const UNSAVED_PREFIX = 'qm_unsaved_work:';
const KEEPING = [MY_STUDY, MANUSCRIPTS, UNSAVED_PREFIX];
export const VERSIONS_PREFIX = 'qm_my_study_versions:';

/** Beyond these, one of which others have all makes room for the next. */
const MANY = 40;
const MOST = 400;
/** What stood for so long is kept as it was, however little is changed in it then. */
const REST_MS = 5 * 60_000;
const MINUTE_MS = 60_000;
const NIGHT_MS = 8 * 60 * MINUTE_MS;
/** In letters. */
const SHORT = 60;
const LONG = 10_000;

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
    const isLess = partsLost(before, now).length > 0;
    if (!isLess && (stood < REST_MS || partsLost(now, before).length === 0)) return [];
    const kept = readKept(read(versionsKey(key)));
    // What is typed, or taken out, letter by letter makes no version each second.
    const latest = recordOf(kept, kept.versions.at(-1));
    if (stood < MINUTE_MS && partsLost(before, latest).length === 0) return [];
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
  const isSlip = (of: Version) =>
    of.stood < REST_MS && partsLost(recordOf(kept, of), before).every((part) => part.isSlip);
  if (last && isSlip(last)) versions.pop();

  const lines = new Map(Object.entries(kept.lines));
  const names = linesOf(before).map((line) => {
    // Of a picture the end will do.
    let name = textHash(line.slice(-LONG));
    // Two lines may have one hash.
    while ((lines.get(name) ?? line) !== line) name += '+';
    lines.set(name, line);
    return name;
  });
  versions.push({ id, text: names.join(' '), stood: Date.now() - changedAt(before) });
  makeRoom({ lines: Object.fromEntries(lines), versions });
  const used = new Set(versions.flatMap(({ text }) => text.split(' ')));
  return { lines: Object.fromEntries([...lines].filter(([name]) => used.has(name))), versions };
}

/**
 * Takes out a version of which others have all that stood for a minute, but none that stood overnight: that
 * was finished, and no two drafts together are it. The latest stays: its next one is still being written.
 */
function makeRoom(kept: Kept): void {
  const { versions } = kept;
  if (versions.length <= MANY) return;
  const textAt = (at: number) => recordOf(kept, versions[at]);
  const endOf = (at: number) => changedAt(textAt(at)) + (versions[at]?.stood ?? 0);
  const lettersOf = (at: number) => {
    if (Number(versions[at]?.stood) > NIGHT_MS) return textAt(at).length;
    // What neither neighbour has was written after the one and gone before the other.
    if (endOf(at) - endOf(at - 1) < MINUTE_MS) return 0;
    return partsLost(textAt(at), textAt(at - 1), textAt(at + 1))
      .filter(({ isSlip }) => !isSlip)
      .reduce((sum, { text }) => sum + text.length, 0);
  };
  const older = versions.slice(0, -1).map((version, at) => {
    version.own ??= lettersOf(at);
    return { at, own: version.own, stood: version.stood };
  });
  const [least] = older.sort((a, b) => a.own - b.own || a.stood - b.stood);
  if (!least || (least.own > 0 && versions.length <= MOST)) return;
  versions.splice(least.at, 1);
  for (const beside of versions.slice(Math.max(0, least.at - 1), least.at + 1)) delete beside.own;
}

const CHANGED_AT = /"updatedAt":"([^"]*)"/;

const changedAt = (record: string) => Date.parse(CHANGED_AT.exec(record)?.[1] ?? '') || 0;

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

/** Fields that hold no words of the user, or only what another field has too. */
const NOT_WRITTEN =
  /(Id|At|Type)$|^(id|kind|type|align|float|created|removed|supports|to|focusBlock|category|fromWriting|written|worksheet)$/;

/** What was written or drawn in a record. A picture stands there by its end. */
function writtenLines(record: string): string[] {
  const value = parseJSON(nameEachPicture(record, (picture) => picture.slice(-PICTURE_END)));
  // Of a sermon and a manuscript these are made anew with each change.
  const isMade = isPlainObject(value) && (value.sermonData || value.doc);
  return linesIn('', isMade ? { ...value, title: '', body: '' } : value);
}

const PICTURE_END = 100;

function linesIn(field: string, value: unknown): string[] {
  if (NOT_WRITTEN.test(field)) return [];
  // The body of a saved class is JSON itself.
  const inner = typeof value === 'string' && value.startsWith('{"') ? parseJSON(value) : undefined;
  // An editor writes the space at the end of a line as another sign, until a word follows.
  if (typeof value === 'string' && !inner) return value.replace(/&nbsp;|\xa0/g, ' ').split('\n');
  if (Array.isArray(value))
    return typeof value[0]?.[0] === 'number'
      ? [value.join(' ')]
      : value.flatMap((part) => linesIn(field, part));
  const parts = Object.entries(inner ?? value ?? {});
  return parts.flatMap(([name, part]) => linesIn(name, part));
}

interface Part {
  text: string;
  /** A few letters within a word, which were typed wrong. */
  isSlip: boolean;
}

/** What of a record has no place in any of the others, letter by letter. */
function partsLost(record: string, ...others: string[]): Part[] {
  const lines = writtenLines(record);
  const lost = others.map((other) => partsByPlace(lines, writtenLines(other)));
  return lines.flatMap((_, place) => {
    const parts = lost.flatMap((parts) => parts.get(place) ?? []);
    const [least] = parts.sort((a, b) => a.text.length - b.text.length);
    return least && parts.length === others.length ? least : [];
  });
}

/** By the places of their lines. */
function partsByPlace(lines: string[], others: string[]): Map<number, Part> {
  const known = new Set(others);
  const added = linesAdded(lines, others);
  const lost = [...lines.entries()].filter(([, line]) => !known.has(line));
  const parts = lost.map(([place, line], at): [number, Part] => [
    place,
    partLost(line, added[at] ?? ''),
  ]);
  return new Map(parts.filter(([, { text }]) => text));
}

/** Also one that stands there more often than before. */
function linesAdded(before: string[], now: string[]): string[] {
  const counts = new Map<string, number>();
  for (const line of before) counts.set(line, (counts.get(line) ?? 0) + 1);
  return now.filter((line) => {
    const count = counts.get(line) ?? 0;
    counts.set(line, count - 1);
    return count <= 0;
  });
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
  const isInWord = /^\p{L}{2,4}$/u.test((line[start - 1] ?? ' ') + text);
  return { text, isSlip: isReplaced && isInWord };
}
