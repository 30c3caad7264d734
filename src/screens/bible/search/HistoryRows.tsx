/*
 * Adds the earlier lookups to a menu: a row that switches between the newest one and the chapter,
 * a row for each entry, and one that clears them all with an undo. The entries sit in a nested
 * group that the menu's own key handling does not enter. So `enterRows` passes the focus from the
 * group to a row, and `moveInRows` carries it along the rows and out again at either end.
 */
import { COLORS } from '@contract/colors';
import { plural } from '@core/text/plural';
import type { FocusEvent, KeyboardEvent } from 'react';
import { withUndo } from '@/kit/withUndo';
import { refHeading } from '@/scripture/verseRef';
import { useStored } from '@/store/storedValue';
import { CheckRow, Row } from '../header/menuRows';
import { useReader } from '../reader';
import styles from './HistoryRows.module.css';
import { searchHistory, type VerseSearchHistoryEntry } from './history';

/** The rows of the study-tools menu that bring back passages looked up before. */
export function HistoryRows({ close }: { close(): void }) {
  const { reference, search } = useReader();
  const entries = useStored(searchHistory);
  const [newest] = entries;
  // With no history there is nothing to reopen or clear, so the menu gets no rows at all.
  if (!newest) return null;
  const isShown = search.panel?.kind === 'passages';

  function reopen(entry: VerseSearchHistoryEntry): void {
    close();
    search.reopen(entry);
  }

  function leave(): void {
    close();
    search.close();
  }

  return (
    <>
      <CheckRow
        checked={isShown}
        data-testid="bible-verses"
        onClick={() => (isShown ? leave() : reopen(newest))}
      >
        {isShown ? `Back to ${refHeading(reference)}` : `Verses (${entries.length})`}
      </CheckRow>
      {/* biome-ignore lint/a11y/useSemanticElements: a menu has no place for a fieldset. */}
      <li
        role="group"
        aria-label="Passages looked up before"
        className={styles.history}
        data-testid="bible-verse-history"
        tabIndex={-1}
        onFocus={enterRows}
        onKeyDown={moveInRows}
      >
        {entries.map((entry) => (
          <Row key={entry.query} component="div" onClick={() => reopen(entry)}>
            {entry.query} <small>{plural(entry.results.length, 'passage')}</small>
          </Row>
        ))}
      </li>
      <Row
        style={{ color: COLORS.red }}
        onClick={() => withUndo('History cleared', searchHistory.remove)}
      >
        Clear history
      </Row>
    </>
  );
}

/** The menu's arrow keys know only its own rows, and bring the focus to the list of these. */
function enterRows({ target, currentTarget: list, relatedTarget }: FocusEvent<HTMLElement>): void {
  // Focus events bubble in React, so this also runs when a row gets the focus. Without the check,
  // every move would be thrown back to the first or last row.
  if (target !== list) return;
  const isFromBelow = relatedTarget === list.nextElementSibling;
  focusOn(isFromBelow ? list.lastElementChild : list.firstElementChild);
}

function moveInRows(event: KeyboardEvent<HTMLElement>): void {
  const { key, currentTarget: list } = event;
  // The focused row, whereas `currentTarget` is the whole group.
  const row = document.activeElement;
  if (key !== 'ArrowDown' && key !== 'ArrowUp') return;
  event.preventDefault();
  // Otherwise the menu would act on the same key and move the focus a second time.
  event.stopPropagation();
  // With three entries, the arrow down on the third finds no next row and goes on to "Clear
  // history"; the arrow up on the first goes to the row above the group.
  if (key === 'ArrowDown') focusOn(row?.nextElementSibling ?? list.nextElementSibling);
  else focusOn(row?.previousElementSibling ?? list.previousElementSibling);
}

function focusOn(element: Element | null): void {
  if (element instanceof HTMLElement) element.focus();
}
