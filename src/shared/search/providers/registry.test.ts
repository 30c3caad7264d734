/*
 * Exercises the registry with small stub providers, each test on a fresh registry of its own. The
 * first follows a search through failure, ranking and limits; the second follows registration,
 * replacement, refusal and the change listener. Titles are made from positions, so the expected
 * strings show both the source and the original place of a hit.
 */
import { expect, test, vi } from 'vitest';
import { createSearchRegistry, type SearchResult } from './registry';

const hits = (...relevances: number[]): SearchResult[] =>
  relevances.map((_relevance, at) => ({ _relevance, title: `${at}`, snippet: '' }));

test('all providers are asked at once, and one that fails hides no other', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const registry = createSearchRegistry();
  registry.register({ id: 'a', priority: 30, search: () => hits(10, 0, 99) });
  registry.register({
    id: 'broken',
    // Throws before any promise exists, which must be caught just like a rejection.
    search() {
      throw new Error('broken');
    },
  });
  registry.register({ id: 'b', name: 'B', priority: 0, search: async () => hits(0, 30) });

  const found = async (options?: object) =>
    (await registry.searchAll('x', options)).map((hit) => `${hit._source}${hit.title}`);
  // The zeros become priorities: a1 gets 30, and b0 gets 50 because b's own priority of 0 yields
  // to the default. The tie at 30 keeps registration order.
  expect(await found()).toEqual(['a2', 'b0', 'a1', 'b1', 'a0']);
  expect(warn).toHaveBeenCalledTimes(1);
  // The cut precedes the sorting, so a2 with its 99 is lost.
  expect(await found({ maxPerSource: 2, sources: ['a', 'none'] })).toEqual(['a1', 'a0']);
});

test('a provider that is registered again keeps its place, and one that cannot search is refused', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const registry = createSearchRegistry();
  const listener = vi.fn();
  const stop = registry.onChange(listener);
  const search = () => [];
  registry.register({ id: 'a', search });
  registry.register({ id: 'b', search });
  registry.register({ id: 'a', name: 'New', color: 'red', search });
  registry.register({ id: 'c' } as never);
  expect(registry.getProviders()).toEqual([
    { id: 'a', name: 'New', icon: 'default', color: 'red' },
    { id: 'b', name: 'b', icon: 'default', color: '#666' },
  ]);
  const refusal = 'SearchRegistry: provider must have id and search function';
  expect(warn).toHaveBeenLastCalledWith(refusal, { id: 'c' });
  // Three accepted registrations notify, the replacement among them; the refused one doesn't.
  expect(listener).toHaveBeenCalledTimes(3);
  registry.unregister('a');
  stop();
  registry.unregister('b');
  // Only removing "a" adds a call, since the listener was gone before "b" went.
  expect(listener).toHaveBeenCalledTimes(4);
  expect(registry.has('b')).toBe(false);
});
