/** Reads the sections of a book file as they stand in it. */
import type { Steps } from '../../steps';
import type { BlockType, BookParagraph, BookSection, DebateInfo } from '../types';
import { tocEntryFrom } from './head';
import { detectSpeaker, type Speaker } from './speakers';
import {
  BLOCK_TAG,
  CHAPTER_TAG,
  cleanBlockText,
  decodeXmlEntities,
  elementsOf,
  elementText,
  leadingInteger,
  PARAGRAPH_TAG,
  parseXmlAttributes,
  SECTION_TAG,
  type XmlElement,
} from './xmlText';

interface Note {
  text: string;
  number: string | null;
}

interface ScanOptions {
  debate: DebateInfo | null;
  hidden: ReadonlySet<number> | null;
  pnBase: number;
  hpBase: number;
}

/** What carries over from one section to the next. */
interface Scan extends ScanOptions {
  /** Of the piece being read; they count from `pnBase`. */
  ordinals: Map<number, number>;
  /**
   * One more than the number of the last `<p>` passed. Headings take it as their `hp` without
   * using it up.
   */
  nextPn: number;
  /** The numbers and notes of empty paragraphs, for the next block with text. */
  leadPns: number[];
  leadNotes: Note[];
}

/**
 * Takes a note with no attribute or with an `n` of one to three digits; any other note stays in
 * the text. The `s` flag lets a note run over several lines.
 */
const NOTE = /<note(?:\s+n="(\d{1,3})")?>(.*?)<\/note>/gs;
const SHOWN_ELEMENT = /<(?:image|img|table|figure|graphic)\b/i;

/** The offset of each `<p>` element, with its position among them. */
export function* mapParagraphOrdinals(text: string): Steps<Map<number, number>> {
  const ordinals = new Map<number, number>();
  for (const { start } of elementsOf(text, PARAGRAPH_TAG)) {
    // The size is read before the entry is added, so the first paragraph gets 0.
    ordinals.set(start, ordinals.size);
    if (ordinals.size % 256 === 0) yield;
  }
  return ordinals;
}

/**
 * One scan serves all pieces, so numbers, waiting notes and `xmlIdx` run on from one piece to the
 * next.
 */
export function* scanSections(pieces: string[], options: ScanOptions): Steps<BookSection[]> {
  const carried = { nextPn: options.hpBase, leadPns: [], leadNotes: [] };
  const scan: Scan = { ...options, ...carried, ordinals: new Map() };
  const sections: BookSection[] = [];
  let xmlIdx = 0;
  for (const piece of pieces) {
    // Adds the count of the piece before, so it must come before the map is replaced. After a
    // piece with 40 paragraphs the next one begins at 40 plus the first base; for the first piece
    // the map is still empty and adds nothing.
    scan.pnBase += scan.ordinals.size;
    scan.ordinals = yield* mapParagraphOrdinals(piece);
    for (const element of elementsOf(piece, SECTION_TAG)) {
      const attributes = parseXmlAttributes(element.attributes);
      const body = yield* scanBlocks(element, scan, attributes.proofread === 'true');
      const entry = tocEntryFrom(attributes, sections.length);
      if (body) sections.push(Object.assign(entry, body, { xmlIdx }));
      // Goes up for a dropped section too, so that it stays the position in the file, while
      // `sections.length` counts those kept.
      xmlIdx += 1;
      yield;
    }
  }
  return sections;
}

/** Null for a section of nothing but hidden paragraphs. */
function* scanBlocks(
  section: XmlElement,
  scan: Scan,
  isProofread: boolean,
): Steps<Pick<BookSection, 'paragraphs' | 'pn0'> | null> {
  const paragraphs: BookParagraph[] = [];
  let pn0: number | undefined;
  let hasHidden = false;
  let speaker: Speaker | null = null;

  for (const block of elementsOf(section.inner, BLOCK_TAG)) {
    yield;
    // The number is taken before anything is skipped, so hidden and empty paragraphs still move
    // `nextPn` on.
    const number = takeNumber(block, section, scan);
    // The first numbered paragraph sets it, even when hidden or empty. A heading has no `pn` and
    // leaves it open.
    pn0 ??= number.pn;
    if (number.pn !== undefined && scan.hidden?.has(number.pn)) {
      hasHidden = true;
      // Skipped before its notes are read: a hidden paragraph passes neither notes nor number to
      // another.
      continue;
    }
    const { text, notes } = takeNotes(block.inner);
    // Catches a paragraph whose whole content was notes, and one with nothing but tags and spaces.
    // The latter stays if it shows an image or a table.
    if (!text || (notes.length === 0 && showsNothing(text))) {
      if (number.pn !== undefined) scan.leadPns.push(number.pn);
      if (block.name === 'p') handNotesOn(notes, paragraphs.at(-1), scan);
      continue;
    }
    // Where nobody is named the last speaker goes on. Each section starts again with no speaker.
    if (scan.debate) speaker = detectSpeaker(text, scan.debate) ?? speaker;
    const paragraph = Object.assign(paragraphOf(text, block, speaker), number);
    // Waiting notes stand before the block's own, in the order of the text. `splice(0)` also
    // empties the queue, so they are handed over once.
    addNotes(
      paragraph,
      scan.leadNotes.length > 0 ? [...scan.leadNotes.splice(0), ...notes] : notes,
    );
    if (scan.leadPns.length > 0) paragraph.pnLead = scan.leadPns.splice(0);
    if (isProofread) paragraph.proofread = true;
    paragraphs.push(paragraph);
  }

  // Without this return the loose reading below would bring the hidden text back as paragraphs.
  if (paragraphs.length === 0 && hasHidden) return null;
  return {
    ...(pn0 !== undefined && { pn0 }),
    paragraphs: paragraphs.length > 0 ? paragraphs : looseParagraphs(section.inner),
  };
}

/** The older form of the body. It has no notes, and none of it is hidden. */
export function* scanChapters(text: string, debate: DebateInfo | null): Steps<BookSection[]> {
  const numbering = { ordinals: yield* mapParagraphOrdinals(text), pnBase: 0, nextPn: 0 };
  const sections: BookSection[] = [];
  for (const chapter of elementsOf(text, CHAPTER_TAG)) {
    const paragraphs: BookParagraph[] = [];
    let speaker: Speaker | null = null;
    for (const block of elementsOf(chapter.inner, BLOCK_TAG)) {
      yield;
      // Taken before the test for empty text, so an empty block still uses up its number.
      const number = takeNumber(block, chapter, numbering);
      const blockText = cleanBlockText(block.inner);
      if (!blockText) continue;
      speaker = detectSpeaker(blockText, debate) ?? speaker;
      paragraphs.push({ ...paragraphOf(blockText, block, speaker), ...number });
    }
    const { number, title } = parseXmlAttributes(chapter.attributes);
    const position = sections.length + 1;
    // The title is removed with its text, or it would come back as the first paragraph. This runs
    // only for a chapter without usable blocks.
    const looseText = () => chapter.inner.replace(/<title>.*?<\/title>|<\/?content>/gs, '');
    sections.push({
      number: leadingInteger(number) || position,
      title: title || elementText(chapter.inner, 'title') || `Chapter ${position}`,
      type: 'chapter',
      level: 2,
      paragraphs: paragraphs.length > 0 ? paragraphs : looseParagraphs(looseText()),
    });
  }
  return sections;
}

function takeNumber(
  block: XmlElement,
  parent: XmlElement,
  numbering: Pick<Scan, 'ordinals' | 'pnBase' | 'nextPn'>,
): Pick<BookParagraph, 'pn' | 'hp'> {
  if (block.name !== 'p') return { hp: numbering.nextPn };
  // `block.start` counts from the start of the parent's content, while the map is keyed by offsets
  // in the whole text. The sum matches only if both come from the same string.
  const ordinal = numbering.ordinals.get(parent.innerStart + block.start);
  if (ordinal === undefined) return {};
  const pn = ordinal + numbering.pnBase;
  // After paragraph 2 a heading gets `hp` 3, the number of the paragraph that follows it.
  numbering.nextPn = pn + 1;
  return { pn };
}

function takeNotes(inner: string): { text: string; notes: Note[] } {
  const notes: Note[] = [];
  if (!inner.includes('<note')) return { text: cleanBlockText(inner), notes };
  // Notes are taken out before the rest is cleaned, so their words never run into the sentence. An
  // empty note vanishes from both text and list.
  const rest = inner.replace(NOTE, (_, number: string | undefined, noteText: string) => {
    const text = decodeXmlEntities(noteText).trim();
    if (text) notes.push({ text, number: number ?? null });
    return '';
  });
  return { text: cleanBlockText(rest), notes };
}

function showsNothing(text: string): boolean {
  return /^(?:<[^>]*>|&nbsp;|\s)*$/.test(text) && !SHOWN_ELEMENT.test(text);
}

/** The notes of an empty paragraph belong to the paragraph before it, or else to the next block. */
function handNotesOn(notes: Note[], previous: BookParagraph | undefined, scan: Scan): void {
  // After a heading, or at the start of a section, the notes wait for the next block with text,
  // which may stand in the next section.
  if (previous?.type === 'p') addNotes(previous, notes);
  else scan.leadNotes.push(...notes);
}

function addNotes(paragraph: BookParagraph, added: Note[]): void {
  if (added.length === 0) return;
  // Notes already there without numbers are filled up with null, so that both lists keep the same
  // length and order.
  const { notes = [], noteNums = notes.map(() => null) } = paragraph;
  const numbers = [...noteNums, ...added.map(({ number }) => number)];
  paragraph.notes = [...notes, ...added.map(({ text }) => text)];
  // The list of numbers is left out as long as no note has one.
  if (numbers.some(Boolean)) paragraph.noteNums = numbers;
}

function paragraphOf(text: string, block?: XmlElement, speaker?: Speaker | null): BookParagraph {
  const author = block && /\bauthor="([^"]*)"/.exec(block.attributes)?.[1];
  // `author` is left out when the block has no such attribute, whereas `page` and the speaker
  // fields are then null.
  return {
    ...(author !== undefined && { author: decodeXmlEntities(author) }),
    text,
    type: (block?.name ?? 'p') as BlockType,
    page: block?.attributes ? leadingInteger(/\bpage="([^"]*)"/.exec(block.attributes)?.[1]) : null,
    speaker: speaker?.name ?? null,
    speakerPosition: speaker?.position ?? null,
  };
}

/** Text that stands in no block is cut at its blank lines. */
function looseParagraphs(inner: string): BookParagraph[] {
  // Each tag becomes a line break, so two adjacent tags cut the text as a blank line does, but a
  // single tag within a line does not. These paragraphs get no `pn`.
  return inner
    .replace(/<[^>]*>/g, '\n')
    .split(/\n{2,}/)
    .map((piece) => cleanBlockText(piece))
    .filter(Boolean)
    .map((text) => paragraphOf(text));
}
