/** The gloss of a Hebrew word: what the translation has for it in its verse, made whole. */
import { AUXILIARIES, isContentWord } from '../english/smallWords';
import { isPronoun, prefixOf } from './affixes';
import { isOwned, isPlace, TO_BE } from './meanings';
import { codeOf, codesOf, type SourceWord } from './oshbText';
import { isTelling, type Rendering } from './renderingCounts';
import { type Gloss, shareOut } from './shareOut';
import { BESIDE_VERB, withSuffix } from './suffixGloss';
import { trimRendering } from './trimRendering';
import type { Usage } from './usage';

/** These render no noun or verb: where the translation has "he" for "David", the gloss is "David". */
const BARE =
  /^(the|an?|and|but|then|now|so|of|that|this|when|if|who|by|for|to|at|as|with|in|into|on|upon|from|out|I|me|my|you|your|he|him|his|she|her|it|its|we|us|our|they|them|their)$/i;
/** "Or", for "and not". */
const NO_DENIAL = /^(and|or|but|yet)$/i;
/** What English has in place of "and". */
const JOINING = /^(nor|or|neither|but|yet)$/i;
const OWNER = /^(my|your|his|its|our|their)$/i;

/**
 * `usual` has the usual English of each morpheme. It adds the "and" that the translation often leaves
 * out, and stands for a stem for which that has nothing.
 */
export function glossOf(
  source: SourceWord,
  usual: string[],
  renderings: Rendering[],
  usage: Usage,
): Gloss {
  const code = codeOf(source);
  const stem = source.prefixes.length;
  const isKnown = (word: string) => usage.isKnown(source.word.s, word);
  const rendered = renderings.flatMap((rendering) =>
    trimRendering(shareOut(source, rendering), source, usual[stem], isKnown),
  );
  const ofStem = rendered.filter(({ morpheme }) => morpheme === stem);
  const isBare =
    ofStem.every(({ text }) => rendersOther(text, source) || isHelper(text, source, usage)) ||
    hasOtherSubject(ofStem, code);
  const found = isBare ? rendered.filter((part) => !ofStem.includes(part)) : rendered;
  const own = inEnglishOrder(source, usual);
  // "As his wife" leaves "as his" to a preposition that says "to him".
  const isLoose = code.startsWith('R') && OWNER.test(found.at(-1)?.text ?? '');
  // "To dwell", not "for dwell".
  const isInfinitive = isBare && /^V.c/.test(code) && source.prefixes.at(-1) === 'l';
  if (found.length === 0 || isLoose || isInfinitive) return withoutDoubles(own);

  const has = (index: number) => found.some(({ morpheme }) => morpheme === index);
  const hasStem = has(stem) || (/^(R|To)/.test(code) && has(stem + 1));
  const hasAnd = has(0) || JOINING.test(ofStem[0]?.text ?? '');
  const isMissing = ({ morpheme }: Gloss[number]) =>
    morpheme === 0 && source.prefixes[0] === 'c' ? !hasAnd : !hasStem && morpheme >= stem;
  const kept = hasStem ? found : found.filter(({ morpheme }) => morpheme < stem);
  const place = ({ morpheme }: Gloss[number]) => Math.min(morpheme, stem);
  const whole = [...withSuffix(kept, source, usual, isKnown), ...own.filter(isMissing)].sort(
    (a, b) => place(a) - place(b),
  );
  return withOwnArticle(withoutDoubles(withoutLooseOwner(whole)));
}

/** Whether the English word belongs to another word than this one: "it", for the "to" of "if it pleases". */
function rendersOther(text: string, source: SourceWord): boolean {
  const code = codeOf(source);
  if (code === 'R' && codesOf(source).at(-1) === code) return isPronoun(text);
  if (code === 'R' && /^along$/i.test(text)) return true;
  if (/^Pp[12]/.test(code)) return !isPronoun(text);
  if (code.startsWith('Pp')) return BARE.test(text) && !isPronoun(text);
  if (code === 'Tn') return NO_DENIAL.test(text);
  if (code.startsWith('V') && BESIDE_VERB.test(text)) return true;
  return /^[NVA]/.test(code) && BARE.test(text);
}

/** "Does" and "like" are no "anger" and no "bird", though "do" may be "make". */
function isHelper(text: string, source: SourceWord, usage: Usage): boolean {
  const code = codeOf(source);
  if (code.startsWith('Pd')) {
    return prefixOf('b').renderings.test(text) || AUXILIARIES.has(text.toLowerCase());
  }
  if (!/^(Nc|A|V)/.test(code) || source.word.s === TO_BE || isPlace(source)) return false;
  // "Might" is "strength", "being" is "soul", and "does" are deer.
  const isOwn = /^(might|will|being|any|some|no|what)$/i.test(text);
  if (!code.startsWith('V') && (isOwn || (text === 'does' && /^Nc.p/.test(code)))) return false;
  return !isTelling(text) && !usage.isHelped(source.word.s, text);
}

const PERSONS: Readonly<Record<string, string>> = {
  ...{ i: '1', we: '1', you: '2', he: '3', she: '3', it: '3', they: '3' },
};

/**
 * "As I will do to him", where the Hebrew verb is "he has done", or "by those who curse", where it is
 * "may they curse": English has the two verbs in another order.
 */
function hasOtherSubject(gloss: Gloss, code: string): boolean {
  const words = gloss.map(({ text }) => text.toLowerCase());
  const [, person] = /^V.[a-z]([123])/.exec(code) ?? [];
  if (person && /^(by|of|to) those who\b/.test(words.join(' '))) return true;
  if (/^V.[rs]/.test(code) && /^(may|let) (it|him|her|them|he|she|they) /.test(words.join(' ')))
    return true;
  const [at] = words.flatMap((word, index) => (PERSONS[word] ? index : []));
  if (!person || at === undefined || words.slice(0, at).some(isContentWord)) return false;
  return PERSONS[words[at] ?? ''] !== person && !/^(let|made|make|may)$/.test(words[at - 1] ?? '');
}

/** "The day of his birth" leaves "the day of his" to the day. */
function withoutLooseOwner(gloss: Gloss): Gloss {
  const owner = gloss.at(-1);
  const article = gloss.findLastIndex(({ text }) => /^the$/i.test(text));
  if (!owner || !OWNER.test(owner.text) || gloss.at(-2)?.text !== 'of' || article < 0) return gloss;
  return gloss.slice(0, -2).with(article, owner);
}

/** "An object of scorn" without the object is "a scorn". */
function withOwnArticle(gloss: Gloss): Gloss {
  return gloss.map((part, at) => {
    const next = gloss[at + 1]?.text ?? '';
    if (/^an$/i.test(part.text) && /^[^aeiouh]/i.test(next)) return { ...part, text: 'a' };
    return /^a$/i.test(part.text) && /^[aeio]/i.test(next) ? { ...part, text: 'an' } : part;
  });
}

/** "Around" may render both parts of מִסָּבִיב. */
function withoutDoubles(gloss: Gloss): Gloss {
  const isSame = (a: string, b = '') => a.toLowerCase() === b.toLowerCase();
  return gloss.filter(({ text }, at) => !isSame(text, gloss[at - 1]?.text));
}

/** "and", "in", "his", "name". */
function inEnglishOrder(source: SourceWord, usual: string[]): Gloss {
  const stem = source.prefixes.length;
  const parts = usual.map((text, morpheme) => ({ text, morpheme }));
  const isBefore = (part: Gloss[number]) =>
    part.morpheme > stem && (isOwned(source) || codesOf(source)[part.morpheme] === 'Td');
  const after = parts.slice(stem);
  return [
    ...parts.slice(0, stem),
    ...after.filter(isBefore),
    ...aroundObject(after.filter((part) => !isBefore(part))),
  ].filter(({ text }) => text !== '');
}

const TWO_WORDS = /^(make|made|making|let|letting|\w+(?= (?:up|down|out|away|off|back)$)) (\w+)$/;

/** "Raise him up", and not "raise up him". */
function aroundObject([stem, ...suffixes]: Gloss): Gloss {
  if (!stem) return [];
  const [, verb, rest] = TWO_WORDS.exec(stem.text) ?? [];
  return verb && rest
    ? [{ ...stem, text: verb }, ...suffixes, { ...stem, text: rest }]
    : [stem, ...suffixes];
}
