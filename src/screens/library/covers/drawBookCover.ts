/*
 * Paints a whole book cover on a canvas, from the background up to the frame. The book's
 * categories give one style key, which picks the colours, pattern, ornament and frame. Layout is
 * reckoned in design units, and the context's scale turns them into pixels. The order of steps
 * matters: later layers cover earlier ones, and the places of the text are clipped out after it is
 * drawn and before the rules and the frame. Measured text widths are shared by all covers.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { COVER_STYLES, type CoverStyle, coverStyleFor } from './coverStyles';
import {
  type CoverFitLine,
  type LineKind,
  layOutCoverText,
  type PlacedLine,
  YEAR_BAND,
} from './coverText';
import { FRAMES, PATTERNS } from './decorations';
import { ORNAMENTS } from './ornaments';
import { createPen, rectangle } from './pen';

type Context = CanvasRenderingContext2D;
type TextBox = Pick<PlacedLine, 'width' | 'size' | 'baseline'>;

const FAMILY = "'Georgia', serif";
const TITLE_FAMILY = "'Georgia', 'Times New Roman', serif";
const FONTS: Record<LineKind, (size: number) => string> = {
  title: (size) => `bold ${size}px ${TITLE_FAMILY}`,
  subtitle: (size) => `italic ${size}px ${TITLE_FAMILY}`,
  author: (size) => `italic ${size}px ${FAMILY}`,
  year: (size) => `bold ${size}px ${FAMILY}`,
};

/** A text is measured once, at this size; its width grows with the size. */
const MEASURED_AT = 100;
const widths = new Map<string, number>();

/** With a `scale`, the canvas has that many pixels to each one of the design. */
export function drawBookCover(
  canvas: HTMLCanvasElement,
  book: Partial<CatalogBook>,
  scale = 1,
): CoverFitLine[] {
  const context = canvas.getContext('2d');
  // Without a context nothing is drawn, and the caller gets no lines.
  if (!context) return [];
  const [w, h] = [canvas.width / scale, canvas.height / scale];
  const key = coverStyleFor(book);
  const style = COVER_STYLES[key];
  const pen = createPen(context, style.accent);
  // Clears the pixels and also the clips that an earlier drawing left behind, since `keepClear`
  // does not restore them. It has to come before the scale and text settings, which it would undo.
  context.reset();
  context.scale(scale, scale);
  context.textAlign = 'center';
  // Lets the widths of letters grow evenly with the size, which measuring at one size relies on.
  context.textRendering = 'geometricPrecision';

  drawBackground(context, style, w, h);
  PATTERNS[key](pen, w, h);

  // A hundred units of an ornament make 0.22 of the shorter side: at 160 by 240 one unit is 0.352.
  const unit = (0.22 * Math.min(w, h)) / 100;
  context.save();
  context.transform(unit, 0, 0, unit, w / 2, 0.28 * h);
  ORNAMENTS[key](pen);
  context.restore();

  const label = drawLabel(context, style, w, h);
  const lines = layOutCoverText(book, [w, h], (...text) => measure(context, ...text));
  for (const line of lines) drawLine(context, line, style.text, w / 2, scale);

  // Clips add up and apply to whatever follows, so all text must be on the canvas by now.
  for (const box of [label, ...lines]) keepClear(context, box, w, h);
  pen.stroke(`M${0.12 * w} ${0.46 * h} H${0.88 * w}`, { width: 0.75, alpha: 0.6 });
  pen.stroke(`M${0.22 * w} ${0.78 * h} H${0.78 * w}`, { width: 0.5, alpha: 0.4 });
  FRAMES[key](pen, w, h);
  return lines.map(({ kind, text, width, max }) => ({ kind, text, width, max }));
}

function drawBackground(context: Context, style: CoverStyle, w: number, h: number): void {
  function fillFrom(top: number, gradient: CanvasGradient, colors: string[]): void {
    // Spreads the colours evenly: three stand at 0, 0.5 and 1. It takes at least two, as one would
    // divide zero by zero.
    for (const [i, color] of colors.entries())
      gradient.addColorStop(i / (colors.length - 1), color);
    context.fillStyle = gradient;
    context.fillRect(0, top, w, h - top);
  }
  const [edge, middle] = style.background;
  fillFrom(0, context.createLinearGradient(0, 0, 0, h), [edge, middle, edge]);
  // The first colour holds within 0.2 of the height from the centre, and the last beyond 0.8.
  const shade = context.createRadialGradient(w / 2, h / 2, 0.2 * h, w / 2, h / 2, 0.8 * h);
  // A canvas mixes colours before their opacity, which between white and black is a grey haze.
  shade.addColorStop(0.35, 'rgba(0,0,0,0.14)');
  fillFrom(0, shade, ['rgba(255,255,255,0.03)', 'rgba(0,0,0,0.45)']);
  const bandTop = h - YEAR_BAND * h;
  const band = context.createLinearGradient(0, bandTop, 0, h);
  // Two hex digits are appended as opacity, about 0.13 and 0.33, so an accent has to be written as
  // # and six digits.
  fillFrom(bandTop, band, [`${style.accent}22`, `${style.accent}55`]);
}

function drawLabel(context: Context, { label, accent }: CoverStyle, w: number, h: number): TextBox {
  const [size, baseline] = [0.055 * w, 0.48 * h];
  const spacing = 0.15 * size;
  context.save();
  Object.assign(context, { font: `600 ${size}px ${FAMILY}`, letterSpacing: `${spacing}px` });
  Object.assign(context, { fillStyle: accent, globalAlpha: 0.85 });
  // The spacing follows the last letter too.
  context.fillText(label, (w + spacing) / 2, baseline);
  // Measured before the restore, which takes the font and the letter spacing away.
  const { width } = context.measureText(label);
  context.restore();
  return { width, size, baseline };
}

function drawLine(context: Context, line: PlacedLine, color: string, x: number, scale: number) {
  context.save();
  Object.assign(context, { font: FONTS[line.kind](line.size), fillStyle: color });
  if (line.kind === 'author') context.globalAlpha = 0.9;
  else if (line.kind !== 'year') {
    // A shadow's blur ignores the context's scale, so it is multiplied here to look the same at
    // any scale.
    Object.assign(context, { shadowColor: 'rgba(0,0,0,0.6)', shadowBlur: 8 * scale });
  }
  context.fillText(line.text, x, line.baseline);
  context.restore();
}

/** Rules and frames give way to a line of text, which they would otherwise strike through. */
function keepClear(context: Context, { width, size, baseline }: TextBox, w: number, h: number) {
  // Reaches 0.85 of the size above the baseline and 0.25 below: at size 20 and baseline 150, from
  // 133 to 155.
  const around = rectangle((w - width) / 2 - 2, baseline - 0.85 * size, width + 4, 1.1 * size);
  // Under the even-odd rule a point in both rectangles counts as outside, so the clip leaves out
  // just the box. Each box needs its own clip, for in one shared path the overlap of two boxes
  // would count as inside again.
  context.clip(new Path2D(`${rectangle(0, 0, w, h)} ${around}`), 'evenodd');
}

function measure(context: Context, kind: LineKind, text: string, size: number): number {
  // The kind belongs to the key because each has its own font. The size does not: a width of 640
  // at 100 gives 96 at size 15.
  const key = `${kind}:${text}`;
  let width = widths.get(key);
  if (width === undefined) {
    context.font = FONTS[kind](MEASURED_AT);
    width = context.measureText(text).width;
    widths.set(key, width);
  }
  return (width * size) / MEASURED_AT;
}
