import type {
  GreekRow,
  HebrewRow,
  MorphCorpusId,
  MorphDomainTable,
  MorphFeats,
  MorphLinkKind,
  MorphSyntaxTable,
  MorphVerse,
  MorphWordTable,
} from '@contract/morphology';
import { type NumberLists, placesOf, toNumberLists } from './numberLists';

/**
 * A corpus as it is searched. What is known of each word stands in typed arrays, by the word's
 * index: they are small, and a worker can hand them over without copying.
 */
export interface MorphCorpus {
  corpus: MorphCorpusId;
  hebrew: boolean;
  /** The edition: "SBLGNT" or "WLC". */
  text?: string;
  books: MorphWordTable['books'];
  lemmas: string[];
  strongs: string[];
  /** One for each Strong's number. */
  glosses?: string[];
  altStrongs: string[];
  feats: MorphFeats[];
  /** The distinct parsings: records of `feats`, one for a Greek word, one for each Hebrew morpheme. */
  parsings: number[][];
  verses: MorphVerse[];

  lemmaOf: Int32Array<ArrayBuffer>;
  strongOf: Int32Array<ArrayBuffer>;
  parsingOf: Int32Array<ArrayBuffer>;
  verseOf: Int32Array<ArrayBuffer>;
  byLemma: NumberLists;
  byStrong: NumberLists;
  /** The words that are also read under each of `altStrongs`. */
  byAlt: NumberLists;
  /** 1 for a written form that a reading replaces. */
  isKetiv: Uint8Array<ArrayBuffer>;

  syn?: MorphSyntax;
  /** For each word, where its sentence ends: the index after its last word. */
  sentEnd?: Int32Array<ArrayBuffer>;
  dom?: MorphDomains;
}

type MorphRow = GreekRow | HebrewRow;

export interface MorphSyntax {
  roles: string[];
  roleOf: Int32Array<ArrayBuffer>;
  /** -1 for a word outside any clause. */
  clauseOf: Int32Array<ArrayBuffer>;
  rules: string[];
  /** Of each clause. */
  ruleOf: Int32Array<ArrayBuffer>;
  isNominalized: Uint8Array<ArrayBuffer>;
  /** Of each word, by kind; a kind without any link is left out. */
  links: Partial<Record<MorphLinkKind, NumberLists>>;
  participleUses: string[];
  participleUsesOf: NumberLists;
  adjunctTypes: string[];
  /** Twice the type, and one more for a head. */
  adjunctsOf: NumberLists;
  phrases: MorphPhrases;
}

/** The prepositional phrases. A Greek preposition goes by its lemma, a Hebrew one by its number. */
interface MorphPhrases {
  clauseOf: Int32Array<ArrayBuffer>;
  prepositions: string[];
  prepositionOf: Int32Array<ArrayBuffer>;
  /** The word that is the preposition, or that begins with it. */
  wordOf: Int32Array<ArrayBuffer>;
  objectsOf: NumberLists;
}

export interface MorphDomains {
  entries: MorphDomainTable['entries'];
  domains: MorphDomainTable['domains'];
  source?: string;
  sensesOf: NumberLists;
}

export function indexMorphCorpus(
  table: MorphWordTable,
  syntax: MorphSyntaxTable | null,
  domains: MorphDomainTable | null,
): MorphCorpus {
  const count = table.words.length;
  const differing = [syntax && 'syntax', domains && 'domain'].find(
    (name, position) => name && [syntax, domains][position]?.words !== count,
  );
  if (differing) throw new Error(`${differing} table does not match the word table`);

  const { lemmas, strongs, feats, verses, altStrongs = [], alt = {} } = table;
  const words: MorphRow[] = table.words;
  const lemmaOf = Int32Array.from(words, ([lemma]) => lemma);
  const strongOf = Int32Array.from(words, ([, number]) => number);
  const altOf = new Int32Array(count).fill(-1);
  for (const [word, number] of Object.entries(alt)) altOf[Number(word)] = number;

  const isKetiv = new Uint8Array(count);
  for (const word of table.ketiv ?? []) isKetiv[word] = 1;

  return {
    corpus: table.corpus,
    hebrew: table.corpus === 'hebrew-ot',
    text: table.text,
    books: table.books,
    lemmas,
    strongs,
    glosses: table.glosses,
    altStrongs,
    feats,
    verses,
    lemmaOf,
    strongOf,
    ...indexParsings(words),
    verseOf: indexVerses(verses, count),
    byLemma: placesOf(lemmaOf, lemmas.length),
    byStrong: placesOf(strongOf, strongs.length),
    byAlt: placesOf(altOf, altStrongs.length),
    isKetiv,
    ...(syntax && {
      syn: indexSyntax(syntax, (word) => lemmas[lemmaOf[word] ?? -1] ?? ''),
      sentEnd: sentenceEnds(syntax.sent),
    }),
    ...(domains && { dom: indexDomains(domains) }),
  };
}

function indexParsings(words: MorphRow[]) {
  const indexes = new Map<string, number>();
  const parsings: number[][] = [];
  const parsingOf = Int32Array.from(words, ([, , feats]) => {
    const key = String(feats);
    const known = indexes.get(key);
    if (known !== undefined) return known;
    indexes.set(key, parsings.length);
    return parsings.push([feats].flat()) - 1;
  });
  return { parsings, parsingOf };
}

function indexVerses(verses: MorphVerse[], count: number) {
  const verseOf = new Int32Array(count);
  for (const [index, [, , , first, length]] of verses.entries()) {
    verseOf.fill(index, first, first + length);
  }
  return verseOf;
}

function sentenceEnds(sentences: number[]) {
  const ends = new Int32Array(sentences.length);
  for (let word = sentences.length - 1; word >= 0; word--) {
    const goesOn = sentences[word + 1] === sentences[word];
    ends[word] = goesOn ? (ends[word + 1] ?? 0) : word + 1;
  }
  return ends;
}

function indexSyntax(table: MorphSyntaxTable, lemmaOfWord: (word: number) => string): MorphSyntax {
  const { words, roles, rules, clauses, ptc = {}, adj = {}, adjTypes = [], pps = {} } = table;
  const participleUses = [...new Set(Object.values(ptc).flat())];
  const links = Object.entries(table.links).map(([kind, byWord]) => [
    kind,
    toNumberLists(words, (word) => byWord[word]),
  ]);
  return {
    roles,
    roleOf: Int32Array.from(table.role),
    clauseOf: Int32Array.from(table.clause),
    rules,
    ruleOf: Int32Array.from(clauses, ([rule]) => rule),
    isNominalized: Uint8Array.from(clauses, ([, , , isNominalized]) => (isNominalized ? 1 : 0)),
    links: Object.fromEntries(links.filter(([, lists]) => (lists as NumberLists).items.length > 0)),
    participleUses,
    participleUsesOf: toNumberLists(words, (word) =>
      ptc[word]?.map((use) => participleUses.indexOf(use)),
    ),
    adjunctTypes: adjTypes,
    adjunctsOf: toNumberLists(words, (word) =>
      adj[word]?.map(([type, isHead]) => 2 * type + (isHead ? 1 : 0)),
    ),
    phrases: indexPhrases(pps, lemmaOfWord),
  };
}

function indexPhrases(
  byClause: NonNullable<MorphSyntaxTable['pps']>,
  lemmaOfWord: (word: number) => string,
): MorphPhrases {
  const phrases = Object.entries(byClause).flatMap(([clause, ofClause]) =>
    ofClause.map(([word, objects, strongs]) => {
      return { clause: Number(clause), word, name: strongs ?? lemmaOfWord(word), objects };
    }),
  );
  const prepositions = [...new Set(phrases.map(({ name }) => name))];
  return {
    clauseOf: Int32Array.from(phrases, ({ clause }) => clause),
    prepositions,
    prepositionOf: Int32Array.from(phrases, ({ name }) => prepositions.indexOf(name)),
    wordOf: Int32Array.from(phrases, ({ word }) => word),
    objectsOf: toNumberLists(phrases.length, (index) => phrases[index]?.objects),
  };
}

function indexDomains({ words, ln, entries, domains, source }: MorphDomainTable): MorphDomains {
  const sensesOf = toNumberLists(words, (word) => {
    const senses = ln[word];
    return senses === -1 || senses == null ? null : [senses].flat();
  });
  return { entries, domains, source, sensesOf };
}
