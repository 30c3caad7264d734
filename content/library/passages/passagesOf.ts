import type { CatalogBook } from '@contract/libraryCatalog';
import type { PassageKind } from '@contract/libraryPassages';
import { explainedChapters } from '@core/books/explainedChapter';
import { normalizeVolume } from '@core/books/normalizeVolume';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { buildReaderSections } from '@core/books/readerSections';
import { withoutNoteCalls, withoutTags } from '@core/books/searchText';
import {
  type PageMap,
  type PrintedPage,
  pagesAcross,
  printedPageFor,
} from '@core/books/text/printedPages';
import type { ReaderParagraph, ReaderSection } from '@core/books/types';
import { bookCitation, isList, writersOf, yearOf } from '@core/citations/model';
import { oneLine } from '@core/text/oneLine';
import { writerOf } from '@core/text/quotations';
import { sentenceStarts } from '@core/text/sentences';
import type { IsScripture } from '../../formats/scriptureWords';

/** A paragraph, or a part of a long one. */
export interface Passage {
  kind: PassageKind;
  /** The paragraph's number in the whole book. */
  pn: number;
  /** The section of the file that it stands in. */
  fileIndex: number;
  page: PrintedPage | null;
  /** Who wrote it; empty where the book names nobody. */
  author: string;
  text: string;
  /** The heading that it stands under, within its section. */
  heading: string;
}

export interface PassageSection {
  title: string;
  /** When it was written or first came out. */
  year: number | null;
  /** In the reader's section list. */
  index: number;
  /** The chapters of the Bible that it explains. */
  explains: string[];
  passages: Passage[];
}

export interface BookPassages {
  sections: PassageSection[];
  /** For each section of the file, the number of its first paragraph. */
  firstPns: number[];
}

/** A shorter paragraph says nothing by itself. */
const FEWEST_WORDS = 8;
/** In a longer one, the few sentences that answer a question weigh too little to be found. */
const PIECE_LENGTH = 900;
/** A piece that begins with another's words can't name its author, so one may grow to here instead. */
const LONGEST_PIECE = 1800;
const LONGEST_HEADING = 200;

/** The book's paragraphs, in the sections in which the reader shows them. */
export function passagesOf(
  record: CatalogBook,
  xml: string,
  ads: ReadonlySet<number>,
  pageMap: PageMap | null = null,
  isScripture: IsScripture = () => false,
): BookPassages {
  const { title, author, year } = record;
  const text = withoutNoteCalls(xml);
  const hidden = ads.size > 0 ? ads : null;
  const firstPns: number[] = [];
  const fileIndexes = new Map<number | undefined, number>();
  const inFile = parseSectionsSync(text, null, hidden, { windowed: true });
  for (const { xmlIdx = 0, pn0 = 0, paragraphs } of inFile) {
    firstPns[xmlIdx] = pn0;
    for (const { pn } of paragraphs) fileIndexes.set(pn, xmlIdx);
  }
  const placeOf = ({ pn, hp }: ReaderParagraph) => ({
    pn: pn ?? hp ?? 0,
    page: pn === undefined ? null : (pagesAcross(pageMap, pn) ?? printedPageFor(pageMap, pn)),
    fileIndex: fileIndexes.get(pn ?? hp) ?? 0,
  });

  const book = { meta: { title, author, year }, sections: parseSectionsSync(text, null, hidden) };
  const sections = buildReaderSections(normalizeVolume(book)).map((section, index) => {
    const piece = bookCitation({ book: record, section }).section ?? section.title;
    const sectionTitle = oneLine(withoutTags(piece));
    const explains = explainedChapters(title, sectionTitle, section.paragraphs);
    const passages = passagesIn(section, record, placeOf, isScripture);
    const sectionYear = yearOf({ book: record, section });
    return { title: sectionTitle, year: sectionYear, index, explains, passages };
  });
  return { sections, firstPns };
}

function passagesIn(
  section: ReaderSection,
  book: CatalogBook,
  placeOf: (paragraph: ReaderParagraph) => Pick<Passage, 'pn' | 'page' | 'fileIndex'>,
  isScripture: IsScripture,
): Passage[] {
  const writerOfSection = writersOf({ book, section });
  let heading = '';
  return section.paragraphs.flatMap((paragraph) => {
    const words = oneLine(withoutTags(paragraph.text));
    if (!words) return [];
    const isHeading = paragraph.pn === undefined || paragraph.type !== 'p';
    if (isHeading && words.length < LONGEST_HEADING) heading = words;
    const saysLittle = isList(section.title) || words.split(' ').length < FEWEST_WORDS;
    const kind = kindOf(paragraph, saysLittle);
    const hasWriter = paragraph.author !== undefined;
    const writer = hasWriter ? writersOf({ book, paragraph }) : writerOfSection;
    const pieces = kind === 'text' ? cutAtSentences(words, isScripture) : [words];
    return signed(pieces, writer, words).map((piece) => {
      return { ...placeOf(paragraph), kind, heading, ...piece };
    });
  });
}

/** The pieces of a paragraph, each with its writer unless he only quotes it. */
function signed(pieces: string[], writer: string, paragraph: string) {
  let start = 0;
  return pieces.map((text) => {
    const piece = { text: paragraph, index: start, length: text.length, author: writer };
    start += text.length + 1;
    return { author: writerOf([piece]) ?? '', text };
  });
}

function kindOf({ text, type, pn }: ReaderParagraph, saysLittle: boolean): PassageKind {
  if (type === 'verse') return 'verse';
  if (type !== 'p' || pn === undefined || text.startsWith('<table')) return 'break';
  return saysLittle ? 'line' : 'text';
}

/** Each piece but the first begins where the author speaks, unless others do so at too great length. */
function cutAtSentences(text: string, isScripture: IsScripture): string[] {
  const starts = sentenceStarts(text);
  const cuts = [0];
  for (const [at, start] of starts.entries()) {
    const length = start - (cuts.at(-1) ?? 0);
    if (length <= PIECE_LENGTH || text.length - start <= PIECE_LENGTH / 2) continue;
    const sentence = { text, index: start, length: (starts[at + 1] ?? text.length) - start };
    if (length > LONGEST_PIECE || writerOf([sentence], isScripture) !== '') cuts.push(start);
  }
  return cuts.map((start, at) => text.slice(start, cuts[at + 1]).trimEnd());
}
