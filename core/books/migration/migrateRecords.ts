/** Moves all the user's records of one kind into the versions of their books that are served now. */

import type { LibraryBookmark, LibraryParagraphNote, LibraryTag } from '@contract/library';
import { addToGroup } from '../../groupBy';
import { isPlainObject } from '../../isPlainObject';
import { paragraphHash, paragraphKey, splitParagraphKey } from '../anchors';
import { type BookMigrationContext, mapSection, migrateAnchor } from './migrateAnchor';
import { dateUnstampedAnchor, migrationChain } from './table';

export type ContextFor = (bookId: string) => BookMigrationContext | null | undefined;

/**
 * `changed` counts the records that were moved, completed or merged; `all` is built anew and the
 * input stays as it was.
 */
interface Migrated<Value> {
  all: Record<string, Value>;
  changed: number;
}

export function migrateLibraryNotes(
  notes: Record<string, LibraryParagraphNote[]>,
  contextFor: ContextFor,
): Migrated<LibraryParagraphNote[]> {
  // Keyed by id across all books and paragraphs, so that copies of a note meet even when they are
  // stored under different keys.
  const byId = new Map<string, { key: string; note: LibraryParagraphNote }>();
  let changed = 0;

  for (const [key, list] of Object.entries(notes)) {
    const { bookId, ...place } = splitParagraphKey(key);
    const context = contextFor(bookId);
    for (const [index, stored] of list.filter(isPlainObject).entries()) {
      // A note that gets an id here is a new object, and so counts as changed below even when it
      // does not move.
      const old = stored.id ? stored : { ...stored, id: idFor(stored, key, index) };
      // The indexes in the key win over those in the note, because the key is where the note is
      // really kept.
      const anchor = context && migrateAnchor({ ...old, ...place }, context);
      const note = anchor ? { ...old, ...anchor } : old;
      const newKey = anchor
        ? paragraphKey(context.into ?? bookId, anchor.sectionIdx, anchor.paraIdx)
        : key;
      if (note !== stored) changed += 1;

      // The sync brings a note twice when one device has moved it and another has not.
      const earlier = byId.get(note.id);
      if (earlier) changed += 1;
      // The earlier copy may already be filed under the book it was merged into, so the version is
      // asked for by its new key.
      const current = earlier && contextFor(splitParagraphKey(earlier.key).bookId)?.current;
      if (!earlier || supersedes(note, earlier.note, current)) {
        byId.set(note.id, { key: newKey, note });
      }
    }
  }

  // Grouped only now, when one copy of each note is left; notes from several old paragraphs may
  // share a new one.
  const all = new Map<string, LibraryParagraphNote[]>();
  for (const { key, note } of byId.values()) addToGroup(all, key, note);
  return { all: Object.fromEntries(all), changed };
}

/** Two devices that find the same note without an id give it the same one. */
function idFor({ created, text }: LibraryParagraphNote, key: string, index: number): string {
  // Made only from what is stored, never from the clock or chance. The index keeps two notes of
  // the same text in one paragraph apart.
  return `ln_${created ?? 0}_${paragraphHash(`${key} ${index} ${text}`)}`;
}

function supersedes(note: LibraryParagraphNote, earlier: LibraryParagraphNote, current?: string) {
  // Between versions the copy in the current one wins, even if the other was edited later. If the
  // book has no context, the earlier copy stays.
  if (note.bv !== earlier.bv) return current !== undefined && note.bv === current;
  const timeOf = ({ edited, created }: LibraryParagraphNote) => edited ?? created ?? 0;
  // On equal times the copy met first stays.
  return timeOf(note) > timeOf(earlier);
}

/** Hashtags or bookmarks, by book id. */
export function migrateKeyedAnchors<Mark extends LibraryTag | LibraryBookmark>(
  marks: Record<string, Mark[]>,
  contextFor: ContextFor,
): Migrated<Mark[]> {
  const all = new Map<string, Mark[]>();
  let changed = 0;
  for (const [bookId, list] of Object.entries(marks)) {
    const context = contextFor(bookId);
    for (const old of list.filter(isPlainObject)) {
      const moved = context && moveMark(old, context);
      if (moved) changed += 1;
      // Only a moved mark goes to the merged book; one that could not be placed stays under its
      // old id.
      const target = (moved && context.into) || bookId;
      const placed = all.get(target) ?? [];
      // The first mark with an id is kept and later ones are dropped. Marks without an id cannot
      // be compared, so they all stay.
      if (!old.id || !placed.some(({ id }) => id === old.id)) placed.push(moved ?? old);
      all.set(target, placed);
    }
  }
  return { all: Object.fromEntries(all), changed };
}

/** Null when it stays as and where it is. */
function moveMark<Mark extends LibraryTag | LibraryBookmark>(
  mark: Mark,
  context: BookMigrationContext,
): Mark | null {
  // A mark without a section has no place to map. Returning it as it is, not null, makes the
  // caller file it under the merged book.
  if (mark.sectionIdx == null) return context.into ? mark : null;
  const place = { sectionIdx: Number(mark.sectionIdx), paraIdx: Number(mark.paraIdx) || 0 };
  // An unreadable date parses to NaN, which becomes null here.
  const created = Date.parse(mark.createdAt) || null;
  const anchor = migrateAnchor({ ...mark, ...place, created }, context);
  // A mark without a paragraph was looked up as paragraph 0; null is put back so that it does not
  // turn into a mark on one paragraph.
  return anchor && { ...mark, ...anchor, ...(mark.paraIdx == null && { paraIdx: null }) };
}

interface ReadingPosition {
  section?: number;
  scrollTop?: number;
  timestamp?: number;
  bv?: string;
}

export function migrateReadingPositions<Position extends ReadingPosition>(
  positions: Record<string, Position>,
  contextFor: ContextFor,
): Migrated<Position> {
  // The loop runs over the original entries while this copy changes, so a deletion or replacement
  // does not disturb it.
  const all = new Map(Object.entries(positions));
  let changed = 0;
  for (const [bookId, old] of Object.entries(positions)) {
    const context = contextFor(bookId);
    // A retired book's position may have taken this one's place already.
    const moved = context && all.get(bookId) === old && movePosition(old, context);
    if (!moved) continue;
    changed += 1;
    // The old id goes even if its position then loses to the rival below.
    if (context.into) all.delete(bookId);
    const rival = context.into && all.get(context.into);
    // A merged book keeps the newer of two positions, and its own on a tie: 300 replaces 200, but
    // 200 does not replace 200.
    const isNewest = !rival || (rival.timestamp ?? 0) < (old.timestamp ?? 0);
    if (isNewest) all.set(context.into ?? bookId, moved);
  }
  return { all: Object.fromEntries(all), changed };
}

function movePosition<Position extends ReadingPosition>(
  old: Position,
  { tables, current, mode, into }: BookMigrationContext,
): Position | null {
  if (!old || old.bv === current) return null;
  const from = old.bv || dateUnstampedAnchor(tables, old.timestamp, current).version;
  // Only the stamp is missing, so section and scroll offset still hold.
  if (from === current) return { ...old, bv: current };
  const chain = migrationChain(tables, from, current);
  // Without a chain of tables the position is left as stored, under its old version.
  if (!chain) return null;
  const oldSection = Number(old.section) || 0;
  const section = mapSection(chain, mode, oldSection);
  // The scroll offset was measured in the old section, so it restarts at 0 when the section index
  // differs or the book was merged into another.
  return {
    ...old,
    section,
    bv: current,
    ...((section !== oldSection || into) && { scrollTop: 0 }),
  };
}
