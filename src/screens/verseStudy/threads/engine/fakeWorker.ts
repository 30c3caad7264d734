import type { ReaderRequest } from './askReader';
import { createParagraphReader } from './paragraphReader';

/** The paragraph reader for tests: the worker's thread is this one. */
export class FakeWorker {
  onmessage?: (event: { data: object }) => void;
  #reader = createParagraphReader();

  async postMessage({ id, method, values }: ReaderRequest) {
    const run = this.#reader[method] as (...values: unknown[]) => Promise<unknown>;
    const answer = await run(...values).then(
      (value) => ({ value }),
      (error) => ({ error }),
    );
    this.onmessage?.({ data: { id, ...answer } });
  }
}
