/**
 * Without quotation marks anything may be meant as another's words. So each sentence is cut at its stops.
 * Some of its parts lead up to words or sign them: they name a man or a verse. Of the other parts, what
 * is in print is a quotation, and what is in none is the answer's own.
 */
import { SAYS } from '@core/text/sayingVerbs';
import { VERSION } from './attribution';
import { REFERENCE } from './hiddenReferences';
import { type Name, namesOf, SAYING } from './speakers';

/** From one character of a sentence up to another. */
export interface Stretch {
  from: number;
  to: number;
}

interface Part extends Stretch {
  text: string;
  /** The stops behind it. */
  border: string;
}

interface Known {
  isSpeaker(name: Name): boolean;
  isStranger(name: Name): boolean;
  isTitle(words: string): boolean;
  isInPrint(words: string): boolean;
}

interface Surroundings extends Known {
  /** What of the sentence is in print. */
  printed?: Stretch;
  /** Whether a neighbour names the man or the verse. */
  isNamedBeside: boolean;
  /** Whether words tell the verse that is named. */
  isRetold(words: string): boolean;
}

/** A reference in the middle of a sentence is one of its words. */
const LONE_REFERENCE = String.raw`(?<=^[^\p{L}]*|[(—–*|,:-]\s*)${REFERENCE}${VERSION}(?=\s*(?:[^\p{L}\s]|\p{Lu}|$))`;
const STOP = String.raw`(?:[:;,.!?—–|()[\]{}*_>\n]|(?<=\s)-(?=\s)|(?<=\[)\d+(?=\])|${LONE_REFERENCE})`;
const STOPS = String.raw`\s*${STOP}(?:\s*${STOP})*\s*`;
const BORDER = new RegExp(STOPS, 'gu');
/** "Paul says that God is love" */
const BORDER_OF_QUOTATION = new RegExp(String.raw`(?:${STOPS}|\s)that\s+|${STOPS}`, 'gu');

/** Fewer words are met in print by chance. */
const FEWEST_PRINTED = 4;
const FIRST_WORDS = /^\P{L}*(?:\p{L}[\p{L}’'-]*\P{L}+){0,4}\p{L}[\p{L}’'-]*/u;
/** Fewer are a label. */
const FEWEST_OWN = 3;
const LONGEST_NAME = 4;
const LONGEST_SIGNATURE = 5;
/** A longer sentence tells something itself. */
const LONGEST_LEAD = 10;

const HAS_REFERENCE = new RegExp(REFERENCE);
/** "Romans 8:28 – …" */
const BEGINS_WITH_VERSE = new RegExp(
  String.raw`^[^\p{L}]*${REFERENCE}${VERSION}[*_)]*\s*[:—–-]`,
  'u',
);
/** "He loved it as it was (Romans 5:8)." */
const ENDS_WITH_VERSE = new RegExp(String.raw`\p{L}.*\([^()]*${REFERENCE}[^()]*\)[^\p{L}]*$`, 'u');
/** In italics or bold, with the number of its source */
const IS_SET_OFF = /^[.,;:!?]*[*_]+[\s.,;:!?]*\[\d/;
const BEGINS_WITH_HIM = /^[^\p{L}]*(?:He|His|She|Her|They|Their)\b/u;
/** "He observes", "His motto", "Memory verse" */
const IS_SAYING = new RegExp(
  String.raw`${SAYS}|${SAYING}|\b(?:[Vv]erse|[Tt]ext|[Rr]eading)\b`,
  'u',
);
const HE_SAYS = new RegExp(
  String.raw`\b(?:[Hh]e|[Ss]he|[Ii]t|[Hh]is|[Hh]er)\b.{0,40}(?:${SAYS}|${SAYING})`,
  'u',
);

/** The first stretch of a sentence, from stop to stop, that is in print. */
export function findPrinted(sentence: string, { isInPrint }: Known): Stretch | undefined {
  const parts = partsOf(sentence, BORDER_OF_QUOTATION);
  for (const { from } of parts) {
    const rest = sentence.slice(from);
    if (countWords(rest) < FEWEST_PRINTED) return undefined;
    if (!isInPrint(FIRST_WORDS.exec(rest)?.[0] ?? rest)) continue;
    const last = parts.findLast(({ to }) => {
      const words = sentence.slice(from, to);
      return countWords(words) >= FEWEST_PRINTED && isInPrint(words);
    });
    if (last) return { from, to: last.to };
  }
  return undefined;
}

/** The answer's own words in a sentence, if it or a neighbour names another whose words they could be. */
export function findOwn(sentence: string, surroundings: Surroundings): Stretch | undefined {
  const { printed, isNamedBeside, isTitle, isInPrint, isRetold } = surroundings;
  const parts = partsOf(sentence, BORDER);
  const leads = parts.filter((part) => isLead(part, surroundings));
  const isNamed =
    isNamedBeside ||
    HAS_REFERENCE.test(sentence) ||
    parts.some(({ border }) => IS_SET_OFF.test(border)) ||
    leads.some(
      ({ text, to }) => speaksOfOne(text, surroundings) || !isLabel(sentence.slice(0, to)),
    );
  if (!isNamed) return undefined;

  const isPrinted = ({ from, to }: Part) => printed && from < printed.to && to > printed.from;
  const all = parts.filter(
    (part) => !leads.includes(part) && !isPrinted(part) && !isTitle(part.text),
  );
  const colon = leads.findLast(({ border }) => border.includes(':'))?.to ?? 0;
  const behind = all.filter(({ from }) => from >= colon);
  const own = countAll(behind) >= FEWEST_OWN ? behind : all;
  const [first, last] = [own[0], own.at(-1)];
  if (!first || !last || countAll(own) < FEWEST_OWN) return undefined;

  // What a verse "says" is more than what it tells.
  const isSaid =
    BEGINS_WITH_VERSE.test(sentence) ||
    leads.some(({ text, border }) => border.includes(':') && IS_SAYING.test(text));
  const words = sentence.slice(first.from, last.to);
  if (isInPrint(words) || (!isSaid && isRetold(words))) return undefined;
  const [closing = ''] = /^[.!?]?[*_]+/.exec(last.border) ?? [];
  return { from: first.from, to: last.to + closing.length };
}

/** "Luther is worth hearing.", "Memory verses for the month:", but "Luther was a monk. He …" tells of him. */
export function isLeadIn(before: string, sentence: string, known: Known): boolean {
  if (countWords(before) > LONGEST_LEAD || ENDS_WITH_VERSE.test(before)) return false;
  const isSpeaking = speaksOfOne(before, known);
  return /:[^\p{L}]*$/u.test(before)
    ? isSpeaking || IS_SAYING.test(before)
    : isSpeaking && !BEGINS_WITH_HIM.test(sentence);
}

/** "J. C. Ryle", "That is Luther." */
export const isSignature = (after: string, known: Known) =>
  !/^\s*#/.test(after) && countWords(after) <= LONGEST_SIGNATURE && speaksOfOne(after, known);

function partsOf(sentence: string, border: RegExp): Part[] {
  const parts: Part[] = [];
  let from = 0;
  for (const found of [...sentence.matchAll(border), { 0: '', index: sentence.length }]) {
    const text = sentence.slice(from, found.index);
    const last = parts.at(-1);
    if (/[\p{L}\p{Co}]/u.test(text)) parts.push({ from, to: found.index, text, border: found[0] });
    else if (last) last.border += text + found[0];
    from = found.index + found[0].length;
  }
  return parts;
}

const countWords = (text: string) => text.match(/\p{L}[\p{L}’'-]*/gu)?.length ?? 0;
const countAll = (parts: readonly Part[]) =>
  parts.reduce((count, { text }) => count + countWords(text), 0);
const isLabel = (text: string) => countWords(text) < FEWEST_OWN;

/** Whether a text names a man or a verse whose words could stand beside it. */
const speaksOfOne = (text: string, { isSpeaker, isStranger }: Known) =>
  HAS_REFERENCE.test(text) ||
  HE_SAYS.test(text) ||
  namesOf(text).some((name) => isSpeaker(name) || isStranger(name));

/** What leads up to another's words or signs them; "God is love" has a name, too. */
const isLead = ({ text, border }: Part, known: Known) =>
  /^\P{L}*:|^\s*[—–-]\s/u.test(border) ||
  (speaksOfOne(text, known) &&
    (HAS_REFERENCE.test(text) || IS_SAYING.test(text) || countWords(text) <= LONGEST_NAME));
