import type { InterlinearWord } from '@contract/interlinear';
import { type GreekParsing, readGreekCode } from '@core/bible/greekCodes';
import type { Analysis } from './inflections';
import { spellingKey } from './spelling';
import type { Tag } from './tags';

interface WordToParse {
  form: string;
  /** The machine's tag; it knows the sentence, but also makes forms that there are none of. */
  tag?: Tag;
  /** All that the word can be. */
  analyses: Analysis[];
  /** The Greek word that it renders. */
  greek?: InterlinearWord;
  endsClause: boolean;
}

const FEATURES = {
  tense: 'PRES IMPF PERF PLUP FUT FUTP',
  voice: 'ACT PASS',
  mood: 'IND SUB IMP INF PTCP GERV GER SUP',
  person: '1 2 3',
  case: 'NOM GEN DAT ACC ABL VOC LOC',
  number: 'SG PL',
  gender: 'M F N',
  degree: 'COMP',
};
type Feature = keyof typeof FEATURES;
type Form = { pos: string } & Partial<Record<Feature, string>>;

const FEATURE_OF = new Map(
  Object.entries(FEATURES).flatMap(([feature, codes]) =>
    codes.split(' ').map((code) => [code, feature as Feature] as const),
  ),
);

/** The first code is the part of speech: "N" is also the neuter. */
function readCode(code: string): Form {
  const [pos = '', ...codes] = code.split('-');
  const form: Form = { pos };
  for (const code of codes) {
    const feature = FEATURE_OF.get(code);
    if (feature) form[feature] = code;
  }
  return form;
}

const CASES_AFTER = new Map(
  Object.entries({
    ABL: 'a ab abs absque coram cum de e ex prae pro sine',
    ACC: `ad adversus adversum ante apud circa circum contra erga extra infra inter intra iuxta ob
      penes per post praeter prope propter secundum secus supra trans ultra versus`,
    'ABL ACC': 'in sub super subter',
  }).flatMap(([cases, words]) => words.split(/\s+/).map((word) => [spellingKey(word), cases])),
);

/** The cases by which Latin renders a Greek one. */
const GREEK_CASES: Record<string, string> = {
  ...{ N: 'NOM', G: 'GEN', D: 'DAT ABL', A: 'ACC', V: 'VOC NOM' },
};
const GREEK_NUMBERS: Record<string, string> = { S: 'SG', P: 'PL' };
const GREEK_UNCHANGING = /^(?:ADV|CONJ|PREP|PRT)/;

const ADJECTIVAL = ['A', 'P', 'NUM'];
const UNCHANGING = ['ADV', 'CONJ', 'PREP', 'INTERJ', 'PART'];
/** Pronouns that stand for a noun, and not with one. */
const SUBSTANTIVES = /^(?:is|qui|quis|ego|tu|nos|uos|sui|se|ipse|ile|ic|iste)$/;

/** How much it speaks for a form that the machine has the same feature. */
const WEIGHTS: Record<Feature, number> = {
  ...{ tense: 2, voice: 1, mood: 3, person: 2, case: 3, number: 3, gender: 1, degree: 1 },
};

/** One of the things that a word can be. */
interface Reading {
  analysis: Analysis;
  form: Form;
}

interface Surroundings {
  /** Those that a preposition before the word asks for. */
  cases?: string;
  neighbours: Form[];
}

/**
 * The tags of a verse. Where the dictionary knows the forms of a word, the tag is the one of them
 * that the machine's tag, the preposition before it, its neighbours and the Greek speak for.
 */
export function parseVerse(words: WordToParse[]): (Tag | undefined)[] {
  const readings = words.map(({ analyses }) =>
    analyses.map((analysis) => ({ analysis, form: readCode(analysis.code) })),
  );
  const likely = words.map(({ tag }, at) => likelyForms(readings[at] ?? [], tag));
  return words.map((word, at) =>
    parseWord(word, readings[at] ?? [], {
      cases: casesAfterPreposition(words, at),
      neighbours: neighboursOf(words, at).flatMap((index) => likely[index] ?? []),
    }),
  );
}

function likelyForms(readings: Reading[], tag: Tag | undefined): Form[] {
  const ofLemma = readings.filter(({ analysis }) => tag && isLemma(tag, analysis));
  return (ofLemma.length > 0 ? ofLemma : readings).map(({ form }) => form);
}

function parseWord(word: WordToParse, readings: Reading[], around: Surroundings): Tag | undefined {
  const { tag, greek } = word;
  const [best] = readings
    .filter((reading) => !tag || mayBe(tag, reading, greek))
    .map((reading) => ({ reading, score: scoreOf(reading, word, around) }))
    .sort((a, b) => b.score - a.score);
  const forms = readings.map(({ form }) => form);
  if (tag && (!best || isFixed(tag, forms, around.cases))) return cleaned(tag);
  if (best) return toTag(best.reading, tag);
  const isName = /^\p{Lu}/u.test(word.form);
  return isName ? { lemma: word.form, code: 'N', spelled: word.form } : undefined;
}

/** Most words that do not change have the right tag, unless they stand where only a noun can. */
function isFixed(tag: Tag, forms: Form[], cases: string | undefined): boolean {
  const { pos, ...features } = readCode(tag.code);
  if (pos === 'N' || pos === 'NUM') return Object.keys(features).length === 0;
  const isDeclined = forms.some((form) => form.case);
  const isPreposition = forms.length > 0 && forms.every((form) => form.pos === 'PREP');
  if (!UNCHANGING.includes(pos) || (isPreposition && pos !== 'PREP')) return false;
  return !(isDeclined && (cases || (pos === 'CONJ' && features.case)));
}

/** The dictionary knows few names, and calls some words unchanging for want of a better name. */
function mayBe(tag: Tag, { analysis, form }: Reading, greek?: InterlinearWord): boolean {
  const { pos, ...tagged } = readCode(tag.code);
  if (isName(tag) && !isLemma(tag, analysis))
    return isName(analysis) && form.case === tagged.case && form.number === tagged.number;
  if (!UNCHANGING.includes(form.pos) || UNCHANGING.includes(pos)) return true;
  return !!greek && GREEK_UNCHANGING.test(greek.m);
}

function isName({ lemma }: Tag | Analysis): boolean {
  return /^[A-Z]/.test(lemma);
}

/** What does not change has no case. */
function cleaned(tag: Tag): Tag {
  const [pos = '', ...features] = tag.code.split('-');
  const isPlain = UNCHANGING.includes(pos) && !features.includes('COMP');
  return { ...tag, lemma: tag.lemma.replace('?', ''), code: isPlain ? pos : tag.code };
}

function scoreOf(reading: Reading, word: WordToParse, around: Surroundings): number {
  const { analysis, form } = reading;
  const { tag, greek } = word;
  let score = Math.log10(analysis.uses + 1);
  if (tag) score += agreementWithTag(reading, tag);
  if (greek) score += agreementWithGreek(form, greek);
  if (around.cases) score += agreementWithPreposition(form, around.cases);
  if (/^(?:VOC|LOC)$/.test(form.case ?? '') && !isAddressed(form, word)) score -= 6;
  // "supportare" is seldom "you are borne".
  if (form.voice === 'PASS' && form.person === '2' && form.number === 'SG') score -= 3;
  return around.neighbours.some((other) => belongTogether(reading, other)) ? score + 2 : score;
}

function agreementWithPreposition(form: Form, cases: string): number {
  if (!form.case) return -4;
  if (form.case === 'GEN') return 0;
  return cases.includes(form.case) ? 4 : -6;
}

function isAddressed(form: Form, { tag, greek }: WordToParse): boolean {
  const greekCase = greek && readGreekCode(greek.m).case;
  if (greekCase === 'V') return true;
  const isTagged = !!tag && readCode(tag.code).case === form.case;
  return isTagged && (!greekCase || greekCase === 'N');
}

/** A noun and what is said of it. */
function belongTogether({ analysis, form }: Reading, other: Form): boolean {
  const isSame = (['case', 'number', 'gender'] as const).every(
    (feature) => other[feature] && other[feature] === form[feature],
  );
  const isOneNoun = (other.pos === 'N') !== (form.pos === 'N');
  return isSame && isOneNoun && !SUBSTANTIVES.test(spellingKey(analysis.lemma));
}

function agreementWithTag({ analysis, form }: Reading, tag: Tag): number {
  const tagged = readCode(tag.code);
  let score = isLemma(tag, analysis) ? 6 : 0;
  if (form.pos === tagged.pos) score += 3;
  else if (ADJECTIVAL.includes(form.pos) && ADJECTIVAL.includes(tagged.pos)) score += 2;
  for (const [feature, weight] of Object.entries(WEIGHTS) as [Feature, number][])
    if (form[feature] && form[feature] === tagged[feature]) score += weight;
  // The machine has no name for the gerund.
  return form.mood === 'GER' && !tagged.mood ? score + 2 : score;
}

function isLemma(tag: Tag, { lemma }: Analysis): boolean {
  return spellingKey(tag.lemma) === spellingKey(latinSpelling(lemma));
}

/** The dictionary has "salvos" in the old spelling, and "thronos" and "parabole" in that of Greek. */
function latinSpelling(lemma: string): string {
  return lemma.replace(/(?<=.v|thron)os$/, 'us').replace(/^parabole$/, 'parabola');
}

function agreementWithGreek(form: Form, { m }: InterlinearWord): number {
  const greek = readGreekCode(m);
  const number = GREEK_NUMBERS[greek.number ?? ''];
  const hasItsCase = !!form.case && !!GREEK_CASES[greek.case ?? '']?.includes(form.case);
  let score = 0;
  if (form.number && form.number === number) score += 1.5;
  if (hasItsCase) score += 2;
  if (form.person && form.person === greek.person) score += 1.5;
  // "Quod" is subject and object, and "exercitus" one and many: the Greek knows more than the machine.
  const isNominal = form.mood !== 'PTCP' && greek.pos !== 'ART' && greek.pos !== 'V';
  const isOtherCase = !!form.case && !hasItsCase;
  if (isNominal && form.gender === 'N' && /^[NA]$/.test(greek.case ?? '') && isOtherCase)
    score -= 2;
  if (form.pos === 'N' && greek.pos === 'N' && form.number !== number) score -= 2;
  if (form.mood === 'PTCP' && greek.mood === 'P') score += agreementOfParticiples(form, greek);
  if (UNCHANGING.includes(form.pos) === GREEK_UNCHANGING.test(m)) score += 2;
  return score;
}

function agreementOfParticiples(form: Form, greek: GreekParsing): number {
  // "Doing this" may be said of a man, with no noun beside it.
  const hasItsGender = form.gender === greek.gender && form.case !== 'ABL';
  // "To those who are sanctified" is no "you sanctify".
  const isNoSubject = greek.case !== 'N';
  return (hasItsGender ? 1.5 : 0) + (isNoSubject ? 5 : 0);
}

const REACH = 3;

/** The cases that a preposition before the word asks for, when no other noun is between them. */
function casesAfterPreposition(words: WordToParse[], at: number): string | undefined {
  for (let before = at - 1; before >= Math.max(0, at - REACH); before--) {
    const { tag, endsClause } = words[before] ?? {};
    if (endsClause || !tag) return undefined;
    const { pos } = readCode(tag.code);
    const key = spellingKey(tag.lemma);
    if (pos === 'PREP') return CASES_AFTER.get(key);
    if (!ADJECTIVAL.includes(pos) || SUBSTANTIVES.test(key)) return undefined;
  }
  return undefined;
}

/** The words next to it in its clause, and those next to these. */
function neighboursOf(words: WordToParse[], at: number): number[] {
  const found: number[] = [];
  for (let after = at; after < at + 2 && !words[after]?.endsClause; after++) {
    // "scribentes per manus"
    if (words[after + 1]?.tag?.code === 'PREP') break;
    if (after + 1 < words.length) found.push(after + 1);
  }
  for (let before = at - 1; before >= Math.max(0, at - 2) && !words[before]?.endsClause; before--)
    found.push(before);
  return found;
}

function toTag({ analysis, form }: Reading, tag: Tag | undefined): Tag {
  const spelled = latinSpelling(analysis.lemma);
  const { group, isSuperlative, code } = analysis;
  const more = { spelled, group, ...(isSuperlative && { superlative: true }) };
  if (!tag || !isLemma(tag, analysis)) return { lemma: analysis.lemma, code, ...more };

  const tagged = readCode(tag.code);
  const [pos = '', ...features] = code.split('-');
  if (tagged.degree && !form.degree) features.push(tagged.degree);
  // "desertum" of the second declension is "the wilderness", and no adjective.
  const isNoun = pos === 'N' && /^[1245]$/.test(group ?? '') && tagged.pos === 'A';
  const isNamedByTag = !isNoun && isNominal(pos) && isNominal(tagged.pos);
  return {
    lemma: tag.lemma,
    code: [isNamedByTag ? tagged.pos : pos, ...features].join('-'),
    ...more,
  };
}

function isNominal(pos: string): boolean {
  return pos === 'N' || ADJECTIVAL.includes(pos);
}
