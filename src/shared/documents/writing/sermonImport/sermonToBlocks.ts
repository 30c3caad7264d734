/**
 * Turns a sermon that the assistant has written into blocks: without what it says twice, with its
 * remarks to the writer taken out, and its sources in one list.
 */
import { isPrintBelow, isToCompare, withoutNotes } from '@contract/assistantService';
import { escapeHtml } from '@core/text/escapeHtml';
import { oneLine } from '@core/text/oneLine';
import { plainMarkdown, tableCells } from '@core/text/plainMarkdown';
import { splitSentences } from '@core/text/sentences';
import { withModelTrails } from '../byModel';
import type { BlockKind } from '../choices';
import { newWritingBlock, type WriterNote, type WritingBlock } from '../document';
import { findRepeatedRun } from '../repeatedText';
import { takeRemarks } from './remarks';
import { type MergedSermonSource, renumber, type SermonSource } from './sources';

export interface ConvertedSermon {
  /** As the answer writes it; empty when it has none. */
  title: string;
  blocks: SermonBlock[];
  notes: WriterNote[];
}

/** The heading that gives the title is marked until the sermon is inserted. */
export type SermonBlock = WritingBlock & { isTitle?: boolean };

const LATEST_START = 3;
/**
 * How many words of a cited passage go into its link, from which openSourceLink takes them as the
 * snippet for the library.
 */
const SNIPPET_WORDS = 40;

/**
 * The order matters. Repeated lines go first, so that a remark or citation said twice is not taken
 * twice. The blocks are then built from the renumbered text together with the renumbered sources,
 * since the new numbers fit only that list.
 */
export function sermonToBlocks(answer: string, sources: SermonSource[]): ConvertedSermon {
  const { body, remarks } = takeRemarks(withoutRepeatedLines(answer));
  const renumbered = renumber(body, sources);
  const { blocks, title } = toBlocks(renumbered.text, renumbered.sources);
  const notes: WriterNote[] = [
    ...remarks.map((text) => ({ type: 'generator' as const, text })),
    ...unfoundIn(renumbered.text).map((sentence) => ({
      type: 'mismatch' as const,
      text: `Look this up before you preach it: ${sentence}`,
    })),
    ...renumbered.missing.map((n) => ({
      type: 'source' as const,
      text: `The sermon cites [${n}], but ZA Riv sent no source with that number.`,
    })),
  ];
  return { title, blocks: withModelTrails(blocks), notes };
}

/** An answer sometimes begins anew, and says the same lines again. */
function withoutRepeatedLines(answer: string): string {
  const lines = answer.split(/\r?\n/);
  // One entry is compared for each line, so the positions found here also fit the untouched lines
  // that are filtered below.
  const repeated = findRepeatedRun(lines.map(oneLine), LATEST_START);
  return lines.filter((_, position) => !repeated.includes(position)).join('\n');
}

/** The service has marked what the sermon quotes otherwise than the print has it. */
const unfoundIn = (text: string): string[] =>
  sentencesWithNotes(plainMarkdown(text)).filter(isToCompare).map(withPlainNotes);

/** A quotation with its note, either of which may have sentences and lines of its own */
const NOTED = /[“‘][^‹›]*[”’][\s.,;:]*‹[^‹›]*›|‹[^‹›]*›/g;

/**
 * Each quotation with its note is swapped for an empty ‹› before the split, so that full stops and
 * line breaks inside it cannot cut it apart. “Come. Rest.” ‹A› Then go. gives two sentences, the
 * first being the whole quotation with its note. They are put back by shift, which relies on the
 * sentences still being in the order of the text.
 */
function sentencesWithNotes(text: string): string[] {
  const noted = text.match(NOTED) ?? [];
  return text
    .replace(NOTED, '‹›')
    .split(/\n|(?<=›) (?=\p{Lu})/u)
    .flatMap(splitSentences)
    .map((sentence) => oneLine(sentence.replace(/‹›/g, () => noted.shift() ?? '')));
}

/** “I am the door” (Jesus, John 10:9 KJV) */
const withPlainNotes = (text: string) => text.replace(/‹([^‹›]*)›/g, '($1)');

/** The lines of a hymn are one block, which ends with its note. */
const withVerseJoined = (text: string) =>
  text.replace(/[“‘][^“”‘‹›]*[”’](?=[\s.,;:]*‹)/g, (verse) => verse.replace(/\n>? ?/g, '\v'));

function toBlocks(text: string, sources: MergedSermonSource[]) {
  const blocks: SermonBlock[] = [];
  let title: string | undefined;
  // Verse has to be joined before the split, or each line of a hymn would become a paragraph. Its
  // line breaks travel as \v until inline turns them into HTML.
  const lines = withVerseJoined(text)
    .split('\n')
    .map((it) => it.trim());
  for (const written of lines) {
    // A heading loses its notes altogether, while other lines keep them in parentheses.
    const plain = written.startsWith('#') ? withoutNotes(written) : withPlainNotes(written);
    const line = tableCells(plain)?.join(' – ') ?? plain;
    // Five marks, or none followed by a space, make no heading, and such a line falls through to a
    // paragraph.
    const [, marks = '', heading = ''] = /^(#{1,4}) +(.+)$/.exec(line) ?? [];
    const [, item] = /^[-*] +(.+)$/.exec(line) ?? [];
    if (!line || /^\*?\(Answer shortened/.test(line)) continue;
    // This looks at the line as written, because in the plain one the marks ‹ and › have already
    // become parentheses.
    if (isPrintBelow(written)) blocks.push(block('quote', written.slice(1, -1)));
    else if (heading) {
      // Only the first heading with a single # gives the title. A later one is an ordinary
      // heading, and so is a ## that comes before it.
      const isTitle = marks === '#' && title === undefined;
      if (isTitle) title = heading;
      blocks.push({ ...block('heading', heading), ...(isTitle && { isTitle }) });
    } else if (line.startsWith('>')) blocks.push(quotation(line.slice(1).trim(), sources));
    else if (item) blocks.push(newWritingBlock('paragraph', `• ${inline(item)}`));
    else blocks.push(block('paragraph', line));
  }
  if (sources.length > 0) {
    blocks.push(block('heading', 'Sources'));
    blocks.push(...sources.map((source) => newWritingBlock('paragraph', sourceHtml(source))));
  }
  return { blocks, title: title ?? '' };
}

/**
 * Takes plain text, which inline escapes. What is HTML already, such as an entry of the source
 * list, goes straight to newWritingBlock.
 */
function block(kind: BlockKind, text: string): WritingBlock {
  return newWritingBlock(kind, inline(text));
}

/**
 * Escaping comes first, so that tags in the answer show as text and only those added here work.
 * Bold comes before italics, or **a** would become an italic a between two stray stars.
 */
function inline(text: string): string {
  return escapeHtml(text)
    .replace(/\*\*([^*]+)\*\*/g, '<b>$1</b>')
    .replace(/\*([^*\n]+)\*/g, '<i>$1</i>')
    .replaceAll('\v', '<br>');
}

function quotation(text: string, sources: MergedSermonSource[]): WritingBlock {
  // The numbers are the new ones by now. One for which no source was sent adds nothing.
  const lines = [...text.matchAll(/\[(\d+)\]/g)].flatMap(([, n]) => {
    const source = sources.find((it) => it.n === Number(n));
    return source ? [joinKnown(source.title, source.author, source.year) || source.ref] : [];
  });
  // A source that the quotation already names in full is not named again behind it, but still
  // counts among the block's sources.
  const unnamed = lines.filter((line) => !text.includes(line));
  const list = unnamed.length > 0 ? ` <i>(${escapeHtml(unnamed.join('; '))})</i>` : '';
  const note = 'Quoted by ZA Riv in a sermon from the library.';
  return newWritingBlock('evidence', inline(text) + list, { sources: lines, note });
}

function joinKnown(...parts: string[]): string {
  return parts.filter(Boolean).join(', ');
}

function sourceHtml(source: MergedSermonSource): string {
  const { n, ref, author, year, locs } = source;
  // A verse is its own place.
  const title = source.title === ref ? '' : source.title;
  const work = joinKnown(escapeHtml(author), title && `<i>${escapeHtml(title)}</i>`);
  const made = year && ` (${escapeHtml(year)})`;
  const places = locs.map((loc) => placeHtml(source, loc)).join('; ');
  // Work and year are joined without a comma, the places with one: [2] Author, Hymns (1880),
  // Section 3. Without places the comma goes too.
  return `[${n}] ${joinKnown(work + made, places)}`;
}

type Place = MergedSermonSource['locs'][number];

/**
 * A verse links to the Bible and a passage with a book id to its book; anything else is plain
 * text. openSourceLink reads these attributes back.
 */
function placeHtml({ kind, ref, bookId }: MergedSermonSource, { where, sectionIdx, text }: Place) {
  const link = (data: string, shown: string) => `<a href="#" ${data}>${escapeHtml(shown)}</a>`;
  if (kind === 'verse' && ref) return link(`data-qm-verse="${escapeHtml(ref)}"`, ref);
  const shown = where || 'Section';
  if (!bookId) return escapeHtml(shown);
  const snippet = oneLine(text).split(' ').slice(0, SNIPPET_WORDS).join(' ');
  // An unknown section is left empty, which is read back as undefined, while section 0 stays "0"
  // and is kept.
  const place = `data-qm-sec="${sectionIdx ?? ''}" data-qm-snip="${escapeHtml(snippet)}"`;
  return link(`data-qm-book="${escapeHtml(bookId)}" ${place}`, shown);
}
