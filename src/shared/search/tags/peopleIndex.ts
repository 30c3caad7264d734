/** Whom the user's writing mentions, where and how often. */
import { loadLibraryCatalog } from '@/shared/library/catalog';
import {
  buildPeopleVocab,
  findPeopleInText,
  type PeopleVocab,
  type PersonHit,
} from './peopleNames';
import { createDocumentScanner } from './scanDocuments';
import {
  type Source,
  type SourceOptions,
  type SourcePlace,
  sourceDocuments,
  toDateISO,
  wordsFrom,
} from './sources';

/**
 * A hit's position matters only within its text, so it is left out here and the snippet stands in
 * its place.
 */
export interface PersonEntry extends SourcePlace, Omit<PersonHit, 'index'> {
  snippet: string;
  dateISO: string | null;
}

export interface PersonCount {
  person: string;
  count: number;
  ambiguousHits: number;
  sources: Partial<Record<Source, number>>;
}

interface PeopleOptions extends SourceOptions {
  /** A caller that asks often keeps one: unchanged documents are then not scanned again. */
  vocab?: PeopleVocab;
  /** Without a vocabulary: names to look for besides the library's authors. */
  extraNames?: readonly string[];
}

/**
 * The key is the vocabulary object itself, so an equal one that was newly built starts with an
 * empty memory. Held weakly, a scanner can go once its vocabulary is no longer used.
 */
const scanners = new WeakMap<PeopleVocab, ReturnType<typeof createPeopleScanner>>();

export async function peopleEntries(options: PeopleOptions = {}): Promise<PersonEntry[]> {
  // Must come before buildPeopleVocab, which takes the authors from the catalogue as it is at that
  // moment. A vocabulary that is passed in makes the loading needless here, and extraNames is then
  // ignored.
  if (!options.vocab) await loadLibraryCatalog();
  const vocab = options.vocab ?? buildPeopleVocab(options.extraNames);
  const scan = scanners.get(vocab) ?? createPeopleScanner(vocab);
  scanners.set(vocab, scan);
  const found = await scan(await sourceDocuments(options));
  // The whole text is taken out, so that entries do not each carry their document along.
  return found.map(([{ text: _, ...place }, hit]) => ({
    ...hit,
    ...place,
    dateISO: toDateISO(place.dateMs),
  }));
}

/** The most mentioned first. A surname that fits several people counts for each of them. */
export async function peopleCounts(options?: PeopleOptions): Promise<PersonCount[]> {
  const counts = new Map<string, PersonCount>();
  for (const { candidates, ambiguous, source } of await peopleEntries(options)) {
    // One hit on "Smith" that fits John Smith and Jane Smith adds 1 to both, in count and in
    // ambiguousHits. The counts can therefore add up to more than the number of entries.
    for (const person of candidates) {
      const key = person.toLowerCase();
      const counted = counts.get(key) ?? { person, count: 0, ambiguousHits: 0, sources: {} };
      counted.count += 1;
      if (ambiguous) counted.ambiguousHits += 1;
      counted.sources[source] = (counted.sources[source] ?? 0) + 1;
      counts.set(key, counted);
    }
  }
  // Equal counts are put in order of name, so that the list does not depend on which was found
  // first.
  return [...counts.values()].sort((a, b) => b.count - a.count || a.person.localeCompare(b.person));
}

function createPeopleScanner(vocab: PeopleVocab) {
  return createDocumentScanner((text) =>
    findPeopleInText(text, vocab).map(({ index, ...hit }) => ({
      ...hit,
      snippet: personSnippet(text, index),
    })),
  );
}

function personSnippet(text: string, index: number): string {
  // Looks back 200 characters at most instead of splitting all that comes before. Two words before
  // the name and six from it on give "noted by Smith in his preface to the".
  const before = text.slice(Math.max(0, index - 200), index).match(/\S+/g) ?? [];
  return [...before.slice(-2), ...wordsFrom(text, index, 6)].join(' ');
}
