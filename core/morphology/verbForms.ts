/*
 * Builds the past, participle, "-ing" and third person forms of an English verb from its base
 * form. The two past forms ask the irregular verbs first and then share one regular rule. That
 * rule and `ingForm` both go through `beforeVowel`, so "stopped" and "stopping" double alike.
 */
import { IRREGULAR_VERBS } from '../bible/irregularVerbs';
import { DOUBLING_VERBS } from './verbLists';

const THIRD_PERSONS = new Map([
  ['be', 'is'],
  ['have', 'has'],
]);

export function simplePast(verb: string): string {
  return IRREGULAR_VERBS.get(verb)?.past ?? regularPast(verb);
}

export function pastParticiple(verb: string): string {
  return IRREGULAR_VERBS.get(verb)?.participle ?? regularPast(verb);
}

export function ingForm(verb: string): string {
  if (verb === 'be') return 'being';
  if (verb.endsWith('ie')) return `${verb.slice(0, -2)}ying`;
  // A silent e is dropped, as in "making", but "ee", "ye" and "oe" keep it: "seeing", "dyeing".
  return /[^eyo]e$/.test(verb) ? `${verb.slice(0, -1)}ing` : `${beforeVowel(verb)}ing`;
}

export function thirdPersonSingular(verb: string): string {
  if (/[^aeiou]y$/.test(verb)) return `${verb.slice(0, -1)}ies`;
  return THIRD_PERSONS.get(verb) ?? (/([sxzo]|[cs]h)$/.test(verb) ? `${verb}es` : `${verb}s`);
}

function regularPast(verb: string): string {
  if (verb.endsWith('e')) return `${verb}d`;
  return /[^aeiou]y$/.test(verb) ? `${verb.slice(0, -1)}ied` : `${beforeVowel(verb)}ed`;
}

/** The spelling that keeps the verb's sound before "ed" or "ing": "stopp", "traffick". */
function beforeVowel(verb: string): string {
  if (/[^aeiou]ic$/.test(verb) && syllableCount(verb) > 1) return `${verb}k`;
  return doublesFinalConsonant(verb) ? verb + verb.at(-1) : verb;
}

function doublesFinalConsonant(verb: string): boolean {
  const endsShort = /[^aeiou][aeiou][^aeiouwxy]$/.test(verb);
  return endsShort && (syllableCount(verb) === 1 || DOUBLING_VERBS.has(verb));
}

function syllableCount(word: string): number {
  // Runs of vowels pass for syllables: "admit" has two, so it doubles its t only because
  // `DOUBLING_VERBS` lists it.
  return word.match(/[aeiouy]+/g)?.length ?? 0;
}
