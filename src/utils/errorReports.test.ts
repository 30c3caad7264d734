/*
 * Checks that failures in the page reach the host as `renderer-error` reports, with the right text
 * and without repeats. The tests read what the stubbed host's `send` received, while the console
 * is muted. The module under test keeps state between tests: whether it is installed, which errors
 * it has logged and which lines it wrote in the last minute. The last test therefore imports a
 * fresh copy.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  failedTo,
  installErrorReporters,
  logFailure,
  reportRendererError,
  tryTo,
} from './errorReports';

const send = vi.fn();

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The host is looked up on the global object at each sending, so a stub set after the import
  // still counts.
  vi.stubGlobal('quillmeridianHost', { send });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  // `send` is shared by the whole file: calls, or an implementation that throws, would otherwise
  // leak into the next test.
  send.mockReset();
});

/**
 * Without a stack the expected text does not depend on where the test runs.
 */
const bare = Object.assign(new Error('Broken'), { stack: undefined });
const traced = Object.assign(new Error('Broken'), { stack: 'at x' });

// An object without a prototype can't be turned into a string: `String()` throws, the error is
// swallowed, and the fallback text is used.
test.each([
  ['nothing', undefined, undefined, 'Unknown error', ''],
  ['a text', 'No network', undefined, 'No network', ''],
  ['an object without text', Object.create(null), undefined, 'Unknown error', ''],
  ['no stacks', bare, { context: 'module: X' }, 'Broken', '\n--- context ---\nmodule: X'],
  [
    'both stacks',
    traced,
    { componentStack: 'in Pane', context: 'module: X' },
    'Broken',
    'at x\n--- component stack ---\nin Pane\n--- context ---\nmodule: X',
  ],
])('reports %s', (_, error, info, message, stack) => {
  reportRendererError('boundary', error, info);
  expect(send).toHaveBeenCalledWith('renderer-error', { where: 'boundary', message, stack });
});

test('a failing console or host stops nobody', () => {
  // The report prints first and sends second, so a console that throws must not keep the host from
  // being called.
  vi.mocked(console.error).mockImplementation(() => {
    throw new Error('no console');
  });
  send.mockImplementation(() => {
    throw new Error('no host');
  });
  reportRendererError('boundary', bare);
  expect(send).toHaveBeenCalledOnce();
});

test('uncaught errors and rejections are reported once each', () => {
  installErrorReporters();
  installErrorReporters();
  // There is no error object here, so the text of the event itself is reported.
  window.dispatchEvent(new ErrorEvent('error', { message: 'Script error.' }));
  // A plain event will do, as the handler reads only `reason`.
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: bare }));
  expect(send.mock.calls.map(([, { where, message }]) => [where, message])).toEqual([
    ['window.onerror', 'Script error.'],
    ['unhandledrejection', 'Broken'],
  ]);
});

const linesSent = () => send.mock.calls.map(([, { message }]) => message);

test('a failure has one line, with a count when it comes again and again', () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  const full = new Error('The disk is full');
  expect(tryTo('save the sheet', () => 'saved')).toBe('saved');
  const refuse = () => {
    throw full;
  };
  // The same error object goes through `tryTo` and `failedTo`. It is remembered after the first,
  // so the second writes no line but still gives its fallback value.
  expect(tryTo('save the sheet', refuse)).toBeUndefined();
  expect(failedTo('close the sheet', [])(full)).toEqual([]);
  logFailure('load the notes', new DOMException('given up', 'AbortError'));
  // Four separate errors with the same text: the first writes the line, the other three only raise
  // its count, and 3 + 1 gives the "4 times" after a minute.
  for (let i = 0; i < 4; i++) logFailure('load the notes', new Error('HTTP 500'));
  expect(linesSent()).toEqual([
    'could not save the sheet: The disk is full',
    'could not load the notes: HTTP 500',
  ]);
  vi.advanceTimersByTime(60_000);
  expect(linesSent().slice(2)).toEqual([
    'could not load the notes: HTTP 500 (4 times in a minute)',
  ]);
  vi.useRealTimers();
});

test('what is printed as a warning is logged too, but no failure a second time', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  // An earlier test has installed the reporters. Only a new copy of the module will install again
  // and wrap the console that is muted here.
  vi.resetModules();
  const page = await import('./errorReports');
  page.installErrorReporters();
  page.logFailure('load content', new Error('unavailable: /data/a.json (HTTP 404)'));
  // This contains the message logged just before, within the five seconds in which it counts as
  // passed on, so no line is added. The next one has a new message and gets its line.
  console.error('[reader] no text:', 'unavailable: /data/a.json (HTTP 404)');
  console.error('[reader] no such chapter:', new Error('John 99'));
  page.reportRendererError('boundary', new Error('Broken'));
  expect(linesSent()).toEqual([
    'could not load content: unavailable: /data/a.json (HTTP 404)',
    '[reader] no such chapter: John 99',
    'Broken',
  ]);
});
