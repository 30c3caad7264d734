import { plural } from '@core/text/plural';
import { type ReactNode, useState } from 'react';
import listStyles from './evidence/Evidence.module.css';

/** A text, how often the word stands in it, and the first places. */
type CountedText = [id: string, count: number, places: string[]];

interface Selection {
  id: string;
  rows: CountedText[];
  title: string;
}

/** Numbers that open the list of the texts behind them, one list at a time. */
export function useSelection() {
  const [selected, setSelected] = useState<Selection | null>(null);

  /** Every number of a selection opens the same list. */
  function count(selection: Selection, text: string, testid: string, more = {}) {
    const isSelected = selected?.id === selection.id;
    return (
      <button
        type="button"
        data-testid={testid}
        aria-pressed={isSelected}
        className={listStyles.count}
        onClick={() => setSelected(isSelected ? null : selection)}
        {...more}
      >
        {text}
      </button>
    );
  }

  return { selected, count, close: () => setSelected(null) };
}

export interface TextsListProps {
  selection: Selection;
  onClose(): void;
}

interface FrameProps extends TextsListProps {
  testid: string;
  /** What one of the texts is called. */
  noun: string;
  children: ReactNode;
}

export function TextsFrame({ selection, testid, noun, onClose, children }: FrameProps) {
  const { rows, title } = selection;
  const total = rows.reduce((sum, [, count]) => sum + count, 0);
  return (
    <div data-testid={testid} data-n={total} className={listStyles.list}>
      <header>
        <b>
          {title} — {plural(rows.length, noun)}
        </b>
        <button type="button" aria-label={`Close the list of ${noun}s`} onClick={onClose}>
          ×
        </button>
      </header>
      {children}
    </div>
  );
}

interface PlacesCountProps {
  testid: string;
  count: number;
  label: string;
  isOpen: boolean;
  onToggle(): void;
}

/** Shows and hides the places of one text. */
export function PlacesCount({ testid, count, label, isOpen, onToggle }: PlacesCountProps) {
  return (
    <button
      type="button"
      data-testid={testid}
      data-n={count}
      aria-pressed={isOpen}
      aria-label={label}
      className={listStyles.count}
      onClick={onToggle}
    >
      {count.toLocaleString()}×
    </button>
  );
}
