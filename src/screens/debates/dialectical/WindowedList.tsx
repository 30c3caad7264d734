import { Children, type HTMLAttributes, isValidElement, type Ref, useState } from 'react';

export const ROW_PX = 40;
const ROWS_DRAWN = 100;
/** Rows above those in view, for the arrow keys to go on to. */
const ROWS_ABOVE = 40;

type Props = HTMLAttributes<HTMLUListElement> & { ref?: Ref<HTMLUListElement> };

/** The list of a choice field with thousands of options: only those near the view are drawn. */
export function WindowedList({ children, onScroll, ...list }: Props) {
  const rows = Children.toArray(children);
  // The field scrolls to the chosen row by itself, if it is there.
  const [top, setTop] = useState(() => Math.max(0, rows.findIndex(isChosen)));
  const first = Math.max(0, Math.min(top - ROWS_ABOVE, rows.length - ROWS_DRAWN));
  const below = Math.max(0, rows.length - first - ROWS_DRAWN);

  return (
    <ul
      {...list}
      onScroll={(event) => {
        onScroll?.(event);
        const row = Math.floor(event.currentTarget.scrollTop / ROW_PX);
        // In steps, so that most scrolling draws nothing.
        if (Math.abs(row - top) > ROWS_ABOVE / 4) setTop(row);
      }}
    >
      <li role="presentation" style={{ height: first * ROW_PX }} />
      {rows.slice(first, first + ROWS_DRAWN)}
      <li role="presentation" style={{ height: below * ROW_PX }} />
    </ul>
  );
}

function isChosen(row: unknown): boolean {
  return isValidElement<HTMLAttributes<HTMLElement>>(row) && row.props['aria-selected'] === true;
}
