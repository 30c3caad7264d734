/*
 * Takes the pointer while a drawing tool is chosen, shows the stroke as it grows and hands on a
 * finished mark with an id.
 */
import type { ChartStroke } from '@/shared/documents/writing/document';
import { useDrawing } from '../drawing/useDrawing';
import { ChartMark } from './ChartMark';
import styles from './ChartSheet.module.css';
import type { Pen } from './ChartTools';
import { isMark, newMark } from './chartItems';

/** Over the boxes, which then can't be touched. */
export function DrawingLayer({ pen, onDrawn }: { pen: Pen; onDrawn(mark: ChartStroke): void }) {
  const { color, width } = pen;
  // ChartSheet doesn't render this layer while selecting; the fallback only narrows the type.
  const tool = pen.tool === 'select' ? 'pen' : pen.tool;
  const { points, handlers } = useDrawing(tool === 'pen', (drawn) => {
    // From [10, 10] to [10.5, 10.5] a line is about 0.71 long, under the least 0.8, and is
    // dropped.
    if (isMark(tool, drawn)) onDrawn(newMark(tool, drawn, { color, width }));
  });
  return (
    <svg
      viewBox="0 0 100 100"
      preserveAspectRatio="none"
      className={`${styles.marks} ${styles.drawing}`}
      {...handlers}
    >
      <title>Draw here</title>
      {points.length > 0 && <ChartMark mark={{ tool, pts: points, color, width }} />}
    </svg>
  );
}
