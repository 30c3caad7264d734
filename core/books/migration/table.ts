/** A migration table leads from one version of a book to the next, by paragraph numbers. */
import { MIGRATION_KINDS, type MigrationKind } from '@contract/library';
import type { LayoutSectionIndex } from '../types';

/** With advertisements or without; "all" where that makes no difference. */
export type DisplayMode = 'shown' | 'hidden' | 'all';

/** Paragraphs numbered in a row, a heading ("h12"), or a block without a number. */
export type LayoutEntry = [firstPn: number, count: number] | string | null;
export type Layout = LayoutEntry[][];

/** `kindIndex` counts in `MIGRATION_KINDS`. */
export type NumberRun = [start: number, length: number, newStart: number, kindIndex: number];

type ByMode<T> = Partial<Record<DisplayMode, T>>;

export interface BookMigrationTable {
  from: string;
  to: string;
  /** When the new version was built. */
  built: string;
  n_old: number;
  n_new: number;
  pn: NumberRun[];
  old: ByMode<Layout>;
  new: ByMode<Layout>;
  /** The new index of each old section. */
  sections: ByMode<number[]>;
}

type Position = [sectionIdx: number, paraIdx: number];

interface NewLayout {
  runs: [firstPn: number, count: number, ...start: Position][];
  headings: Map<string, Position>;
}

type DecodedTable = ReturnType<typeof decode>;

const decoded = new WeakMap<BookMigrationTable, DecodedTable>();

export function decodeMigrationTable(table: BookMigrationTable): DecodedTable {
  const functions = decoded.get(table) ?? decode(table);
  decoded.set(table, functions);
  return functions;
}

function decode(table: BookMigrationTable) {
  const newLayouts = new Map<DisplayMode, NewLayout>();

  function newLayout(mode: DisplayMode): NewLayout {
    const layout = newLayouts.get(mode) ?? indexLayout(inMode(table.new, mode));
    newLayouts.set(mode, layout);
    return layout;
  }

  return {
    modes: Object.keys(table.old ?? {}) as DisplayMode[],

    mapPn(pn: number): { pn: number; kind: MigrationKind } | null {
      const [start = 0, length = 0, newStart = 0, kindIndex = 0] = lastFrom(table.pn, pn) ?? [];
      if (pn < start || pn >= start + length) return null;
      const kind = MIGRATION_KINDS[kindIndex] ?? 'approx';
      const isOneToOne = kind === 'exact' || kind === 'text';
      return { pn: isOneToOne ? newStart + pn - start : newStart, kind };
    },

    oldAt(mode: DisplayMode, sectionIdx: LayoutSectionIndex, paraIdx: number) {
      let rest = paraIdx;
      for (const entry of inMode(table.old, mode)[sectionIdx] ?? []) {
        if (rest >= sizeOf(entry)) rest -= sizeOf(entry);
        else if (Array.isArray(entry)) return entry[0] + rest;
        else return isHeading(entry) ? { h: Number(entry.slice(1)) } : null;
      }
      return null;
    },

    /** The nearest paragraph, when the layout lacks this one. */
    newPos(mode: DisplayMode, pn: number): { pos: Position; pn: number; exact: boolean } | null {
      const { runs } = newLayout(mode);
      const run = lastFrom(runs, pn) ?? runs[0];
      if (!run) return null;
      const [firstPn, count, sectionIdx, paraIdx] = run;
      const offset = Math.max(0, Math.min(pn - firstPn, count - 1));
      const found = firstPn + offset;
      return { pos: [sectionIdx, paraIdx + offset], pn: found, exact: found === pn };
    },

    newHead(mode: DisplayMode, hp: number): { pos: Position; exact: boolean } | null {
      const pos = newLayout(mode).headings.get(`h${hp}`);
      return pos ? { pos, exact: true } : null;
    },

    sectionMap(mode: DisplayMode, sectionIdx: LayoutSectionIndex): number {
      const sections = inMode(table.sections, mode);
      return sections[sectionIdx] ?? sections.at(-1) ?? sectionIdx;
    },
  };
}

function inMode<T>(byMode: ByMode<T[]> | undefined, mode: DisplayMode): T[] {
  return byMode?.[mode] ?? byMode?.all ?? Object.values(byMode ?? {})[0] ?? [];
}

function sizeOf(entry: LayoutEntry): number {
  return Array.isArray(entry) ? entry[1] : 1;
}

function isHeading(entry: LayoutEntry): entry is string {
  return typeof entry === 'string' && /^h\d+$/.test(entry);
}

function indexLayout(layout: Layout): NewLayout {
  const { runs, headings }: NewLayout = { runs: [], headings: new Map() };
  for (const [sectionIdx, entries] of layout.entries()) {
    let paraIdx = 0;
    for (const entry of entries) {
      if (Array.isArray(entry)) runs.push([...entry, sectionIdx, paraIdx]);
      else if (isHeading(entry) && !headings.has(entry)) headings.set(entry, [sectionIdx, paraIdx]);
      paraIdx += sizeOf(entry);
    }
  }
  return { runs: runs.sort((a, b) => a[0] - b[0]), headings };
}

/** Of runs sorted by their start, the last that starts at the number or before it. */
function lastFrom<Run extends [number, ...number[]]>(runs: Run[], pn: number): Run | undefined {
  let [low, high] = [0, runs.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((runs[middle]?.[0] ?? 0) <= pn) low = middle + 1;
    else high = middle;
  }
  return runs[low - 1];
}

/** The tables that lead from one version to the other; null when there is no way. */
export function migrationChain(
  tables: readonly BookMigrationTable[],
  fromBv: string,
  toBv: string,
): BookMigrationTable[] | null {
  const chain = stepsFrom(tables, fromBv);
  const length = [fromBv, ...chain.map(({ to }) => to)].indexOf(toBv);
  return length < 0 ? null : chain.slice(0, length);
}

/** The version against which a record without `bv` was made, going by when it was made. */
export function dateUnstampedAnchor(
  tables: readonly BookMigrationTable[],
  created: number | null | undefined,
  current: string,
): { version: string; afterRelease: boolean } {
  const oldest = tables.find(({ from }) => !tables.some(({ to }) => to === from))?.from;
  let dated = { version: oldest ?? current, afterRelease: false };
  if (oldest === undefined || created == null) return dated;
  for (const { built, to } of stepsFrom(tables, oldest)) {
    if (!(created >= Date.parse(built))) break;
    dated = { version: to, afterRelease: true };
  }
  return dated;
}

/** As far as tables lead on, and never round in a circle. */
function stepsFrom(tables: readonly BookMigrationTable[], version: string): BookMigrationTable[] {
  const byVersion = new Map(tables.map((table) => [table.from, table]));
  const steps: BookMigrationTable[] = [];
  let table = byVersion.get(version);
  while (table && !steps.includes(table)) {
    steps.push(table);
    table = byVersion.get(table.to);
  }
  return steps;
}
