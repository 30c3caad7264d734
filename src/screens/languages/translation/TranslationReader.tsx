/*
 * Draws one chapter of a word-by-word New Testament and keeps it in step with the Bible pane. A
 * place comes in from a navigation request, from the chapter bar or from the Bible's sync event,
 * and each of these ends in the one state object that drives loading, scrolling and the marked
 * verse. In the other direction, choosing a verse or pressing the sync button sends the reader's
 * place to the Bible. The sync hook is told that it is linked only while the link switch is on and
 * the workspace is split.
 */
import '@/scripture/originalFonts.css';

import { emit, on, type PanePlace } from '@contract/events';
import { marks } from '@contract/marks';
import type { ChapterRef } from '@core/bible/chapters';
import { isSameChapter } from '@core/bible/chapters';
import { type PaneTarget, resolvePaneTarget } from '@core/bible/paneTarget';
import LinkIcon from '@mui/icons-material/Link';
import LinkOffIcon from '@mui/icons-material/LinkOff';
import LanguagesIcon from '@mui/icons-material/Translate';
import Button from '@mui/material/Button';
import Chip from '@mui/material/Chip';
import CircularProgress from '@mui/material/CircularProgress';
import IconButton from '@mui/material/IconButton';
import { useEffect, useMemo, useRef, useState } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { ModuleShell } from '@/kit/ModuleShell';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { useUserScroll } from '@/kit/userScroll';
import { useTabPlace } from '@/kit/useTabPlace';
import { findGreekBook, listGreekBooks } from '@/scripture/originalChapters';
import { citedAs } from '@/shared/library/citations/citedAs';
import { ChapterBar } from '../interlinear/ChapterBar';
import { InterlinearNotice } from '../interlinear/InterlinearNotice';
import { useBibleSync } from '../interlinear/useBibleSync';
import { useChapterLoad } from '../interlinear/useChapterLoad';
import { type ScrollTarget, useScrollTarget } from '../interlinear/useScrollTarget';
import { chapterLoader } from './loadBook';
import styles from './TranslationReader.module.css';
import { TranslationText } from './TranslationText';
import type { Translation } from './translation';

interface Props {
  translation: Translation;
  screen: ScreenProps<'LATIN NT'> | ScreenProps<'GERMAN NT'>;
}

/**
 * The verse is the one that is marked, the target the one that is scrolled to. They are kept apart
 * because a chapter can be opened at verse 1 with no verse marked.
 */
interface State {
  place: ChapterRef;
  verse: number | null;
  target?: ScrollTarget;
  /** The last request, when it was for a place that this reader does not have. */
  notice: PaneTarget | null;
}

/**
 * Where the reader opens when no request names a place. A move also starts from it, to clear the
 * verse and the notice.
 */
const START: State = { place: { book: 'John', chapter: 1 }, verse: null, notice: null };
const FILL = { p: 0, height: '100%' };
const SYNC = {
  latin: { from: 'bibleSyncToLatin', to: 'latinSyncToBible' },
  german: { from: 'bibleSyncToGerman', to: 'germanSyncToBible' },
} as const;

/** A New Testament word by word. In a split workspace it and the Bible follow each other. */
export function TranslationReader({ translation, screen }: Props) {
  const { lang, path, reader, edition, legend } = translation;
  const { navigationData: request, inSplitScreen } = screen;
  // The first request is applied before the first drawing, so the reader does not load John 1 and
  // then jump elsewhere.
  const [state, setState] = useState(() => applyRequest(START, request));
  const [answered, setAnswered] = useState(request);
  // A new request is taken up while rendering, and React then renders again with the new state
  // before it draws the children. Requests are compared by identity, so a new object for the same
  // place counts as new and scrolls there again. Without setAnswered the condition would stay true
  // and the rendering would never end.
  if (answered !== request) {
    setAnswered(request);
    setState(applyRequest(state, request));
  }
  const { place, verse, target, notice } = state;
  useTabPlace(screen, place);
  const [hasGlosses, setGlosses] = useState(true);
  const [isLinked, setLinked] = useState(true);
  const pane = useRef<HTMLDivElement>(null);
  const isVisible = useTabVisible();
  // Outside a split workspace the reader stays on its own, even when the switch is on.
  const isFollowing = isLinked && inSplitScreen;

  // chapterLoader returns a new function on every call, so it is kept until the path changes;
  // otherwise useChapterLoad would get a different loader at each rendering.
  const load = useMemo(() => chapterLoader(path), [path]);
  const { status, shown } = useChapterLoad(place, load);
  const idPrefix = `${lang}-verse-`;
  // The prefix must match the ids that TranslationText gives its verses, such as "latin-verse-16".
  // The last argument tells the hook whether the chapter of this place is there yet.
  useScrollTarget(pane, idPrefix, target, status === 'ready');

  // One switch links the Bible with both readers.
  useEffect(() => on('syncToggled', ({ enabled }) => setLinked(enabled === true)), []);
  // The function follow is declared further down, but function declarations are hoisted, so it can
  // be passed on here.
  const sendToBible = useBibleSync({ ...SYNC[lang], isLinked: isFollowing, follow, request });
  // Only the Latin reader reports its scrolling, and only while it is linked and its tab is in
  // view. Despite its name, scrollPercent is a fraction: 300 scrolled in a text of 1600 with 600
  // in view gives 300 / 1000 = 0.3. The 1 keeps a text that fits its pane from dividing by zero.
  useUserScroll(
    () => pane.current,
    lang === 'latin' && isFollowing && isVisible,
    ({ scrollTop, scrollHeight, clientHeight }) =>
      emit('languagePanelScroll', {
        scrollPercent: scrollTop / Math.max(1, scrollHeight - clientHeight),
      }),
  );

  function follow(bible: PanePlace): void {
    const asked = resolvePaneTarget(bible, 'nt');
    // Here "other" is followed just like "ok", while applyRequest answers it with a notice. Any
    // other status leaves the reader where it is.
    if (asked.status !== 'ok' && asked.status !== 'other') return;
    const { book, chapter, verse } = asked;
    // Half the height of the pane, such as 300 of 600, goes along as the top of the target; it is
    // 0 while there is no pane element.
    const middle = (pane.current?.clientHeight ?? 0) / 2;
    setState({
      place: { book, chapter },
      verse,
      target: verse ? { verse, top: middle } : { verse: 1 },
      notice: null,
    });
  }

  function move(next: ChapterRef): void {
    // Choosing the chapter that is already open does nothing, so its marked verse and any notice
    // stay.
    if (!isSameChapter(next, place)) setState({ ...START, place: next, target: { verse: 1 } });
  }

  function select(chosen: number): void {
    // The target stays the same object: a click moves the mark and asks for no new scrolling.
    setState({ ...state, verse: chosen });
    sendToBible({ ...place, verse: chosen, source: lang });
  }

  function leadBible(): void {
    // With no verse chosen, the Bible is sent to verse 1 of the chapter.
    const here = { ...place, verse: verse ?? 1, source: lang };
    sendToBible(here);
    // Whatever follows the Greek reader is led by the Latin one too.
    if (lang === 'latin') emit('greekSyncToBible', here);
  }

  // For a book that is not found, the present chapter counts as the last, so there is no step
  // forward.
  const chapters = findGreekBook(place.book)?.chapters ?? place.chapter;

  function body() {
    // Within a book the old chapter stays drawn while the next one loads; the spinner comes at the
    // very start and when the book changes. The mark is held back until the load is ready, so that
    // it does not fall on a verse of the old chapter.
    if (!shown || (status === 'loading' && shown.book !== place.book))
      return (
        <div role="status" className={styles.message}>
          <CircularProgress size={28} color="inherit" />
          <p>{translation.loading}</p>
        </div>
      );
    // The verses decide, not the error: the first chapter of John can come with both, and its text
    // is then drawn. An empty chapter without an error passes an empty string.
    if (shown.verses.length === 0)
      return (
        <div role="status" className={styles.message}>
          <LanguagesIcon sx={{ fontSize: 56, color: 'text.disabled' }} />
          {translation.missing(shown, shown.error ?? '')}
        </div>
      );
    return (
      <TranslationText
        // An open card belongs to its chapter.
        key={`${shown.book} ${shown.chapter}`}
        translation={translation}
        verses={shown.verses}
        hasGlosses={hasGlosses}
        wanted={target?.verse}
        selected={status === 'ready' ? verse : null}
        onSelect={select}
      />
    );
  }

  // The link chip sets no state itself. It emits syncToggled, and the listener above sets isLinked
  // from that event.
  return (
    <ModuleShell contentSx={FILL}>
      <div className={styles[lang]} {...{ [marks.noAutolink]: '' }}>
        <ChapterBar
          books={listGreekBooks()}
          place={place}
          onMove={move}
          onStep={(delta) => move({ ...place, chapter: place.chapter + delta })}
          isFirst={place.chapter <= 1}
          isLast={place.chapter >= chapters}
        >
          <Chip size="small" label={edition} className={`${styles.edition} qm-noinvert`} />
          {inSplitScreen && (
            <>
              <IconButton
                size="small"
                title="Click to sync Bible to this location"
                aria-label="Click to sync Bible to this location"
                disabled={!isLinked}
                onClick={leadBible}
              >
                <LanguagesIcon fontSize="small" />
              </IconButton>
              <Chip
                size="small"
                color={isLinked ? 'success' : 'default'}
                icon={isLinked ? <LinkIcon /> : <LinkOffIcon />}
                label={isLinked ? 'Linked' : 'Unlinked'}
                onClick={() => emit('syncToggled', { enabled: !isLinked })}
              />
            </>
          )}
          <Button
            size="small"
            color="inherit"
            variant={hasGlosses ? 'contained' : 'outlined'}
            aria-pressed={hasGlosses}
            className={hasGlosses ? `${styles.glosses} qm-noinvert` : styles.glosses}
            onClick={() => setGlosses(!hasGlosses)}
          >
            Glosses {hasGlosses ? 'On' : 'Off'}
          </Button>
        </ChapterBar>
        {legend && (
          <ul className={styles.legend} aria-label="Colours of the parts of speech">
            {legend.map(({ label, color }) => (
              <li key={label} className="qm-noinvert" style={{ background: color }}>
                {label}
              </li>
            ))}
          </ul>
        )}
        <InterlinearNotice
          notice={notice}
          pane="nt"
          reader={reader}
          onDismiss={() => setState({ ...state, notice: null })}
        />
        <div ref={pane} className={styles.pane} data-qm-lang={lang} {...citedAs('', () => reader)}>
          <ContentGate needs={{ path, name: `The text of the ${reader}` }}>{body()}</ContentGate>
        </div>
      </div>
    </ModuleShell>
  );
}

/**
 * Works out the next state without side effects, for the first rendering and for later requests
 * alike. A request that names no place returns the same state, and one that cannot be met keeps
 * the place and adds a notice. A request for a chapter without a verse marks none and scrolls to
 * verse 1.
 */
function applyRequest(state: State, request: unknown): State {
  const asked = resolvePaneTarget(request, 'nt');
  if (asked.status === 'none') return state;
  if (asked.status !== 'ok') return { ...state, notice: asked };
  const { book, chapter, verse } = asked;
  return { place: { book, chapter }, verse, target: { verse: verse ?? 1 }, notice: null };
}
