/*
 * Joins one tab's store to the screen: it subscribes to the state, lays out the word, search and
 * English views with their panes, and reports changes so that the tab's data can be kept. Actions
 * in the views go to the store, and the new state comes back through the subscription. A view is
 * mounted when it is first needed and then only hidden, so what it holds survives a switch. The
 * scroll position of the word view is followed separately, and restored when the store asks for
 * it.
 */
import '@/scripture/originalFonts.css';

import { emit } from '@contract/events';
import { marks } from '@contract/marks';
import type { GuidedSearch } from '@contract/morphologySearch';
import type { ReceivedNavData } from '@contract/navigation';
import { guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import type { WordOption } from '@core/morphology/words/wordOptions';
import {
  type ReactNode,
  type RefObject,
  type UIEvent,
  useEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { usePaneWidth } from '@/kit/paneWidth';
import { TabVisible, useTabVisible } from '@/kit/tabVisible';
import { WordStudyOpenerContext } from '@/shared/words/openWordStudy';
import { useStored } from '@/store/storedValue';
import { markNavReason } from '@/utils/navigationLog';
import { EnglishWordView } from '../english/EnglishWordView';
import { PaneDrawer, PinnedPanes } from '../panes/PaneStack';
import { PaneStackContext } from '../panes/paneContext';
import { panesPinned } from '../panes/panesPinned';
import { MorphSearchView } from '../search/MorphSearchView';
import { WordView } from '../word/WordView';
import type { StudyView } from './history';
import { restoreScroll } from './restoreScroll';
import { createStudyTab, type StudyTab, tabData } from './studyTab';
import { useHistoryInput } from './useHistoryInput';
import { WordStudyHeader } from './WordStudyHeader';
import styles from './WordStudyHost.module.css';

interface Props {
  data: ReceivedNavData<'WORD STUDY'>;
  tabId: string;
  onClose(): void;
}

const BESIDE_FROM_PX = 600;
const SCROLL_REST_MS = 400;

/** The three views of a tab under one header, with their history and their side panes. */
export function WordStudyHost({ data, tabId, onClose }: Props) {
  // Created once for the life of the component; data that arrives later goes through `tab.answer`
  // and does not make a new store.
  const [tab] = useState(() => createStudyTab(data));
  const state = useSyncExternalStore(tab.subscribe, tab.get);
  const { view, english, word, made, panes, history, wordRequest, searchRequest } = state;
  const host = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(host);
  // A width not yet measured counts as wide. After that 600 is wide and 599 is not.
  const isBeside = !width || width >= BESIDE_FROM_PX;
  const isPinned = useStored(panesPinned);
  const api = tab.panes[view];
  // The drawer shows this first pane alone, while the pinned layout is given the whole list.
  const [pane] = panes[view];
  // State and not a ref, because the search view needs a render to receive the element once the
  // header has mounted it.
  const [modeSlot, setModeSlot] = useState<Element | null>(null);

  useEffect(() => tab.answer(data), [tab, data]);
  // Returns `stop` as the cleanup, so it runs when the tab goes and not at mount.
  useEffect(() => tab.stop, [tab]);
  // Follows only the parts that `tabData` is given, so a change elsewhere in the state, such as
  // `scrollTo`, sends no event.
  useEffect(() => {
    emit('qm-tab-nav-update', { tabId, data: tabData({ view, word, panes, history }) });
  }, [tabId, view, word, panes, history]);
  useHistoryInput(host, tab);
  const onScroll = useWordScroll(host, tab, state.scrollTo);

  function leaveEnglish() {
    // Opened within the tab, the English view gives way to the view beneath it, which `view` still
    // names. Opened from the reader, it closes the whole tab, and the reason is marked before the
    // close.
    if (!english.isFromReader) {
      tab.switchTo(view);
      return;
    }
    markNavReason('english-word-back', 'closing the Word Study tab opened from the Bible reader');
    onClose();
  }

  const shown = english.isOn ? 'english' : view;
  // `made.word` and `made.search` are both switch and key: 0 mounts nothing, and a new number
  // discards the old view and mounts a fresh one. The panes follow `view` even while the English
  // view covers it.
  return (
    <WordStudyOpenerContext value={tab.studyWord}>
      <div
        ref={host}
        data-testid="ws-host"
        data-ws-view={view}
        data-ws-beside={isBeside ? '1' : '0'}
        data-ws-hist={`${history.index}/${history.entries.length}`}
        className={styles.host}
        {...{ [marks.keepsPlace]: '' }}
      >
        <div data-testid="ws-main" className={styles.main}>
          <WordStudyHeader tab={tab} state={state} modeSlotRef={setModeSlot} />
          <div data-testid="ws-body" className={styles.body} onScrollCapture={onScroll}>
            {made.word > 0 && (
              <View name="word" isShown={shown === 'word'}>
                <PaneStackContext value={tab.panes.word}>
                  <WordView
                    key={made.word}
                    navigationData={wordRequest}
                    onSearch={(row) => tab.openSearch({ guided: everyFormOf(row) })}
                    onShown={tab.wordShown}
                  />
                </PaneStackContext>
              </View>
            )}
            {made.search > 0 && (
              <View name="search" isShown={shown === 'search'}>
                <PaneStackContext value={tab.panes.search}>
                  <MorphSearchView
                    key={made.search}
                    navigationData={searchRequest}
                    panelTabId={tabId}
                    onStudyWord={(found) => found.strong && tab.studyWord(found)}
                    modeSlot={modeSlot}
                    onWork={tab.searchChanged}
                  />
                </PaneStackContext>
              </View>
            )}
            {english.isMade && (
              <View name="english" isShown={shown === 'english'}>
                <EnglishWordView
                  word={english.word}
                  onBack={leaveEnglish}
                  onStudyWord={(found) => found.strong && tab.studyWord(found)}
                />
              </View>
            )}
            {pane && !isPinned && (
              <PaneStackContext value={api}>
                <PaneDrawer key={pane.id} pane={pane} onClose={api.closeAll} />
              </PaneStackContext>
            )}
          </div>
        </div>
        {pane && isPinned && (
          <PaneStackContext value={api}>
            <PinnedPanes panes={panes[view]} api={api} beside={isBeside} />
          </PaneStackContext>
        )}
      </div>
    </WordStudyOpenerContext>
  );
}

/** By the word itself: a Strong's number may be that of another word too. */
function everyFormOf(row: WordOption): GuidedSearch {
  // Options of the kind 'strong' are searched in the Hebrew corpus, and those of another kind in
  // the Greek.
  const corpus = row.kind === 'strong' ? 'hebrew-ot' : 'greek-nt';
  return { ...newGuidedSearch('word', corpus), words: [guidedWord({ lemma: row })] };
}

interface ViewProps {
  name: StudyView | 'english';
  isShown: boolean;
  children: ReactNode;
}

/** A view stays as it is while another one is shown, and does no work. */
function View({ name, isShown, children }: ViewProps) {
  // Combined with the outer value, so a view counts as visible only if its tab is visible and it
  // is the one shown.
  const isVisible = useTabVisible();
  return (
    <div data-testid={`ws-${name}-view`} className={styles.view} hidden={!isShown}>
      <TabVisible value={isVisible && isShown}>{children}</TabVisible>
    </div>
  );
}

/** Remembers how far the study of a word is scrolled, and scrolls it to where it was left. */
function useWordScroll(
  host: RefObject<HTMLElement | null>,
  tab: StudyTab,
  scrollTo: { offset: number } | null,
) {
  // Set while the position is being restored, so that the scroll events this causes do not
  // overwrite the place with one on the way to it.
  const isRestoring = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  // Depends on the `scrollTo` object and not on its number, so a new object with the same offset
  // restores again. The area is passed as a function because it may not be in the page yet.
  useEffect(() => {
    if (!host.current || !scrollTo) return;
    isRestoring.current = true;
    return restoreScroll(
      host.current,
      () => host.current?.querySelector('[data-testid="word-study"]'),
      scrollTo.offset,
      () => {
        isRestoring.current = false;
      },
    );
  }, [host, scrollTo]);

  return ({ target }: UIEvent) => {
    const area = target as HTMLElement;
    // Scroll events of other areas pass here too and are ignored. An area that is not displayed
    // has no height and reads as scrolled to 0, which would erase the remembered place.
    const isWord = area.dataset?.testid === 'word-study' && area.clientHeight > 0;
    if (!isWord || isRestoring.current) return;
    tab.scrolled(Math.round(area.scrollTop));
    clearTimeout(timer.current);
    // Each event restarts the wait: events at 0, 100 and 300 ms lead to one `fileScroll`, at 700
    // ms. `tab.scrolled` above still gets each position at once.
    timer.current = setTimeout(tab.fileScroll, SCROLL_REST_MS);
  };
}
