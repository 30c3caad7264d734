/*
 * Shows a chapter in English beside its Greek or Hebrew and marks the words linked to the one
 * pointed at. The place and the chosen version decide which chapter is loaded; the selected word
 * and the groups of its verse then decide the marks and the content of the card. One set of
 * listeners around the rows feeds usePointedWord. After a render the pane scrolls to the wanted
 * verse, once for each new place or chapter.
 */
import '@/scripture/originalFonts.css';

import { marks } from '@contract/marks';
import { findBook } from '@core/bible/books';
import CircularProgress from '@mui/material/CircularProgress';
import { type RefObject, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ContentGate, useContentStatus } from '@/kit/ContentGate';
import { focusPassage } from '@/kit/focusPassage';
import { usePaneWidth } from '@/kit/paneWidth';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollToStart } from '@/kit/userScroll';
import { useSettled } from '@/kit/useSettled';
import { useTabPlace } from '@/kit/useTabPlace';
import { keepOneTabStop, wordsIn } from '@/shared/words/wordElements';
import type { Content } from '@/store/contentStatus';
import { scrollToElement } from '../interlinear/verseElements';
import { LinkedWordsCard } from './LinkedWordsCard';
import { type AlignedVersion, effectiveVersion, loadAlignedChapter } from './loadChapter';
import styles from './SideBySide.module.css';
import { usePointedWord } from './usePointedWord';
import { VerseRows } from './VerseRows';
import { VersionBar } from './VersionBar';
import { linkedWords, wordPlaceKey } from './words';

type Request = ScreenProps<'SIDE BY SIDE'>['navigationData'];

interface Place {
  book: string;
  chapter: number;
  /**
   * Null where no verse was asked for; the chapter then opens at its beginning.
   */
  verse: number | null;
}

const ALIGNMENTS: Content = { path: '/data/align/', name: 'The table of linked words' };
const START: Place = { book: 'John', chapter: 3, verse: null };
/**
 * Measured on the pane, not the window. From this width on the card has a column of its own; below
 * it the card appears only while a word is selected.
 */
const WIDE_FROM_PX = 900;

/**
 * A request without a book gives back the current object itself, so nothing scrolls anew. A
 * chapter that is missing, zero or not a number becomes 1, and such a verse becomes null: Mark
 * with chapter '4' and no verse gives Mark 4 from its start.
 */
function placeOf(request: Request, current: Place): Place {
  if (!request?.book) return current;
  const { book, chapter, verse } = request;
  return { book: String(book), chapter: Number(chapter) || 1, verse: Number(verse) || null };
}

interface Props
  extends Partial<Pick<ScreenProps<'SIDE BY SIDE'>, 'navigationData' | 'panelTabId'>> {
  /** Stands in a pane that has a heading of its own. */
  embedded?: boolean;
}

export default function SideBySide(props: Props) {
  return (
    <ContentGate needs={ALIGNMENTS}>
      <AlignedTexts {...props} />
    </ContentGate>
  );
}

/** An English version beside the Greek or Hebrew. A word on either side marks those it stands for. */
function AlignedTexts({ navigationData: request, panelTabId, embedded }: Props) {
  const [place, setPlace] = useState(() => placeOf(request, START));
  useTabPlace({ panelTabId, navigationData: request }, place);
  const [answered, setAnswered] = useState(request);
  // Taken up during render, so the old place is not painted first. Requests are compared by
  // identity: the reader's own steps stay until a new request object comes in.
  if (answered !== request) {
    setAnswered(request);
    setPlace(placeOf(request, place));
  }
  // Only the first request sets the version; later ones move the place and leave the choice alone.
  const [chosen, setChosen] = useState<AlignedVersion>(request?.version === 'KJV' ? 'KJV' : 'BSB');

  const book = findBook(place.book);
  // A book that is not found counts as Greek here, and the loader answers it with a message.
  const lang = book?.testament === 'OT' ? 'hebrew' : 'greek';
  const language = lang === 'hebrew' ? 'Hebrew' : 'Greek';
  // The choice itself is kept: with KJV chosen, Malachi is shown in BSB, and a return to John
  // brings the KJV back.
  const version = effectiveVersion(lang, chosen);
  // The status of this version's own path, narrower than what the gate asks for. As a dependency
  // of the memo below, a change in it loads the chapter again.
  const missing = useContentStatus()({ ...ALIGNMENTS, path: `${ALIGNMENTS.path}${version}/` });
  // The memo keeps one promise across renders, so moving over words does not start another load.
  const chapter = useSettled(
    // biome-ignore lint/correctness/useExhaustiveDependencies: the links may have been built meanwhile.
    useMemo(
      () => loadAlignedChapter(place.book, place.chapter, version),
      [place.book, place.chapter, version, missing],
    ),
  );
  const area = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(area);
  // As long as no width is known, the pane counts as wide.
  const isWide = !width || width >= WIDE_FROM_PX;
  const { selected, isPinned, cardPlace, leaveCard, listeners } = usePointedWord(area, chapter);
  useWantedVerse(area, chapter, place);

  const row = chapter?.rows.find(({ num }) => num === selected?.verse);
  // The verse goes with the marks because word indexes begin anew in each verse; without it, index
  // 3 would be marked in all of them.
  const marked =
    selected && row ? { ...linkedWords(row.groups, selected), verse: row.num } : undefined;
  // Sorted as numbers, since the default order puts 10 before 9. The card thus lists the words in
  // their order in the original.
  const words = [...(marked?.or ?? [])].sort((a, b) => a - b);
  // The key gives each selected word a fresh card, so the scroll position of the last one is not
  // carried over.
  const card = (
    <LinkedWordsCard
      key={selected && wordPlaceKey(selected)}
      lang={lang}
      version={version}
      side={selected?.side}
      words={words.flatMap((index) => row?.orig[index] ?? [])}
      isRendered={!!marked?.en.size}
      place={isWide ? 'column' : cardPlace}
      isPinned={isPinned}
      onKeyDown={leaveCard}
    />
  );

  return (
    <div className={styles.frame} data-testid="sbs-frame">
      {!embedded && (
        <ScreenHead
          title="Side by Side"
          note={`The English beside the ${language}: point at a word to see what it renders`}
        />
      )}
      <VersionBar
        place={{ book: book?.name ?? place.book, chapter: place.chapter }}
        lastChapter={book?.chapters}
        onStep={(delta) => setPlace({ ...place, chapter: place.chapter + delta })}
        lang={lang}
        version={version}
        onChoose={setChosen}
      />
      <div className={styles.body}>
        <div
          ref={area}
          className={styles.area}
          data-testid="side-by-side"
          {...{ [marks.noAutolink]: '' }}
        >
          <div className={styles.rows} {...listeners}>
            {!chapter && (
              <div role="status" className={styles.message}>
                <CircularProgress size={28} />
              </div>
            )}
            {chapter?.message && (
              <p role="status" className={styles.message}>
                {missing ?? chapter.message}
              </p>
            )}
            {chapter && (
              <VerseRows
                key={`${place.book} ${place.chapter} ${version}`}
                rows={chapter.rows}
                lang={lang}
                verse={place.verse}
                marked={marked}
              />
            )}
          </div>
          {isWide && card}
        </div>
        {!isWide && selected && card}
      </div>
    </div>
  );
}

/** Shows each new place or chapter with its verse in the middle, or else from the beginning. */
function useWantedVerse(area: RefObject<HTMLElement | null>, chapter: unknown, place: Place): void {
  const isVisible = useTabVisible();
  const reached = useRef<{ chapter: unknown; place: Place }>(undefined);
  // Runs after each render, with the ref as its guard. A hidden tab returns before the ref is set,
  // so the scroll is still due when the tab is visible.
  useLayoutEffect(() => {
    if (!area.current || !chapter || !isVisible) return;
    if (reached.current?.chapter === chapter && reached.current.place === place) return;
    reached.current = { chapter, place };
    // A null verse, or one the chapter lacks, matches no row and leads to the start.
    const row = area.current.querySelector<HTMLElement>(`#sbs-verse-${place.verse}`);
    if (row) {
      // A pane 600 high and a verse 100 high give 250, the space above a centred verse.
      scrollToElement(area.current, row, (area.current.clientHeight - row.clientHeight) / 2);
      keepOneTabStop(area.current, wordsIn(row)[0]);
      focusPassage(row, true);
    } else scrollToStart(area.current);
  });
}
