/*
 * Checks when sliced work pauses and how it stops, with a generator whose `done` array shows how
 * far it came.
 */
import { expect, test, vi } from 'vitest';
import { runGeneratorSliced, type Steps } from './slices';

function* count(to: number, done: number[]): Steps<string> {
  while (done.length < to) {
    done.push(done.length);
    yield;
  }
  return 'finished';
}

test('the page gets its turn each time that the budget is used up', async () => {
  const done: number[] = [];
  const yielder = vi.fn(async () => {});
  const result = await runGeneratorSliced(count(10, done), {
    // Each step counts as 4 ms against the default budget of 12, so the pauses come after steps 3,
    // 6 and 9.
    clock: () => done.length * 4,
    yielder,
  });
  expect([result, yielder.mock.calls.length]).toEqual(['finished', 3]);
});

test('cancelled work stops at its next step', async () => {
  const done: number[] = [];
  const options = { budget: 0, isCancelled: () => done.length === 3 };
  expect([await runGeneratorSliced(count(10, done), options), done]).toEqual([
    undefined,
    [0, 1, 2],
  ]);
});
