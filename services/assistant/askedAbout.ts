import { findPassages } from '@core/search/passages';
import { queryWordsOf } from '../search/queryWords';

/** They ask for more of what was said. */
const FOLLOW_UPS = new Set(
  `more else further again also another other others same detail details longer shorter simpler simply
  briefly elaborate expand continue go going give given clarify summarize summarise rephrase really
  sure yes no ok okay thanks thank first second third last point points part answer question source
  sources reason reasons way like one ones now there next make outline translate two both differ difference`.split(
    /\s+/,
  ),
);
/** "What about infants?", "And in the Old Testament?", "What does Campbell say?" */
const LEANS =
  /^\W*(?:(?:and |but )?(?:what|how) about|(?:and|but|or) (?:in|for|of|to|with|from|by|after|before|the))\b|^\W*(?:and |but )?what (?:do|does|did|would) \S+(?: \S+)? (?:say|think|teach|write|believe)\W*$/i;
const PERSON = /\b(?:he|him|his|she|her|hers|they|them|their|theirs)\b/i;
const THING = /\b(?:it|its|this|that|these|those)\b/i;
/** "Is it a sin to gamble?" names what it asks about. */
const [MOST_BESIDE_PERSON, MOST_BEFORE_PERSON, MOST_BESIDE_THING] = [3, 2, 1];

/** The last question, with those before it as long as they have no subject of their own. */
export function askedAbout(questions: readonly string[]): string {
  const first = questions.findLastIndex(hasSubject);
  return questions.slice(Math.max(first, 0)).reverse().join(' ');
}

function hasSubject(question: string): boolean {
  if (findPassages(question).length > 0) return true;
  if (LEANS.test(question)) return false;
  const words = queryWordsOf(question, true).words.filter((word) => !FOLLOW_UPS.has(word));
  const [first] = words;
  if (!first) return false;
  // After the subject, a pronoun means that: "What is grace, and how is it received?"
  const before = question.slice(0, question.toLowerCase().indexOf(first));
  const isOf = (pronoun: RegExp, most: number) => words.length <= most && pronoun.test(before);
  const endsWith = (pronoun: RegExp, most: number) =>
    words.length <= most && pronoun.test(question);
  return !(
    isOf(PERSON, MOST_BESIDE_PERSON) ||
    isOf(THING, MOST_BESIDE_THING) ||
    // "What did Paul think of him?"
    endsWith(/\b(?:him|her|them)\W*$/i, MOST_BEFORE_PERSON) ||
    endsWith(/\b(?:it|this|that)\W*$/i, MOST_BESIDE_THING)
  );
}
