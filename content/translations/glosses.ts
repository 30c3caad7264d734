import type { InterlinearWord } from '@contract/interlinear';
import { readGreekCode } from '@core/bible/greekCodes';
import { Tally } from '../originals/tally';
import { findGreekPartners } from './greekPartners';

/** A verb is rendered by a verb, and a noun never by a particle. */
export type WordKind = 'verb' | 'nominal' | 'pronoun' | 'name' | 'particle';

interface VerseToGloss {
  words: {
    form: string;
    lemma: string;
    kind?: WordKind;
    /** What its form is. */
    parse?: string;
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

/** A word that is used so often has many renderings. */
const COMMON = 100;

/** What is known of a word from the Greek one that it renders. */
export interface Rendering {
  greek?: InterlinearWord;
  /** That of the Greek word; where that is not clear, the one that the form has most often. */
  gloss?: string;
}

export function findRenderings(verses: VerseToGloss[]): Rendering[][] {
  const found = withoutNeighbours(verses, renderingsByPartners(verses));
  const usual = new Tally();
  for (const [at, { words }] of verses.entries())
    for (const [index, word] of words.entries()) {
      const gloss = found[at]?.[index]?.gloss;
      for (const key of gloss ? keysOf(word) : []) usual.add(key, gloss ?? '');
    }
  function usualGloss(key: string): string | undefined {
    const [gloss, count] = usual.ranked(key)[0] ?? ['', 0];
    const isUsual = count >= USUAL.count && count / usual.total(key) >= USUAL.share;
    return isUsual ? gloss : undefined;
  }
  return verses.map(({ words }, at) =>
    words.map((word, index) => {
      const { greek, gloss } = found[at]?.[index] ?? {};
      return { greek, gloss: gloss ?? keysOf(word).map(usualGloss).find(Boolean) };
    }),
  );
}

/**
 * What a word has nowhere else, and another word of its verse mostly has, is the English of that one: "love"
 * was not the quarrel beside it.
 */
function withoutNeighbours(verses: VerseToGloss[], found: Rendering[][]): Rendering[][] {
  const [lemmas, glosses] = [new Tally(), new Tally()];
  for (const [at, { words }] of verses.entries())
    for (const [index, { lemma }] of words.entries()) {
      const gloss = found[at]?.[index]?.gloss;
      if (!gloss) continue;
      lemmas.add(gloss, lemma);
      glosses.add(lemma, gloss);
    }
  return verses.map(({ words }, at) =>
    words.map(({ lemma }, index) => {
      const rendering = found[at]?.[index] ?? {};
      const { gloss = '' } = rendering;
      const [owner, count] = lemmas.ranked(gloss)[0] ?? ['', 0];
      const isOwned = count >= USUAL.count && count > lemmas.total(gloss) / 2;
      const isNeighbours = isOwned && owner !== lemma && words.some((it) => it.lemma === owner);
      const isOnce = glosses.total(lemma) < COMMON && glosses.count(lemma, gloss) === 1;
      return isNeighbours && isOnce ? {} : rendering;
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

function renderingsByPartners(verses: VerseToGloss[]): Rendering[][] {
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
  /** Two words that only happen to be left over in a verse seldom meet again. */
  function belongTogether(word: string, lemma: string): boolean {
    const count = rendered.count(word, lemma);
    return (
      count >= LEAST_SHARE * rendered.total(word) || count >= LEAST_SHARE * renderings.total(lemma)
    );
  }

  return pairs.map(({ words, greek }, at) =>
    words.map((word, index) => {
      const verse = partners[at] ?? [];
      const partner = verse[index];
      const rendered = partner && greek[partner.index];
      const isSure = partner && partner.certainty >= LEAST_CERTAINTY;
      const { kind } = verses[at]?.words[index] ?? {};
      if (!rendered || !isSure || !isOfKind(kind, rendered) || !belongTogether(word, rendered.l))
        return {};
      // Of the two words that render one, such as "factum est", the clearer one has its gloss.
      const isClearest = verse.every(
        (other) => other?.index !== partner.index || other.certainty <= partner.certainty,
      );
      const hasGloss = isClearest && rendered.g !== '-';
      return { greek: rendered, ...(hasGloss && { gloss: rendered.g }) };
    }),
  );
}

/** The meaning that the King James Version has in this verse, else the first. */
export function meaningInVerse(meanings: string, english: string): string {
  return meaningOfVerse(meanings, english) ?? choicesOf(meanings)[0] ?? '';
}

export function meaningOfVerse(meanings: string, english: string): string | undefined {
  const words = new Set(
    english
      .toLowerCase()
      .match(/[a-z]+/g)
      ?.map(stemOf),
  );
  return choicesOf(meanings).find((meaning) => {
    const stem = stemOf(meaning.toLowerCase().replace(/^(?:to|a|an|the) /, ''));
    return stem !== '' && words.has(stem);
  });
}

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
