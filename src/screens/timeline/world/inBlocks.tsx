import type { CSSProperties, ReactNode } from 'react';
import styles from './inBlocks.module.css';

const BLOCK_SIZE = 20;

/** Rows by the thousand, of which the browser lays out only the blocks that are near the view. */
export function inBlocks<Item>(items: Item[], draw: (item: Item) => ReactNode): ReactNode {
  return Array.from({ length: Math.ceil(items.length / BLOCK_SIZE) }, (_, at) => {
    const block = items.slice(at * BLOCK_SIZE, (at + 1) * BLOCK_SIZE);
    return (
      <div
        // biome-ignore lint/suspicious/noArrayIndexKey: a block is its position.
        key={at}
        data-block-group=""
        className={styles.block}
        style={{ '--rows': block.length } as CSSProperties}
      >
        {block.map(draw)}
      </div>
    );
  });
}
