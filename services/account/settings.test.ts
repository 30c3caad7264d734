/*
 * Pins how settings are read from the environment: the data folder, and the lists of
 * administrators, members and blocked sites. Each case passes a plain object to `readDataFolder`
 * or `readLists`, so none has to change `process.env`. A list comes back in normal form, or the
 * whole call throws.
 */
import { homedir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, test } from 'vitest';
import { readDataFolder, readLists } from './settings';

// A "~" counts as the home folder only at the very start, alone or before a slash, so the one in
// "/srv/~accounts" stays.
test.each([
  ['~/accounts', join(homedir(), 'accounts')],
  ['/srv/~accounts', resolve('/srv/~accounts')],
  ['', join(homedir(), 'quillmeridian-accounts')],
])('the data lies in "%s" from a shell and from a file of settings alike', (written, folder) => {
  expect(readDataFolder({ QM_SERVICE_DATA: written })).toBe(folder);
});

test.each([
  ['QM_BLOCKED_SITES', 'https://Bad.example/ *.bad.example', ['bad.example', 'bad.example']],
  ['QM_BLOCKED_SITES', 'bad.example:80/x; www.bad.example.', ['bad.example', 'www.bad.example']],
  ['QM_MEMBERS', 'church.example, @Church.example', ['@church.example', '@church.example']],
  ['QM_MEMBERS', 'https://church.example/ <Anna@a.org>', ['@church.example', 'anna@a.org']],
  ['QM_MEMBERS', 'https://www.church.example www.a.org', ['@church.example', '@a.org']],
  ['QM_MEMBERS', '*@bücher.example', ['@bücher.example']],
  ['QM_ADMINISTRATORS', 'Anna@example.org', ['anna@example.org']],
])('%s as "%s"', (setting, written, expected) => {
  // Just one setting is given, so the other lists are empty and flattening leaves its own entries,
  // duplicates included.
  expect(Object.values(readLists({ [setting]: written })).flat()).toEqual(expected);
});

// "anna@ gmail.com" splits into "anna@" and "gmail.com". The second would pass as a domain, so the
// complaint about the first must stop the whole reading.
test.each([
  ['anna @gmail.com', 'anna @gmail.com'],
  ['anna.smith\n @gmail.com', 'anna.smith\n @gmail.com'],
  ['gmail.com/anna', 'gmail.com/anna'],
  ['anna@ gmail.com', 'anna@'],
  ['anna@\ngmail.com', 'anna@'],
  ['anna@mail gmail.com', 'anna@mail'],
  ['anna@gmail.com.', 'anna@gmail.com.'],
  ['anna@gmail.com:', 'anna@gmail.com:'],
  ['anna@@gmail.com', 'anna@@gmail.com'],
  ['(anna@gmail.com', '(anna@gmail.com'],
  ['http://anna@gmail.com', 'http://anna@gmail.com'],
  ['everyone', 'everyone'],
])('a member written as "%s" lets in nobody else: the service does not start', (written, named) => {
  const read = () => readLists({ QM_MEMBERS: `example.org, ${written}` });
  expect(read).toThrow(new Error(`QM_MEMBERS: "${named}" is not an email address or a domain`));
});

test('all that cannot be understood is named at once', () => {
  const read = () => readLists({ QM_ADMINISTRATORS: 'example.org', QM_BLOCKED_SITES: 'bad' });
  expect(read).toThrow(
    new Error(
      'QM_ADMINISTRATORS: "example.org" is not an email address\nQM_BLOCKED_SITES: "bad" is not a web site',
    ),
  );
});
