/**
 * What a question in a conversation is about:
 *
 * 1. "Why?" and "Make it shorter" ask for nothing new: what the questions before were about.
 * 2. "Who was his master?" and "What about infants?" have no subject of their own: the question before has it.
 * 3. Any other is about itself.
 */
import { findPassages } from '@core/search/passages';
import type { Bible } from '../content/followBible';
import { queryWordsOf } from '../search/queryWords';
import { createHiddenReferences } from './check/reading/hiddenReferences';

export interface Asked {
  /** The last question, with those before it as long as they have no subject of their own. */
  query: string;
  /** What a change asks for that the answer did not have: "Add a story about a lighthouse". */
  added?: string;
}

/** They ask for more of what was said. */
const FOLLOW_UPS = new Set(
  `more else further again also another other others same detail details longer shorter simpler simply
  briefly elaborate expand continue go going give given clarify summarize summarise rephrase really
  sure yes no ok okay thanks thank first second third last point points part answer question source
  sources reason reasons way like one ones now there next make outline translate two both differ difference side
  verse verses support supports prove proves view views opinion opinions`.split(/\s+/),
);
/** "What about infants?", "And Calvin?", "And in the Old Testament?", "What does Campbell say?" */
const LEANS =
  /^\W*(?:(?:and |but )?(?:what|how) (?:about|of)\b|(?:and|but|or) (?:in|for|of|to|with|from|by|after|before|the)\b)|^\W*(?:and|but|or) \S+(?: \S+)?\W*$|^\W*(?:and |but )?what (?:do|does|did|would) \S+(?: \S+)? (?:say|think|teach|write|believe)\W*$/i;

const PLEASE = String.raw`^\W*(?:(?:and|but|now|then|please|can you|could you|would you)\W+)*`;
const CHANGES = new RegExp(
  [
    // "Add a story", "More on the storm", "Make the conclusion warmer"
    String.raw`${PLEASE}(?:(?:add|change|fewer|less|more|use)(?! (?:of|than|to)\b)|expand|include|insert|leave out|lengthen|omit|remove|replace|rephrase|reword|rewrite|shorten|simplify|make (?:it|that|the|them|this|your)|(?:begin|close|end|finish|start) with)\b`,
    // "It is too long", "The third point is weak"
    String.raw`\btoo \p{L}+(?:\.|$)|\b(?:the|your) (?:\p{L}+ )?(?:points?|introduction|conclusion|ending|paragraphs?)\b(?! (?:of|to)\b)`,
  ].join('|'),
  'iu',
);
const ADDS = new RegExp(String.raw`${PLEASE}(?:add|include|insert|more)\b`, 'i');
/** "Put that in simple words", "Give me three questions on this" */
const COMMAND = new RegExp(
  String.raw`${PLEASE}(?:cut|draw|explain|give|keep|list|put|say|summari[sz]e|take|translate|turn|write)\b`,
  'i',
);

/** A pronoun means nothing in its own clause, but what stands before that: "Who was Saul, and who taught him?" */
const CLAUSE_END =
  /[,;:.?!—–]|\b(?:and|but|or|if|when|while|once|as|because|since|before|after|who|whom|which)\b|\bto (?!him\b|her\b|them\b|it\b|this\b|that\b)|\b(?:by|for|in|of|without) (?=\p{L}+ing\b)/iu;
const PRONOUN =
  /\b(?:he|him|his|she|her|hers|they|them|their|theirs|it|its|this|that|these|those)\b/i;
const ENDS_WITH_PRONOUN = /\b(?:him|her|them|it|this|that|these|those)\W*$/i;
/** "Is it a sin to gamble?", "those who gamble", "Is it true that Paul was married?" */
const MEANS_NOTHING_BEFORE =
  /\b(?:is|was) it\b(?=.* (?:to|that) )|\bit (?=be\b)|\b(?:he|she|they|them|those) (?=who\b|that\b)|(?<=\b(?:believe|know|mean|prove|says?|teach|think|true) )that (?=\p{L})/giu;
/** "They that wait upon the LORD", "This is my body" */
const IS_QUOTATION = new RegExp(String.raw`^\W*${PRONOUN.source}`, 'i');

export function askedAbout(questions: readonly string[]): Asked {
  const telling = questions.filter((it, i) => i === 0 || asksForNew(it));
  const first = telling.findLastIndex(hasSubject);
  const query = telling.slice(Math.max(first, 0)).reverse().join(' ');
  const last = questions.at(-1) ?? '';
  const isAdded = ADDS.test(last) || namesPlace(last);
  return { query, ...(last !== telling.at(-1) && isAdded && { added: last }) };
}

const namesPlace = (question: string) => findPassages(question).length > 0;

const ownWords = (text: string) =>
  queryWordsOf(text, true).words.filter((word) => !FOLLOW_UPS.has(word));

function asksForNew(question: string): boolean {
  const isChange =
    CHANGES.test(question) ||
    (COMMAND.test(question) && PRONOUN.test(question) && !hasSubject(question));
  const hasOwnWords =
    ownWords(question).length > 0 || queryWordsOf(question, true).kinds.length > 0;
  return !isChange && (hasOwnWords || namesPlace(question));
}

/** Whether the first words that tell anything need no pronoun. */
function hasSubject(question: string): boolean {
  if (namesPlace(question)) return true;
  if (LEANS.test(question)) return false;
  const told = question.replace(COMMAND, '').replace(MEANS_NOTHING_BEFORE, '');
  if (IS_QUOTATION.test(question)) return ownWords(told).length > 0;
  for (const clause of told.split(CLAUSE_END)) {
    const [first] = ownWords(clause);
    const before = first ? clause.slice(0, clause.toLowerCase().indexOf(first)) : clause;
    if (PRONOUN.test(before) || ENDS_WITH_PRONOUN.test(clause)) return false;
    if (first) return true;
  }
  return false;
}

/** After a question on Romans 8:1, "verse 28" is Romans 8:28. */
export function withPlaces(questions: readonly string[], bible: Bible, verse = ''): string[] {
  let named = verse;
  return questions.map((question) => {
    const references = createHiddenReferences(bible, question);
    references.hide(named);
    const written = references.writeOut(references.hide(question));
    if (findPassages(written).length > 0) named = written;
    return written;
  });
}
