/*
 * Runs printHtml with a faked host and with none. With a host, its answers and failures must come
 * back as plain results and its notices in order; without one, the hidden frame must print once
 * and be removed.
 */
import { on } from '@contract/events';
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { printHtml } from './printHtml';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each([
  ['answers nothing', async () => null, 'no answer'],
  ['cannot be reached', () => Promise.reject(new Error('gone')), 'gone'],
])('a host that %s is a failure, not an exception', async (_, invoke, error) => {
  vi.stubGlobal('quillmeridianHost', { invoke });
  expect(await printHtml('<p>Grace', { mode: 'print' })).toEqual({
    ok: false,
    method: 'ipc',
    channel: 'print-chapter-direct',
    error,
  });
});

test('while a PDF is made a notice says so, and then where it is', async () => {
  const notices: string[] = [];
  onTestFinished(on('qm-link-toast', ({ message }) => notices.push(message)));
  const invoke = vi.fn().mockResolvedValue({ ok: true, filePath: '/docs/Grace.pdf' });
  vi.stubGlobal('quillmeridianHost', { invoke });
  await printHtml('<p>Grace', { mode: 'pdf' });
  invoke.mockResolvedValue({ ok: false, canceled: true });
  await printHtml('<p>Grace', { mode: 'pdf' });
  const saving = 'Saving as PDF…';
  // A cancelled save has no path, so the empty message takes the place of the second saving
  // notice.
  expect(notices).toEqual([saving, 'Saved as /docs/Grace.pdf', saving, '']);
});

test('without a host the document is printed from a frame, which then goes', async () => {
  vi.useFakeTimers();
  expect(await printHtml('<p>Grace')).toEqual({ ok: true, method: 'frame' });
  // printHtml does not wait for the frame, so its print can still be replaced here, before the
  // frame gets to it.
  const sheet = document.querySelector('iframe')?.contentWindow as Window;
  const printed: unknown[] = [];
  sheet.print = () => printed.push(sheet.document.body.textContent);
  // The settling timer is set only after the frame has loaded, so a single run of the timers could
  // come too early.
  await vi.waitFor(async () => {
    await vi.runAllTimersAsync();
    expect(document.querySelector('iframe')).toBeNull();
  });
  expect(printed).toEqual(['Grace']);
});
