/*
 * Turns what a pen, mouse or finger does over the workspace into ink, erasing or scrolling. A
 * press chooses one gesture, moves feed it, and its end hands the result to the history as one
 * change. The gesture and the pointers that are down live in refs, and the stroke in progress is
 * written straight into its path, so no move waits for a render. Points are kept in window
 * coordinates and shifted by the frame only for drawing.
 */
import { type PointerEvent, useEffect, useEffectEvent, useRef, type WheelEvent } from 'react';
import { chapterInk, type PlacedInk } from '@/store/ink';
import type { Box, Point } from '../marks/geometry';
import { setErasing } from './drawingMode';
import { HIGHLIGHTER_OPACITY, InkShape } from './InkShape';
import styles from './ink.module.css';
import { type InkAnchor, inkAnchorAt, scrollerUnder } from './inkAnchor';
import { newInk } from './newInk';
import { smoothInkPath } from './smoothInkPath';
import { type InkPen, sizeOf } from './tools';
import { type InkHistory, NO_VERSE } from './useInkHistory';
import { useInkPaint } from './useInkPaint';

/**
 * What the press has begun. An anchor is found where the gesture starts and stays the same however
 * far the stroke runs; y is the average height at the last scroll step.
 */
type Gesture =
  | { kind: 'draw'; points: Point[]; anchor?: InkAnchor }
  | { kind: 'icon'; at: Point; anchor?: InkAnchor }
  | { kind: 'erase'; removed: PlacedInk[] }
  | { kind: 'scroll'; scroller?: Element; y: number };

/**
 * Least distance between two kept points, as the sum of both directions: a step of 1 and 0.5 is
 * dropped, one of 1 and 1 is kept.
 */
const LEAST_STEP_PX = 1.5;
const TAP_PX = 12;
const ERASER_PX = 9;

interface Props {
  frame: Box;
  pen: InkPen;
  history: InkHistory;
  onPress(): void;
}

/** Takes all that pointers do over the workspace. A move draws without React: it must keep up. */
export function DrawingSurface({ frame, pen, history, onPress }: Props) {
  const gesture = useRef<Gesture>(undefined);
  /** The height of each pointer that is down. */
  const pointers = useRef(new Map<number, number>());
  // Whether the last accepted press was a finger. It tells a second finger, which may join in,
  // from a hand that touches the screen while a pen is at work.
  const isByTouch = useRef(false);
  const stroke = useRef<SVGPathElement>(null);
  const paint = useInkPaint();

  // The cleanup runs on a change of tool and on closing, so the erasing mode never outlasts the
  // eraser.
  useEffect(() => {
    setErasing(pen.tool === 'erase');
    return () => setErasing(false);
  }, [pen.tool]);

  // A screen that closes, or a pane that follows another, must not take the stroke along.
  const finish = useEffectEvent(() => end());
  // With no dependencies the cleanup runs only when the surface goes away. The effect event then
  // calls the latest end, with the pen and history of the last render and not those of the first.
  useEffect(() => () => finish(), []);

  function begin(event: PointerEvent<HTMLDivElement>): void {
    const { clientX: x, clientY: y, pointerId, pointerType } = event;
    const isTouch = pointerType === 'touch';
    // The hand that holds the pen comes to rest on the screen.
    if (isTouch && gesture.current && !isByTouch.current) return;
    isByTouch.current = isTouch;
    // Shapes the eraser has met are already hidden, so its gesture must be recorded before another
    // replaces it. A stroke cut off by a second finger is simply dropped.
    if (gesture.current?.kind === 'erase') end();
    // Keeps the moves and the release coming here even when the pointer leaves the surface.
    event.currentTarget.setPointerCapture(pointerId);
    event.preventDefault();
    onPress();
    // A primary pointer is the first of its kind to go down, so entries still in the map are left
    // over or belong to another kind of pointer. They would distort the count and the average
    // height.
    if (event.isPrimary) pointers.current.clear();
    pointers.current.set(pointerId, y);

    // A second finger always means scrolling; a single one does only if the pen is set so. The
    // empty stroke wipes what the first finger had begun to draw.
    if (isTouch && (pointers.current.size > 1 || pen.fingerScrolls)) {
      drawStroke([]);
      gesture.current = { kind: 'scroll', scroller: scrollerUnder(x, y), y: averageHeight() };
    } else if (pen.tool === 'erase') {
      gesture.current = { kind: 'erase', removed: [] };
      eraseAt(x, y);
    } else if (pen.tool === 'icon')
      gesture.current = { kind: 'icon', at: { x, y }, anchor: inkAnchorAt(x, y) };
    else {
      const points = [{ x, y }];
      gesture.current = { kind: 'draw', points, anchor: inkAnchorAt(x, y) };
      drawStroke(points);
    }
  }

  function move(event: PointerEvent): void {
    const { clientX, clientY, pointerId, nativeEvent } = event;
    const now = gesture.current;
    // Passes over a mouse that merely hovers and a resting hand, whose press was turned away and
    // never entered in the map.
    if (!now || !pointers.current.has(pointerId)) return;
    pointers.current.set(pointerId, clientY);
    if (now.kind === 'erase') eraseAt(clientX, clientY);
    if (now.kind === 'scroll') {
      const y = averageHeight();
      // The text follows the fingers: when their average goes from 300 to 280, it scrolls down by
      // 20. Instant, because a smooth scroll would lag behind the next move.
      now.scroller?.scrollBy({ top: now.y - y, behavior: 'instant' });
      now.y = y;
    }
    if (now.kind === 'draw') {
      // Browsers bundle several moves into one event. The bundled ones are taken so that a fast
      // stroke keeps its curve, and the event itself stands in when the list is empty.
      const coalesced = nativeEvent.getCoalescedEvents();
      for (const { clientX: x, clientY: y } of coalesced.length > 0 ? coalesced : [nativeEvent]) {
        const last = now.points.at(-1);
        if (!last || Math.abs(x - last.x) + Math.abs(y - last.y) > LEAST_STEP_PX)
          now.points.push({ x, y });
      }
      drawStroke(now.points);
    }
  }

  function release({ pointerId, clientX: x, clientY: y }: PointerEvent): void {
    if (!pointers.current.delete(pointerId)) return;
    const now = gesture.current;
    // Lifting one of several fingers shifts the average, so the start is set anew. With fingers at
    // 300 and 400 it is 350; without the lower one it is 300, and the text would jump by 50. An
    // icon is placed only by a tap: a release 12 or more away from the press, both directions
    // added, drops it.
    if (now?.kind === 'scroll' && pointers.current.size > 0) now.y = averageHeight();
    else if (now?.kind === 'icon' && Math.abs(x - now.at.x) + Math.abs(y - now.at.y) >= TAP_PX)
      gesture.current = undefined;
    else end();
  }

  /** Keeps what the gesture has done. */
  function end(): void {
    // The gesture is cleared before its result is stored, so a second call finds nothing and adds
    // nothing twice. A scroll leaves nothing to keep.
    const done = gesture.current;
    gesture.current = undefined;
    if (done?.kind === 'draw') add(done.points, done.anchor);
    if (done?.kind === 'icon') add([done.at], done.anchor);
    if (done?.kind === 'erase' && done.removed.length > 0)
      history.change({ key: done.removed[0]?.key ?? '', added: [], removed: done.removed });
    drawStroke([]);
  }

  // Ink that has no anchor is filed under NO_VERSE.
  function add(points: readonly Point[], anchor?: InkAnchor): void {
    const { key, verse } = anchor ?? NO_VERSE;
    const item = newInk(pen, points, anchor);
    history.change({ key, added: [{ key, verse, item }], removed: [] });
  }

  /** Hides what it meets; the end of the gesture takes it away, as one step. */
  function eraseAt(x: number, y: number): void {
    const now = gesture.current;
    if (now?.kind !== 'erase') return;
    // Feels at the centre and at four points 9 pixels around it, so thin strokes need not be hit
    // exactly.
    for (const [dx, dy] of [
      [0, 0],
      [ERASER_PX, 0],
      [-ERASER_PX, 0],
      [0, ERASER_PX],
      [0, -ERASER_PX],
    ] as const)
      for (const element of document.elementsFromPoint(x + dx, y + dy)) {
        const shape = element.closest<SVGElement>('[data-ink-id]');
        const placed = shape && placedInk(shape, history);
        if (!placed) continue;
        // A hidden shape is no longer found under the pointer, so later probes pass it by and
        // reach what lies beneath.
        shape.style.display = 'none';
        now.removed.push(placed);
      }
  }

  function averageHeight(): number {
    const heights = [...pointers.current.values()];
    return heights.reduce((sum, y) => sum + y, 0) / heights.length;
  }

  // An empty list clears the path. The path starts at the frame's corner: with the frame at 100, a
  // point at 130 is drawn at 30.
  function drawStroke(points: readonly Point[]): void {
    const inFrame = points.map(({ x, y }) => ({ x: x - frame.x, y: y - frame.y }));
    stroke.current?.setAttribute('d', smoothInkPath(inFrame));
  }

  // The surface lies over the text and gets the wheel in its place, so it passes the movement on.
  // During a gesture the wheel is ignored, which keeps the text still beneath the stroke.
  function scroll({ clientX, clientY, deltaY }: WheelEvent): void {
    if (!gesture.current)
      scrollerUnder(clientX, clientY)?.scrollBy({ top: deltaY, behavior: 'instant' });
  }

  return (
    <div
      className={styles.surface}
      style={{ cursor: pen.tool === 'erase' ? 'cell' : 'crosshair' }}
      data-testid="ink-surface"
      onPointerDown={begin}
      onPointerMove={move}
      onPointerUp={release}
      onPointerCancel={release}
      onWheel={scroll}
    >
      <svg className={styles.canvas} aria-hidden="true">
        <g transform={`translate(${-frame.x} ${-frame.y})`}>
          {history.loose.map((item) => (
            <g key={item.id} className="qm-ink-item" data-ink-id={item.id}>
              <InkShape item={item} layout={{ width: 1, words: [] }} color={paint(item.c)} />
            </g>
          ))}
        </g>
        <path
          ref={stroke}
          fill="none"
          stroke={paint(pen.color)}
          strokeWidth={sizeOf(pen)}
          strokeLinecap="round"
          strokeLinejoin="round"
          opacity={pen.tool === 'hl' ? HIGHLIGHTER_OPACITY : undefined}
        />
      </svg>
    </div>
  );
}

/**
 * Finds the stored ink behind a drawn shape by the shape's data attributes. A shape without a key,
 * like those drawn above, is looked up among the loose ones. The result is undefined when the list
 * no longer holds the id, and the eraser then leaves the shape alone.
 */
function placedInk(shape: SVGElement, { loose }: InkHistory): PlacedInk | undefined {
  const { inkId, inkKey: key = '', inkVerse: verse = '' } = shape.dataset;
  const items = key ? chapterInk(key)[verse] : loose;
  const item = items?.find(({ id }) => id === inkId);
  return item && { key, verse, item };
}
