/** From the text of a book file to the book. The page and the content build both read it here. */
import { runGeneratorSync, type Steps } from '../../steps';
import type { BookSection, DebateInfo, LoadedBook, TocEntry } from '../types';
import { cutAtDeclaredHeadings, cutAtLetters, cutAtMastheads, cutAtVerseMarkers } from './cutRules';
import {
  assignTocLevels,
  headOf,
  parseBookMeta,
  parseTableOfContents,
  readTocEntryAttrs,
  tocEntryOf,
} from './head';
import { cutAtInferredHeadings, tocFromHeadings } from './inferredHeadings';
import { scanChapters, scanSections } from './scanSections';
import { tocQualityGate } from './tocQualityGate';

/** The text of a file, or its pieces, of which each but the last ends with a section. */
type BookText = string | string[];
type Log = (line: string) => void;

interface ParseOptions {
  /** The numbers at which the text begins, when it is a piece of a file. */
  pnBase?: number;
  /**
   * The `hp` given to headings that stand before the first numbered paragraph of the piece.
   */
  hpBase?: number;
  /** Takes the sections as they stand. */
  windowed?: boolean;
  log?: Log;
}

/**
 * The order matters: the first rule that returns sections wins and the later ones are not tried.
 */
const CUT_RULES = [
  cutAtVerseMarkers,
  cutAtLetters,
  cutAtMastheads,
  cutAtDeclaredHeadings,
  cutAtInferredHeadings,
];

/**
 * Sections are scanned first. A file with none is read again as chapters, and a file with exactly
 * one is given to the cut rules. The gate then judges whatever came of it.
 */
export function* parseBookSections(
  text: BookText,
  debate: DebateInfo | null = null,
  hidden: ReadonlySet<number> | null = null,
  { pnBase = 0, hpBase = 0, windowed = false, log = () => {} }: ParseOptions = {},
): Steps<BookSection[]> {
  const pieces = [text].flat();
  let sections = yield* scanSections(pieces, { debate, hidden, pnBase, hpBase });
  // One section in a piece does not mean a book of one section, so a piece is neither cut nor
  // judged by the gate.
  if (windowed) return sections;
  const [first] = sections;
  if (!first) sections = yield* scanChapters(pieces.join(''), debate);
  else if (sections.length === 1) sections = yield* cutVolume(first, pieces[0] ?? '', log);
  yield;
  // The gate changes this array in place, so its result can be ignored here.
  tocQualityGate(sections, { log });
  return sections;
}

export function parseSectionsSync(...given: Parameters<typeof parseBookSections>): BookSection[] {
  return runGeneratorSync(parseBookSections(...given));
}

/** The first rule that applies cuts a book of one section. */
function* cutVolume(section: BookSection, text: string, log: Log): Steps<BookSection[]> {
  // Entries with an empty title or none become an empty list, which `flatMap` drops, so the rules
  // get no blank titles.
  const entryTitles = readTocEntryAttrs(headOf(text)).flatMap(({ title }) => title?.trim() || []);
  for (const rule of CUT_RULES) {
    yield;
    const cut = yield* rule({ title: section.title, blocks: section.paragraphs, entryTitles, log });
    if (cut) return cut;
  }
  return [section];
}

export function* parseBook(
  text: BookText,
  debate: DebateInfo | null = null,
  hidden: ReadonlySet<number> | null = null,
  log: Log = () => {},
): Steps<Pick<LoadedBook, 'meta' | 'tableOfContents' | 'sections'>> {
  // The head is read from the first piece alone, so that piece must hold all of it.
  const head = headOf([text].flat()[0] ?? '');
  const meta = parseBookMeta(head);
  log(`Loaded: "${meta.title}" by ${meta.author}`);
  yield;
  const declared = assignTocLevels(yield* parseTableOfContents(head));
  yield;
  const sections = yield* parseBookSections(text, debate, hidden, { log });
  log(
    `Parsed ${sections.length} sections${hidden ? ` (${hidden.size} ad paragraphs hidden)` : ''}`,
  );
  // Must follow the cutting, because headings serve as contents only if the book is still one
  // section.
  const tableOfContents = contentsOf(sections, declared, log);
  const counts = yield* countMarkup(sections);
  // A count of zero keeps the number that the head of the file gave.
  meta.scriptureCount = counts.scripture || meta.scriptureCount;
  meta.greekCount = counts.greek || meta.greekCount;
  return { meta, tableOfContents, sections };
}

/**
 * A single section gets its contents from the headings within it if there are at least two.
 * Otherwise the declared contents stand, and if none were declared, the sections themselves are
 * listed.
 */
function contentsOf(sections: BookSection[], declared: TocEntry[], log: Log): TocEntry[] {
  const headings = sections.length === 1 ? tocFromHeadings(sections[0]?.paragraphs ?? []) : [];
  if (headings.length <= 1) return declared.length > 0 ? declared : sections.map(tocEntryOf);
  log(`Built TOC from headings: ${headings.length} entries`);
  return headings;
}

function* countMarkup(sections: BookSection[]): Steps<{ scripture: number; greek: number }> {
  const counts = { scripture: 0, greek: 0 };
  for (const { paragraphs } of sections) {
    for (const [index, { text }] of paragraphs.entries()) {
      counts.scripture += text.match(/<scripture\s/g)?.length ?? 0;
      counts.greek += text.match(/<greek\s/g)?.length ?? 0;
      // Pauses after paragraphs 128, 256 and so on, so that a long section does not hold up the
      // caller.
      if (index % 128 === 127) yield;
    }
    yield;
  }
  return counts;
}

/** The first section when none has the number. */
export function findSectionByNumber(
  { sections }: Pick<LoadedBook, 'sections'>,
  number: unknown,
): BookSection | null {
  // The comparison is strict: the string "3" does not match section 3 and gives the first section.
  return sections.find((section) => section.number === number) ?? sections[0] ?? null;
}

export function getSectionParagraphs(book: Pick<LoadedBook, 'sections'>, number: unknown) {
  return findSectionByNumber(book, number)?.paragraphs ?? [];
}
