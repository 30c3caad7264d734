/*
 * Shows the verse that is being practised, with the place in the list, the choice of level and the
 * card to fill in. It holds no state of its own: place, scores and level come from the parent, and
 * what the user does goes back through the callbacks. What it adds is care for focus and
 * scrolling, so that the card is in sight after a step forward or back.
 */
import { Button, LinearProgress } from '@mui/material';
import { useRef } from 'react';
import { KJV_TEXT } from '@/data/installed';
import { bringIntoView } from '@/kit/bringIntoView';
import { ContentGate } from '@/kit/ContentGate';
import { scrollerOf } from '@/kit/userScroll';
import type { MemoryVerse } from '@/store/memoryLists';
import { MEMORY_LEVELS, type MemoryLevel } from './drill';
import { FilledChip } from './FilledChip';
import styles from './MemorizeScreen.module.css';
import { MemoryFlashcard } from './MemoryFlashcard';

interface Props {
  title: string;
  verse: MemoryVerse;
  /** Tells the verse from all others: each starts with a fresh card. */
  verseKey: string;
  /**
   * Counted from 0, and so also the number of verses before this one: at 2 of 8 the heading says
   * "Verse 3 of 8" and the bar stands at 25%.
   */
  index: number;
  verseCount: number;
  /**
   * In per cent. While it is empty no average is shown, since that would divide by zero.
   */
  scores: number[];
  level: MemoryLevel;
  onLevel(level: MemoryLevel): void;
  onScore(score: number): void;
  onComplete(score: number): void;
  onPrevious(): void;
  onClose(): void;
}

export function DrillView(props: Props) {
  const { title, verse, verseKey, index, verseCount, scores, level } = props;
  const card = useRef<HTMLDivElement>(null);

  // The focus is moved before the parent hears of the score: a new verseKey replaces the
  // flashcard, and the button that was pressed goes with it. The element around it stays, and can
  // keep the focus.
  function complete(score: number): void {
    // From there, Tab leads to the first blank of the next verse.
    card.current?.focus({ preventScroll: true });
    props.onComplete(score);
    showCard();
  }

  /** In a low window, the button that was pressed is below it. */
  function showCard(): void {
    const view = scrollerOf(card.current);
    if (view && card.current) bringIntoView(view, card.current, 'nearest');
  }

  return (
    <div className={styles.drill}>
      <h1>{title}</h1>
      <p className={styles.place}>
        <span>
          Verse {index + 1} of {verseCount}
        </span>
        {scores.length > 0 && <span>Session Avg: {average(scores)}%</span>}
      </p>
      <LinearProgress
        variant="determinate"
        value={Math.round((index / verseCount) * 100)}
        aria-label="Verses done"
      />
      <fieldset className={styles.levels} data-testid="mem-difficulty" aria-label="Difficulty">
        {MEMORY_LEVELS.map((option) => (
          <FilledChip
            key={option.id}
            label={option.name}
            color={option === level ? option.color : undefined}
            aria-pressed={option === level}
            onClick={() => props.onLevel(option)}
          />
        ))}
      </fieldset>
      <div ref={card} tabIndex={-1} className={styles.flashcard}>
        <ContentGate needs={KJV_TEXT}>
          <MemoryFlashcard
            key={verseKey}
            verse={verse}
            level={level}
            onScore={props.onScore}
            onComplete={complete}
          />
        </ContentGate>
      </div>
      <div className={styles.buttons}>
        <Button
          disabled={index === 0}
          onClick={() => {
            props.onPrevious();
            showCard();
          }}
        >
          Previous
        </Button>
        <Button onClick={props.onClose}>Back to Categories</Button>
      </div>
    </div>
  );
}

/**
 * Rounded to a whole number: 100, 50 and 67 give 72. It needs at least one score, which the caller
 * checks.
 */
function average(scores: number[]): number {
  return Math.round(scores.reduce((sum, score) => sum + score, 0) / scores.length);
}
