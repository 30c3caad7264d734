import { cloneElement, type ReactNode, useLayoutEffect, useReducer, useRef } from 'react';
import { afterPaint } from '@/utils/afterPaint';
import { ReaderContext, useReader } from '../reader';
import styles from './ReadingBody.module.css';

/**
 * Taking away a thousand words takes as long as setting the next chapter. So the last page stays,
 * unseen, until the new one is painted.
 */
export function PageTurn({ name, children }: { name: string; children: ReactNode }) {
  // With the reader that it was drawn for, the last page is not drawn again.
  const page = (
    <div key={name} className={styles.page}>
      <ReaderContext value={useReader()}>{children}</ReaderContext>
    </div>
  );
  const drawn = useRef(page);
  const last = drawn.current.key === name ? undefined : drawn.current;
  const [, removeLast] = useReducer((turns: number) => turns + 1, 0);

  useLayoutEffect(() => {
    const keep = () => {
      drawn.current = page;
    };
    if (!last) return keep();
    return afterPaint(() => {
      keep();
      removeLast();
    });
  });

  return (
    <>
      {page}
      {last && cloneElement(last, { className: styles.turned })}
    </>
  );
}
