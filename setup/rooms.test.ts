/*
 * Keeps the product's folders in layers by reading the imports of its TypeScript files as text.
 * Each path is reduced to a room, and `mayImport` judges the pair by the room's row in `PROGRAMS`
 * or else by the floors in `PAGE`. The file list is gathered once, as the module loads, relative
 * to the working directory. The last test uses the same list to limit who may emit a request for a
 * screen.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { posix, relative } from 'node:path';
import { expect, test } from 'vitest';
import { alias } from './aliases.mjs';

const SHARED = [
  'editor',
  'documents',
  'library',
  'web',
  'corpus',
  'lexicon',
  'debates',
  'timeline',
  'search',
  'words',
  'assistant',
  'sheets',
];

/** The page's rooms, lowest first. Each may import those before it; no screen imports another. */
const PAGE = [
  'contract',
  'core',
  'src/utils',
  'src/store',
  'src/kit',
  'src/data',
  'src/scripture',
  ...SHARED.map((name) => `src/shared/${name}`),
  'src/screens',
  'src/shell',
  'src/main',
];

/**
 * What each of these may import besides itself. They have no floor in `PAGE`, so the page's rooms
 * cannot import them.
 */
const PROGRAMS: Record<string, string[]> = {
  content: ['contract', 'core'],
  services: ['contract', 'core'],
  host: ['contract', 'core', 'services'],
};

/** These stand outside the product, and may import anything. */
const TOOLS = ['setup', 'e2e', 'bench'];

/**
 * `src/shared/editor/a.ts` gives `src/shared/editor`, `src/store/kvStore.ts` gives `src/store`,
 * and `core/text/spans` gives `core`. Without its ending, `src/main.tsx` becomes the room
 * `src/main`.
 */
function roomOf(path: string): string {
  const names = path.replace(/\.tsx?$/, '').split('/');
  if (names[0] !== 'src') return names[0] ?? '';
  return names.slice(0, names[1] === 'shared' || names[1] === 'screens' ? 3 : 2).join('/');
}

/**
 * All screens share one floor, so one never counts as below another. An unknown room gets -1.
 */
function floorOf(room: string): number {
  return PAGE.indexOf(room.startsWith('src/screens/') ? 'src/screens' : room);
}

function mayImport(file: string, path: string): boolean {
  const [room, other] = [roomOf(file), roomOf(path)];
  if (room === other) return true;
  // The floors decide only for a room without a row, since `??` keeps a `false` from `includes`.
  // The check for zero matters: `host` has floor -1, which would otherwise pass as lower than
  // `src/shell`.
  return PROGRAMS[room]?.includes(other) ?? (floorOf(other) >= 0 && floorOf(other) < floorOf(room));
}

function importsOf(file: string): string[] {
  // Finds names in single quotes only, whether after `from`, a bare `import` or `import(`.
  const found = readFileSync(file, 'utf8').matchAll(/(?:from |import |import\()'([^']*)'/g);
  return [...found].flatMap(([, name = '']) => {
    const [first = '', ...rest] = name.split('/');
    if (first.startsWith('.')) return posix.join(posix.dirname(file), name);
    const folder = alias[first];
    // An aliased name becomes a path from the working directory. A name with no alias, such as a
    // package, gives an empty list and drops out.
    return folder ? posix.join(relative('.', folder), ...rest) : [];
  });
}

/**
 * Folders are taken unless excluded, so a new one at the top fails the next test until it has a
 * place in `PAGE` or `PROGRAMS`.
 */
const productFiles = readdirSync('.', { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && !entry.name.startsWith('.'))
  .map(({ name }) => name)
  .filter((top) => ![...TOOLS, 'build', 'node_modules'].includes(top))
  .flatMap((top) => readdirSync(top, { recursive: true }).map((name) => `${top}/${name}`))
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => /(?<!\.test)\.tsx?$/.test(file));

test.each([
  ['src/store/kvStore.ts', 'core/text/spans', true],
  ['core/text/spans.ts', 'src/utils/ids', false],
  ['src/shared/documents/a.ts', 'src/shared/editor/b', true],
  ['src/shared/editor/a.ts', 'src/shared/library/b', false],
  ['src/screens/bible/a.ts', 'src/screens/account/b', false],
  ['src/shell/a.ts', 'host/log', false],
  ['services/account/a.ts', 'host/log', false],
])('%s importing %s: %s', (file, path, isAllowed) => {
  expect(mayImport(file, path)).toBe(isAllowed);
});

test('every file stands in a known room', () => {
  const rooms = new Set(productFiles.map(roomOf));
  expect([...rooms].filter((room) => floorOf(room) < 0 && !PROGRAMS[room])).toEqual([]);
});

// Cycles within a room are the linter's to find.
test('a room imports only from rooms below it', () => {
  const upwards = productFiles.flatMap((file) =>
    importsOf(file)
      .filter((path) => !mayImport(file, path))
      .map((path) => `${file} imports ${path}`),
  );
  expect(upwards).toEqual([]);
});

/** The navigation and the workspace pass such requests on to each other. */
const MAY_ASK_FOR_SCREENS = /^src\/(kit\/openScreen|shell\/(navigation|workspace)\/.*)\.ts$/;
const ASKS_FOR_SCREEN =
  /emit\(\s*'(openScripture|qm-(navigate-module|reopen-module|pin-word|open-(?!tabs|books)[\w-]+))'/;

test('a screen is opened with openScreen alone', () => {
  const asking = productFiles.filter((file) => ASKS_FOR_SCREEN.test(readFileSync(file, 'utf8')));
  // Shows that the pattern still finds something; otherwise the next line could pass on an empty
  // list.
  expect(asking).toContain('src/kit/openScreen.ts');
  expect(asking.filter((file) => !MAY_ASK_FOR_SCREENS.test(file))).toEqual([]);
});
