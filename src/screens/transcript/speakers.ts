/** The names of those who speak in a transcript: "MR. RICE:", "Alexander Campbell (in reply):" */

const NAME =
  /^[^\S\n]*((?=[^:\n]*\p{L}{3})(?:(?:\p{Lu}[\p{L}.'’-]*|of),? ?){1,7}(?:\([^():\n]{1,40}\) ?)?):/u;
const IN_CAPITALS = /^(?=.*\p{Lu}{3})(?:Mc|Mac|[\p{Lu}.,'’ -])+(?:\(.*)?$/u;
/** Without a colon, nobody is known to speak. */
const CAPITALS_WITH_STOP = /^[^\S\n]*[A-Z]{3,}(?:\s+[A-Z]{3,})?\.(?! *\d)/;
/** "FIRST:" and "MY THIRD REASON:" begin a part of a speech. */
const NO_NAME =
  /^(?:my|our|his|her|your|their|this|these)\b|^(?:first|second|third|fourth|fifth|last)(?:ly)?$|\b(?:answer|argument|conclusion|note|objection|point|premise|proof|proposition|question|reason|text)s?$/i;
const TITLE =
  /^(?:(?:bishop|bro(?:ther)?|capt(?:ain)?|col(?:onel)?|dr|elder|father|gen(?:eral)?|hon|judge|miss|mrs?|ms|pastor|prof(?:essor)?|rev(?:erend)?|sir)\b\.?\s*)+/i;

/** Who speaks the text that begins so. */
export function speakerOf(speech: string): string | undefined {
  const name = NAME.exec(speech)?.[1]?.trim();
  return name && !NO_NAME.test(name) ? name : undefined;
}

/** "Sir:" is no name. */
const hasTitle = (name: string) => !['', name].includes(name.replace(TITLE, ''));

/**
 * Tells the lines with which speeches begin. In small letters, a name has a title, or comes again and is
 * no word of the text, as "Again:" is.
 */
export function createSpeakerTest(lines: readonly string[]): (line: string) => boolean {
  const names = lines.map(speakerOf);
  const comeAgain = new Set(names.filter((name, at) => name && names.indexOf(name) !== at));
  const words = new Set(lines.flatMap((line) => line.match(/(?<!\p{L})\p{Ll}+/gu) ?? []));
  const isWord = (name: string) => name.split(' ').every((word) => words.has(word.toLowerCase()));
  return (line) => {
    const name = speakerOf(line);
    if (!name) return CAPITALS_WITH_STOP.test(line);
    return IN_CAPITALS.test(name) || hasTitle(name) || (comeAgain.has(name) && !isWord(name));
  };
}

/**
 * "MR. RICE", "N. L. RICE (in reply)" and "ELDER RICE, OF KENTUCKY" are one man, but Thomas and Alexander
 * Campbell are two; beside them, "MR. CAMPBELL" may be either.
 */
export function createPersonKey(
  speakers: readonly string[],
): (speaker: string) => string | undefined {
  const initials = new Map<string, Set<string>>();
  for (const { surname, initial } of speakers.map(nameOf)) {
    const known = initials.get(surname) ?? new Set();
    initials.set(surname, initial ? known.add(initial) : known);
  }
  return (speaker) => {
    const { surname, initial } = nameOf(speaker);
    if ((initials.get(surname)?.size ?? 0) < 2) return surname;
    return initial && `${initial}. ${surname}`;
  };
}

function nameOf(speaker: string): { surname: string; initial?: string } {
  const [name = ''] = speaker.split(/[,(]/);
  const words = name
    .replace(TITLE, '')
    .toUpperCase()
    .split(/[\s.]+/)
    .filter(Boolean);
  return {
    surname: words.at(-1) ?? '',
    initial: words.length > 1 ? words[0]?.charAt(0) : undefined,
  };
}
