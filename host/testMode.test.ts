/*
 * Checks which folders a test run may use: a refused one gives a sentence, any other gives null.
 * The stored files are written into a fresh temporary folder, with `/elsewhere` as the usual one,
 * so that the account alone decides.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { testModeRefusal } from './testMode';

const accounts = ['pastor@example.org', 'editor@example.org'];
const session = 'qm-store/qm_auth_session.json';
const pageStorage = 'browser/Default/Local Storage/leveldb/000003.log';
let folder: string;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
});

afterEach(() => rmSync(folder, { recursive: true }));

test.each([
  ['', '(empty)'],
  ['///', '(empty)'],
  ['/Users/anna/Quillmeridian/', '/Users/anna/Quillmeridian'],
  ['/users/anna/notes/../quillmeridian', '/users/anna/notes/../quillmeridian'],
])('the folder "%s" is refused', (given, named) => {
  // The last folder resolves to the usual one except for its capitals, which do not count. The
  // message names the folder as given, less its trailing slashes.
  const refusal = testModeRefusal(given, '/Users/anna/quillmeridian', []);
  expect(refusal).toBe(
    `QM_TEST_MODE needs its own QM_USER_DATA (not empty, not the real userData): ${named}`,
  );
});

test.each([
  [session, '{"email":"Pastor@Example.org"}', 'pastor@example.org'],
  [pageStorage, '\x01qm_auth_session\xe9{"email":"editor@example.org"}', 'editor@example.org'],
  ['Local Storage/leveldb/000005.ldb', 'x{"email":"pastor@example.org"}', 'pastor@example.org'],
  [session, '{"email":"guest@example.org"}', null],
  ['qm-store/qm_notes.json', '"pastor@example.org"', null],
])('%s holding %j', (file, text, account) => {
  write(file, text);
  const refusal = testModeRefusal(`${folder}/`, '/elsewhere', accounts);
  const expected = `QM_TEST_MODE refuses a profile holding a stored session for ${account}: ${folder}`;
  // A row without an account expects null itself. The last row does name a closed account, but in
  // a file that is not searched.
  expect(refusal).toBe(account && expected);
});

test('a folder that is not there yet may be used', () => {
  expect(testModeRefusal(join(folder, 'new'), '/elsewhere', accounts)).toBeNull();
});

function write(file: string, text: string): void {
  const path = join(folder, file);
  mkdirSync(dirname(path), { recursive: true });
  // Writes each character as one byte, so `\xe9` makes the log invalid as UTF-8, and the address
  // must be found all the same.
  writeFileSync(path, text, 'latin1');
}
