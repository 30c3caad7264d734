import type { WordParse } from '@contract/latinAndGerman';
import { agree, caseOf, likeness, narrow, rank } from './agreement';
import { type ClosedWord, isDeterminer } from './closedWords';
import { casesBefore, clauseOf, type GermanVerse, type ParsedWord } from './verse';

const PRONOUN_MEANINGS: Record<string, string> = {
  ...{ der: 'who, he, that', die: 'who, which, those, they, that', das: 'that, which, this, it' },
};

/** "einer" without a noun */
const ONE = { case: 'nominative', number: 'singular', gender: 'masculine' };

/** An article, a pronoun or a word that does not change. `noun` is the one to which it may belong. */
export function parseClosedWord(
  verse: GermanVerse,
  at: number,
  closed: ClosedWord[],
  noun: WordParse | undefined,
): ParsedWord {
  const withNoun = noun && closed.find((word) => isDeterminer(word) && agree(word.parse, noun));
  if (withNoun) return withNoun;

  const cases = casesBefore(verse, at);
  const others = closed.filter((choice) => !isDeterminer(choice));
  const possible = narrow(
    others.length > 0 ? others : closed,
    ({ parse }) => !parse.case || !cases || cases.includes(parse.case),
  );
  const score = createScore(verse, at, cases);
  const [first, second] = rank(possible, score);
  if (!first) return {};
  const isOpen = second && score(first) === score(second) && differInCaseAlone(first, second);
  const open = isOpen ? { ambiguous: true, altParse: second.parse.case } : {};
  if (isOpen && first.parse.person && first.parse.case !== 'nominative')
    return { ...first, parse: { ...first.parse, ...open } };

  const word = verse.lower[at] ?? '';
  const greek = verse.greek[at];
  // Without a noun the article is a pronoun, "der" as in "he who".
  if (first.parse.pos === 'article' && first.parse.lemma === 'der') {
    const meanings = PRONOUN_MEANINGS[word] ?? 'whom, that, him, those';
    return { parse: { ...first.parse, pos: 'pronoun', ...open }, meanings };
  }
  if (first.parse.lemma === 'ein') {
    const own = word === 'einer' && !cases ? ONE : {};
    const parse = { ...first.parse, pos: 'pronoun', lemma: 'einer', ...own };
    return { parse, meanings: 'one, any, some, a' };
  }
  // "Etlicher" alone is a nominative, a genitive or a dative.
  const isTold = possible.every(({ parse }) => parse.case === first.parse.case);
  if (isDeterminer(first) && !isTold && first.parse.case !== caseOf(greek)) {
    const { pos, lemma } = first.parse;
    return { ...first, parse: { pos, lemma } };
  }
  const hasSingularVerb = clauseOf(verse, at, verse.words).some((other) =>
    /^(?:ist|war|hat|wird|sprach|ging|kam)$/.test(other),
  );
  const isShe = word === 'sie' && !greek && hasSingularVerb;
  return (isShe && others.find(({ parse }) => parse.number === 'singular')) || first;
}

/** "uns" is both "us" and "to us", and "das" both subject and object. */
function differInCaseAlone({ parse: a }: ClosedWord, { parse: b }: ClosedWord): boolean {
  const isSame = (['lemma', 'number', 'person', 'gender'] as const).every(
    (feature) => a[feature] === b[feature],
  );
  return isSame && a.case !== b.case;
}

/** How well a form suits the words around it. */
function createScore(verse: GermanVerse, at: number, cases: string[] | undefined) {
  const word = verse.lower[at] ?? '';
  const greek = verse.greek[at];
  const clause = clauseOf(verse, at, verse.lower);
  const hasSubject = clause.some((other) => /^(?:ich|du|er|sie|es|wir|man|wer)$/.test(other));
  const hasOwnSubject = clause.some((other) => /^(?:ich|du|er|wir|ihr|man)$/.test(other));
  // Without a noun "der" is nearly always "he who", and "ihr" "you".
  const isSubject = !cases && (word === 'der' || (word === 'ihr' && !hasSubject));
  const isPlural = isPluralSubject(verse, at);
  const isSingular = isSingularSubject(verse, at);

  return ({ parse }: ClosedWord): number => {
    const { case: name, number } = parse;
    let score = likeness(parse, greek);
    if (isPlural && number === 'plural') score += 4;
    // "ließen wir es"
    if (word === 'es' && name === 'accusative' && hasOwnSubject) score += 6;
    // "für die, die du mir gegeben hast"
    if (word === 'die' && !greek && number === 'plural') score += 1;
    if (isSingular && number === 'singular' && name === 'nominative') score += 8;
    if (isSubject && name === 'nominative') score += 6;
    return score;
  };
}

/** "Sie" and "die" with a verb such as "sprachen", which can have no other subject. */
function isPluralSubject(verse: GermanVerse, at: number): boolean {
  const { lower, clauses } = verse;
  if (!/^(?:sie|die)$/.test(lower[at] ?? '')) return false;
  const [, end = 0] = clauses[at] ?? [];
  // "daß sie eines Sinnes seien in dem Herrn"
  const isDependent = /^(?:daß|wenn|da|als|ob|damit|so)$/.test(lower[at - 1] ?? '');
  const near = isDependent
    ? clauseOf(verse, at, lower)
    : [lower[at - 1], lower[at + 1], lower[end - 1]];
  return near.some((word) => isVerbInOnly(verse, 'plural', word));
}

/** "Sie spricht", but "wenn er sie sieht". */
function isSingularSubject(verse: GermanVerse, at: number): boolean {
  const { lower } = verse;
  return (
    lower[at] === 'sie' &&
    isVerbInOnly(verse, 'singular', lower[at + 1]) &&
    !clauseOf(verse, at, lower).some((word) => /^(?:er|es|man|wer|der)$/.test(word))
  );
}

function isVerbInOnly({ forms }: GermanVerse, number: string, word = ''): boolean {
  const finite = (forms.verbs.get(word) ?? []).filter(({ person }) => person === '3');
  return finite.length > 0 && finite.every((verb) => verb.number === number);
}
