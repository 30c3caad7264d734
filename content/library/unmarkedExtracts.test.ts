/*
 * Checks the places in EXTRACTS twice: on a small made-up section, and against the built books,
 * whose XML is read and parsed again. A place that has slipped shows up as a wrong author or a
 * name not found once.
 */
import { readFileSync } from 'node:fs';
import { parseBook } from '@core/books/parse/parseBook';
import { runGeneratorSync } from '@core/steps';
import { expect, test } from 'vitest';
import { FOLDER } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import type { Block } from './book';
import { EXTRACTS, withExtractsApart } from './unmarkedExtracts';

const pathOf = (slug: string) => `/xml-v3/${slug}.xml`;
const p = (text: string): Block => ({ type: 'p', text });

test('what Clarke has from another below a verse is not his, and his own comment is', () => {
  const heading: Block = { type: 'h3', text: 'Luke 6:1-2' };
  // The heading stands at 1 and loses its "-2", so the place [3, 6] of "Luke 6:1" falls on the
  // blocks at 4 to 7; the last one, number 7, is outside.
  const blocks = [p('It is a lamp.'), heading, ...Array(7).fill(p('It burns.'))];
  const section = withExtractsApart({ title: 'Luke 6', blocks }, 'clarke-mark-to-revelation');
  const others = section.blocks.flatMap(({ author }, at) => (author === '' ? at : []));
  expect(others).toEqual([4, 5, 6, 7]);
});

test.each(Object.entries(EXTRACTS).filter(([slug]) => hasContent(pathOf(slug))))(
  '%s has its extracts in one place each, and names who speaks in them',
  (slug, extracts) => {
    const xml = readFileSync(FOLDER + pathOf(slug), 'utf8');
    const { sections } = runGeneratorSync(parseBook(xml));
    for (const [name, places] of Object.entries(extracts)) {
      const found = sections.flatMap(({ title, paragraphs }) => {
        const heading = paragraphs.findIndex(({ text }) => text.replace(/-\d+$/, '') === name);
        return title === name || heading >= 0 ? [paragraphs.slice(heading + 1)] : [];
      });
      expect.soft(found, name).toHaveLength(1);
      // Looks at the last paragraph of a place alone; [5] has no end, so it is read at index 4.
      const last = places.map(([first, end = first]) => found[0]?.[end - 1]?.author);
      expect.soft(last, name).toEqual(places.map(([, , writer = '']) => writer));
    }
  },
);
