/*
 * Loads the Hebrew text of a place and shows it in a scrolling pane, or says that there is none.
 * HebrewText chooses what to draw by the status of the load. ChapterText then ties the pane to its
 * surroundings: it scrolls to the target, reports the user's scrolling and opens the lexicon for a
 * word.
 */
import { emit } from '@contract/events';
import type { ChapterRef } from '@core/bible/chapters';
import { normalizeWordKey } from '@core/text/wordLanguage';
import CircularProgress from '@mui/material/CircularProgress';
import { type RefObject, useMemo } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useTabVisible } from '@/kit/tabVisible';
import { useUserScroll } from '@/kit/userScroll';
import { citedAs } from '@/shared/library/citations/citedAs';
import { HebrewWordCardProvider } from '@/shared/words/hebrew/HebrewWordCardProvider';
import { chapterWords } from '@/shared/words/wordElements';
import { useChapterLoad } from '../interlinear/useChapterLoad';
import { type ScrollTarget, useScrollTarget } from '../interlinear/useScrollTarget';
import styles from './HebrewOTReader.module.css';
import { HebrewWords } from './HebrewWords';
import { loadShownChapter, type ShownChapter } from './hebrewChapter';
import type { HebrewState } from './state';

interface Props {
  place: ChapterRef;
  verse: number | null;
  target?: ScrollTarget;
  highlight: HebrewState['highlight'];
  /**
   * Created by the reader, which looks up the top verse in it when the view changes.
   */
  pane: RefObject<HTMLDivElement | null>;
  isLinked: boolean;
  inSplitScreen: boolean;
}

/** The last chapter stays until the one of this place is there. */
export function HebrewText({ place, verse, target, ...props }: Props) {
  const { status, shown } = useChapterLoad(place, loadShownChapter);
  if (status === 'missing')
    return (
      <p role="status" className={styles.error}>
        No Hebrew text available for {place.book} {place.chapter}.
      </p>
    );
  // The spinner is for the time when no earlier chapter can stay on screen.
  if (!shown)
    return (
      <div role="status" className={styles.loading}>
        <CircularProgress size={28} />
      </div>
    );
  // Before 'ready' the chapter on screen can still be the former one, so verse and target are held
  // back; they would mark and scroll to a verse of the wrong chapter. The key gives each chapter a
  // new component, with no state left from the last.
  return (
    <ChapterText
      key={`${shown.book} ${shown.chapter}`}
      chapter={shown}
      {...(status === 'ready' && { selected: verse, target })}
      {...props}
    />
  );
}

interface ChapterProps extends Omit<Props, 'place' | 'verse'> {
  chapter: ShownChapter;
  /**
   * Left out while the chapter of the place is loading.
   */
  selected?: number | null;
}

function ChapterText(props: ChapterProps) {
  const { chapter, selected, target, highlight, pane, isLinked, inSplitScreen } = props;
  // Kept for as long as the chapter stays, so that other renders hand the provider the same map.
  const words = useMemo(() => chapterWords(chapter.verses), [chapter]);
  const isVisible = useTabVisible();
  useScrollTarget(pane, 'hebrew-verse-', target, true);
  // A pane that is unlinked or in a hidden tab reports nothing. The value is a fraction: 300
  // scrolled in a height of 1000, of which 400 show, gives 300 / 600 = 0.5. Math.max avoids a
  // division by zero when the whole chapter fits the pane.
  useUserScroll(
    () => pane.current,
    isLinked && isVisible,
    ({ scrollTop, scrollHeight, clientHeight }) =>
      emit('languagePanelScroll', {
        scrollPercent: scrollTop / Math.max(1, scrollHeight - clientHeight),
      }),
  );

  // When normalizing yields no number, the one that came in is used as it is.
  function openLexicon(strongs: string): void {
    const word = normalizeWordKey({ strongs, source: 'oshb' });
    const where = inSplitScreen ? 'beside' : 'here';
    openScreen('HEBREW LEXICON', { strongs: word.strongs ?? strongs }, where);
  }

  return (
    <div
      ref={pane}
      className={styles.pane}
      data-qm-lang="hebrew"
      {...citedAs('', () => 'Hebrew Old Testament')}
    >
      <h2 className={styles.heading}>
        {chapter.book} {chapter.chapter} <span lang="he">עִבְרִית</span>
      </h2>
      <HebrewWordCardProvider words={words} onViewEntry={openLexicon}>
        <HebrewWords
          chapter={chapter}
          wanted={target?.verse}
          selected={selected}
          highlight={highlight}
        />
      </HebrewWordCardProvider>
    </div>
  );
}
