import { expect, test } from 'vitest';
import { isRefusedAtStart } from './lightStart';

test.each([
  ['src/screens/bible/entry.tsx', false],
  ['src/screens/languages/wordStudy/entry.tsx', false],
  ['src/screens/bible/BibleReaderScreen.tsx', true],
  ['src/screens/bible/reentry.tsx', true],
  ['src/shared/editor/entry.tsx', true],
  ['node_modules/@mui/material/Box/Box.mjs', true],
  ['node_modules/@mui/icons-material/Home.mjs', false],
  ['src/shell/AppShell.tsx', false],
])('the start refuses %s: %s', (file, isRefused) => {
  expect(isRefusedAtStart(file)).toBe(isRefused);
});
