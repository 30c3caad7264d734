import type { ChapterRef } from '@core/bible/chapters';
import { type KeyboardEvent, memo, useEffect, useId, useRef, useState } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import { POINTS_A_VERSE, type PointsOfVerse, pointText, setVersePoint } from '@/store/versePoints';
import { useAutosave } from '@/utils/useAutosave';
import { whenNear } from '@/utils/whenNear';
import { useReader } from '../reader';
import styles from './points.module.css';

const SAVE_DELAY_MS = 600;
const NUMBERS = Array.from({ length: POINTS_A_VERSE }, (_, at) => at + 1);

/** Under every verse while the layer is on, else under the one whose points were asked for. */
export function PointsBelowVerse({ verse: { num } }: { verse: VerseText }) {
  const { layers, points } = useReader();
  return layers.points || points.openVerse === num ? <VersePointsRows verse={num} /> : null;
}

/** A verse's twenty points: 1 to 10 in the left column, 11 to 20 in the right. */
export function VersePointsRows({ verse }: { verse: number }) {
  const { reference, points } = useReader();
  const { book, chapter } = reference;
  return <Rows book={book} chapter={chapter} verse={verse} texts={points.of(verse)} />;
}

interface RowsProps extends ChapterRef {
  verse: number;
  texts?: PointsOfVerse;
}

const Rows = memo(function Rows({ texts, ...place }: RowsProps) {
  const list = useRef<HTMLDivElement>(null);
  const [isNear, setNear] = useState(false);
  const [edited, setEdited] = useState<number>();
  /** One stop for the Tab key; the arrows lead on from there. */
  const [current, setCurrent] = useState(1);

  // A long chapter has thousands of rows. Blank ones far away only keep their room.
  useEffect(
    () => (list.current && !isNear ? whenNear(list.current, () => setNear(true)) : undefined),
    [isNear],
  );

  function focusRow(number: number): void {
    const row = list.current?.querySelector<HTMLElement>(`[data-point="${number}"] button`);
    if (!row) return;
    setCurrent(number);
    row.focus();
  }

  function onKeyDown(event: KeyboardEvent): void {
    const step = { ArrowUp: -1, ArrowDown: 1, ArrowLeft: -10, ArrowRight: 10 }[event.key];
    if (!step || edited) return;
    event.preventDefault();
    focusRow(current + step);
  }

  return (
    // biome-ignore lint/a11y: the arrows lead from row to row.
    <div ref={list} className={styles.points} data-testid="verse-points" onKeyDown={onKeyDown}>
      {(isNear || texts) &&
        NUMBERS.map((number) => (
          <div key={number} className={styles.row} data-point={number}>
            <span>{number}.</span>
            {number === edited ? (
              <PointField
                {...place}
                number={number}
                text={pointText(texts, number)}
                onEnd={() => setEdited(undefined)}
              />
            ) : (
              <button
                type="button"
                tabIndex={number === current ? 0 : -1}
                aria-label={`Point ${number}: ${pointText(texts, number) || 'empty'}`}
                onFocus={() => setCurrent(number)}
                onClick={() => setEdited(number)}
              >
                {pointText(texts, number) || '\u00a0'}
              </button>
            )}
          </div>
        ))}
    </div>
  );
});

interface FieldProps extends ChapterRef {
  verse: number;
  number: number;
  text: string;
  onEnd(): void;
}

/** Stores the point where it was begun, also when its verse goes off the screen. */
function PointField({ book, chapter, verse, number, text, onEnd }: FieldProps) {
  const autosave = useAutosave({
    id: useId(),
    delay: SAVE_DELAY_MS,
    save: (typed: string) => void setVersePoint(book, chapter, verse, number, typed),
  });
  return (
    <input
      // biome-ignore lint/a11y/noAutofocus: the click on the row asked for it.
      autoFocus
      defaultValue={text}
      aria-label={`Point ${number}`}
      onChange={({ target }) => autosave.schedule(target.value)}
      onBlur={() => {
        autosave.flush();
        onEnd();
      }}
      onKeyDown={({ key, currentTarget }) => {
        if (key === 'Enter') currentTarget.blur();
      }}
    />
  );
}
