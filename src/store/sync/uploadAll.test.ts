/*
 * Checks that `uploadAll` syncs again after the pictures: the mocked sync empties `waiting`, the
 * mocked picture step adds an entry, and without the second sync the count would be 1.
 */
import { expect, test, vi } from 'vitest';
import { kvStore } from '../kvStore';
import { uploadAll } from './uploadAll';

vi.mock('../platform', () => ({ isMainWindow: () => true }));
vi.mock('./runSync', () => ({ syncNow: async () => void waiting.splice(0) }));
vi.mock('./syncPictures', () => ({ syncPictures: async () => void waiting.push('pictures') }));

const waiting = ['note'];

test('the record that tells where a picture lies is uploaded, too', async () => {
  vi.spyOn(kvStore, 'pendingSyncKeys').mockImplementation(() => [...waiting]);
  expect(await uploadAll()).toBe(0);
});
