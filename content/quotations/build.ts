/** Takes what the sermon illustrations quote from its books. */
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { QUOTATIONS_FILE, type Quotations } from '@contract/quotations';
import { plainParagraphText } from '@core/books/paragraphText';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { buildReaderSections } from '@core/books/readerSections';
import type { StepContext } from '../step';

/** `pn` is the number of the paragraph in its book; the sentences count from 0. */
const PLACES = [
  { id: 'prebuilt-7', bookId: 112, pn: 18, sentence: 2 },
  { id: 'prebuilt-8', bookId: 117, pn: 28, sentence: 0 },
  { id: 'prebuilt-9', bookId: 79, pn: 17, sentence: 4 },
];

export function build({ outputOf, output }: StepContext): void {
  const library = outputOf('library');
  const catalog: CatalogBook[] = JSON.parse(library.text(CATALOG_FILE));
  const quotations: Quotations = {};
  for (const { id, bookId, pn, sentence } of PLACES) {
    const book = catalog.find((row) => row.id === bookId);
    // A book that is not in the catalogue is passed over, and its quotation is simply absent from
    // the file.
    if (!book) continue;
    const sections = parseSectionsSync(library.text(book.xmlUrl));
    // The paragraph is looked up after buildReaderSections, so the numbers in PLACES must be those
    // of its result.
    const paragraphs = buildReaderSections({ ...book, sections }).flatMap((it) => it.paragraphs);
    const text = plainParagraphText(paragraphs.find((paragraph) => paragraph.pn === pn));
    // Only a full stop and a space end a sentence here, and the full stop stays with it. "Mr. Hill
    // came. He sat." has three parts, and "He sat." is number 2; a question mark divides nothing.
    const quotation = text.split(/(?<=\.) /)[sentence];
    if (!quotation) throw new Error(`${book.title} lacks the sentence for ${id}`);
    quotations[id] = quotation;
  }
  output.json(QUOTATIONS_FILE, quotations);
}
