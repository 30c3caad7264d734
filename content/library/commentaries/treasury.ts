/*
 * Turns the module of a commentary on the Psalms into the sections of a book. Entries are read
 * from the module, those of chapter 0 become the preface, and the rest are grouped into chapters
 * while their blocks are reshaped. Reshaping closes quotations, joins lines of verse, recognises
 * headings, and then treats a psalm's exposition otherwise than the extracts and hints behind it.
 * Quoted verses are added to the finished chapters, and the signing of extracts comes last, on
 * whole sections.
 */
import type { VerseCounts } from '@core/bible/text';
import type { Folder } from '../../step';
import { type Block, cutRuns, plainText, runsOf, type Section } from '../book';
import { tidyRuns } from '../runs';
import { titleOf } from '../titles';
import { withQuotesClosed } from '../typography';
import { type Chapter, sectionsOf, verseHeading } from './comments';
import { withExtractsSigned } from './extracts';
import {
  chaptersOf,
  type ModuleEntry,
  readModule,
  textOf,
  withVerseHeading,
} from './moduleEntries';

/** In bytes: its long entries need more than the usual. */
const INDEX_RECORD = 12;

/** Spurgeon's Treasury of David. */
export function treasurySections(
  module: Folder,
  counts: VerseCounts,
  { withVersesQuoted }: { withVersesQuoted: (chapter: Chapter) => Chapter },
): Section[] {
  const entries = readModule(module, counts, INDEX_RECORD);
  const preface = entries.filter(({ chapter }) => chapter === 0).flatMap(({ blocks }) => blocks);
  const psalms = entries.filter(({ chapter }) => chapter > 0);
  const chapters = chaptersOf(psalms, psalmBlocks).map(withVersesQuoted);
  const sections = withExtractsSigned(sectionsOf(chapters));
  // The preface stands first and is there even if no entry has chapter 0; its blocks are then
  // empty and do not pass through `psalmBlocks`.
  return [{ title: 'Preface', blocks: preface }, ...sections];
}

/**
 * Headings that the source has as plain paragraphs. After the opening words no lower-case letter
 * may follow, so "HINTS TO PREACHERS" is one, but a sentence that begins with "EXPOSITION of" is
 * not.
 */
const UNMARKED_HEADING = /^(?:EXPOSITION|EXPLANATORY NOTES|HINTS (?:TO|FOR))[^a-z]{0,50}$/;
/** The exposition of Psalm 68 has headings of its own. */
const PART_AFTER_EXPOSITION = /^(?:EXPLANATORY|HINTS?|WORKS?)\b/i;

/**
 * A line has at most 64 characters and some lower-case letter. Numbered points, verse labels,
 * "Whole " and opening brackets are kept out, for they begin paragraphs of their own.
 */
const POEM_LINE = /^(?![IVX\d]+\.|Ver|Whole |\(|[^a-z]*$).{1,64}$/;

/** Each line of a poem is a paragraph in the source. */
function joinPoems(blocks: Block[]): Block[] {
  const isLine = (block?: Block) => block?.type === 'p' && POEM_LINE.test(textOf(block));
  const joined: Block[] = [];
  for (const [at, block] of blocks.entries()) {
    const last = joined.at(-1);
    // The line before is looked up in `blocks`, not in `joined`: there it may already be several
    // lines long and would no longer pass as one. With lines A, B and C, C is tested against B but
    // added to "A\nB".
    if (last?.type === 'p' && block.type === 'p' && isLine(block) && isLine(blocks[at - 1])) {
      joined[joined.length - 1] = {
        type: 'p',
        text: [...runsOf(last.text), { text: '\n' }, ...runsOf(block.text)],
      };
    } else joined.push(block);
  }
  return joined;
}

/** "…a goddess, {1} at the beginning… {1} Her name was Heki": the notes stand at the end. */
function withNumberedNotes(block: Block): Block {
  // The first `{1}` is the call in the text and the second begins the notes, so a block with fewer
  // than two is left as it is.
  const text = textOf(block);
  const first = text.indexOf('{1}');
  const end = first < 0 ? -1 : text.indexOf('{1}', first + 1);
  if (end < 0 || block.type !== 'p') return block;
  const source = text.indexOf(' —', end);
  // A source after " —" is set aside first and put back at the end; otherwise the last note would
  // swallow it.
  const [upToSource, credit] = cutRuns(runsOf(block.text), source < 0 ? text.length : source);
  let [runs, notes] = cutRuns(upToSource, end);
  // Counts down because each note is taken to reach to the end of `notes`. From "{1} a {2} b", 2
  // takes "b" and leaves "{1} a " for 1; counting up, 1 would take both.
  for (let number = 9; number > 0; number -= 1) {
    const mark = `{${number}}`;
    const [call, place] = [plainText(runs).indexOf(mark), plainText(notes).indexOf(mark)];
    // A number that lacks its call or its note is passed over, and its words stay with the note of
    // the next lower number.
    if (call < 0 || place < 0) continue;
    const [before, after] = cutRuns(runs, call);
    const [earlier, note] = cutRuns(notes, place);
    // The mark and its space are cut from the note, 4 characters, and the mark alone from the
    // text, 3.
    runs = [...before, { text: '', note: cutRuns(note, 4)[1] }, ...cutRuns(after, 3)[1]];
    notes = earlier;
  }
  return { ...block, text: tidyRuns([...runs, ...credit]) };
}

/** Only Spurgeon's own exposition gets verse headings; the extracts and hints keep their labels. */
function psalmBlocks(entry: ModuleEntry): Block[] {
  // Both variables carry over from block to block within one entry, so the blocks must be handled
  // in order.
  let isExposition = false;
  let lastHeading = '';
  const blocks = entry.blocks.map(
    (block): Block =>
      block.type === 'p' ? { ...block, text: withQuotesClosed(runsOf(block.text)) } : block,
  );
  return joinPoems(blocks).flatMap((block): Block[] => {
    const text = textOf(block);
    if (block.type === 'h2' || UNMARKED_HEADING.test(text)) {
      // Once begun, the exposition goes on through other headings until one that starts like
      // "EXPLANATORY", "HINTS" or "WORKS".
      isExposition =
        /^EXPOSITION/i.test(text) || (isExposition && !PART_AFTER_EXPOSITION.test(text));
      return [{ type: 'h2', text: titleOf([text.replace(/^Psalm \d+ (?=OVERVIEW)/, '')]) }];
    }
    if (!isExposition) return [withNumberedNotes(block)];
    const parts = withVerseHeading(block, entry);
    // The first verse of Psalm 84 has no label.
    if (!lastHeading && parts[0]?.type === 'p')
      parts.unshift(verseHeading(entry.book, entry.chapter, Math.max(entry.verse, 1)));
    // A verse heading equal to the last one is dropped, so that several paragraphs on one verse
    // stand under a single heading.
    return parts.filter((part) => {
      if (part.type !== 'h3') return true;
      const isNew = part.text !== lastHeading;
      lastHeading = part.text;
      return isNew;
    });
  });
}
