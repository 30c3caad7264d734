import { writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';

export interface Figure {
  name: string;
  value: number;
  unit: string;
  limit: number;
  /** The value must not fall below the limit. */
  isMinimum?: boolean;
}

const TABLE_FILE = 'bench/FIGURES.md';

export function figure(name: string, value: number, limit: number, unit: string): Figure {
  return { name, value, limit, unit };
}

/** A figure that could not be measured is not. */
export function isWithinLimit({ value, limit, isMinimum }: Figure): boolean {
  return isMinimum ? value >= limit : value <= limit;
}

export function describeFigure(it: Figure): string {
  const verdict = isWithinLimit(it) ? 'ok' : 'OVER';
  return `${it.name}: ${valueText(it)} (limit: ${limitText(it)}) ${verdict}`;
}

export function writeTable(groups: Map<string, Figure[]>): void {
  const rows = [...groups].flatMap(([group, figures]) =>
    figures.map((it) => {
      const value = isWithinLimit(it) ? valueText(it) : `**${valueText(it)}**`;
      return `| ${group} | ${it.name} | ${value} | ${limitText(it)} |`;
    }),
  );
  const lines = [
    '# Figures',
    '',
    `Written by a whole \`npm run bench\` on ${availableParallelism()} cores. Figures in bold miss their limit.`,
    '',
    '| group | figure | reached | limit |',
    '| --- | --- | --- | --- |',
    ...rows,
  ];
  writeFileSync(TABLE_FILE, `${lines.join('\n')}\n`);
}

const valueText = ({ value, unit }: Figure) => `${Number(value.toPrecision(3))} ${unit}`;
const limitText = ({ limit, isMinimum }: Figure) => `${isMinimum ? 'at least ' : ''}${limit}`;

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? Number.NaN;
}
