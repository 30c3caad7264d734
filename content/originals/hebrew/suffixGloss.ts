/** Sees to it that a gloss has the pronoun of the word's suffix, and no other owner or object. */
import { isContentWord } from '../english/smallWords';
import { isPronoun, ownPronoun, prefixOf, suffixOf } from './affixes';
import { himOrIt, isOwned, isPlace, mayMeanThing } from './meanings';
import { codeOf, codesOf, type SourceWord } from './oshbText';
import type { Gloss } from './shareOut';

/** "The Lord", "all", "alone": their suffix is no owner. */
const NEVER_OWNED = new Set(['H136', 'H3605', 'H905']);
/** Nor has "high" an owner, for "his height". */
const NO_NOUN = /^(another|other|others|each|every|ahead|facedown|high|wide|long|deep|thick|old)$/i;
/** "Was buried", "into exile", "have mercy", "which he lifted" have no place for an object. */
const NO_OBJECT = /^(mercy|which|whom|be|been|being|is|are|am|was|were|in|into|on|by|of)$/i;
/** Of "carry it away" and "to pieces" these alone are no verb. */
export const BESIDE_VERB = /^(away|out|up|down|off|back|aside|together|pieces|and)$/i;

/** `usual` has the usual English of each morpheme. */
export function withSuffix(
  gloss: Gloss,
  source: SourceWord,
  usual: string[],
  isKnown: (word: string) => boolean,
): Gloss {
  const own = inOwnPerson(withoutNamedOwner(gloss, source), source);
  const owned = withOwner(own, source, usual, isKnown);
  return withVerbsObject(withObject(owned, source), source, isKnown);
}

/** The last morpheme, which may be a suffix. */
function suffixIn(source: SourceWord) {
  const codes = codesOf(source);
  return { code: codes.at(-1) ?? '', suffix: codes.length - 1 };
}

/** "Saul's head", where Hebrew has "his head". */
function withoutNamedOwner(gloss: Gloss, source: SourceWord): Gloss {
  const { code, suffix } = suffixIn(source);
  const isOwnedNoun = codeOf(source).startsWith('N') && code.startsWith('Sp');
  const owner = gloss.findIndex(({ text }) => /[’']s?$/.test(text));
  const hasNoun = gloss.slice(owner + 1).some(({ text }) => isContentWord(text));
  if (!isOwnedNoun || owner < 0 || !hasNoun || gloss.some(({ text }) => isPronoun(text))) {
    return gloss;
  }
  const start = /^(the|an?)$/i.test(gloss[owner - 1]?.text ?? '') ? owner - 1 : owner;
  const text = suffixOf(code, true).meaning;
  return gloss.toSpliced(start, owner + 1 - start, { text, morpheme: suffix });
}

/** "His eyes", where English has "their eyes" of a people. */
function inOwnPerson(gloss: Gloss, source: SourceWord): Gloss {
  const { code, suffix } = suffixIn(source);
  const isOwner = isOwned(source);
  const isNoun = codeOf(source).startsWith('N') && !isPlace(source);
  const { meaning } = suffixOf(code, isOwner);
  if (gloss.some(({ text }) => text.toLowerCase() === meaning)) return gloss;
  return gloss.map((part) =>
    part.morpheme === suffix || isNoun
      ? { ...part, text: ownPronoun(part.text, code, isOwner) }
      : part,
  );
}

/** "Your father and mother" has one "your" where Hebrew has two: "your father", "your mother". */
function withOwner(
  gloss: Gloss,
  source: SourceWord,
  usual: string[],
  isKnown: (word: string) => boolean,
): Gloss {
  const isNoun = (word: string) =>
    isContentWord(word) &&
    isKnown(word) &&
    !NO_NOUN.test(word) &&
    !prefixOf('b').renderings.test(word);
  const { code, suffix } = suffixIn(source);
  const isOwnedNoun = codeOf(source).startsWith('N') && code.startsWith('Sp');
  const hasOwner = gloss.some(
    ({ text }) => isPronoun(text) || /^(whose|thereof)$|[’']s?$/i.test(text),
  );
  const noun = gloss.findIndex(
    ({ text, morpheme }) => morpheme === source.prefixes.length && isNoun(text),
  );
  if (!isOwnedNoun || isPlace(source) || hasOwner || noun < 0 || NEVER_OWNED.has(source.word.s))
    return gloss;
  const article = gloss.findIndex(({ text }, at) => at < noun && /^(the|an?)$/i.test(text));
  const owner = { text: usual[suffix] ?? '', morpheme: suffix };
  return gloss.toSpliced(article < 0 ? noun : article, article < 0 ? 0 : 1, owner);
}

/** "The LORD is with" lacks the "you" of its word. */
function withObject(gloss: Gloss, source: SourceWord): Gloss {
  const { code, suffix } = suffixIn(source);
  const hasNoun =
    codeOf(source).startsWith('N') &&
    gloss.some(({ morpheme }) => morpheme === source.prefixes.length);
  const isOpen =
    (codeOf(source).startsWith('R') || isPlace(source) || hasNoun) &&
    code.startsWith('Sp') &&
    gloss.length > 0 &&
    gloss.every(({ text }) => /^and$/i.test(text) || prefixOf('b').renderings.test(text));
  const isThing = /^Sp3[mf]s/.test(code) && mayMeanThing(source);
  const text = isThing ? himOrIt(code) : suffixOf(code, false).meaning;
  return isOpen ? [...gloss, { text, morpheme: suffix }] : gloss;
}

/** "And struck down" is "and struck them down", but "was buried" and "make restitution" stay. */
function withVerbsObject(
  gloss: Gloss,
  source: SourceWord,
  isKnown: (word: string) => boolean,
): Gloss {
  const { code, suffix } = suffixIn(source);
  const isVerb = /^V.[pqiwjv]/.test(codeOf(source));
  if (!isVerb || !code.startsWith('Sp')) return gloss;
  const words = gloss.map(({ text }) => text);
  const verb = words.findIndex((word) => isContentWord(word) && isKnown(word));
  const { meaning, renderings } = suffixOf(code, false);
  // "Let me hear" has its "me", but "he" of "he heard" is no "him".
  const isOwn = (word: string, at: number) =>
    renderings.test(word) &&
    (!/^Sp3/.test(code) || /^(let|had|made|make)$/i.test(words[at - 1] ?? ''));
  const isOpen =
    verb >= 0 &&
    words.slice(0, verb).every((word) => !isContentWord(word)) &&
    !words.some((word) => NO_OBJECT.test(word)) &&
    words.slice(verb + 1).every((word) => BESIDE_VERB.test(word)) &&
    !words.some(isOwn);
  const text = /^Sp3[mf]s/.test(code) ? himOrIt(code) : meaning;
  // "Let him go".
  const at = /^let$/i.test(words[verb - 1] ?? '') ? verb : verb + 1;
  return isOpen ? gloss.toSpliced(at, 0, { text, morpheme: suffix }) : gloss;
}
