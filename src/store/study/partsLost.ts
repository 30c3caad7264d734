import { nameEachPicture } from '@contract/pictureNames';
import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';

interface LostPart {
  text: string;
  /** A few letters within a word, which were typed wrong. */
  isSlip: boolean;
}

/** What was written or drawn in a record and has no place in any of the others, letter by letter. */
export function partsLost(record: string, ...others: string[]): LostPart[] {
  const lines = writtenLines(record);
  const lost = others.map((other) => lostOfEachLine(lines, writtenLines(other)));
  return lines.flatMap((_, at) => {
    const parts = lost.flatMap((ofLines) => ofLines[at] ?? []);
    const [least] = parts.sort((a, b) => a.text.length - b.text.length);
    return least && parts.length === others.length ? least : [];
  });
}

/** Each line that is gone is compared with the new one that stands in its place. */
function lostOfEachLine(lines: string[], now: string[]): (LostPart | undefined)[] {
  const kept = new Set(now);
  const added = linesAdded(lines, now).values();
  return lines.map((line) => {
    if (kept.has(line)) return undefined;
    const lost = partLost(line, added.next().value ?? '');
    return lost.text ? lost : undefined;
  });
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

function partLost(line: string, now: string): LostPart {
  const shorter = Math.min(line.length, now.length);
  let start = 0;
  while (start < shorter && line[start] === now[start]) start += 1;
  let end = 0;
  while (end < shorter - start && line.at(-1 - end) === now.at(-1 - end)) end += 1;
  const text = line.slice(start, line.length - end);
  // What is only taken out may go on until nothing is left.
  const isReplaced = now.length > start + end;
  const isInWord = /^\p{L}{2,4}$/u.test((line[start - 1] ?? ' ') + text);
  return { text, isSlip: isReplaced && isInWord };
}

/** Fields that hold no words of the user, or only what another field has too. */
const NOT_WRITTEN =
  /(Id|At|Type)$|^(id|kind|type|align|float|created|removed|supports|to|focusBlock|category|fromWriting|written|worksheet)$/;

/** Enough of a picture to know it by. */
const PICTURE_END = 100;

function writtenLines(record: string): string[] {
  const value = parseJSON(nameEachPicture(record, (picture) => picture.slice(-PICTURE_END)));
  // Of a sermon and a manuscript these are made anew with each change.
  const isMade = isPlainObject(value) && (value.sermonData || value.doc);
  return linesIn('', isMade ? { ...value, title: '', body: '' } : value);
}

function linesIn(field: string, value: unknown): string[] {
  if (NOT_WRITTEN.test(field)) return [];
  // The body of a saved class is JSON itself.
  const inner = typeof value === 'string' && value.startsWith('{"') ? parseJSON(value) : undefined;
  // An editor writes the space at the end of a line as another sign, until a word follows.
  if (typeof value === 'string' && !inner) return value.replace(/&nbsp;|\xa0/g, ' ').split('\n');
  const isStroke = Array.isArray(value) && typeof value[0]?.[0] === 'number';
  if (isStroke) return [value.join(' ')];
  if (Array.isArray(value)) return value.flatMap((part) => linesIn(field, part));
  return Object.entries(inner ?? value ?? {}).flatMap(([name, part]) => linesIn(name, part));
}
