/*
 * Sorts the occurrences of a word by the senses that the domain table gives them, and describes
 * each sense with its domain and a sample of verses. Occurrences without a usable sense are kept
 * apart. A sense can also list other words of its domain, which is worked out only when asked for.
 * That step relies on tables made once for each corpus, which lead from a domain to its entries
 * and from an entry to its words.
 */
import { addToGroup, groupBy } from '../../groupBy';
import type { MorphCorpus, MorphDomains } from '../corpus/indexCorpus';
import { listAt, placesOf } from '../corpus/numberLists';
import type { WordOption } from '../words/wordOptions';
import { oncePerCorpus, sampleVerses, type VerseSample, wordOccurrences } from './occurrences';

export interface WordMeanings {
  /** The most used first. */
  senses: WordSense[];
  unassigned: number;
  unassignedOcc: number[];
  /**
   * A word with two senses is counted under both, so the counts of the senses can add up to more
   * than this.
   */
  total: number;
  occ: number[];
  source: string;
}

export interface WordSense extends VerseSample {
  id: string;
  gloss: string;
  lemma: string;
  domainCode: string;
  /**
   * The code itself where the table has no name for it.
   */
  domain: string;
  count: number;
  occ: number[];
  /** The other words of its domain, the most used first. */
  neighbours(): SenseNeighbour[];
}

/** Another word of the same domain. */
export interface SenseNeighbour {
  lemma: string;
  gloss: string;
  count: number;
  /** Its entries in the domain table. */
  keys: number[];
  occ(): number[];
}

/** The senses of a particle that is written together with the next word. */
const PREFIXES = ['ב', 'כ', 'ל', 'ו', 'ה', 'ש', 'מ', 'מנ'];
/**
 * Lets "מן" match "מנ" in the prefixes above, which therefore have to be written without final
 * forms.
 */
const FINAL_LETTERS: Record<string, string> = { ך: 'כ', ם: 'מ', ן: 'נ', ף: 'פ', ץ: 'צ' };

/** Null without a table of senses. */
export function meaningsOf(
  corpus: MorphCorpus,
  option: WordOption,
  occ = wordOccurrences(corpus, option),
): WordMeanings | null {
  const { dom } = corpus;
  if (!dom) return null;
  const own = consonants(option.lemma);
  // A Hebrew word can carry the senses of its prefix beside its own. An entry whose letters are
  // those of a prefix is refused, unless the studied word has the same letters itself.
  const mayMean = (entry: number) => {
    if (!corpus.hebrew) return true;
    const letters = consonants(dom.entries[entry]?.[2] ?? '');
    return letters === own || !PREFIXES.includes(letters);
  };
  // Remembers the answer for each entry, since it doesn't depend on the occurrence.
  const allowed = new Map<number, boolean>();
  const unassignedOcc: number[] = [];
  const uses = new Map<number, number[]>();
  for (const word of occ) {
    let isAssigned = false;
    for (const entry of listAt(dom.sensesOf, word)) {
      const isAllowed = allowed.get(entry) ?? mayMean(entry);
      allowed.set(entry, isAllowed);
      if (!isAllowed) continue;
      isAssigned = true;
      addToGroup(uses, entry, word);
    }
    // This takes in words without any sense and also those whose senses were all refused.
    if (!isAssigned) unassignedOcc.push(word);
  }
  const byCount = [...uses].sort(([, a], [, b]) => b.length - a.length);
  return {
    senses: byCount.map(([entry, words]) => describeSense(corpus, dom, entry, words)),
    unassigned: unassignedOcc.length,
    unassignedOcc,
    total: occ.length,
    occ,
    source: dom.source ?? '',
  };
}

function describeSense(
  corpus: MorphCorpus,
  dom: MorphDomains,
  entry: number,
  occ: number[],
): WordSense {
  const [id = '', , lemma = '', gloss = ''] = dom.entries[entry] ?? [];
  const domainCode = mainDomain(dom.entries[entry]);
  return {
    id,
    gloss,
    lemma: lemma.normalize(),
    domainCode,
    domain: domainNames(corpus).get(domainCode) ?? domainCode,
    count: occ.length,
    occ,
    ...sampleVerses(corpus, occ, 12),
    neighbours: () => findNeighbours(corpus, dom, domainCode, lemma),
  };
}

function findNeighbours(
  corpus: MorphCorpus,
  { entries }: MorphDomains,
  domainCode: string,
  lemma: string,
): SenseNeighbour[] {
  const { byDomain, wordsOf } = domainTables(corpus);
  const lemmaOf = (entry: number) => (entries[entry]?.[2] ?? '').normalize();
  // Entries are joined by normalized lemma, so that one word with its points stored in a different
  // order doesn't become two neighbours, and the studied sense's own lemma is sure to be removed.
  const others = groupBy(byDomain.get(domainCode) ?? [], lemmaOf);
  others.delete(lemma.normalize());
  const usesOf = (key: number) => listAt(wordsOf, key);
  return [...others]
    .map(([name, keys]) => ({
      lemma: name,
      gloss: entries[keys.at(-1) ?? -1]?.[3] ?? '',
      count: keys.reduce((sum, key) => sum + usesOf(key).length, 0),
      keys,
      // The spread is there because flatMap unpacks only plain arrays. Sorting merges the lists of
      // several entries into the order of the corpus.
      occ: () => keys.flatMap((key) => [...usesOf(key)]).sort((a, b) => a - b),
    }))
    .filter(({ count }) => count > 0)
    .sort((a, b) => b.count - a.count)
    .slice(0, MOST_NEIGHBOURS);
}

const MOST_NEIGHBOURS = 8;

/** Of an entry in several domains, the first. */
function mainDomain(entry: MorphDomains['entries'][number] | undefined): string {
  // The field may hold one code or a list of them: both "a" and ["a", "b"] give "a". Without an
  // entry or a code the result is empty.
  return [entry?.[1] ?? ''].flat()[0] ?? '';
}

const domainNames = oncePerCorpus(({ dom }) => new Map(dom?.domains));

const domainTables = oncePerCorpus(({ dom }) => {
  const { entries = [], sensesOf } = dom ?? {};
  // Without a table, the single start makes the loop below run over no word, and the results are
  // empty.
  const { starts, items } = sensesOf ?? { starts: new Int32Array(1), items: new Int32Array() };
  // Holds the word that each place in the items belongs to. With starts 0, 2, 3 and items 5, 7, 5,
  // it becomes 0, 0, 1; entry 5 stands at places 0 and 2, and so belongs to words 0 and 1.
  const wordOf = new Int32Array(items.length);
  for (let word = 0; word + 1 < starts.length; word++)
    for (let at = starts[word] ?? 0; at < (starts[word + 1] ?? 0); at++) wordOf[at] = word;
  const places = placesOf(items, entries.length);
  return {
    byDomain: groupBy(entries.keys(), (entry) => mainDomain(entries[entry])),
    wordsOf: { ...places, items: places.items.map((place) => wordOf[place] ?? -1) },
  };
});

/** The letters of a Hebrew word, none in its final form. */
function consonants(word: string): string {
  // The range from alef to tav includes the final letters, so they outlast the first step, which
  // strips the points, and are replaced in the second: "מִן" becomes "מנ".
  return word
    .replace(/[^א-ת]/g, '')
    .replace(/[ךםןףץ]/g, (letter) => FINAL_LETTERS[letter] ?? letter);
}
