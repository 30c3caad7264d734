import type { WordParse } from '@contract/latinAndGerman';
import type { PrintedWord } from '../translations/words';
import { CLOSED_WORDS, type ClosedWord } from './closedWords';
import type { Forms } from './forms';

export interface ParsedWord {
  parse?: WordParse;
  /** Of an article, a pronoun or a particle. */
  meanings?: string;
  isHelping?: boolean;
}

/** Names keep their Latin endings. */
const NAMES = new Map<string, WordParse>(
  [
    ['Jesus', 'Jesus', 'nominative'],
    ['Jesu', 'Jesus', 'genitive'],
    ['Jesum', 'Jesus', 'accusative'],
    ['Christus', 'Christus', 'nominative'],
    ['Christi', 'Christus', 'genitive'],
    ['Christo', 'Christus', 'dative'],
    ['Christum', 'Christus', 'accusative'],
  ].map(([form = '', lemma = '', name]) => [
    form,
    { pos: 'proper_noun', lemma, case: name, number: 'singular', gender: 'masculine' },
  ]),
);
const LORD = new Map<string, string>([
  ['HERR', 'nominative'],
  ['HERRN', 'accusative'],
  ['Herr', 'nominative'],
  ['Herrn', 'accusative'],
]);

const WITH_CASE: [cases: string[], prepositions: string][] = [
  [['dative'], 'mit von zu aus bei nach seit außer samt gegenüber im am vom zum zur beim entgegen'],
  [['accusative'], 'durch für ohne um gegen wider ins ans aufs durchs fürs'],
  [['dative', 'accusative'], 'in an auf vor über unter hinter neben zwischen'],
];
const CASES_AFTER = new Map(
  WITH_CASE.flatMap(([cases, words]) => words.split(' ').map((word) => [word, cases] as const)),
);

/** With one of these in its clause a form such as "sehen" is an infinitive, or "gesehen" a participle. */
const AUXILIARIES =
  /^(?:k[aöo]nn|k[öo]nn|soll|will|woll|mu[sß]|müss|m[aöo]g|m[öo]ch|darf|dürf|dürft|werd|wird|wirst|würd|la[sß]|läßt|ließ|ha[bts]|hät|bin$|bist$|ist$|sind$|seid$|sei$|war|wär|ward|wurd)/;

/** "auf daß" */
const SO_THAT: ParsedWord = {
  parse: { pos: 'conjunction', lemma: 'auf', indeclinable: true },
  meanings: 'so',
};

const REACH = 4;

/** "hat's" is "hat es". */
export const withoutEs = (word: string) => word.replace(/['’]s?$/, '');

/** Parses a verse: what a form leaves open is decided by the words around it. */
export function parseVerse(words: PrintedWord[], forms: Forms): ParsedWord[] {
  const plain = words.map(({ t }) => withoutEs(t));
  const endsClause = words.map(({ p = '' }) => /[,.;:!?]/.test(p));
  const startsSentence = (at: number) => at === 0 || /[.:!?]/.test(words[at - 1]?.p ?? '');
  const nouns = plain.map((word, at) => nounForms(word, startsSentence(at), forms));
  const parsed: ParsedWord[] = plain.map(() => ({}));

  /** The nearest noun after an article or adjective, if no comma comes before it. */
  function nounAfter(at: number): number | undefined {
    for (let next = at + 1; next <= at + REACH && next < plain.length; next++) {
      if (endsClause[next - 1]) return undefined;
      if (nouns[next]) return next;
      const word = plain[next]?.toLowerCase() ?? '';
      const isBetween =
        forms.adjectives.has(word) ||
        (forms.verbs.get(word) ?? []).some(({ pos }) => pos === 'participle') ||
        (CLOSED_WORDS.get(word) ?? []).some(
          ({ parse }) => !parse.person && parse.pos !== 'conjunction',
        ) ||
        // An adjective that no dictionary has.
        (/e[nmrs]?$/.test(word) && !forms.verbs.has(word) && !CLOSED_WORDS.has(word));
      if (!isBetween) return undefined;
    }
    return undefined;
  }

  for (const [at, choices] of nouns.entries()) {
    if (!choices) continue;
    let left = choices;
    let cases: string[] | undefined;
    let start = at;
    for (let before = at - 1; before >= Math.max(0, at - REACH); before--) {
      if (endsClause[before] || nouns[before]) break;
      const word = plain[before]?.toLowerCase() ?? '';
      const determiners = (CLOSED_WORDS.get(word) ?? []).filter(isDeterminer);
      if (determiners.length > 0) start = before;
      if (determiners.length > 0)
        left = narrow(left, (noun) => determiners.some(({ parse }) => agree(noun, parse)));
      cases ??= CASES_AFTER.get(word);
      if (CASES_AFTER.has(word)) break;
    }
    left = narrow(left, (noun) => !noun.case || !cases || cases.includes(noun.case));
    // "das Licht der Sonne": with its article, after another noun.
    const isGenitive = !cases && start < at && !!nouns[start - 1] && !endsClause[start - 1];
    left = narrow(left, (noun) => (noun.case === 'genitive') === isGenitive);
    parsed[at] = { parse: choose(left) };
  }

  for (const [at, word] of plain.entries()) {
    if (nouns[at]) continue;
    const lower = word.toLowerCase();
    const clause = clauseAround(at, endsClause);
    const next = nounAfter(at);
    const noun = next === undefined ? undefined : parsed[next]?.parse;
    const closed = CLOSED_WORDS.get(lower);
    if (lower === 'auf' && plain[at + 1] === 'daß') parsed[at] = SO_THAT;
    else if (closed) parsed[at] = closedWord(closed, lower, noun, plain.slice(...clause));
    else {
      const adjectives = adjectiveForms(lower, forms);
      const others = plain
        .slice(...clause)
        .filter((other) => other !== word)
        .map((other) => other.toLowerCase());
      const verb = chooseVerb(forms.verbs.get(lower) ?? [], {
        others,
        before: plain[at - 1]?.toLowerCase(),
        isFirst: startsSentence(at) || at === clause[0],
      });
      const prefix = others.at(-1) ?? '';
      const joined = `${prefix}${verb?.lemma}`;
      if (verb && (verb.pos === 'participle' || adjectives.length === 0 || !noun)) {
        const isSplit = /^[1-3]$/.test(verb.person ?? '') && forms.separable.has(joined);
        parsed[at] = { parse: isSplit ? { ...verb, lemma: joined, separable: true } : verb };
      } else if (adjectives.length > 0) parsed[at] = { parse: agreeing(adjectives, noun) };
    }
  }
  for (const [at, { parse }] of parsed.entries()) {
    const clause = parsed.slice(...clauseAround(at, endsClause));
    const isDependent = ({ parse: other }: ParsedWord) =>
      other !== parse && (other?.pos === 'participle' || other?.mood === 'infinitive');
    if (
      /^(?:sein|haben|werden|können|sollen|müssen|dürfen|mögen)$/.test(parse?.lemma ?? '') &&
      clause.some(isDependent)
    )
      parsed[at] = { ...parsed[at], isHelping: true };
  }
  return parsed;
}

function nounForms(word: string, isFirst: boolean, forms: Forms): WordParse[] | undefined {
  if (!/^\p{Lu}/u.test(word)) return undefined;
  const name = NAMES.get(word);
  if (name) return [name];
  const lord = LORD.get(word);
  if (lord) {
    const lemma = 'Herr';
    const rest = { pos: 'noun', lemma, number: 'singular', gender: 'masculine' };
    const cases = lord === 'nominative' ? [lord] : ['accusative', 'dative', 'genitive'];
    return cases.map((name) => ({ ...rest, case: name }));
  }
  const lower = word.toLowerCase();
  const isOther = CLOSED_WORDS.has(lower) || forms.verbs.has(lower) || forms.adjectives.has(lower);
  if (isFirst && isOther) return undefined;
  const found = forms.nouns.get(word) ?? compoundForms(word, forms);
  if (found) return found;
  // An infinitive or an adjective with a capital is a noun: "das Leben", "die Toten".
  const [base] = forms.adjectives.get(lower) ?? [];
  if (base)
    return (forms.adjectives.get(lower) ?? []).map(({ degree, ...rest }) => ({
      ...rest,
      pos: 'noun',
      lemma: word,
    }));
  if (isOther) return [{ pos: 'noun', lemma: word }];
  return [{ pos: 'proper_noun', lemma: word.replace(/(?<=[b-df-hj-np-rtv-z])s$/, '') }];
}

/** "Weinberg" is declined like "Berg". */
function compoundForms(word: string, forms: Forms): WordParse[] | undefined {
  for (const tail of tailsOf(word)) {
    const head = word.slice(0, -tail.length);
    const found = forms.nouns.get(tail);
    if (found) return found.map((noun) => ({ ...noun, lemma: head + noun.lemma?.toLowerCase() }));
  }
  return undefined;
}

/** What may be the last noun of a compound, the longest first. */
export function tailsOf(word: string): string[] {
  const cuts = Array.from({ length: Math.max(0, word.length - 6) }, (_, index) => index + 3);
  return cuts.map((cut) => word.charAt(cut).toUpperCase() + word.slice(cut + 1));
}

function isDeterminer({ parse }: ClosedWord): boolean {
  return (parse.pos === 'article' || parse.pos === 'pronoun') && !parse.person && !!parse.case;
}

function agree(a: WordParse, b: WordParse): boolean {
  return (['case', 'number', 'gender'] as const).every(
    (feature) => !a[feature] || !b[feature] || a[feature] === b[feature],
  );
}

/** What passes, unless nothing does. */
function narrow<Item>(items: Item[], passes: (item: Item) => boolean): Item[] {
  const left = items.filter(passes);
  return left.length > 0 ? left : items;
}

/** The first of the possible forms, and a word on the next one. */
function choose(choices: WordParse[]): WordParse | undefined {
  const [first, second] = choices;
  if (!first || !second) return first;
  const alternative = [second.case, second.number].filter(Boolean).join(' ');
  const same = [first.case, first.number].filter(Boolean).join(' ');
  return alternative === same ? first : { ...first, ambiguous: true, altParse: alternative };
}

function agreeing(choices: WordParse[], noun: WordParse | undefined): WordParse | undefined {
  const [first] = narrow(choices, (choice) => !noun || agree(choice, noun));
  return first;
}

function closedWord(
  closed: ClosedWord[],
  word: string,
  noun: WordParse | undefined,
  clause: string[],
): ParsedWord {
  const determiners = closed.filter(isDeterminer);
  if (noun && determiners.length > 0) {
    const [fitting] = determiners.filter(({ parse }) => agree(parse, noun));
    if (fitting) return fitting;
  }
  const others = closed.filter((choice) => !isDeterminer(choice));
  const [first] = others.length > 0 ? others : closed;
  if (!first) return {};
  // Without a noun the article is a pronoun, "der" as in "he who".
  if (first.parse.pos === 'article' && first.parse.lemma === 'der')
    return {
      parse: { ...first.parse, pos: 'pronoun' },
      meanings: 'who, which, that, he, those, whom',
    };
  if (
    word === 'sie' &&
    clause.some((other) => /^(?:ist|war|hat|wird|sprach|ging|kam)$/.test(other))
  )
    return others.find(({ parse }) => parse.number === 'singular') ?? first;
  return first;
}

/** The comparative and the superlative are not in the dictionary: "größeren", "heiligsten". */
function adjectiveForms(word: string, forms: Forms): WordParse[] {
  const found = forms.adjectives.get(word);
  if (found) return found;
  const [, stem = '', ending] = /^(.{3,}?)(er|e?st)(?:e[nmrs]?)?$/.exec(word) ?? [];
  const plain = stem.replace('ö', 'o').replace('ä', 'a').replace('ü', 'u');
  const lemma = IRREGULAR[stem] ?? [stem, plain].find((base) => forms.adjectives.has(base));
  const degree = ending === 'er' ? 'comparative' : 'superlative';
  return lemma ? [{ pos: 'adjective', lemma, degree }] : [];
}
const IRREGULAR: Record<string, string> = { bess: 'gut', be: 'gut', höh: 'hoch', näh: 'nah' };

interface Surroundings {
  others: string[];
  before?: string;
  isFirst: boolean;
}

const SUBJECTS: Record<string, [person: string, number: string]> = {
  ich: ['1', 'singular'],
  du: ['2', 'singular'],
  wir: ['1', 'plural'],
  ihr: ['2', 'plural'],
};

function chooseVerb(choices: WordParse[], around: Surroundings): WordParse | undefined {
  const { others, before, isFirst } = around;
  const hasAuxiliary = others.some((word) => AUXILIARIES.test(word));
  const hasPerson = ({ person }: WordParse) => person !== undefined;
  if (before === 'zu' || hasAuxiliary) {
    const [dependent] = choices.filter((choice) => !hasPerson(choice));
    if (dependent) return dependent;
  }
  const subject = others.map((word) => SUBJECTS[word]).find(Boolean);
  const fits = ({ person, number, mood }: WordParse) =>
    subject
      ? person === subject[0] && number === subject[1] && mood !== 'imperative'
      : isFirst &&
        mood === 'imperative' &&
        !others.some((word) => /^(?:er|sie|es|man)$/.test(word));
  const finite = choices.filter(hasPerson);
  return (
    finite.find(fits) ?? finite.find(({ person }) => person === '3') ?? finite[0] ?? choices[0]
  );
}

function clauseAround(at: number, endsClause: boolean[]): [start: number, end: number] {
  const start = endsClause.lastIndexOf(true, at - 1) + 1;
  const end = endsClause.indexOf(true, at);
  return [at === 0 ? 0 : start, end < 0 ? endsClause.length : end + 1];
}
