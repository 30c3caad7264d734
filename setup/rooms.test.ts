import { readdirSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { expect, test } from 'vitest';

/** The page's floors, lowest first. Every other folder of src/ is a screen. */
const BELOW_SCREENS = [
  'contract',
  'src/utils',
  'src/store',
  'src/kit',
  'src/data',
  'src/scripture',
];
const OUTSIDE_THE_PAGE: Record<string, string[]> = {
  contract: [],
  content: ['contract'],
  services: ['contract'],
  host: ['contract', 'services'],
};

function roomOf(path: string): string {
  const [top = '', folder, rest] = path.split('/');
  return top === 'src' && rest ? `src/${folder}` : top;
}

function mayImport(room: string, other: string): boolean {
  if (room === other) return true;
  const named = OUTSIDE_THE_PAGE[room];
  if (named) return named.includes(other);
  if (room === 'src' || room === 'src/shell') return other === 'contract' || /^src\//.test(other);
  const floor = BELOW_SCREENS.indexOf(room);
  return BELOW_SCREENS.slice(0, floor < 0 ? undefined : floor).includes(other);
}

function importsOf(file: string): string[] {
  const found = readFileSync(file, 'utf8').matchAll(/(?:from |import |import\()'(\.[^']*)'/g);
  return [...found].map(([, path = '']) => posix.join(posix.dirname(file), path));
}

test('a room imports only from rooms below it', () => {
  const files = ['src', ...Object.keys(OUTSIDE_THE_PAGE)]
    .flatMap((top) => readdirSync(top, { recursive: true }).map((name) => `${top}/${name}`))
    .map((file) => file.replaceAll('\\', '/'))
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file));
  const upwards = files.flatMap((file) =>
    importsOf(file)
      .filter((path) => !mayImport(roomOf(file), roomOf(path)))
      .map((path) => `${file} imports ${path}`),
  );
  expect(upwards).toEqual([]);
});
