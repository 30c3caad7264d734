/*
 * Draws ink marks in an SVG and lets the user add to them with a pen, line, arrow or box. The
 * parent owns the marks: a finished drawing, an undo or a clear goes up through onChange as a
 * whole new list and comes back as strokes. Points are percentages of the surface, so marks keep
 * their place when it is resized; useSize measures it and InkMark turns them into pixels. The
 * unfinished drawing comes from useDrawing and is drawn last, over the rest.
 */
import ArrowIcon from '@mui/icons-material/ArrowRightAlt';
import BoxIcon from '@mui/icons-material/CropLandscape';
import PenIcon from '@mui/icons-material/Gesture';
import LineIcon from '@mui/icons-material/HorizontalRule';
import SelectIcon from '@mui/icons-material/NearMe';
import { Button } from '@mui/material';
import { useLayoutEffect, useRef, useState } from 'react';
import type { InkStroke } from '@/shared/documents/writing/document';
import { type Point, useDrawing } from '../drawing/useDrawing';
import { Swatches } from '../toolbar/Swatches';
import { Tool } from '../toolbar/Tool';
import styles from './InkOverlay.module.css';

/**
 * 'none' is for the toolbar alone; no stroke is stored with it.
 */
type InkTool = 'none' | InkStroke['kind'];

const TOOLS = [
  { tool: 'none', label: 'Select', icon: <SelectIcon /> },
  { tool: 'pen', label: 'Pen', icon: <PenIcon /> },
  { tool: 'line', label: 'Line', icon: <LineIcon /> },
  { tool: 'arrow', label: 'Arrow', icon: <ArrowIcon /> },
  { tool: 'box', label: 'Box', icon: <BoxIcon /> },
] as const;
const COLOURS = ['#111111', '#C62828', '#1565C0', '#1B7F4B', '#B26B00', '#4B0082'];
/**
 * In pixels, unlike the points, so a line stays as thick when the surface grows.
 */
const WIDTHS = [2, 4, 7];
/**
 * In percent of the surface: on one 800 pixels wide, 0.4 is 3.2 pixels.
 */
const SHORTEST = 0.4;

interface Props {
  strokes: InkStroke[];
  onChange(strokes: InkStroke[]): void;
}

/** Ink over the text that it is laid on; its parent must be positioned. */
export function InkOverlay({ strokes, onChange }: Props) {
  const [tool, setTool] = useState<InkTool>('none');
  const [color, setColor] = useState(COLOURS[0] as string);
  const [width, setWidth] = useState(2);
  const surface = useRef<SVGSVGElement>(null);
  const size = useSize(surface);
  // With Select on, the SVG gets no handlers, so the pen here only gives the hook a kind to work
  // with.
  const kind = tool === 'none' ? 'pen' : tool;
  const { points, handlers } = useDrawing(kind === 'pen', (drawn) => {
    if (isLongEnough(drawn)) onChange([...strokes, { kind, color, width, points: drawn }]);
  });

  return (
    <>
      <div role="toolbar" aria-label="Ink" className={styles.tools}>
        {TOOLS.map((it) => (
          <Tool
            key={it.tool}
            label={it.label}
            icon={it.icon}
            isOn={it.tool === tool}
            onClick={() => setTool(it.tool)}
          />
        ))}
        <Swatches label="Ink colour" colours={COLOURS} chosen={color} onChoose={setColor} />
        {WIDTHS.map((pixels) => (
          <button
            key={pixels}
            type="button"
            aria-label={`Width ${pixels}`}
            aria-pressed={pixels === width}
            onClick={() => setWidth(pixels)}
          >
            <span style={{ height: pixels }} />
          </button>
        ))}
        <Button size="small" onClick={() => onChange(strokes.slice(0, -1))}>
          Undo last mark
        </Button>
        <Button size="small" onClick={() => onChange([])}>
          Clear all marks
        </Button>
      </div>
      <svg
        ref={surface}
        className={styles.surface}
        data-drawing={tool !== 'none'}
        {...(tool === 'none' ? {} : handlers)}
      >
        <title>Ink</title>
        {strokes.map((stroke, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: strokes only come and go at the end.
          <InkMark key={i} stroke={stroke} size={size} />
        ))}
        {points.length > 0 && <InkMark stroke={{ kind, color, width, points }} size={size} />}
      </svg>
    </>
  );
}

/**
 * Needs at least one point. A single one is its own first and last, so it leaves no mark; two must
 * differ by more than SHORTEST in x or in y, and three or more count however close they are.
 */
function isLongEnough(points: Point[]): boolean {
  const [[x1, y1], [x2, y2]] = [points[0] as Point, points.at(-1) as Point];
  return points.length > 2 || Math.abs(x2 - x1) > SHORTEST || Math.abs(y2 - y1) > SHORTEST;
}

function InkMark({ stroke, size }: { stroke: InkStroke; size: Point }) {
  const { kind, color = '#111', width = 2 } = stroke;
  const points = stroke.points.map((point) => toPixels(point, size));
  const [x1, y1] = points[0] ?? [0, 0];
  const [x2, y2] = points.at(-1) ?? [0, 0];
  const line = {
    fill: 'none',
    stroke: color,
    strokeWidth: width,
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
  } as const;
  if (kind === 'pen') return <polyline points={points.join(' ')} {...line} />;
  // A box may be dragged in any direction, but SVG takes no negative size: from 80,60 to 20,10 it
  // starts at 20,10 and is 60 by 50.
  if (kind === 'box')
    return (
      <rect
        x={Math.min(x1, x2)}
        y={Math.min(y1, y2)}
        width={Math.abs(x2 - x1)}
        height={Math.abs(y2 - y1)}
        {...line}
      />
    );
  return (
    <>
      <line x1={x1} y1={y1} x2={x2} y2={y2} {...line} />
      {kind === 'arrow' && (
        <polygon points={arrowHead([x1, y1], [x2, y2], 11 + 2 * width).join(' ')} fill={color} />
      )}
    </>
  );
}

/**
 * From percent to pixels, to one decimal: 12.34 on a width of 800 gives 987.2, rounded to 987, so
 * 98.7.
 */
function toPixels([x, y]: Point, [width, height]: Point): Point {
  return [Math.round((x * width) / 10) / 10, Math.round((y * height) / 10) / 10];
}

/**
 * The tip and two corners, each 0.4 radians off the line as seen from the tip. An arrow that runs
 * right to 100,50 with a length of 15 has its corners near 86.2,55.8 and 86.2,44.2.
 */
function arrowHead([x1, y1]: Point, [x2, y2]: Point, length: number): Point[] {
  const angle = Math.atan2(y2 - y1, x2 - x1);
  const corner = (turn: number): Point => [
    x2 - length * Math.cos(angle + turn),
    y2 - length * Math.sin(angle + turn),
  ];
  return [[x2, y2], corner(-0.4), corner(0.4)];
}

/**
 * The first drawing uses 800 by 600, until the observer reports the real size. The ref object
 * stays the same, so one observer serves until the component goes.
 */
function useSize(element: { current: Element | null }): Point {
  const [size, setSize] = useState<Point>([800, 600]);
  useLayoutEffect(() => {
    if (!element.current) return;
    const observer = new ResizeObserver(([entry]) => {
      const { width = 0, height = 0 } = entry?.contentRect ?? {};
      // A hidden surface measures zero, which would draw all marks into one corner, so the last
      // real size stays.
      if (width && height) setSize([width, height]);
    });
    observer.observe(element.current);
    return () => observer.disconnect();
  }, [element]);
  return size;
}
