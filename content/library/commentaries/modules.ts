/** The commentaries that come as SWORD modules, with an entry in OSIS for each verse. */
import { type BookInfo, books } from '@core/bible/books';
import type { VerseCounts } from '@core/bible/text';
import { parseDocument } from 'htmlparser2';
import { readEntries } from '../../formats/sword';
import type { Folder } from '../../step';
import { type Block, cutRuns, plainText, runsOf, type Section } from '../book';
import { markupBlocks } from '../markupBlocks';
import { tidyRuns } from '../runs';
import { titleOf } from '../titles';
import { withQuotesClosed } from '../typography';
import {
  type Chapter,
  readVerseLabel,
  sectionsOf,
  verseHeading,
  withVersesTreated,
} from './comments';
import { withExtractsSigned } from './extracts';

/** Verse 0 is the heading of a chapter, and chapter 0 that of the book. */
interface ModuleEntry {
  book: BookInfo;
  chapter: number;
  verse: number;
  blocks: Block[];
}

/** `record` is the size of an index record, where it is not the usual one. */
function readModule(module: Folder, counts: VerseCounts, record?: number): ModuleEntry[] {
  const texts = { OT: readEntries(module, 'ot', record), NT: readEntries(module, 'nt', record) };
  const next = { OT: 2, NT: 2 };
  let previous = '';
  return books.flatMap((book) =>
    [0, ...(counts[book.id - 1] ?? [])].flatMap((verses, chapter) =>
      Array.from({ length: verses + 1 }, (_, verse) => {
        const osis = texts[book.testament][next[book.testament]++] ?? '';
        // The verses of a passage all point at its one entry.
        const text = osis === previous ? '' : withoutCodes(osis);
        const nodes = parseDocument(text, { xmlMode: true }).children;
        previous = osis;
        return { book, chapter, verse, blocks: markupBlocks(nodes) };
      }).filter(({ blocks }) => blocks.length > 0),
    ),
  );
}

/** What stood for a link in the electronic edition, and brackets that it could not print. */
function withoutCodes(osis: string): string {
  return (
    osis
      .replace(/#\(([\d, -]+)\)/g, '$1')
      .replace(/(?:\bSee )?Scofield "(<reference[^>]*>[^<]*<\/reference>)"/g, 'See on $1')
      .replace(/(?<=\w(?:<[^>]*>)*)\(See on/g, ' (See on')
      .replace(/\((see)\)/gi, '$1')
      // A list of references begins with its separator: "used of men in ; Luke 7:24".
      .replace(/(?<=[a-z).”"]) ?; (?=<reference)/g, ' ')
      .replace(/(?<=\S) (?=[;,] )/g, '')
      .replaceAll('==', '=')
      .replace(/(?<=[^\s>])--/g, '—')
      // What a reader has written beside a note.
      .replace(/ *SCOFIELD['’]S ["“]GAP["”] THEORY!/, '')
      .replace(/\{(?!\d\})/g, '[')
      .replace(/(?<!\{\d)\}/g, ']')
  );
}

function chaptersOf(entries: ModuleEntry[], blocksOf: (entry: ModuleEntry) => Block[]): Chapter[] {
  const chapters = new Map<string, Chapter>();
  for (const entry of entries) {
    const [book, number] = [entry.book, Math.max(entry.chapter, 1)];
    const chapter = chapters.get(`${book.id} ${number}`) ?? { book, number, blocks: [] };
    chapter.blocks.push(...blocksOf(entry));
    chapters.set(`${book.id} ${number}`, chapter);
  }
  return [...chapters.values()];
}

function textOf(block: Block): string {
  return block.type === 'table' ? '' : plainText(block.text);
}

/** A paragraph that opens with "Verses 3-5" gets that as its heading. */
function withVerseHeading(block: Block, { book, chapter }: ModuleEntry): Block[] {
  const label = readVerseLabel(textOf(block));
  if (!label || block.type !== 'p') return [block];
  const [, text] = cutRuns(runsOf(block.text), label.length);
  const heading = verseHeading(book, chapter, label.first, label.last);
  return plainText(text) ? [heading, { type: 'p', text }] : [heading];
}

export function conciseSections(module: Folder, counts: VerseCounts): Section[] {
  const chapters = chaptersOf(readModule(module, counts), (entry) =>
    entry.blocks.flatMap((block) => {
      // The other headings name the book and the chapter, as the section does.
      if (block.type === 'h2')
        return block.text === 'Chapter Outline'
          ? [{ type: 'p', text: [{ text: block.text, em: true }] }]
          : [];
      return withVerseHeading(block, entry).map(withoutDash);
    }),
  );
  return sectionsOf(
    chapters.map((chapter) => {
      const { book, number } = chapter;
      const blocks = joinTables(chapter.blocks);
      const verses = counts[book.id - 1]?.[number - 1] ?? 1;
      // Without any "Verses", the last paragraph treats the whole chapter.
      if (!blocks.some(({ type }) => type === 'h3'))
        blocks.splice(-1, 0, verseHeading(book, number, 1, verses));
      // Henry passes over no verse.
      return withVersesTreated({ ...chapter, blocks }, (_, verse) => verse <= verses);
    }),
  );
}

function withoutDash(block: Block): Block {
  if (block.type !== 'p' || !/^(?:--|\. )/.test(textOf(block))) return block;
  return { ...block, text: cutRuns(runsOf(block.text), 2)[1] };
}

/** Each row of a chapter's outline is a table in the source. */
function joinTables(blocks: Block[]): Block[] {
  const joined: Block[] = [];
  for (const block of blocks) {
    const last = joined.at(-1);
    if (last?.type === 'table' && block.type === 'table') last.rows.push(...block.rows);
    else joined.push(block);
  }
  return joined;
}

export function scofieldSections(module: Folder, counts: VerseCounts): Section[] {
  const chapters = chaptersOf(readModule(module, counts), ({ book, chapter, verse, blocks }) => {
    const kept = blocks.filter((block) => !textOf(block).startsWith('Read first chapter of'));
    if (verse === 0) return kept;
    // The book's introduction shares the entry of its first verse, whose notes have a catchword.

    const start = kept[0]?.type === 'h2' ? kept.findIndex(isCatchword) : 0;
    if (start < 0) return kept;
    return [
      ...kept.slice(0, start),
      verseHeading(book, chapter, verse),
      ...joinCatchwords(kept.slice(start)),
    ];
  });
  return sectionsOf(chapters);
}

function isCatchword(block: Block): boolean {
  return (
    block.type === 'p' &&
    runsOf(block.text).every(({ em }) => em) &&
    !textOf(block).includes('See on ')
  );
}

function joinCatchwords(blocks: Block[]): Block[] {
  const joined: Block[] = [];
  for (const block of blocks) {
    const last = joined.at(-1);
    if (block.type === 'p' && last?.type === 'p' && isCatchword(last))
      last.text = [...runsOf(last.text), { text: '—' }, ...runsOf(block.text)];
    else joined.push(block);
  }
  return joined;
}

export function treasurySections(
  module: Folder,
  counts: VerseCounts,
  withVersesQuoted: (chapter: Chapter) => Chapter,
): Section[] {
  const entries = readModule(module, counts, 12);
  const preface = entries.filter(({ chapter }) => chapter === 0).flatMap(({ blocks }) => blocks);
  const psalms = entries.filter(({ chapter }) => chapter > 0);
  const chapters = chaptersOf(psalms, psalmBlocks).map(withVersesQuoted);
  const sections = withExtractsSigned(sectionsOf(chapters));
  return [{ title: 'Preface', blocks: preface }, ...sections];
}

const UNMARKED_HEADING = /^(?:EXPOSITION|EXPLANATORY NOTES|HINTS (?:TO|FOR))[^a-z]{0,50}$/;
/** The exposition of Psalm 68 has headings of its own. */
const PART_AFTER_EXPOSITION = /^(?:EXPLANATORY|HINTS?|WORKS?)\b/i;

const POEM_LINE = /^(?![IVX\d]+\.|Ver|Whole |\(|[^a-z]*$).{1,64}$/;

/** Each line of a poem is a paragraph in the source. */
function joinPoems(blocks: Block[]): Block[] {
  const isLine = (block?: Block) => block?.type === 'p' && POEM_LINE.test(textOf(block));
  const joined: Block[] = [];
  for (const [at, block] of blocks.entries()) {
    const last = joined.at(-1);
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
  const text = textOf(block);
  const first = text.indexOf('{1}');
  const end = first < 0 ? -1 : text.indexOf('{1}', first + 1);
  if (end < 0 || block.type !== 'p') return block;
  const source = text.indexOf(' —', end);
  const [upToSource, credit] = cutRuns(runsOf(block.text), source < 0 ? text.length : source);
  let [runs, notes] = cutRuns(upToSource, end);
  for (let number = 9; number > 0; number -= 1) {
    const [call, place] = [plainText(runs), plainText(notes)].map((it) =>
      it.indexOf(`{${number}}`),
    );
    if (call === undefined || place === undefined || call < 0 || place < 0) continue;
    const [before, after] = cutRuns(runs, call);
    const [earlier, note] = cutRuns(notes, place);
    runs = [...before, { text: '', note: cutRuns(note, 4)[1] }, ...cutRuns(after, 3)[1]];
    notes = earlier;
  }
  return { ...block, text: tidyRuns([...runs, ...credit]) };
}

/** Only Spurgeon's own exposition gets verse headings; the extracts and hints keep their labels. */
function psalmBlocks(entry: ModuleEntry): Block[] {
  let isExposition = false;
  let lastHeading = '';
  const blocks = entry.blocks.map(
    (block): Block =>
      block.type === 'p' ? { ...block, text: withQuotesClosed(runsOf(block.text)) } : block,
  );
  return joinPoems(blocks).flatMap((block): Block[] => {
    const text = textOf(block);
    if (block.type === 'h2' || UNMARKED_HEADING.test(text)) {
      isExposition =
        /^EXPOSITION/i.test(text) || (isExposition && !PART_AFTER_EXPOSITION.test(text));
      return [{ type: 'h2', text: titleOf([text.replace(/^Psalm \d+ (?=OVERVIEW)/, '')]) }];
    }
    if (!isExposition) return [withNumberedNotes(block)];
    const parts = withVerseHeading(block, entry);
    // The first verse of Psalm 84 has no label.
    if (!lastHeading && parts[0]?.type === 'p')
      parts.unshift(verseHeading(entry.book, entry.chapter, Math.max(entry.verse, 1)));
    return parts.filter((part) => {
      if (part.type !== 'h3') return true;
      const isNew = part.text !== lastHeading;
      lastHeading = part.text;
      return isNew;
    });
  });
}
