/** What a quotation may leave out right beside its words, so that they say something else. */
import { capitalize } from '@core/text/capitalize';
import { FEWEST_OF_SENTENCE, FEWEST_QUOTED } from '../finding';
import { isSupposed, saysIt } from '../reading/quotingSentence';
import type { QuotedWords } from '../reading/surroundings';
import {
  countWords,
  hasNot,
  isAtStart,
  isSentence,
  type TextAround,
  textsAround,
} from './printedWords';

const FEWEST_TORN = 3;
const NOT_BEFORE = new RegExp(
  [
    String.raw`\b(?:[Nn]either|[Nn]ever|[Nn]or|[Nn]ot?|[Nn]one of)\s+(?:to\s+)?$`,
    String.raw`\b(?:Not|(?:[Tt]hink|[Ss]uppose|[Ss]ay) not) that\s+$`,
    // "The priests said not, Where is the LORD?"
    String.raw`\b(?:(?:said|say) not|not (?:ask|say))\b[^.;:,]*,\s+[“‘]?$`,
  ].join('|'),
);
/** "His own received him not.", "I find in him no fault at all", but not "to salvation not to be repented of" */
const NOT_AFTER =
  /^(?:,?\s+not|\s+(?:(?:by|for|in|of|to|with) )?(?:never|none|nothing|(?:no|not an?)(?: [\p{L}’']+){1,3}))(?=[”’]?\s*(?:[.,;:?!—(]|$))/u;

const ANY_NOT_AFTER = /^\s+(?:not|no (?:longer|more))\b/;
/** "Swear" of "Swear not at all" */
export const LONGEST_COMMAND = 2;

/** Whether words are quoted without the "not" beside them: “Bear false witness”, “His own received him” */
export function isTornFromNot(text: string, quoted: string): boolean {
  const isFew = countWords(quoted) < FEWEST_TORN && !isSentence(quoted);
  if (isFew) return false;
  let isThere = false;
  // "I know him: and if I should say, I know him | not"
  for (const around of textsAround(text, quoted)) {
    if (!isTornThere(around, quoted)) return false;
    isThere = true;
  }
  return isThere;
}

/** "Grieve not | the holy Spirit", but not "I am not | the Christ", "for not | the hearers of the law are just" */
const OBJECT = /^\W*(?:all|an?|any|her|his|my|our|the|their|th[eo]se|this|thine|thy|your)\b/;
const VERB_NOT =
  /(?<!\b(?:am|are|art|be|been|is|was|were|and|but|for|if|n?or|that|can|could|did|do|does|doth|ha[ds]|hath|have|may|might|must|shall|should|will|would)) not\s+$/i;
const isObject = ({ before }: TextAround, quoted: string) =>
  OBJECT.test(quoted) && VERB_NOT.test(before);

const isTornThere = (around: TextAround, quoted: string): boolean =>
  !isObject(around, quoted) &&
  // "Do not | I fill heaven and earth?": he does.
  !hasNot(questionBefore(around, quoted) ?? '') &&
  (NOT_BEFORE.test(around.before) || isCutBeforeNot(around, quoted));

export const isCutBeforeNot = ({ after }: TextAround, quoted: string): boolean =>
  (countWords(quoted) > LONGEST_COMMAND ? NOT_AFTER : ANY_NOT_AFTER).test(after);

/** "Ye cannot | serve God", "God forbid that | I should glory", "better to trust in the LORD than | to put" */
const NOT =
  /\b(?:better|cannot|den(?:y|ie[ds])|far from|forbid|impossible|neither|never|no|none|nor|not|nothing|shame|than|without)\b/i;
/** "There hath no temptation taken you but such as is | common to man" */
const NO_OTHER = /\b(?:no|none|not|nothing)\b.*\bbut\b/i;
/** "If Christ be not raised, | your faith is vain"; "Nor thieves, nor covetous, | shall inherit" */
const SUPPOSED =
  /(?:\b(?:except|how far|if|lest|oh that|unless|whether|would god)\b|^(?:(?:and|but|for) )?(?:neither|nor|though|without)\b).*$/i;
const THINKS =
  'affirm|argu|assert|assum|believ|claim|conceiv|contend|den(?:y|ie[ds])|doctrine|evidence|fear|h[eo]ld|idea|imagin|infer|insist|maintain|notion|objection|opinion|persuad|pretend|profess|proof|prove|question|report|sa(?:id|ys?)|stated|suggest|suppos|taught|teach|tell|theory|think|thought|told|urge';
/** "There is no evidence that", "how say some among you that", "some think", but not "them that" or "he said, That" */
const REPORTED = new RegExp(
  [
    String.raw`(?:\bif )?(?:[^\s,]+ ){0,5}\b(?:${THINKS})\p{L}*(?<!saying)(?:,? | (?!to\b|unto\b)(?:\p{L}+ ){1,3}|,[^;]*, )that\b`,
    String.raw`\b(?:many|others|some) (?:${THINKS})\p{L}*\b(?! (?:to|unto)\b)`,
    String.raw`\S+ (?:conjectures|supposes|thinks)\b`,
    // "Many people think | God does not love them"
    String.raw`(?:[^\s,]+ ){0,5}(?:believe|claim|fancy|fear|imagine|pretend|suppose|think)(?=$)`,
    // "He tells you | there is no hell"
    String.raw`(?:[^\s,]+ ){0,5}(?:declares?|insists?|says?|tells?)(?: (?:him|me|them|us|you))?(?=$)`,
    String.raw`\b(?:as that|commanding to|saying that|(?:who|which) say)\b`,
  ]
    .map((it) => `${it}.*$`)
    .join('|'),
  'iu',
);
/** "When ye say, | Every one that doeth evil is good" */
const SAID_BY_OTHERS =
  /(?:[^\s,.;:!?]+ ){0,3}\b(?:(?:thou|ye|you) (?:have )?sa(?:id|y|yest)|yet they say|been said),(?:(?!\bbut\b)[^.!?])*$/i;
/** "We believe that", but not "I do not say that" */
const OWN_VIEW = new RegExp(
  String.raw`\b(?:I|we|ye|you) (?!are\b|were\b)(?:\p{L}+ ){0,2}(?:${THINKS}|know)|\b(?:this|these|which) (?:prove|show|teach)`,
  'iu',
);
const isOwnView = (lead: string) => OWN_VIEW.test(lead) && !NOT.test(lead);
/** "For the love of | money is the root", "for them that | trust in riches": what is quoted as a sentence is none. */
const CUTS_NAME =
  /\b(?:of|than|(?:he|him|man|one|they|them|those|ye) (?:that|who)|who(?:ever|so(?:ever)?)?(?: shall)?)$/i;
/** "Ye consider not that | it is expedient": so it is. */
const IS_FACT = /\b(?:consider|know|perceive|remember|see|understand)\b[^,;]* that$/i;
const LONGEST_LEAD = 6;

/** What the print says before quoted words that hang on it: "Thou shalt not", "If ye", "some think that" */
function leadOf(around: TextAround, quoted: string, isPhrase = false): string {
  // “Tyndale said, “|If God spares my life”: whoever speaks begins there.
  if (/[,:—]\s*[“‘]$/.test(around.before)) return '';
  // "How shall he not | freely give us all things?": he shall.
  if (hasNot(questionBefore(around, quoted) ?? '')) return '';
  const before = withThat(around, quoted);
  const sentence =
    before
      .split(/[.;:!?][”’"\]]?\s+/)
      .at(-1)
      ?.trim() ?? '';
  if (IS_FACT.test(sentence)) return '';
  const reported = REPORTED.exec(sentence)?.[0] ?? '';
  const [given] = [
    SUPPOSED.exec(sentence)?.[0],
    SAID_BY_OTHERS.exec(before.trimEnd())?.[0],
    isOwnView(reported) ? '' : reported,
  ]
    .filter(Boolean)
    .sort((one = '', other = '') => one.length - other.length);
  // Nothing is supposed of “the tradition of the elders”.
  const own = clauseBefore(around, quoted);
  // "I cannot by any means receive this assertion, that"
  if (given && !isPhrase)
    return NOT.test(own) && !NOT.test(given) ? endOfClause(own) : startOf(given);
  // "Thou shalt not go aside, to the right hand, or to the left, to | go after other gods"
  const clause = own === 'to' ? sentence : own;
  const isDenied =
    NOT.test(clause.replace(NO_OTHER, '')) &&
    (NOT_BEFORE.test(`${clause} `) || !isAtStart(`${clause} `));
  // “The Last Will and Testament” is a title there, too.
  const isBegun = isSentence(quoted) && !isSentence(around.words);
  const isCut = isBegun && CUTS_NAME.test(clause);
  return isDenied || isCut ? endOfClause(clause) : '';
}

/** With the "that" of “that the soul be without knowledge” */
function withThat({ before }: TextAround, quoted: string): string {
  const [that = ''] = /(?<=^\P{L}*)that\b/iu.exec(quoted) ?? [];
  return before + that.toLowerCase();
}

function startOf(lead: string): string {
  const words = lead.replace(/\P{L}+$/u, '').split(/\s+/);
  return words.slice(0, LONGEST_LEAD).join(' ') + (words.length > LONGEST_LEAD ? ' …' : '');
}

/** With its "not" */
function endOfClause(lead: string): string {
  const words = lead.split(/\s+/);
  const end = words.slice(-LONGEST_LEAD).join(' ');
  if (NOT.test(lead) && !NOT.test(end)) return `… ${startOf(lead.slice(lead.search(NOT)))}`;
  return (words.length > LONGEST_LEAD ? '… ' : '') + end;
}

const VERB = '(?:are|can|hath|is|shall|was|were|will)\\b';
/** “Shall separate us from the love of Christ” */
const HAS_VERB = new RegExp(`\\b${VERB}`);
/** “Money is the root of all evil” */
const IS_CLAIM = new RegExp(`\\w ${VERB}`);

/** "The Strength of Israel will lie", "he lies": with its subject it says something by itself, unlike “quench the Spirit”. */
const HAS_SUBJECT =
  /[\p{L}’']\s+(?:am|are|art|can|could|did|do|does|doth|had|has|hath|have|is|may|might|must|shall|should|was|were|will|would)\b|(?:^|\s)(?:he|I|she|they|we)\s/u;
export const isClaim = (quoted: string): boolean => HAS_SUBJECT.test(quoted);

/** What the print has before quoted words that hang on it: after ‘Ye cannot’ */
export function hangsOn(
  { words, ownClause }: QuotedWords,
  around: TextAround,
  isDenied: boolean,
): string {
  const isStated = saysIt(ownClause);
  const isSaid = isStated || isSentence(words);
  const fewest = isStated ? FEWEST_QUOTED : FEWEST_OF_SENTENCE;
  const saysSomething = (isSaid && countWords(words) >= fewest) || HAS_VERB.test(words);
  // "He never wrote “money is the root of all evil”": the print begins earlier.
  const clause = isSupposed(ownClause.replace(/^.*; /, '')) ? clauseBefore(around, words) : '';
  const claim = isSaid && IS_CLAIM.test(words) ? capitalize(words) : words;
  const isCut = !isAtStart(`${clause} `);
  const lead = isCut ? clause : isDenied ? '' : leadOf(around, claim, !saysSomething);
  // “that they are poor” has its "that" itself.
  const before = /^\P{L}*that\b/iu.test(words) ? lead.replace(/[\s—–]*\bthat$/, '') : lead;
  if (before) return `after ‘${before}’`;
  return saysSomething && isQuestion(around, words) ? 'as a question' : '';
}

const ASKS =
  /(?:^|[.:;!?]\s+|,\s+(?=\p{Lu}))(?:am|are|art|can(?:st)?|could|did|do(?:es|st|th)?|ha(?:st|s|th|ve)|how|is|know|may|must|shall|shalt|should|was|were|what|when|whence|where|which|whither|whom?|whose|why|will|wilt|would)\b[^.:;!?]*$/iu;

/** What a question says before the words: "Shall we | continue in sin | ?", but not "It says, | Come | ?" */
function questionBefore({ before, words, after }: TextAround, quoted: string): string | undefined {
  if (quoted.includes('?') || !/^[^.:;!?—]*\?/.test(after)) return undefined;
  const isSpeech = before.trimEnd().endsWith(',') && isSentence(words);
  // "Shall we say? | the law is sin | ?"
  const isWhole = /[.!?]\s+$/.test(before) && after.startsWith('?') && !ASKS.test(quoted);
  return isSpeech ? undefined : (ASKS.exec(before)?.[0] ?? (isWhole ? '' : undefined));
}

const ASKS_ITSELF =
  /^\P{L}*(?:O [^,]*,\s+)?(?:how|what|when|whence|where|which|whither|whom?|whose|why)\b/iu;

function isQuestion(around: TextAround, quoted: string): boolean {
  const asked = questionBefore(around, quoted);
  // "O grave, where is thy victory" asks itself.
  return asked !== undefined && !hasNot(asked) && !ASKS_ITSELF.test(quoted);
}

/** "For the love of", before “money is the root of all evil” */
function clauseBefore(around: TextAround, quoted: string): string {
  return (
    withThat(around, quoted)
      .split(/[.;:!?—“‘”’\]]\s+|―+|,\s+(?!that\b)/)
      .at(-1)
      ?.trim() ?? ''
  );
}
