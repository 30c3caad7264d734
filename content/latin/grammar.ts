import type { InterlinearWord } from '@contract/interlinear';
import { readGreekCode } from '@core/bible/greekCodes';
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

/**
 * The tags of a verse. Where the dictionary knows the forms of a word, the tag is the one of them
 * that the machine's tag, the preposition before it, its neighbours and the Greek speak for.
 */
export function parseVerse(words: WordToParse[]): (Tag | undefined)[] {
  const forms = words.map(({ analyses }) => analyses.map(({ code }) => readCode(code)));
  const likelyForms = words.map(({ tag, analyses }, at) => {
    const ofLemma = forms[at]?.filter((_, index) => tag && isLemma(tag, analyses[index]));
    return ofLemma?.length ? ofLemma : (forms[at] ?? []);
  });
  return words.map((word, at) => {
    const { tag, analyses } = word;
    const cases = casesAfterPreposition(words, at);
    const neighbours = neighboursOf(words, at).flatMap((index) => likelyForms[index] ?? []);
    const [best] = analyses
      .map((analysis, index) => ({ analysis, form: forms[at]?.[index] ?? { pos: '' } }))
      .filter(({ analysis, form }) => !tag || mayBe(tag, analysis, form, word.greek))
      .map((it) => ({ ...it, score: scoreOf(it.analysis, it.form, { word, cases, neighbours }) }))
      .sort((a, b) => b.score - a.score);
    if (tag && (!best || isFixed(tag, forms[at] ?? [], cases))) return cleaned(tag);
    if (best) return toTag(best.analysis, best.form, tag);
    return /^\p{Lu}/u.test(word.form)
      ? { lemma: word.form, code: 'N', spelled: word.form }
      : undefined;
  });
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
function mayBe(tag: Tag, analysis: Analysis, form: Form, greek?: InterlinearWord): boolean {
  const { pos, ...tagged } = readCode(tag.code);
  if (/^[A-Z]/.test(tag.lemma) && !isLemma(tag, analysis))
    return (
      /^[A-Z]/.test(analysis.lemma) && form.case === tagged.case && form.number === tagged.number
    );
  if (!UNCHANGING.includes(form.pos) || UNCHANGING.includes(pos)) return true;
  return !!greek && GREEK_UNCHANGING.test(greek.m);
}

/** What does not change has no case. */
function cleaned(tag: Tag): Tag {
  const [pos = '', ...features] = tag.code.split('-');
  const isPlain = UNCHANGING.includes(pos) && !features.includes('COMP');
  return { ...tag, lemma: tag.lemma.replace('?', ''), code: isPlain ? pos : tag.code };
}

interface Surroundings {
  word: WordToParse;
  cases: string | undefined;
  neighbours: Form[];
}

function scoreOf(
  analysis: Analysis,
  form: Form,
  { word, cases, neighbours }: Surroundings,
): number {
  const { tag, greek } = word;
  let score = Math.log10(analysis.uses + 1);
  if (tag) score += agreementWithTag(analysis, form, tag);
  if (greek) score += agreementWithGreek(form, greek);
  if (cases) {
    if (!form.case) score -= 4;
    else if (form.case !== 'GEN') score += cases.includes(form.case) ? 4 : -6;
  }
  const greekCase = greek && readGreekCode(greek.m).case;
  const isAddressed =
    greekCase === 'V' ||
    (tag && readCode(tag.code).case === form.case && /^[VN]$/.test(greekCase ?? 'V'));
  if ((form.case === 'VOC' || form.case === 'LOC') && !isAddressed) score -= 6;
  // "supportare" is seldom "you are borne".
  if (form.voice === 'PASS' && form.person === '2' && form.number === 'SG') score -= 3;
  const agrees = (other: Form) =>
    !SUBSTANTIVES.test(spellingKey(analysis.lemma)) &&
    (other.pos === 'N') !== (form.pos === 'N') &&
    (['case', 'number', 'gender'] as const).every((it) => other[it] && other[it] === form[it]);
  return neighbours.some(agrees) ? score + 2 : score;
}

function agreementWithTag(analysis: Analysis, form: Form, tag: Tag): number {
  const tagged = readCode(tag.code);
  let score = isLemma(tag, analysis) ? 6 : 0;
  if (form.pos === tagged.pos) score += 3;
  else if (ADJECTIVAL.includes(form.pos) && ADJECTIVAL.includes(tagged.pos)) score += 2;
  for (const [feature, weight] of Object.entries(WEIGHTS) as [Feature, number][])
    if (form[feature] && form[feature] === tagged[feature]) score += weight;
  // The machine has no name for the gerund.
  return form.mood === 'GER' && !tagged.mood ? score + 2 : score;
}

function isLemma(tag: Tag, analysis: Analysis | undefined): boolean {
  return spellingKey(tag.lemma) === spellingKey(latinSpelling(analysis?.lemma ?? ''));
}

/** The dictionary has "salvos" in the old spelling, and "thronos" and "parabole" in that of Greek. */
function latinSpelling(lemma: string): string {
  return lemma.replace(/(?<=.v|thron)os$/, 'us').replace(/^parabole$/, 'parabola');
}

function agreementWithGreek(form: Form, { m }: InterlinearWord): number {
  const greek = readGreekCode(m);
  let score = 0;
  if (form.number && form.number === GREEK_NUMBERS[greek.number ?? '']) score += 1.5;
  if (form.case && GREEK_CASES[greek.case ?? '']?.includes(form.case)) score += 2;
  if (form.person && form.person === greek.person) score += 1.5;
  // "Quod" is subject and object, and "exercitus" one and many: the Greek knows more than the machine.
  const isOtherCase = !!form.case && !GREEK_CASES[greek.case ?? '']?.includes(form.case);
  const isPlain = form.mood !== 'PTCP' && greek.pos !== 'ART' && greek.pos !== 'V';
  if (isPlain && form.gender === 'N' && /^[NA]$/.test(greek.case ?? '') && isOtherCase) score -= 2;
  if (form.pos === 'N' && greek.pos === 'N' && form.number !== GREEK_NUMBERS[greek.number ?? ''])
    score -= 2;
  // "Doing this" may be said of a man, with no noun beside it.
  if (form.mood === 'PTCP' && greek.mood === 'P') {
    if (form.gender === greek.gender && form.case !== 'ABL') score += 1.5;
    // "To those who are sanctified" is no "you sanctify".
    if (greek.case !== 'N') score += 5;
  }
  if (UNCHANGING.includes(form.pos) === GREEK_UNCHANGING.test(m)) score += 2;
  return score;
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

function toTag(analysis: Analysis, form: Form, tag: Tag | undefined): Tag {
  const tagged = tag && readCode(tag.code);
  const isSameWord = !!tag && isLemma(tag, analysis);
  const isNominal = (pos = '') => pos === 'N' || ADJECTIVAL.includes(pos);
  const [pos = '', ...features] = analysis.code.split('-');
  // "desertum" of the second declension is "the wilderness", and no adjective.
  const isNoun = pos === 'N' && /^[1245]$/.test(analysis.group ?? '') && tagged?.pos === 'A';
  const isNamedByTag = isSameWord && !isNoun && isNominal(pos) && isNominal(tagged?.pos);
  if (tagged?.degree && isSameWord && !form.degree) features.push(tagged.degree);
  return {
    lemma: isSameWord ? tag.lemma : analysis.lemma,
    code: [isNamedByTag ? tagged?.pos : pos, ...features].join('-'),
    spelled: latinSpelling(analysis.lemma),
    group: analysis.group,
    ...(analysis.isSuperlative && { superlative: true }),
  };
}
