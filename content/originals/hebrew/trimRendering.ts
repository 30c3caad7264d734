/** Takes from the English of a Hebrew word what belongs to its neighbours. */
import { isContentWord } from '../english/smallWords';
import { codeOf, codesOf, type SourceWord } from './oshbText';
import { isTelling } from './renderingCounts';
import type { Gloss } from './shareOut';

/** What English has before a noun, and Hebrew in another word: "when David", "may the LORD". */
const NEVER_WITH_NOUN =
  /^(when|whenever|while|after|because|since|until|unless|if|thus|therefore|later|finally|nevertheless|afterward|although|let|may|can|will|would|should|do|does|did|has|have|had|cause|caused|made|visit)$/i;
const BEGINS_NOUN = /^(the|an?|those|all|each|every|my|your|his|her|its|our|their|\p{Lu}.*)$/u;
/** "That the LORD" and "Ahaz also" are more than their names. */
const BESIDE_NAME = /^(that|also)$/i;

/** `isKnown` tells whether the word has this English elsewhere; `meaning` is that of its stem. */
export function trimRendering(
  gloss: Gloss,
  source: SourceWord,
  meaning: string | undefined,
  isKnown: (word: string) => boolean,
): Gloss {
  const own = withoutOpening(withoutNeighboursOfName(gloss, source), source);
  if (/^V.[pwiqj]/.test(codeOf(source)) && meaning) return withoutSubject(own, source, isKnown);
  const isBareNoun = /^H(C\/)?(Td\/)?Nc\w+$/.test(source.word.m);
  return isBareNoun ? withoutVerb(own, source, isKnown) : own;
}

function withoutNeighboursOfName(gloss: Gloss, source: SourceWord): Gloss {
  const stem = source.prefixes.length;
  const isName = codeOf(source) === 'Np' && gloss.some(({ text }) => /^\p{Lu}/u.test(text));
  if (!isName) return gloss;
  const isBeside = ({ text, morpheme }: Gloss[number]) =>
    morpheme === stem && BESIDE_NAME.test(text);
  const from = gloss.findIndex(({ morpheme }) => morpheme === stem);
  const name = gloss.findIndex((part, at) => at >= from && !isBeside(part));
  const to = gloss.findLastIndex((part) => !isBeside(part));
  return gloss.slice(0, to + 1).toSpliced(from, name - from);
}

/** "When David" is "David", but "will be a sign" stays. */
function withoutOpening(gloss: Gloss, source: SourceWord): Gloss {
  const stem = source.prefixes.length;
  const hasPreposition = codesOf(source)
    .slice(0, stem)
    .some((code) => code.startsWith('R'));
  const isNoun = /^(N|V.[rs])/.test(codeOf(source)) && !hasPreposition;
  const start = gloss.findIndex(({ morpheme }) => morpheme >= stem);
  if (!isNoun || gloss[start]?.morpheme !== stem) return gloss;
  const own = gloss.findIndex(({ text }, at) => at >= start && !NEVER_WITH_NOUN.test(text));
  const first = gloss[own]?.text ?? '';
  // "May darkness"
  const isWish = /^(may|let)$/i.test(gloss[own - 1]?.text ?? '') && isContentWord(first);
  return BEGINS_NOUN.test(first) || isWish ? gloss.toSpliced(start, own - start) : gloss;
}

/**
 * "Then Boaz said" and "the men searched" are "then said" and "searched": Hebrew has no noun there. Nor
 * has "it" a place before a plural, or "they" before a singular.
 */
function withoutSubject(
  gloss: Gloss,
  source: SourceWord,
  isKnown: (word: string) => boolean,
): Gloss {
  const start = gloss.findIndex(({ morpheme }) => morpheme === source.prefixes.length);
  const first = gloss[start]?.text ?? '';
  const isMany = /^V...?.p/.test(codeOf(source));
  if (isMany ? /^(he|she|it)$/i.test(first) : /^they$/i.test(first))
    return gloss.toSpliced(start, 1);
  const hasArticle = /^(the|an?|of|my|your|his|her|its|our|their)$/i.test(first);
  const isName = isContentWord(first) && /^\p{Lu}.*(?<!ing)$/u.test(first);
  if (!hasArticle && !isName) return gloss;
  const verb = gloss.findIndex(({ text }, at) => at > start && isKnown(text));
  if (verb > 0) return gloss.toSpliced(start, verb - start);
  if (hasArticle || /[’']s?$/.test(first)) return gloss.slice(0, start);
  return gloss.length > start + 1 ? gloss.toSpliced(start, 1) : gloss;
}

/** "He leads priests" is "priests". */
function withoutVerb(gloss: Gloss, source: SourceWord, isKnown: (word: string) => boolean): Gloss {
  const start = gloss.findIndex(({ morpheme }) => morpheme === source.prefixes.length);
  const noun = gloss.findIndex(({ text }, at) => at > start && isTelling(text) && isKnown(text));
  const isClause = /^(I|you|he|she|we|they)$/i.test(gloss[start]?.text ?? '');
  if (!isClause || noun < 0) return gloss;
  const article = gloss.findLastIndex(
    ({ text }, at) => at > start && at < noun && BEGINS_NOUN.test(text),
  );
  return gloss.toSpliced(start, (article < 0 ? noun : article) - start);
}
