import { type CitingParagraph, debateCitations } from '@core/debates/citations';
import {
  findPassages,
  type Passage,
  passagesMeet,
  passagesOf,
  readPassages,
} from '@core/search/passages';
import { inTwoWords } from '@core/search/typedPhrase';
import { cutAtSpans, inTextOrder, type Span, spanOf } from '@core/text/spans';
import { verseExists } from '@/scripture/verseCounts';
import { matchingStem, stemPattern, wordsLike } from './stems';

const STOP_WORDS = new Set(
  'the a an of to and or in on for is are was be by with that this it as at from not'.split(' '),
);

const SYNONYMS = [
  'god lord almighty jehovah creator',
  'punish torment penalty perdition retribution condemn',
  'baptism baptize immerse immersion buried wash',
  'remission forgiv pardon absolution',
  'eternal everlasting endless forever',
  'hell hades gehenna sheol perdition',
  'soul spirit psyche',
  'sleep slumber unconscious dead death',
  'church congregation ekklesia assembly',
  'salvation saved save redemption redeem',
].map((group) => group.split(' ').map(matchingStem));

const WORD = /[a-z]+/gi;
/** Many leave its apostrophe out: "the lords day". */
const POSSESSIVE = /(?<=[a-z])['’]s\b/gi;
const wordsIn = (text: string): string[] => text.replace(POSSESSIVE, '').match(WORD) ?? [];

/** What was typed: references, and words. */
export interface TypedQuery {
  /** How many terms every hit has: each word but the smallest ones, and each reference. */
  terms: number;
  words: { stem: string; accepted: ReadonlySet<string> }[];
  /** Finds every word that matches, and few others. */
  candidates: RegExp;
  /** All words, the smallest ones too, when there are several. */
  phrase?: { stems: string[]; pattern: RegExp };
  references: Passage[][];
}

/** What matches a term in a text. */
export interface TermHit extends Span {
  term: number;
  isExact: boolean;
}

export function readQuery(query: string): TypedQuery {
  const whole = readPassages(query);
  const named = whole ? [] : findPassages(query);
  const rest = whole ? [] : cutAtSpans(query, named).filter((piece) => typeof piece === 'string');
  const typed = wordsIn(rest.join(' ').toLowerCase());
  const words = typed
    .filter((word) => !STOP_WORDS.has(word))
    .map(matchingStem)
    .map((stem) => {
      const groups = SYNONYMS.filter((group) => group.includes(stem));
      return { stem, accepted: new Set([stem, ...groups.flat()]) };
    });
  const stems = new Set(words.flatMap(({ accepted }) => [...accepted]));
  const asTwoWords = typed.map(inTwoWords).filter((pattern) => !typed.includes(pattern));
  const phrase = typed.map(matchingStem);
  const references = whole ? [whole] : named.map(({ passages }) => passages);
  return {
    terms: words.length + references.length,
    words,
    candidates: wordsLike([...[...stems].map(stemPattern), ...asTwoWords].join('|')),
    ...(phrase.length > 1 && {
      phrase: {
        stems: phrase,
        pattern: wordsLike(phrase.map(stemPattern).join("(?:['’]s)?[^a-z]+")),
      },
    }),
    references,
  };
}

/** In text order. A word that matches two terms is a hit of both. */
export function hitsIn(searched: CitingParagraph, query: TypedQuery): TermHit[] {
  const { words, candidates, references } = query;
  const hits: TermHit[] = [];
  for (const word of words.length ? (searched.text ?? '').matchAll(candidates) : []) {
    const stem = matchingStem(word[0]);
    for (const [term, { accepted, stem: own }] of words.entries()) {
      if (accepted.has(stem)) hits.push({ ...spanOf(word), term, isExact: stem === own });
    }
  }
  // Most paragraphs lack one of the words, and are not searched for citations.
  if (!references.length || new Set(hits.map(({ term }) => term)).size < words.length) return hits;
  const citations = debateCitations(searched, verseExists);
  for (const [at, wanted] of references.entries()) {
    for (const { ref, index, length } of citations) {
      if (passagesOf(ref).some((cited) => citesAny(wanted, cited)))
        hits.push({ index, length, term: words.length + at, isExact: true });
    }
  }
  return inTextOrder(hits);
}

/** "The eleventh chapter" is not yet verse 32. */
export function citesAny(wanted: readonly Passage[], cited: Passage): boolean {
  return wanted.some((it) => (cited.verse || !it.verse) && passagesMeet(it, cited));
}

/** Where all the words stand one after the other, in whatever form. */
export function findPhrase(text: string, { phrase }: TypedQuery): Span | undefined {
  const match =
    phrase &&
    [...text.matchAll(phrase.pattern)].find(([words]) => {
      const stems = wordsIn(words).map(matchingStem);
      return phrase.stems.every((stem, at) => stem === stems[at]);
    });
  return match && spanOf(match);
}
