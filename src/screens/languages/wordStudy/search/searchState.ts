import type { GuidedSearch } from '@contract/morphologySearch';
import { isPlainObject } from '@core/isPlainObject';

/** The state of the search view, as the tab and its history keep it. */
export interface MorphSearchState {
  mode?: 'guided' | 'advanced';
  /** The request that it was made for, so that one is answered once. */
  seedUsed?: string;
  guided?: { g?: GuidedSearch | null; scroll?: number; [field: string]: unknown };
  advanced?: { scroll?: number; [field: string]: unknown };
}

/** Only what the view shows: its mode, and the state of that mode. */
export function normalizeMorphState(state: unknown): MorphSearchState | null {
  if (!isPlainObject(state)) return null;
  const mode = state.mode === 'advanced' ? 'advanced' : 'guided';
  const part = state[mode];
  return isPlainObject(part) ? { mode, [mode]: part } : { mode };
}

export function withScroll(state: MorphSearchState, scroll: number): MorphSearchState {
  const mode = state.mode ?? 'guided';
  return { ...state, [mode]: { ...state[mode], scroll } };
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
