/** The names of those who speak in a transcript: "MR. RICE:", "Campbell (rising):", "Rice, in reply:" */

const NAME =
  /^[^\S\n]*((?=[^:\n]*\p{L}{3})(?:(?:\p{Lu}[\p{L}.'’-]*|of),? ?){1,7}(?:(?:\([^():\n]{1,40}\)|\[[^[\]:\n]{1,40}\]|in (?:answer|rejoinder|reply)) ?)?):/u;
const IN_CAPITALS = /^(?=.*\p{Lu}{3})(?:Mc|Mac|[\p{Lu}.,'’ -])+(?:[([].*)?$/u;
/** Without a colon, nobody is known to speak. */
const CAPITALS_WITH_STOP = /^[^\S\n]*[A-Z]{3,}(?:\s+[A-Z]{3,})?\.(?! *\d)/;
const ORDINALS = 'first|second|third|fourth|fifth|last';
const GOES_ON =
  'again|also|besides|finally|further|furthermore|hence|however|moreover|next|now|remember|resolved|so|then|therefore|thus|yet';
const HEARERS = 'brethren|friends|gentlemen';
const PARTS =
  'answer|argument|conclusion|date|example|illustration|note|objection|place|point|premise|proof|proposition|question|reason|reply|scripture|subject|summary|text|time|topic|verse';
/** "FIRST:", "Again:" and "MY THIRD REASON:" begin a part of a speech, and "Date:" belongs to its heading. */
const NO_NAME = new RegExp(
  [
    String.raw`^(?:my|our|his|her|your|their|this|these)\b`,
    `^(?:(?:${ORDINALS})(?:ly)?|${GOES_ON}|${HEARERS})$`,
    String.raw`\b(?:${PARTS})s?$`,
  ].join('|'),
  'i',
);
const TITLE =
  /^(?:(?:bishop|bro(?:ther)?|capt(?:ain)?|col(?:onel)?|dr|elder|father|gen(?:eral)?|hon|judge|miss|mrs?|ms|pastor|prof(?:essor)?|rev(?:erend)?|sir)\b\.?\s*)+/i;

/** A line that was broken within a sentence may also begin with a name, or with the sign of a footnote. */
export const ENDS_SENTENCE = /(?:^|[.?!:;"”’)\]—])\s*$/;

/** Who speaks the text that begins so. */
export function speakerOf(speech: string): string | undefined {
  const name = NAME.exec(speech)?.[1]?.trim();
  return name && !NO_NAME.test(name.replace(/, in \p{Ll}+$/u, '')) ? name : undefined;
}

/** "Sir:" is no name. */
const hasTitle = (name: string) => !['', name].includes(name.replace(TITLE, ''));

/**
 * Tells the lines with which speeches begin. In small letters, a name has a title or opens a paragraph
 * somewhere. Within one it is no name where a sentence only goes on, as in "the word of / God: for",
 * nor in a list of points, whose words stand in small letters elsewhere: "Faith:", "Hope:".
 */
export function createSpeakerTest(lines: readonly string[]): (line: string) => boolean {
  const words = new Set(lines.flatMap((line) => line.match(/(?<!\p{L})\p{Ll}+/gu) ?? []));
  const isWord = (name: string) => name.split(' ').every((word) => words.has(word.toLowerCase()));
  const known = new Set<string>();
  const met = new Set<string>();
  for (const [at, line] of lines.entries()) {
    const name = speakerOf(line);
    const above = lines[at - 1]?.trim();
    if (!name || (above && !ENDS_SENTENCE.test(above))) continue;
    if (!above || met.has(name) || !isWord(name)) known.add(name);
    met.add(name);
  }
  return (line) => {
    const name = speakerOf(line);
    if (!name) return CAPITALS_WITH_STOP.test(line);
    return IN_CAPITALS.test(name) || hasTitle(name) || known.has(name);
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
  const [name = ''] = speaker.split(/[,([]/);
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
