import { createDebateIndexer, type DebateFile } from './debateIndexer';

/** For tests: does the worker's work in the page. */
export class FakeDebateWorker {
  #indexDebate = createDebateIndexer();
  postMessage(file: DebateFile, [port]: MessagePort[]): void {
    port?.postMessage(this.#indexDebate(file));
  }
  terminate(): void {}
}
