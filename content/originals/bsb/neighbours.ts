/*
 * Moves English tokens between the links of one verse where a phrase was cut in the wrong place.
 * The links hold places, which are indexes into the verse's tokens, and the parsing codes of the
 * Hebrew words decide who may own them. The passes of returnToNeighbours share one changing list
 * of links, so each sees what the earlier ones moved. In linkedBsb joinNames comes after them, and
 * merges the links of names that Hebrew writes as two words.
 */
import { isContentWord } from '../english/smallWords';
import { prefixOf, suffixOf } from '../hebrew/affixes';
import type { NumberedWord } from './originals';
import { type BsbLink, type BsbVerse, isSameWord } from './verses';

const SUBJECT = /^(I|you|he|she|we|they)$/i;
/**
 * Unlike the other lists this one minds case: "You" with a capital is no object.
 */
const OBJECT = /^(me|you|him|her|it|us|them)$/;
/**
 * "Her" is in OBJECT too, so returnArticle also has to look at the parsing.
 */
const BEFORE_NOUN = /^(the|an?|my|your|his|her|its|our|their)$/i;
/** What English splits around its object: "bring the king | back". */
const CAUSES =
  /^(let|made?|makes|causes?d?|br(?:ing|ings|ought)|puts?|sets?|turn(?:s|ed)?|took|takes?|le(?:ad|ads|d)|gives?|gave|sen[dt]|sends|keeps?|kept)$/i;
const PREPOSITION =
  /^(in|into|on|onto|upon|at|by|to|toward|for|from|out|with|within|without|against|among|through|throughout|over|above|before|after|as|like|than|during|when|because|according|beside|near|until|under|between)$/i;
/** Words between a verb and its object. */
const FARTHEST = 4;

const suffixIn = ({ code }: NumberedWord) => /\/(Sp\w+)$/.exec(code)?.[1];
/**
 * This test and those like it skip one leading character and any prefixes that end in a slash:
 * "HC/Vqw3ms" is a verb.
 */
const isVerb = ({ code }: NumberedWord) => /^.(?:\w+\/)*V/.test(code);
const isPronoun = ({ code }: NumberedWord) => /^.(?:\w+\/)*P/.test(code);
const isNoun = ({ code }: NumberedWord) => /^.(?:\w+\/)*[NA]/.test(code);
const hasPreposition = ({ code }: NumberedWord) => /^.(?:\w+\/)*R/.test(code);
const isAdjective = ({ code }: NumberedWord) => /^.(?:\w+\/)*A/.test(code);
/** "In the house", "to Esther". */
const governs = ({ code }: NumberedWord) => /(R|Np|[NAV]\w*c)$/.test(code);
const isInfinitive = ({ code }: NumberedWord) => /V.c$/.test(code);

/**
 * A phrase may have words that belong to a neighbour: "formed | you in the womb", "whether the | gods",
 * "they smashed the altars | to pieces". Here each goes to the Hebrew word that has it.
 */
export function returnToNeighbours(verse: BsbVerse, words: NumberedWord[]): BsbVerse {
  const edges = new Edges(verse, words);
  for (const word of words) edges.returnVerb(word);
  for (const word of words) edges.returnObject(word);
  for (const word of words) edges.returnArticle(word);
  for (const word of words) edges.returnPreposition(word);
  for (const word of words) edges.takePronoun(word);
  // Links that lost all their English are dropped only now, since a later pass may still give them
  // some.
  return { ...verse, links: edges.links.filter(({ english }) => english.length > 0) };
}

class Edges {
  readonly #tokens: string[];
  readonly #words: NumberedWord[];
  links: BsbLink[];

  constructor({ tokens, links }: BsbVerse, words: NumberedWord[]) {
    this.#tokens = tokens;
    this.#words = words;
    this.links = links;
  }

  #englishOf(word: NumberedWord): number[] {
    return this.#linkOf(word)?.english ?? [];
  }

  #linkOf(word: NumberedWord): BsbLink | undefined {
    return this.links.find(({ originals }) => originals.some((one) => isSameWord(one, word)));
  }

  /**
   * Of a link with several Hebrew words this finds the first in verse order; a place without a
   * link gives undefined.
   */
  #wordAt(place: number): NumberedWord | undefined {
    const link = this.links.find(({ english }) => english.includes(place));
    return this.#words.find((word) => link && this.#linkOf(word) === link);
  }

  #has(word: NumberedWord, pattern: RegExp): boolean {
    return this.#englishOf(word).some((place) => pattern.test(this.#tokens[place] ?? ''));
  }

  /**
   * Without a target the places are only taken away, and stay unlinked. A target without a link
   * gets a new one. The changed link goes to the end of the list, so the order of links means
   * nothing here.
   */
  #move(places: number[], from: NumberedWord | undefined, to: NumberedWord | undefined): void {
    const [source, target] = [from && this.#linkOf(from), to && this.#linkOf(to)];
    const added = target ?? (to && { english: [], originals: [to] });
    this.links = this.links.map((link) =>
      link === source
        ? { ...link, english: link.english.filter((place) => !places.includes(place)) }
        : link,
    );
    if (!added) return;
    const english = [...added.english, ...places].sort((a, b) => a - b);
    this.links = [...this.links.filter((link) => link !== target), { ...added, english }];
  }

  /** "They smashed the altars | to pieces", "Let My people | go" */
  returnVerb(word: NumberedWord): void {
    // In "they smashed the altars" the noun part starts at 2, after a subject and a content word,
    // so places 0 and 1 go to the verb of "to pieces". "Let My people" is cut at 1, because "Let"
    // is one of CAUSES.
    const english = this.#englishOf(word);
    const tokens = english.map((place) => this.#tokens[place] ?? '');
    const isName = (token: string) => /^[A-Z]/.test(token) && isContentWord(token);
    const noun = tokens.findIndex(
      (token, at) => at >= 1 && (BEFORE_NOUN.test(token) || isName(token)),
    );
    const [subject = '', verb = ''] = tokens;
    const isSplit = tokens.slice(0, noun).some((token) => CAUSES.test(token));
    const isVerbBefore = noun >= 2 && SUBJECT.test(subject) && isContentWord(verb);
    if (!isNoun(word) || noun < 0 || !(isSplit || isVerbBefore)) return;
    const end = (english.at(-1) ?? 0) + 1;
    const owner = this.#nearest(word, (one) => {
      // The verb must go on right where this phrase ends. One that has no English yet fits too, by
      // the default.
      const [first = end] = this.#englishOf(one);
      return isVerb(one) && first === end;
    });
    if (owner) this.#move(english.slice(0, noun), word, owner);
  }

  /** "Formed | you in the womb" */
  returnObject(word: NumberedWord): void {
    const [first = 0, ...rest] = this.#englishOf(word);
    const object = this.#tokens[first] ?? '';
    const before = this.#wordAt(first - 1);
    const isAfterVerb = before && (isVerb(before) || this.#lacks(before, object));
    if (suffixIn(word) || isVerb(word) || isPronoun(word)) return;
    // A phrase of one token stays whole, or the word would lose all its English.
    if (rest.length === 0 || !isAfterVerb) return;
    if (!OBJECT.test(object)) return;
    // The word just before comes first, if its suffix is still untranslated; else the nearest such
    // word that is no noun. If there is none, the pronoun is left unlinked.
    const owner = this.#lacks(before, object)
      ? before
      : this.#nearest(word, (one) => this.#lacks(one, object) && !isNoun(one));
    this.#move([first], word, owner);
  }

  /** "Whether the | gods" */
  returnArticle(word: NumberedWord): void {
    const english = this.#englishOf(word);
    const last = english.at(-1) ?? 0;
    const token = this.#tokens[last] ?? '';
    const isObject = isVerb(word) && OBJECT.test(token);
    // A word with a suffix may own a final "his", and a verb a final "her", so both keep them.
    if (suffixIn(word) || english.length < 2 || !BEFORE_NOUN.test(token) || isObject) return;
    const next = this.#wordAt(last + 1);
    // When no noun follows, the article belongs to no word and loses its link.
    this.#move([last], word, next && isNoun(next) ? next : undefined);
  }

  /** "On the seventh | day", where Hebrew has "on-day | the-seventh" */
  returnPreposition(word: NumberedWord): void {
    const english = this.#englishOf(word);
    const tokens = english.map((place) => this.#tokens[place] ?? '');
    // "Of" counts only after another preposition, as in "because of". A phrase of nothing but
    // prepositions gives -1 and is left alone.
    const length = tokens.findIndex(
      (token, index) => !PREPOSITION.test(token) && !(index > 0 && token === 'of'),
    );
    if (length < 1 || !isNoun(word) || hasPreposition(word)) return;
    const at = this.#words.indexOf(word);
    const end = (english.at(-1) ?? 0) + 1;
    // For "On the seventh | day" at places 0 to 3, end is 3, where "day" starts, so place 0 moves
    // to it. Without the max, a word at index 1 would slice from the end of the verse.
    const owner = this.#words.slice(Math.max(at - 2, 0), at).findLast((one) => {
      const own = this.#englishOf(one);
      // A word without English has no place to compare, so it must stand directly before.
      const isNext = own[0] === end || (own.length === 0 && this.#words[at - 1] === one);
      const isTime = /^when$/i.test(tokens[0] ?? '');
      const isOwner = isTime ? isInfinitive(one) : governs(one) || isAdjective(word);
      return hasPreposition(one) && isOwner && isNext && !this.#has(one, prefixOf('b').renderings);
    });
    if (owner) this.#move(english.slice(0, length), word, owner);
  }

  /** "You are mindful | of him" */
  takePronoun(word: NumberedWord): void {
    const last = this.#englishOf(word).at(-1);
    if (last === undefined || !isVerb(word)) return;
    const isFree = (place: number) => !this.#wordAt(place);
    const places = [last + 1, last + 2];
    const end = places.findIndex((place) => {
      const token = this.#tokens[place] ?? '';
      return OBJECT.test(token) && this.#lacks(word, token);
    });
    const taken = places.slice(0, end + 1);
    // Only tokens that no link holds are taken, so nothing is removed from another word. For
    // "mindful" at 2, "of him" is 3 and 4; without a pronoun end is -1 and taken is empty.
    if (taken.length > 0 && taken.every(isFree)) this.#move(taken, undefined, word);
  }

  /** Whether it has a suffix for the pronoun, which its English does not show. */
  #lacks(word: NumberedWord, pronoun: string): boolean {
    const { renderings } = suffixOf(suffixIn(word) ?? '', false);
    return renderings.test(pronoun) && !this.#has(word, renderings);
  }

  #nearest(word: NumberedWord, suits: (other: NumberedWord) => boolean): NumberedWord | undefined {
    const at = this.#words.indexOf(word);
    const distance = (other: NumberedWord) => Math.abs(this.#words.indexOf(other) - at);
    // The filter makes a copy, so sorting leaves the verse order intact; at equal distance the
    // earlier word wins.
    return this.#words
      .filter((other) => distance(other) <= FARTHEST && suits(other))
      .sort((a, b) => distance(a) - distance(b))[0];
  }
}

/** "Beth-el" is two words in Hebrew and one name. */
export function joinNames(verse: BsbVerse, words: NumberedWord[]): BsbVerse {
  let { links } = verse;
  const isNamed = (link: BsbLink | undefined) =>
    link?.english.some((place) => {
      const token = verse.tokens[place] ?? '';
      // A capital alone is not enough, since small words have one at the start of a sentence.
      return /^[A-Z]/.test(token) && isContentWord(token);
    });
  for (const [at, word] of words.entries()) {
    const next = words[at + 1];
    if (!next || !isOneName(word, next)) continue;
    const own = links.filter(({ originals }) =>
      originals.some((one) => isSameWord(one, word) || isSameWord(one, next)),
    );
    const [name, ...names] = own.filter(isNamed);
    // Exactly one of the links must show a name: with two, each word has its own English.
    if (!name || names.length > 0) continue;
    const isPart = (one: BsbLink['originals'][number]) =>
      isSameWord(one, word) || isSameWord(one, next);
    const joined = {
      ...name,
      english: own.flatMap(({ english }) => english).sort((a, b) => a - b),
      originals: [word, next],
      others: own.flatMap(({ others = [] }) => others.filter((one) => !isPart(one))),
    };
    const rest = links.filter((link) => !own.includes(link));
    // The joined words now have English of their own, so other links may not list them among their
    // others.
    links = [
      ...rest.map((link) => ({ ...link, others: link.others?.filter((one) => !isPart(one)) })),
      joined,
    ];
  }
  return { ...verse, links };
}

function isOneName(word: NumberedWord, next: NumberedWord): boolean {
  const letters = ({ text }: NumberedWord) => text.replace(/[^א-ת]/g, '');
  return (
    word.strongs === next.strongs &&
    word.strongs !== '' &&
    word.code.endsWith('Np') &&
    /^.Np$/.test(next.code) &&
    letters(word) !== letters(next)
  );
}
