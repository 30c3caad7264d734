/** The citation of the place being read. Each action gives what to tell the user, if anything. */

import { pagesAcross, printedPageBefore } from '@core/books/text/printedPages';
import { partSubheader } from '@core/books/text/titles';
import type { ReaderParagraph } from '@core/books/types';
import { formatBibliographyEntry, formatNoteCitation } from '@core/citations/formats';
import {
  type BookPosition,
  bookCitation,
  isFrontMatter,
  writerInBook,
  writersOf,
  yearOf,
} from '@core/citations/model';
import { joinPresent } from '@core/citations/pieces';
import { citationToBibTeX, citationToRis } from '@core/citations/records';
import type { BookCitation } from '@core/citations/types';
import { hyphenatedFileName } from '@core/text/fileName';
import { downloadOrCopy } from '@/kit/saveFile';
import { citePlace } from '@/shared/library/bibliography/corrections';
import { citedAs } from '@/shared/library/citations/citedAs';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import type { Reader } from '../context';

/**
 * The keys are the kinds that downloadCitationFile accepts; its parameter type follows from this
 * table, so a new format needs only a row here.
 */
const FILE_KINDS = {
  ris: { extension: 'ris', write: citationToRis, type: 'application/x-research-info-systems' },
  bibtex: { extension: 'bib', write: citationToBibTeX, type: 'application/x-bibtex' },
};

type OpenPlace = Pick<Reader, 'book' | 'section'>;

function placeIn({ book, section }: OpenPlace, paragraph?: ReaderParagraph): BookPosition {
  // A book without a record is cited from its own meta, with no categories.
  const { title, author, year } = book.meta;
  return { book: book.record ?? { title, author, year, categories: [] }, section, paragraph };
}

/** The author, empty where the book names none, and what the book calls the piece. */
export function pieceAt(open: OpenPlace, paragraph?: ReaderParagraph) {
  const position = placeIn(open, paragraph);
  return {
    author: writerInBook(writersOf(position), position.book.author),
    sectionTitle: bookCitation(position).section ?? '',
  };
}

/** "Ann Lee, The Way (1890)" */
export function citedAsPiece(open: OpenPlace, paragraph?: ReaderParagraph) {
  const { title } = open.book.meta;
  // Without a year the piece ends at the bare title: "Ann Lee, The Way".
  const year = yearOf(placeIn(open));
  return citedAs(pieceAt(open, paragraph).author, (author) =>
    joinPresent([author, `${title}${year ? ` (${year})` : ''}`]),
  );
}

export function citationForPosition(
  { paragraphs, pageMap, ...open }: OpenPlace & Pick<Reader, 'paragraphs' | 'pageMap'>,
  paraIdx: number,
): BookCitation {
  const { section } = open;
  const paragraph = paragraphs[paraIdx];
  // An editor's note stands in another man's piece, and that is cited.
  const isNote = paragraph?.author === '' && Boolean(section.author);
  // With the paragraph left out for a note, its empty author cannot stand in the citation, and the
  // section's writer is used. Front matter gets no page at all. Elsewhere the pages that the
  // paragraph runs across come first, and printedPageBefore is asked only when pagesAcross gives
  // null or undefined.
  return citePlace({
    ...placeIn(open, isNote ? undefined : paragraph),
    chapter: partSubheader(section, paragraphs, paraIdx),
    page: isFrontMatter(section.title ?? '')
      ? null
      : (pagesAcross(pageMap, paragraphs[paraIdx]?.pn) ??
        printedPageBefore(paragraphs, paraIdx, pageMap)),
  });
}

export async function copyCitation(citation: BookCitation): Promise<string> {
  // Both formats give plain text and HTML, and the clipboard gets the two together, so that a rich
  // editor can keep the formatting while a plain one gets readable lines.
  const [note, entry] = [formatNoteCitation(citation), formatBibliographyEntry(citation)];
  const isCopied = await copyToClipboard(
    `Note: ${note.text}\nBibliography: ${entry.text}`,
    `<p>Note: ${note.html}</p><p>Bibliography: ${entry.html}</p>`,
  );
  return isCopied ? 'SBL Citation Copied to Clipboard' : COPY_FAILED;
}

/**
 * The result is a message for the user, or null when there is nothing to tell: any outcome other
 * than the two failures and 'copied' ends in null.
 */
export async function downloadCitationFile(citation: BookCitation, kind: keyof typeof FILE_KINDS) {
  const { extension, write, type } = FILE_KINDS[kind];
  // The cut at 40 characters comes before the extension is added, so a long title cannot lose
  // ".ris" or ".bib".
  const name = hyphenatedFileName(citation.title ?? '', 'citation').slice(0, 40);
  const result = await downloadOrCopy(`${name}.${extension}`, write(citation), type);
  if (result === 'not-saved') return 'Could not save the file';
  if (result === 'not-copied') return COPY_FAILED;
  return result === 'copied' ? 'Copied' : null;
}
