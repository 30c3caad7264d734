/*
 * Draws the emblem of each cover style from path data, with a pen that brings the colour. The
 * caller moves and scales the context first; the drawings stay within some 55 units of the origin
 * and leave the transform alone.
 */
import type { CoverStyleKey } from './coverStyles';
import { ellipse, type Pen, range, rectangle } from './pen';

/** Each is drawn around the origin, in hundredths of its size. */
export const ORNAMENTS: Record<CoverStyleKey, (pen: Pen) => void> = {
  Sermons: cross,
  Debates: scales,
  Commentary: scroll,
  Theology: archedWindow,
  Apologetics: shield,
  Hermeneutics: quill,
  Periodicals: newsSheet,
};

function cross({ stroke }: Pen): void {
  stroke('M0 -38 V38 M-24.7 -6.84 H24.7', { width: 10, cap: 'round' });
  // A broad second pass at an opacity of about 0.27 lays a glow along the upright.
  stroke('M0 -38 V38', { width: 30, cap: 'round', alpha: 0x44 / 0xff });
}

function scales({ stroke, fill }: Pen): void {
  const pans = [ellipse(-36, 28, 18, 6), ellipse(36, 28, 18, 6)];
  stroke(['M-36 22 L-40 -5 H40 L36 22 M0 -45 V10', ...pans], { width: 4 });
  fill('M6.93 -49 V-41 L0 -37 L-6.93 -41 V-49 L0 -53 Z');
}

function scroll({ stroke }: Pen): void {
  // Stops before its last corner, which the next string draws from the point reached here. The pen
  // joins the strings in order, so nothing may come between the two.
  const box = 'M-24.5 -27.5 h49 a8 8 0 0 1 8 8 v39 a8 8 0 0 1 -8 8 h-49 a8 8 0 0 1 -8 -8 v-39';
  const rolls = 'M-32.5 -27.5 a32.5 9.6 0 0 0 65 0 M-32.5 27.5 a32.5 9.6 0 0 1 65 0';
  stroke([box, 'a8 8 0 0 1 8 -8 Z', rolls], { width: 4 });
  // Five lines, at -13.2, -6.6, 0, 6.6 and 13.2.
  const lines = range(-2, 3).map((k) => `M-22.75 ${k * 6.6} H22.75`);
  stroke(lines, { width: 2.5, alpha: 0x88 / 0xff });
}

function archedWindow({ stroke, fill }: Pen): void {
  // The half circle is centred at a height of 5 for any radius, so the two arches stay 12 apart
  // all the way round.
  const arch = (radius: number) => `M${-radius} 45 V5 A${radius} ${radius} 0 0 1 ${radius} 5 V45`;
  stroke(arch(42), { width: 5 });
  stroke(arch(30), { width: 2.5, alpha: 0xaa / 0xff });
  fill(ellipse(0, -38, 7));
}

function shield({ stroke }: Pen): void {
  stroke('M0 45 L-38 -10 V-38 H38 V-10 Z', { width: 5 });
  stroke('M0 -30 V25 M-24 -2 H24', { width: 5.5, alpha: 0xcc / 0xff });
}

function quill({ stroke, fill }: Pen): void {
  stroke('M-12 42 L18 -42', { width: 3 });
  // Seven barbs start along the shaft, from its foot to its tip, and shrink as `rest` falls from 1
  // to 0. The fourth starts at (3, 0) with half the length.
  const barbs = range(0, 7).map((i) => {
    const [along, rest] = [i / 6, 1 - i / 6];
    return `M${-12 + 30 * along} ${42 - 84 * along} q${-22 * rest} 4 ${-28 * rest} ${-8 * rest}`;
  });
  stroke(barbs, { width: 2, alpha: 0xbb / 0xff });
  fill(ellipse(-12, 45, 4));
}

function newsSheet({ stroke, fill }: Pen): void {
  stroke(rectangle(-42, -42, 84, 84), { width: 4 });
  // Shares of 60 units: 0.55 makes a bar 33 long.
  const lengths = [0.55, 0.68, 0.45, 0.6, 0.48];
  fill(lengths.map((length, i) => rectangle(-30, -30 + 12 * i, 60 * length, 4)));
}
