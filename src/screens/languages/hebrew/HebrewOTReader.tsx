/*
 * Draws the Hebrew reading screen and turns requests, the user's moves and the linked Bible into
 * new states through the functions of ./state. A new request is worked in during render; what has
 * to leave the screen, such as telling the Bible or storing the view, waits for an effect or a
 * handler. The state holds Hebrew numbers, so a move is converted with inEnglish before it is
 * sent, while a request has English numbers already and goes on as it is.
 */
import '@/scripture/originalFonts.css';

import type { PanePlace } from '@contract/events';
import { marks } from '@contract/marks';
import { shortBookName } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import { resolvePaneTarget } from '@core/bible/paneTarget';
import LinkIcon from '@mui/icons-material/Link';
import LinkOffIcon from '@mui/icons-material/LinkOff';
import Chip from '@mui/material/Chip';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { ModuleShell } from '@/kit/ModuleShell';
import { openScreen } from '@/kit/openScreen';
import { usePhoneWidth } from '@/kit/phoneWidth';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabPlace } from '@/kit/useTabPlace';
import { findHebrewBook, HEBREW_TEXT, listHebrewBooks } from '@/scripture/originalChapters';
import { isPhoneApp } from '@/store/platform';
import { storedValue } from '@/store/storedValue';
import { SentenceBreakdownView } from '../breakdown/SentenceBreakdownView';
import { ChapterBar } from '../interlinear/ChapterBar';
import { InterlinearNotice } from '../interlinear/InterlinearNotice';
import { LanguagePhoneBar } from '../interlinear/LanguagePhoneBar';
import { isFresh } from '../interlinear/useBibleSync';
import { ViewSelector } from '../interlinear/ViewSelector';
import { topVerse } from '../interlinear/verseElements';
import styles from './HebrewOTReader.module.css';
import { HebrewText } from './HebrewText';
import {
  applyRequest,
  followBible,
  type HebrewView,
  inEnglish,
  moveTo,
  requestedView,
  startState,
} from './state';
import { useBibleLink } from './useBibleLink';

const VIEWS: { key: HebrewView; label: string }[] = [
  { key: 'text', label: 'Text' },
  { key: 'breakdown', label: 'Sentence Breakdown' },
];
const FILL = { p: 0, height: '100%' };

/**
 * Gives startState the view to open with when the request names none.
 */
const lastView = storedValue('qm_hebrew_view', { fallback: 'text' });

/** The Hebrew Old Testament word by word. In a split workspace it and the Bible follow each other. */
export default function HebrewOTReader({
  navigationData: request,
  inSplitScreen,
  panelTabId: tabId,
}: ScreenProps<'HEBREW OT'>) {
  const [state, setState] = useState(() => startState(request, lastView.get()));
  // The request that is already part of the state; startState has worked in the first one.
  const [answered, setAnswered] = useState(request);
  // Setting state while rendering makes React start over before it draws the children, so the old
  // place is not shown with a new request. Without setAnswered the condition would hold on each
  // pass and the rendering would not end.
  if (answered !== request) {
    setAnswered(request);
    setState(applyRequest(state, request));
  }
  const { place, verse, target, breakdownTarget } = state;
  useTabPlace({ panelTabId: tabId, navigationData: request }, place);
  // The phone app gets no view selector, so it stays with the text even when a request asked for
  // the breakdown.
  const view = isPhoneApp() ? 'text' : state.view;
  // Attached inside HebrewText, so it is null while the breakdown is shown.
  const pane = useRef<HTMLDivElement>(null);
  // In a split workspace the chapter bar stays even at phone width, as it holds the link chip.
  const isPhone = usePhoneWidth() && !inSplitScreen;

  const link = useBibleLink({
    request,
    inSplitScreen,
    place,
    verse,
    follow,
    tabId,
  });

  // Keeps the request of the first render, so that the effect below can leave it out and pass on
  // only those that come later.
  const [firstRequest] = useState(request);
  // A request without a verse is sent as verse 1. As an effect event this reads the current link
  // without making it a dependency, so a new link does not send the request again.
  const onLaterRequest = useEffectEvent(() => {
    const asked = resolvePaneTarget(request, 'ot');
    if (asked.status === 'ok' && isFresh(request))
      link.sendToBible({ book: asked.book, chapter: asked.chapter, verse: asked.verse ?? 1 });
    // Stored even when the place did not resolve, just as applyRequest takes over the view in that
    // case.
    const wanted = requestedView(request);
    if (wanted) lastView.set(wanted);
  });
  useEffect(() => {
    if (request !== firstRequest) onLaterRequest();
  }, [request, firstRequest]);

  // Works on the newest state, since the Bible may report several places before the next render. A
  // place that does not resolve for this pane changes nothing. Nothing is sent back from here, so
  // following does not set off an answer to the Bible.
  function follow(bible: PanePlace): void {
    const asked = resolvePaneTarget(bible, 'ot');
    if (asked.status === 'ok') setState((now) => followBible(now, asked, bible.fromScroll));
  }

  // Shows the chapter and sends its first verse in English numbers: a move to Joel 4 is sent as
  // Joel 3:1.
  function move(next: ChapterRef): void {
    setState(moveTo(state, next));
    link.sendToBible(inEnglish(next, 1));
  }

  // Switches the view and takes the reading position along. The top verse has to be read before
  // the state changes, while the text is still drawn.
  function pickView(next: HebrewView): void {
    lastView.set(next);
    const top = topVerse(pane.current, 'hebrew-verse-');
    // Only a position past verse 1 is carried over. With verse 12 on top, both targets become 12;
    // with verse 1 or none, the spread adds nothing and the former targets stay.
    const goesOn = top && top > 1 && { verse: top };
    setState({
      ...state,
      view: next,
      ...(goesOn && { target: goesOn, breakdownTarget: { ...goesOn, ts: Date.now() } }),
    });
  }

  // A book that is not found counts as having one chapter, so at chapter 1 both directions are
  // closed.
  const chapters = findHebrewBook(place.book)?.chapters ?? 1;
  const [isFirst, isLast] = [place.chapter <= 1, place.chapter >= chapters];
  // Has no bounds of its own; isFirst and isLast tell the bars when a step would leave the book.
  const step = (delta: 1 | -1) => move({ ...place, chapter: place.chapter + delta });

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
              openScreen('BIBLE TEXTS', { ...inEnglish(place, verse), _ts: Date.now() })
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
                color={link.isOn ? 'success' : 'default'}
                icon={link.isOn ? <LinkIcon /> : <LinkOffIcon />}
                label={link.isOn ? 'Linked' : 'Unlinked'}
                title={link.isOn ? 'Linked to main Bible' : 'Unlinked'}
                onClick={link.toggle}
              />
            )}
          </ChapterBar>
        )}
        {view === 'breakdown' ? (
          <div className={styles.pane}>
            <SentenceBreakdownView
              {...place}
              lang="hebrew"
              verse={breakdownTarget?.verse}
              verseTs={breakdownTarget?.ts}
            />
          </div>
        ) : (
          <ContentGate needs={HEBREW_TEXT}>
            <HebrewText
              place={place}
              verse={verse}
              target={target}
              highlight={state.highlight}
              pane={pane}
              isLinked={link.isLinked}
              inSplitScreen={inSplitScreen}
            />
          </ContentGate>
        )}
      </div>
    </ModuleShell>
  );
}
