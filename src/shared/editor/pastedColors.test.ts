/*
 * Puts a coarse grid of 27 colours through paleMarker and checks the contrast of near-black text
 * on each result.
 */
import { expect, test } from 'vitest';
import { colorAtNight, contrastRatio, luminance } from '@/kit/nightFilter';
import { paleMarker } from './pastedColors';

const LEVELS = [0, 0.5, 1];
const markers = LEVELS.flatMap((red) =>
  LEVELS.flatMap((green) => LEVELS.map((blue) => [red, green, blue])),
);

test('black text can be read on a marker of any colour, by day and by night', () => {
  const black = [0.13, 0.13, 0.13];
  for (const marker of markers.map(paleMarker)) {
    // paleMarker itself measures contrast only by night; by day its floor of 0.6 per channel must
    // suffice.
    for (const shown of [(color: number[]) => color, colorAtNight]) {
      const [text = 0, ground = 0] = [black, marker].map((color) => luminance(shown(color)));
      expect(contrastRatio(text, ground), marker.join()).toBeGreaterThan(4.5);
    }
  }
});
