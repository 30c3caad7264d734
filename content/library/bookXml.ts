/** The one writer of the library's book files. */
import type { FindOptions } from '@core/bible/references/scriptureRef';
import type { VerseExists } from '@core/bible/verseCounts';
import { leadingPageNumber } from '@core/books/text/printedPages';
import { escapeHtml } from '@core/text/escapeHtml';
import { type Block, type Book, type Cell, runsOf, type Section, type Text } from './book';
import { withWordsJoined } from './hyphens';
import { escapeText, markReferences, runXml, unmarkedRunXml } from './inlineXml';
import { type NoteCall, withNotes } from './noteCalls';
import { curlQuotes, withCurledQuotes } from './typography';

const SECTION_TYPES = { 1: 'part', 2: 'chapter', 3: 'section' };
/** The form has three digits for a note's number. */
const LAST_NOTE_NUMBER = 999;

/**
 * What the blocks of one section share while they are written. Paragraphs and tables draw on the
 * same counter, so their numbers run on from one to the other.
 */
interface Context {
  references?: FindOptions;
  /** Notes are counted within their section. */
  nextNoteNumber(): number;
}

/**
 * Without `verseExists` neither references nor Greek are marked: a lexicon is full of both, and the
 * reader finds its references by the notation of that lexicon.
 */
export function bookXml(book: Book, verseExists?: VerseExists): string {
  const { row, sections, source, listsChapters } = book;
  // Stays undefined without `verseExists`, and paragraphXml then takes the plain way for both
  // references and Greek.
  const references = verseExists && { verseExists, listsChapters };
  const content = withWordsJoined(sections).map((section, index) =>
    sectionXml(section, index, references),
  );
  // Splitting gives one piece more than there are tags, hence the 1 taken off for each section.
  // The content has to be written before this can count it.
  const count = (tag: string) => content.reduce((sum, xml) => sum + xml.split(tag).length - 1, 0);
  const meta = {
    title: row.title,
    author: row.author,
    year: row.year ?? '',
    category: row.categories[0],
    description: row.description,
    scriptureCount: count('<scripture '),
    greekCount: count('<greek '),
    sectionCount: sections.length,
    sourceType: source.type,
    sourceId: source.id,
    schemaVersion: '3.0',
  };
  return [
    '<?xml version="1.0" encoding="UTF-8"?>',
    `<book id="${row.slug}" version="3.0" xmlns="urn:quillmeridian:book">`,
    '<meta>',
    ...Object.entries(meta).map(([name, value]) => `<${name}>${escapeText(`${value}`)}</${name}>`),
    '</meta>',
    '<toc>',
    ...sections.map((section, index) => `<entry${sectionAttributes(section, index)}/>`),
    '</toc>',
    '<content>',
    ...content,
    '</content>',
    '</book>\n',
  ].join('\n');
}

function sectionXml(section: Section, index: number, references?: FindOptions): string {
  let notes = 0;
  // The first note gets 0 % 999 + 1 = 1 and the 999th gets 999. The 1000th is 1 again, so a number
  // isn't unique in a section with more notes than that.
  const context = { references, nextNoteNumber: () => (notes++ % LAST_NOTE_NUMBER) + 1 };
  const blocks = section.blocks.map((block) => blockXml(block, context));
  return [
    `<section${sectionAttributes(section, index)} proofread="true">`,
    ...blocks,
    '</section>',
  ].join('\n');
}

/**
 * Serves both the table of contents and the section itself, so that the two agree on the id: index
 * 0 is "ch1" in both.
 */
function sectionAttributes(section: Section, index: number): string {
  const { title, level = 2, author, year, blocks } = section;
  const [number, type, startPage] = [index + 1, SECTION_TYPES[level], blocks[0]?.page];
  // An unknown year (null) is written as an empty attribute, while one that isn't given is left
  // out. An author of "" is likewise written, which keeps an unsigned piece apart from one by the
  // book's author.
  return attributes({
    id: `ch${number}`,
    number,
    title: curlQuotes(title),
    type,
    level,
    author,
    year: year === null ? '' : year,
    startPage,
  });
}

function attributes(values: Record<string, string | number | undefined>): string {
  return Object.entries(values)
    .map(([name, value]) => (value === undefined ? '' : ` ${name}="${escapeHtml(`${value}`)}"`))
    .join('');
}

/**
 * Tables are written within a `p`, so the reader gets them as paragraphs. Headings have their
 * quotes curled and are escaped, but no references are marked in them.
 */
function blockXml(block: Block, context: Context): string {
  const place = attributes({ page: block.page, author: block.author });
  if (block.type === 'p') {
    const xml = paragraphXml(block.text, context);
    // The reader would take the number of a stanza or a verse for a page that a scan has left.
    return `<p${place}>${!block.page && leadingPageNumber(xml) ? xml.replace(/^\d+/, '$&.') : xml}</p>`;
  }
  if (block.type === 'table') return `<p${place}>${tableXml(block.rows, context)}</p>`;
  return `<${block.type}${place}>${escapeText(curlQuotes(block.text))}</${block.type}>`;
}

function paragraphXml(text: Text, { references, nextNoteNumber }: Context): string {
  const marked = (words: Text) => {
    // All runs are curled together, since a quotation may open in one and close in another.
    const runs = withCurledQuotes(runsOf(words));
    return references ? markReferences(runs, references) : runs;
  };
  const toXml = references ? runXml : unmarkedRunXml;
  const calls: NoteCall[] = [];
  let xml = '';
  for (const run of marked(text)) {
    xml += toXml(run);
    // A note is marked up like the text that calls it, but apart from it, so its quotes don't pair
    // with those of the paragraph. One that comes out empty takes no number.
    const note = run.note && marked(run.note).map(toXml).join('');
    // The place is an offset into the XML written so far, just behind the run. It holds only as
    // long as nothing before it changes, so withNotes has to see this very string.
    if (note) calls.push({ at: xml.length, number: nextNoteNumber(), xml: note });
  }
  return withNotes(xml, calls);
}

/** The notes of a row stand in a row of their own below it, where the reader looks for them. */
function tableXml(rows: Cell[][], { nextNoteNumber }: Context): string {
  // The widest row decides, with spanned columns counted: cells of 1 and 2 columns make 3. A table
  // without rows gives -Infinity, which is never written, as there is no row to use it.
  const width = Math.max(...rows.map((row) => row.reduce((sum, c) => sum + (c.colspan ?? 1), 0)));
  const xml = rows.map((row) => {
    const notes: string[] = [];
    // Of a run's markup only italics and notes are kept in a cell: bold and references are not
    // written. It calls itself for the text of a note.
    const cellText = (text: Text): string =>
      withCurledQuotes(runsOf(text))
        .map((run) => {
          const words = escapeText(run.text).replaceAll('\n', '<br/>');
          const shown = run.em && words ? `<em>${words}</em>` : words;
          // A run without words still shows the number of its note.
          if (!run.note) return shown;
          const number = nextNoteNumber();
          notes.push(`<strong>Note n${number}.</strong> ${cellText(run.note)}`);
          return `${shown}<em>[n${number}]</em>`;
        })
        .join('');
    const cells = row.map(({ text, isHeader, colspan, rowspan }) => {
      const name = isHeader ? 'th' : 'td';
      return `<${name}${attributes({ colspan, rowspan })}>${cellText(text)}</${name}>`;
    });
    const noteRow = `<tr><td colspan="${width}">${notes.join('<br/>')}</td></tr>`;
    return `<tr>${cells.join(' ')}</tr>${notes.length > 0 ? ` ${noteRow}` : ''}`;
  });
  return `<table>${xml.join(' ')}</table>`;
}
