/*
 * Checks which errors count as failures of the log, that a broken terminal stream raises nothing,
 * and that other uncaught errors reach the reporter. Plain event emitters stand in for the stream
 * and the process, so the handlers run without a real crash.
 */
import { EventEmitter } from 'node:events';
import { expect, test, vi } from 'vitest';
import { guardStreams, installUncaughtHandler, isLoggingFailure } from './logSafety';

function failure(message: string, { code = '', stack = '' } = {}): Error {
  // The stack is replaced, by an empty one if none is given, so that the test's own call path
  // cannot affect the match. An empty code adds no property.
  return Object.assign(new Error(message), code && { code }, { stack });
}

const loggerStack = 'at write (/app/node_modules/winston/lib/winston/transports/file.js:10:5)';

test.each([
  ['no error', undefined, false],
  ['a closed pipe', failure('x', { code: 'EPIPE' }), true],
  ['a stream written after its end', failure('x', { code: 'ERR_STREAM_WRITE_AFTER_END' }), true],
  ['a missing file', failure('x', { code: 'ENOENT' }), false],
  ['a write within the logger', failure('write failed', { stack: loggerStack }), true],
  [
    'the same on Windows',
    failure('x', { stack: 'Error: stream ended at C:\\app\\logform\\json.js' }),
    true,
  ],
  ['a logger fault of another kind', failure('x', { stack: 'winston/create.js' }), false],
  ['a write elsewhere', failure('write failed', { stack: 'at save (/app/store.js)' }), false],
  ['a thrown text', 'write', false],
])('%s', (_, error, expected) => {
  expect(isLoggingFailure(error)).toBe(expected);
});

test('a failed write to a closed terminal is dropped', () => {
  const stdout = new EventEmitter() as NodeJS.WriteStream & { fd: 1 };
  guardStreams({ stdout, stderr: undefined as never });
  // An emitter throws on an 'error' event without a listener, so silence here proves that one was
  // attached.
  expect(() => stdout.emit('error', failure('x', { code: 'EPIPE' }))).not.toThrow();
});

test('uncaught errors are handed on, except those of the log', () => {
  const process = new EventEmitter() as NodeJS.Process;
  // It throws on purpose: if the handler let this through, the first emit below would fail the
  // test.
  const onOther = vi.fn(() => {
    throw new Error('the report failed too');
  });
  installUncaughtHandler(process, { onOther });
  const error = new Error('a real fault');

  process.emit('uncaughtException', error);
  process.emit('uncaughtException', failure('x', { code: 'EPIPE' }));
  expect(onOther.mock.calls).toEqual([[error]]);
});
