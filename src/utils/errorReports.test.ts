import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { installErrorReporters, reportRendererError } from './errorReports';

const send = vi.fn();

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.stubGlobal('quillmeridianHost', { send });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  send.mockReset();
});

const bare = Object.assign(new Error('Broken'), { stack: undefined });
const traced = Object.assign(new Error('Broken'), { stack: 'at x' });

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
  window.dispatchEvent(new ErrorEvent('error', { message: 'Script error.' }));
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: bare }));
  expect(send.mock.calls.map(([, { where, message }]) => [where, message])).toEqual([
    ['window.onerror', 'Script error.'],
    ['unhandledrejection', 'Broken'],
  ]);
});
