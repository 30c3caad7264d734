import { oneLine } from '../text/oneLine';

export const EDITOR_MARK = /\s*\((?:general\s+)?editors?\)$/i;
const EDITOR_AFTER_COMMA = /,\s*editors?$/i;
const SUFFIX = /^(?:[JS]r\.?|II|III|IV)$/i;
const TRAILING_SUFFIX = /(?:,\s*|\s+)([JS]r\.?|II|III)$/;
/** "Church of God", "Justin the Martyr": such a name has no surname to put first. */
export const NAME_WITHOUT_SURNAME = /\b(?:of|the)\b/;

export interface Names {
  authors: string[];
  editors: string[];
}

export function splitAuthors(book: { author?: string | null; editors?: string | null }): Names {
  const text = (book.author ?? '').trim();
  const names = splitNames(text);
  const areEditors = withoutEditorMark(text) !== text || text === book.editors;
  const editors = splitNames(book.editors ?? '');
  if (areEditors) return { authors: [], editors: editors.length > 0 ? editors : names };
  return { authors: names, editors };
}

export function splitNames(text: string): string[] {
  return withoutEditorMark(text.trim())
    .split(/\s*(?:&|\band\b|;)\s*/)
    .flatMap(splitAtCommas)
    .map(normalizeAuthorName)
    .filter((name) => name && !/^(?:various|unknown)$/i.test(name));
}

function withoutEditorMark(text: string): string {
  return text.replace(EDITOR_MARK, '').replace(EDITOR_AFTER_COMMA, '');
}

function splitAtCommas(text: string): string[] {
  const pieces: string[] = [];
  for (const piece of text.split(',').map((it) => it.trim())) {
    if (SUFFIX.test(piece) && pieces.length > 0) pieces.push(`${pieces.pop()}, ${piece}`);
    else if (piece) pieces.push(piece);
  }
  const isInverted = pieces.length === 2 && !/\s/.test(pieces[0] ?? '');
  return isInverted ? [pieces.join(', ')] : pieces;
}

/** "Smith, J.B." gives "J. B. Smith". */
export function normalizeAuthorName(name: string): string {
  const text = oneLine(name);
  const [, surname, given = ''] = /^([^\s,]+),\s*([^,]+)$/.exec(text) ?? [];
  const ordered = surname && !SUFFIX.test(given) ? `${given} ${surname}` : text;
  return ordered.replace(/(?<=(?<!\p{L})\p{Lu}\.)(?=\p{Lu})/gu, ' ');
}

/** "John Smith Jr." gives "Smith, John, Jr.". */
export function invertName(name: string): string {
  if (NAME_WITHOUT_SURNAME.test(name) && !name.includes(',')) return name;
  const [rest, suffix] = splitSuffix(name);
  const words = rest.split(/\s+/);
  if (words.length < 2) return name;
  return `${words.at(-1)}, ${words.slice(0, -1).join(' ')}${suffix}`;
}

/** The name, and its suffix with a comma before it. */
export function splitSuffix(name: string): [rest: string, suffix: string] {
  const match = TRAILING_SUFFIX.exec(name);
  return match ? [name.slice(0, match.index), `, ${match[1]}`] : [name.trim(), ''];
}

export function joinNames(names: string[]): string {
  return names.length < 3 ? names.join(' and ') : joinWithLast(names, ', and ');
}

export function joinWithLast(names: string[], lastJoint: string): string {
  if (names.length < 2) return names.join();
  return names.slice(0, -1).join(', ') + lastJoint + names.at(-1);
}
