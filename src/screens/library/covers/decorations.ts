/*
 * Holds a faint pattern and a frame for each cover style, drawn with a pen that brings the colour.
 * Each entry builds SVG path strings from the width and height it is given and keeps nothing
 * between calls. The pattern is painted beneath ornament and text, while the frame comes last.
 * Both tables are typed by the style keys, so a new style does not compile until it has an entry
 * in each.
 */
import type { CoverStyleKey } from './coverStyles';
import { ellipse, type Pen, range, rectangle } from './pen';

type Decorations = Record<CoverStyleKey, (pen: Pen, w: number, h: number) => void>;

/** Faint, behind everything else. */
export const PATTERNS: Decorations = {
  Sermons({ stroke }, w, h) {
    const columns = range(0, w, 18).map((x) => `M${x} 0 V${h}`);
    // One stroke for both directions: drawn apart, the translucent lines would add up to darker
    // dots where they cross.
    stroke([...columns, ...range(0, h, 18).map((y) => `M0 ${y} H${w}`)], { alpha: 0.07 });
  },
  Debates({ fill }, w, h) {
    // A band moves h to the right on its way down, so the first must start at -h for the lower
    // left corner to be covered.
    const bands = range(-h, w + h, 28).map((x) => `M${x} 0 h14 l${h} ${h} h-14 Z`);
    fill(bands, { alpha: 0.06 });
  },
  Commentary({ stroke }, w, h) {
    const lines = range(30, h, 16).map((y) => `M20 ${y} H${w - 20}`);
    stroke(lines, { width: 0.5, alpha: 0.08 });
  },
  Theology({ stroke }, w, h) {
    const circles = range(20, w, 40).map((x) => ellipse(x, h / 2, 18));
    stroke(circles, { alpha: 0.06 });
  },
  Apologetics({ stroke }, w, h) {
    // Even rows start at -40 and odd ones at 0, half of the 80 step, so the joints of neighbouring
    // rows alternate.
    const bricks = range(0, h / 24 + 1).flatMap((row) =>
      range((row % 2) * 40 - 40, w + 40, 80).map((x) => rectangle(x, 24 * row, 78, 22)),
    );
    stroke(bricks, { alpha: 0.05 });
  },
  Hermeneutics({ stroke }, w, h) {
    const lines = range(25, h, 22).map((y) => `M30 ${y} H${w - 30}`);
    stroke(lines, { width: 0.5, alpha: 0.1 });
    stroke(`M55 10 V${h - 10}`, { alpha: 0.15 });
  },
  Periodicals({ fill }, w, h) {
    // At 160 by 240 this makes 40 × 60 = 2400 squares, of which the filter keeps about 720.
    const points = range(0, w, 4).flatMap((x) => range(0, h, 4).map((y) => rectangle(x, y, 1, 1)));
    // The choice is random, so the grain differs each time the same cover is drawn.
    const grain = points.filter(() => Math.random() < 0.3);
    fill(grain, { alpha: 0.04 });
  },
};

const box = (inset: number, w: number, h: number) =>
  rectangle(inset, inset, w - 2 * inset, h - 2 * inset);
const across = (inset: number, w: number, h: number) => `M0 ${inset} H${w} M0 ${h - inset} H${w}`;
const down = (inset: number, w: number, h: number) => `M${inset} 0 V${h} M${w - inset} 0 V${h}`;

function diamond(x: number, y: number): string {
  // Half the diagonal of a square with sides of 8, standing on its corner: about 5.66.
  const r = 4 * Math.SQRT2;
  return `M${x} ${y - r} l${r} ${r} l${-r} ${r} l${-r} ${-r} Z`;
}

export const FRAMES: Decorations = {
  Sermons({ stroke, fill }, w, h) {
    stroke(box(10, w, h), { width: 2 });
    stroke(box(16, w, h), { width: 0.75 });
    // The diamonds sit on the corners of the outer box, so their 10 must match its inset.
    fill([10, w - 10].flatMap((x) => [diamond(x, 10), diamond(x, h - 10)]));
  },
  Debates({ stroke }, w, h) {
    stroke(across(12, w, h), { width: 3 });
    stroke(across(17, w, h), { width: 1 });
  },
  Commentary({ stroke }, w, h) {
    stroke(box(14, w, h), { width: 1 });
    // Short bars thicken the middle of each side of the box: at w = 160 the top one runs from 72
    // to 88.
    const topAndBottom = [14, h - 14].map((y) => `M${w / 2 - 8} ${y} h16`);
    stroke([...topAndBottom, ...[14, w - 14].map((x) => `M${x} ${h / 2 - 8} v16`)], { width: 2 });
  },
  Theology({ stroke }, w, h) {
    stroke([box(8, w, h), box(16, w, h)], { width: 0.5, alpha: 0.5 });
    stroke(box(12, w, h), { width: 1.5, alpha: 0.9 });
  },
  Apologetics({ stroke }, w, h) {
    stroke(down(14, w, h), { width: 3 });
    stroke(down(20, w, h), { width: 0.5 });
  },
  Hermeneutics({ stroke }, w, h) {
    stroke(box(12, w, h), { width: 1 });
    stroke(box(16, w, h), { width: 0.5, alpha: 0.5 });
  },
  Periodicals({ stroke }, w, h) {
    // This line is centred on the very edge, so only 2.5 of its width of 5 shows.
    stroke(across(0, w, h), { width: 5 });
    stroke(across(7, w, h), { width: 1 });
  },
};
