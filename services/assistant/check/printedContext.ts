/** What a book says right before words that need not be its writer's view, and right after those that he rejects. */
import { oneLine } from '@core/text/oneLine';
import { splitSentences } from '@core/text/sentences';
import { withoutOmissions } from './printedWords';

const REPORTING_VERB =
  '(?:(?:alleg|answer|argu|ask|assert|believ|claim|conjectur|contend|cr[iy]|declar|defin|excus|exclaim|h[eo]ld|imagin|insist|maintain|mean|murmur|object|opinion|position|pretend|repl[iy]|report|sa[iy]|suppos|teach|tell|think|urg|writ)(?:e|e?[sd]|ing|eth|ion)?|idea|laid|notion|plea|pretence|representation|support|taught|told|thought|wrote)';
/** Up to the words, with no stop between */
const REST = '[^;:.!?]*$';
/** What leads up to a view that need not be the writer's */
const IS_REPORTED = new RegExp(
  [
    // "Marcion has laid down the position, that", "And it is asked: “", "Augustine defines it to be"
    String.raw`\b${REPORTING_VERB}\b[^;:.!?]*?(?:\b(?:that|thus|to be)\b|[:“‘])${REST}`,
    String.raw`\bthat\W*$`,
    // "The ancients esteemed it", "In popery men were taught", "The representation of Paul as"
    String.raw`\b(?:count|deem|esteem|reckon)\w* (?:it|this)\W*$`,
    String.raw`\b(?:are|been|is|was|were) (?:held|said|supposed|taught|thought|told)\b(?!.*\band\W*$)${REST}`,
    String.raw`\b(?:idea|notion|representation) of\b${REST}`,
    // "For if faith were", "For, according to them,", "Miracles, say the objectors,"
    String.raw`\bif [^;:,.!?]*\bwere\b[^;:,.!?]*$`,
    String.raw`\baccording to (?:them|him|these|those)\W*$`,
    String.raw`\bsay (?:they|some|the \w+)\b|\b(?:they|some|others) say\b`,
  ].join('|'),
  'i',
);
/** Where he reports his own */
const IS_OWN = new RegExp(
  [
    // "I maintain that", but not "we are told that", "I used to think that" or "nor do we say that"
    String.raw`(?<!\b(?:nor do|not) )\b(?:I|[Ww]e|[Ll]et us) (?!are|were|used)(?:\w+ ){0,2}?(?:${REPORTING_VERB}|know|see|remember|discover)\b`,
    // "Hence it is clear that"
    String.raw`\b(?:plain|clear|evident|certain|true|affirmed|follows?|[Rr]emember|persuaded)\b[^;:]*\bthat\W*$`,
    // "He says," tells nothing.
    String.raw`^\W*(?:He|She) \w+\W*$`,
  ].join('|'),
);
/** "It does not appear that she was a prophetess, that is", but not "whether he meant it or not," */
const IS_DENIED = /(?<!\bor )\b(?:not|no|never|neither|nothing|cannot)\b(?!.*\bbut\b)[^;:.!?]*$/i;
const REJECTS =
  '(?:not?|never|false|err(?:or|oneous|s)?|repl(?:y|ied)|answer|objection|contrary|contradicts?|absurd|nonsense|blasphem\\w+|here(?:sy|tical)|refuted?|reject|mistake|inconsistent|untrue|den(?:y|ied)|wrong|fool\\w*|vain|abominated|pernicious|dangerous)';
/** How the text goes on that rejects the words */
const IS_REJECTION = new RegExp(
  [
    // "But this is not consistent with …", "To this it is sufficient to reply"
    String.raw`^\W*(?:(?:but|and|yet|now|for|to)\s+)*(?:all )?(?:this|that|such|these|which)\b(?:[^\w.;!?]+\w+){0,6}?[^\w.;!?]+${REJECTS}\b`,
    // "or, rather, always bad", "Satan preached this doctrine", "say the objectors"
    String.raw`^\W*(?:or,? rather|nay|far from|god forbid|satan|unless|except|provided|according to (?:them|him|these|those)|say (?:they|some|the \w+)|(?:they|some|others) say)\b`,
    // "Outwardly good, he is, they hold, really a bad man."
    String.raw`^\W*(?:\w+\W+){1,6}they (?:hold|say|think)\b`,
  ].join('|'),
  'i',
);
/** By which words are found in their text. */
const FIRST_WORDS = 8;
const LAST_WORDS = 4;
const WORDS_OF_CLAUSE = 10;
const LONGEST_CONTEXT = 18;
/** The next sentence speaks of the words only if theirs ends soon. */
const MOST_BETWEEN = 12;

const wordsOf = (text: string) => text.match(/[\p{L}\p{N}]+/gu) ?? [];
const searchFor = (words: string[]) => new RegExp(words.join(String.raw`[^\p{L}\p{N}]+`), 'iu');

/**
 * "after the words “They say that”", or nothing where the words seem to be the writer's own. `isQuoted`: he has
 * them in quotation marks.
 */
export function contextOf(text: string, quoted: string, isQuoted = false): string {
  // “that Christ came between”: it belongs to what leads up to it.
  const parts = withoutOmissions(quoted.replace(/^\W*that\b(?! (?:is|of|which)\b)/, '')).map(
    wordsOf,
  );
  const start = text.search(searchFor(parts[0]?.slice(0, FIRST_WORDS) ?? []));
  if (start < 0) return '';
  const last = searchFor(parts.at(-1)?.slice(-LAST_WORDS) ?? []).exec(text.slice(start));
  const end = start + (last ? last.index + last[0].length : 0);

  const lead =
    splitSentences(`${text.slice(0, start)}X`)
      .at(-1)
      ?.slice(0, -1) ?? '';
  const [rest = '', next = ''] = splitSentences(text.slice(end));
  const after = wordsOf(rest).length <= MOST_BETWEEN ? [rest, next] : [rest];
  const rejection = after.find((it) => IS_REJECTION.test(it));
  if (rejection) return `before the words “${shorten(rejection, LONGEST_CONTEXT)}”`;
  const isAsked = /^[^.!?]*\?/.test(rest) && !quoted.includes('?');
  const clause = lead.split(/\s+/).slice(-WORDS_OF_CLAUSE).join(' ');
  const isOthers = IS_REPORTED.test(lead) && !IS_OWN.test(clause);
  return (isQuoted || isAsked || isOthers || IS_DENIED.test(lead)) && wordsOf(lead).length > 0
    ? `after the words “${shorten(lead, -LONGEST_CONTEXT)}”`
    : '';
}

/** So many of the first words, or of the last ones */
function shorten(text: string, most: number): string {
  const plain = text
    // "[the Donatists]", but not "(1)"
    .replace(/[([]\w{0,3}[)\]]|(?<=\W)\d+\W*$/g, '')
    .replace(/[([]([^()[\]]*)[)\]]/g, ', $1,')
    .replace(/^[^\p{L}]+|[()[\]“”"‘]/gu, '')
    .replace(/(?:\s*[,;])+/g, ',');
  const words = oneLine(plain).split(' ');
  if (words.length <= Math.abs(most)) return words.join(' ');
  return most > 0 ? `${words.slice(0, most).join(' ')} …` : `… ${words.slice(most).join(' ')}`;
}
