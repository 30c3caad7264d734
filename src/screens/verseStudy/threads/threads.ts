/** What the Threads screen holds: its fields, the findings of the last run, and the layers drawn. */

import { failedTo } from '@/utils/errorReports';
import { createObservable, type Observable } from '@/utils/observable';
import {
  type CanonResult,
  type EnglishHit,
  joinCanonResults,
  type LemmaMatch,
  type OriginalLanguage,
} from './engine/bibleQueries';
import type { TermPassageResult } from './engine/passageQueries';
import type { TopicPassageResult } from './engine/topicQueries';
import {
  axisOf,
  isDrawn,
  type LayerKey,
  layersOf,
  measureLayers,
  payloadOf,
  putLayer,
  type ThreadsLayer,
} from './layers';
import {
  type Findings,
  isCounted,
  isTopicResult,
  type Language,
  type Measure,
  type Mode,
  type ThreadsQuery,
} from './query';
import { threadsEngine } from './threadsEngine';

/** In place of a decade. */
export const UNDATED = 'undated';

export interface SavedFields {
  mode: Mode;
  term: string;
  /** The second word, of Together and of a comparison. */
  second: string;
  cats: string[];
  auths: string[];
  from: string;
  to: string;
  lang: Language;
  series: Measure;
  /** The bar that was clicked. */
  active: LayerKey | null;
  openBook: LayerKey | null;
}

export interface ThreadsState extends SavedFields {
  findings?: Findings;
  isBusy: boolean;
  /** What was to be counted could not be loaded, or not all of it. */
  hasFailed: boolean;
  /** The word's verses in the user's own version. */
  scripture?: CanonResult;
  passages?: TermPassageResult | TopicPassageResult;
  isReading: boolean;
  layers: ThreadsLayer[];
  activeLayer: number;
}

export interface Threads extends Pick<Observable<ThreadsState>, 'get' | 'subscribe'> {
  edit(
    fields: Partial<Pick<SavedFields, 'term' | 'second' | 'cats' | 'auths' | 'from' | 'to'>>,
  ): void;
  setMode(mode: Mode): void;
  setLanguage(lang: Language): void;
  setMeasure(series: Measure): void;
  run(): Promise<void>;
  /** Shows again what was saved, unless another screen has asked for a word meanwhile. */
  restore(): void;
  /** Traces a word that another screen, or a link of this one, asks for. */
  trace(term: string, mode?: Mode, lang?: Language): void;
  /** Opens what is behind a bar, or closes it. With a layer it is that layer's bar. */
  clickBar(key: LayerKey, layer?: ThreadsLayer): void;
  closeBar(): void;
  openBook(book: LayerKey | null): void;
  chooseLayer(layer: ThreadsLayer): void;
  removeLayer(layer: ThreadsLayer): void;
  clearLayers(): void;
  /** The version that verses are counted in has changed. */
  countScripture(): Promise<void>;
  close(): void;
}

type SearchEnglish = (word: string) => Promise<EnglishHit[]>;

const START: ThreadsState = {
  mode: 'word',
  term: '',
  second: '',
  cats: [],
  auths: [],
  from: '',
  to: '',
  lang: 'G',
  series: 'perBook',
  active: null,
  openBook: null,
  isBusy: false,
  hasFailed: false,
  isReading: false,
  layers: [],
  activeLayer: 0,
};

const NOTHING_READ = { passages: undefined, isReading: false, scripture: undefined };

export function createThreads(
  searchEnglish: SearchEnglish,
  onFailure: (error: unknown) => void,
  saved: { fields: Partial<SavedFields>; findings?: Findings } = { fields: {} },
): Threads {
  const state = createObservable<ThreadsState>({ ...START, ...saved.fields });
  const { get, set } = state;
  let isRestored = false;
  // Only the last run, and the last reading of passages, may still change anything.
  let [runs, readings] = [0, 0];

  async function run(): Promise<void> {
    const query = queryOf(get());
    if (!query.term) return;
    const own = ++runs;
    const isCurrent = () => own === runs;
    readings += 1;
    set({ isBusy: true, hasFailed: false, active: null, ...NOTHING_READ });
    // The old chart of a word or topic stays until the new one is there.
    if (axisOf(query.mode) === 'canon' || query.mode === 'together') set({ findings: undefined });
    try {
      if (query.mode === 'together') await traceTogether(query, isCurrent);
      else {
        const found = await find(query);
        if (isCurrent()) show({ query, ...found });
      }
    } catch (error) {
      onFailure(error);
      if (isCurrent()) set({ findings: undefined, hasFailed: true });
    }
    if (isCurrent()) set({ isBusy: false });
  }

  async function find({ mode, term, second, lang, scope }: ThreadsQuery) {
    if (mode === 'bible') return findInBible(term, lang);
    if (mode === 'topic') return { result: await threadsEngine.topicByDecade(term, scope) };
    if (!second) return { result: await threadsEngine.wordByDecade(term, scope) };
    const compare = await threadsEngine.compareWords(term, second, scope);
    return { compare, result: compare.a };
  }

  async function findInBible(term: string, lang: Language): Promise<Partial<Findings>> {
    if (lang === 'E') return { bible: await countVerses(term) };
    const languages: OriginalLanguage[] = lang === 'GH' ? ['G', 'H'] : [lang];
    const lemmas: LemmaMatch[] = [];
    const results: CanonResult[] = [];
    for (const language of languages) {
      const found = await threadsEngine.lemmasForWord(term, language);
      const numbers = found.map(({ strongs }) => strongs);
      lemmas.push(...found);
      if (found.length > 0) results.unshift(await threadsEngine.acrossTheBible(numbers));
    }
    // Neither language has such a word, which is another answer than a word without verses.
    if (lang === 'GH' && results.length === 0) return { lemmas };
    return { lemmas, bible: joinCanonResults(results) };
  }

  /** The engine would take a failed search for one without hits. */
  async function countVerses(word: string): Promise<CanonResult> {
    const hits = word.trim() ? await searchEnglish(word.toLowerCase().trim()) : [];
    return threadsEngine.englishAcrossTheBible(word, () => hits);
  }

  /** The chart stands as soon as the index has been read, the passages come book by book. */
  async function traceTogether(query: ThreadsQuery, isCurrent: () => boolean): Promise<void> {
    let hasChart = false;
    const co = await threadsEngine.coOccurrenceFast(query.term, query.second, query.scope, {
      isOvertaken: () => !isCurrent(),
      onProgress(co) {
        if (!isCurrent()) return;
        if (hasChart) set({ findings: { query, co } });
        else show({ query, co });
        hasChart = true;
      },
    });
    // Of a word that is too short nothing is known, and the hint says so.
    if (co && isCurrent()) show({ query, co });
  }

  function show(findings: Findings): void {
    let { layers } = get();
    const places = layersOf(findings, get().series).map((draft) => {
      const [next, at] = putLayer(layers, draft);
      layers = next;
      return at;
    });
    set({ layers, activeLayer: places[0] ?? get().activeLayer });
    view(findings);
  }

  function view(findings: Findings): void {
    const { result, compare } = findings;
    const isIncomplete = [result, compare?.b].some((found) => found && 'isIncomplete' in found);
    set({ findings, hasFailed: isIncomplete });
    void readOn(findings);
  }

  /** Reads the passages behind a word or topic, which are shown as they come. */
  async function readOn({ query, result, compare }: Findings): Promise<void> {
    const own = ++readings;
    const isCurrent = () => own === readings;
    const isWord = isCounted(result) && !isTopicResult(result);
    set({ ...NOTHING_READ, ...(isWord && { scripture: get().scripture }) });
    if (!isCounted(result)) return;
    if (!isTopicResult(result)) void countScripture();
    if (compare?.a === result || compare?.b === result) return;

    const showPassages = (passages: ThreadsState['passages']) => isCurrent() && set({ passages });
    set({ isReading: true });
    try {
      const reading = isTopicResult(result)
        ? threadsEngine.topicPassages(result.topic.name || result.word, query.scope)
        : threadsEngine.passagesForTerm(result.word, scopeOfDecade(query.scope, get().active), {
            onProgress: showPassages,
            isOvertaken: () => !isCurrent(),
          });
      showPassages(await reading);
    } catch (error) {
      onFailure(error);
      if (isCurrent()) set({ hasFailed: true });
    }
    if (isCurrent()) set({ isReading: false });
  }

  async function countScripture(): Promise<void> {
    const result = get().findings?.result;
    if (!isCounted(result) || isTopicResult(result)) return;
    const own = readings;
    const scripture = await countVerses(result.word).catch(failedTo('count the verses'));
    if (own === readings) set({ scripture });
  }

  /** Drops whatever is still under way: it belongs to what the user has left. */
  function leave(): void {
    runs += 1;
    readings += 1;
    set({ ...NOTHING_READ, findings: undefined, active: null, openBook: null });
    set({ isBusy: false, hasFailed: false });
  }

  function runIfComplete(): void {
    const { mode, second } = get();
    if (mode !== 'together' || second.trim()) void run();
  }

  /** The panels show what the active layer was made from. */
  function activate(activeLayer: number): void {
    const { layers, findings, mode } = get();
    const layer = layers[activeLayer];
    set({ activeLayer });
    if (!layer || !isDrawn(layer, mode) || layer.payload === payloadOf(findings)) return;
    runs += 1;
    set({ isBusy: false });
    view(layer.findings);
  }

  const placeOf = (layer: ThreadsLayer) => get().layers.findIndex(({ id }) => id === layer.id);

  return {
    get,
    subscribe: state.subscribe,
    edit: set,
    run,
    restore() {
      if (isRestored) return;
      isRestored = true;
      if (saved.findings) show(saved.findings);
      const { mode, lang } = get();
      if (mode !== START.mode || lang !== START.lang) runIfComplete();
    },
    trace(term, mode = get().mode, lang = get().lang) {
      isRestored = true;
      if (mode !== get().mode) leave();
      set({ term, mode, lang });
      void run();
    },
    setMode(mode) {
      if (mode === get().mode) return;
      leave();
      set({ mode });
      runIfComplete();
    },
    setLanguage(lang) {
      if (lang === get().lang) return;
      set({ lang });
      runIfComplete();
    },
    setMeasure: (series) => set({ series, layers: measureLayers(get().layers, series) }),

    clickBar(key, layer) {
      const isOther = layer !== undefined && placeOf(layer) !== get().activeLayer;
      if (isOther) activate(placeOf(layer));
      const { active, openBook } = get();
      const toggled = <Key>(next: Key, open: Key | null) =>
        next === open && !isOther ? null : next;
      set({ active: toggled(key, active) });
      // The passages are a sample of the earliest books, which may have none of this decade.
      const { findings } = get();
      if (findings?.result && !isTopicResult(findings.result)) void readOn(findings);
      const entry = shownBible(get())?.series.find(({ name }) => name === key);
      if (entry) set({ openBook: toggled<LayerKey>(entry.book ?? entry.name, openBook) });
    },
    closeBar: () => set({ active: null }),
    openBook: (openBook) => set({ openBook }),

    chooseLayer: (layer) => activate(placeOf(layer)),
    removeLayer(layer) {
      const { layers, activeLayer } = get();
      const at = placeOf(layer);
      set({ layers: layers.filter(({ id }) => id !== layer.id) });
      activate(at < activeLayer ? activeLayer - 1 : activeLayer);
    },
    clearLayers() {
      const axis = axisOf(get().mode);
      set({ layers: get().layers.filter((layer) => layer.axis !== axis), activeLayer: 0 });
    },

    countScripture,
    close() {
      runs += 1;
      readings += 1;
      threadsEngine.releaseMemory();
    },
  };
}

function queryOf({ mode, term, second, lang, cats, auths, from, to }: ThreadsState): ThreadsQuery {
  const year = (digits: string) => (digits ? Number.parseInt(digits, 10) : null);
  const scope = { categories: cats, authors: auths, from: year(from), to: year(to) };
  return { mode, term: term.trim(), second: second.trim(), lang, scope };
}

function scopeOfDecade(scope: ThreadsQuery['scope'], decade: LayerKey | null) {
  if (typeof decade !== 'number') return scope;
  const [from, to] = [scope.from ?? decade, scope.to ?? decade + 9];
  return { ...scope, from: Math.max(from, decade), to: Math.min(to, decade + 9) };
}

/** The verses behind the bars: those of the active layer, or else of the last run. */
export function shownBible({ mode, layers, activeLayer, findings }: ThreadsState) {
  const layer = layers[activeLayer];
  if (mode !== 'bible') return undefined;
  return layer?.mode === 'bible' ? layer.findings.bible : findings?.bible;
}
