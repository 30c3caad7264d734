/*
 * Carries a stored place in a book from the version it was made in to the version now served. The
 * old version is read from the anchor or estimated from its date, and a chain of tables then leads
 * from it to the current one. A paragraph number is followed through the chain if there is one,
 * else a heading number, else only the section. The least certain step decides whether the user is
 * asked to check the result.
 */
import { type AnchorMigration, MIGRATION_KINDS, type MigrationKind } from '@contract/library';
import { paragraphNumberOf } from '../anchors';
import {
  type BookMigrationTable,
  type DisplayMode,
  dateUnstampedAnchor,
  decodeMigrationTable,
  migrationChain,
} from './table';

export interface BookMigrationContext {
  tables: BookMigrationTable[];
  /** The version now served. */
  current: string;
  mode: DisplayMode;
  /** Of a retired book: the id of the one it was merged into. */
  into?: string;
}

interface Position {
  sectionIdx: number;
  paraIdx: number;
  pn?: number;
  hp?: number;
}

/**
 * Without `bv`, `created` is what the version is estimated from.
 */
export type OldAnchor = Position & { bv?: string; created?: number | null };
type MovedAnchor = Position & { bv: string; mig?: AnchorMigration };

/** Where the anchor stands in the version now served; null when it stays, or cannot be placed. */
export function migrateAnchor(
  anchor: OldAnchor,
  { tables, current, mode }: BookMigrationContext,
): MovedAnchor | null {
  if (!current || anchor.bv === current) return null;
  const { version: from, afterRelease } = anchor.bv
    ? { version: anchor.bv, afterRelease: false }
    : dateUnstampedAnchor(tables, anchor.created, current);
  // Only an unstamped anchor gets here, since a stamped one of this version has returned above. It
  // keeps its indexes and gains the stamp, so the next run leaves it alone.
  if (from === current) {
    const mig = { from: 'unstamped', kind: 'exact', check: true } as const;
    const { sectionIdx, paraIdx } = anchor;
    return { sectionIdx, paraIdx, bv: current, ...(afterRelease && { mig }) };
  }

  const chain = migrationChain(tables, from, current) ?? [];
  const [first, last] = [chain[0], chain.at(-1)];
  if (!first || !last) return null;

  const { pn, hp, isAmbiguous } = oldNumberOf(anchor, first, mode);
  let placed: Placed | null;
  // Without any number the start of the mapped section is the best that can be given, hence
  // "approx".
  if (pn !== undefined) placed = placeParagraph(pn, chain, last, mode);
  else if (hp !== undefined) placed = placeHeading(hp, chain, last, mode);
  else
    placed = { sectionIdx: mapSection(chain, mode, anchor.sectionIdx), paraIdx: 0, kind: 'approx' };
  if (!placed) return null;

  const { kind, ...position } = placed;
  const check = afterRelease || isAmbiguous || kind === 'text' || kind === 'approx';
  // A move that is not exact is recorded even when it needs no check.
  const isNoted = check || kind !== 'exact';
  return { ...position, bv: current, ...(isNoted && { mig: { from, kind, check } }) };
}

/**
 * Each table takes the section index that the one before it gave, so the chain must run from old
 * to new.
 */
export function mapSection(chain: BookMigrationTable[], mode: DisplayMode, sectionIdx: number) {
  return chain.reduce((at, table) => decodeMigrationTable(table).sectionMap(mode, at), sectionIdx);
}

/** An anchor without a number may have been made while advertisements were shown differently. */
function oldNumberOf(
  anchor: OldAnchor,
  table: BookMigrationTable,
  mode: DisplayMode,
): { pn?: number; hp?: number; isAmbiguous: boolean } {
  const own = paragraphNumberOf(anchor);
  if (own) return { ...own, isAmbiguous: false };

  // The indexes belong to the version the anchor was made in, so the first table of the chain has
  // to read them.
  const { modes, oldAt } = decodeMigrationTable(table);
  // With no other mode to compare, both lookups are the same and nothing is ambiguous.
  const otherMode = modes.find((other) => other !== mode && other !== 'all') ?? mode;
  const found = oldAt(mode, anchor.sectionIdx, anchor.paraIdx);
  const otherwise = oldAt(otherMode, anchor.sectionIdx, anchor.paraIdx);
  // Compared as text, because a heading comes back as an object and two equal ones would still
  // differ by identity.
  const isAmbiguous = JSON.stringify(found) !== JSON.stringify(otherwise);
  return typeof found === 'number' ? { pn: found, isAmbiguous } : { hp: found?.h, isAmbiguous };
}

type Placed = Position & { kind: MigrationKind };

function placeParagraph(
  oldPn: number,
  chain: BookMigrationTable[],
  last: BookMigrationTable,
  mode: DisplayMode,
): Placed | null {
  let pn = oldPn;
  let kind: MigrationKind = 'exact';
  for (const table of chain) {
    const step = decodeMigrationTable(table).mapPn(pn);
    kind = worse(kind, step?.kind ?? 'approx');
    // The last number reached is kept and looked up in the newest version. If 40 becomes 42 and
    // the next table has no step for 42, the place of 42 is used, with "approx" weighed into the
    // kind.
    if (!step) break;
    pn = step.pn;
  }
  const place = decodeMigrationTable(last).newPos(mode, pn);
  return place && { ...placedAt(place, kind), pn: place.pn };
}

function placeHeading(
  oldHp: number,
  chain: BookMigrationTable[],
  last: BookMigrationTable,
  mode: DisplayMode,
): Placed | null {
  let hp = oldHp;
  let kind: MigrationKind = 'exact';
  for (const table of chain) {
    // A heading may stand after the last paragraph, where no paragraph number can be mapped. With
    // 100 old and 104 new paragraphs, heading 100 becomes 104.
    const isAtEnd = hp >= table.n_old;
    const step = isAtEnd ? null : decodeMigrationTable(table).mapPn(hp);
    if (step && step.kind !== 'exact') kind = 'text';
    hp = isAtEnd ? table.n_new : (step?.pn ?? hp);
  }
  const { newHead, newPos } = decodeMigrationTable(last);
  // Where no heading has this number any more, the paragraph of that number gives the place.
  const place = newHead(mode, hp) ?? newPos(mode, hp);
  return place && { ...placedAt(place, kind), hp };
}

function placedAt(place: { pos: [number, number]; exact: boolean }, kind: MigrationKind): Placed {
  const [sectionIdx, paraIdx] = place.pos;
  // An inexact position overrides whatever the steps through the tables found.
  return { sectionIdx, paraIdx, kind: place.exact ? kind : 'approx' };
}

/**
 * The order of `MIGRATION_KINDS` is the ranking: a later kind is the worse one.
 */
function worse(one: MigrationKind, other: MigrationKind): MigrationKind {
  return MIGRATION_KINDS.indexOf(other) > MIGRATION_KINDS.indexOf(one) ? other : one;
}
