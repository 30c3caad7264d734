import type { Steps } from '../../steps';
import { foldForSearch } from '../../text/foldForSearch';
import type { MorphCorpus } from '../corpus/indexCorpus';
import { indexOfName } from '../corpus/names';
import { listAt, someAt } from '../corpus/numberLists';
import { readStrongsNumber, type StrongsNumber } from './strongsNumber';
import { spellingsOf } from './transliterations';

/** A word that can be chosen: a Greek lemma, or a Hebrew Strong's number. */
export interface WordOption {
  kind: 'lemma' | 'strong';
  /** What a search asks for. Numbers that were merged into a Hebrew one follow it in a list. */
  value: string | string[];
  /** The word as it is shown. */
  lemma: string;
  /** Its Strong's number: "G26". */
  num: string;
  gloss: string;
  count: number;
  /** Its other Strong's numbers. */
  aliases: string[];
  label: string;
}

/** What typed text is compared with, folded once. */
export interface WordKeys {
  word: string;
  translit: string[];
  nums: StrongsNumber[];
  /** The word and its transliteration, and then the parts of its glosses: lines, each with a space at both ends. */
  names: string;
  gloss: string;
  corpusGloss: string;
  /** All that it can be found by: most words are ruled out by one look at it. */
  all: string;
}

/** What a lexicon says of a word; by its lemma in Greek, by its Strong's number in Hebrew. */
export type LexiconNames = Record<
  string,
  { hebrew?: string; transliteration?: string; gloss?: string } | undefined
>;

/** At this share of its uses, a number that is also read as another one is that other word. */
const SAME_WORD_SHARE = 0.9;

const OPTIONS_IN_A_STEP = 50;

const countFormat = new Intl.NumberFormat();
/** Formatting is slow, and most words share their count with others. */
const countTexts = new Map<number, string>();

function countText(count: number): string {
  const text = countTexts.get(count) ?? countFormat.format(count);
  countTexts.set(count, text);
  return text;
}

/** What the keys of an option are folded from, and then they themselves. */
interface KeySource {
  transliteration: string;
  corpusGloss: string;
  keys?: WordKeys;
}

const keySources = new WeakMap<object, KeySource>();

/** Only of options that `wordOptions` made: copies, and those of a stored search, have none. */
export function wordKeys(option: WordOption): WordKeys | undefined {
  const source = keySources.get(option);
  if (source) source.keys ??= foldKeys(option, source);
  return source?.keys;
}

/** The first letter that is typed would wait for the keys of all words, so they are made ahead of it. */
export function* prepareWordKeys(options: readonly WordOption[]): Steps<void> {
  for (const [at, option] of options.entries()) {
    if (at % OPTIONS_IN_A_STEP === 0) yield;
    wordKeys(option);
  }
}

/** Every word of a corpus, the most used first. */
export function wordOptions(
  corpus: MorphCorpus | null | undefined,
  names: LexiconNames | null | undefined,
): WordOption[] {
  if (!corpus) return [];
  return groupWords(corpus)
    .map((group) => makeOption(corpus, group, names ?? {}))
    .sort((a, b) => b.count - a.count || compareNumbers(a.num, b.num));
}

/** They have no leading zeros, so the longer one is the greater. */
function compareNumbers(a: string, b: string): number {
  if (a === b) return 0;
  return a.length - b.length || (a < b ? -1 : 1);
}

/** The uses of a Greek lemma, or of a Hebrew number and those merged into it. */
interface WordGroup {
  /** Indexes of Strong's numbers: its own, and then the merged ones. */
  numbers: number[];
  lemma: number;
  count: number;
  alts: number[];
}

function groupWords(corpus: MorphCorpus): WordGroup[] {
  const groups = groupByKey(corpus);
  const sameAs = addReadings(corpus, groups);
  for (const [key, other] of sameAs) {
    const [group, target] = [groups.get(key), groups.get(other)];
    // Two numbers that are each read as the other both stay.
    if (!group || !target || sameAs.has(other)) continue;
    target.numbers.push(key);
    target.count += group.count;
    target.alts.push(...group.alts);
    groups.delete(key);
  }
  return [...groups.values()];
}

/** By the indexes of Greek lemmas, or of Hebrew numbers. */
function groupByKey(corpus: MorphCorpus): Map<number, WordGroup> {
  const { hebrew, lemmaOf, strongOf, isKetiv } = corpus;
  const keyOf = hebrew ? strongOf : lemmaOf;
  const keyCount = (hebrew ? corpus.strongs : corpus.lemmas).length;

  // Counted in one go, without a list for each of thousands of words.
  const counts = new Int32Array(keyCount);
  const firsts = new Int32Array(keyCount);
  for (let word = keyOf.length - 1; word >= 0; word--) {
    const key = keyOf[word] ?? -1;
    if (key < 0 || isKetiv[word]) continue;
    counts[key] = (counts[key] ?? 0) + 1;
    firsts[key] = word;
  }

  const groups = new Map<number, WordGroup>();
  for (const [key, count] of counts.entries()) {
    // Hebrew prefixes that carry only a suffix have no number: they are no word to choose.
    if (count === 0 || (hebrew && !corpus.strongs[key])) continue;
    const number = hebrew ? key : usualNumber(corpus, key);
    const lemma = lemmaOf[firsts[key] ?? -1] ?? -1;
    groups.set(key, { numbers: [number], lemma, count, alts: [] });
  }
  return groups;
}

/** Adds the numbers that a word is also read as, and gives the Hebrew ones that are another word. */
function addReadings(corpus: MorphCorpus, groups: Map<number, WordGroup>): Map<number, number> {
  const { hebrew, lemmaOf, strongOf, isKetiv, byAlt, altStrongs } = corpus;
  const keyOf = hebrew ? strongOf : lemmaOf;
  const sameAs = new Map<number, number>();
  for (const [alt, number] of altStrongs.entries()) {
    const counts = new Map<number, number>();
    for (const word of listAt(byAlt, alt)) {
      const key = keyOf[word] ?? -1;
      if (!isKetiv[word]) counts.set(key, (counts.get(key) ?? 0) + 1);
    }
    const other = indexOfName(corpus.strongs, number);
    for (const [key, count] of counts) {
      const group = groups.get(key);
      group?.alts.push(alt);
      const isOther = hebrew && other !== key && groups.has(other);
      if (group && isOther && count >= SAME_WORD_SHARE * group.count) sameAs.set(key, other);
    }
  }
  return sameAs;
}

function makeOption(corpus: MorphCorpus, group: WordGroup, names: LexiconNames): WordOption {
  const { hebrew, strongs, altStrongs } = corpus;
  const [num = '', ...merged] = group.numbers.map((index) => strongs[index] ?? '');
  const alts = group.alts.map((alt) => altStrongs[alt] ?? '');
  const aliases = [...new Set([...merged, ...alts])].filter((alias) => alias && alias !== num);

  const greek = corpus.lemmas[group.lemma] ?? '';
  const entry = names[hebrew ? num : greek];
  const lemma = hebrew ? withoutAccents(entry?.hebrew ?? '') || num : greek;
  const corpusGloss = corpus.glosses?.[group.numbers[0] ?? -1] ?? '';
  const gloss = shortGloss(entry?.gloss || corpusGloss);
  const { count } = group;
  const option: WordOption = {
    kind: hebrew ? 'strong' : 'lemma',
    value: hebrew ? (merged.length > 0 ? [num, ...merged] : num) : greek,
    lemma,
    num,
    gloss,
    count,
    aliases,
    label: `${[lemma, gloss, num].filter(Boolean).join(' — ')} · ${countText(count)}×`,
  };
  keySources.set(option, { transliteration: entry?.transliteration ?? '', corpusGloss });
  return option;
}

function foldKeys(
  { lemma, num, aliases, gloss }: WordOption,
  { transliteration, corpusGloss }: KeySource,
): WordKeys {
  const word = foldForSearch(lemma);
  const translit = spellingsOf(transliteration, lemma);
  const texts = {
    names: asLines([word, ...translit]),
    gloss: asLines(glossParts(gloss)),
    corpusGloss: asLines(glossParts(corpusGloss)),
  };
  return {
    word,
    translit,
    nums: [num, ...aliases].flatMap((number) => readStrongsNumber(number) ?? []),
    ...texts,
    all: [...Object.values(texts), foldForSearch(`${gloss} ${corpusGloss}`)].join(''),
  };
}

/** One look then finds a whole text, the start of one, or a word in it. */
const asLines = (texts: string[]) => `\n ${texts.join(' \n ')} \n`;

/** Nearly every lemma has but one. */
function usualNumber({ strongOf, byLemma }: MorphCorpus, lemma: number): number {
  const first = strongOf[byLemma.items[byLemma.starts[lemma] ?? -1] ?? -1] ?? -1;
  if (!someAt(byLemma, lemma, (word) => strongOf[word] !== first)) return first;
  const counts = new Map<number, number>();
  for (const word of listAt(byLemma, lemma)) {
    const number = strongOf[word] ?? -1;
    counts.set(number, (counts.get(number) ?? 0) + 1);
  }
  const [[most] = [-1]] = [...counts].sort(([, a], [, b]) => b - a);
  return most;
}

/** Cantillation marks and the meteg; vowels stay. */
const withoutAccents = (hebrew: string) => hebrew.replace(/[\u0591-\u05af\u05bd]/g, '');

function shortGloss(gloss: string): string {
  const [meaning = ''] = gloss.split(':');
  return meaning
    .replace(/(?<=\p{L}{2})\/(?=\p{L}{2})/gu, ', ')
    .trim()
    .replace(/\.$/, '');
}

/** "to love, be fond of" gives "love" and "be fond of". */
function glossParts(gloss: string): string[] {
  return gloss
    .split(/[,;/]| - /)
    .map((part) =>
      foldForSearch(part)
        .replace(/^(?:to|an?|the|i)\s+/, '')
        .replace(/[()[\]]/g, '')
        .trim(),
    )
    .filter(Boolean);
}
