import { HYMNAL_FILE, type Hymn } from '@contract/hymnal';
import { HYMN_THEMES } from '@core/hymnThemes';
import { expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';

test.runIf(hasContent(HYMNAL_FILE))(
  'the hymnal has 450 whole hymns in the order of the book',
  () => {
    const hymns = readBuilt<Hymn[]>(HYMNAL_FILE);
    expect(hymns.map(({ number }) => number)).toEqual(Array.from({ length: 450 }, (_, i) => i + 1));
    const pages = hymns.map(({ page }) => page ?? 0);
    expect(pages).toEqual(pages.toSorted((a, b) => a - b));
    expect(hymns.filter(({ needsReview }) => needsReview)).toEqual([]);
    expect(hymns.filter(({ firstLine, lyrics }) => firstLine !== lyrics?.split('\n')[0])).toEqual(
      [],
    );

    const themes = new Set(hymns.flatMap((hymn) => hymn.themes));
    expect(HYMN_THEMES.filter(({ id }) => !themes.has(id))).toEqual([]);
    const grace = hymns.find(({ firstLine }) => firstLine?.startsWith('Amazing grace'));
    expect(grace).toMatchObject({ page: 246, themes: ['salvation', 'grace'] });
    expect(grace?.lyrics?.split('\n\n').length).toBeGreaterThan(3);
  },
);
