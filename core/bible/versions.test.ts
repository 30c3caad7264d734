/*
 * Checks how a version is looked up, whether it covers a testament, and how its title and its New
 * Testament message read.
 */
import { expect, test } from 'vitest';
import { getVersionInfo, ntOnlyMessage, versionCoversTestament, versionTitle } from './versions';

// "constructor" would find an inherited property if the id were used as an object key.
test('only an exact id finds its row', () => {
  const found = ['BSB', 'bsb', 'constructor', undefined].map((id) => getVersionInfo(id).id);
  expect(found).toEqual(['BSB', 'KJV', 'KJV', 'KJV']);
});

// An empty testament matches no limited version, and "NONE" falls back to the KJV, which has no
// limit.
test.each([
  ['LO', 'OT', false],
  ['lo', 'new testament', true],
  ['LO', '', false],
  ['KJV', '', true],
  ['NONE', 'OT', true],
])('%s covers %j: %s', (id, testament, covers) => {
  expect(versionCoversTestament(id, testament)).toBe(covers);
});

test('a version without the Old Testament says so', () => {
  expect(versionTitle('KJV')).toBe('King James Version (1611)');
  expect(versionTitle('ROTHERHAM')).toMatch(/\(1902\) — New Testament only$/);
  expect(ntOnlyMessage('ROTHERHAM', 'Isaiah')).toBe(
    'Rotherham (Rotherham, The Emphasised New Testament) contains the New Testament only. Isaiah is not in it; choose another version to read the Old Testament.',
  );
});
