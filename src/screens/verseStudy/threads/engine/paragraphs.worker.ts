/*
 * Runs one paragraph reader in a worker: a message names a method, and its value or error returns
 * under the same id.
 */
import type { ReaderRequest } from './askReader';
import { createParagraphReader } from './paragraphReader';

const reader = createParagraphReader();

addEventListener('message', async ({ data }: MessageEvent<ReaderRequest>) => {
  const { id, method, values } = data;
  const run = reader[method] as (...values: unknown[]) => Promise<unknown>;
  try {
    postMessage({ id, value: await run(...values) });
  } catch (error) {
    postMessage({ id, error });
  }
});
