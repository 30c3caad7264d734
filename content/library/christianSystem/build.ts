/*
 * Turns the Markdown files under `docs/en/` of one repository into a single book. The files are
 * sorted by path, `chapterSection` reads each into a section, and the list goes with the catalogue
 * row to the book writer. The source is optional: without it nothing is written.
 */
import type { StepContext } from '../../step';
import type { CatalogRow, Section } from '../book';
import { createBookWriter } from '../writeBook';
import { chapterSection } from './chapters';
import type { christianSystem } from './step';

const row: CatalogRow = {
  id: 221,
  slug: 'campbell-christian-system',
  title: 'The Christian System',
  author: 'Alexander Campbell',
  year: 1839,
  place: 'Pittsburg',
  publisher: 'Forrester & Campbell',
  editionNote: 'The second edition. This text lacks most of the footnotes after Part I.',
  categories: ['Theology'],
  description:
    'A leader of the Restoration Movement on the gospel, the union of Christians, the kingdom, baptism and the Lord’s supper.',
  featured: true,
};

export function build(context: StepContext<typeof christianSystem>): void {
  const { campbell } = context.sources;
  if (!campbell) return;
  // A part's readme has its title, so it comes before the part's chapters.
  const order = (path: string) => path.replace('readme.md', '');
  // For the sort, `docs/en/part-1/readme.md` counts as `docs/en/part-1/`, which begins the path of
  // each chapter in that folder and so is smaller.
  const sections = campbell
    .list()
    .filter((path) => path.startsWith('docs/en/'))
    .sort((a, b) => (order(a) < order(b) ? -1 : 1))
    .map((path): Section => {
      // A readme gives its title alone, at level 1. Its blocks are dropped.
      const section = chapterSection(campbell.text(path));
      return path.endsWith('readme.md') ? { title: section.title, level: 1, blocks: [] } : section;
    });
  createBookWriter(context)({
    row,
    sections,
    source: { type: 'markdown', id: 'christian-system' },
  });
}
