import {
  Children,
  type HTMLAttributes,
  isValidElement,
  type Ref,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import styles from './WindowedList.module.css';

const ROW_PX = 40;
const ROWS_DRAWN = 40;
/** Rows above those in view, for the arrow keys to go on to. */
const ROWS_ABOVE = 15;

type Props = HTMLAttributes<HTMLUListElement> & { ref?: Ref<HTMLUListElement> };

/** The list of a choice field with thousands of options: only those near the view are drawn. */
export function WindowedList({ children, ref, onScroll, ...list }: Props) {
  const rows = Children.toArray(children);
  const chosen = rows.findIndex((row) => isValidElement(row) && isChosen(row.props));
  const [top, setTop] = useState(Math.max(0, chosen - 2));
  const first = Math.max(0, Math.min(top - ROWS_ABOVE, rows.length - ROWS_DRAWN));
  const below = Math.max(0, rows.length - first - ROWS_DRAWN);

  const start = useRef(top);
  const head = useRef<HTMLLIElement>(null);
  useLayoutEffect(() => {
    const box = head.current?.parentElement;
    if (box) box.scrollTop = start.current * ROW_PX;
  }, []);

  return (
    <ul
      {...list}
      ref={ref}
      className={`${list.className} ${styles.list}`}
      onScroll={(event) => {
        onScroll?.(event);
        // In steps, so that most scrolling draws nothing.
        const row = Math.floor(event.currentTarget.scrollTop / ROW_PX);
        if (Math.abs(row - top) > ROWS_ABOVE / 3) setTop(row);
      }}
    >
      <li ref={head} role="presentation" style={{ height: first * ROW_PX }} />
      {rows.slice(first, first + ROWS_DRAWN)}
      <li role="presentation" style={{ height: below * ROW_PX }} />
    </ul>
  );
}

function isChosen(props: unknown): boolean {
  return (props as HTMLAttributes<HTMLElement>)['aria-selected'] === true;
}
