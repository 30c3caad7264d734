import { type BookFileMessage, sendFirstFile } from './sendBookFile';

/** For tests: does the worker's work in the page. */
export class FakeBookWorker {
  onmessage?: (event: { data: BookFileMessage }) => void;

  postMessage(addresses: string[]) {
    const paths = addresses.map((address) => new URL(address).pathname);
    sendFirstFile(paths, (data) => this.onmessage?.({ data }));
  }
  terminate() {}
}
