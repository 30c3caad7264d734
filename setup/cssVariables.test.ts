import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { cssVariables, NAMED_VARIABLES } from './cssVariables.ts';

const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((name) => /\.(css|tsx?)$/.test(name))
  .map((name) => ({ name, text: readFileSync(join('src', name), 'utf8') }));

function foundInStyleSheets(pattern: RegExp): { file: string; found: string }[] {
  return files
    .filter(({ name }) => name.endsWith('.css'))
    .flatMap(({ name, text }) =>
      (text.match(pattern) ?? []).map((found) => ({ file: name, found })),
    );
}

test('a style sheet calls a named colour by its name, from contract/colors.ts', () => {
  const named = new Set(NAMED_VARIABLES.map(([, value]) => String(value).toLowerCase()));
  expect(foundInStyleSheets(/#[\da-f]+\b/g).filter(({ found }) => named.has(found))).toEqual([]);
});

test('a z-index above 9 has a name, from contract/zIndex.ts', () => {
  expect(foundInStyleSheets(/z-index: \d\d+/g)).toEqual([]);
});

test('a shadow is painted in the colour that night mode turns', () => {
  const dark = /(?<=box-shadow:[^;]*)(?<!inset[^,;]*)rgb\((0 0 0|from var\(--qm-(dark|text)-)/g;
  expect(foundInStyleSheets(dark)).toEqual([]);
});

test('nothing takes the ring away from what has the focus, but to draw it elsewhere', () => {
  const taken = /:focus-visible[^{}]*\{[^{}]*outline: (0|none);(?!\s+&::after \{\s+outline)/g;
  expect(foundInStyleSheets(taken)).toEqual([]);
});

test('every variable that is used without a fallback is set somewhere', () => {
  const code = cssVariables() + files.map(({ text }) => text).join();
  const set = new Set(code.match(/--[\w-]+(?=[:'"`])/g));
  const used = foundInStyleSheets(/(?<=var\()--(qm|mui)-[\w-]+(?=\))/g);
  expect(used.filter(({ found }) => !set.has(found))).toEqual([]);
});
