/*
 * Supplies the layouts a chart can begin with, each as a label and a function that builds its
 * boxes and strokes. Positions and widths are on the sheet's scale of 0 to 100, across and down.
 * The small helpers turn a place or two points into an item or a stroke, and repeated rows and
 * steps are computed from their index. Strokes are not tied to boxes: their coordinates repeat the
 * arithmetic of the boxes, so whoever moves a box must move its strokes too.
 */
import type { ChartSheetItem, ChartStroke } from '@/shared/documents/writing/document';
import type { Point } from '../drawing/useDrawing';
import { type BoxKind, newBox, newMark } from './chartItems';

/** Boxes and marks to begin a chart with. */
export interface ChartLayout {
  items: ChartSheetItem[];
  strokes: ChartStroke[];
}

/**
 * The left edge, the top edge and the width; a height is not given here.
 */
type Place = [x: number, y: number, w: number];

/**
 * Serves as row numbers and also as the four gaps between five steps.
 */
const FOUR = [0, 1, 2, 3];
const FIVE = [...FOUR, 4];

const LAVENDER = '#F3E5F5';
const CREAM = '#FFF8E1';

const STEPS_OF_SALVATION = [
  ['Hear', 'Rom. 10:17'],
  ['Believe', 'Heb. 11:6'],
  ['Repent', 'Acts 17:30'],
  ['Confess', 'Rom. 10:10'],
  ['Be Baptized', 'Acts 2:38'],
] as const;

/**
 * What is compared, then its text for the left column and for the right one.
 */
const COVENANTS = [
  ['Mediator', 'Moses', 'Christ'],
  ['Sacrifice', 'Animals', 'Christ Himself'],
  ['Law written on', 'Stone', 'Hearts'],
  ['Duration', 'Until the Seed came', 'Forever'],
] as const;

/** Most boxes of a chart are centred. */
function box(kind: BoxKind, place: Place, html: string, more?: Partial<ChartSheetItem>) {
  // What the caller adds is spread last, so it wins over the centring, as the left-aligned title
  // of "Steps" needs.
  const [x, y, w] = place;
  return newBox(kind, [x, y], { w, html, align: 'center', ...more });
}

const arrow = (from: Point, to: Point, more?: Partial<ChartStroke>) =>
  newMark('arrow', [from, to], more);
const line = (from: Point, to: Point) => newMark('line', [from, to]);

/**
 * Each call of make builds new arrays, so one chart's layout is not shared with the next.
 */
export const READY_MADE_CHARTS: { label: string; make(): ChartLayout }[] = [
  {
    label: 'Three-Point Sermon',
    // Boxes 28 wide at 3, 36 and 69 have their middles at 17, 50 and 83, where the arrows end, one
    // unit above the boxes' top at 32.
    make: () => ({
      items: [
        box('heading', [25, 3, 50], 'SERMON TITLE'),
        box('scripture', [30, 14, 40], 'Text: Book 1:1', { size: 18 }),
        box('point', [3, 32, 28], 'I. First Point'),
        box('point', [36, 32, 28], 'II. Second Point'),
        box('point', [69, 32, 28], 'III. Third Point'),
        ...[3, 36, 69].map((x) => box('scripture', [x, 48, 28], 'Proof text', { size: 16 })),
        box('point', [25, 80, 50], 'Conclusion and Invitation', { border: true }),
      ],
      strokes: [17, 50, 83].map((x) => arrow([50, 22], [x, 31])),
    }),
  },
  {
    label: 'Plan of Salvation',
    make: () => ({
      items: [
        box('heading', [20, 3, 60], "GOD'S PLAN OF SALVATION"),
        ...STEPS_OF_SALVATION.flatMap(([step, verse], i) => {
          // The steps climb to the right: the first stands at 3, 74 and the fifth at 81, 22, where
          // its width of 17 ends at 98.
          const [x, y] = [3 + 19.5 * i, 74 - 13 * i];
          return [
            box('point', [x, y, 17], step, { border: true, bg: LAVENDER }),
            box('scripture', [x, y + 9, 17], verse, { size: 14 }),
          ];
        }),
      ],
      strokes: FOUR.map((i) => {
        // Must stay the same formula as for the boxes. The first arrow runs from 20.5, 77 to 22.5,
        // 67, which is the left edge of the second box, 6 below its top at 61.
        const [x, y] = [3 + 19.5 * i, 74 - 13 * i];
        return arrow([x + 17.5, y + 3], [x + 19.5, y - 7], { color: '#4B0082' });
      }),
    }),
  },
  {
    label: 'The Two Covenants',
    // The columns span 8 to 44 and 56 to 92, so the line at 50 runs midway between them; the rows
    // begin at 33, 47, 61 and 75.
    make: () => ({
      items: [
        box('heading', [20, 3, 60], 'THE TWO COVENANTS'),
        box('scripture', [30, 12, 40], 'Hebrews 8:6-13', { size: 16 }),
        box('point', [8, 22, 36], 'OLD COVENANT'),
        box('point', [56, 22, 36], 'NEW COVENANT'),
        ...COVENANTS.flatMap(([name, old, better], row) => [
          box('text', [8, 33 + 14 * row, 36], `<b>${name}:</b> ${old}`),
          box('text', [56, 33 + 14 * row, 36], `<b>${name}:</b> ${better}`),
        ]),
      ],
      strokes: [line([50, 21], [50, 92])],
    }),
  },
  {
    label: 'Contrast (Two Columns)',
    make: () => ({
      items: [
        box('heading', [20, 3, 60], 'TITLE'),
        box('point', [8, 16, 36], 'Column A'),
        box('point', [56, 16, 36], 'Column B'),
        ...FOUR.flatMap((row) => [8, 56].map((x) => box('text', [x, 30 + 15 * row, 36], 'Point'))),
      ],
      strokes: [line([50, 15], [50, 92])],
    }),
  },
  {
    label: 'Steps',
    make: () => ({
      items: [
        box('heading', [3, 3, 50], 'TITLE', { align: 'left' }),
        ...FIVE.map((i) =>
          box('point', [3 + 19.5 * i, 78 - 14 * i, 17], `Step ${i + 1}`, { border: true }),
        ),
      ],
      strokes: FOUR.map((i) => {
        // Again the formula of the boxes: the first arrow ends at 22.5, 70, on the left edge of
        // the second box, whose top is at 64.
        const [x, y] = [3 + 19.5 * i, 78 - 14 * i];
        return arrow([x + 17.5, y + 3], [x + 19.5, y - 8]);
      }),
    }),
  },
  {
    label: 'Timeline',
    make: () => {
      // Middles of the events. A box 18 wide begins 9 before its tick, so the first spans 1 to 19
      // and the last 81 to 99, with 2 between neighbours.
      const ticks = [10, 30, 50, 70, 90];
      return {
        items: [
          box('heading', [20, 3, 60], 'TIMELINE'),
          ...ticks.flatMap((tick, i) => [
            box('point', [tick - 9, 38, 18], `Event ${i + 1}`),
            box('text', [tick - 9, 62, 18], 'Date'),
          ]),
        ],
        strokes: [
          arrow([4, 55], [97, 55], { width: 6 }),
          ...ticks.map((tick) => line([tick, 51], [tick, 59])),
        ],
      };
    },
  },
  {
    label: 'Central Truth',
    // The arrows mirror each other about the middle at 50: 36 pairs with 64, and 22 with 78.
    make: () => ({
      items: [
        box('heading', [35, 42, 30], 'CENTRAL TRUTH', { border: true, bg: CREAM }),
        ...[8, 80].flatMap((y) => [4, 66].map((x) => box('point', [x, y, 30], 'Point'))),
      ],
      strokes: [
        arrow([36, 45], [22, 18]),
        arrow([64, 45], [78, 18]),
        arrow([36, 58], [22, 78]),
        arrow([64, 58], [78, 78]),
      ],
    }),
  },
];
