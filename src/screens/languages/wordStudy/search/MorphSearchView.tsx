import { emit } from '@contract/events';
import type { GuidedSearch } from '@contract/morphologySearch';
import { newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { isPhoneApp } from '@/store/platform';
import { type StoredValue, storedValue } from '@/store/storedValue';
import type { StudiedWord } from '../word/WordView';
import { AdvancedSearchView } from './advanced/AdvancedSearchView';
import { toAdvanced } from './advanced/advancedQuery';
import { GuidedSearchView } from './guided/GuidedSearchView';
import styles from './MorphSearchView.module.css';
import { type SearchMode, SearchModeMenu } from './SearchModeMenu';
import type { AdvancedState, GuidedState, MorphSearchState } from './searchState';

export interface SearchRequest {
  strong?: string;
  guided?: GuidedSearch;
  _ts?: number;
  /** The state to restore. */
  morph?: MorphSearchState | null;
}

interface MorphSearchViewProps {
  navigationData: SearchRequest;
  panelTabId?: string;
  /** Studies a word in this tab. */
  onStudyWord(word: StudiedWord): void;
  /** The place in the header for the menu of modes; null while there is none. */
  modeSlot?: Element | null;
  /** Called with the whole state after every change. */
  onWork(state: MorphSearchState): void;
}

const REPORT_MS = 400;

const lastMode: StoredValue<SearchMode | null> = storedValue('qm_morph_mode', { fallback: null });

/** Finds words by their form, their use or a pattern. */
export function MorphSearchView(props: MorphSearchViewProps) {
  if (isPhoneApp()) return <p>Morphology search is available in the desktop app.</p>;
  return <Search {...props} />;
}

function Search({
  navigationData,
  panelTabId,
  onStudyWord,
  modeSlot,
  onWork,
}: MorphSearchViewProps) {
  const request = requestKey(navigationData);
  const [answered, setAnswered] = useState(request);
  const [state, setState] = useState(() => startState(navigationData));
  if (request !== answered) {
    setAnswered(request);
    setState(startState(navigationData));
  }
  useReports(state, onWork, panelTabId);

  const { mode = lastMode.get() ?? 'guided', guided = {}, advanced = {} } = state;
  const change = (changes: MorphSearchState) => setState((last) => ({ ...last, ...changes }));

  function setMode(next: SearchMode) {
    lastMode.set(next);
    change({ mode: next });
  }
  function openInAdvanced(search: GuidedSearch | null) {
    setMode('advanced');
    change({ advanced: search ? toAdvanced(search) : {} });
  }

  const menu = <SearchModeMenu mode={mode} onMode={setMode} />;
  return (
    <div className={styles.search}>
      {modeSlot && createPortal(menu, modeSlot)}
      {modeSlot === undefined && (
        <div data-testid="ws-search-bar" className={styles.bar}>
          Find every word of a form or a use, step by step {menu}
        </div>
      )}
      {mode === 'advanced' ? (
        <AdvancedSearchView
          key={answered}
          state={advanced}
          onState={(changes: AdvancedState) =>
            setState((last) => ({ ...last, advanced: { ...last.advanced, ...changes } }))
          }
          onStudyWord={onStudyWord}
        />
      ) : (
        <GuidedSearchView
          key={answered}
          state={guided}
          isAnswer={!!state.seedUsed && guided.scroll === undefined}
          onState={(changes: GuidedState) =>
            setState((last) => ({ ...last, guided: { ...last.guided, ...changes } }))
          }
          onAdvanced={openInAdvanced}
          onStudyWord={onStudyWord}
        />
      )}
    </div>
  );
}

/** Names a request for a word or a search; undefined for one that only restores a state. */
function requestKey({ strong, guided, _ts }: SearchRequest): string | undefined {
  return strong || guided
    ? JSON.stringify([strong ?? null, guided ?? null, _ts ?? null])
    : undefined;
}

/** A request is answered once: after that, the state that it led to is restored. */
function startState(data: SearchRequest): MorphSearchState {
  const { strong = '', guided, morph } = data;
  const key = requestKey(data);
  if (!key || morph?.seedUsed === key) return morph ?? {};
  const lang = strong.toUpperCase().startsWith('H') ? 'hebrew-ot' : 'greek-nt';
  const g = guided ?? { ...newGuidedSearch('word', lang), seedStrong: strong };
  return { seedUsed: key, mode: 'guided', guided: { g } };
}

/** Tells the screen at once, and its tab when the user pauses or leaves. */
function useReports(
  state: MorphSearchState,
  onWork: (state: MorphSearchState) => void,
  tabId: string | undefined,
): void {
  const isPending = useRef(false);
  const report = useEffectEvent(() => onWork(state));
  const send = useEffectEvent(() => {
    isPending.current = false;
    if (tabId) emit('qm-tab-nav-update', { tabId, data: { morph: state } });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it runs for each state.
  useEffect(() => {
    report();
    isPending.current = true;
    const timer = setTimeout(send, REPORT_MS);
    return () => clearTimeout(timer);
  }, [state]);
  useEffect(
    () => () => {
      if (isPending.current) send();
    },
    [],
  );
}
