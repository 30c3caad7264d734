/** The last way to cut a volume: at whatever looks like a heading. */
import type { Steps } from '../../steps';
import { oneLine } from '../../text/oneLine';
import type { BookParagraph, BookSection, TocEntry } from '../types';
import { countEach, sectionsAt, type Volume } from './cuts';

/**
 * A line with three digits in a row, four dots in a row, or one of these opening words is refused,
 * so "SERMON OF 1850" does not count as a heading. No flag for case is needed, as the line tested
 * is already all capitals.
 */
const NO_HEADING = /\d{3}|\.{4}|^(?:VOL|NO|TERMS|PRICE|PUBLISHED|ENTERED)\b/;

export function isInferredHeading({ type, text }: Pick<BookParagraph, 'type' | 'text'>): boolean {
  if (type !== 'p') return /^h[1-4]$/.test(type);
  const line = text.trim();
  // Inline tags in small letters also make the line differ from its upper case, so "<b>THE
  // END</b>" is refused.
  if (line.length < 8 || line.length > 80 || line !== line.toUpperCase()) return false;
  const capitals = line.match(/[A-Z]/g)?.length ?? 0;
  // "MR. A’S REPLY" has 9 capitals in 13 characters and passes. "1. 2. 3. SERMON" has 6 in 15,
  // less than half, and does not.
  return capitals >= 6 && capitals >= line.length / 2 && !NO_HEADING.test(line);
}

function headingsOf(blocks: BookParagraph[]) {
  return blocks.flatMap((block, index) => {
    if (!isInferredHeading(block)) return [];
    const text = block.text.trim();
    // The title loses its closing full stops but the key keeps them, so "REPLY" and "REPLY." are
    // counted as different lines when running heads are sought.
    return { index, title: text.replace(/\.+$/, '').trim(), key: text.toUpperCase() };
  });
}

export function tocFromHeadings(blocks: BookParagraph[]): TocEntry[] {
  return headingsOf(blocks).map(({ index, title }, i) => ({
    number: i + 1,
    title,
    type: 'chapter',
    level: 2,
    paragraphIndex: index,
  }));
}

/**
 * Null tells the caller that this rule does not apply: the volume has 20 blocks or fewer, or fewer
 * than three headings are left once the running heads are gone.
 */
export function* cutAtInferredHeadings(volume: Volume): Steps<BookSection[] | null> {
  const { log } = volume;
  if (volume.blocks.length <= 20) return null;
  const blocks: BookParagraph[] = [];
  for (const block of volume.blocks) {
    // One block can become two here. The indexes of the headings therefore point into this new
    // list, and the cuts must be made in it and not in `volume.blocks`.
    blocks.push(...splitAtTimeOut(block));
    yield;
  }

  const headings = withoutRunningHeads(headingsOf(blocks), log);
  if (headings.length < 3) return null;

  const chapters = sectionsAt(blocks, headings, { title: volume.title || 'Front Matter' });
  const sections = groupByProposition(chapters, log) ?? chapters;
  const result = `${sections.length} sections from ${headings.length} inferred headings`;
  log(`Patch 47: re-segmented 1 section -> ${result}`);
  return sections;
}

/** What is printed three times or more stood at the head of the pages. */
function withoutRunningHeads<Heading extends { key: string }>(
  headings: Heading[],
  log: Volume['log'],
): Heading[] {
  const counts = countEach(headings.map(({ key }) => key));
  // Where a line is dropped, all its copies go: a title printed three times gives no cut at all.
  const real = headings.filter(({ key }) => (counts.get(key) ?? 0) < 3);
  const dropped = headings.length - real.length;
  // With fewer than two headings left the filter would take away nearly all there is to cut at, so
  // the full list stands.
  if (dropped === 0 || real.length < 2) return headings;
  log(`dropped ${dropped} running-head cuts, ${real.length} real headings remain`);
  return real;
}

/** In a debate the next speech's heading often follows "[Time expired.]" in the same paragraph. */
function splitAtTimeOut(block: BookParagraph): BookParagraph[] {
  const marker = block.type === 'p' && /\[\s*Time expired\.?\s*\]/i.exec(block.text);
  if (!marker) return [block];
  const before = block.text.slice(0, marker.index).trim();
  const after = block.text.slice(marker.index + marker[0].length).trim();
  // Anything but a short line of capitals leaves the paragraph whole, marker included. That covers
  // a marker at the very end, where nothing follows and no capital is found.
  if (after.length > 90 || !/[A-Z]/.test(after) || /[a-z]/.test(after)) return [block];
  const heading = after.replace(/^["“]|["”]$/g, '').trim();
  // Both parts copy the other fields of the block, so they share one `pn`. A marker that opens the
  // paragraph leaves no text before it, and that empty part is dropped.
  return [before, heading].filter(Boolean).map((text) => ({ ...block, text }));
}

const PROPOSITION =
  /^((?:FIRST|SECOND|THIRD|FOURTH|FIFTH)\s+PROPOSITION|PROPOSITION\s*:)[.\s:—-]*/i;
const PART = { type: 'part', level: 1 };

/**
 * Makes a debate's propositions the parts under which its speeches stand. A heading names a
 * proposition alone, or with its speech: "FIRST PROPOSITION. MR. GRAY'S REPLY".
 */
function groupByProposition(chapters: BookSection[], log: Volume['log']): BookSection[] | null {
  const propositions = new Set<string>();
  const sections: BookSection[] = [];
  for (const chapter of chapters) {
    // "FIRST PROPOSITION. MR. GRAY'S REPLY" gives the opening "FIRST PROPOSITION. " and the name
    // "FIRST PROPOSITION", which leaves "MR. GRAY'S REPLY" as the speech. A title without a
    // proposition leaves both empty.
    const [opening = '', name = ''] = PROPOSITION.exec(chapter.title) ?? [];
    const proposition = oneLine(name).toUpperCase();
    const speech = chapter.title.slice(opening.length).trim();
    // Must be asked before the name is added to the set, or no proposition would ever be new.
    const isNew = !propositions.has(proposition);
    if (proposition) propositions.add(proposition);

    if (!proposition) sections.push(chapter);
    else if (speech.length > 3) {
      // The part is an empty parent; the paragraphs go with the speech pushed after it, so none
      // stands twice.
      if (isNew) sections.push({ ...chapter, ...PART, paragraphs: [] });
      sections.push({ ...chapter, title: speech });
    } else if (isNew) sections.push({ ...chapter, ...PART });
    else continueLast(sections, chapter);
  }
  // One proposition makes no hierarchy, and null lets the caller keep the flat chapters.
  if (propositions.size < 2) return null;
  log(`Patch 49: debate hierarchy — ${propositions.size} propositions as parents`);
  return sections.map((section, i) => ({ ...section, number: i + 1 }));
}

function continueLast(sections: BookSection[], { paragraphs }: BookSection): void {
  const last = sections.pop();
  // Puts a copy in place of the last section, so the chapter object that came in is not changed.
  if (last) sections.push({ ...last, paragraphs: [...last.paragraphs, ...paragraphs] });
}
