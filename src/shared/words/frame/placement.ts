/**
 * Works out where a word card stands, as pure arithmetic on rectangles in window pixels.
 * `placeWordCard` turns the word and the regions into obstacles and tries the saved place, then
 * free space, then a dock. The search for free space rests on `largestFreeRect`, which compares
 * rectangles made from the edges of window and obstacles. Undocking, dragging and the dock's own
 * column have separate functions that share the same margins, and a result is a new object, so the
 * caller keeps the state.
 */
export interface Rect {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

interface WindowSize {
  w: number;
  h: number;
}

/** How a placement came about. */
type How = 'remembered' | 'free space' | 'nothing fits' | 'dragged' | 'docked' | 'undocked';

/**
 * Holds no position: the column itself comes from `dockRect`.
 */
interface DockPlacement {
  mode: 'dock';
  width: number;
  how: How;
}

export interface FloatPlacement {
  mode: 'float';
  left: number;
  top: number;
  width: number;
  maxHeight: number;
  how: How;
  /** Above its word: where the card ends, however high it is. */
  aboveBottom?: number;
}

export type WordCardPlacement = DockPlacement | FloatPlacement;

/**
 * `docked` is looked at first; `left` and `top` count only when both are finite numbers.
 */
export interface SavedPosition {
  left?: number;
  top?: number;
  docked?: boolean;
}

interface Request {
  win: WindowSize;
  /** The word that the card is about. */
  word?: Rect | null;
  /** What the card must not cover. */
  regions: readonly Rect[];
  width: number;
  saved?: SavedPosition | null;
}

export const MARGIN = 8;
const LEAST = { width: 320, height: 240 };
/** The smallest card with its margins. */
const LEAST_SPACE = { width: LEAST.width + 2 * MARGIN, height: LEAST.height + 2 * MARGIN };
/**
 * Less than `MARGIN`, so a card set one margin from its word stays clear of the grown word.
 */
const AROUND_WORD = 6;
const HEADER_IN_VIEW = 48;

export function placeWordCard({ win, word, regions, width, saved }: Request): WordCardPlacement {
  // The word is an obstacle like the panes, with a little air around it.
  const obstacles = word ? [...regions, grow(word, AROUND_WORD)] : [...regions];
  // Tested at the right edge, since `dockRect` gets no regions here. A word at 1000 to 1060 lies
  // within the column 852 to 1272, so the card is not docked again, and the saved `left` and `top`
  // may still be used.
  if (saved?.docked && isFree(dockRect(win, width), obstacles))
    return { mode: 'dock', width, how: 'remembered' };
  // The order is the preference: a step that finds no place returns null and lets the next one
  // try. Without a word the third step is skipped.
  return (
    placeAsSaved(win, obstacles, width, saved) ??
    placeInFreeSpace(win, obstacles, width, word) ??
    // Rather over a pane than over the word.
    (word && placeInFreeSpace(win, [grow(word, AROUND_WORD)], width, word)) ?? {
      mode: 'dock',
      width,
      how: 'nothing fits',
    }
  );
}

/** For a card that leaves the dock: it floats even where nothing is free. */
export function placeUndocked(request: Request): FloatPlacement {
  const { win, width: wanted, saved } = request;
  // The normal placement goes first, so the fixed fallback below serves just the case where it
  // would dock the card again.
  const placed = placeWordCard(request);
  if (placed.mode === 'float') return placed;
  const width = Math.min(wanted, win.w - 2 * MARGIN);
  return {
    mode: 'float',
    left: Math.min(saved?.left ?? MARGIN, win.w - width - MARGIN),
    top: Math.min(saved?.top ?? MARGIN, win.h - 200),
    width,
    maxHeight: Math.round(0.7 * win.h),
    how: 'undocked',
  };
}

/** Keeps a card that is dragged, or whose window shrinks, where its header can be reached. */
export function moveTo(
  placement: FloatPlacement,
  win: WindowSize,
  to: { left: number; top: number },
  margin: number,
): FloatPlacement {
  const { mode, width, how } = placement;
  // The lower bound is applied last, so a card wider than its window keeps its left edge in view
  // and runs out at the right.
  const left = Math.max(margin, Math.min(to.left, win.w - width - margin));
  const top = Math.max(margin, Math.min(to.top, win.h - HEADER_IN_VIEW));
  // `aboveBottom` is left out on purpose of the new object: a moved card no longer ends at its
  // word, and is held by `top` instead.
  return { mode, width, how, left, top, maxHeight: Math.max(160, win.h - top - MARGIN) };
}

function placeAsSaved(
  win: WindowSize,
  obstacles: Rect[],
  wanted: number,
  saved: SavedPosition | null | undefined,
): FloatPlacement | null {
  if (!Number.isFinite(saved?.left) || !Number.isFinite(saved?.top)) return null;
  const mostWidth = win.w - 2 * MARGIN;
  // A wanted width under 320 is raised to 320, unless the window itself has less room.
  const width = Math.max(Math.min(wanted, mostWidth), Math.min(LEAST.width, mostWidth));
  const left = Math.min(Math.max(MARGIN, Number(saved?.left)), win.w - width - MARGIN);
  const top = Math.min(Math.max(MARGIN, Number(saved?.top)), win.h - LEAST.height - MARGIN);

  // Obstacles that share no column with the card cannot limit its height.
  const beside = obstacles.filter((it) => it.left < left + width && left < it.right);
  // An obstacle that starts below the card's top sets a floor one margin above itself; one that
  // already covers the top sets the floor at `top`, which leaves no height and rejects the place.
  // With the top at 100 and a grown word starting at 694, the floor is 686 and the height 586.
  const floors = beside
    .filter((it) => it.bottom > top)
    .map((it) => (it.top <= top ? top : it.top - MARGIN));
  const maxHeight = Math.min(win.h - MARGIN, ...floors) - top;
  const card = { left, top, right: left + width, bottom: top + maxHeight };
  if (maxHeight < LEAST.height || !isFree(card, obstacles)) return null;
  return { mode: 'float', left, top, width, maxHeight, how: 'remembered' };
}

function placeInFreeSpace(
  win: WindowSize,
  obstacles: Rect[],
  wanted: number,
  word: Rect | null | undefined,
): FloatPlacement | null {
  // The least size includes the margins, so that a card of 320 by 240 still fits in whatever is
  // found.
  const findSpace = (blocked: Rect[]) =>
    largestFreeRect(win, [...obstacles, ...blocked], LEAST_SPACE.width, LEAST_SPACE.height);
  const free = findSpace([]);
  if (!free) return null;
  const middle = word ? (word.left + word.right) / 2 : (free.left + free.right) / 2;
  const maxHeight = win.h - 2 * MARGIN;

  // Centres the card on the word, then pushes it back into the space. For a word around x = 130
  // the centred left edge would be -80, and becomes 8.
  function inside(space: Rect) {
    const width = Math.min(wanted, space.right - space.left - 2 * MARGIN);
    const rightmost = space.right - MARGIN - width;
    const left = Math.round(Math.min(Math.max(space.left + MARGIN, middle - width / 2), rightmost));
    return { mode: 'float', left, width, how: 'free space' } as const;
  }

  if (word) {
    // Blocking the full width down to the word's lower edge leaves the spaces beneath it; the next
    // call does the same for those above.
    const below = findSpace([{ left: 0, top: 0, right: win.w, bottom: word.bottom + AROUND_WORD }]);
    const above = findSpace([
      { left: 0, top: word.top - AROUND_WORD, right: win.w, bottom: win.h },
    ]);
    const [roomBelow, roomAbove] = [below, above].map((it) => (it ? it.bottom - it.top : 0));
    // A tie goes to the space below, and a missing space counts as 0.
    if (below && Number(roomBelow) >= Number(roomAbove)) {
      const top = Math.round(Math.max(below.top + MARGIN, word.bottom + MARGIN));
      const room = Math.max(0, Math.min(maxHeight, below.bottom - MARGIN - top));
      return { ...inside(below), top, maxHeight: room };
    }
    if (above) {
      // The card is fixed by its lower edge, so that one with little content still ends next to
      // its word. For a word at 700 that edge is 694 - 8 = 686.
      const aboveBottom = Math.round(above.bottom - MARGIN);
      const room = Math.min(maxHeight, aboveBottom - above.top - MARGIN);
      return { ...inside(above), top: aboveBottom - room, maxHeight: room, aboveBottom };
    }
  }

  // Reached without a word, or when neither side of it is high enough. In a window 500 high with a
  // word at 240 to 260, both sides have 234 px, under the 256 needed; the card then stands beside
  // the word, and the clamp moves its top from 268 up to 8.
  const room = Math.min(maxHeight, free.bottom - free.top - 2 * MARGIN);
  const from = word ? word.bottom + MARGIN : free.top + MARGIN;
  const top = Math.round(Math.min(Math.max(free.top + MARGIN, from), free.bottom - MARGIN - room));
  return { ...inside(free), top, maxHeight: room };
}

/** Along the right edge of the window, or beside the regions where one side of them has room. */
export function dockRect(win: WindowSize, width: number, regions: readonly Rect[] = []): Rect {
  const obstacles = regions.filter(hasArea);
  const column = (left: number, cardWidth: number): Rect => ({
    left,
    top: MARGIN,
    right: left + cardWidth,
    bottom: win.h - MARGIN,
  });
  if (obstacles.length > 0) {
    // Measured from the outermost edges of all regions together, so a gap between two panes is not
    // considered. With the right half of 1280 taken, the right has -16 and the left 640 - 16 =
    // 624, and the card docks at the left.
    const roomRight = win.w - 2 * MARGIN - Math.max(...obstacles.map(({ right }) => right));
    const roomLeft = Math.min(...obstacles.map(({ left }) => left)) - 2 * MARGIN;
    if (roomRight >= LEAST.width) {
      const cardWidth = Math.min(width, roomRight);
      return column(win.w - cardWidth - MARGIN, cardWidth);
    }
    if (roomLeft >= LEAST.width) return column(MARGIN, Math.min(width, roomLeft));
  }
  const cardWidth = Math.min(width, win.w - 2 * MARGIN);
  return column(win.w - cardWidth - MARGIN, cardWidth);
}

/** Every edge of the largest free space is an edge of the window or of an obstacle. */
export function largestFreeRect(
  win: WindowSize,
  obstacles: readonly Rect[],
  minWidth = LEAST.width,
  minHeight = LEAST.height,
): Rect | null {
  const solid = obstacles.filter(hasArea);
  // Edges outside the window, and those where a space would have no extent, are dropped before the
  // loops, which try each combination of the four lists.
  const lefts = [0, ...solid.map(({ right }) => right)].filter((x) => x >= 0 && x < win.w);
  const rights = [win.w, ...solid.map(({ left }) => left)].filter((x) => x > 0 && x <= win.w);
  const tops = [0, ...solid.map(({ bottom }) => bottom)].filter((y) => y >= 0 && y < win.h);
  const bottoms = [win.h, ...solid.map(({ top }) => top)].filter((y) => y > 0 && y <= win.h);

  let largest: Rect | null = null;
  for (const left of lefts)
    for (const right of rights) {
      if (right - left < minWidth) continue;
      for (const top of tops)
        for (const bottom of bottoms) {
          if (bottom - top < minHeight) continue;
          const rect = { left, top, right, bottom };
          // The cheap comparison of areas comes before the overlap test. Being strict, it keeps
          // the first of two equally large spaces.
          if (area(rect) > (largest ? area(largest) : 0) && isFree(rect, solid)) largest = rect;
        }
    }
  return largest;
}

/** Whether a pop-over opens above its word, and how high it may be. */
export function roomAboveBelow(
  anchor: Pick<Rect, 'top' | 'bottom'> | null | undefined,
  height: number,
  margin = MARGIN,
): { up: boolean; room: number } {
  // Here and below, 160 is a floor and not a measurement: the room returned can be more than the
  // window really has.
  if (!anchor) return { up: false, room: Math.max(160, height - 2 * margin) };
  const [above, below] = [anchor.top - margin, height - anchor.bottom - margin];
  return { up: above > below, room: Math.max(160, Math.round(Math.max(above, below)) - margin) };
}

function isFree(rect: Rect, obstacles: readonly Rect[]): boolean {
  return !obstacles.some((it) => hasArea(it) && overlaps(rect, it));
}

function overlaps(a: Rect, b: Rect): boolean {
  // Strict comparisons, so rectangles that share just an edge do not overlap. The free spaces rely
  // on this, as their edges lie on those of obstacles.
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

function area({ left, top, right, bottom }: Rect): number {
  // Each side is cut off at 0 by itself; otherwise two negative sides would multiply to a positive
  // area.
  return Math.max(0, right - left) * Math.max(0, bottom - top);
}

function hasArea(rect: Rect): boolean {
  return area(rect) > 0;
}

/**
 * Also gives an empty rectangle an area: a word of no size grown by 6 becomes 12 by 12 and counts
 * as an obstacle.
 */
function grow({ left, top, right, bottom }: Rect, by: number): Rect {
  return { left: left - by, top: top - by, right: right + by, bottom: bottom + by };
}
