/*
 * Renders each planned map and hands it to the step's output twice, as a full-size PNG and as a
 * smaller WebP. Fonts are registered before the first map, since names are measured while drawing,
 * and the geography is read once and shared.
 */
import { type MapId, mapImagePath, smallMapPath } from '@contract/maps';
import { type Canvas, createCanvas } from '@napi-rs/canvas';
import type { StepContext } from '../step';
import { drawMap } from './drawMap';
import { registerFonts } from './fonts';
import { readGeography } from './geography';
import { PLANS } from './plans';
import type { maps as step } from './step';

/** Twice the width of a card, for dense screens. */
const SMALL_WIDTH = 900;

export async function build({ sources, output }: StepContext<typeof step>): Promise<void> {
  registerFonts();
  const geography = readGeography(sources);
  for (const [id, plan] of Object.entries(PLANS) as [MapId, (typeof PLANS)[MapId]][]) {
    const { canvas, unplaced } = drawMap(plan, geography);
    // A name left out fails the build before this map is written.
    if (unplaced.length > 0)
      throw new Error(`The map ${id} has no room for ${unplaced.join(', ')}.`);
    output.write(mapImagePath(id), await canvas.encode('png'));
    output.write(smallMapPath(id), await shrunk(canvas).encode('webp', 85));
  }
}

function shrunk(canvas: Canvas): Canvas {
  // Keeps the proportions: a canvas of 1800 by 1230 gives 900 by 615.
  const height = Math.round((canvas.height * SMALL_WIDTH) / canvas.width);
  const small = createCanvas(SMALL_WIDTH, height);
  const context = small.getContext('2d');
  context.imageSmoothingQuality = 'high';
  context.drawImage(canvas, 0, 0, SMALL_WIDTH, height);
  return small;
}
