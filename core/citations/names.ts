import { oneLine } from '../text/oneLine';

const EDITOR_MARK = /\s*\((?:general\s+)?editors?\)$/i;
const EDITOR_AFTER_COMMA = /,\s*editors?$/i;
const SUFFIX = /^(?:[JS]r\.?|II|III|IV)$/i;
const TRAILING_SUFFIX = /(?:,\s*|\s+)([JS]r\.?|II|III)$/;
/** "Clement of Rome", "Leo X", "St. Patrick", "Justin Martyr" and "T. P." have no surname to put first. */
const NAME_WITHOUT_SURNAME =
  /\b(?:of|the)\b|(?<!\p{L})à |^(?:Saint|St\.|Pope|Anti) |\b(?:Martyr|Chrysostom|Urbanus)$|^\p{L}+ [IVX]+$|^(?:\p{Lu}\.\s*)+$/u;
/** "United Bible Societies" */
const BODY =
  /\b(?:Assembly|Associations?|Bible|Bureau|Commission|Committee|Company|Conference|Convention|Council|Department|Editors|Foundation|Institute|Ministries|Project|Publishers|Publishing|Seminary|Societies|Society|Synod|Union|University)\b|^The /;
/**
 * Particles that begin a surname: in English names those with a capital, in French "du" and "la".
 * Others, such as "von" and "de", follow the given names.
 */
const PARTICLE =
  /^(?:De|Del|Della|Den|Der|Des|Di|Du|La|Le|Mac|St\.|Ten|Van|Vander|Ver|Von|des|du|la|le|les)$/;
const DOUBLE_SURNAMES = /\b(?:Merle d['’]Aubigné)$/;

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
  const isWhole = NAME_WITHOUT_SURNAME.test(name) || BODY.test(name);
  if (isWhole && !name.includes(',')) return name;
  const [rest, suffix] = splitSuffix(name);
  const words = rest.split(/\s+/);
  let start = DOUBLE_SURNAMES.test(rest) ? words.length - 2 : words.length - 1;
  while (start > 1 && PARTICLE.test(words[start - 1] ?? '')) start -= 1;
  if (start < 1) return name;
  const [, elided = '', surname = ''] = /^(d['’])?(.*)$/.exec(words.slice(start).join(' ')) ?? [];
  const given = [...words.slice(0, start), elided].filter(Boolean).join(' ');
  return `${surname}, ${given}${suffix}`;
}

/** As a list of works begins with them: "Jones, Mary, and Ben Writer". */
export function joinInverted([first = '', ...others]: string[]): string {
  const inverted = invertName(first);
  const isTwo = others.length === 1 && inverted.includes(',');
  return isTwo ? `${inverted}, and ${others[0]}` : joinNames([inverted, ...others]);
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
