/**
 * What one Research screen is asked and shows: a run of the query computes the sections anew, and
 * ends the run before it. The window remembers the last query and its filters.
 */
import { isPlainObject } from '@core/isPlainObject';
import { isPhoneWidth } from '@/kit/phoneWidth';
import { getMyStudyItem, type MyStudyItem } from '@/store/study/myStudy';
import { tryTo } from '@/utils/errorReports';
import { createObservable } from '@/utils/observable';
import { parseJSON } from '@/utils/parseJSON';
import { findSections, type SectionStates, sectionsWith } from './find/findSections';
import type { LibraryFilters } from './find/searchLibrary';
import { followTrail, NO_TRAIL, type Trail, type TrailAction } from './trail';

export type Mode = 'word' | 'phrase' | 'ask';

export interface ResearchState {
  /** What stands in the box. */
  input: string;
  /** What the sections answer; empty before the first run. */
  query: string;
  filters: LibraryFilters;
  /** The filters stay when the query changes. */
  isPinned: boolean;
  sections: SectionStates;
  trail: Trail;
  mode: Mode;
  /** The question for the assistant, and when it was asked. */
  asked?: { q: string; t: number };
  /** An answer of the assistant that was opened again. */
  savedAnswer?: MyStudyItem;
}

export type ResearchSession = ReturnType<typeof createResearchSession>;

const STORED = 'qm_research_state';
const TYPING_PAUSE_MS = 300;
const NO_FILTERS: LibraryFilters = { author: '', category: '' };

/** The mode that was last chosen on any tab. */
let lastMode: Mode = 'word';

export function createResearchSession() {
  const stored = readStored();
  const state = createObservable<ResearchState>({
    input: stored.query,
    query: '',
    filters: { author: stored.author, category: stored.category },
    isPinned: stored.filtersPinned,
    sections: sectionsWith('idle'),
    trail: NO_TRAIL,
    mode: isPhoneWidth() ? 'ask' : lastMode,
  });
  let typing: ReturnType<typeof setTimeout> | undefined;
  let running = new AbortController();

  function run(text: string, action: TrailAction, given?: LibraryFilters): void {
    clearTimeout(typing);
    running.abort();
    running = new AbortController();
    const { signal } = running;
    const before = state.get();
    const query = text.trim();
    const keepsFilters = query === before.query || before.isPinned;
    const filters = given ?? (keepsFilters ? before.filters : NO_FILTERS);
    state.set({
      query,
      filters,
      trail: followTrail(before.trail, query, action),
      sections: sectionsWith(query ? 'loading' : 'idle'),
    });
    remember();
    if (!query) return;
    findSections({
      query,
      filters,
      isPhrase: before.mode === 'phrase',
      signal,
      show: (id, section) => state.set({ sections: { ...state.get().sections, [id]: section } }),
    });
  }

  function remember(): void {
    const { query, filters, isPinned } = state.get();
    const text = JSON.stringify({ query, ...filters, filtersPinned: isPinned });
    tryTo('keep the search', () => sessionStorage.setItem(STORED, text));
  }

  function research(term: string): void {
    state.set({ input: term });
    run(term, 'push');
  }

  return {
    state,
    research,

    /** Runs the query that the window remembers. The returned function ends the session. */
    start(): () => void {
      const { query, filters } = state.get();
      if (stored.query && !query) run(stored.query, 'push', filters);
      return () => {
        clearTimeout(typing);
        running.abort();
      };
    },

    /** For texts that have been built meanwhile. What is there stays until there is more. */
    runAgain(): void {
      const { query, filters, sections } = state.get();
      if (!query) return;
      run(query, 'none', filters);
      state.set({ sections });
    },

    type(input: string): void {
      clearTimeout(typing);
      state.set({ input });
      const { mode, query } = state.get();
      if (mode !== 'ask' && input.trim() !== query)
        typing = setTimeout(() => run(input, 'replace'), TYPING_PAUSE_MS);
    },

    submit(): void {
      const { mode, input } = state.get();
      if (mode !== 'ask') run(input, 'push');
      else if (input.trim()) state.set({ asked: { q: input.trim(), t: Date.now() } });
    },

    clear(): void {
      state.set({ input: '' });
      run('', 'none');
    },

    step(by: 1 | -1): void {
      const { trail } = state.get();
      const at = trail.at + by;
      const query = trail.queries[at];
      if (query === undefined) return;
      state.set({ input: query, trail: { ...trail, at, isTyped: false } });
      run(query, 'none');
    },

    filter(changes: Partial<LibraryFilters>): void {
      const filters = { ...state.get().filters, ...changes };
      state.set({ filters });
      const { query } = state.get();
      if (query) run(query, 'none', filters);
      else remember();
    },

    togglePinned(): void {
      state.set({ isPinned: !state.get().isPinned });
      remember();
    },

    chooseMode(mode: Mode): void {
      clearTimeout(typing);
      lastMode = mode;
      const { input, savedAnswer } = state.get();
      state.set({ mode });
      // It leads back from a saved answer to the conversation.
      if (savedAnswer && mode === 'ask') state.set({ savedAnswer: undefined, asked: undefined });
      if (input.trim() && mode !== 'ask') run(input, 'none');
    },

    openSavedAnswer(id: string): void {
      const savedAnswer = tryTo('open the saved answer', () => getMyStudyItem(id));
      if (savedAnswer?.category !== 'qmbot') return;
      lastMode = 'ask';
      // It is shown anew, though it may be open.
      state.set({ savedAnswer: { ...savedAnswer }, asked: undefined, mode: 'ask' });
    },
  };
}

function readStored() {
  const stored = parseJSON(
    tryTo('read the last search', () => sessionStorage.getItem(STORED)) ?? null,
  );
  const fields = isPlainObject(stored) ? stored : {};
  const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
  return {
    query: textOf(fields.query),
    author: textOf(fields.author),
    category: textOf(fields.category),
    filtersPinned: fields.filtersPinned === true,
  };
}
