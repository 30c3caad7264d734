/*
 * Gives every benchmark one form for its results and turns them into a console line or a row of
 * the Markdown table. Both ways of showing a figure share the same rounding and the same test of
 * its limit. Renewing the table reads the old one first, since groups without new results are
 * copied from it.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';

export interface Figure {
  name: string;
  value: number;
  unit: string;
  /** Only for what a person can feel, or a machine pays for. */
  limit?: number;
}

const TABLE_FILE = 'bench/FIGURES.md';

export function figure(name: string, value: number, unit: string, limit?: number): Figure {
  return { name, value, unit, limit };
}

/** A figure that could not be measured is not. */
export function isWithinLimit({ value, limit }: Figure): boolean {
  // NaN compares false with everything, so a failed measurement misses its limit. Without a limit
  // it passes.
  return limit === undefined || value <= limit;
}

export function describeFigure(it: Figure): string {
  const verdict = isWithinLimit(it) ? 'ok' : 'OVER';
  const limit = it.limit === undefined ? '' : ` (limit: ${it.limit}) ${verdict}`;
  return `${it.name}: ${valueText(it)}${limit}`;
}

/** Groups that were not measured keep their rows. */
export function renewTable(groups: string[], measured: Map<string, Figure[]>): void {
  const before = readFileSync(TABLE_FILE, 'utf8').split('\n');
  // Rows follow the order of the groups, not that of the old table. A group measured with no
  // figures loses its rows, as an empty list is still a result. The bar after the name keeps
  // "notes" from matching a longer name that begins with it.
  const rows = groups.flatMap(
    (group) =>
      measured.get(group)?.map((it) => rowOf(group, it)) ??
      before.filter((row) => row.startsWith(`| ${group} |`)),
  );
  const lines = [
    '# Figures',
    '',
    `Written by \`npm run bench\` on ${availableParallelism()} cores. Figures in bold miss their limit.`,
    '',
    '| group | figure | reached | limit |',
    '| --- | --- | --- | --- |',
    ...rows,
  ];
  writeFileSync(TABLE_FILE, `${lines.join('\n')}\n`);
}

function rowOf(group: string, it: Figure): string {
  const value = isWithinLimit(it) ? valueText(it) : `**${valueText(it)}**`;
  return `| ${group} | ${it.name} | ${value} | ${it.limit ?? ''} |`;
}

/**
 * Number undoes the exponent and the trailing zeros of toPrecision: 1234.5 becomes "1.23e+3" and
 * then 1230, and "2.00" becomes 2.
 */
const valueText = ({ value, unit }: Figure) => `${Number(value.toPrecision(3))} ${unit}`;

/**
 * Sorts a copy, so the caller's order stays. With an even count it takes the upper of the middle
 * two: 1, 2, 3, 4 gives 3. An empty list gives NaN.
 */
export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? Number.NaN;
}
