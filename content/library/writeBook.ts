import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { createVerseExists, type VerseExists } from '@core/bible/verseCounts';
import { scriptureTestOf } from '../formats/scriptureWords';
import { INTERMEDIATE, type Output, type StepContext } from '../step';
import type { Block, Book, CatalogRow, Section } from './book';
import { bookXml } from './bookXml';
import { withCutParagraphsJoined } from './cutParagraphs';
import { unsignedPieces } from './gaps';
import { withOthersWordsApart, withScriptureApart } from './othersWords';
import { withNamesRight } from './rightNames';
import { withSlipsMended } from './scriptureSlips';
import { withConversationsApart, withSpeechApart } from './speechApart';
import { curlQuotes } from './typography';
import { withExtractsApart } from './unmarkedExtracts';
import { withWorkYears } from './workYears';

/** What the `library` step learns of a book beside its file. Paragraphs go by their `pn`. */
export interface BookFacts {
  row: CatalogRow;
  /** The printed page of each paragraph that is the first to begin on it. */
  pages: Record<number, number | string>;
  /** The page on which a paragraph ends that began on an earlier one. */
  lastPages: Record<number, number | string>;
  /** The pages of headings that have no plain number, by their `hp`. */
  headingPages: Record<number, string>;
  ads: number[];
  /** The titles of pieces without an author, in a collection. */
  unsigned: string[];
  titlePage: { fold: number[]; fold_h: { hp: number; text: string }[] };
}

export const BOOKS_FOLDER = `${INTERMEDIATE}books/`;

/** For a converter's step, which must read `bibles`: references are checked against its verses. */
export function createBookWriter({ output, outputOf }: Pick<StepContext, 'output' | 'outputOf'>) {
  const counts = JSON.parse(outputOf('bibles').text(VERSE_COUNTS_PATH));
  const verseExists = createVerseExists(() => counts);
  const isScripture = scriptureTestOf(outputOf('bibles'));
  return (book: Book) => {
    const sections = book.sections
      .map(withCutParagraphsJoined)
      .map((section) => withScriptureApart(section, isScripture));
    return writeBook(output, { ...book, sections }, verseExists);
  };
}

/** Gives the text of the book's file. See `bookXml` on `verseExists`. */
export function writeBook(output: Output, given: Book, verseExists?: VerseExists): string {
  const { slug } = given.row;
  const sections = withWorkYears(given.sections, slug).map((section) =>
    withOthersWordsApart(withExtractsApart(section, slug)),
  );
  const signed = withSpeechApart(sections).map(withConversationsApart).map(withAuthorsRight);
  const book = { ...given, sections: signed };
  const xml = withSlipsMended(bookXml(book, verseExists), slug);
  output.write(`${BOOKS_FOLDER}${slug}.xml`, xml);
  output.json(`${BOOKS_FOLDER}${slug}.json`, factsOf(book));
  return xml;
}

function withAuthorsRight(section: Section): Section {
  const right = <T extends { author?: string }>(piece: T): T =>
    piece.author ? { ...piece, author: withNamesRight(piece.author) } : piece;
  return { ...right(section), blocks: section.blocks.map(right) };
}

function factsOf(book: Book): BookFacts {
  const { row, sections } = book;
  const titlePage = { fold: [], fold_h: [] };
  const unsigned = unsignedPieces(book);
  const facts: BookFacts = {
    row,
    pages: {},
    lastPages: {},
    headingPages: {},
    ads: [],
    unsigned,
    titlePage,
  };
  let pn = 0;
  let pageBefore: Block['page'];
  for (const block of sections.flatMap(({ blocks }) => blocks)) {
    if (block.type !== 'p' && block.type !== 'table') {
      if (block.isTitlePage) facts.titlePage.fold_h.push({ hp: pn, text: curlQuotes(block.text) });
      if (block.page && !/^\d/.test(block.page)) facts.headingPages[pn] ??= block.page;
      continue;
    }
    const { page = pageBefore, lastPage = page } = block;
    if (page && page !== pageBefore) facts.pages[pn] = Number(page) || page;
    if (lastPage && lastPage !== page) facts.lastPages[pn] = Number(lastPage) || lastPage;
    if (block.isAd) facts.ads.push(pn);
    if (block.isTitlePage) facts.titlePage.fold.push(pn);
    pageBefore = page;
    pn += 1;
  }
  return facts;
}
