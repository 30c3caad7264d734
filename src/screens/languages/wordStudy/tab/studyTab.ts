import type { ReceivedNavData } from '@contract/navigation';
import { isPlainObject } from '@core/isPlainObject';
import { createObservable } from '@/utils/observable';
import type { PaneStackApi, WordStudyPane } from '../panes/paneContext';
import { sanitizePanes, withPane } from '../panes/panes';
import { panesPinned } from '../panes/panesPinned';
import type { SearchRequest } from '../search/MorphSearchView';
import { type MorphSearchState, normalizeMorphState } from '../search/searchState';
import type { StudiedWord, WordRequest } from '../word/WordView';
import {
  addEntry,
  replaceEntry,
  restoreHistory,
  type StudyView,
  sameEntry,
  searchLabel,
  serializeHistory,
  type WordStudyHistory,
  type WordStudyHistoryEntry,
  wordKey,
} from './history';

type Data = ReceivedNavData<'WORD STUDY'>;

export interface StudyTabState {
  view: StudyView;
  /** The list of the words behind an English one lies over the view while it is on. */
  english: { isOn: boolean; isMade: boolean; word: string; isFromReader: boolean };
  /** The word that the word view shows. */
  word: StudiedWord | null;
  wordRequest: WordRequest | null;
  searchRequest: SearchRequest;
  /** How often each view was made anew: 0 for one that was never shown. */
  made: Record<StudyView, number>;
  panes: Record<StudyView, WordStudyPane[]>;
  history: WordStudyHistory;
  /** Where the word view is to be scrolled; a new record each time. The search view sees to itself. */
  scrollTo: { offset: number } | null;
}

/** How the user left things when they last pressed a key or button. */
interface Interaction {
  at: number;
  scroll: number;
  panes: Record<StudyView, WordStudyPane[]>;
}

export type StudyTab = ReturnType<typeof createStudyTab>;

/** A press that closes the drawer may also lead on: the entry keeps the panes it had before. */
const SAME_ACT_MS = 1500;
const SEARCH_PAUSE_MS = 300;

/**
 * What one Word Study tab shows, and the words and searches that led there. The views report what
 * they show. What the user reaches inside a view becomes an entry of its own; what a view merely
 * fills in, such as the lemma of a number, belongs to the current one.
 */
export function createStudyTab(data: Data) {
  const tab = createObservable<StudyTabState>(initialState(data));
  /** Of the word view, in pixels. */
  let scroll = 0;
  let search = normalizeMorphState(data.morph);
  let answered = data._ts;
  let addedAt = 0;
  let last: Interaction | null = null;
  let searchTimer: ReturnType<typeof setTimeout> | undefined;

  const currentEntry = () => {
    const { entries, index } = tab.get().history;
    return entries[index];
  };

  /** The current entry with all that may have changed since it was made. */
  function leaveEntry(): WordStudyHistory {
    fileSearch();
    const { history, view, panes, word } = tab.get();
    const entry = currentEntry();
    if (!entry) return history;
    const isSameAct = last && Date.now() - last.at < SAME_ACT_MS;
    const left = { ...entry, panes: (isSameAct && last?.panes[entry.view]) || panes[entry.view] };
    last = null;
    if (entry.view !== view) return replaceEntry(history, left);
    if (view === 'search') return replaceEntry(history, { ...left, ...searchFields() });
    const shown = entry.pending ? entry.word : word;
    return replaceEntry(history, { ...left, word: shown, scroll });
  }

  function searchFields() {
    return { morph: normalizeMorphState(search), label: searchLabel(search) };
  }

  function push(entry: WordStudyHistoryEntry): WordStudyHistory {
    const history = addEntry(leaveEntry(), entry);
    addedAt = Date.now();
    return history;
  }

  function show(view: StudyView): Partial<StudyTabState> {
    const { english, made } = tab.get();
    return {
      view,
      english: { ...english, isOn: false },
      made: { ...made, [view]: Math.max(1, made[view]) },
    };
  }

  function setPanes(view: StudyView, panes: WordStudyPane[]): Partial<StudyTabState> {
    return { panes: { ...tab.get().panes, [view]: panes } };
  }

  function studyWord(request: WordRequest, panes: WordStudyPane[] = []): void {
    const word = wordKey(request);
    if (!word) return;
    const history = push({ view: 'word', word, panes, pending: true });
    scroll = 0;
    tab.set({
      ...show('word'),
      ...setPanes('word', panes),
      history,
      word,
      wordRequest: { ...request, _ts: Date.now() },
      scrollTo: { offset: 0 },
    });
  }

  function openSearch(seed: SearchRequest): void {
    const history = push({ view: 'search', pending: true });
    search = null;
    const { made } = tab.get();
    tab.set({
      ...show('search'),
      ...setPanes('search', []),
      made: { ...made, search: made.search + 1 },
      history,
      searchRequest: { ...seed, _ts: Date.now() },
    });
  }

  /** A request to the open tab. Each is answered once. */
  function answer(request: Data): void {
    if (request._ts === answered) return;
    answered = request._ts;
    if (request.view === 'english') {
      tab.set({ english: englishOf(request) });
    } else if (request.view === 'search') openSearch(searchSeed(request));
    else answerWord(wordOf(request) ?? {}, storedPanes(request).word);
  }

  /** The word that is there already comes forward as it was left. */
  function answerWord(request: WordRequest, panes: WordStudyPane[]): void {
    const { view, word } = tab.get();
    const isThere = word && sameEntry({ view, word }, { view: 'word', word: request });
    if (isThere) tab.set({ ...show('word'), ...setPanes('word', panes) });
    else studyWord(request, panes);
  }

  /** The user turned to another view with the switch in the header. */
  function switchTo(choice: StudyView | 'english'): void {
    const { view, english, word, panes } = tab.get();
    if (choice === 'english') {
      tab.set({ english: { ...english, isOn: true, isMade: true, isFromReader: false } });
    } else if (choice === view) tab.set({ english: { ...english, isOn: false } });
    else {
      const fields = choice === 'word' ? { word, scroll } : searchFields();
      const pending = choice === 'search' && !search;
      const history = push({ view: choice, panes: panes[choice], pending, ...fields });
      tab.set({ ...show(choice), history });
    }
  }

  /** Goes to an entry of the history, and shows it as it was left. */
  function goTo(index: number): void {
    const left = leaveEntry();
    const entry = left.entries[index];
    if (!entry || index === left.index) {
      tab.set({ history: left });
      return;
    }
    addedAt = Date.now();
    const { view, panes = [] } = entry;
    const { made } = tab.get();
    const shown = {
      ...show(view),
      ...setPanes(view, panes),
      made: { ...made, [view]: made[view] + 1 },
      history: { ...left, index },
    };
    if (view === 'word') {
      const word = entry.word ?? null;
      scroll = entry.scroll ?? 0;
      const wordRequest = word && { ...word, _ts: Date.now() };
      tab.set({ ...shown, word, wordRequest, scrollTo: { offset: scroll } });
      return;
    }
    search = { ...search, ...entry.morph, seedUsed: undefined };
    tab.set({ ...shown, searchRequest: { morph: search } });
  }

  function step(by: number): void {
    fileSearch();
    goTo(tab.get().history.index + by);
  }

  /** A view shows something: it fills in the current entry, or the user has gone on inside it. */
  function report(view: StudyView, change: Partial<WordStudyHistoryEntry>): void {
    const { history, view: shownView } = tab.get();
    const entry = currentEntry();
    if (entry?.view !== view || view !== shownView) return;
    const { pending, ...settled } = entry;
    const next = { ...settled, ...change };
    const isSame = sameEntry(entry, next);
    // A word that was asked for waits for that word.
    if (pending && entry.word && !isSame) return;
    if (pending || isSame || !last || last.at < addedAt) {
      tab.set({ history: replaceEntry(history, next) });
      return;
    }

    const left = { ...entry, panes: last.panes[view] };
    if (view === 'word') left.scroll = last.scroll;
    last = null;
    addedAt = Date.now();
    const started = view === 'word' ? { ...next, scroll: 0 } : next;
    tab.set({ history: addEntry(replaceEntry(history, left), started) });
  }

  function wordShown(shown: StudiedWord): void {
    const word = wordKey(shown);
    tab.set({ word });
    report('word', { word });
  }

  function searchChanged(state: MorphSearchState): void {
    search = state;
    clearTimeout(searchTimer);
    searchTimer = setTimeout(fileSearch, SEARCH_PAUSE_MS);
  }

  /** Files the search as it now stands, without waiting for the pause. */
  function fileSearch(): void {
    if (searchTimer === undefined) return;
    clearTimeout(searchTimer);
    searchTimer = undefined;
    report('search', searchFields());
  }

  function scrolled(offset: number): void {
    scroll = offset;
  }

  /** Once scrolling has come to rest. */
  function fileScroll(): void {
    const { history, view } = tab.get();
    const entry = currentEntry();
    if (view !== 'word' || entry?.view !== 'word' || entry.scroll === scroll) return;
    tab.set({ history: replaceEntry(history, { ...entry, scroll }) });
  }

  function userActed(): void {
    last = { at: Date.now(), scroll, panes: tab.get().panes };
  }

  function panesOf(view: StudyView): PaneStackApi {
    function change(next: (panes: WordStudyPane[]) => WordStudyPane[]) {
      const panes = next(tab.get().panes[view]);
      const { history, view: shownView } = tab.get();
      const entry = currentEntry();
      const isCurrent = entry?.view === view && view === shownView;
      tab.set({
        ...setPanes(view, panes),
        ...(isCurrent && { history: replaceEntry(history, { ...entry, panes }) }),
      });
    }
    return {
      open: (kind, ref, word = null) =>
        change((panes) => withPane(panes, { kind, ref, word }, panesPinned.get())),
      close: (id) => change((panes) => panes.filter((pane) => pane.id !== id)),
      closeAll: () => change(() => []),
      keepTop: () => change((panes) => panes.slice(0, 1)),
      set: (panes) => change(() => sanitizePanes(panes)),
    };
  }

  return {
    get: tab.get,
    subscribe: tab.subscribe,
    set: tab.set,
    studyWord,
    openSearch,
    answer,
    switchTo,
    goTo,
    step,
    wordShown,
    searchChanged,
    scrolled,
    fileScroll,
    userActed,
    panes: { word: panesOf('word'), search: panesOf('search') },
    stop: () => clearTimeout(searchTimer),
  };
}

/** What the tab keeps over a restart, and hands back as its navigation data. */
export function tabData({
  view,
  word,
  panes,
  history,
}: Pick<StudyTabState, 'view' | 'word' | 'panes' | 'history'>) {
  const hist = serializeHistory(history);
  if (view === 'search') {
    const { morph } = history.entries[history.index] ?? {};
    // Once the view has taken up a request, its own state says what it shows.
    const state = morph && { morph, search: null };
    return { view, strong: null, lemma: null, wordBack: word, hist, panes, ...state };
  }
  const { strong = null, lemma = null, lang } = word ?? {};
  return { view, strong, lemma, ...(lang && { lang }), hist, panes };
}

function initialState(data: Data): StudyTabState {
  const view: StudyView = data.view === 'search' ? 'search' : 'word';
  const wordRequest = wordOf(view === 'search' ? data.wordBack : data);
  const panes = storedPanes(data);
  const morph = normalizeMorphState(data.morph);
  const word = wordKey(wordRequest);
  const history = initialHistory(
    restoreHistory(data.hist),
    view === 'search'
      ? { view, morph, panes: panes.search }
      : { view, word, panes: panes.word, pending: !!word },
  );
  const entry = history.entries[history.index];
  return {
    view,
    english: englishOf(data),
    word,
    wordRequest,
    searchRequest: { ...searchSeed(data), ...(morph && { morph: data.morph as MorphSearchState }) },
    made: { word: Number(view === 'word'), search: Number(view === 'search') },
    panes,
    history,
    scrollTo: entry?.scroll ? { offset: entry.scroll } : null,
  };
}

function initialHistory(
  restored: WordStudyHistory | null,
  wanted: WordStudyHistoryEntry,
): WordStudyHistory {
  if (!restored) return { entries: [wanted], index: 0 };
  const current = restored.entries[restored.index];
  const isCurrent =
    current?.view === wanted.view && (wanted.view === 'search' || sameEntry(current, wanted));
  if (!isCurrent) return addEntry(restored, wanted);
  const morph = wanted.morph ?? current.morph;
  return replaceEntry(restored, { ...current, ...wanted, ...(morph && { morph }) });
}

function wordOf(data: unknown): WordRequest | null {
  if (!isPlainObject(data)) return null;
  const word = wordKey({ ...data, strong: data.strong || data.strongs });
  const parse = [data.parse, data.morph].find((it) => typeof it === 'string') as string | undefined;
  return word && { ...word, ...(parse && { parse }), _ts: Number(data._ts) || undefined };
}

function storedPanes({ panes }: Data): StudyTabState['panes'] {
  const stored = isPlainObject(panes) ? panes : {};
  return { word: sanitizePanes(stored.word), search: sanitizePanes(stored.search) };
}

/** A search for nothing yet begins with the first question. */
function searchSeed({ search, _ts }: Data): SearchRequest {
  const isNew = isPlainObject(search) && !search.strong && !search.guided;
  return {
    ...(isPlainObject(search) && search),
    ...(isNew && { morph: { mode: 'guided' } }),
    _ts: Number(_ts) || undefined,
  };
}

function englishOf({ view, english, from }: Data): StudyTabState['english'] {
  return {
    isOn: view === 'english',
    isMade: view === 'english',
    word: typeof english === 'string' ? english : '',
    isFromReader: from === 'reader',
  };
}
