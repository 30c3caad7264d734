/*
 * Shows the Greek New Testament in one of several views and keeps what they share: the place, the
 * view, the scroll target, the looked-up lemma and the picked word. The chapter is loaded once
 * here and handed to the views that draw its words. A request from outside sets the state on the
 * first render, and each later one is merged in while rendering. The views report back through
 * callbacks, which change this state and so move or switch what is shown. One pane ref serves them
 * all, so the verse at the top can be carried from one view to the next.
 */
import '@/scripture/originalFonts.css';

import { emit } from '@contract/events';
import type { InterlinearWord } from '@contract/interlinear';
import { marks } from '@contract/marks';
import type { ChapterRef } from '@core/bible/chapters';
import ToggleButton from '@mui/material/ToggleButton';
import ToggleButtonGroup from '@mui/material/ToggleButtonGroup';
import { useRef, useState } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { ModuleShell } from '@/kit/ModuleShell';
import { openScreen } from '@/kit/openScreen';
import type { ScreenProps } from '@/kit/screenProps';
import { TourLink } from '@/kit/tours/TourLink';
import { useTabPlace } from '@/kit/useTabPlace';
import { GREEK_TEXT } from '@/scripture/originalChapters';
import { SentenceBreakdownView } from '../breakdown/SentenceBreakdownView';
import { InterlinearNotice } from '../interlinear/InterlinearNotice';
import { useChapterLoad } from '../interlinear/useChapterLoad';
import { useScrollTarget } from '../interlinear/useScrollTarget';
import { ViewSelector } from '../interlinear/ViewSelector';
import { topVerse } from '../interlinear/verseElements';
import styles from './GreekNTReader.module.css';
import { GreekPane } from './GreekPane';
import { loadShownChapter } from './greekChapter';
import { GreekLexiconBrowser } from './lexicon/GreekLexiconBrowser';
import { GreekInterlinearReader } from './reader/GreekInterlinearReader';
import { GreekChapterBar } from './reader/ReaderBar';
import { GreekReadingView } from './reading/GreekReadingView';
import { applyRequest, type GreekView, moveTo, startState } from './state';
import { offeredViews } from './views';
import { GreekWorkspace } from './workspace/GreekWorkspace';
import { WORKSPACE_MODES, type WorkspaceMode } from './workspace/wordClasses';

const FORM_MARKED_MS = 10_000;
const FILL = { p: 0, height: '100%' };

/** What the lexicon shows: the entry of a word that was looked up, if any. */
interface Lookup {
  /**
   * Emptied once the lexicon has taken it over; the word stays, for the lexicon may still have to
   * show it in place of an article.
   */
  search: string;
  word?: InterlinearWord;
}

/** The Greek New Testament, in views that share one chapter. */
export default function GreekNTReader({
  navigationData: request,
  inSplitScreen,
  panelTabId,
}: ScreenProps<'ORIGINAL LANGUAGES'>) {
  const views = offeredViews();
  const viewKeys = views.map(({ key }) => key);
  // The initialiser runs for the first render only; later requests go through applyRequest below.
  const [state, setState] = useState(() => startState(request, viewKeys));
  const { view, place, target } = state;
  const [lookup, setLookup] = useState<Lookup>({ search: String(request?.lemma ?? '') });
  const [answered, setAnswered] = useState(request);
  // State is set while rendering, so React starts again before it draws the views with an old
  // place. Recording the request first is what ends the loop. A request without a lemma leaves the
  // last lookup as it was.
  if (answered !== request) {
    setAnswered(request);
    setState(applyRequest(state, request, viewKeys));
    if (request?.lemma) setLookup({ search: String(request.lemma) });
  }

  useTabPlace({ panelTabId, navigationData: request }, place);
  const chapter = useChapterLoad(place, loadShownChapter);
  const [mode, setMode] = useState<WorkspaceMode>('discourse');
  const [picked, setPicked] = useState<{ word: InterlinearWord; place: ChapterRef }>();
  // The picked word is kept with its chapter and not cleared on a move. Picked in John 3, it is
  // hidden in John 4 and there again on the return to John 3.
  const isHere = picked?.place.book === place.book && picked.place.chapter === place.chapter;
  const pickWord = (word: InterlinearWord) => setPicked({ word, place });
  const pane = useRef<HTMLDivElement>(null);
  // Scrolling waits until the chapter is ready, since its verses are not there to be found before.
  useScrollTarget(pane, 'greek-verse-', target, chapter.status === 'ready');

  function pickView(next: GreekView): void {
    // Sent before the early return, so that picking the current view closes an open card too.
    emit('qm-close-word-popup');
    if (next === view) return;
    // The other views show no verses of this kind: the last one is still meant.
    const verse = topVerse(pane.current, 'greek-verse-') ?? target?.verse;
    // From verse 2 on, the breakdown is told where to go on. With verse 5 at the top it gets 5 and
    // a new time, so a second visit to verse 5 differs from the first; with verse 1 the earlier
    // target stays.
    const goesOn = next === 'breakdown' && verse && verse > 1;
    setState({
      ...state,
      view: next,
      target: verse ? { verse } : target,
      breakdownTarget: goesOn ? { verse, ts: Date.now() } : state.breakdownTarget,
    });
  }

  function viewLexicon(lemma: string, looked?: InterlinearWord): void {
    // React applies both updates in one render, so a newly opened lexicon finds the lemma already
    // in its first search.
    setLookup({ search: lemma, word: looked });
    pickView('lexicon');
  }

  function showForm(book: string, number: number, verse: number, form: string): void {
    // The timer below compares this very object, not its contents. If a second form is shown after
    // 4 seconds, the first timer finds another object at 10 seconds and leaves it marked.
    const highlight = { form, verse };
    setState((now) => ({
      ...moveTo(now, { book, chapter: number }, { verse }),
      view: 'reader',
      highlight,
    }));
    setTimeout(
      () =>
        setState((now) => (now.highlight === highlight ? { ...now, highlight: undefined } : now)),
      FORM_MARKED_MS,
    );
  }

  function backToEnglish(): void {
    // A view without verses falls back on the verse last recorded in the state.
    const verse = topVerse(pane.current, 'greek-verse-') ?? state.verse;
    openScreen('BIBLE TEXTS', { ...place, verse, _ts: Date.now() });
  }

  const notice = (
    <InterlinearNotice
      notice={state.notice}
      pane="nt"
      onDismiss={() => setState({ ...state, notice: null })}
    />
  );

  function currentView() {
    // The reader draws its own pane, bar and notice, so it gets the ref and the notice as props.
    // The other views share the pane below; just one pane holds the ref at a time.
    if (view === 'reader')
      return (
        <GreekInterlinearReader
          place={place}
          chapter={chapter}
          target={target}
          request={request}
          highlight={state.highlight}
          inSplitScreen={inSplitScreen}
          tabId={panelTabId}
          pane={pane}
          notice={notice}
          onMove={(next, verse) => setState((now) => moveTo(now, next, verse))}
          onWordSelect={(selected, verse) => {
            // The word is kept for the workspace; the verse goes into the state, where the
            // workspace and the way back to English read it.
            pickWord(selected);
            setState((now) => ({ ...now, verse }));
          }}
          onViewLexicon={viewLexicon}
          onBackToEnglish={backToEnglish}
        />
      );
    return (
      <>
        {view !== 'lexicon' && (
          <GreekChapterBar
            place={place}
            onMove={(next) => setState((now) => moveTo(now, next, { verse: 1 }))}
          />
        )}
        {notice}
        {/* A new one for each view, which begins at its top. */}
        <GreekPane key={view} ref={pane}>
          {view === 'reading' && <GreekReadingView {...chapter} />}
          {view === 'workspace' && (
            <GreekWorkspace
              chapter={chapter.shown}
              mode={mode}
              currentVerse={state.verse}
              word={isHere ? picked.word : undefined}
              onChooseWord={pickWord}
              onViewLexicon={viewLexicon}
            />
          )}
          {view === 'breakdown' && (
            <div data-testid="ol-breakdown">
              <SentenceBreakdownView
                {...place}
                lang="greek"
                verse={state.breakdownTarget?.verse}
                verseTs={state.breakdownTarget?.ts}
              />
            </div>
          )}
          {view === 'lexicon' && (
            <GreekLexiconBrowser
              initialSearch={lookup.search}
              fallbackWord={lookup.word}
              onConsumeSearch={() => setLookup({ ...lookup, search: '' })}
              onNavigateToReader={() => pickView('reader')}
              onNavigateToVerse={showForm}
            />
          )}
        </GreekPane>
      </>
    );
  }

  // In an exclusive group a click on the pressed button reports null. The mode buttons ignore
  // that, so one mode is always chosen.
  return (
    <ModuleShell
      subToolbarHeight={44}
      subToolbar={
        <>
          <ViewSelector views={views} current={view} onPick={pickView} />
          <TourLink module="ORIGINAL LANGUAGES" />
        </>
      }
      toolbarControls={
        view === 'workspace' && (
          <ToggleButtonGroup
            exclusive
            size="small"
            value={mode}
            onChange={(_event, next: WorkspaceMode | null) => next && setMode(next)}
          >
            {WORKSPACE_MODES.map((it) => (
              <ToggleButton key={it} value={it} sx={{ textTransform: 'capitalize' }}>
                {it}
              </ToggleButton>
            ))}
          </ToggleButtonGroup>
        )
      }
      contentSx={FILL}
    >
      <div className={styles.fill} data-testid="ol-fill" {...{ [marks.noAutolink]: '' }}>
        <ContentGate needs={GREEK_TEXT}>{currentView()}</ContentGate>
      </div>
    </ModuleShell>
  );
}
