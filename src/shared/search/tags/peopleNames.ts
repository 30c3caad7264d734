import { addToGroup } from '@core/groupBy';
import { oneLine } from '@core/text/oneLine';
import { inTextOrder, type Span } from '@core/text/spans';
import { libraryCatalog } from '@/shared/library/catalog';

/** Never changed in place: its scanner is made once. */
export interface PeopleVocab {
  full: string[];
  /** By the surname in lower case, the full names that end in it. */
  bySurname: Map<string, string[]>;
}

export interface PersonHit {
  /** Null when a surname fits several people. */
  person: string | null;
  candidates: string[];
  ambiguous: boolean;
  index: number;
}

/** A name in lower case. Of two that overlap in a text, the one of lower rank counts. */
interface Spelling {
  text: string;
  rank: number;
  candidates: string[];
}

const NOT_A_PERSON = [
  '',
  'unknown',
  'various',
  'published by',
  'westminster confession of faith',
  'step bible',
  'united bible societies',
];
const SUFFIXES = ['jr', 'sr', 'ii', 'iii', 'iv'];
/** Surnames of the library that are ordinary words too: "a strong hold", "the LORD is my shepherd". */
const ALSO_WORDS = new Set(
  `barrows black bounds brown butler dodge field fisher fort french hart hood mead moody moon park peck
  porter shepherd smith stalker strong walker ware whittle`.split(/\s+/),
);
/** "as Strong says", but not "the good Shepherd" */
const BEFORE_NAME =
  /(?<![\w’'])(?!(?:an?|the|my|our|thy|your|his|her|their|good|great|chief|one)\s)[a-z]+,? [(“"]?$/;
const AFTER_NAME = /^\s(?:says?|said|writes?|wrote|notes?|thinks?|thought|explains?|on)\b/;
/** What a name can begin with, wherever no letter stands before it. */
const FIRST_WORD = /(?<![a-z])(?:[a-z]+|\S)/g;

export function splitAuthorField(author: string | null | undefined): string[] {
  return (author ?? '')
    .replace(/\((?:editors?|eds?\.?)\)/gi, ' ')
    .split(/[&;+]|\bAnd\b/)
    .map((part) => oneLine(part).replace(/[,\s]+$/, ''))
    .filter((part) => part.length >= 2);
}

export function personKey(name: string): string {
  return oneLine(name.toLowerCase().replace(/[.,]/g, ''));
}

/** The library's authors, as far as the catalogue is loaded, and the further names. */
export function buildPeopleVocab(extraNames: readonly string[] = []): PeopleVocab {
  const capitals = (name: string) => name.replace(/[^A-Z]/g, '').length;
  const names = new Map<string, string>();
  for (const name of [...libraryCatalog.map(({ author }) => author), ...extraNames].flatMap(
    splitAuthorField,
  )) {
    const key = personKey(name);
    const known = names.get(key);
    if (!NOT_A_PERSON.includes(key) && (!known || capitals(name) > capitals(known)))
      names.set(key, name);
  }

  const bySurname = new Map<string, string[]>();
  for (const [key, name] of names) {
    const surname =
      key.split(' ').findLast((word, at) => at === 0 || !SUFFIXES.includes(word)) ?? '';
    if (surname.length >= 3 && !/\sof\s/i.test(name)) addToGroup(bySurname, surname, name);
  }
  return { full: [...names.values()], bySurname };
}

export function ambiguousSurnames({ bySurname } = buildPeopleVocab()) {
  return [...bySurname].flatMap(([surname, candidates]) =>
    candidates.length > 1 ? { surname, candidates } : [],
  );
}

/** One pass over the text. A full name wins over a surname, and an earlier name over a later one. */
export function findPeopleInText(text: string, vocab: PeopleVocab): PersonHit[] {
  const spellings = spellingsByFirstWord(vocab);
  const lower = lowerCase(text);
  const found: (Span & Spelling)[] = [];
  for (const { 0: word, index } of lower.matchAll(FIRST_WORD)) {
    for (const spelling of spellings.get(word) ?? []) {
      const { length } = spelling.text;
      const isThere =
        lower.startsWith(spelling.text, index) && !/[a-z]/.test(lower[index + length] ?? '');
      if (isThere && (!ALSO_WORDS.has(spelling.text) || isName(text, { index, length })))
        found.push({ ...spelling, index, length });
    }
  }

  const claimed = new Uint8Array(found.length && text.length);
  const hits = found
    .sort((a, b) => a.rank - b.rank)
    .filter(({ index, length }) => {
      const place = claimed.subarray(index, index + length);
      if (place.includes(1)) return false;
      place.fill(1);
      return true;
    });
  return inTextOrder(hits).map(({ candidates, index }) => {
    const ambiguous = candidates.length > 1;
    return {
      person: ambiguous ? null : (candidates[0] ?? null),
      candidates: [...candidates],
      ambiguous,
      index,
    };
  });
}

/** Whether a word that is a surname too stands for the man here. */
function isName(text: string, { index, length }: Span): boolean {
  if (!/[A-Z]/.test(text[index] ?? '')) return false;
  const before = text.slice(Math.max(0, index - 30), index);
  return (
    BEFORE_NAME.test(before) || AFTER_NAME.test(text.slice(index + length, index + length + 12))
  );
}

const scanners = new WeakMap<PeopleVocab, Map<string, Spelling[]>>();

function spellingsByFirstWord(vocab: PeopleVocab): Map<string, Spelling[]> {
  const known = scanners.get(vocab);
  if (known) return known;
  const names = [
    ...vocab.full.map((name): [string, string[]] => [name, [name]]),
    ...vocab.bySurname,
  ];
  const spellings = new Map<string, Spelling[]>();
  for (const [rank, [name, candidates]] of names.entries()) {
    const text = lowerCase(name);
    const word = text.match(FIRST_WORD)?.[0] ?? '';
    addToGroup(spellings, word, { text, rank, candidates });
  }
  scanners.set(vocab, spellings);
  return spellings;
}

/** "İ" would become two characters and move every position after it. */
function lowerCase(text: string): string {
  return text.replaceAll('İ', 'ı').toLowerCase();
}
