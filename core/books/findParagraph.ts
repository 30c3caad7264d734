/** From a link's paragraph number, indexes and quotation to a place in the reader's sections. */
import { runGeneratorSync, type Steps } from '../steps';
import { paragraphNumberOf } from './anchors';
import { lettersOnly, textOfParagraph } from './paragraphText';
import type {
  FileSectionIndex,
  ParagraphPlace,
  ReaderParagraph,
  ReaderSection,
  ReaderSectionIndex,
  SourceSection,
} from './types';

export interface ParagraphIndex {
  byPn: Map<number, ParagraphPlace>;
  byHp: Map<number, ParagraphPlace>;
}

interface ParagraphTarget {
  pn?: number | null;
  /** Links count in either numbering; the quotation tells which. */
  sectionIdx?: ReaderSectionIndex | FileSectionIndex | null;
  paraIdx?: number | null;
  snippet?: string | null;
}

export interface FoundParagraph {
  at: ParagraphPlace;
  how: 'pn' | 'para' | 'snippet';
}

type Sections = readonly ReaderSection[];

// Neither a section list nor a paragraph is changed once it is built.
const indexes = new WeakMap<Sections, ParagraphIndex>();
const letterForms = new WeakMap<ReaderParagraph, { text: string; notes: string[] }>();

/** The first paragraph to claim a number keeps it. */
export function indexParagraphs(sections: Sections): ParagraphIndex {
  const known = indexes.get(sections);
  if (known) return known;
  const index: ParagraphIndex = { byPn: new Map(), byHp: new Map() };
  const { byPn, byHp } = index;
  sections.forEach(({ paragraphs }, s) => {
    paragraphs.forEach(({ pn, hp, pnLead = [] }, p) => {
      for (const lead of pnLead) if (!byPn.has(lead)) byPn.set(lead, [s, p]);
      if (typeof pn === 'number' && !byPn.has(pn)) byPn.set(pn, [s, p]);
      else if (typeof hp === 'number' && !byHp.has(hp)) byHp.set(hp, [s, p]);
    });
  });
  indexes.set(sections, index);
  return index;
}

export function paragraphAtAnchor(
  anchor: { pn?: number | null; hp?: number | null } | null | undefined,
  { byPn, byHp }: ParagraphIndex,
): ParagraphPlace | null {
  if (typeof anchor?.pn === 'number') return byPn.get(anchor.pn) ?? null;
  return typeof anchor?.hp === 'number' ? (byHp.get(anchor.hp) ?? null) : null;
}

export function anchorOfParagraph(sections: Sections, s: ReaderSectionIndex, p: number) {
  return paragraphNumberOf(sections[s]?.paragraphs[p] ?? {});
}

/**
 * Where a section of the file begins in the reader's list, in which it may be folded into another
 * or stand at another index. Null when the book has no such section.
 */
export function placeOfFileSection(
  fileSections: readonly SourceSection[],
  sections: Sections,
  fileIndex: FileSectionIndex,
): ParagraphPlace | null {
  const own = sections.findIndex(({ xmlIdx, rawIdx }) => (xmlIdx ?? rawIdx) === fileIndex);
  if (own >= 0) return [own, 0];
  const { paragraphs = [] } = fileSections.find(({ xmlIdx }) => xmlIdx === fileIndex) ?? {};
  const index = indexParagraphs(sections);
  for (const paragraph of paragraphs) {
    const place = typeof paragraph === 'string' ? null : paragraphAtAnchor(paragraph, index);
    if (place) return place;
  }
  return null;
}

function lettersOf(paragraph: ReaderParagraph) {
  const known = letterForms.get(paragraph);
  if (known) return known;
  const fold = (marked: string) => lettersOnly(marked.replace(/<\/?[a-z][^>]*>/gi, ' '));
  const notes = paragraph.notes?.map(fold).filter(Boolean) ?? [];
  const forms = { text: fold(textOfParagraph(paragraph)), notes };
  letterForms.set(paragraph, forms);
  return forms;
}

/** `needle` is `lettersOnly`. A quotation from the file may have a footnote inside or run into one. */
export function snippetMatches(paragraph: ReaderParagraph | undefined, needle: string): boolean {
  if (!paragraph || !needle) return false;
  const { text, notes } = lettersOf(paragraph);
  if (text.includes(needle)) return true;
  if (notes.length === 0) return false;
  if ((text + notes.join('')).includes(needle)) return true;

  const withoutNotes = notes.reduce((rest, note) => rest.replaceAll(note, ''), needle);
  if (withoutNotes && text.includes(withoutNotes)) return true;
  return notes.some((note) => {
    const at = needle.indexOf(note.slice(0, 6));
    return at > 0 && text.includes(needle.slice(0, at)) && note.startsWith(needle.slice(at));
  });
}

/** The quotation wins over the numbers; where it stands nowhere, they still give a place. */
export function* lookForTarget(
  sections: Sections,
  target: ParagraphTarget,
): Steps<FoundParagraph | null> {
  const snippet = target.snippet?.replace(/&(?:quot|amp|lt|gt|apos);/g, ' ');
  const needle = lettersOnly(snippet).slice(0, 80);
  const candidate = expectedParagraph(sections, target, needle);
  const paragraph = candidate ? paragraphAt(sections, candidate.at) : undefined;
  if (!needle || snippetMatches(paragraph, needle)) return candidate;
  // Two hymns may have the same words.
  const at =
    (candidate && matchAcross(sections, candidate.at[0], needle)) ??
    (yield* nearestMatch(sections, needle, target.pn ?? paragraph?.pn ?? 0));
  return at ? { at, how: 'snippet' } : candidate;
}

/** An excerpt that a search gives may run over the end of a paragraph, or begin in the heading. */
function matchAcross(sections: Sections, s: number, needle: string): ParagraphPlace | null {
  const { title = '', paragraphs = [] } = sections[s] ?? {};
  const texts = [lettersOnly(title), ...paragraphs.map((paragraph) => lettersOf(paragraph).text)];
  const index = texts.join('').indexOf(needle);
  let end = 0;
  for (const [at, { length }] of index < 0 ? [] : texts.entries()) {
    end += length;
    // Most of it stands there.
    if (end > index + needle.length / 2) return [s, Math.max(0, at - 1)];
  }
  return null;
}

/** At once: for a target whose quotation is known to stand at or near its numbers. */
export function findTargetParagraph(
  sections: Sections | null | undefined,
  target: ParagraphTarget | null | undefined,
): FoundParagraph | null {
  return sections && target ? runGeneratorSync(lookForTarget(sections, target)) : null;
}

function expectedParagraph(
  sections: Sections,
  { pn, sectionIdx, paraIdx }: ParagraphTarget,
  needle: string,
): FoundParagraph | null {
  const { byPn } = indexParagraphs(sections);
  const numbered = typeof pn === 'number' && byPn.get(pn);
  if (numbered) return { at: numbered, how: 'pn' };
  if (typeof paraIdx !== 'number') return null;

  const s: number = Number.isInteger(sectionIdx) ? Number(sectionIdx) : 0;
  const inFile = sections.find(({ xmlIdx, pn0 }) => xmlIdx === s && pn0 !== undefined);
  const pn0 = (inFile ?? sections[s])?.pn0;
  const counted = pn0 !== undefined && byPn.get(pn0 + paraIdx);
  if (counted && snippetMatches(paragraphAt(sections, counted), needle.slice(0, 18))) {
    return { at: counted, how: 'para' };
  }
  return paragraphAt(sections, [s, paraIdx]) ? { at: [s, paraIdx], how: 'para' } : null;
}

/** Works outwards from the expected number, so that most of a long book is never looked at. */
function* nearestMatch(
  sections: Sections,
  needle: string,
  near: number,
): Steps<ParagraphPlace | null> {
  const { byPn } = indexParagraphs(sections);
  let last = 0;
  for (const pn of byPn.keys()) last = Math.max(last, pn);
  const start = Math.max(0, Math.min(near, last));
  const opening = openingPattern(needle);
  for (let distance = 0; distance <= last; distance++) {
    for (const pn of [start - distance, start + distance]) {
      const at = byPn.get(pn);
      const paragraph = at && paragraphAt(sections, at);
      if (!paragraph || !(paragraph.notes || opening.test(paragraph.text))) continue;
      if (snippetMatches(paragraph, needle)) return at;
    }
    yield;
  }
  return null;
}

/**
 * Finds the needle's first letters in marked-up text, and so spares folding every paragraph that
 * lacks them. Any letter outside ASCII may be one of them with an accent.
 */
function openingPattern(needle: string): RegExp {
  const letters = [...needle].slice(0, 8).map((letter) => `(?:${letter}|(?![a-z])\\p{L})`);
  return new RegExp(letters.join('(?:<[^>]*>|\\P{L})*'), 'iu');
}

function paragraphAt(sections: Sections, [s, p]: ParagraphPlace): ReaderParagraph | undefined {
  return sections[s]?.paragraphs[p];
}
