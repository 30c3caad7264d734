/** What colours the page shows, through night mode's filter too. */
import { colorAtNight, luminance } from '@/kit/nightFilter';

/** Channels from 0 to 1, already multiplied by `alpha`. */
interface Pixel {
  channels: number[];
  alpha: number;
}

const canvas = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true });
const parsed = new Map<string, Pixel>();

/** How light the colour comes out on the element's ground, and how light that ground is. */
export function shownLuminance(element: Element, color: string, opacity = 1): [number, number] {
  const around = ancestors(element).map((it) => getComputedStyle(it));
  const isNight = document.documentElement.classList.contains('qm-dark');
  // What night mode turns back keeps its colours, with all that it holds.
  const outermostKept = around.findLastIndex(({ filter }) => filter.includes('qm-night-inverse'));
  const shown = (color: string, level: number) =>
    isNight && level > outermostKept ? atNight(parse(color)) : parse(color);

  let over = faded(shown(color, 0), opacity);
  let ground: Pixel = { channels: [0, 0, 0], alpha: 0 };
  for (const [level, style] of around.entries()) {
    for (const layer of groundLayers(style)) {
      over = stacked(over, shown(layer, level));
      ground = stacked(ground, shown(layer, level));
    }
    over = faded(over, Number(style.opacity));
    ground = faded(ground, Number(style.opacity));
  }
  return [luminance(over.channels), luminance(ground.channels)];
}

function ancestors(element: Element): Element[] {
  const all: Element[] = [];
  for (let at: Element | null = element; at; at = at.parentElement) all.push(at);
  return all;
}

export function hasPicture(element: Element): boolean {
  return ancestors(element).some((it) => getComputedStyle(it).backgroundImage.includes('url('));
}

/** The background's colours, the uppermost first; a gradient counts as the mean of its ends. */
function groundLayers({ backgroundColor, backgroundImage }: CSSStyleDeclaration): string[] {
  const stops = backgroundImage.match(/(?:rgba?|color)\([^)]*\)/g) ?? [];
  const [first] = stops;
  const last = stops.at(-1);
  return first ? [`color-mix(in srgb, ${first}, ${last})`, backgroundColor] : [backgroundColor];
}

function atNight({ channels, alpha }: Pixel): Pixel {
  if (alpha === 0) return { channels, alpha };
  const shown = colorAtNight(channels.map((channel) => channel / alpha));
  return { channels: shown.map((channel) => channel * alpha), alpha };
}

function parse(color: string): Pixel {
  const known = parsed.get(color);
  if (known) return known;
  if (!canvas) throw new Error('no canvas');
  canvas.clearRect(0, 0, 1, 1);
  canvas.fillStyle = color;
  canvas.fillRect(0, 0, 1, 1);
  const [red = 0, green = 0, blue = 0, opacity = 0] = canvas.getImageData(0, 0, 1, 1).data;
  const alpha = opacity / 255;
  const pixel = { alpha, channels: [red, green, blue].map((channel) => (channel / 255) * alpha) };
  parsed.set(color, pixel);
  return pixel;
}

const faded = ({ channels, alpha }: Pixel, opacity: number): Pixel => ({
  channels: channels.map((channel) => channel * opacity),
  alpha: alpha * opacity,
});

const stacked = (top: Pixel, bottom: Pixel): Pixel => ({
  channels: top.channels.map((channel, i) => channel + (bottom.channels[i] ?? 0) * (1 - top.alpha)),
  alpha: top.alpha + bottom.alpha * (1 - top.alpha),
});
