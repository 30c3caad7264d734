import { type DebateFile, readDebate } from './debateDocument';

/** For tests: does the worker's work in the page. */
export class FakeDebateWorker {
  postMessage(file: DebateFile, [port]: MessagePort[]): void {
    port?.postMessage(readDebate(file));
  }
  terminate(): void {}
}
