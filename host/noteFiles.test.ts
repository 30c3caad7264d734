import { expect, test } from 'vitest';
import { isWindowsPath } from './noteFiles';

test.each(['C:\\Notes/Sermons/John 3∶16.md', 'C:\\Notes\\Console.md', '\\\\server\\Notes\\a.b.md'])(
  'Windows takes %s',
  (path) => expect(isWindowsPath(path)).toBe(true),
);

test.each([
  'C:\\Notes/John 3:16.md',
  'C:\\Notes/Why?.md',
  'C:\\Notes/Con.md',
  'C:\\Notes/etc./a.md',
])('and not %s', (path) => expect(isWindowsPath(path)).toBe(false));
