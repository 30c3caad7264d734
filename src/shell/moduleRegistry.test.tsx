import { expect, test } from 'vitest';
import {
  canOpenModule,
  moduleRegistry,
  openableSections,
  SIDEBAR_SECTIONS,
} from './moduleRegistry';

test.each([
  ['CREDITS', true],
  ['credits', false],
  ['NO SUCH SCREEN', false],
  ['constructor', false],
  ['', false],
])('the key "%s" can be opened: %s', (key, expected) => {
  expect(canOpenModule(key)).toBe(expected);
});

test('a screen that is not part of the application is neither opened nor listed', () => {
  const missing = Object.entries(moduleRegistry).filter(([, entry]) => !entry.component);
  for (const [key] of missing) expect(canOpenModule(key)).toBe(false);

  const listed = openableSections().flatMap(({ modules }) => modules);
  expect(listed.every(({ key }) => moduleRegistry[key].component)).toBe(true);
  expect(openableSections().every(({ modules }) => modules.length > 0)).toBe(true);
});

test('no hidden screen stands in the sidebar', () => {
  const keys = SIDEBAR_SECTIONS.flatMap(({ modules }) => modules.map(({ key }) => key));
  expect(keys.filter((key) => moduleRegistry[key].hidden)).toEqual([]);
  expect(new Set(keys).size).toBe(keys.length);
});
