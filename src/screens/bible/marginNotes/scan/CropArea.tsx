/*
 * Turns a pointer drag over the page's picture into a box. Pressing drops the former box and tells
 * the parent, moving redraws it, and releasing reports it if it is large enough. The box is in
 * displayed pixels, so the displayed size goes with it for conversion to the picture's own.
 */
import { type PointerEvent, useRef, useState } from 'react';
import type { Box } from './picture';
import styles from './scan.module.css';

/**
 * A box narrower or lower than this is dropped on release, as a mere click would be.
 */
const LEAST_PX = 12;

interface Props {
  src: string;
  onStart(): void;
  onSelect(box: Box, displayed: { width: number; height: number }): void;
}

/** The page's picture, on which the mouse draws a box. */
export function CropArea({ src, onStart, onSelect }: Props) {
  const [box, setBox] = useState<Box>();
  const start = useRef<{ x: number; y: number }>(undefined);

  function pointIn({ currentTarget, clientX, clientY }: PointerEvent) {
    const { left, top, width, height } = currentTarget.getBoundingClientRect();
    // A drag beyond the edge stops at the border, so the box never leaves the picture.
    const within = (value: number, most: number) => Math.min(most, Math.max(0, value));
    return { x: within(clientX - left, width), y: within(clientY - top, height) };
  }

  function onPointerDown(event: PointerEvent): void {
    event.preventDefault();
    event.currentTarget.setPointerCapture(event.pointerId);
    start.current = pointIn(event);
    setBox(undefined);
    onStart();
  }

  function onPointerMove(event: PointerEvent): void {
    const from = start.current;
    // Without a press there is no start, so mere hovering draws nothing.
    if (!from) return;
    const { x, y } = pointIn(event);
    // Works in every direction: from (120, 80) to (40, 200) gives x 40, y 80, w 80, h 120.
    setBox({
      x: Math.min(x, from.x),
      y: Math.min(y, from.y),
      w: Math.abs(x - from.x),
      h: Math.abs(y - from.y),
    });
  }

  function onPointerUp({ currentTarget }: PointerEvent): void {
    start.current = undefined;
    if (box && box.w >= LEAST_PX && box.h >= LEAST_PX)
      onSelect(box, currentTarget.getBoundingClientRect());
    else setBox(undefined);
  }

  return (
    <div
      className={styles.page}
      data-testid="margin-scan-page"
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onPointerUp={onPointerUp}
    >
      <img src={src} alt="The page" draggable={false} />
      {box && <span style={{ left: box.x, top: box.y, width: box.w, height: box.h }} />}
    </div>
  );
}
