/*
 * Shows a chapter word by word or as running text, with its navigation, options and phrase panel.
 * Clicks are caught on one element around the text and traced to a word by its key; they change
 * the selection and the picked phrase, which in a split workspace also goes to the Bible. The
 * place itself belongs to the owner and changes through onMove. Places coming from the Bible pass
 * through follow, the user's own steps through move, and only the latter are sent on.
 */
import { emit, type PanePlace } from '@contract/events';
import type { InterlinearWord } from '@contract/interlinear';
import type { NavData } from '@contract/navigation';
import { shortBookName } from '@core/bible/books';
import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { resolvePaneTarget } from '@core/bible/paneTarget';
import CircularProgress from '@mui/material/CircularProgress';
import {
  type MouseEvent,
  type ReactNode,
  type RefObject,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from 'react';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { useTabVisible } from '@/kit/tabVisible';
import { useUserScroll } from '@/kit/userScroll';
import { findGreekBook } from '@/scripture/originalChapters';
import { GreekWordCardProvider } from '@/shared/words/greek/GreekWordCardProvider';
import { chapterWords, wordAround } from '@/shared/words/wordElements';
import { useStored } from '@/store/storedValue';
import { LanguagePhoneBar } from '../../interlinear/LanguagePhoneBar';
import { isFresh, useBibleSync } from '../../interlinear/useBibleSync';
import type { ChapterLoad } from '../../interlinear/useChapterLoad';
import { useHandover } from '../../interlinear/useHandover';
import type { ScrollTarget } from '../../interlinear/useScrollTarget';
import { scrollToVerse, topVerse } from '../../interlinear/verseElements';
import { GreekPane } from '../GreekPane';
import type { ShownChapter } from '../greekChapter';
import { GreekText } from '../reading/GreekText';
import type { WordHighlight } from '../state';
import styles from './GreekInterlinearReader.module.css';
import { GreekWords } from './GreekWords';
import { type ReaderOptions, useReaderOptions } from './options';
import { PhrasePanel } from './PhrasePanel';
import { type PickedKeys, pickUpTo, togglePicked, verseOfKey } from './picking';
import { OptionButtons, ReaderBar, stepInGreek } from './ReaderBar';
import barStyles from './ReaderBar.module.css';
import { legendPin, PosLegend } from './WordColours';

interface Props {
  place: ChapterRef;
  chapter: ChapterLoad<ShownChapter>;
  target?: ScrollTarget;
  /** What the screen was last asked for. The Bible beside it hears of it while it is fresh. */
  request?: NavData | null;
  highlight?: WordHighlight;
  inSplitScreen: boolean;
  tabId: string;
  /**
   * Belongs to the owner, which reads the top verse from it and scrolls it to the target.
   */
  pane: RefObject<HTMLDivElement | null>;
  notice: ReactNode;
  onMove(place: ChapterRef, target?: ScrollTarget): void;
  onWordSelect(word: InterlinearWord, verse: number): void;
  onViewLexicon(lemma: string, word?: InterlinearWord): void;
  onBackToEnglish(): void;
}

const NOTHING_PICKED: PickedKeys = [];
/** Where a verse stands that the Bible has selected. */
const FOLLOWED_VERSE_PX = 120;

/** A chapter word by word. In a split workspace it and the Bible follow each other. */
export function GreekInterlinearReader(props: Props) {
  const { place, chapter, target, request, inSplitScreen, pane, onMove, onViewLexicon } = props;
  const { shown, status } = chapter;
  const controls = useReaderOptions();
  const { options } = controls;
  const [isLinked, setLinked] = useState(true);
  // The selected word is a single key that a second click clears; the picked keys are the phrase,
  // which can span several words.
  const [selected, setSelected] = useState<string | null>(null);
  const [picked, setPicked] = useState(NOTHING_PICKED);
  const isPhone = usePhoneWidth() && !inSplitScreen;
  const isLegendPinned = useStored(legendPin);
  // Looks up a word by the key its element carries; clicks, glosses and the phrase panel all rely
  // on it.
  const words = useMemo(() => chapterWords(shown?.verses), [shown]);

  const [pickedIn, setPickedIn] = useState(shown);
  // Keys belong to the chapter they were picked in, so both are dropped while rendering, before
  // old keys are used with new words.
  if (pickedIn !== shown) {
    setPickedIn(shown);
    setSelected(null);
    setPicked(NOTHING_PICKED);
  }

  const sendToBible = useBibleSync({
    from: 'bibleSyncToGreek',
    to: 'greekSyncToBible',
    isLinked,
    follow,
    request,
  });
  useHandover('bibleSyncToGreek', isLinked && inSplitScreen, props.tabId);
  useScrollAnnouncement(pane, place, isLinked && inSplitScreen);

  const announceRequest = useEffectEvent(() => {
    const asked = resolvePaneTarget(request, 'nt');
    // The Bible is told only of a fresh request that resolves to the chapter on show.
    if (asked.status !== 'ok' || !isSameChapter(asked, place) || !isFresh(request)) return;
    sendToBible({ ...place, verse: asked.verse ?? 1 });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each request is a new object.
  useEffect(() => announceRequest(), [request]);

  // Calls onMove and not move, as move would send the place back to the Bible it came from.
  function follow(bible: PanePlace): void {
    const asked = resolvePaneTarget(bible, 'nt');
    if (asked.status !== 'ok') return;
    const { book, verse } = asked;
    // Without a chapter in the message the present one is kept.
    const next = { book, chapter: bible.chapter ? asked.chapter : place.chapter };
    const top = bible.leaderTop;
    // Another chapter has to load first, so its verse travels as a target. Within the same chapter
    // the pane scrolls at once: verse 7 without a leaderTop goes to 120 pixels.
    if (!isSameChapter(next, place)) onMove(next, verse ? { verse, top } : undefined);
    else if (verse) scrollToVerse(pane.current, `greek-verse-${verse}`, top ?? FOLLOWED_VERSE_PX);
  }

  function move(next: ChapterRef): void {
    if (isSameChapter(next, place)) return;
    onMove(next);
    sendToBible({ ...next, verse: 1 });
  }

  function change(changed: Partial<ReaderOptions>): void {
    // Read before the options change, since words and running text differ in layout. Moving to the
    // same place with this verse as target brings the reader back to it.
    const verse = topVerse(pane.current, 'greek-verse-');
    if (changed.isRunningText !== undefined && verse) onMove(place, { verse });
    controls.change(changed);
  }

  // The picks are kept in any layout, but sent only in a split workspace. The first key gives the
  // verse, and words without a gloss are left out.
  function pick(keys: PickedKeys): void {
    setPicked(keys);
    const [first] = keys;
    if (!inSplitScreen || !first || !shown) return;
    const glosses = keys.map((key) => words.get(key)?.g ?? '').filter(Boolean);
    // The chapter on show is used and not the place, because the keys come from it.
    const { book, chapter } = shown;
    sendToBible({ book, chapter, verse: verseOfKey(first), glosses });
  }

  function onClick(event: MouseEvent): void {
    const key = keyAt(event);
    const word = key && words.get(key);
    if (!word) return;
    // Running text only marks the word; picking a phrase belongs to the word-by-word form.
    if (options.isRunningText) setSelected(key);
    else if (event.ctrlKey || event.metaKey) {
      event.preventDefault();
      setSelected(null);
      pick(togglePicked(picked, key));
    } else if (event.shiftKey && picked.length > 0) {
      event.preventDefault();
      pick(pickUpTo(picked, key, words));
    } else if (!wordAround(event.target)) choose(word, key);
  }

  /** The word itself calls this with its card, for a click and for a key. */
  function choose(word: InterlinearWord, key: string): void {
    // A second click takes the selection away, yet the word remains picked and is reported again.
    setSelected(key === selected ? null : key);
    pick([key]);
    props.onWordSelect(word, verseOfKey(key));
  }

  function onDoubleClick(event: MouseEvent): void {
    const word = words.get(keyAt(event) ?? '');
    if (word && !options.isRunningText) onViewLexicon(word.l, word);
  }

  function body(): ReactNode {
    if (status === 'missing')
      return (
        <p className={styles.message} role="status">
          No data for {place.book} {place.chapter}
        </p>
      );
    if (!shown)
      return (
        <div className={styles.message} role="status">
          <CircularProgress size={28} />
          <p>Loading Greek text...</p>
        </div>
      );
    const text = options.isRunningText ? (
      <GreekText chapter={shown} hasFullLabels selected={selected} />
    ) : (
      <GreekWords
        pane={pane}
        chapter={shown}
        wanted={target?.verse}
        options={options}
        selected={selected}
        picked={picked}
        highlight={props.highlight}
      />
    );
    return (
      // A new one for each chapter: an open card belongs to the last.
      <GreekWordCardProvider
        key={`${shown.book} ${shown.chapter}`}
        words={words}
        onViewEntry={(lemma) => onViewLexicon(lemma)}
        onWordClick={choose}
      >
        {/* biome-ignore lint/a11y: the words inside are the buttons. */}
        <div onClick={onClick} onDoubleClick={onDoubleClick} onMouseDown={keepSelection}>
          {text}
        </div>
      </GreekWordCardProvider>
    );
  }

  // At either end of the text the step is empty; the phone buttons are then disabled and the ones
  // below the text do nothing.
  const [previous, next] = [stepInGreek(place, -1), stepInGreek(place, 1)];
  return (
    <div className={styles.reader}>
      {isPhone ? (
        <>
          <LanguagePhoneBar
            idPrefix="greek"
            refLabel={`${shortBookName(place.book)} ${place.chapter}`}
            onBackToEnglish={props.onBackToEnglish}
            onPrev={() => previous && move(previous)}
            onNext={() => next && move(next)}
            prevDisabled={!previous}
            nextDisabled={!next}
            versionLabel="Ελληνικά"
            versionItemLabel="Greek (word by word)"
          />
          <div className={`${barStyles.tools} qm-module-toolbar`} data-testid="greek-phone-tools">
            <OptionButtons options={options} change={change} />
          </div>
        </>
      ) : (
        <ReaderBar
          place={place}
          onMove={move}
          options={options}
          change={change}
          link={inSplitScreen ? { isOn: isLinked, toggle: () => setLinked(!isLinked) } : undefined}
        />
      )}
      {options.isColored && isLegendPinned && <PosLegend form="row" />}
      {props.notice}
      <GreekPane ref={pane}>
        <div className={styles.chapter}>
          {body()}
          <nav aria-label="Chapters">
            <button type="button" onClick={() => previous && move(previous)}>
              ◀ Previous
            </button>
            <span>
              {place.book} {place.chapter} of {findGreekBook(place.book)?.chapters}
            </span>
            <button type="button" onClick={() => next && move(next)}>
              Next ▶
            </button>
          </nav>
          <p className={styles.caption}>
            {place.book.toUpperCase()} {place.chapter} · GREEK NEW TESTAMENT · CLICK ANY WORD FOR
            INSTANT PARSING
          </p>
        </div>
      </GreekPane>
      <PhrasePanel
        words={picked.flatMap((key) => words.get(key) ?? [])}
        onClear={() => setPicked(NOTHING_PICKED)}
      />
    </div>
  );
}

/** Tells the Bible of each verse that the user scrolls to. */
function useScrollAnnouncement(
  pane: RefObject<HTMLElement | null>,
  { book, chapter }: ChapterRef,
  isOn: boolean,
): void {
  const isVisible = useTabVisible();
  // Holds book, chapter and verse, so scrolling within one verse is told once, while verse 1 of
  // the next chapter counts as new.
  const last = useRef('');
  useUserScroll(
    () => pane.current,
    isOn && isVisible,
    (scroller) => {
      const verse = topVerse(scroller, 'greek-verse-');
      const place = `${book} ${chapter}:${verse}`;
      if (!verse || last.current === place) return;
      last.current = place;
      emit('languagePanelScroll', { verse, book, chapter });
    },
  );
}

function keyAt({ target }: MouseEvent): string | undefined {
  // The click may land on an element inside the word, so the nearest one with a key is sought;
  // outside a word the result is undefined.
  const word = target instanceof Element && target.closest<HTMLElement>('[data-key]');
  return (word || undefined)?.dataset.key;
}

/** A click with Shift would select the text up to it. */
function keepSelection(event: MouseEvent): void {
  // Done on the press, since the browser extends the selection before the click arrives. Away from
  // a word, Shift still selects text.
  if (event.shiftKey && keyAt(event)) event.preventDefault();
}
