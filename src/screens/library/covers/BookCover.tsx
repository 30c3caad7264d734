/*
 * Draws a book's cover on a canvas once the canvas is near the view. The width and height given
 * are those of the design; the real pixel size is worked out when drawing starts.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { useEffect, useRef } from 'react';
import { whenNear } from '@/utils/whenNear';
import { COVER_STYLES, coverStyleFor } from './coverStyles';
import { drawBookCover } from './drawBookCover';

interface Props {
  book?: CatalogBook | null;
  /** Of the design. The canvas gets as many pixels as the screen shows of it, and so stays sharp. */
  width?: number;
  height?: number;
  className?: string;
  onClick?(): void;
}

export function BookCover({ book, width = 200, height = 300, className, onClick }: Props) {
  const ref = useRef<HTMLCanvasElement>(null);

  useEffect(() => {
    const canvas = ref.current;
    if (!canvas || !book) return;
    // What whenNear returns becomes the effect's cleanup.
    return whenNear(canvas, () => {
      const shown = (canvas.clientWidth * devicePixelRatio) / width;
      // Rounded up to the next half, and at least 1. A cover 130 wide on a screen of ratio 2 gives
      // 1.3, so 1.5, and a canvas of 300 by 450.
      const scale = Math.max(1, Math.ceil(2 * shown) / 2);
      // Setting the size clears a canvas, so it must come before the drawing.
      Object.assign(canvas, { width: width * scale, height: height * scale });
      canvas.dataset.coverFit = JSON.stringify(drawBookCover(canvas, book, scale));
    });
  }, [book, width, height]);

  const background = book ? COVER_STYLES[coverStyleFor(book)].background[1] : undefined;
  const cursor = onClick && 'pointer';
  const style = { background, cursor, width: className ? undefined : width };
  return (
    <canvas
      ref={ref}
      width={width}
      height={height}
      className={className}
      style={style}
      onClick={onClick}
    />
  );
}
