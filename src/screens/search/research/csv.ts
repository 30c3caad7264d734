/*
 * Flattens the sections of a search into one CSV table and saves it. For each section with data,
 * researchCsvRows picks the matching function of rowsOf and puts the query and the section's title
 * before its rows. saveResearchCsv turns the result into text and hands it to downloadOrCopy with
 * a file name made from the query.
 */
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { rowsToCsv } from '@core/text/csv';
import { fileNameOf } from '@core/text/fileName';
import { plural } from '@core/text/plural';
import { type DownloadResult, downloadOrCopy } from '@/kit/saveFile';
import { passageCitation } from '@/shared/assistant/copying/sourceCitation';
import { byWriter, type LibraryBookHits } from './find/books';
import {
  SECTION_TITLES,
  type SectionData,
  type SectionId,
  type SectionStates,
} from './find/findSections';

/**
 * The last three columns of HEADER, in that order. A cell with nothing to say is an empty string,
 * so that the columns stay in line.
 */
type Row = [item: string, source: string, text: string];

const HEADER = ['Search', 'Section', 'Item', 'Source', 'Text'];
const LONGEST_NAME = 60;

/**
 * The type asks for one function for each section, taking that section's own data, so a section
 * added to SectionData does not compile until it has one here.
 */
const rowsOf: { [Id in SectionId]: (data: SectionData[Id]) => Row[] } = {
  start: ({ passages, books }) => [
    ...passages.map(({ ref, n }): Row => [ref, `cited ${n} times by the writers found`, '']),
    ...books.map(({ title, n }): Row => [decodeXmlEntities(title), '', plural(n, 'passage')]),
  ],
  scripture: ({ items }) => items.map(({ ref, text }) => [ref, 'KJV', text]),
  words: (words) =>
    words.map(({ lemma, strongs, occurrences, gloss }) => [
      `${lemma} (${strongs})`,
      occurrences > 0 ? `${occurrences} occurrences` : '',
      gloss,
    ]),
  topics: ({ naves, domains }) => [
    ...naves.map(({ name, verses }): Row => {
      return [name, "Nave's Topical Bible", verses > 0 ? `${verses} verses` : ''];
    }),
    ...domains.map(({ label, lang }): Row => [label, lang === 'greek' ? 'Louw-Nida' : 'SDBH', '']),
  ],
  // The books are already narrowed to one writer each, so a collection gives its rows under each
  // of its writers.
  voices: (writers) => writers.flatMap(({ books }) => books.flatMap(bookRows)),
  debates: ({ verses, books }) => [
    ...verses.map(({ verse, topic }): Row => [verse, '', topic]),
    ...books.flatMap(bookRows),
  ],
  people: (people) =>
    people.map(({ name, passages, books }) => {
      return [name, '', `${passages} passages in ${books.length} books`];
    }),
  timeline: (entries) =>
    entries.map((entry) => {
      const author = entry.kind === 'work' ? entry.author : '';
      return [entry.label, author, decodeXmlEntities(entry.title)];
    }),
  reference: (books) => books.flatMap(bookRows),
};

function bookRows(book: LibraryBookHits): Row[] {
  const title = decodeXmlEntities(book.bookTitle);
  // A book that was found without sections still gets one row, with its title and citation and no
  // text.
  if (book.articles.length === 0) return [[title, passageCitation(book), '']];
  // Splits a section by who wrote its excerpts, so that each row cites one writer. A chapter with
  // two excerpts by A and one by B gives two rows, the first with both of A's texts joined.
  const sections = byWriter(book).flatMap(({ book: { articles } }) => articles);
  return sections.map((section) => [
    decodeXmlEntities(section.chapterTitle) || title,
    passageCitation(book, section),
    section.shards.map(({ text }) => text).join(' … '),
  ]);
}

export function saveResearchCsv(query: string, sections: SectionStates): Promise<DownloadResult> {
  const text = rowsToCsv(researchCsvRows(query, sections));
  return downloadOrCopy(researchFileName(query), text, 'text/csv');
}

/** "research-Romans 8-28.csv" */
export function researchFileName(query: string): string {
  // The query is cut before it becomes a file name, so the prefix and the extension are never what
  // is cut off.
  return `research-${fileNameOf(query.trim().slice(0, LONGEST_NAME), 'results')}.csv`;
}

/** Everything that was found, also what is shown only when it is asked for. */
export function researchCsvRows(query: string, sections: SectionStates): string[][] {
  function sectionRows<Id extends SectionId>(id: Id): string[][] {
    const { data } = sections[id];
    // A section that is loading or has failed has null as its data and leaves no trace in the
    // table. When no section has rows, the header row stands alone.
    return data ? rowsOf[id](data).map((row) => [query, SECTION_TITLES[id], ...row]) : [];
  }
  return [HEADER, ...(Object.keys(SECTION_TITLES) as SectionId[]).flatMap(sectionRows)];
}
