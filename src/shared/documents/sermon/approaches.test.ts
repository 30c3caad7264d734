/*
 * Checks the built-in sermon approaches for distinct section titles, and the lookup by id among
 * them and the user's own.
 */
import { expect, test } from 'vitest';
import { findApproach, SERMON_APPROACHES, type SermonApproach } from './approaches';

test('a section is known by its title alone', () => {
  const titles = SERMON_APPROACHES.flatMap(({ structure }) => structure.map(({ title }) => title));
  expect(new Set(titles).size).toBe(30);
});

// Plain objects inherit `constructor`, so a careless lookup by key would find something there.
test.each([
  ['topical', 'Topical'],
  ['ciceronian', 'Oratorical'],
  ['carnegie', 'Anecdotal'],
  ['custom-1', 'My way'],
  ['constructor', undefined],
  [null, undefined],
])('the approach %s is %s', (id, name) => {
  const own = { id: 'custom-1', name: 'My way' } as SermonApproach;
  expect(findApproach(id, [own])?.name).toBe(name);
});
