/**
 * What the page and the assistant say to each other. The assistant answers from the library's passages,
 * under the account service's address, `backendBaseUrl`. A refusal has a `detail` for the user.
 */

/** The word for the books of the Restoration Movement, and that for the whole library. */
export const ASSISTANT_SCOPES = ['restoration', 'library'] as const;
export type AssistantScope = (typeof ASSISTANT_SCOPES)[number];
export const ASSISTANT_SCOPE_LABELS: Record<AssistantScope, string> = {
  restoration: 'Restoration writers',
  library: 'Whole library',
};

export interface AssistantQuestion {
  token: string;
  /** The conversation, with the new question at its end. */
  messages: { role: 'user' | 'assistant'; content: string }[];
  /** The verse that the conversation is about, such as "John 3:16", or empty. */
  verse: string;
  /** "sermon", or empty for an answer. */
  mode: string;
  scope: string;
}

export interface AssistantProgress {
  sources?: AssistantSource[];
  /** The answer's characters from `since` on. */
  text?: string;
  /** How many characters the answer has by now. */
  length?: number;
  error?: string;
  status: 'writing' | 'done';
}

/** One numbered source of an answer. */
export interface AssistantSource {
  /** The number of the answer's marks, "[n]". */
  n: number;
  kind: 'verse' | 'passage';
  /** Of a verse: "John 3:16". */
  ref?: string;
  title: string;
  author?: string;
  year?: number;
  page?: string;
  sectionTitle?: string;
  /** In the reader's section list. */
  sectionIdx?: number;
  /** The paragraph's number in the whole book. */
  pn?: number;
  /** A catalogue id. */
  bookId?: string;
  text: string;
}

/** Stands under all that a language model wrote, wherever it is taken. */
export const BY_MODEL =
  'Note: A language model wrote this. Only what stands in “double quotation marks” was found in print; all else is the model’s own, and may be wrong.';

/** Stands under an answer that broke off. */
export const NOT_WHOLE = '(This answer broke off, and is not whole.)';

const NOTE_START = '(looked up: ';
const NOTE = `\\${NOTE_START}[^()]*\\)`;
/**
 * Stands in an answer after words that were looked up, and says where they are, or what is wrong with
 * them. No model can write one: those of its own are taken out.
 */
export const lookedUp = (found: string): string => `${NOTE_START}${found.replace(/[()]/g, '')})`;

/** Of words that are not what they are given for, and stand in no quotation marks after that. */
export const NOTES = {
  noVerse: lookedUp('no such verse'),
  verse: lookedUp('no Bible here has these words in this verse'),
  version: lookedUp('this Bible version is not here'),
  otherVersion: lookedUp('not in this Bible version'),
  /** Of words that a "not" or a fool's mouth denies where they stand. */
  cut: lookedUp('cut short, the sentence does not say so'),
  bible: lookedUp('not in the Bibles here'),
  source: lookedUp('not in this source'),
  library: lookedUp('not in any book here'),
  lexicon: lookedUp('not in the lexicons here'),
  /** Of words that could be taken for a quotation: a summary, an invention, or a text that is not here. */
  unquoted: lookedUp('not in these words in any book here'),
};
/** "no Bible here has these words in this verse; it reads “Jesus wept.”" */
export const withReading = (note: string, reading: string, place = ''): string =>
  lookedUp(`${note.slice(NOTE_START.length, -1)}; ${place}it reads “${reading}”`);
export const isFound = (note: string): boolean =>
  !Object.values(NOTES).some((it) => note.startsWith(it.slice(0, -1)));

const VERSE_READS = 'the verse reads';
/** Of words beside a verse that are not its own, whether or not they say the same. */
export const verseReads = (verse: string): string => lookedUp(`${VERSE_READS} “${verse}”`);
export const isVerseText = (note: string): boolean => note.startsWith(NOTE_START + VERSE_READS);

/** Tells what is in print, and has nothing against what the answer says of it: that has a semicolon. */
const PLACE = new RegExp(
  ` \\${NOTE_START}(?:(?:in|spoken by) [^();]*|${VERSE_READS} [^()]*)\\)`,
  'g',
);
export const withoutPlaces = (text: string): string => text.replace(PLACE, '');

/** Says where words stand and no more: "in Ann Ames, *On Mercy*: The End". */
export const isOnlyPlace = (note: string): boolean =>
  note.startsWith(`${NOTE_START}in `) && !/;| by | the words |who quotes|see there/.test(note);

/** What is wrong with words, and not only where they stand, or that they are the answer's own. */
export const doubtsIn = (text: string): string[] =>
  notesIn(withoutPlaces(text)).filter((note) => note !== NOTES.unquoted);

/** Also without what only looks like one, in other letters or over the end of a line. */
export const withoutNotes = (text: string): string =>
  text.replace(/ ?\([\s*_]*looked[\s*_]+up[\s*_]*:(?:[^()]|\([^()]*\))*\)/gi, '');
export const notesIn = (text: string): string[] => text.match(new RegExp(NOTE, 'g')) ?? [];
export const hasNote = (text: string): boolean => new RegExp(NOTE).test(text);
/** Of words that end there: a stop may come first. The number of a source is no part of it. */
export const noteAfter = (text: string): string | undefined =>
  new RegExp(String.raw`^(?:[^[\]]*\])?[\s.,;:!?*_"”’»]*(${NOTE})`)
    .exec(text)?.[1]
    ?.replace(/\s*\[?\d+\]?(?=[,)])/, '');
