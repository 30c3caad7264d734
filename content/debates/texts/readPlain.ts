/** Reads a plain text whose lines were broken by hand, with a blank line between paragraphs. */
import type { DebateContentItem } from '@contract/debates';
import { isVerse } from '../../library/paragraphKinds';
import { LINE, NOTE, paragraph } from './paragraph';

/** How the paragraph begins with which another speaker begins; null for the reporter's own words. */
export type Turns = [opening: RegExp, speaker: string | null][];

interface Block {
  raw: string;
  notes: string[];
  isExtract: boolean;
}

/** "[Footnote 3: …]", also over several paragraphs. */
const FOOTNOTE = /^\[Footnote (\w+): /;
/** It stands by itself, before indented paragraphs. */
const FOOTNOTE_LABEL = /^Footnote (\d+):$/;
const ORNAMENT = /^[\s*-]*$/;
/** A paragraph whose lines all end before this was not broken to fit the page. */
const SHORT_LINE = 56;
/** What a speaker reads from others is set in from the margin. */
const EXTRACT_LINE = /^ {1,4}\S/;
const LONGEST_HEADING = 250;
const INITIALS = /^(?:[A-Z]\. ?){2,}$/;
const BY_THE_EDITOR = /^\[[^\]]+\]$/;
/** "Mr. Thompson rose, and said:" */
const ANNOUNCEMENT = /^.{1,99}:$/;

interface PlainOptions {
  turns?: Turns;
  headings?: RegExp;
  writer?: string;
  /** Another has printed them, as a quotation. */
  ownWordsInMarks?: boolean;
}

export function readPlain(
  lines: string[],
  { turns = [], headings, writer, ownWordsInMarks }: PlainOptions,
): DebateContentItem[] {
  let speaker = writer;
  const blocks = withFootnotesLifted(lines);
  const lastText = blocks.findLastIndex(({ raw }) => /[a-z]{3}/.test(raw));
  return blocks.map(({ raw, notes, isExtract }, index) => {
    const words = paragraph(raw, notes);
    const isOthers = isExtract || isVerse(words.text);
    const areOwn = ownWordsInMarks && !isOthers && /^(?:\d\w*\. )?["“]/.test(words.text);
    const turn = turns.find(([opening]) => opening.test(words.text));
    if (turn) speaker = turn[1] ?? undefined;
    const isSigned = index > lastText || INITIALS.test(words.text) || isName(words.text, writer);
    const isTitled = isInCapitals(words.text) || headings?.test(words.text);
    const isHeading = !isSigned && !isExtract && isTitled;
    const isReported = BY_THE_EDITOR.test(words.text) || (turn && ANNOUNCEMENT.test(words.text));
    const by = isReported ? undefined : speaker;
    return {
      ...(isHeading
        ? { type: 'heading' }
        : by && { speaker: by, ...((isOthers || areOwn) && { quoted: isOthers }) }),
      ...words,
    };
  });
}

function isName(text: string, name?: string): boolean {
  return text.replace(/\.$/, '') === name?.toUpperCase();
}

function isInCapitals(text: string): boolean {
  return text.length <= LONGEST_HEADING && /[A-Z]/.test(text) && !/[a-z]{2}/.test(text);
}

/** Puts each footnote where the sentence calls it. */
function withFootnotesLifted(lines: string[]): Block[] {
  const blocks: Block[] = [];
  let note: { add(text: string): void; isOver(isIndented: boolean): boolean } | undefined;

  for (const paragraphLines of paragraphsOf(lines)) {
    const raw = joinLines(paragraphLines);
    if (note?.isOver(/^\s/.test(paragraphLines[0] ?? ''))) note = undefined;
    const bracketed = FOOTNOTE.exec(raw);
    const start = bracketed ?? FOOTNOTE_LABEL.exec(raw);
    if (start) {
      const add = placeNote(blocks, `[${start[1]}]`);
      let isClosed = false;
      note = bracketed
        ? {
            add: (text) => {
              isClosed = text.endsWith(']');
              add(text.replace(/\]$/, ''));
            },
            isOver: () => isClosed,
          }
        : { add, isOver: (isIndented) => !isIndented };
    }
    if (note) note.add(raw.slice(start?.[0].length ?? 0));
    else blocks.push({ raw, notes: [], isExtract: isExtract(paragraphLines) });
  }
  return blocks;
}

/** Gives the function that adds to the note's text. A note whose call is lost ends its paragraph. */
function placeNote(blocks: Block[], call: string): (text: string) => void {
  const block = blocks.findLast(({ raw }) => raw.includes(call)) ?? blocks.at(-1);
  if (!block) throw new Error(`a footnote stands first: ${call}`);
  const at = block.raw.includes(call) ? block.raw.lastIndexOf(call) : block.raw.length;
  const index = block.raw.slice(0, at).split(NOTE).length - 1;
  block.raw = block.raw.slice(0, at) + NOTE + block.raw.slice(at + call.length);
  block.notes.splice(index, 0, '');
  return (text) => {
    block.notes[index] = `${block.notes[index]} ${paragraph(text).text}`.trim();
  };
}

function isExtract(lines: string[]): boolean {
  return lines.every((line) => EXTRACT_LINE.test(line));
}

function paragraphsOf(lines: string[]): string[][] {
  const paragraphs: string[][] = [[]];
  for (const line of lines) {
    if (ORNAMENT.test(line)) paragraphs.push([]);
    else paragraphs.at(-1)?.push(line);
  }
  return paragraphs.filter((each) => each.length > 0);
}

function joinLines(lines: string[]): string {
  const isVerse = lines.length > 1 && lines.every((line) => line.length < SHORT_LINE);
  return lines
    .map((line) => line.trim())
    .join(isVerse ? LINE : ' ')
    .replaceAll('_', '')
    .replaceAll('--', '—');
}
