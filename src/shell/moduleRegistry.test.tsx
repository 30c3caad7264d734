/*
 * Checks the real registry together with the menus built from it: which keys open, that no screen
 * without a component is listed, and in which order the labels stand. Whoever adds, renames or
 * moves an entry of the sidebar or the bottom bar must change the expected labels in the last test
 * too.
 */
import { expect, test } from 'vitest';
import { BOTTOM_BAR_TABS, openableSections, SIDEBAR_SECTIONS } from './menus';
import { canOpenModule, moduleRegistry } from './moduleRegistry';

// Keys count as written, case included. "constructor" is a name that objects inherit, so a lookup
// not limited to own keys would find something there.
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

  const listed = openableSections({ hasPeople: true }).flatMap(({ modules }) => modules);
  expect(listed.every(({ key }) => moduleRegistry[key].component)).toBe(true);
  expect(openableSections().every(({ modules }) => modules.length > 0)).toBe(true);
});

test('no hidden screen stands in the sidebar', () => {
  const keys = SIDEBAR_SECTIONS.flatMap(({ modules }) => modules.map(({ key }) => key));
  expect(keys.filter((key) => moduleRegistry[key].hidden)).toEqual([]);
  // A set drops doubles, so equal sizes mean that no screen is listed twice.
  expect(new Set(keys).size).toBe(keys.length);
});

test('the entries fall into the order of the sidebar and the bottom bar', () => {
  const labels = (items: readonly { label: string }[]) =>
    items.map(({ label }) => label).join(', ');
  expect(SIDEBAR_SECTIONS.map(({ modules }) => labels(modules))).toEqual([
    'Bible, Library, Languages, Memorize Scripture, Reading Plans, Study Workflows, Word Study',
    'Debates, Timeline, People',
    'Start Writing, Darezov & Uvure, Sermon Creator, My Study, Notes, Study Sheets, Verse Study, Research, Web Viewer, Curriculum Studio, Threads',
  ]);
  expect(labels(BOTTOM_BAR_TABS)).toBe('Library, Research, Bible, Notes, Write');
});
