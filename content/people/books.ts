/** The library's books as the page reads them, and citations of their paragraphs. */
import { createHash } from 'node:crypto';
import type { CatalogBook } from '@contract/libraryCatalog';
import type { PersonCite } from '@contract/people';
import { plainParagraphText } from '@core/books/paragraphText';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { isSubscriberList } from '@core/books/people/personLinker';
import { pagesAcross, printedPageFor } from '@core/books/text/printedPages';
import { bookCitation, editionYearOf, writersOf, yearOf } from '@core/citations/model';
import { readBookFiles } from '../library/bookFiles';
import { isLexicon } from '../library/lexicons/rows';
import type { Folder } from '../step';

export interface Paragraph {
  pn: number;
  page?: string | number;
  /** "8–9", where it runs over to another page. */
  pages?: string | number;
  /** Who wrote it; empty where the book names nobody. */
  author: string;
  /** When it was written or first came out. */
  year?: number;
  text: string;
}

export interface Book {
  record: CatalogBook;
  slug: string;
  version: string;
  sections: { title: string; isProse: boolean; paragraphs: Paragraph[] }[];
}

export function* readBooks(library: Folder): Generator<Book> {
  for (const { book: record, slug, file, ads, pageMap } of readBookFiles(library)) {
    if (isLexicon(record)) continue;
    const parsed = parseSectionsSync(file.toString(), null, ads, { windowed: true });
    const sections = parsed.map((section) => {
      const ofSection = writersOf({ book: record, section });
      const year = yearOf({ book: record, section }) ?? undefined;
      const paragraphs = section.paragraphs.flatMap((paragraph): Paragraph[] => {
        const { pn, author: writer } = paragraph;
        if (pn === undefined) return [];
        const author = writer === undefined ? ofSection : writersOf({ book: record, paragraph });
        const page = printedPageFor(pageMap, pn) ?? undefined;
        const pages = pagesAcross(pageMap, pn);
        return [{ pn, page, pages, author, year, text: plainParagraphText(paragraph) }];
      });
      const { title = '' } = section;
      const isProse = !/^(?:table of )?contents$/i.test(title) && !isSubscriberList(title);
      return { title: bookCitation({ book: record, section }).section ?? '', isProse, paragraphs };
    });
    const version = createHash('sha1').update(file).digest('hex').slice(0, 10);
    yield { record, slug, version, sections };
  }
}

/** Nobody knows on which one stand words from further on in a paragraph that runs over. */
export function pageOf({ text, page, pages = page }: Paragraph, words: string): typeof page {
  return text.startsWith(words) ? page : pages;
}

export function citeOf({ record, slug }: Book, paragraph: Paragraph, snippet: string): PersonCite {
  const { id, title, editors } = record;
  const { pn, author, year: written } = paragraph;
  // An editor's words are no older than his edition.
  const year = (author === editors && editionYearOf(record)) || written;
  const page = pageOf(paragraph, snippet);
  return { bookId: id, book: slug, title, author, year, page, para: pn, snippet };
}

const SENTENCE_END =
  /(?<=[\p{Ll}\d)][.?!]”?)(?<!\b(?:Mrs?|Messrs|Drs?|St|Rev|Mt|Hon|Gen|Col|Capt|Esq|Jr|Geo|Wm)\.) (?=[A-Z“])/u;

export function sentencesOf({ text }: Paragraph): string[] {
  return text.split(SENTENCE_END);
}
