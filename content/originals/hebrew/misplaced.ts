/**
 * Finds English that the links of the translation give to the wrong Hebrew word: "in the form" at "all",
 * and "of anything" at "form".
 */
import { wordKey } from '@core/bible/words';
import { AUXILIARIES, isContentWord } from '../english/smallWords';
import { isPronoun } from './affixes';
import { codeOf, type SourceWord } from './oshbText';
import {
  ANY,
  bareOf,
  FILLER,
  isCommonNoun,
  isSmall,
  keyOf,
  type Rendering,
  type RenderingCounts,
} from './renderingCounts';
import { FEW, type Usage } from './usage';

/** A word of a verse with its English. */
export interface RenderedWord {
  strongs: string;
  english: string[];
}

/** A word of the same verse that an English word renders so much oftener is the one it means. */
const FEWER = 0.2;
const OFTEN = 5;
/** English that it has only once is its neighbour's, if that has it in this share of its uses. */
const NEIGHBOURS_SHARE = 0.08;
const COMMON = 100;
const NAMED_SHARE = 0.7;
/** English that is common everywhere renders a small word only if it does so oftener than others. */
const OWN_SHARE = 0.01;
const OWN_FACTOR = 1.5;

/** One word has them in Hebrew too. */
const PAIR =
  /\b(?:again and again|more and more|back and forth|to and fro|up and down|in and out|far and wide|here and there)\b/;
const COMPOUND_NUMBER = /teen|^eleven|^twel[fv]|ty-/i;

const NOT = new Set(['H408', 'H1077', 'H3808', 'H3809']);
const DENIAL =
  /^(not|no|never|nor|neither|without|none|nothing|cannot|lest|unless|nobody)$|n[’']t$/i;
const RELATIVE = /^(wh\w+|that|those|ones?|as|like|how|because|since|though|according)$/i;

/** The test is given the words of the verse with their English. */
export function createMisplacedTest(counts: RenderingCounts, usage: Usage) {
  const { single, small, bare, inStems } = counts;

  return ({ words }: Rendering, source: SourceWord, verse: RenderedWord[]): boolean =>
    isOfOtherSmallWord(source, words) ||
    lacksItsSense(source, words) ||
    rendersNextToo(source, words) ||
    /To$/.test(source.word.m) ||
    isNoPreposition(source, words) ||
    isNoPronoun(source, words) ||
    isNoNoun(source, words) ||
    isNoName(source, words) ||
    isSaidBefore(source, words, verse) ||
    isOfSimpleVerb(source, words) ||
    belongsToOthers(source, words, verse);

  function isOfOtherSmallWord(source: SourceWord, words: string[]): boolean {
    return isSmall(source) && !words.some((word) => rendersSmallWord(source, keyOf(word)));
  }

  function rendersSmallWord(source: SourceWord, english: string): boolean {
    const strongs = source.word.s;
    if (/^(the|an?)$/.test(english)) return false;
    const isCommon = isContentWord(english) || AUXILIARIES.has(english) || FILLER.test(english);
    if (!codeOf(source).startsWith('P') && !isCommon) return small.count(strongs, english) > 1;
    if (isContentWord(english) && small.count(strongs, english) >= OFTEN) return true;
    const shareOf = (key: string) => small.count(key, english) / (small.total(key) || 1);
    return shareOf(strongs) >= Math.max(OWN_SHARE, OWN_FACTOR * shareOf(ANY));
  }

  /** "To take", for "as far as". */
  function isNoPreposition(source: SourceWord, words: string[]): boolean {
    const strongs = source.word.s;
    const isForeign = (word: string) =>
      isContentWord(word) && single.count(strongs, wordKey(word)) < OFTEN;
    return codeOf(source) === 'R' && small.total(strongs) > COMMON && words.some(isForeign);
  }

  /** "There", for "in the desert"; but "all" and "among" are small words for Hebrew nouns. */
  function isNoNoun(source: SourceWord, words: string[]): boolean {
    const strongs = source.word.s;
    const phrase = bareOf(words);
    const isNamed = bare.count(strongs, '') > NAMED_SHARE * bare.total(strongs);
    return isCommonNoun(source) && isNamed && phrase !== '' && bare.count(strongs, phrase) < FEW;
  }

  /** "And delivered You have not in any way", for "delivering you have not delivered". */
  function isSaidBefore(source: SourceWord, words: string[], verse: RenderedWord[]): boolean {
    const strongs = source.word.s;
    const isAdverb = /^(in|at|with|for|of|\w+ly)$/i.test(words[0] ?? '');
    if (!isAdverb || !/^V.[pqiwj]/.test(codeOf(source))) return false;
    return verse.some((one, at) => {
      const next = verse[NOT.has(verse[at + 1]?.strongs ?? '') ? at + 2 : at + 1];
      const isTwice = one.strongs === strongs && next?.strongs === strongs;
      return isTwice && one.english.some((word) => usage.isKnown(strongs, word));
    });
  }

  /** "Came", for "brought": the English of the simple verb, where this one is causative. */
  function isOfSimpleVerb(source: SourceWord, words: string[]): boolean {
    const [simple, causative] = [`${source.word.s} q`, `${source.word.s} h`];
    const shareIn = (stem: string, word: string) => inStems.count(stem, word) / inStems.total(stem);
    const isSimple = (word: string) =>
      inStems.count(simple, word) >= OFTEN &&
      inStems.count(causative, word) < FEW &&
      shareIn(causative, word) < FEWER * shareIn(simple, word);
    const english = words.filter(isContentWord).map(wordKey);
    return (
      codeOf(source).startsWith('Vh') &&
      usage.inStem(source.word.s, 'h') !== undefined &&
      english.length > 0 &&
      english.every(isSimple) &&
      // "Let me know" is causative too.
      !words.some((word) => /^(let|made|make|caused?)$/i.test(word))
    );
  }

  /** Whether each word renders another one of the verse, which lacks it. */
  function belongsToOthers(source: SourceWord, words: string[], verse: RenderedWord[]): boolean {
    const strongs = source.word.s;
    const others = verse.filter((other) => other.strongs !== strongs);
    const belongsToOther = (word: string): boolean => {
      if (!isSmall(source) && usage.isKnown(strongs, word)) return false;
      const own = single.count(strongs, word);
      return others.some((other) => {
        const count = single.count(other.strongs, word);
        const isMissed = !other.english.some((one) => usage.isKnown(other.strongs, one));
        const isStray =
          own === 1 &&
          single.total(strongs) > COMMON &&
          count >= NEIGHBOURS_SHARE * single.total(other.strongs);
        return count >= OFTEN && own < count * FEWER && (isMissed || isStray);
      });
    };
    const english = words.filter(isContentWord).map(wordKey);
    return english.length > 0 && english.every(belongsToOther);
  }
}

/** "They failed" and "his accomplishments", where the verb is rendered along with "not" and "which". */
function lacksItsSense(source: SourceWord, words: string[]): boolean {
  const isRelative = codeOf(source) === 'Tr';
  if (!NOT.has(source.word.s) && !isRelative) return false;
  const own = NOT.has(source.word.s) ? DENIAL : RELATIVE;
  return words.some(isContentWord) && !words.some((word) => own.test(word));
}

/** "Between me and you" stands for two words, and "fourteen" and "a hundred and thirty" for several. */
function rendersNextToo(source: SourceWord, words: string[]): boolean {
  const isCardinal = codeOf(source).startsWith('Ac');
  if (isCardinal && words.some((word) => COMPOUND_NUMBER.test(word))) return true;
  const hasAnd = words.some((word) => /\band$/i.test(word));
  return hasAnd && !source.prefixes.includes('c') && !PAIR.test(words.join(' '));
}

/** A preposition with its pronoun has no number: "to him". */
function isNoPronoun({ word }: SourceWord, words: string[]): boolean {
  return !word.s && !words.some((english) => isPronoun(english) || /^there/i.test(english));
}

function isNoName(source: SourceWord, words: string[]): boolean {
  const isName = (word: string) => /^[A-Z]/.test(word) && isContentWord(word);
  return codeOf(source) === 'Np' && !words.some(isName);
}
