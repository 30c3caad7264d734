/*
 * Checks which paths Windows takes, and what a failed open tells the user.
 */
import { expect, test } from 'vitest';
import { isWindowsPath, toFailure } from './noteFiles';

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

// Both rows get the same error; the path alone decides. A name ending in .tmp counts as a write,
// any other as a read, which keeps the error's own message.
test.each([
  ['/notes/.1f.tmp', 'the folder can’t be written to'],
  ['/notes/Sunday.md', 'EACCES: permission denied'],
])('%s that cannot be opened says why', (path, message) => {
  const error = new Error('EACCES: permission denied');
  const failed = toFailure(Object.assign(error, { code: 'EACCES', syscall: 'open', path }));
  expect(failed).toMatchObject({ failure: 'error', message });
});
