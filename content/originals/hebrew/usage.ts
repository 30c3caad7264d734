import { wordKey } from '@core/bible/words';
import { type Bible, mapVerses, type VerseRef } from '../../formats/bible';
import { AUXILIARIES, isContentWord } from '../english/smallWords';
import { Tally } from '../tally';
import { isPronoun } from './affixes';
import type { Rendering } from './glosses';
import { codeOf, type SourceWord } from './oshbText';

export interface RenderedWord {
  strongs: string;
  english: string[];
}

/** What the translation has for a word of a verse. */
export type RenderingsAt = (ref: VerseRef, word: number) => Rendering[];

/** A word of the same verse that an English word renders so much oftener is the one it means. */
const FEWER = 0.2;
const OFTEN = 5;
/** Unless it is also a known rendering of the word itself. */
const KNOWN_SHARE = 0.05;

/** English that it has only once is its neighbour's, if that has it in this share of its uses. */
const NEIGHBOURS_SHARE = 0.08;

/** One word has them in Hebrew too. */
const PAIR =
  /\b(?:again and again|more and more|back and forth|to and fro|up and down|in and out|far and wide|here and there)\b/;
const COMPOUND_NUMBER = /teen|^eleven|^twel[fv]|ty-/i;
/** These render a small word only if they do so oftener than they render others. */
const FILLER = /^(and|i|me|my|you|your|he|him|his|she|her|it|its|we|us|our|they|them|their)$/;
const OWN_SHARE = 0.01;
const OWN_FACTOR = 1.5;
const FEW = 3;
const COMMON = 100;
const NAMED_SHARE = 0.7;
const VERB_SHARE = 0.12;
const ANY = '';

/** These are a whole gloss only for "be", "can" and "be like" themselves. */
const HELPING =
  /^(am|is|are|was|were|be|been|have|has|had|having|will|shall|would|should|can|could|may|might|must|like)$/;
const HELPING_SHARE = 0.1;
const SMALL_SHARE = 0.003;

const NOT = new Set(['H408', 'H1077', 'H3808', 'H3809']);
const DENIAL =
  /^(not|no|never|nor|neither|without|none|nothing|cannot|lest|unless|nobody)$|n[’']t$/i;
const RELATIVE = /^(wh\w+|that|those|ones?|as|like|how|because|since|though|according)$/i;

/** How often the translation has what, by Strong's number. */
function countRenderings(text: Bible<SourceWord[]>, renderingsAt: RenderingsAt) {
  const counts = {
    /** "N" for a noun. */
    classes: new Tally(),
    /** "q" for the simple verb. */
    stems: new Tally(),
    /** Those that are more than participles. */
    finite: new Set<string>(),
    /** The English, without its small words, and each word of it. */
    phrases: new Tally(),
    single: new Tally(),
    /** All words for a preposition, conjunction or particle, and by `ANY` those for all of them. */
    small: new Tally(),
    /** The small word for a noun, as "each" for "man". */
    bare: new Tally(),
    /** Small words for any other, where there is nothing else. */
    alone: new Tally(),
    /** By the verb's stem too: "bring out", and each word. */
    verbs: new Tally(),
    inStems: new Tally(),
  };
  mapVerses(text, (sources, ref) => {
    for (const [index, source] of sources.entries()) {
      const { word, prefixes } = source;
      const code = codeOf(source);
      counts.classes.add(word.s, code.charAt(0));
      if (code.startsWith('V')) counts.stems.add(word.s, code.charAt(1));
      if (/^V.[pqiwvhj]/.test(code)) counts.finite.add(word.s);
      for (const { words, morphemes } of renderingsAt(ref, index)) {
        if (isSmall(source)) {
          for (const one of words) {
            counts.small.add(word.s, keyOf(one));
            counts.small.add(ANY, keyOf(one));
          }
        }
        if (isCommonNoun(source)) counts.bare.add(word.s, bareOf(words));
        // "He made him king" has the verb "make king".
        const made = words.findIndex((word) => /^made$/i.test(word));
        const isMade = /^V.[pqw]/.test(code) && made >= 0 && isPronoun(words[made + 1] ?? '');
        const hasVerb = isMade || /^V.[ijvhcs]/.test(code);
        const verb = hasVerb && verbIn(words)?.replace(/^made\b/i, 'make');
        const isPassive = /^V.s/.test(code);
        if (verb && isPassive) counts.verbs.add(`${word.s} passive`, verb.replace(/^be /, ''));
        else if (verb) counts.verbs.add(`${word.s} ${code.charAt(1)}`, verb);
        const english = words.filter(isContentWord);
        if (!words.some(isTelling)) for (const one of words) counts.alone.add(word.s, wordKey(one));
        const stem = code.startsWith('V') ? code.charAt(1) : '';
        for (const one of english) counts.inStems.add(`${word.s} ${stem}`, wordKey(one));
        if (english.length === 0 || !morphemes.includes(prefixes.length)) continue;
        // "Brace yourself", for "gird your loins".
        const isNoRendering = isCommonNoun(source) && /sel(f|ves)$/i.test(english.join(' '));
        if (!isNoRendering) counts.phrases.add(word.s, english.join(' '));
        for (const one of english) counts.single.add(word.s, wordKey(one));
      }
    }
  });
  return counts;
}

/** What the translation has for each Strong's number all through the text. */
export function learnUsage(text: Bible<SourceWord[]>, renderingsAt: RenderingsAt) {
  const { phrases, single, small, bare, classes, stems, verbs, inStems, alone, finite } =
    countRenderings(text, renderingsAt);
  const usual = new Map(
    phrases.keys().flatMap((strongs): [string, string][] => {
      const [english = '', count = 0] = phrases.ranked(strongs)[0] ?? [];
      return count >= 2 && count * 5 >= phrases.total(strongs) ? [[strongs, english]] : [];
    }),
  );

  const totals = new Map(single.keys().map((strongs) => [strongs, single.total(strongs)]));
  // "All" and "among" are small words in English, though nouns in Hebrew.
  const named = new Set(
    bare.keys().filter((strongs) => bare.count(strongs, '') > NAMED_SHARE * bare.total(strongs)),
  );
  const smallTotals = new Map(small.keys().map((strongs) => [strongs, small.total(strongs)]));
  const isOwn = (source: SourceWord, english: string) => {
    const strongs = source.word.s;
    if (/^(the|an?)$/.test(english)) return false;
    const isPronounItself = codeOf(source).startsWith('P');
    const isCommon = isContentWord(english) || AUXILIARIES.has(english) || FILLER.test(english);
    if (!isPronounItself && !isCommon) return small.count(strongs, english) > 1;
    if (isContentWord(english) && small.count(strongs, english) >= OFTEN) return true;
    const share = (of: string) => small.count(of, english) / (smallTotals.get(of) ?? 1);
    return share(strongs) >= Math.max(OWN_SHARE, OWN_FACTOR * share(ANY));
  };
  /** Whether a small word may be all that renders it, as "did" for "make". */
  const isHelped = (strongs: string, word: string) => {
    const key = wordKey(word);
    const count = alone.count(strongs, key);
    const least = HELPING.test(key) ? HELPING_SHARE : SMALL_SHARE;
    return count >= FEW && count >= least * ((totals.get(strongs) ?? 0) + alone.total(strongs));
  };
  const isKnown = (strongs: string, word: string) => {
    const count = single.count(strongs, wordKey(word));
    return count > 1 && count >= KNOWN_SHARE * (totals.get(strongs) ?? 0);
  };
  /** "Bring out" and "be killed", for the stems of "go out" and "kill". */
  const inStem = (strongs: string, stem: string): string | undefined => {
    const [verb = '', count = 0] = verbs.ranked(`${strongs} ${stem}`)[0] ?? [];
    return count >= FEW && count >= VERB_SHARE * verbs.total(`${strongs} ${stem}`)
      ? verb
      : undefined;
  };
  /** "Came", for "brought": the English of the simple verb, where this one is causative. */
  const isOfSimpleVerb = (strongs: string, word: string) => {
    const [simple, causative] = [`${strongs} q`, `${strongs} h`];
    const share = (stem: string) => inStems.count(stem, word) / inStems.total(stem);
    return (
      inStems.count(simple, word) >= OFTEN &&
      inStems.count(causative, word) < FEW &&
      share(causative) < FEWER * share(simple)
    );
  };
  /**
   * A phrase may stand at the wrong word: "in the form" at "all", and "of anything" at "form". Then
   * its words belong to another word of the verse, which lacks them. `verse` has the words of the
   * verse with their English.
   */
  function isMisplaced({ words }: Rendering, source: SourceWord, verse: RenderedWord[]): boolean {
    const strongs = source.word.s;
    const isParticle = isSmall(source);
    if (isParticle && !words.some((word) => isOwn(source, keyOf(word)))) return true;
    // "They failed" and "his accomplishments", where the verb is rendered along with them.
    const own = NOT.has(strongs) ? DENIAL : codeOf(source) === 'Tr' ? RELATIVE : undefined;
    if (own && words.some(isContentWord) && !words.some((word) => own.test(word))) return true;
    if (rendersNextToo(source, words) || /To$/.test(source.word.m)) return true;
    // "To take", for "as far as".
    const isForeign = (word: string) =>
      isContentWord(word) && single.count(strongs, wordKey(word)) < OFTEN;
    const isCommon = (smallTotals.get(strongs) ?? 0) > COMMON;
    if (isCommon && codeOf(source) === 'R' && words.some(isForeign)) return true;
    // A preposition with its pronoun: "to him".
    if (!strongs && !words.some((word) => isPronoun(word) || /^there/i.test(word))) return true;
    const phrase = bareOf(words);
    // "There", for "in the desert".
    const isRare = phrase !== '' && bare.count(strongs, phrase) < FEW;
    if (isCommonNoun(source) && named.has(strongs) && isRare) return true;
    const isName = (word: string) => /^[A-Z]/.test(word) && isContentWord(word);
    if (codeOf(source) === 'Np' && !words.some(isName)) return true;
    // "And delivered You have not in any way", for "delivering you have not delivered".
    const isSaidBefore = verse.some((one, at) => {
      const next = verse[NOT.has(verse[at + 1]?.strongs ?? '') ? at + 2 : at + 1];
      const isTwice = one.strongs === strongs && next?.strongs === strongs;
      return isTwice && one.english.some((word) => isKnown(strongs, word));
    });
    const isAdverb = /^(in|at|with|for|of|\w+ly)$/i.test(words[0] ?? '');
    if (/^V.[pqiwj]/.test(codeOf(source)) && isSaidBefore && isAdverb) return true;
    const english = words.filter(isContentWord).map(wordKey);
    // "Let me know" is causative too.
    const isSimple =
      english.length > 0 &&
      english.every((word) => isOfSimpleVerb(strongs, word)) &&
      !words.some((word) => /^(let|made|make|caused?)$/i.test(word));
    if (codeOf(source).startsWith('Vh') && inStem(strongs, 'h') && isSimple) return true;
    const belongsToOther = (word: string) =>
      (isParticle || !isKnown(strongs, word)) &&
      verse.some((other) => {
        const count = other.strongs === strongs ? 0 : single.count(other.strongs, word);
        const isMissed = !other.english.some((one) => isKnown(other.strongs, one));
        const own = single.count(strongs, word);
        const isStray =
          own === 1 &&
          (totals.get(strongs) ?? 0) > COMMON &&
          count >= NEIGHBOURS_SHARE * (totals.get(other.strongs) ?? 0);
        return count >= OFTEN && own < count * FEWER && (isMissed || isStray);
      });
    return english.length > 0 && english.every(belongsToOther);
  }
  return {
    usual,
    isMisplaced,
    isKnown,
    isHelped,
    isVerb: (strongs: string) => classes.usual(strongs) === 'V',
    /** Whether it is more than a participle. */
    isFinite: (strongs: string) => finite.has(strongs),
    usualStem: (strongs: string) => stems.usual(strongs),
    inStem,
  };
}

/** Whether a word may be all that a gloss has for a noun or verb: "up" and "has" may not. */
export function isTelling(word: string): boolean {
  return isContentWord(word) && !/^(like|up|does|has)$/i.test(word);
}

/** "Be put to death", of "he shall be put to death". */
function verbIn(words: string[]): string | undefined {
  const from = words.findIndex(isContentWord);
  // "Bring him down" is "bring down".
  const own = words
    .slice(from, words.findLastIndex(isContentWord) + 1)
    .filter((word) => !isPronoun(word));
  // "The singer" is no verb, but "become the father" is one.
  if (from < 0 || /^(the|an?)$/.test(own[0] ?? '') || own.some((word) => /^\p{Lu}/u.test(word)))
    return;
  const before = (words[from - 1] ?? '').toLowerCase();
  const helper = before === 'let' ? before : AUXILIARIES.get(before);
  return [...(helper === 'let' || helper === 'be' ? [helper] : []), ...own].join(' ');
}

export type Usage = ReturnType<typeof learnUsage>;

function isCommonNoun(source: SourceWord): boolean {
  return codeOf(source).startsWith('Nc');
}

/** The small word that stands for a noun, as "each" for "man"; none where the noun is rendered. */
function bareOf(words: string[]): string {
  if (words.some((word) => isContentWord(word) || /^(being|might|will)$/i.test(word))) return '';
  return words.map(keyOf).findLast((word) => !FILLER.test(word) && word !== 'the') ?? '';
}

/** A preposition, conjunction, particle, pronoun or adverb. */
function isSmall(source: SourceWord): boolean {
  return source.word.s !== '' && /^[RCTPD]/.test(codeOf(source));
}

/** "Between me and you" stands for two words, and "fourteen" and "a hundred and thirty" for several. */
function rendersNextToo(source: SourceWord, words: string[]): boolean {
  const isCardinal = codeOf(source).startsWith('Ac');
  if (isCardinal && words.some((word) => COMPOUND_NUMBER.test(word))) return true;
  const hasAnd = words.some((word) => /\band$/i.test(word));
  return hasAnd && !source.prefixes.includes('c') && !PAIR.test(words.join(' '));
}

/** "Isn't" has the "not" of its Hebrew word. */
function keyOf(word: string): string {
  return /n[’']t$/i.test(word) ? 'not' : wordKey(word);
}
