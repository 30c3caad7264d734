import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const ORIGIN = /_http:\/\/127\.0\.0\.1:(\d{2,5})\0/g;
/** How far the last writes of two windows of one run may lie apart. */
const SAME_SESSION_MS = 12 * 60 * 60_000;
const CRASH_GUARD_KEY = 'qm_crash_guard';

export type Items = Record<string, string>;

/** What the page kept while it was served at this port. */
export interface OldOrigin {
  port: number;
  items: Items;
}

export interface PickedItems {
  items: Items;
  from: string;
  at: number;
}

/** The browser's own folder has stood in two places. */
export function storageFolders(profile: string): string[] {
  return [profile, join(profile, 'browser', 'Default')].map((it) => join(it, 'Local Storage'));
}

/** The ports that stand in the browser's database of local storage, the last written first. */
export function oldOrigins(localStorageFolder: string): number[] {
  const folder = join(localStorageFolder, 'leveldb');
  const ports = filesIn(folder).flatMap((name) => {
    const found = [...readBytes(join(folder, name)).matchAll(ORIGIN)];
    return found.reverse().map(([, port]) => Number(port));
  });
  return [...new Set(ports)];
}

/** The files grow by number. */
function filesIn(folder: string): string[] {
  try {
    const names = readdirSync(folder).filter((name) => /^\d+\.(log|ldb)$/.test(name));
    return names.sort((a, b) => Number.parseInt(b, 10) - Number.parseInt(a, 10));
  } catch {
    return [];
  }
}

function readBytes(file: string): string {
  try {
    return readFileSync(file, 'latin1');
  } catch {
    return '';
  }
}

/**
 * The items of the last run: of its main window, and what only its other windows had. Of older runs
 * nothing is taken, or what was deleted since would come back.
 */
export function pickItems(origins: OldOrigin[]): PickedItems | null {
  const filled = origins
    .filter(({ items }) => Object.keys(items).length > 0)
    .map((origin) => ({ ...origin, at: lastWrite(origin) }));
  const latest = Math.max(...filled.map(({ at }) => at));
  const chosen = filled.find(({ at }) => at === latest);
  if (!chosen) return null;
  const { at } = chosen;
  const items = { ...chosen.items };
  const from = [nameOf(chosen.port)];
  for (const [i, other] of filled.entries()) {
    const isSameRun = other.at ? at - other.at <= SAME_SESSION_MS : i < filled.indexOf(chosen);
    const added = Object.entries(other.items).filter(([key]) => !Object.hasOwn(items, key));
    if (!isSameRun || added.length === 0) continue;
    Object.assign(items, Object.fromEntries(added));
    from.push(`${nameOf(other.port)} (+${added.length})`);
  }
  return { items, from: from.join(', '), at };
}

function nameOf(port: number): string {
  return `http://127.0.0.1:${port}`;
}

/** Every page writes the time down as long as it runs; 0 when it did not. */
function lastWrite({ items }: OldOrigin): number {
  try {
    return Number(JSON.parse(items[CRASH_GUARD_KEY] ?? '').at) || 0;
  } catch {
    return 0;
  }
}
