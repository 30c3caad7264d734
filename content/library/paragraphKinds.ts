/** What a paragraph is by its look. */
import { PLACE } from '@core/bible/scriptureWords';

const LONGEST_LINE = 75;
export const NUMBERED = /^[([]?(?:\d+\w{0,2}|[ivxIVX]+|\p{L})[.)\]]/u;
const ENGLISH = /\b(?:and|for|from|in the|of|see|that|the|to|with)\b/i;
const GREEK = /^(?!.*[a-z]{4}).*\p{Script=Greek}{3}/su;
/** Or French. */
const LATIN =
  /(?:\b(?:ad|cum|de|est|et|haec|hic|la|le|non|per|post|qu[aio]\p{L}*|quæ|sed|sit|sunt|tibi|ut)\b.*?){3}/isu;
/** "FVNERIS ET LEGEM PERIMENS" */
const INSCRIPTION = /^(?!.*\p{Ll}{4}).*(?:\p{Lu}V[BCDFGLMNPRST]|QV)/su;
const EDITORS_NOTE = /^\[[^\]]{40,}\]\.?$/;
const RESOLUTION = /^\P{L}*Resolved,/u;
/** The text of a sermon, with its place before or after it. */
const SERMON_TEXT = new RegExp(`^${PLACE}(?:—|(?=\\p{Lu}))[^“”]*$|^[^“”]{20,}—${PLACE}$`, 'u');

/** A line may be a signature, an address, or one of a title page. */
export const isLine = (text: string) => text.length < LONGEST_LINE;

/** Several short lines: a verse, or else an inscription or an address. */
export function isVerse(text: string): boolean {
  const lines = text.split('\n');
  return lines.length > 1 && lines.every(isLine) && !NUMBERED.test(text);
}

/** Greek or Latin that the author explains, a note of his editor's, or what a meeting resolved. */
export function isByOthers(text: string): boolean {
  return isForeign(text) || EDITORS_NOTE.test(text) || RESOLUTION.test(text);
}

export function isForeign(text: string): boolean {
  return (!ENGLISH.test(text) && (GREEK.test(text) || LATIN.test(text))) || INSCRIPTION.test(text);
}

export const isSermonText = (text: string) => SERMON_TEXT.test(text);
