/*
 * Turns loose navigation data and search results into clean lists of hits, and does the arithmetic
 * of stepping through them. Whatever the source, a hit passes through readHit, so later code can
 * count on whole numbers or null. A plan exists only for two or more distinct hits; hitToTarget
 * then converts one of them into something the reader can look up.
 */
import type { LibraryHit } from '@contract/library';
import type { ReaderTarget } from '@core/books/types';

/** At least two different hits, and the one to start at. */
export interface HitPlan {
  hits: LibraryHit[];
  index: number;
}

type HitFields = Partial<Record<'hits' | 'hitIdx' | 'sectionIdx' | 'paraIdx', unknown>>;

/** Navigation data may give its numbers as text. */
export function wholeOrNull(value: unknown): number | null {
  // Number('') and Number(null) are both 0, which would pass for a real index. Past this check
  // '12' gives 12, while '1.5' and 'x' give null.
  if (value === '' || value == null) return null;
  return Number.isInteger(Number(value)) ? Number(value) : null;
}

export function buildHitPlan(data?: HitFields | null): HitPlan | null {
  if (!Array.isArray(data?.hits)) return null;
  const distinct = new Map<string, LibraryHit>();
  for (const hit of data.hits.filter(Boolean).map(readHit)) {
    // A section alone is too vague to be a hit: it takes a paragraph, a pn or a term.
    if (hit.paraIdx === null && hit.pn === null && !hit.term) continue;
    // A pn outranks the position, so two hits with pn 10 are one even if their sections differ.
    // Others compare as "2:5"; those with only a term come down to one per section.
    const identity = hit.pn === null ? `${hit.sectionIdx}:${hit.paraIdx}` : `pn${hit.pn}`;
    if (!distinct.has(identity)) distinct.set(identity, hit);
  }
  const hits = [...distinct.values()];
  if (hits.length < 2) return null;

  const asked = wholeOrNull(data.hitIdx);
  if (asked !== null && hits[asked]) return { hits, index: asked };
  const [section, paragraph] = [wholeOrNull(data.sectionIdx), wholeOrNull(data.paraIdx)];
  const index = hits.findIndex((hit) => hit.sectionIdx === section && hit.paraIdx === paragraph);
  // When nothing matches, findIndex gives -1, and the plan starts at its first hit.
  return { hits, index: Math.max(index, 0) };
}

function readHit(hit: Partial<LibraryHit>): LibraryHit {
  // A term is kept only with a section, since it is looked for from that section on.
  const sectionIdx = wholeOrNull(hit.sectionIdx);
  return {
    sectionIdx,
    paraIdx: wholeOrNull(hit.paraIdx),
    pn: wholeOrNull(hit.pn),
    quote: hit.quote ? String(hit.quote) : null,
    ...(hit.term && sectionIdx !== null && { term: String(hit.term) }),
  };
}

interface Passage {
  bookId: unknown;
  sectionIdx?: number | null;
  paraIdx?: number | null;
  snippet?: string | null;
}

export function hitsFromPassages(passages: readonly Passage[], slug: string | null): LibraryHit[] {
  return passages
    .filter(({ bookId, paraIdx }) => bookId === slug && wholeOrNull(paraIdx) !== null)
    .map(({ sectionIdx, paraIdx, snippet }) => readHit({ sectionIdx, paraIdx, quote: snippet }));
}

/** One hit for each chapter. Its section is counted in the book's file. */
export function hitsFromChapterMatches(
  matches: readonly { chapterIndex?: number | null }[],
  term: string,
): LibraryHit[] {
  const chapters = new Set(matches.flatMap(({ chapterIndex }) => wholeOrNull(chapterIndex) ?? []));
  // Sorted as numbers, because the default order compares text and would put 10 before 2.
  return [...chapters].sort((a, b) => a - b).map((sectionIdx) => readHit({ sectionIdx, term }));
}

/** Wraps both ways. */
export function stepHitIndex(index: number, count: number, direction: number): number {
  if (count === 0) return 0;
  // The second remainder mends the negative one: with 3 hits, stepping back from 0 gives -1, then
  // 2.
  return (((index + (direction < 0 ? -1 : 1)) % count) + count) % count;
}

export function hitLabel(index: number, count: number): string {
  return `Hit ${index + 1} of ${count}`;
}

export function hitToTarget(hits: LibraryHit[], index: number): ReaderTarget | null {
  const hit = hits[index];
  if (!hit) return null;
  const { sectionIdx, paraIdx, pn, quote, term } = hit;
  return { sectionIdx, paraIdx, pn, bv: null, snippet: quote || term || null, noteId: null };
}
