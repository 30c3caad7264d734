/** The colours of the wheel, each with the degree at which the next one begins. */
const HUES = [
  ['red', 15],
  ['orange', 45],
  ['yellow', 70],
  ['green', 170],
  ['blue', 255],
  ['purple', 310],
  ['pink', 345],
  ['red', 360],
] as const;

/** "light green" for #C8E6C9. */
export function colourName(hex: string): string {
  const [red = 0, green = 0, blue = 0] = (hex.match(/[\da-f]{2}/gi) ?? []).map(
    (part) => Number.parseInt(part, 16) / 255,
  );
  const [most, least] = [Math.max(red, green, blue), Math.min(red, green, blue)];
  const [light, range] = [(most + least) / 2, most - least];
  if (range < 0.04) return light < 0.1 ? 'black' : light > 0.9 ? 'white' : 'grey';
  const turn = Math.atan2(Math.sqrt(3) * (green - blue), 2 * red - green - blue) / Math.PI;
  const degree = (turn * 180 + 360) % 360;
  const [name] = HUES.find(([, end]) => degree < end) ?? HUES[0];
  if (light > 0.7) return `light ${name}`;
  return light < 0.3 ? `dark ${name}` : name;
}
