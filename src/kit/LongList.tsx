import { marks } from '@contract/marks';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { whenNear } from '@/utils/whenNear';

interface Props<Item> {
  items: readonly Item[];
  /** In pixels, as long as a row is not drawn. */
  rowHeight: number;
  /** Of each block of rows. */
  className?: string;
  /** Small for rows that take long to draw. */
  blockSize?: number;
  /** The place of a row that is drawn at once, to be brought into view. */
  shownIndex?: number;
  children: (item: Item, index: number) => ReactNode;
}

/** Fills whole lines, however many rows stand side by side. */
const BLOCK = 60;
/** In pixels. */
const HIGHEST_WINDOW = 2000;
/** Only a section that is near is divided into its blocks: the browser watches few elements. */
const SECTION = 600;

/** Rows by the thousand, which are drawn as they come into view. */
export function LongList<Item>(props: Props<Item>) {
  const { items, rowHeight, className, blockSize = BLOCK, shownIndex = 0, children } = props;
  const draw = ([start, end]: Range) => (
    <div className={className} {...{ [marks.matches]: '' }}>
      {items.slice(start, end).map((item, at) => children(item, start + at))}
    </div>
  );
  const drawNear = (range: Range, content: () => ReactNode) => (
    <WhenNear
      key={range[0]}
      height={(range[1] - range[0]) * rowHeight}
      isNearAtFirst={range[0] <= shownIndex && shownIndex < range[1]}
    >
      {content}
    </WhenNear>
  );
  const blocksInView = Math.ceil(HIGHEST_WINDOW / (blockSize * rowHeight));
  const first: Range = [0, Math.min(BLOCK, blocksInView * blockSize, items.length)];
  return (
    <>
      {items.length > 0 && draw(first)}
      {divide([first[1], items.length], SECTION).map((section) =>
        drawNear(section, () =>
          divide(section, blockSize).map((block) => drawNear(block, () => draw(block))),
        ),
      )}
    </>
  );
}

type Range = [start: number, end: number];

function divide([start, end]: Range, size: number): Range[] {
  return Array.from({ length: Math.ceil((end - start) / size) }, (_, at) => {
    const from = start + at * size;
    return [from, Math.min(from + size, end)];
  });
}

interface WhenNearProps {
  height: number;
  isNearAtFirst: boolean;
  children: () => ReactNode;
}

function WhenNear({ height, isNearAtFirst, children }: WhenNearProps) {
  const [isNear, setNear] = useState(isNearAtFirst);
  const space = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // Drawn at once, so that what it takes counts: no more are drawn in one go than fit a frame.
    const draw = () => flushSync(() => setNear(true));
    if (!isNear && space.current) return whenNear(space.current, draw);
  }, [isNear]);
  return isNear ? children() : <div ref={space} style={{ height }} />;
}
