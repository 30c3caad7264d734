import { groupBy } from '@core/groupBy';
import { isPronoun, prefixOf, suffixOf } from '../hebrew/affixes';
import { Tally } from '../tally';
import type { NumberedWord } from './originals';
import { IN_LAST, IN_NEXT, NOTHING, type Phrase, type PhraseVerse } from './phrases';
import { type BsbLink, type BsbVerse, isEnglishWord, isSameWord, splitVerse } from './verses';

/** Another number is taken for the same word when both are left over in at least so many verses. */
const OFTEN = 3;

const OBJECT_MARKER = 'H853';
const ARTICLE = 'G3588';
const NUMERAL = /Ac...$/;
export const NEGATIONS = new Set('H369 H408 H1077 H1097 H1115 H3808 H3809 G3361 G3756'.split(' '));

/** A verse with the words for which no phrase was found. */
export interface PairedVerse extends BsbVerse {
  free: ReadonlySet<NumberedWord>;
}

/**
 * Pairs the phrases of each verse with its words: by number, and of equal numbers with the one that
 * the alignment names, else in their order.
 */
export function pairPhrases(verses: PhraseVerse[]): PairedVerse[] {
  const pairings = verses.map((verse) => new Pairing(verse));
  for (const pairing of pairings) pairing.pairByNumber();

  const otherNumbers = new Tally();
  for (const { unpaired, free } of pairings) {
    for (const [, number] of unpaired) {
      if (number) for (const { strongs } of free) if (strongs) otherNumbers.add(number, strongs);
    }
  }
  const usual = new Map(
    otherNumbers.keys().flatMap((number) => {
      const [other = '', count = 0] = otherNumbers.ranked(number)[0] ?? [];
      return count >= OFTEN ? [[number, other] as const] : [];
    }),
  );
  for (const pairing of pairings) {
    for (const phrase of pairing.unpaired) {
      const other = usual.get(phrase[1] ?? '');
      if (other) pairing.pair(phrase, ({ strongs }) => strongs === other);
    }
  }
  return pairings.map((pairing) => pairing.toVerse());
}

class Pairing {
  readonly #verse: PhraseVerse;
  readonly #phrases: Phrase[];
  readonly #words = new Map<Phrase, NumberedWord>();
  readonly free: Set<NumberedWord>;

  constructor(verse: PhraseVerse) {
    this.#verse = verse;
    this.#phrases = [...verse.places.keys()].filter(
      ([text, strongs]) => strongs !== NOTHING && (strongs || isEnglishWord(text.trim())),
    );
    this.free = new Set(verse.words);
  }

  get unpaired(): Phrase[] {
    return this.#phrases.filter((phrase) => !this.#words.has(phrase));
  }

  pair(phrase: Phrase, suits: (word: NumberedWord) => boolean): void {
    const word = !this.#words.has(phrase) && [...this.free].find(suits);
    if (!word) return;
    this.#words.set(phrase, word);
    this.free.delete(word);
  }

  pairByNumber(): void {
    const [articles = [], others = []] = [true, false].map((isArticle) =>
      this.#phrases.filter(([, strongs]) => (strongs === ARTICLE) === isArticle),
    );
    for (const phrase of others) {
      this.pair(phrase, (word) => suits(phrase, word) && this.#isAligned(phrase, word));
    }
    for (const phrase of others) this.pair(phrase, (word) => suits(phrase, word));

    this.#uncross(others.filter((phrase) => this.#isVisible(phrase)));

    // Those that are translated choose first.
    for (const phrase of articles.filter((one) => this.#isVisible(one))) {
      const own = this.#articleOf(phrase);
      this.pair(phrase, (word) => word === own);
    }
    for (const phrase of articles) this.pair(phrase, (word) => suits(phrase, word));
  }

  /** "In the fire" stands for "in-fire", and "a fire" for "fire", not the other way round. */
  #uncross(phrases: Phrase[]): void {
    const isOdd = (phrase: Phrase, word: NumberedWord | undefined) => {
      const before = this.#verse.words[this.#verse.words.indexOf(word as NumberedWord) - 1];
      const isAfterPreposition = /R$/.test(before?.code ?? '');
      return !isAfterPreposition && disagree(phrase, word);
    };
    const odd = phrases.filter((phrase) => isOdd(phrase, this.#words.get(phrase)));
    for (const phrase of odd) {
      const word = this.#words.get(phrase);
      const other = odd.find((one) => {
        const its = this.#words.get(one);
        return one[1] === phrase[1] && !isOdd(phrase, its) && !isOdd(one, word);
      });
      const its = other && this.#words.get(other);
      if (word && its) this.#words.set(phrase, its).set(other, word);
    }
  }

  #isVisible(phrase: Phrase): boolean {
    return this.#placesOf(phrase).length > 0;
  }

  #placesOf(phrase: Phrase): number[] {
    return this.#verse.places.get(phrase) ?? [];
  }

  #isAligned(phrase: Phrase, word: NumberedWord): boolean {
    const places = this.#placesOf(phrase);
    return this.#verse.aligned.some(
      ({ english, originals }) =>
        originals.some((original) => isSameWord(original, word)) &&
        english.some((place) => places.includes(place)),
    );
  }

  /** The article that agrees with one of the two words after its phrase, or stands right before an adverb. */
  #articleOf(phrase: Phrase): NumberedWord | undefined {
    const after = this.#phrases.slice(this.#phrases.indexOf(phrase));
    const next = after.flatMap((one) => this.#words.get(one) ?? []).slice(0, 2);
    return next.flatMap((word) => {
      const [ending = ''] = /-[NGDAV][SP][MFN]$/.exec(word.code) ?? [];
      const before = this.#verse.words.slice(0, this.#verse.words.indexOf(word));
      const found = (ending ? before : before.slice(-1)).findLast(
        (one) => one.strongs === ARTICLE && this.free.has(one) && one.code.endsWith(ending),
      );
      return found ?? [];
    })[0];
  }

  toVerse(): PairedVerse {
    const { chapter, verse, tokens, supplied } = this.#verse;
    const hidden = this.#phrases.filter((phrase) => !this.#isVisible(phrase));
    const joined = groupBy(hidden, (phrase) => this.#hostOf(phrase));
    const links = this.#phrases.flatMap((phrase): BsbLink[] => {
      const word = this.#words.get(phrase);
      const isSupplied = supplied.has(phrase);
      // "[In all] eight"
      const isOther = isSupplied && NUMERAL.test(word?.code ?? '');
      if (!word || !this.#isVisible(phrase) || isOther) return [];
      const others = (joined.get(phrase) ?? []).flatMap((one) => this.#words.get(one) ?? []);
      return [{ english: this.#placesOf(phrase), originals: [word], others, isSupplied }];
    });
    return { chapter, verse, tokens, links, free: this.free };
  }

  /** The phrase that renders the word of a hidden one along with its own. */
  #hostOf(phrase: Phrase): Phrase | undefined {
    const at = this.#phrases.indexOf(phrase);
    const isVisible = (one: Phrase) => one[1] !== null && this.#isVisible(one);
    const next = this.#phrases.slice(at).find(isVisible);
    if (phrase[0].includes(IN_NEXT)) return next;
    if (!phrase[0].includes(IN_LAST)) return undefined;
    const last = this.#phrases.slice(0, at).findLast(isVisible);
    // "Man | . . . | shall not live", and "of you | . . . | but", where two conjunctions are one.
    const isConjunction = (one: Phrase | undefined) =>
      /^.(C|CONJ)$/.test((one && this.#words.get(one)?.code) ?? '');
    const isInNext =
      (NEGATIONS.has(phrase[1] ?? '') && !isDenied(last) && isDenied(next)) ||
      (isConjunction(phrase) && !isConjunction(last) && isConjunction(next));
    return isInNext ? next : last;
  }
}

/** Only one of them has a preposition. */
function disagree([text]: Phrase, word: NumberedWord | undefined): boolean {
  const [, prefixes] = /^.((?:\w+\/)*)N/.exec(word?.code ?? '') ?? [];
  const [first = ''] = splitVerse(text).filter((token) => !/^(and|or|but)$/i.test(token));
  if (prefixes === undefined) return false;
  return /R/.test(prefixes) || word?.code.endsWith('/Sd')
    ? !prefixOf('b').renderings.test(first)
    : /^(in|into|on|to|from|with|by|at|upon|through)$/i.test(first);
}

function isDenied(phrase: Phrase | undefined): boolean {
  return /\bnot\b|n’t\b/i.test(phrase?.[0] ?? '');
}

/**
 * They have the same number. But "to him" has none in either text, and "him" that of the object
 * marker: there the pronoun decides.
 */
function suits([text, strongs]: Phrase, { strongs: number, code }: NumberedWord): boolean {
  const isMarker = number === OBJECT_MARKER;
  const [, suffix] = /\/(S\w+)$/.exec(code) ?? [];
  const tokens = splitVerse(text);
  if (number === ARTICLE && text.trim() === 'of' && !/-G/.test(code)) return false;
  if (suffix && (isMarker || !number)) {
    const { renderings } = suffixOf(suffix, false);
    return (!strongs || strongs === OBJECT_MARKER) && tokens.some((one) => renderings.test(one));
  }
  return number === (strongs ?? '') && !(isMarker && tokens.some(isPronoun));
}
