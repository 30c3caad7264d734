/** What a paragraph is by its look. */
import { PLACE } from '@core/bible/scriptureWords';

const LONGEST_LINE = 75;
export const NUMBERED = /^[([]?(?:\d+\w{0,2}|[ivxIVX]+|\p{L})[.)\]]/u;
const ENGLISH = /(?<!\p{L})(?:and|for|from|in the|of|see|that|the|to|with)(?!\p{L})/iu;
const GREEK = /^(?!.*[a-z]{4}).*\p{Script=Greek}{3}/su;
/** Or French. */
const LATIN =
  /(?:(?<!\p{L})(?:ad|cum|de|est|et|haec|hic|la|le|non|per|post|qu[aioæ]\p{L}*|sed|sit|sunt|tibi|ut)(?!\p{L}).*?){3}/isu;
/** A line of Latin verse may have none of those, but half of its words end so. */
const LATIN_WORDS = /(?:ae|æ|unt|ibus|que|[aeiu]m|us|ur|is|[ei]t|os|i|o)(?!\p{L})/giu;
const FEWEST_WORDS = 4;
const ENGLISH_OR_NUMBER =
  /(?<!\p{L})(?:a|all|are|as|at|but|by|dear|ever|he|him|his|I|is|it|many|my|no|not|on|or|our|some|so|their|them|there|this|thy|was|what|who|your?)(?!\p{L})|[-\d“”‘’(]/iu;
/** "FVNERIS ET LEGEM PERIMENS" */
const INSCRIPTION = /^(?!.*\p{Ll}{4}).*(?:\p{Lu}V[BCDFGLMNPRST]|QV)/su;
const EDITORS_NOTE = /^\[[^\]]{40,}\]\.?$/;
const IMPRINT =
  /^(?:All rights reserved|Copyright|Entered according to act|Printed (?:by|in)|Published (?:by|under)|Set up and|Stereotyped by)\b.{0,200}$/is;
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

/** Greek or Latin that the author explains, a note of his editor or printer, or what a meeting resolved. */
export function isByOthers(text: string): boolean {
  const isNoProse = isForeign(text) || isLatinLine(text) || IMPRINT.test(text);
  return isNoProse || EDITORS_NOTE.test(text) || RESOLUTION.test(text);
}

export function isForeign(text: string): boolean {
  return (!ENGLISH.test(text) && (GREEK.test(text) || LATIN.test(text))) || INSCRIPTION.test(text);
}

function isLatinLine(text: string): boolean {
  const words = text.match(/\p{L}+/gu)?.length ?? 0;
  const latin = text.match(LATIN_WORDS)?.length ?? 0;
  return (
    words >= FEWEST_WORDS &&
    latin * 2 >= words &&
    !ENGLISH.test(text) &&
    !ENGLISH_OR_NUMBER.test(text)
  );
}

export const isSermonText = (text: string) => SERMON_TEXT.test(text);
