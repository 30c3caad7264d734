/** In pixels, from the top left corner of the chapter's text. */
export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface Point {
  x: number;
  y: number;
}

/**
 * Tops that differ by less than this count as one line: 0 and 5 do, 0 and 6 do not.
 */
const SAME_LINE_PX = 6;

/**
 * Needs at least one box. With none, `x` is Infinity and the width is -Infinity, which no path can
 * use.
 */
export function union(boxes: readonly Box[]): Box {
  const x = Math.min(...boxes.map((box) => box.x));
  const y = Math.min(...boxes.map((box) => box.y));
  const right = Math.max(...boxes.map((box) => box.x + box.w));
  const bottom = Math.max(...boxes.map((box) => box.y + box.h));
  return { x, y, w: right - x, h: bottom - y };
}

export function centre({ x, y, w, h }: Box): Point {
  return { x: x + w / 2, y: y + h / 2 };
}

/** One box for each line of text that the words stand on. */
export function markLineBoxes(words: readonly Box[]): Box[] {
  // Each line starts as a copy of its first word, because it is widened in place and the caller's
  // boxes must not change.
  const lines: Box[] = [];
  for (const word of words) {
    const line = lines.find(({ y }) => Math.abs(y - word.y) < SAME_LINE_PX);
    if (line) Object.assign(line, union([line, word]));
    else lines.push({ ...word });
  }
  return lines;
}

/** Each mark around the boxes of its words, as the data of one SVG path. */
export const OUTLINES = {
  underline: (words) => eachLine(words, (line) => rule(line, 1)),
  'double-underline': (words) => eachLine(words, (line) => rule(line, 1) + rule(line, 4)),
  box: (words) => eachLine(words, frame),
  circle: (words) => ellipse(union(words)),
} satisfies Record<string, (words: readonly Box[]) => string>;

/** Where an arrow from these words begins. */
export function below({ x, y, w, h }: Box): Point {
  return { x: x + w / 2, y: y + h };
}

export function arrowPath({ x, y }: Point, head: Point): string {
  // From 0,0 to 100,100 the lean is 15 and the sag 25, giving `C15 25 85 75 100 100`. The sag is
  // never negative, so the curve leaves downwards and arrives from above even when the head is
  // higher up. It stops growing at 240 pixels of height.
  const lean = 0.15 * (head.x - x);
  const sag = Math.min(0.25 * Math.abs(head.y - y), 60);
  return `M${x} ${y}C${x + lean} ${y + sag} ${head.x - lean} ${head.y - sag} ${head.x} ${head.y}`;
}

function eachLine(words: readonly Box[], draw: (line: Box) => string): string {
  return markLineBoxes(words).map(draw).join('');
}

function rule({ x, y, w, h }: Box, below: number): string {
  return `M${x} ${y + h + below}h${w}`;
}

/**
 * Runs clockwise from the top left, 3 pixels outside the box on every side, with corners of radius
 * 3 that take up just that gap.
 */
function frame({ x, y, w, h }: Box): string {
  const corner = (dx: number, dy: number) => `a3 3 0 0 1 ${dx} ${dy}`;
  const right = `h${w}${corner(3, 3)}v${h}${corner(-3, 3)}`;
  const left = `h${-w}${corner(-3, -3)}v${-h}${corner(3, -3)}`;
  return `M${x} ${y - 3}${right}${left}z`;
}

function ellipse(box: Box): string {
  const { x, y } = centre(box);
  const [rx, ry] = [box.w / 2 + 5, box.h / 2 + 3];
  // Two half turns, since an SVG arc that ends where it starts draws nothing.
  const half = (dx: number) => `a${rx} ${ry} 0 0 1 ${dx} 0`;
  return `M${x - rx} ${y}${half(2 * rx)}${half(-2 * rx)}z`;
}
