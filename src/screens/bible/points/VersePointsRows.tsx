import type { ChapterRef } from '@core/bible/chapters';
import {
  type KeyboardEvent,
  type MouseEvent,
  memo,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { TEXT_OF } from '@/kit/textUndo';
import { scrollerOf, scrollQuietly } from '@/kit/userScroll';
import type { VerseText } from '@/scripture/bibleService';
import { useTrashIfLost } from '@/shared/editor/notes/useTrashIfLost';
import { POINTS_A_VERSE, type PointsOfVerse, pointText, setVersePoint } from '@/store/versePoints';
import { closestElement } from '@/utils/closestElement';
import { useAutosave } from '@/utils/useAutosave';
import { useReader } from '../reader';
import styles from './points.module.css';

const NUMBERS = Array.from({ length: POINTS_A_VERSE }, (_, at) => at + 1);
const STEPS: Record<string, number> = {
  ArrowUp: -1,
  ArrowDown: 1,
  ArrowLeft: -POINTS_A_VERSE / 2,
  ArrowRight: POINTS_A_VERSE / 2,
};

/** Under every verse while the layer is on, else under the one whose points were asked for. */
export function PointsBelowVerse({ verse: { num } }: { verse: VerseText }) {
  const { layers, points } = useReader();
  if (layers.points) return <VersePointsRows verse={num} />;
  return points.openVerse === num ? <AskedPoints verse={num} /> : null;
}

/** Below a verse at the pane's edge, they would come unseen. */
function AskedPoints({ verse }: { verse: number }) {
  const rows = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const pane = scrollerOf(rows.current);
    if (!pane || !rows.current) return;
    const [end, edge] = [rows.current, pane].map((it) => it.getBoundingClientRect().bottom);
    if (end && edge && end > edge) scrollQuietly(pane, end - edge);
  }, []);
  return (
    <div ref={rows}>
      <VersePointsRows verse={verse} />
    </div>
  );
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

/** A long chapter has thousands of rows, so each is one element, and their list does the listening. */
const Rows = memo(function Rows({ texts, ...place }: RowsProps) {
  const list = useRef<HTMLDivElement>(null);
  const [edited, setEdited] = useState<number>();

  const focusRow = (number: number) =>
    list.current?.querySelector<HTMLElement>(`button[data-point="${number}"]`)?.focus();

  function onKeyDown(event: KeyboardEvent): void {
    const step = STEPS[event.key];
    if (!step || edited) return;
    event.preventDefault();
    focusRow(pointAt(event) + step);
  }

  return (
    // biome-ignore lint/a11y: the rows are buttons, and the keyboard reaches them.
    <div
      ref={list}
      className={styles.points}
      data-testid="verse-points"
      onClick={(event) => pointAt(event) && setEdited(pointAt(event))}
      onKeyDown={onKeyDown}
    >
      {NUMBERS.map((number) =>
        number === edited ? (
          <PointField
            key={number}
            {...place}
            number={number}
            text={pointText(texts, number)}
            onEnd={() => setEdited(undefined)}
            onEnter={(text) => {
              if (text && number < POINTS_A_VERSE) setEdited(number + 1);
              else setTimeout(focusRow, 0, number);
            }}
          />
        ) : (
          // One stop for the Tab key; the arrows lead on from there.
          <button key={number} type="button" data-point={number} tabIndex={number === 1 ? 0 : -1}>
            {pointText(texts, number)}
          </button>
        ),
      )}
    </div>
  );
});

function pointAt({ target }: MouseEvent | KeyboardEvent): number {
  return Number(closestElement(target)?.closest<HTMLElement>('button')?.dataset.point ?? 0);
}

interface FieldProps extends ChapterRef {
  verse: number;
  number: number;
  text: string;
  onEnd(): void;
  onEnter(text: string): void;
}

/** Stores the point where it was begun, also when its verse goes off the screen. */
function PointField({ book, chapter, verse, number, text, onEnd, onEnter }: FieldProps) {
  const known = useRef(text);
  const trashIfLost = useTrashIfLost(`Point ${number}, ${book} ${chapter}:${verse}`, text);
  const autosave = useAutosave({
    id: useId(),
    save(typed: string) {
      setVersePoint(book, chapter, verse, number, typed, known.current);
      known.current = typed;
    },
  });

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>): void {
    const { key, shiftKey, currentTarget } = event;
    // Tab leads from field to field, and out of the list from one that stays empty.
    const isTab = key === 'Tab' && !shiftKey && currentTarget.value && number < POINTS_A_VERSE;
    if (key !== 'Enter' && !isTab) return;
    if (isTab) event.preventDefault();
    currentTarget.blur();
    onEnter(currentTarget.value);
  }

  return (
    <label data-point={number}>
      <input
        // biome-ignore lint/a11y/noAutofocus: the click on the row asked for it.
        autoFocus
        defaultValue={text}
        aria-label={`Point ${number}`}
        {...{ [TEXT_OF]: `${book} ${chapter}:${verse} point ${number}` }}
        onChange={({ target }) => {
          autosave.schedule(target.value);
          trashIfLost(target.value);
        }}
        onBlur={() => {
          autosave.flush();
          onEnd();
        }}
        onKeyDown={onKeyDown}
      />
    </label>
  );
}
