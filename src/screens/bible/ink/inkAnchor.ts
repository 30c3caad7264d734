import { scrollerOf } from '@/kit/userScroll';
import { type InkPlace, inkKey } from '@/store/ink';
import { verseOfRow } from '../verses/elements';
import type { VerseLayout } from './followWords';
import { verseLayout } from './verseLayout';

/** A verse as it stood when a stroke began on it: the stroke is kept even if the chapter goes. */
export interface InkAnchor extends InkPlace {
  /** In window coordinates. */
  left: number;
  top: number;
  layout: VerseLayout;
}

const ROW = '[data-qm-ch][data-vrow]';
/** How far from its verse ink may begin; sideways counts three times. */
const REACH_PX = 120;

/** The verse under a point of the window, or the nearest in the text that is there. */
export function inkAnchorAt(x: number, y: number): InkAnchor | undefined {
  const under = elementsUnder(x, y);
  const row = under.map((it) => it.closest(ROW)).find(Boolean) ?? nearestRow(under, x, y);
  if (!row) return undefined;
  const { left, top } = row.getBoundingClientRect();
  const place = { key: keyOfRow(row), verse: String(verseOfRow(row)) };
  return { ...place, left, top, layout: verseLayout(row) };
}

/** What lies below the drawing surface, topmost first. */
function elementsUnder(x: number, y: number): Element[] {
  return document.elementsFromPoint(x, y).filter((it) => !it.closest('[data-qm-ink-ui]'));
}

export function scrollerUnder(x: number, y: number): Element | undefined {
  return elementsUnder(x, y).map(scrollerOf).find(Boolean);
}

/** The rows that are in sight, of all Bible screens. */
export function rowsOnView(): Element[] {
  return [...document.querySelectorAll(ROW)].filter((row) => {
    const { width, top, bottom } = row.getBoundingClientRect();
    return width > 0 && bottom > 0 && top < innerHeight;
  });
}

export function keyOfRow(row: Element): string {
  const { qmVersion = 'KJV', qmCh = '' } = (row as HTMLElement).dataset;
  return inkKey(qmVersion, qmCh);
}

function nearestRow(under: Element[], x: number, y: number): Element | undefined {
  const scroller = under.map(scrollerOf).find(Boolean);
  let nearest: Element | undefined;
  let least = REACH_PX;
  for (const row of scroller?.querySelectorAll(ROW) ?? []) {
    const { left, right, top, bottom, width } = row.getBoundingClientRect();
    const score = 3 * Math.max(0, left - x, x - right) + Math.max(0, top - y, y - bottom);
    if (width > 0 && score < least) [nearest, least] = [row, score];
  }
  return nearest;
}
