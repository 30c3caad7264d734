/**
 * A section is a work, or a book of one, with its chapters under headings: most chapters are a
 * single paragraph. A long work is cut between chapters.
 */
import { type Block, plainText, type Run, type Section } from '../book';
import { shortened, titleOf } from '../titles';
import { CALL, type Division, type Line } from './readTei';

/** In characters, without the notes. */
const LONG_SECTION = 45_000;
const LONGEST_TITLE = 90;
/** By itself such a title would not say what is cited. */
const PART_OF_WORK = /^(?:Elucidation|Book [IVX]+\b|Sec\. |General Note)/;

function isDivision(part: Line | Division): part is Division {
  return 'parts' in part;
}

/**
 * A division without a heading gives an empty string, which `sectionsOf` replaces by "Notes".
 */
function headOf({ head }: Division): string {
  return head ? titleOf([head.text.replaceAll(CALL, '').replaceAll('\n', ' ')]) : '';
}

export function volumeSections(divisions: Division[]): Section[] {
  // A top division with others inside it is a part of the volume, level 1; one that has only lines
  // is itself a work, level 2.
  return divisions.flatMap((division) =>
    sectionsOf(division, division.parts.some(isDivision) ? 1 : 2, ''),
  );
}

function sectionsOf(division: Division, level: 1 | 2 | 3, within: string): Section[] {
  const name = shorten(headOf(division).replace(/^[IVX]+\. /, '') || 'Notes');
  // "Book II" inside "On Water" becomes "On Water: Book II".
  const title = PART_OF_WORK.test(name) && within ? `${within}: ${name}` : name;
  const hasWorks = division.parts.some((part) => isDivision(part) && isWork(part));
  const sections: Section[] = [];
  let parts: (Line | Division)[] = [];
  let headNotes = notesOf(division.head);

  function endSection(): void {
    // The first section is made even when it is empty, since a part with nothing but works below
    // it must still give its title to `withAuthors`. After that, nothing collected means no
    // section.
    if (parts.length === 0 && sections.length > 0) return;
    const blocks = blocksOf(parts, headNotes);
    const first = parts.find(isDivision);
    if (sections.length === 0) sections.push({ title, level, blocks });
    else sections.push({ title: continuedTitle(title, first), level: 3, blocks });
    parts = [];
    headNotes = [];
  }

  for (const part of division.parts) {
    if (isDivision(part) && (level === 1 || hasWorks) && part.kind !== 'chapter') {
      // What was collected so far stands before the nested work, so it has to be closed first to
      // keep the order of the text.
      endSection();
      sections.push(...sectionsOf(part, level === 1 ? 2 : 3, title));
      continue;
    }
    // The length is tested before a division is added, so no chapter is split and a section can
    // exceed the limit: 44,000 characters and a chapter of 5,000 stay together, and the cut comes
    // before the next one.
    if (isDivision(part) && lengthOf(parts) > LONG_SECTION) endSection();
    parts.push(part);
  }
  endSection();
  return sections;
}

function isWork({ kind, parts }: Division): boolean {
  return kind === 'book' || (kind !== 'chapter' && parts.some(isDivision));
}

function shorten(title: string): string {
  return title.length > LONGEST_TITLE ? shortened(title) : title;
}

function continuedTitle(title: string, first?: Division): string {
  const label = first && /^(?:Chap(?:ter|\.) )?([IVXLC]+)\b/.exec(headOf(first))?.[1];
  // Drops what follows the number of a book: "Book II. Of Wells" goes on as "Book II, from Chapter
  // XII".
  const work = title.replace(/(\bBook [IVX]+)\..*/, '$1');
  return label ? `${work}, from Chapter ${label}` : `${work}, continued`;
}

/**
 * Counts the lines at every depth, but not the headings of the divisions.
 */
function lengthOf(parts: (Line | Division)[]): number {
  return parts.reduce(
    (sum, part) => sum + (isDivision(part) ? lengthOf(part.parts) : part.text.length),
    0,
  );
}

/** A heading cannot call for a note, so its notes go to the end of the next paragraph. */
function notesOf(head?: Line): Run[] {
  return (head?.notes ?? []).map(({ text }) => ({ text: '', note: text.trim() }));
}

function blocksOf(parts: (Line | Division)[], headNotes: Run[]): Block[] {
  const blocks: Block[] = [];
  let waiting = headNotes;
  function add(part: Line | Division): void {
    if (isDivision(part)) {
      if (part.head)
        blocks.push({ type: part.kind === 'chapter' ? 'h3' : 'h2', text: headOf(part) });
      waiting = [...waiting, ...notesOf(part.head)];
      part.parts.forEach(add);
      return;
    }
    // Splitting at the calls gives one piece more than there are calls, so piece 0 gets note 0 and
    // the last piece none. This holds only while a line has as many notes as calls.
    const runs = part.text
      .split(CALL)
      .map((text, at) => ({ text, note: part.notes[at]?.text.trim() }));
    // The waiting notes are kept here for the next paragraph that has text.
    if (!plainText(runs)) return;
    blocks.push({ type: 'p', text: [...runs, ...waiting] });
    waiting = [];
  }
  parts.forEach(add);
  // Notes with no paragraph after them become paragraphs themselves, so they are not lost.
  const leftOver = waiting.map(({ note = '' }): Block => ({ type: 'p', text: note }));
  return [...blocks, ...leftOver];
}
