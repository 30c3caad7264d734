/** The colours of text that was copied in another program, as one can read them here. */
import { colorAtNight, contrastRatio, luminance } from '@/kit/nightFilter';

const NO_COLOR =
  /^(?:black|white|gr[ae]y|silver|\w*text|auto|initial|inherit|unset|transparent|currentcolor)$/i;
const LEAST_HUE = { ink: 60, marker: 25 };

/** The text of a document, by night. */
const TEXT = luminance(colorAtNight([0x22 / 255, 0x22 / 255, 0x22 / 255]));
const LEAST_CONTRAST = 4.5;
const LEAST_CHANNEL = 0.6;
const STEPS = 20;

export const pastedInk = (color: string) => chosenColor(color, 'ink');

export function pastedMarker(color: string): string | undefined {
  const chosen = chosenColor(color, 'marker');
  const canvas = globalThis.OffscreenCanvas && new OffscreenCanvas(1, 1).getContext('2d');
  if (!chosen || !canvas) return chosen;
  canvas.fillStyle = chosen;
  canvas.fillRect(0, 0, 1, 1);
  const channels = [...canvas.getImageData(0, 0, 1, 1).data].slice(0, 3).map((it) => it / 255);
  const pale = paleMarker(channels).map((channel) => Math.round(channel * 255));
  return `rgb(${pale.join(', ')})`;
}

/** By night a strong colour stays strong, and the text on it turns as light: white is mixed in. */
export function paleMarker(channels: number[]): number[] {
  const mixed = Array.from({ length: STEPS }, (_, step) =>
    channels.map((channel) => channel + ((1 - channel) * step) / STEPS),
  );
  return mixed.find(isReadable) ?? [1, 1, 1];
}

function isReadable(marker: number[]): boolean {
  const ground = luminance(colorAtNight(marker));
  return Math.min(...marker) >= LEAST_CHANNEL && contrastRatio(TEXT, ground) >= LEAST_CONTRAST;
}

/** Other programs name the colour of all text. Black, white and grey are not what anyone chose. */
function chosenColor(color: string, use: keyof typeof LEAST_HUE): string | undefined {
  const [red, green, blue, cover] = (color.match(/[\d.]+/g) ?? []).map(Number);
  if (!/^rgba?\(/.test(color)) return color && !NO_COLOR.test(color) ? color : undefined;
  const parts = [red, green, blue].map((part) => part ?? 0);
  return cover !== 0 && Math.max(...parts) - Math.min(...parts) >= LEAST_HUE[use]
    ? color
    : undefined;
}
