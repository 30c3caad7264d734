import '@/scripture/originalFonts.css';

import type { PanePlace } from '@contract/events';
import { marks } from '@contract/marks';
import { shortBookName } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import { resolvePaneTarget } from '@core/bible/paneTarget';
import { hebrewToEnglishRef } from '@core/bible/versification';
import LinkIcon from '@mui/icons-material/Link';
import LinkOffIcon from '@mui/icons-material/LinkOff';
import Chip from '@mui/material/Chip';
import CircularProgress from '@mui/material/CircularProgress';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import * as v from 'valibot';
import { ContentGate } from '@/kit/ContentGate';
import { ModuleShell } from '@/kit/ModuleShell';
import { usePhoneWidth } from '@/kit/phoneWidth';
import type { ScreenProps } from '@/kit/screenProps';
import { findHebrewBook, HEBREW_TEXT, listHebrewBooks } from '@/scripture/originalChapters';
import { isPhoneApp } from '@/store/platform';
import { storedText } from '@/store/storedValue';
import { SentenceBreakdownView } from '../breakdown/SentenceBreakdownView';
import { ChapterBar } from '../interlinear/ChapterBar';
import { InterlinearNotice } from '../interlinear/InterlinearNotice';
import { LanguagePhoneBar } from '../interlinear/LanguagePhoneBar';
import { isFresh, useBibleSync } from '../interlinear/useBibleSync';
import { useChapterLoad } from '../interlinear/useChapterLoad';
import { ViewSelector } from '../interlinear/ViewSelector';
import { topVerse } from '../interlinear/verseElements';
import styles from './HebrewOTReader.module.css';
import { HebrewText } from './HebrewText';
import { loadShownChapter } from './hebrewChapter';
import {
  applyRequest,
  followBible,
  HEBREW_VIEWS,
  type HebrewView,
  moveTo,
  requestedView,
  startState,
} from './state';
import { useGreekHandover } from './useGreekHandover';

const VIEWS: { key: HebrewView; label: string }[] = [
  { key: 'text', label: 'Text' },
  { key: 'breakdown', label: 'Sentence Breakdown' },
];
const FILL = { p: 0, height: '100%' };

const lastView = storedText<HebrewView>({
  key: 'qm_hebrew_view',
  schema: v.picklist(HEBREW_VIEWS),
  fallback: 'text',
});

/** The Hebrew Old Testament word by word. In a split workspace it and the Bible follow each other. */
export default function HebrewOTReader(screen: ScreenProps<'HEBREW OT'>) {
  const { navigationData: request, inSplitScreen, onNavigate } = screen;
  const [state, setState] = useState(() => startState(request, lastView.get()));
  const [answered, setAnswered] = useState(request);
  if (answered !== request) {
    setAnswered(request);
    setState(applyRequest(state, request));
  }
  const { place, verse, target, breakdownTarget } = state;
  const view = isPhoneApp() ? 'text' : state.view;
  const { status, shown } = useChapterLoad(place, loadShownChapter);
  const pane = useRef<HTMLDivElement>(null);
  const isPhone = usePhoneWidth() && !inSplitScreen;

  const [isLinked, setLinked] = useState(true);
  const sendToBible = useBibleSync({
    from: 'bibleSyncToHebrew',
    to: 'hebrewToBibleSync',
    isLinked: isLinked && inSplitScreen,
    follow,
  });
  useGreekHandover(isLinked && inSplitScreen, (greek) =>
    onNavigate('ORIGINAL LANGUAGES', {
      ...greek,
      verse: greek.verse ?? undefined,
      _ts: Date.now(),
    }),
  );

  const [firstRequest] = useState(request);
  const onLaterRequest = useEffectEvent(() => {
    const asked = resolvePaneTarget(request, 'ot');
    if (asked.status === 'ok' && isFresh(request))
      sendToBible({ book: asked.book, chapter: asked.chapter, verse: asked.verse ?? 1 });
    const wanted = requestedView(request);
    if (wanted) lastView.set(wanted);
  });
  useEffect(() => {
    if (request !== firstRequest) onLaterRequest();
  }, [request, firstRequest]);

  const wasLinked = useRef(isLinked);
  const onLinked = useEffectEvent(() => sendToBible(inEnglish(place, verse)));
  useEffect(() => {
    if (isLinked && !wasLinked.current) onLinked();
    wasLinked.current = isLinked;
  }, [isLinked]);

  function follow(bible: PanePlace): void {
    const asked = resolvePaneTarget(bible, 'ot');
    if (asked.status === 'ok') setState((now) => followBible(now, asked, bible.fromScroll));
  }

  function move(next: ChapterRef): void {
    setState(moveTo(state, next));
    sendToBible(inEnglish(next, 1));
  }

  function pickView(next: HebrewView): void {
    lastView.set(next);
    const top = topVerse(pane.current, 'hebrew-verse-');
    const goesOn = top && top > 1 && { verse: top };
    setState({
      ...state,
      view: next,
      ...(goesOn && { target: goesOn, breakdownTarget: { ...goesOn, ts: Date.now() } }),
    });
  }

  const chapters = findHebrewBook(place.book)?.chapters ?? 1;
  const [isFirst, isLast] = [place.chapter <= 1, place.chapter >= chapters];
  const step = (delta: 1 | -1) => move({ ...place, chapter: place.chapter + delta });

  function currentView() {
    if (view === 'breakdown')
      return (
        <div className={styles.pane}>
          <SentenceBreakdownView
            {...place}
            lang="hebrew"
            verse={breakdownTarget?.verse}
            verseTs={breakdownTarget?.ts}
          />
        </div>
      );
    if (status === 'missing')
      return (
        <p role="status" className={styles.error}>
          No Hebrew text available for {place.book} {place.chapter}.
        </p>
      );
    if (!shown)
      return (
        <div role="status" className={styles.loading}>
          <CircularProgress size={28} />
        </div>
      );
    return (
      <HebrewText
        key={`${shown.book} ${shown.chapter}`}
        chapter={shown}
        // The last chapter stays until this one is there.
        {...(status === 'ready' && { selected: verse, target })}
        pane={pane}
        isLinked={isLinked && inSplitScreen}
        screen={screen}
      />
    );
  }

  return (
    <ModuleShell
      subToolbarHeight={44}
      subToolbar={!isPhoneApp() && <ViewSelector views={VIEWS} current={view} onPick={pickView} />}
      contentSx={FILL}
    >
      <div className={styles.reader} {...{ [marks.noAutolink]: '' }}>
        <InterlinearNotice
          notice={state.notice}
          pane="ot"
          onDismiss={() => setState({ ...state, notice: null })}
        />
        {isPhone ? (
          <LanguagePhoneBar
            idPrefix="hebrew"
            refLabel={`${shortBookName(place.book)} ${place.chapter}`}
            onBackToEnglish={() =>
              onNavigate('BIBLE TEXTS', { ...inEnglish(place, verse), _ts: Date.now() })
            }
            onPrev={() => step(-1)}
            onNext={() => step(1)}
            prevDisabled={isFirst}
            nextDisabled={isLast}
            versionLabel="עברית"
            versionItemLabel="Hebrew (word by word)"
          />
        ) : (
          <ChapterBar
            books={listHebrewBooks()}
            place={place}
            onMove={move}
            onStep={step}
            isFirst={isFirst}
            isLast={isLast}
          >
            {inSplitScreen && (
              <Chip
                size="small"
                color={isLinked ? 'success' : 'default'}
                icon={isLinked ? <LinkIcon /> : <LinkOffIcon />}
                label={isLinked ? 'Linked' : 'Unlinked'}
                title={isLinked ? 'Linked to main Bible' : 'Unlinked'}
                onClick={() => setLinked(!isLinked)}
              />
            )}
          </ChapterBar>
        )}
        <ContentGate needs={HEBREW_TEXT}>{currentView()}</ContentGate>
      </div>
    </ModuleShell>
  );
}

/** The title of a psalm leads to its first verse. */
function inEnglish({ book, chapter }: ChapterRef, verse: number | null) {
  const english = hebrewToEnglishRef(book, chapter, verse ?? 1);
  return { book, chapter: english.chapter, verse: english.verse ?? 1 };
}
