import { AUXILIARIES } from '../english/smallWords';
import { prefixOf } from '../hebrew/affixes';
import type { NumberedWord } from './originals';
import { NEGATIONS } from './pairPhrases';
import { type BsbLink, type BsbVerse, isSameWord } from './verses';

/** A small Hebrew word or prefix whose English often stands in the phrase of a neighbour. */
interface Particle {
  isIn(word: NumberedWord): boolean;
  isIt(english: string[]): boolean;
  /** Which words of a phrase are the particle's, though the phrase renders another word. */
  find(phrase: string[], word: NumberedWord): number[];
  /** English also has it where Hebrew has none. */
  isOftenAdded: boolean;
}

const AND: Particle = {
  isIn: ({ text }) => /^ו[^א-ת/]*\//.test(text),
  isIt: ([first = '']) => prefixOf('c').renderings.test(first),
  find([first = ''], { code }) {
    // An adverb or a conjunction may itself mean "then" or "but".
    const isOther =
      /^.(?:\w+\/)*[NVAP]/.test(code) && /^(but|then|so|now|or|nor|yet)$/i.test(first);
    return isOther || /^and$/i.test(first) ? [0] : [];
  },
  isOftenAdded: true,
};

const NOT: Particle = {
  isIn: ({ strongs }) => NEGATIONS.has(strongs),
  isIt: (english) =>
    english.some((word) => /^(not|no|nor|never|neither|without|none)$/i.test(word)),
  find(phrase) {
    const at = phrase.findIndex((word) => /^not$/i.test(word));
    if (at < 0) return [];
    return AUXILIARIES.has((phrase[at - 1] ?? '').toLowerCase()) ? [at - 1, at] : [at];
  },
  isOftenAdded: false,
};

const FARTHEST = 4;

/**
 * The phrases are "And God | said" and "do not fear", where Hebrew has "and-said | God" and
 * "not | fear". Here "and" and "not" go to the words that have them.
 */
export function returnParticles(verse: BsbVerse, words: NumberedWord[]): BsbVerse {
  return returnParticle(returnParticle(verse, words, AND), words, NOT);
}

function returnParticle(verse: BsbVerse, words: NumberedWord[], particle: Particle): BsbVerse {
  const english = ({ english }: BsbLink) => english.map((place) => verse.tokens[place] ?? '');
  const linkOf = (word: NumberedWord) =>
    verse.links.find(({ originals }) => originals.some((one) => isSameWord(one, word)));
  const isRendered = (word: NumberedWord) => {
    const link = linkOf(word);
    return link !== undefined && particle.isIt(english(link));
  };
  const owners = new Set(words.filter((word) => particle.isIn(word) && !isRendered(word)));

  const returned = new Map<NumberedWord, number[]>();
  const links = verse.links.map((link) => {
    const own = words.filter((word) => link.originals.some((one) => isSameWord(one, word)));
    const [word] = own;
    if (!word || own.some(particle.isIn)) return link;
    const found = particle.find(english(link), word).map((at) => link.english[at] ?? 0);
    const [first] = found;
    if (first === undefined) return link;
    const at = words.indexOf(word);
    const owner = words
      .slice(Math.max(at - FARTHEST, 0), at)
      .findLast((one) => owners.has(one) && (linkOf(one)?.english[0] ?? first) >= first);
    if (!owner && !particle.isOftenAdded) return link;
    if (owner) {
      owners.delete(owner);
      returned.set(owner, found);
    }
    return { ...link, english: link.english.filter((place) => !found.includes(place)) };
  });

  for (const [owner, found] of returned) {
    const at = verse.links.findIndex(({ originals }) =>
      originals.some((one) => isSameWord(one, owner)),
    );
    const { english, ...link } = links[at] ?? { english: [], originals: [owner] };
    const joined = { ...link, english: [...found, ...english] };
    if (at >= 0) links[at] = joined;
    else links.push(joined);
  }
  return { ...verse, links: links.filter(({ english }) => english.length > 0) };
}
