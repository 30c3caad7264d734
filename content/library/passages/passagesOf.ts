import type { CatalogBook } from '@contract/libraryCatalog';
import type { PassageKind } from '@contract/libraryPassages';
import { explainedChapters } from '@core/books/explainedChapter';
import { normalizeVolume } from '@core/books/normalizeVolume';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { buildReaderSections } from '@core/books/readerSections';
import { withoutNoteCalls, withoutTags } from '@core/books/searchText';
import { type PageMap, type PrintedPage, printedPageFor } from '@core/books/text/printedPages';
import type { ReaderParagraph } from '@core/books/types';
import { bookCitation, writersOf } from '@core/citations/model';
import { oneLine } from '@core/text/oneLine';
import { quotedSpans, writerOf } from '@core/text/quotations';
import { splitSentences } from '@core/text/sentences';
import { endOf, type Span } from '@core/text/spans';
import { isAnnounced } from '../announcedWords';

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

/** The book's paragraphs, in the sections in which the reader shows them. */
export function passagesOf(
  record: CatalogBook,
  xml: string,
  ads: ReadonlySet<number>,
  pageMap: PageMap | null = null,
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
  const book = { meta: { title, author, year }, sections: parseSectionsSync(text, null, hidden) };
  const sections = buildReaderSections(normalizeVolume(book)).map((section, index) => {
    let heading = '';
    const passages: Passage[] = [];
    const ofSection = writersOf({ book: record, section });
    const piece = bookCitation({ book: record, section }).section ?? section.title;
    for (const paragraph of section.paragraphs) {
      const { text: marked, type, pn, hp } = paragraph;
      const words = oneLine(withoutTags(marked));
      if (!words) continue;
      const kind = kindOf(paragraph, words);
      if (pn === undefined || type !== 'p') heading = words.length < 200 ? words : heading;
      const writer =
        paragraph.author === undefined ? ofSection : writersOf({ book: record, paragraph });
      const place = {
        kind,
        pn: pn ?? hp ?? 0,
        page: pn === undefined ? null : printedPageFor(pageMap, pn),
        heading,
        fileIndex: fileIndexes.get(pn ?? hp) ?? 0,
      };
      const pieces = kind === 'text' ? cutAtSentences(words) : [words];
      const isCut = pieces.length > 1;
      const ofOthers = isCut ? othersWordsIn(words) : [];
      let start = 0;
      for (const text of pieces) {
        const beginsInOthers = ofOthers.some((it) => it.index < start && start < endOf(it));
        const marked = { text: words, index: start, length: text.length, author: writer };
        const author = beginsInOthers ? '' : isCut ? writerOf([marked]) : writer;
        passages.push({ ...place, author: author ?? '', text });
        start += text.length + 1;
      }
    }
    const sectionTitle = oneLine(withoutTags(piece));
    const explains = explainedChapters(title, sectionTitle, section.paragraphs);
    return { title: sectionTitle, index, explains, passages };
  });
  return { sections, firstPns };
}

function kindOf({ text, type, pn }: ReaderParagraph, words: string): PassageKind {
  if (type === 'verse') return 'verse';
  if (type !== 'p' || pn === undefined || text.startsWith('<table')) return 'break';
  return words.split(' ').length < FEWEST_WORDS ? 'line' : 'text';
}

function cutAtSentences(text: string): string[] {
  const pieces = [''];
  let left = text.length;
  for (const sentence of splitSentences(text)) {
    const piece = pieces.at(-1) ?? '';
    if (piece.length >= PIECE_LENGTH && left > PIECE_LENGTH / 2) pieces.push(sentence);
    else pieces[pieces.length - 1] = piece ? `${piece} ${sentence}` : sentence;
    left -= sentence.length + 1;
  }
  return pieces;
}

/** In quotation marks; or announced without any, and then nothing shows where they end. */
function othersWordsIn(text: string): Span[] {
  const announced = [...text.matchAll(/:[ —]/g)].find(({ index }) =>
    isAnnounced(text.slice(0, index + 1), text.slice(index + 2)),
  );
  const quoted = quotedSpans(text);
  return announced ? [...quoted, { index: announced.index, length: text.length }] : quoted;
}
