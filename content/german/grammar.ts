/**
 * The grammar of Luther's words: what a form leaves open is decided by the words around it, and then by
 * the Greek word that each renders. The nouns come first, for the words before them agree with them.
 */
import type { InterlinearWord } from '@contract/interlinear';
import type { WordParse } from '@contract/latinAndGerman';
import type { PrintedWord } from '../translations/words';
import { agree, agreeing, isVerb, narrow } from './agreement';
import { CLOSED_WORDS, isDeterminer } from './closedWords';
import type { Forms } from './forms';
import { adjectiveForms } from './nounForms';
import { parseClosedWord } from './parseClosedWord';
import { hasCertainCase, type ParsedNoun, parseNoun } from './parseNoun';
import { parseParticle } from './parseParticle';
import { AUXILIARIES, othersInClause, parseVerb } from './parseVerb';
import { findSubject } from './subject';
import {
  casesBefore,
  clauseOf,
  type GermanVerse,
  isRelative,
  nounAfter,
  type ParsedWord,
  readVerse,
} from './verse';

export function parseVerse(
  printed: PrintedWord[],
  forms: Forms,
  greek: (InterlinearWord | undefined)[] = [],
): ParsedWord[] {
  const verse = readVerse(printed, forms, greek);
  const nouns = verse.nouns.map((choices, at) => choices && parseNoun(verse, at, choices));
  const parsed = nouns.map((noun, at) =>
    noun ? { parse: noun.parse } : parseBesideNouns(verse, at, nouns),
  );
  for (const [start, end] of verse.clauses.filter(([start], at) => start === at))
    findSubject(verse, parsed, start, end);
  const whole = parsed.map((word, at) => withClause(word, clauseOf(verse, at, parsed)));
  for (const [at, noun] of nouns.entries()) {
    const { parse } = whole[at] ?? {};
    if (!noun || !parse?.case || hasCertainCase(noun, at, parse, greek[at])) continue;
    for (let word = noun.start; word <= at; word++) whole[word] = withoutCase(whole[word]);
  }
  return whole;
}

function parseBesideNouns(
  verse: GermanVerse,
  at: number,
  nouns: (ParsedNoun | undefined)[],
): ParsedWord {
  const next = isRelative(verse, at) ? undefined : nounAfter(verse, at);
  const noun = next === undefined ? undefined : nouns[next]?.parse;
  const closed = CLOSED_WORDS.get(verse.lower[at] ?? '');
  const particle = parseParticle(verse, at, nouns[at + 1]?.parse);
  if (particle) return particle;
  if (closed && !isToBe(verse, at, noun)) return parseClosedWord(verse, at, closed, noun);
  return { parse: parseOpenWord(verse, at, noun, next === at + 1) };
}

/** "Sein" with a plural, "gleich sein zehn Jungfrauen", is no "his". */
function isToBe(verse: GermanVerse, at: number, noun: WordParse | undefined): boolean {
  const word = verse.words[at];
  return (
    verse.lower[at] === 'sein' &&
    (!noun || noun.number === 'plural') &&
    clauseOf(verse, at, verse.words).some((other) => other !== word && AUXILIARIES.test(other))
  );
}

/** A verb or an adjective. */
function parseOpenWord(
  verse: GermanVerse,
  at: number,
  noun: WordParse | undefined,
  isBesideNoun: boolean,
): WordParse | undefined {
  const { lower, forms, greek } = verse;
  const adjectives = adjectivesAt(verse, at);
  const verb = parseVerb(verse, at, noun);
  const isAdjective =
    adjectives.length > 0 &&
    (!!noun ||
      (/^(?:imp|subj)/.test(verb?.mood ?? '') && (isLate(verse, at) || !isVerb(greek[at]))));
  if (verb && (verb.pos === 'participle' || !isAdjective)) {
    const joined = `${prefixAfter(verse, at)}${verb.lemma}`;
    const isSplit = /^[1-3]$/.test(verb.person ?? '') && forms.separable.has(joined);
    return isSplit ? { ...verb, lemma: joined, separable: true } : verb;
  }
  // "Sie machten ihn ruchbar im ganzen Lande"
  const alone = adjectives.find(({ lemma, case: name }) => lemma === lower[at] && !name);
  const isDescribing = isBesideNoun && noun && mayDescribeNoun(adjectives, noun);
  return alone && !isDescribing ? alone : agreeing(adjectives, noun, greek[at]);
}

/** Without an ending it does so only in "ein gut Gerücht", and not in "voll Glaubens". */
function mayDescribeNoun(adjectives: WordParse[], noun: WordParse): boolean {
  const isNeuter = noun.gender === 'neuter' && noun.number === 'singular';
  return (
    (isNeuter && /^(?:nominative|accusative)$/.test(noun.case ?? '')) ||
    adjectives.some((adjective) => adjective.case && agree(adjective, noun))
  );
}

/** What an adjective may be after its article and preposition: "dem ersten". */
function adjectivesAt(verse: GermanVerse, at: number): WordParse[] {
  const article = CLOSED_WORDS.get(verse.lower[at - 1] ?? '')?.filter(isDeterminer);
  const cases = casesBefore(verse, at);
  return narrow(
    adjectiveForms(verse.lower[at] ?? '', verse.forms),
    (adjective) =>
      !!adjective.case &&
      !!article?.some(({ parse }) => agree(parse, adjective)) &&
      (cases?.includes(adjective.case) ?? true),
  );
}

/** "Mache ihn gesund": a command stands at the start. */
function isLate(verse: GermanVerse, at: number): boolean {
  const [start = 0] = verse.clauses[at] ?? [];
  const before = othersInClause(verse, at)[at - start - 1] ?? '';
  return at > start && !/^(?:und|so|nun|aber)$/.test(before);
}

/** The last word of what belongs to a verb: "Er fiel nieder und gab den Geist auf." */
function prefixAfter({ lower, clauses }: GermanVerse, at: number): string {
  const rest = lower.slice(at + 1, clauses[at]?.[1]);
  const next = rest.indexOf('und');
  return (next < 0 ? rest : rest.slice(0, next)).at(-1) ?? '';
}

/** Marks a verb that only helps another one, and gives "sich" the number of its verb. */
function withClause(word: ParsedWord, clause: ParsedWord[]): ParsedWord {
  const { parse } = word;
  const isDependent = ({ parse: other }: ParsedWord) =>
    other !== parse && (other?.pos === 'participle' || other?.mood === 'infinitive');
  const isHelping =
    /^(?:sein|haben|werden|können|sollen|müssen|dürfen|mögen)$/.test(parse?.lemma ?? '') &&
    clause.some(isDependent);
  if (isHelping) return { ...word, isHelping };
  const verb = clause.find(({ parse: other }) => other?.person === '3' && other.pos === 'verb');
  return parse?.lemma === 'sich' && verb
    ? { ...word, parse: { ...parse, number: verb.parse?.number } }
    : word;
}

function withoutCase(word: ParsedWord = {}): ParsedWord {
  if (!word.parse?.case || word.parse.person) return word;
  const { case: _, ambiguous, altParse, ...parse } = word.parse;
  return { ...word, parse };
}
