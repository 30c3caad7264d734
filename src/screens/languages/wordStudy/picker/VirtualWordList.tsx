/*
 * Draws a long list by putting just a window of its rows in the DOM. Scrolling stores the offset,
 * from which the first and last row to draw follow; the inner list keeps the full height, so the
 * scrollbar acts as if all rows were there.
 */
import type { WordOption } from '@core/morphology/words/wordOptions';
import { useState } from 'react';
import styles from './VirtualWordList.module.css';
import type { WordListRow } from './wordList';

interface Props {
  rows: readonly WordListRow[];
  onPick(option: WordOption): void;
  hebrew: boolean;
  /** In pixels. */
  height: number;
}

/**
 * Index and offset are converted by this one height, so rows of differing heights would drift
 * apart.
 */
const ROW_PX = 34;
/** Rows drawn above and below those in view. */
const SPARE = 10;

/** Draws the rows in view out of thousands. */
export function VirtualWordList({ rows, onPick, hebrew, height }: Props) {
  const [scroll, setScroll] = useState(0);
  // Scrolled to 3400 at a height of 420, rows 90 to 122 are drawn; slice cuts an end that lies
  // beyond the list.
  const start = Math.max(0, Math.floor(scroll / ROW_PX) - SPARE);
  const end = Math.ceil((scroll + height) / ROW_PX) + SPARE;
  return (
    <div
      data-testid="wordlist-scroll"
      className={styles.scroller}
      style={{ height }}
      onScroll={(event) => setScroll(event.currentTarget.scrollTop)}
    >
      <ul style={{ height: rows.length * ROW_PX }}>
        {rows.slice(start, end).map(({ option }, at) => (
          <li key={option.label} style={{ top: (start + at) * ROW_PX, height: ROW_PX }}>
            <button type="button" data-testid="wordlist-row" onClick={() => onPick(option)}>
              <b dir={hebrew ? 'rtl' : undefined} lang={hebrew ? 'he' : 'grc'}>
                {option.lemma}
              </b>
              <span>{option.gloss && `— ${option.gloss}`}</span>
              <small>
                {option.num} · {option.count.toLocaleString()}×
              </small>
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}
