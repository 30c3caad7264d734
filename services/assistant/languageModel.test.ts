/*
 * Drives the readiness check of a local model with a stubbed fetch and a clock moved by hand, so
 * that a remembered answer runs out without waiting. Both are global, so they are put back after
 * the test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openLanguageModel } from './languageModel';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('a model that was there is not taken for gone when a busy computer is late to say so', async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const look = vi.fn().mockResolvedValueOnce(Response.json({ models: [{ name: 'qwen2.5:7b' }] }));
  vi.stubGlobal('fetch', look);
  const model = openLanguageModel({ protocol: 'local', address: 'http://127.0.0.1:9' });
  const states = [await model.isReady()];
  // The order counts. A timeout keeps the last known answer, which is still true here; any other
  // error gives false. The other way round, the failed fetch would be remembered and the timeout
  // would then give false as well.
  for (const error of [new DOMException('', 'TimeoutError'), new TypeError('fetch failed')]) {
    look.mockRejectedValueOnce(error);
    // A found model is remembered for 30 seconds. One second more makes isReady ask again; within
    // that time it would return the old answer and never meet the error.
    vi.advanceTimersByTime(31_000);
    states.push(await model.isReady());
  }
  expect(states).toEqual([true, true, false]);
});
