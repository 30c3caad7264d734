/*
 * Checks the path rules of the browser search on made-up folders, and the lookup through
 * QM_BROWSER on the running Node program, which stands in for a browser because it surely exists
 * and can be started. No test needs an installed browser.
 */
import { basename, dirname } from 'node:path';
import { expect, test, vi } from 'vitest';
import { findBrowser, isSnap, programOf, usualPaths } from './findBrowser';

test('Windows installs a browser for one user or for all', () => {
  const environment = {
    LOCALAPPDATA: 'C:\\Users\\Ann Lee\\AppData\\Local',
    PROGRAMFILES: 'C:\\Program Files',
    'PROGRAMFILES(X86)': 'C:\\Program Files (x86)',
  };
  const paths = usualPaths('win32', 'C:\\Users\\Ann Lee', environment);
  expect(paths).toContain(
    'C:\\Users\\Ann Lee\\AppData\\Local\\Google\\Chrome\\Application\\chrome.exe',
  );
  expect(paths).toContain('C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe');
  // Variables that are not set add no paths at all, rather than ones that begin with "undefined".
  expect(usualPaths('win32', '', { LOCALAPPDATA: 'L' }).every((path) => path.startsWith('L'))).toBe(
    true,
  );
});

test('on macOS an application may be named as the Finder shows it', () => {
  const program = '/Users/ann/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';
  expect(usualPaths('darwin', '/Users/ann', {})).toContain(program);
  expect(programOf('/Users/ann/Applications/Google Chrome.app/')).toBe(program);
  expect(programOf(program)).toBe(program);
});

test('a browser from the snap store is known by its folder', () => {
  expect(isSnap('/snap/bin/chromium')).toBe(true);
  expect(isSnap('/usr/bin/chromium')).toBe(false);
});

test('QM_BROWSER names a program by its path or as a command, or the start says what is wrong', () => {
  // The PATH holds only Node's own folder, so the bare command name below can be resolved there.
  vi.stubEnv('PATH', dirname(process.execPath));
  const find = (name: string) => {
    vi.stubEnv('QM_BROWSER', name);
    return findBrowser();
  };
  expect(find(process.execPath)).toBe(process.execPath);
  expect(find(basename(process.execPath))).toBe(process.execPath);
  // The second value exists and is even executable in the sense of a folder, so only the check for
  // a plain file turns it down.
  for (const wrong of ['/usr/bin/chrmium', dirname(process.execPath)]) {
    expect(() => find(wrong)).toThrow(`QM_BROWSER is "${wrong}"`);
  }
  vi.unstubAllEnvs();
});
