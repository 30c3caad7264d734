/*
 * Builds a title page from the catalogue's facts as a list of typed blocks, in the order in which
 * they are printed.
 */
import { bookCitation } from '@core/citations/model';
import { originalYearNote, printedYear } from '@core/citations/pieces';
import type { BookFacts } from './writeBook';

/** A title page set from the catalogue's facts; the reader adds the author's line. */
export function typesetTitlePage({ row, titlePage }: BookFacts) {
  // Only the first part is the title: "A: B: C" gives "A" and the subtitle "B: C".
  const [title, ...subtitle] = row.title.split(': ');
  const citation = bookCitation({ book: row });
  const year = printedYear(citation);
  const blocks = [
    { t: 'title', text: title },
    { t: 'subtitle', text: subtitle.join(': ') },
    { t: 'rule' },
    { t: 'note', text: row.editors && `Edited by ${row.editors}` },
    { t: 'note', text: row.translators && `Translated by ${row.translators}` },
    { t: 'imprint', text: row.place },
    { t: 'publisher', text: row.publisher },
    { t: 'year', text: year === 'n.d.' ? '' : year },
    { t: 'copyright', text: originalYearNote(citation) },
  ];
  // Blocks without text fall away, except the rule, which has none. A title page that the book
  // brings along is spread last, so its fields replace those set here.
  return {
    blocks: blocks.filter(({ t, text }) => text || t === 'rule'),
    typeset: true,
    edition_note: [row.lacks, row.editionNote].filter(Boolean).join(' ') || undefined,
    ...titlePage,
  };
}
