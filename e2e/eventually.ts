import { expect } from 'vitest';

/** Reads again and again until the expectation holds: for whatever comes by itself. */
export function eventually<T>(read: () => T) {
  return expect.poll(read);
}
