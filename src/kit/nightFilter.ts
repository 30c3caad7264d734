/**
 * Night mode's filter and its inverse, as colour matrices. The filter inverts a colour's lightness
 * (the mean of its channels) and keeps its hue. CSS's `invert` with `hue-rotate` cannot do this: under
 * them nothing at all comes out as a strong red or blue, so no picture could be turned back.
 */

/** What white and black become, from 0 to 1. */
const DARKEST = 0.1;
const LIGHTEST = 0.9;
/** With less, pictures lose their strongest colours; with more, coloured text glares. */
const SATURATION = 1.15;

const RANGE = LIGHTEST - DARKEST;

/** A channel becomes `offset + mean * lightness + (channel - mean) * saturation`. */
interface ColorMatrix {
  offset: number;
  lightness: number;
  saturation: number;
}

const NIGHT: ColorMatrix = { offset: LIGHTEST, lightness: -RANGE, saturation: SATURATION };
const INVERSE: ColorMatrix = {
  offset: LIGHTEST / RANGE,
  lightness: -1 / RANGE,
  saturation: 1 / SATURATION,
};

/** Defines `url(#qm-night)` and `url(#qm-night-inverse)`. */
export const FILTERS_SVG = `<svg width="0" height="0" aria-hidden="true" style="position: absolute">
  ${svgFilter('qm-night', NIGHT)}${svgFilter('qm-night-inverse', INVERSE)}
</svg>`;

/** The colour to paint with under the filter, so that `#rrggbb` shows at this brightness. */
export function colorUnderFilter(hex: string, brightness: number): string {
  const channels = [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255);
  const painted = filtered(
    channels.map((channel) => channel * brightness),
    INVERSE,
  );
  return `rgb(${painted.map((channel) => Math.round(channel * 255)).join(' ')})`;
}

/** How the filter shows a colour; its channels go from 0 to 1. */
export function colorAtNight(channels: number[]): number[] {
  return filtered(channels, NIGHT).map((channel) => Math.min(1, Math.max(0, channel)));
}

/** How light a colour is; its channels go from 0 to 1. */
export function luminance(channels: number[]): number {
  const [red = 0, green = 0, blue = 0] = channels.map((channel) =>
    channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** Of two luminances, as the accessibility guidelines reckon it. Text needs 4.5. */
export function contrastRatio(one: number, other: number): number {
  return (Math.max(one, other) + 0.05) / (Math.min(one, other) + 0.05);
}

function filtered(channels: number[], { offset, lightness, saturation }: ColorMatrix): number[] {
  const mean = channels.reduce((sum, channel) => sum + channel) / 3;
  return channels.map((channel) => offset + mean * lightness + (channel - mean) * saturation);
}

function svgFilter(id: string, { offset, lightness, saturation }: ColorMatrix): string {
  const other = (lightness - saturation) / 3;
  const own = other + saturation;
  const rows = [
    [own, other, other, 0, offset],
    [other, own, other, 0, offset],
    [other, other, own, 0, offset],
    [0, 0, 0, 1, 0],
  ];
  return `<filter id="${id}" color-interpolation-filters="sRGB">
    <feColorMatrix values="${rows.flat().join(' ')}" />
  </filter>`;
}
