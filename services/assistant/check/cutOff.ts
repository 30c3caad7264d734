/** What a quotation may leave out right beside its words, so that they say something else. */
import { endOf } from '@core/text/spans';
import { countWords, findQuoted, isAtStart, isSentence } from './printedWords';

const FEWEST_TORN = 3;
const NOT_BEFORE = new RegExp(
  [
    String.raw`\b(?:[Nn]either|[Nn]ever|[Nn]or|[Nn]ot?|[Nn]one of)\s+(?:to\s+)?$`,
    String.raw`\b(?:Not|(?:[Tt]hink|[Ss]uppose|[Ss]ay) not) that\s+$`,
    // "The priests said not, Where is the LORD?"
    String.raw`\b(?:said|say) not\b[^.;:]*,\s+$`,
  ].join('|'),
);
/** "His own received him not.", "I find in him no fault at all", but not "to salvation not to be repented of" */
const NOT_AFTER =
  /^\s+(?:not|never|none|nothing|(?:no|not an?)(?: [\p{L}’']+){1,3})(?=\s*(?:[.,;:?!—]|$))/u;

/** Whether words are quoted without the "not" beside them: “Bear false witness”, “His own received him” */
export function isTornFromNot(text: string, quoted: string): boolean {
  const isTerm = countWords(quoted) < FEWEST_TORN && !isSentence(quoted);
  const found = isTerm ? undefined : findQuoted(text, quoted);
  return found
    ? NOT_BEFORE.test(text.slice(0, found.index)) || NOT_AFTER.test(text.slice(endOf(found)))
    : false;
}

/** "There is no evidence that", "how say some among you that", but not "we know that" or "them that" */
const SOMEBODY_THINKS =
  /(?<!\b(?:I|we|ye|you) (?:\p{L}+ ){0,2})\b(?:affirm|argue|assert|believe|claim|contend|den(?:y|ie[ds])|doctrine|evidence|fear|h[eo]ld|idea|imagine|maintain|notion|objection|opinion|persuade|pretend|proof|report|sa(?:id|ys?)|suggest|suppose|taught|teach|theory|think|thought|told)\p{L}* (?:\p{L}+ ){0,3}that$/iu;
/** "Ye were not redeemed | with corruptible things" */
const DENIED = /\b(?:neither|never|no|none|nor|not)\b(?: \S+){0,4}$(?<!\bthat)/i;
const LONGEST_LEAD = 6;

/** The words in print on which the quoted ones hang: "Thou shalt not", "the theory that" */
export function leadOf(text: string, quoted: string): string {
  const [that = ''] = /(?<=^\P{L}*)that\b/iu.exec(quoted) ?? [];
  // "It should be said that | there is no evidence that"
  const lead = `${clauseBefore(text, quoted)} ${that}`
    .trim()
    .replace(/^.*?\bthat (?=.*\bthat$)/i, '');
  const isDenied = DENIED.test(lead) && (NOT_BEFORE.test(`${lead} `) || !isAtStart(`${lead} `));
  return isDenied || SOMEBODY_THINKS.test(lead) ? lastOf(lead) : '';
}

/** "What shall we say? | The law is sin | ?" */
export function isQuestion(text: string, quoted: string): boolean {
  const found = findQuoted(text, quoted);
  const [before, after] = [text.slice(0, found?.index), text.slice(found && endOf(found))];
  return /(?:^|[.!?]\s+)$/.test(before) && after.startsWith('?') && !quoted.includes('?');
}

/** "For the love of", before “money is the root of all evil” */
export function clauseBefore(text: string, quoted: string): string {
  const before = text.slice(0, findQuoted(text, quoted)?.index ?? 0);
  return (
    before
      .split(/[.,;:!?—“‘”’]\s+/)
      .at(-1)
      ?.trim() ?? ''
  );
}

function lastOf(lead: string): string {
  const words = lead.split(/\s+/);
  return (words.length > LONGEST_LEAD ? '… ' : '') + words.slice(-LONGEST_LEAD).join(' ');
}
