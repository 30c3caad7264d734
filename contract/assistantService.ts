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
  'Note: A language model wrote this. Only what stands in “double quotation marks” was found in print, at the place behind it; all else is unchecked, and may be wrong.';

/** Stands under an answer that broke off. */
export const NOT_WHOLE = '(This answer broke off, and is not whole.)';

/**
 * Stands in an answer for what was looked up: ‹Jesus, John 10:9 KJV› behind a quotation, and below its
 * paragraph the printed text around it, or that of a verse that was named. No model can write one: the check
 * takes such marks for those of a quotation.
 */
const NOTE = /‹[^‹›]*›/g;
export const lookedUp = (found: string): string => `‹${found.replace(/[‹›]/g, '')}›`;

/** "‹not in John 10:9, but …›", "‹worded otherwise in John 10:9›": the print there has other words. */
const IS_DOUBT = /‹(?:not|worded otherwise) /;
export const hasDoubt = (text: string): boolean => IS_DOUBT.test(text);

/** "after ‘Thou shalt not’", "with ‘God rather than’ for ‘…’": how the print differs from what an answer makes of it */
export const DIFFERS = '(?:after|with|without) ‘[^‹›]*’|without [^‹›,]+ name|as a question';
/** Also "‹in no text here›": only the print beside them shows what is right. */
const IS_TO_COMPARE = new RegExp(`‹in no text |‹compare |‹with a ‘not’ |, (?:${DIFFERS})›`);
export const isToCompare = (text: string): boolean => hasDoubt(text) || IS_TO_COMPARE.test(text);

/** Whether a line is a printed text below a paragraph. */
export const isPrintBelow = (line: string): boolean => /^\s*‹[^‹›]*›\s*$/.test(line);

export const notesIn = (text: string): string[] => text.match(NOTE) ?? [];
export const withoutNotes = (text: string): string =>
  text
    .split('\n')
    .filter((line) => !isPrintBelow(line))
    .join('\n')
    .replace(/ ?‹[^‹›]*›/g, '');

/** Of words that end there: a stop may come first. */
export const noteAfter = (text: string): string | undefined =>
  /^[\s.,;:!?*_"”’)]*(‹[^‹›]*›)/.exec(text)?.[1];
