import type { StudySheet } from '@contract/studySheet';

/** x in per cent of the canvas, y in pixels. */
export interface Place {
  x: number;
  y: number;
}

export interface Box {
  /** Of the middle. */
  x: number;
  y: number;
  width: number;
  height: number;
}

export const CARD_WIDTH = 28;
const COLUMNS = 3;
const ROW_STEP = 220;
const LEAST_HEIGHT = 420;

/** Items that were never moved stand in three columns, in the order of the sheet. */
export function placeOf({ items, layout }: StudySheet, index: number): Place {
  const stored = layout[items[index]?.id ?? ''];
  const row = Math.floor(index / COLUMNS);
  return stored ?? { x: 2 + (index % COLUMNS) * 34, y: 16 + row * ROW_STEP };
}

export function canvasHeight({ items, layout }: StudySheet, dragged: Place | null): number {
  const rows = Math.max(1, Math.ceil(items.length / COLUMNS));
  const placed = items.map(({ id }) => (layout[id]?.y ?? 0) + ROW_STEP);
  const draggedTo = (dragged?.y ?? 0) + ROW_STEP;
  return Math.max(LEAST_HEIGHT, rows * ROW_STEP + 40, draggedTo, ...placed);
}

/** So that the whole card stays on the canvas. */
export function withinCanvas({ x, y }: Place): Place {
  return { x: Math.min(Math.max(x, 0), 100 - CARD_WIDTH), y: Math.max(y, 0) };
}

export function boxAt({ x, y }: Place, height: number, canvasWidth: number): Box {
  const width = (CARD_WIDTH / 100) * canvasWidth;
  return { x: (x / 100) * canvasWidth + width / 2, y: y + height / 2, width, height };
}

/** From the middle of one card to the edge of the other, with its label half way between them. */
export function arrowBetween(start: Box, target: Box) {
  const [dx, dy] = [target.x - start.x, target.y - start.y];
  /** The share of the line that lies inside a box at its end. */
  const inside = ({ width, height }: Box) =>
    Math.min(width / 2 / Math.abs(dx), height / 2 / Math.abs(dy));
  const atShare = (share: number) => ({ x: start.x + dx * share, y: start.y + dy * share });

  const [leaves, enters] = [inside(start), 1 - inside(target)];
  return {
    start: atShare(0),
    end: atShare(Math.max(enters, 0)),
    label: atShare(enters > leaves ? (leaves + enters) / 2 : 0.5),
  };
}
