import { isPlainObject } from '@core/isPlainObject';
import { describeSearch } from '@core/morphology/corpus/describeSearch';
import type { Language } from '@core/text/wordLanguage';
import { loadedMorphCorpus } from '@/shared/corpus/loadMorphCorpus';
import type { WordStudyPane } from '../panes/paneContext';
import { sanitizePanes } from '../panes/panes';
import {
  type MorphSearchState,
  normalizeMorphState,
  queryFingerprint,
} from '../search/searchState';
import type { StudiedWord } from '../word/WordView';

export type StudyView = 'word' | 'search';

/** A word or a search that the user went through, as it was left. */
export interface WordStudyHistoryEntry {
  view: StudyView;
  word?: StudiedWord | null;
  /** How far the study of the word was scrolled, in pixels; a search keeps its own. */
  scroll?: number;
  morph?: MorphSearchState | null;
  panes?: WordStudyPane[];
  /** What a search without a word is called. */
  label?: string;
  /** Asked for, and not yet shown. */
  pending?: boolean;
}

export interface WordStudyHistory {
  entries: WordStudyHistoryEntry[];
  /** Of the current entry. */
  index: number;
}

const MOST_ENTRIES = 50;
/** Characters of a history that is kept in the tab. */
const LONGEST = 60_000;
const LONGEST_LABEL = 48;

/** Only what names a word; null when nothing does. */
export function wordKey(word: unknown): StudiedWord | null {
  if (!isPlainObject(word) || !(word.strong || word.lemma)) return null;
  const lang = word.lang === 'hebrew' || word.lang === 'greek' ? word.lang : undefined;
  return {
    ...(!!word.strong && { strong: String(word.strong) }),
    ...(!!word.lemma && { lemma: String(word.lemma) }),
    ...(lang && { lang: lang as Language }),
  };
}

/** A number decides which word it is, and the lemma only without one. */
export function sameEntry(a: WordStudyHistoryEntry, b: WordStudyHistoryEntry): boolean {
  if (a.view !== b.view) return false;
  if (a.view === 'search') return queryFingerprint(a.morph) === queryFingerprint(b.morph);
  const nameOf = ({ word }: WordStudyHistoryEntry) => word?.strong?.toUpperCase() || word?.lemma;
  return nameOf(a) === nameOf(b);
}

/** In place of all that lay ahead. */
export function addEntry(
  { entries, index }: WordStudyHistory,
  entry: WordStudyHistoryEntry,
): WordStudyHistory {
  const kept = [...entries.slice(0, index + 1), entry].slice(-MOST_ENTRIES);
  return { entries: kept, index: kept.length - 1 };
}

export function replaceEntry(
  { entries, index }: WordStudyHistory,
  entry: WordStudyHistoryEntry,
): WordStudyHistory {
  if (entries.length === 0) return { entries: [entry], index: 0 };
  return { entries: entries.with(index, entry), index };
}

/** As the tab keeps it: without the entries that are farthest away when it grows too long. */
export function serializeHistory(history: WordStudyHistory): WordStudyHistory | null {
  const saved = tidyHistory(history);
  if (!saved) return null;
  let { entries, index } = saved;
  while (entries.length > 1 && JSON.stringify({ entries, index }).length > LONGEST) {
    const isFirst = index === 0;
    entries = isFirst ? entries.slice(0, -1) : entries.slice(1);
    if (!isFirst) index -= 1;
  }
  return { entries, index };
}

export function restoreHistory(stored: unknown): WordStudyHistory | null {
  if (!isPlainObject(stored) || !Array.isArray(stored.entries)) return null;
  const { entries } = stored;
  const index = Number.isInteger(stored.index) ? Number(stored.index) : entries.length - 1;
  const restored = tidyHistory({ entries, index });
  if (!restored) return null;
  const dropped = Math.max(0, restored.entries.length - MOST_ENTRIES);
  const kept = restored.entries.slice(dropped);
  return { entries: kept, index: clamp(restored.index - dropped, kept.length) };
}

/** Drops entries that no view can show; the current one stays the current one. */
function tidyHistory({ entries, index }: WordStudyHistory): WordStudyHistory | null {
  const tidied = entries.map(tidyEntry);
  const kept = tidied.filter((entry) => entry !== null);
  const droppedBefore = tidied.slice(0, index).filter((entry) => entry === null).length;
  if (kept.length === 0) return null;
  return { entries: kept, index: clamp(index - droppedBefore, kept.length) };
}

const clamp = (index: number, length: number) => Math.min(Math.max(index, 0), length - 1);

function tidyEntry(entry: unknown): WordStudyHistoryEntry | null {
  if (!isPlainObject(entry) || (entry.view !== 'word' && entry.view !== 'search')) return null;
  const { view, label } = entry;
  const scroll = Math.round(Number(entry.scroll) || 0);
  return {
    view,
    ...(view === 'word' && { word: wordKey(entry.word) }),
    ...(view === 'word' && scroll > 0 && { scroll }),
    ...(view === 'search' && { morph: normalizeMorphState(entry.morph) }),
    // A word's entry without a verse comes with the tab's own panes.
    panes: sanitizePanes(entry.panes).filter(({ ref }) => ref),
    ...(typeof label === 'string' && { label: label.slice(0, 80) }),
  };
}

/** The name of an entry in the list of the history. */
export function entryName({ view, word, morph, label }: WordStudyHistoryEntry): string {
  if (view === 'word') {
    const name = word?.lemma || word?.strong;
    return name ? `${name} · Word` : 'Word Study';
  }
  const name = label || searchDescription(morph);
  return name ? `${name} · Search` : 'Search';
}

/** The word that a search asks for first. */
export function searchDescription(state: MorphSearchState | null | undefined): string {
  if (state?.mode === 'advanced') {
    const rows = state.advanced?.rows;
    return Array.isArray(rows) ? lemmaText(rows[0]?.lemma) : '';
  }
  const search = state?.guided?.g;
  return lemmaText(search?.words[0]?.lemma) || search?.seedStrong || '';
}

/** What a search that asks for no word is about: "Aorist imperatives in Paul’s letters". */
export function searchLabel(state: MorphSearchState | null): string | undefined {
  const search = state?.guided?.g;
  if (searchDescription(state) || !search) return undefined;
  const sentence = describeSearch(search, loadedMorphCorpus(search.lang));
  if (!sentence) return undefined;
  return sentence.length > LONGEST_LABEL ? `${sentence.slice(0, LONGEST_LABEL - 1)}…` : sentence;
}

function lemmaText(lemma: unknown): string {
  if (!isPlainObject(lemma)) return typeof lemma === 'string' ? lemma : '';
  return String(lemma.lemma || lemma.value || lemma.label || '');
}
