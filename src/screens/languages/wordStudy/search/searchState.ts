import type { MorphCorpusId, MorphFeats, MorphField } from '@contract/morphology';
import type { GuidedLemma, GuidedSearch } from '@contract/morphologySearch';
import { isPlainObject } from '@core/isPlainObject';

/** The state of the search view, as the tab and its history keep it. */
export interface MorphSearchState {
  mode?: 'guided' | 'advanced';
  /** The request that it was made for, so that one is answered once. */
  seedUsed?: string;
  guided?: GuidedState;
  advanced?: AdvancedState;
}

export interface GuidedState {
  /** Null while nothing is chosen. */
  g?: GuidedSearch | null;
  /** The books whose results are all shown. */
  openBooks?: Record<number, boolean>;
  scroll?: number;
}

export interface AdvancedState extends Partial<AdvancedQuery> {
  withKetiv?: boolean;
  /** A match may run on into the next verse. */
  wholeSentence?: boolean;
  bookFilter?: number | null;
  page?: number;
  /** What the results were found with. */
  ran?: AdvancedQuery | null;
  scroll?: number;
}

/** Up to four words, and for each pair of neighbours how they stand to each other. */
export interface AdvancedQuery {
  corpus: MorphCorpusId;
  rows: AdvancedRow[];
  /** The most words between the two. */
  gaps: number[];
  agree: MorphField[][];
  /** Both in the same clause. */
  same: boolean[];
}

export interface AdvancedRow {
  lemma: GuidedLemma | null;
  domain: { kind: 'domain' | 'entry'; value: string; label: string } | null;
  feats: MorphFeats;
  syn: SyntaxChoices;
  synOpen: boolean;
}

/** What is asked of a word's place in the sentence; only what is set. */
export interface SyntaxChoices {
  role?: string;
  clauseFirst?: string;
  clauseRule?: string;
  orderA?: string;
  orderB?: string;
  participle?: string;
  adjunct?: string;
  adjunctHead?: boolean;
  nominalized?: boolean;
  ppPrep?: SyntaxWord;
  ppObject?: SyntaxWord;
  refersTo?: SyntaxWord;
  subject?: SyntaxWord;
  agent?: SyntaxWord;
  patient?: SyntaxWord;
  a2?: SyntaxWord;
  aa2?: SyntaxWord;
}

export interface SyntaxWord {
  kind: 'lemma' | 'strong' | 'pos';
  value: string | string[];
  label: string;
}

/** Only what the view shows: its mode, and the state of that mode. */
export function normalizeMorphState(state: unknown): MorphSearchState | null {
  if (!isPlainObject(state)) return null;
  const mode = state.mode === 'advanced' ? 'advanced' : 'guided';
  const part = state[mode];
  return isPlainObject(part) ? { mode, [mode]: part } : { mode };
}

/** The same text for states that ask for the same words, wherever they were scrolled to. */
export function queryFingerprint(state: unknown): string {
  const shown = normalizeMorphState(state);
  if (!shown) return 'none';
  if (shown.mode === 'advanced') {
    const { ran, bookFilter } = shown.advanced ?? {};
    return `A${canonicalText({ ran: withLemmaKeys(ran, 'rows'), bookFilter })}`;
  }
  const { seedStrong, ...search } = shown.guided?.g ?? { words: [] };
  if (!shown.guided?.g) return 'Gnull';
  const isSeed = seedStrong && !search.words.some(({ lemma }) => lemma);
  const words = isSeed ? [{ lemma: numberKey(seedStrong) }] : search.words;
  return `G${canonicalText(withLemmaKeys({ ...search, words }, 'words'))}`;
}

function withLemmaKeys(search: unknown, field: string): unknown {
  const words = isPlainObject(search) && search[field];
  if (!Array.isArray(words)) return search;
  return {
    ...(search as object),
    [field]: words.map((it) => ({ ...it, lemma: lemmaKey(it.lemma) })),
  };
}

/** Labels, glosses and counts of a chosen word don't matter. */
function lemmaKey(lemma: unknown): unknown {
  if (!isPlainObject(lemma)) return lemma;
  return lemma.kind === 'lemma' ? `v|${lemma.value}` : numberKey(lemma.num ?? lemma.value);
}

const numberKey = (number: unknown) => `n|${String(number).toUpperCase()}`;

/** JSON with its keys in order, and without those that are not set. */
function canonicalText(value: unknown): string {
  return JSON.stringify(value, (_key, part) => {
    if (!isPlainObject(part)) return part;
    const fields = Object.entries(part).filter(([, field]) => field != null);
    return Object.fromEntries(fields.sort(([a], [b]) => (a < b ? -1 : 1)));
  });
}
