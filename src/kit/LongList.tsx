import { type ReactNode, useEffect, useRef, useState } from 'react';
import { whenNear } from '@/utils/whenNear';

interface Props<Item> {
  items: readonly Item[];
  /** In pixels, as long as a row is not drawn. */
  rowHeight: number;
  /** Of each block of rows. */
  className?: string;
  children: (item: Item, index: number) => ReactNode;
}

const BLOCK = 60;

/** Rows by the thousand, which are drawn as they come into view. */
export function LongList<Item>({ items, rowHeight, className, children }: Props<Item>) {
  const starts = Array.from({ length: Math.ceil(items.length / BLOCK) }, (_, at) => at * BLOCK);
  return starts.map((start) => {
    const rows = items.slice(start, start + BLOCK);
    return (
      <Block key={start} isFirst={start === 0} height={rows.length * rowHeight} {...{ className }}>
        {() => rows.map((item, at) => children(item, start + at))}
      </Block>
    );
  });
}

interface BlockProps {
  isFirst: boolean;
  height: number;
  className?: string;
  children: () => ReactNode;
}

function Block({ isFirst, height, className, children }: BlockProps) {
  const [isDrawn, setDrawn] = useState(isFirst);
  const block = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!isDrawn && block.current) return whenNear(block.current, () => setDrawn(true));
  }, [isDrawn]);

  return isDrawn ? (
    <div className={className}>{children()}</div>
  ) : (
    <div ref={block} style={{ height }} />
  );
}
