/*
 * Checks what `loadOnce` keeps: loads that are still running are shared, failures are forgotten,
 * and old values make room.
 */
import { expect, test, vi } from 'vitest';
import { loadOnce } from './loadOnce';

test('callers at the same moment share one load, and later ones its value', async () => {
  // Each read makes a new object, so `toBe` fails if a second read happens.
  const read = vi.fn(async (name: string) => ({ name }));
  const load = loadOnce(read);
  expect(load.loaded('a')).toBeUndefined();
  const [one, other] = await Promise.all([load('a'), load('a')]);
  expect(one).toBe(other);
  expect(await load('a')).toBe(one);
  expect(load.loaded('a')).toBe(one);
  expect(read).toHaveBeenCalledOnce();
});

test('a failure reaches all who asked, and the next call tries again', async () => {
  const read = vi.fn<(name: string) => Promise<string>>().mockRejectedValueOnce(new Error('gone'));
  read.mockResolvedValue('there');
  const load = loadOnce(read);
  // Both calls start before either is awaited, so they share one failing read; the retry makes
  // two.
  const asked = [load('a'), load('a')];
  for (const loading of asked) await expect(loading).rejects.toThrow('gone');
  expect(await load('a')).toBe('there');
  expect(read).toHaveBeenCalledTimes(2);
});

test('only the values that were used last stay in memory', async () => {
  const load = loadOnce(async (name: string) => name, { keep: 2 });
  // Using `a` again puts it behind `b`, so `c` pushes out `b`.
  for (const name of ['a', 'b', 'a', 'c']) await load(name);
  expect(['a', 'b', 'c'].map(load.loaded)).toEqual(['a', undefined, 'c']);
});
