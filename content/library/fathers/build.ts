/*
 * Makes three books out of the volumes of the Ante-Nicene Fathers. Each volume is mended as a
 * string, since the faults lie in the markup itself, then read into divisions, cut into sections
 * and given its authors before it is written. The rows supply what the catalog says of each book,
 * and their volume numbers also choose the XML files.
 */
import type { StepContext } from '../../step';
import type { CatalogRow } from '../book';
import { createBookWriter } from '../writeBook';
import { withAuthors } from './authors';
import { withColumnsApart } from './columns';
import { readTei } from './readTei';
import { volumeSections } from './sections';
import type { fathers } from './step';
import { withStrayNotesMarked } from './strayNotes';

const series = {
  author: 'Alexander Roberts and James Donaldson (editors)',
  place: 'Buffalo',
  publisher: 'Christian Literature Publishing Company',
  unsigned: 'Prefaces and notices are the editors’, and some of the writings are anonymous.',
  categories: ['Reformed & Patristic'],
};

/**
 * The year of the printed edition, not the `year` of a row: volume 1 has 1885 here and 180 there.
 */
const edition = (year: number) =>
  `Text of the American edition (Buffalo: Christian Literature Publishing Company, ${year}), with the notes of A. Cleveland Coxe.`;

/**
 * `volume` is put behind "anf0" to name the file, so 3 reads `anf03.xml`; the scheme fits one
 * digit only.
 */
const ROWS: CatalogRow[] = [
  {
    ...series,
    id: 211,
    slug: 'ante-nicene-fathers-1',
    title: 'The Ante-Nicene Fathers: The Apostolic Fathers, Justin Martyr, Irenaeus',
    shortTitle: 'Ante-Nicene Fathers I',
    volume: 1,
    year: 180,
    editionNote: `${edition(1885)} Each chapter of Ignatius has two versions: the shorter one is his, and the longer one below it was made of it by another.`,
    description:
      'The first Christian writings after the apostles, from Clement of Rome to Against Heresies.',
    featured: true,
  },
  {
    ...series,
    id: 213,
    slug: 'ante-nicene-fathers-3',
    title: 'The Ante-Nicene Fathers: Tertullian',
    shortTitle: 'Ante-Nicene Fathers III',
    volume: 3,
    year: 213,
    editionNote: edition(1885),
    description:
      'Tertullian against pagans and heretics, and on baptism, prayer, repentance and patience.',
  },
  {
    ...series,
    id: 217,
    slug: 'ante-nicene-fathers-7',
    title: 'The Ante-Nicene Fathers: Lactantius, Apostolic Teaching and Constitutions, Liturgies',
    shortTitle: 'Ante-Nicene Fathers VII',
    volume: 7,
    year: 320,
    editionNote: edition(1886),
    description: 'The Divine Institutes, the Didache, and early orders of church life and worship.',
  },
];

export function build(context: StepContext<typeof fathers>): void {
  const { anf } = context.sources;
  // The source is optional in the step: without it no book is written, and nothing fails.
  if (!anf) return;
  const writeBook = createBookWriter(context);
  for (const row of ROWS) {
    const id = `anf0${row.volume}`;
    // Every repair runs on every volume, changes its first match at most, and does nothing where
    // it finds none. The heading must end with "Shorter and Longer Versions", because
    // `withAuthors` knows the works in two versions by it. Left as a footnote, the lines of Justin
    // would count as note 498 and upset the run of numbers.
    const xml = anf
      .text(`${id}.xml`)
      .replace('unbe**d', 'unbelted')
      // The end of a heading.
      .replace(/<\/head>\s*<p>(Shorter and Longer Versions)/, ' $1</head><p>')
      // The last lines of a page of Justin, taken for a footnote.
      .replace(/<note type="footnote">(498 Galilæans.*?)<\/note>/s, '$1')
      // A note of the editors, as the last line of a paragraph.
      .replace(
        /<lg>\s*<l>(The address to Constantine [^<]*)<\/l>\s*<\/lg>/,
        '<note type="footnote">$1</note>',
      );
    const divisions = readTei(withStrayNotesMarked(withColumnsApart(xml)));
    // `withAuthors` carries the author of a part on from section to section, so it needs the whole
    // volume in order, with the levels set by `volumeSections`.
    const sections = withAuthors(volumeSections(divisions));
    writeBook({ row, sections, source: { type: 'tei', id } });
  }
}
