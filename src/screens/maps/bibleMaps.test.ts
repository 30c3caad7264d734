/*
 * Checks that both lists hold the maps of MAP_TITLES once each and in the same order, with 10 + 6
 * + 3 + 4 + 3 = 26 in all.
 */
import { MAP_TITLES } from '@contract/maps';
import { expect, test } from 'vitest';
import { BIBLE_MAP_CATEGORIES, GALLERY_MAP_CATEGORIES } from './bibleMaps';

test.each([
  ['the Bible Maps', BIBLE_MAP_CATEGORIES],
  ['the gallery', GALLERY_MAP_CATEGORIES],
])('%s show every map once, in its order', (_, categories) => {
  const maps = categories.flatMap((category) => category.maps);
  expect(maps.map(({ id }) => id)).toEqual(Object.keys(MAP_TITLES));
  expect(categories.map((category) => category.maps.length)).toEqual([10, 6, 3, 4, 3]);
  // The third map is ot-4, since the ids skip ot-3.
  expect(maps[2]?.image).toBe('/maps/Israels_Exodus_and_Wanderings.png');
});
