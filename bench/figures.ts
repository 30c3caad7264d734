/** Prints one figure: how it stands to its limit. */
export function figure(name: string, value: number, limit: number, unit: string): void {
  const verdict = value <= limit ? 'ok' : 'over';
  console.log(`${name}: ${value.toFixed(2)} ${unit} (limit ${limit}) ${verdict}`);
}

/** The same for a figure that must not fall below its limit. */
export function floorFigure(name: string, value: number, least: number, unit: string): void {
  const verdict = value >= least ? 'ok' : 'over';
  console.log(`${name}: ${value.toFixed(2)} ${unit} (at least ${least}) ${verdict}`);
}

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? Number.NaN;
}
