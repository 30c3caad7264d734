import type { Debate, DebateContentItem } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { oncePer } from '../oncePer';
import { asPrinted } from '../printed';
import { oneLine } from '../text/oneLine';
import { isQuoted, isWithinQuotation } from '../text/quotations';
import { endOf } from '../text/spans';
import { participantNames } from './catalogText';

/** Labels of those who never debate. */
const NON_DEBATER_ROLES =
  /^(?:|notes?|(?:editor|publisher|reporter)['’]?s? note|editors?|moderators?(?:\b.*)?|chair|chairman|audience|various|president|secretary|clerk|unknown|\(unattributed\))$/i;

const HONORIFIC = /^\s*(?:mr|dr|rev|bro|brother|prof|elder)\.?\s+/i;
const GENERATION = /,?\s*\b(?:Sr|Jr|III?)\.?\s*$/i;

export function withoutRemarks(name: string): string {
  return oneLine(name.replace(/\([^)]*\)/g, ' '));
}

const ADDED_IN_PRINT = ' (added in print)';

/** How a debater is named where he has words printed that he did not say in the debate. */
export function asAddedInPrint(name: string): string {
  return name + ADDED_IN_PRINT;
}

export function isAddedInPrint(speaker: string | undefined): boolean {
  return !!speaker?.endsWith(ADDED_IN_PRINT);
}

/** As a heading over what he says. */
export function shownName(name: string): string {
  return isAddedInPrint(name) ? asAddedInPrint(withoutRemarks(name)) : withoutRemarks(name);
}

/** The lower-case surname, by which the forms of a name meet. What he added in print stands apart. */
export function speakerKey(name: string): string {
  const key = lastName(name.replace(HONORIFIC, ''));
  return isAddedInPrint(name) ? asAddedInPrint(key) : key;
}

function lastName(name: string): string {
  return surnameOf(name).replace(/[.,]/g, '').toLowerCase();
}

/** "Smith" for "Joseph F. Smith, Jr. (of Utah)". */
function surnameOf(name: string): string {
  return nameWords(name).at(-1) ?? '';
}

/** The words of a name without remarks and "Jr." */
export function nameWords(name: string): string[] {
  return withoutRemarks(name).replace(GENERATION, '').trim().split(' ');
}

/** The labels of a debate, read once each. */
const readLabels = oncePer((_: Debate) => new Map<string, string | null>());

/** The debater who speaks the item, as printed; null for moderators, notes and the audience. */
export function resolveSpeaker(
  item: DebateContentItem | null | undefined,
  debate: Debate,
): string | null {
  const interjection = item?.interjection?.speaker ? item.interjection : undefined;
  if (interjection?.kind && interjection.kind !== 'debater') return null;
  const label = interjection?.speaker ?? item?.speaker ?? '';
  const labels = readLabels(debate);
  const debater = labels.get(label) ?? matchDebater(oneLine(label), debate);
  labels.set(label, debater);
  return debater;
}

function matchDebater(label: string, debate: Debate): string | null {
  if (NON_DEBATER_ROLES.test(label)) return null;
  const names = participantNames(debate);
  return !names.length || names.some((name) => isNamed(name, label)) ? label : null;
}

/** What finds words that go on in the next paragraph. */
const FIRST_WORDS = 60;
/** Where words begin with less of another's, they are the speaker's. */
const FEWEST_QUOTED = 50;

/**
 * How words of a paragraph are signed that are not the speaker's own: he reads them from others, or the
 * paragraph tells of him. What nobody speaks is the author's.
 */
export function wordsBy(
  speaker: string,
  item: DebateContentItem,
  words: Printed,
  author?: string,
): string | undefined {
  const { text = asPrinted(''), reported, interjection, speaker: printed } = item;
  if (areOfOthers(item, words)) return `quoted by ${speaker}`;
  const teller = interjection?.speaker || printed || author;
  const isTold = reported || REPORTS.test(text) || tellsOf(words, speaker);
  return teller && isNamed(teller, speaker) && !isTold ? undefined : `told of ${speaker}`;
}

/** "You know the objection of the Papists; where was your Church?" */
const OBJECTED = /\bobjections? (?:of|by) [^.;:?!]+[;:]\s*$/;

function areOfOthers(
  { text = asPrinted(''), quoted, others = [] }: DebateContentItem,
  words: Printed,
): boolean {
  const start = text.indexOf(words.slice(0, FIRST_WORDS));
  const end = Math.min(text.length, start + words.length);
  const first = start + words.search(/\p{L}/u);
  const opens = others.some(
    (span) => span.index <= first && Math.min(end, endOf(span)) - first >= FEWEST_QUOTED,
  );
  if (opens || quoted || OBJECTED.test(text.slice(0, start))) return true;
  // Where all is printed as a quotation, what he quotes has single marks.
  const marked =
    quoted === false ? text.replace(/["“”]/g, ' ').replace(IN_SINGLE_MARKS, '“$1”') : text;
  const withSources = marked.replace(SOURCE, '$2$1');
  const isInMarks = isQuoted(withSources, start, end) || isWithinQuotation(marked, start);
  return isInMarks && !I_SAID.test(words);
}

/** Also "a servant's duty", where the mark within a word ends nothing. */
const IN_SINGLE_MARKS = /(?<!\p{L})['‘](\p{L}(?:[^'‘’]|['’](?=\p{L}))*)['’]/gu;

/** What tells where a quotation is from belongs to it: ” (Isaiah 44:6; 43:10.), ”—A. Clarke, Com. in loco. */
const SOURCE = /([”"])([.,;]?(?: ?\([^()“”"]*\))+|[.,;]? ?[—–-]+ ?\p{Lu}[^“”"]{0,90}$)/gmu;

/** "Well," I said, "that is so." Within the marks it is the other who says so. */
const I_SAID = /["”]\s*I (?:said|say|replied|answered|asked)\b|\bI (?:\w+ )?said: ?["“]/;
const SAYS = "(?:sa(?:id|ith|yes|ys)|told|took|did|breaks|repeats|[a-z]+ed|reply[’']d)";
/**
 * How a paragraph begins in which a reporter tells what the last one's opponent said: "He denyed the Major",
 * "Which was proved thus", "To which he replyed".
 */
const REPORTS =
  /^(?:(?:But |Then )?[Hh]e (?:said|told|repl[iy]ed|returned|answered|confessed|deny?i?ed|[ei]nquired|pressed)\b|Here he [a-z]+eth\b|(?:(?:To|Against) w|W)hich\b[^.,;:]{0,40} (?:was|were|he) |It was repl[iy]ed|(?:Having |Without )?[Rr]epeat(?:ed|ing)\b|The pith of which was|To [^.,;:]+, he [a-z]+ed\b|His next [a-z]+ was\b)/;

/** Whether a reporter speaks: "Mr. T. denied it", "Yes (sayes Mr. T.)". */
export function tellsOf(words: string, speaker: string): boolean {
  const surname = withoutRemarks(speaker).replace(GENERATION, '').split(' ').at(-1) ?? '';
  // "Mr. Tombs" is John Tombes.
  const printed = surname.replace(/e?(s?)$/, 'e?$1');
  const name = `(?:${printed}|${printed.toUpperCase()})`;
  const subject = `(?:M|M[Rr]|D[Rr]|[A-Z])[.:]? ?(?:[A-Z]+ )?(?:${name}\\b|${printed.charAt(0)}[.:])`;
  // "Head a Lawyer said", but not "Mr. Ballou thinks", as he writes himself, nor "Hughes," before his speech.
  const opens = `^(?:(?:Then|And) )?(?:He \\()?(?:${subject}|${name}(?<=\\w{3})\\b)(?![,.]|\\W*$| (?!was|denies)[a-z]+s\\b)`;
  return new RegExp(
    `${opens}|^Here,? (?:[a-z]+ )?${subject}|^Then spake ${name}\\b|\\b${subject}(?: (?:then|thus|had no sooner|[a-z]+ly))* ${SAYS}\\b|[Ss]a(?:id|yes|ith) ${subject}|\\(sayes he\\)|being den[iy]ed, (?:he|was) `,
  ).test(words);
}

/** Whether the participant's name, "Samuel Chandler (with Mr. Leigh)", holds the speaker's. */
export function isNamed(participant: string, speaker: string): boolean {
  const key = speakerKey(withoutRemarks(speaker));
  const letters = lettersOf(key);
  return (
    lastName(participant) === key ||
    (letters.length > 2 && lettersOf(participant).includes(letters))
  );
}

function lettersOf(text: string): string {
  return text.toLowerCase().replace(/[^a-z0-9]/g, '');
}
