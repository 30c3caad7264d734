import type { MorphCorpusId, MorphFeats, MorphField } from './morphology';

/** "Any of these" when it is a list; the empty text and the empty list ask for nothing. */
export type OneOrMore<T = string> = T | T[] | null;

/** A sequence of word patterns, and how far apart the words may stand. */
export interface MorphQuery {
  tokens: MorphToken[];
  /** The distance between each token and the next; without one, it is the next word. */
  gaps?: MorphGap[];
  /** Features in which the words of two tokens must be alike. */
  agree?: { a: number; b: number; fields: MorphField[] }[];
  /** "sentence" lets a match run on into the next verse. */
  scope?: string;
  /** Written forms that a reading replaces are left out otherwise. */
  includeKetiv?: boolean;
}

export interface MorphGap {
  min?: number;
  max?: number;
  sameClause?: boolean;
}

export interface WordCondition {
  lemma?: OneOrMore;
  strong?: OneOrMore;
}

/** What a word of a match must be. All conditions must hold. */
export interface MorphToken extends WordCondition {
  feats?: Partial<Record<MorphField, OneOrMore>>;
  /** No pronoun stands at its end, as in "his father". */
  withoutPronoun?: boolean;
  /** The id of a sense, or the code of a domain around it. */
  domain?: OneOrMore;
  role?: OneOrMore;
  clauseRule?: OneOrMore;
  /** The first role of its clause, such as "V". */
  clauseFirst?: OneOrMore;
  /** Roles that its clause has in this order. */
  order?: OneOrMore;
  participle?: OneOrMore;
  adjunct?: OneOrMore;
  adjunctHead?: boolean;
  /** Its clause as a whole serves as a noun or adjective. */
  nominalized?: boolean;
  /** Its clause has a phrase with this preposition and this object. */
  pp?: { prep?: OneOrMore; object?: WordCondition & { pos?: OneOrMore } };
  refersTo?: WordCondition;
  subject?: WordCondition;
  agent?: WordCondition;
  patient?: WordCondition;
  a2?: WordCondition;
  aa2?: WordCondition;
}

export type MorphCondition = Exclude<keyof MorphToken, 'lemma' | 'strong' | 'feats'>;

export interface MorphResult {
  /** Matches: at most one for each starting word. */
  total: number;
  /** Verses with a match. */
  verses: number;
  byBook: { book: number; name: string; occurrences: number; verses: number }[];
  hits: MorphHit[];
  /** Conditions of which the corpus has no data: that nothing was found then says nothing. */
  unanswerable?: MorphCondition[];
}

export interface MorphHit {
  /** Its index in the corpus. */
  verse: number;
  book: number;
  chapter: number;
  v: number;
  occurrences: number;
  /** The matched words, counted from the verse's first; a sentence may run past its last. */
  positions: number[];
}

/** A search that is built by answering questions, and that is stored and sent between screens. */
export interface GuidedSearch {
  start: 'word' | 'form' | 'use' | 'pattern' | 'reading';
  /** The id of a grammar pattern, or "own". */
  pattern?: string;
  lang: MorphCorpusId;
  /** One or two. */
  words: GuidedWord[];
  /** How many words may stand between the two. */
  gap: number;
  agree: MorphField[];
  /** "all", the id of a scope, or "book:" and the book's index. */
  scope: string;
  /** Of a search for one word: only the forms chosen in its `feats`. */
  narrow: boolean;
  /** A number that becomes the first word once the corpus has loaded. */
  seedStrong?: string | null;
  sameForm?: boolean;
  withTagged?: boolean;
}

export interface GuidedWord {
  lemma: GuidedLemma | null;
  feats: MorphFeats;
  /** How a participle is used: adv, ga, nom or arg. */
  use: string | null;
  /** The code of its part in the clause. */
  role: string | null;
}

export interface GuidedLemma {
  kind: 'lemma' | 'strong';
  /** Several numbers when entries were merged. */
  value: string | string[];
  /** What is shown for it. */
  lemma?: string;
  label?: string;
  /** The rest of a word that was chosen from the list of all words. */
  num?: string;
  gloss?: string;
  /** How a suggested word was understood. */
  how?: string;
}
