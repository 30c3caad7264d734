/*
 * Checks where settings and documents go for a given environment, which is passed in as an object,
 * so `process.env` stays untouched.
 */
import { homedir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { resolveProfile, usualProfileFolder } from './profile';

const usual = usualProfileFolder({});
const ownDocuments = join(homedir(), 'Documents', 'Quillmeridian');

// Only "1" makes a test build, which keeps its documents inside its own folder, apart from the
// user's. When both variables are set, `QM_USER_DATA` wins and no "-test" is added.
test.each([
  ['a normal launch', {}, usual, ownDocuments],
  ['any other word than "1"', { QM_NO_UPDATE: 'yes' }, usual, ownDocuments],
  ['a test build', { QM_NO_UPDATE: '1' }, `${usual}-test`, `${usual}-test`],
  ['a folder of its own', { QM_USER_DATA: '/data/qm' }, '/data/qm', '/data/qm'],
  ['both', { QM_NO_UPDATE: '1', QM_USER_DATA: '/data/qm' }, '/data/qm', '/data/qm'],
])('%s', (_, environment, folder, documentsWithin) => {
  const { folder: settled, documents } = resolveProfile(environment);
  expect(settled).toBe(folder);
  expect(documents.startsWith(documentsWithin)).toBe(true);
});

// An empty variable counts as unset and falls back to .config in the home folder.
test.runIf(process.platform === 'linux').each([
  ['/home/anna/settings', '/home/anna/settings/quillmeridian'],
  ['', join(homedir(), '.config', 'quillmeridian')],
])('with "%s" as the folder of settings', (XDG_CONFIG_HOME, expected) => {
  expect(usualProfileFolder({ XDG_CONFIG_HOME })).toBe(expected);
});
