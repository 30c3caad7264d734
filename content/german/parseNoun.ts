import type { InterlinearWord } from '@contract/interlinear';
import type { WordParse } from '@contract/latinAndGerman';
import { agree, caseOf, choose, likeness, narrow } from './agreement';
import { CLOSED_WORDS, isDeterminer } from './closedWords';
import { CASES_AFTER, type GermanVerse, isRelative, mayDescribe, REACH } from './verse';

export interface ParsedNoun {
  parse: WordParse | undefined;
  /** The first of its articles, or the noun itself. */
  start: number;
  /** Those that its preposition asks for. */
  cases: string[] | undefined;
  /** What the words before it leave of its forms. */
  possible: WordParse[];
}

/** `choices` are the forms that the noun may be. */
export function parseNoun(verse: GermanVerse, at: number, choices: WordParse[]): ParsedNoun {
  const { words, nouns, endsClause, greek } = verse;
  const { start, cases, determiners } = readDescription(verse, at);
  const agreeing = determiners.reduce(agreeingForms, choices);
  // "in Jesu", "in Christo Jesu"
  const isDative =
    words[at] === 'Jesu' && (!!cases || [words[at - 1], words[at + 1]].includes('Christo'));
  const left = isDative ? agreeing.map((noun) => ({ ...noun, case: 'dative' })) : agreeing;
  const possible = narrow(left, (noun) => !noun.case || !cases || cases.includes(noun.case));

  // "das Licht der Sonne": with its article, after another noun.
  const isGenitive = !cases && start < at && !!nouns[start - 1] && !endsClause[start - 1];
  const parse = choose(possible, (noun) => {
    const isBare = start === at && !cases && /^(?:dative|genitive)$/.test(noun.case ?? '');
    const fits = (noun.case === 'genitive') === isGenitive;
    const isPlace = cases?.length === 2 && noun.case === 'dative';
    return likeness(noun, greek[at]) + (fits ? 2 : 0) + (isPlace ? 1 : 0) - (isBare ? 1 : 0);
  });
  return { parse, start, cases, possible };
}

/** What the words before a noun tell of it: "in dem großen". */
function readDescription(verse: GermanVerse, at: number) {
  const { lower, nouns, endsClause, forms } = verse;
  const determiners: WordParse[][] = [];
  let start = at;
  let cases: string[] | undefined;
  for (let before = at - 1; before >= Math.max(0, at - REACH) && !cases; before--) {
    if (endsClause[before] || nouns[before]) break;
    const word = lower[before] ?? '';
    const closed = CLOSED_WORDS.get(word) ?? [];
    const own = closed.filter(isDeterminer);
    const belongsToNoun =
      own.length > 0 ||
      CASES_AFTER.has(word) ||
      closed[0]?.parse.pos === 'numeral' ||
      mayDescribe(word, forms);
    // "welchen Gott gegeben hat"
    if (!belongsToNoun || isRelative(verse, before)) break;
    if (own.length > 0) {
      start = before;
      determiners.push(own.map(({ parse }) => parse));
    }
    cases = CASES_AFTER.get(word);
  }
  return { start, cases, determiners };
}

/** A form that the dictionary lacks, as for "dem Tor", has the case of its article. */
function agreeingForms(nouns: WordParse[], articles: WordParse[]): WordParse[] {
  const found = nouns.filter((noun) => articles.some((article) => agree(noun, article)));
  if (found.length > 0) return found;
  const inOtherCase = nouns.flatMap((noun) =>
    articles
      .map((article) => ({ ...noun, case: article.case }))
      .filter((other, at) => agree(other, articles[at] as WordParse)),
  );
  if (inOtherCase.length > 0) return inOtherCase;
  // "Ihr" is no article in "ihr Männer".
  const isArticle = articles.some(({ pos }) => pos === 'article');
  return isArticle ? nouns.map(({ pos, lemma }) => ({ pos, lemma })) : nouns;
}

/** Whether the words before a noun, or the Greek, leave it no case but that of `parse`. */
export function hasCertainCase(
  { start, cases, possible }: ParsedNoun,
  at: number,
  parse: WordParse,
  greek: InterlinearWord | undefined,
): boolean {
  const isOnly = possible.every((other) => other.case === parse.case);
  if (cases) return cases.includes(parse.case ?? '') && (cases.length === 1 || isOnly);
  if (parse.case === caseOf(greek)) return true;
  // "Jesu" and "Christus" may stand for any case.
  if (parse.pos === 'proper_noun' && (parse.lemma === 'Jesus' || parse.case === 'nominative'))
    return false;
  // "Tue Gutes" has no genitive.
  const mayBeGenitive = start < at || parse.pos === 'proper_noun';
  return isOnly && (parse.case !== 'genitive' || mayBeGenitive);
}
