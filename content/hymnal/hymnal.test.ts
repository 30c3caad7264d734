/*
 * Checks the finished hymnal as a whole, then the making of a single record. The first test reads
 * the built file and is skipped where that has no content; the second needs no built data, as it
 * passes small hymns straight to the conversion.
 */
import { HYMNAL_FILE, type Hymn } from '@contract/hymnal';
import { HYMN_OCCASIONS, HYMN_THEMES } from '@core/hymnThemes';
import { expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { toRecord } from './build';

test.runIf(hasContent(HYMNAL_FILE))(
  'the hymnal has 450 whole hymns in the order of the book',
  () => {
    const hymns = readBuilt<Hymn[]>(HYMNAL_FILE);
    expect(hymns.map(({ number }) => number)).toEqual(Array.from({ length: 450 }, (_, i) => i + 1));
    const pages = hymns.map(({ page }) => page ?? 0);
    // Several hymns may share a page, so the pages need only never fall. A missing page counts as
    // 0 and would break the order after any numbered one.
    expect(pages).toEqual(pages.toSorted((a, b) => a - b));
    expect(hymns.filter(({ needsReview }) => needsReview)).toEqual([]);
    expect(hymns.filter(({ firstLine, lyrics }) => firstLine !== lyrics?.split('\n')[0])).toEqual(
      [],
    );

    const about = (theme: string) => hymns.filter(({ themes }) => themes.includes(theme)).length;
    // A theme without hymns would be an empty choice; occasions need at least two.
    expect(HYMN_THEMES.filter(({ id }) => about(id) === 0)).toEqual([]);
    expect(HYMN_OCCASIONS.filter(({ id }) => about(id) < 2)).toEqual([]);
    const grace = hymns.find(({ firstLine }) => firstLine?.startsWith('Amazing grace'));
    expect(grace).toMatchObject({ page: 246, themes: ['salvation', 'grace'] });
    expect(grace?.lyrics?.split('\n\n').length).toBeGreaterThan(3);
  },
);

// Title and page are given in each case, so the lines alone decide: 200 stanzas of two make 400,
// over the limit of 80. The printed number 7 must give way to 1, from index 0.
test.each([
  ['whole', [['Grace!', 'It saves.']], false],
  ['without words', [], true],
  ['several hymns run together', Array.from({ length: 200 }, () => ['Grace!', 'It saves.']), true],
])('a hymn that is %s', (_, stanzas, needsReview) => {
  const hymn = { number: 7, section: 'PRAYER', page: 12, title: 'Of grace', stanzas };
  expect(toRecord(hymn, 0)).toMatchObject({ number: 1, needsReview });
});
