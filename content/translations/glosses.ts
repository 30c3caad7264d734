import type { InterlinearWord } from '@contract/interlinear';
import { readGreekCode } from '@core/bible/greekCodes';
import { Tally } from '../originals/tally';
import { findGreekPartners, type Partner } from './greekPartners';

/** A verb is rendered by a verb, and a noun never by a particle. */
export type WordKind = 'verb' | 'nominal' | 'pronoun' | 'name' | 'particle';

interface VerseToGloss {
  words: {
    form: string;
    lemma: string;
    kind?: WordKind;
    /** What its form is. */
    parse?: string;
    /** What it means by a dictionary. */
    meanings?: string;
    /** It only forms a tense with another verb, which renders the Greek one. */
    isHelping?: boolean;
  }[];
  /** Empty where the Greek text lacks the verse. */
  greek: InterlinearWord[];
}

const LEAST_CERTAINTY = 0.5;
const LEAST_SHARE = 0.05;
/** How often, and how regularly, a form has a gloss that it then has everywhere. */
const USUAL = { count: 4, share: 0.25 };

/** What is known of a word from the Greek one that it renders. */
export interface Rendering {
  greek?: InterlinearWord;
  /** That of the Greek word; where that is not clear, the one that the form has most often. */
  gloss?: string;
  /** Without a gloss, those that the word has in other verses, the most frequent first. */
  elsewhere?: string[];
}

export function findRenderings(verses: VerseToGloss[]): Rendering[][] {
  const found = withoutGuesses(verses, renderingsByPartners(verses));
  const [usual, ofLemma] = [new Tally(), new Tally()];
  for (const [at, { words }] of verses.entries())
    for (const [index, word] of words.entries()) {
      const gloss = found[at]?.[index]?.gloss;
      if (!gloss) continue;
      ofLemma.add(word.lemma, gloss);
      for (const key of keysOf(word)) usual.add(key, gloss);
    }
  function usualGloss(key: string): string | undefined {
    const [gloss, count] = usual.ranked(key)[0] ?? ['', 0];
    const isUsual = count >= USUAL.count && count / usual.total(key) >= USUAL.share;
    return isUsual ? gloss : undefined;
  }
  return verses.map(({ words }, at) =>
    words.map((word, index) => {
      const { greek, gloss = keysOf(word).map(usualGloss).find(Boolean) } =
        found[at]?.[index] ?? {};
      if (gloss !== undefined) return { greek, gloss };
      return { greek, elsewhere: ofLemma.ranked(word.lemma).map(([other]) => other) };
    }),
  );
}

/**
 * Two words may only be left over in a verse, as "love" beside the quarrel. So the English of a doubtful
 * pair stays where the word has some of it elsewhere, too, or in a dictionary: "they brought" beside
 * "having brought" or "to bring".
 */
function withoutGuesses(verses: VerseToGloss[], found: PairedRendering[][]): Rendering[][] {
  const lemmas = new Tally();
  for (const [at, { words }] of verses.entries())
    for (const [index, { lemma }] of words.entries()) {
      const { gloss = '', isDoubtful } = found[at]?.[index] ?? {};
      for (const stem of isDoubtful ? [] : stemsIn(gloss)) lemmas.add(stem, lemma);
    }
  const hasElsewhere = (lemma: string, gloss: string) =>
    stemsIn(gloss).some((stem) => {
      const count = lemmas.count(stem, lemma);
      return count > 1 && count >= LEAST_SHARE * lemmas.total(stem);
    });
  return verses.map(({ words }, at) =>
    words.map(({ lemma, meanings = '' }, index) => {
      const { isDoubtful, ...rendering } = found[at]?.[index] ?? {};
      const { gloss = '' } = rendering;
      const isLikely = hasElsewhere(lemma, gloss) || meaningOfVerse(meanings, gloss);
      return isDoubtful && !isLikely ? { greek: rendering.greek } : rendering;
    }),
  );
}

/** By its form and what that is in its place, and then by its lemma: a verb has too many forms for that. */
function keysOf({ form, lemma, parse = '', kind }: VerseToGloss['words'][number]): string[] {
  const keys = [`${form} ${lemma} ${parse}`, `${form} ${lemma}`];
  return kind === 'verb' || kind === 'pronoun' ? keys : [...keys, lemma];
}

function isOfKind(kind: WordKind | undefined, { l, m }: InterlinearWord): boolean {
  const { pos } = readGreekCode(m);
  if (kind === 'verb') return pos === 'V';
  if (kind === 'particle') return !['V', 'N'].includes(pos);
  const isName = pos === 'N' && l !== l.toLowerCase();
  if (kind === 'nominal' || kind === 'pronoun')
    return !isName && !['ADV', 'CONJ', 'PREP', 'PRT'].includes(pos);
  return kind !== 'name' || pos !== 'V';
}

interface PairedRendering extends Rendering {
  isDoubtful?: boolean;
}

function renderingsByPartners(verses: VerseToGloss[]): PairedRendering[][] {
  const pairs = verses.map(({ words, greek }) => ({
    words: words.map(({ lemma }) => lemma),
    greek: greek.filter(({ l }) => l !== 'ὁ'),
  }));
  const found = findGreekPartners(
    pairs.map(({ words, greek }) => ({ words, greek: greek.map(({ l }) => l) })),
  );
  const partners = found.map((verse, at) =>
    verse.map((partner, index) => (verses[at]?.words[index]?.isHelping ? undefined : partner)),
  );

  const renderings = new Tally();
  const rendered = new Tally();
  for (const [at, { words, greek }] of pairs.entries())
    for (const [index, partner] of partners[at]?.entries() ?? []) {
      const [word = '', lemma = ''] = [words[index], partner && greek[partner.index]?.l];
      if (lemma) renderings.add(lemma, word);
      if (lemma) rendered.add(word, lemma);
    }
  /** Two words that only happen to be left over in a verse meet others more often than each other. */
  function isLeftOver(word: string, lemma: string): boolean {
    const count = rendered.count(word, lemma);
    const most = [rendered.ranked(word), renderings.ranked(lemma)].map(
      ([[, times] = ['', 0]]) => times,
    );
    return count === 1
      ? most.some((times) => times > 1)
      : most.every((times) => count < LEAST_SHARE * times);
  }
  /** Of the words at one Greek one, such as "factum est", that which mostly renders it has its gloss. */
  const strengthOf = (word = '', lemma: string, { certainty = 0 }: Partial<Partner> = {}) =>
    (certainty * rendered.count(word, lemma)) / (rendered.total(word) + USUAL.count);

  return pairs.map(({ words, greek }, at) =>
    words.map((word, index) => {
      const verse = partners[at] ?? [];
      const partner = verse[index];
      const greekWord = partner && greek[partner.index];
      const isSure = partner && partner.certainty >= LEAST_CERTAINTY;
      const { kind } = verses[at]?.words[index] ?? {};
      if (!greekWord || !isSure || !isOfKind(kind, greekWord)) return {};
      const { l: lemma } = greekWord;
      const strength = strengthOf(word, lemma, partner);
      const isClearest = verse.every(
        (other, beside) =>
          other?.index !== partner.index || strengthOf(words[beside], lemma, other) <= strength,
      );
      const hasGloss = isClearest && greekWord.g !== '-';
      return {
        greek: greekWord,
        isDoubtful: isLeftOver(word, lemma),
        ...(hasGloss && { gloss: greekWord.g }),
      };
    }),
  );
}

/** The meaning that the King James Version has in this verse, else the first. */
export function meaningInVerse(meanings: string, english: string): string {
  return meaningOfVerse(meanings, english) ?? choicesOf(meanings)[0] ?? '';
}

export function meaningOfVerse(meanings: string, english: string): string | undefined {
  const words = new Set(stemsIn(english));
  return choicesOf(meanings).find((meaning) => {
    const stem = stemOf(meaning.toLowerCase().replace(/^(?:to|a|an|the) /, ''));
    return stem !== '' && words.has(stem);
  });
}

const stemsIn = (english: string) =>
  english
    .toLowerCase()
    .match(/[a-z]+/g)
    ?.map(stemOf) ?? [];

function choicesOf(meanings: string): string[] {
  return meanings
    .replace(/\[[^\]]*\]|\([^)]*\)/g, '')
    .split(/[;,/]/)
    .map((meaning) => meaning.replace(/[.:!?]+$/, '').trim())
    .filter((meaning) => /^[a-z]/i.test(meaning));
}

/** So that "walk" finds "walked", and "cry" finds "cried". */
function stemOf(word: string): string {
  return word.replace(/(?:i?ed|ie?s|e?th|e?st|ing|es|s|e|y)$/, '');
}
