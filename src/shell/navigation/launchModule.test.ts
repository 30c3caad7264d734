/*
 * Checks which screen `launchModule` puts in front from saved panels, and when a new sign-in wipes
 * those panels first. Each test saves its state, launches once and reads the result, in the tables
 * together with the log or the mark of the sign-in.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { markFreshSignIn } from '@/store/account/freshSignIn';
import { ownedBySignedIn } from '@/store/account/owner';
import { kvStore } from '@/store/kvStore';
import { crashGuard } from '../crashGuard';
import { stubScreens } from '../stubScreens';
import { launchModule } from './launchModule';

vi.mock('@/store/account/owner');
vi.mock('../crashGuard');
const log = vi.spyOn(console, 'log').mockImplementation(() => {});

beforeEach(() => stubScreens(['ACCOUNT', 'NOTES', 'WORD STUDY']));
afterEach(() => localStorage.clear());

const panelsWith = (moduleKey: string) => [{ id: 'left', tabs: [{ id: 't', moduleKey }] }];

test.each([
  ['NOTES', 'NOTES'],
  ['MORPH SEARCH', 'WORD STUDY'],
  ['ACCOUNT', null],
  ['THREADS', null],
])('with %s saved in front, the start shows %s', (saved, expected) => {
  kvStore.setJSON('qm_session_panels', { panels: panelsWith(saved) });
  log.mockClear();
  expect(launchModule()).toBe(expected);
  // Null could also come from an empty workspace or a caught error. The log must name the saved
  // screen, which shows that it was found and refused.
  expect(log.mock.calls.join().includes(`saved=${saved}`)).toBe(expected === null);
});

// A crash returns before the wipe, so both NOTES and the mark survive. Otherwise the panels go,
// and the mark goes too only if the data is the account's own.
test.each([
  { crashed: false, isOwn: true, starts: null, resetsAgain: false },
  { crashed: false, isOwn: false, starts: null, resetsAgain: true },
  { crashed: true, isOwn: true, starts: 'NOTES', resetsAgain: true },
])('after a new sign-in: %o', ({ crashed, isOwn, starts, resetsAgain }) => {
  vi.mocked(crashGuard).mockReturnValue({ crashed, suspect: null });
  vi.mocked(ownedBySignedIn).mockReturnValue(isOwn);
  kvStore.setJSON('qm_session_panels', { panels: panelsWith('NOTES') });
  markFreshSignIn();
  expect(launchModule()).toBe(starts);
  expect(localStorage.getItem('qm_fresh_signin') !== null).toBe(resetsAgain);
});

test('a new sign-in keeps the dock', () => {
  vi.mocked(crashGuard).mockReturnValue({ crashed: false, suspect: null });
  kvStore.setJSON('qm_dock_layout_v1', { v: 1, dock: {}, panels: panelsWith('NOTES') });
  markFreshSignIn();
  expect(launchModule()).toBe('NOTES');
});
