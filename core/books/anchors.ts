import type { AnchorMigration, LibraryAnchor } from '@contract/library';
import { oneLine } from '../text/oneLine';
import { textOfParagraph } from './paragraphText';

export function makeLibraryAnchor(
  paragraph: { text?: string; pn?: number; hp?: number },
  bv?: string | null,
): LibraryAnchor {
  const text = hashedText(paragraph);
  const number = paragraphNumberOf(paragraph);
  return { ...(bv && { bv }), snip: text.slice(0, 80), ph: paragraphHash(text), ...number };
}

/** Stored places are found again by it, so it must never change. */
function hashedText(paragraph: { text?: string }): string {
  return oneLine(textOfParagraph(paragraph).replace(/<[^>]*>/g, ' '));
}

/** FNV-1a of 32 bits, over whole UTF-16 units. */
export function paragraphHash(text = ''): string {
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  return (hash >>> 0).toString(16).padStart(8, '0');
}

/** A paragraph has one number: its own, or else a heading's. */
export function paragraphNumberOf({
  pn,
  hp,
}: {
  pn?: number | null;
  hp?: number | null;
}): Pick<LibraryAnchor, 'pn' | 'hp'> | null {
  if (typeof pn === 'number') return { pn };
  return typeof hp === 'number' ? { hp } : null;
}

/** The record was moved by an uncertain guess, and the user has not looked at it yet. */
export function needsPlacementCheck(mig?: Partial<AnchorMigration> | null): boolean {
  if (!mig || mig.ack) return false;
  return mig.check === true || mig.kind === 'text' || mig.kind === 'approx';
}

export function withMoveAcknowledged<T extends { mig?: AnchorMigration }>(record: T): T {
  return record.mig ? { ...record, mig: { ...record.mig, ack: true } } : record;
}

/** Where a paragraph's notes are kept: "12::3::4". */
export function paragraphKey(bookId: string | number, sectionIdx: number, paraIdx: number): string {
  return `${bookId}::${sectionIdx}::${paraIdx}`;
}

/** From the end, because a book may be known by a title that has "::" in it. */
export function splitParagraphKey(key: string) {
  const [, bookId = key, section, paragraph] = /^(.*)::(.*)::(.*)$/s.exec(key) ?? [];
  return { bookId, sectionIdx: Number(section) || 0, paraIdx: Number(paragraph) || 0 };
}
