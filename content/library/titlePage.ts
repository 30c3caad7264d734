import type { BookFacts } from './writeBook';

/** A title page set from the catalogue's facts; the reader adds the author's line. */
export function typesetTitlePage({ row, titlePage }: BookFacts) {
  const [title, ...subtitle] = row.title.split(': ');
  const blocks = [
    { t: 'title', text: title },
    { t: 'subtitle', text: subtitle.join(': ') },
    { t: 'rule' },
    { t: 'imprint', text: row.place },
    { t: 'publisher', text: row.publisher },
    { t: 'year', text: String(row.year) },
  ];
  return {
    blocks: blocks.filter(({ t, text }) => text || t === 'rule'),
    typeset: true,
    edition_note: row.editionNote,
    ...titlePage,
  };
}
