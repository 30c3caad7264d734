import { foldForSearch } from '../../text/foldForSearch';
import type { MorphCorpus } from '../corpus/indexCorpus';
import { listAt } from '../corpus/numberLists';
import { readStrongsNumber, type StrongsNumber } from './strongsNumber';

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

/** What a lexicon says of a word; by Strong's number, with four digits in Greek. */
export type LexiconNames = Record<
  string,
  { hebrew?: string; transliteration?: string; gloss?: string } | undefined
>;

/** At this share of its uses, a number that is also read as another one is that other word. */
const SAME_WORD_SHARE = 0.9;

const countFormat = new Intl.NumberFormat();

const keysOfOptions = new WeakMap<object, WordKeys>();

/** Only of options that `wordOptions` made: copies, and those of a stored search, have none. */
export const wordKeys = (option: object): WordKeys | undefined => keysOfOptions.get(option);

/** Every word of a corpus, the most used first. */
export function wordOptions(
  corpus: MorphCorpus | null | undefined,
  names: LexiconNames | null | undefined,
): WordOption[] {
  if (!corpus) return [];
  const groups = groupWords(corpus);
  const collator = new Intl.Collator('en', { numeric: true });
  return groups
    .map((group) => makeOption(corpus, group, names ?? {}))
    .sort((a, b) => b.count - a.count || collator.compare(a.num, b.num));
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
  const { hebrew, lemmaOf, strongOf, isKetiv, byLemma, byStrong, byAlt, altStrongs } = corpus;
  const keyOf = hebrew ? strongOf : lemmaOf;
  const places = hebrew ? byStrong : byLemma;

  const groups = new Map<number, WordGroup>();
  for (let key = 0; key < places.starts.length - 1; key++) {
    const words = listAt(places, key).filter((word) => !isKetiv[word]);
    const [first] = words;
    // Hebrew prefixes that carry only a suffix have no number: they are no word to choose.
    if (first === undefined || (hebrew && !corpus.strongs[key])) continue;
    const number = hebrew ? key : mostFrequent(words.map((word) => strongOf[word] ?? -1));
    const lemma = lemmaOf[first] ?? -1;
    groups.set(key, { numbers: [number], lemma, count: words.length, alts: [] });
  }

  const numberIndexes = new Map(corpus.strongs.map((number, index) => [number, index]));
  const sameAs = new Map<number, number>();
  for (const [alt, number] of altStrongs.entries()) {
    const counts = new Map<number, number>();
    for (const word of listAt(byAlt, alt)) {
      const key = keyOf[word] ?? -1;
      if (!isKetiv[word]) counts.set(key, (counts.get(key) ?? 0) + 1);
    }
    const other = numberIndexes.get(number) ?? -1;
    for (const [key, count] of counts) {
      const group = groups.get(key);
      group?.alts.push(alt);
      const isOther = hebrew && other !== key && groups.has(other);
      if (group && isOther && count >= SAME_WORD_SHARE * group.count) sameAs.set(key, other);
    }
  }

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

function makeOption(corpus: MorphCorpus, group: WordGroup, names: LexiconNames): WordOption {
  const { hebrew, strongs, altStrongs } = corpus;
  const [num = '', ...merged] = group.numbers.map((index) => strongs[index] ?? '');
  const entry = names[hebrew ? num : `G${num.slice(1).padStart(4, '0')}`];
  const alts = group.alts.map((alt) => altStrongs[alt] ?? '');
  const aliases = [...new Set([...merged, ...alts])].filter((alias) => alias && alias !== num);

  const greek = corpus.lemmas[group.lemma] ?? '';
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
    label: `${[lemma, gloss, num].filter(Boolean).join(' — ')} · ${countFormat.format(count)}×`,
  };
  const word = foldForSearch(lemma);
  const translit = [foldForSearch(entry?.transliteration ?? '')].filter(Boolean);
  const texts = {
    names: asLines([word, ...translit]),
    gloss: asLines(glossParts(gloss)),
    corpusGloss: asLines(glossParts(corpusGloss)),
  };
  keysOfOptions.set(option, {
    word,
    translit,
    nums: [num, ...aliases].flatMap((number) => readStrongsNumber(number) ?? []),
    ...texts,
    all: [...Object.values(texts), foldForSearch(`${gloss} ${corpusGloss}`)].join(''),
  });
  return option;
}

/** One look then finds a whole text, the start of one, or a word in it. */
const asLines = (texts: string[]) => `\n ${texts.join(' \n ')} \n`;

function mostFrequent(values: Int32Array): number {
  const counts = new Map<number, number>();
  for (const value of values) counts.set(value, (counts.get(value) ?? 0) + 1);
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
