/*
 * Checks that an error boundary contains a failing child, reports the failure to the host and
 * mounts the child afresh on reload. One shared variable decides whether the child throws, so a
 * test can break or mend it between renders. The child's tap count shows whether it kept its state
 * or was mounted again.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ErrorBoundary } from './ErrorBoundary';

const send = vi.fn();
let failure: unknown;

beforeEach(() => {
  failure = new Error('Broken');
  // The last test expects exactly two log entries, so none may be left from an earlier one.
  localStorage.clear();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.stubGlobal('quillmeridianHost', { send });
});

afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  // The mock is shared by the tests, and calls left in it would upset the next test's count of
  // reports.
  send.mockReset();
});

function Fragile() {
  const [taps, setTaps] = useState(0);
  // Compared with undefined, not tested for truth, so that null can be thrown as well.
  if (failure !== undefined) throw failure;
  return (
    <button type="button" onClick={() => setTaps(taps + 1)}>
      taps: {taps}
    </button>
  );
}

const reports = () => send.mock.calls.map(([, report]) => report);
const reload = () => fireEvent.click(screen.getByTestId('error-reload'));

test('a broken pane leaves the others working and starts afresh on reload', () => {
  const onReload = vi.fn();
  const pane = (
    <>
      <ErrorBoundary label="Library" moduleKey="LIBRARY" info={{ tabId: 't1' }} onReload={onReload}>
        <Fragile />
      </ErrorBoundary>
      <p>Other pane</p>
    </>
  );
  failure = undefined;
  const { rerender } = render(pane);
  fireEvent.click(screen.getByText('taps: 0'));
  failure = new Error('Broken');
  // The tap sets state, and the render that follows throws. The pane thus breaks while in use, not
  // on its first mount.
  fireEvent.click(screen.getByText('taps: 1'));
  rerender(pane);

  const shown = screen.getByTestId('panel-error').textContent;
  expect(shown).toContain('Library stopped working. The rest of your workspace is unaffected.');
  expect(screen.queryByTestId('error-detail')).toBeNull();
  expect(screen.getByText('Other pane')).toBeTruthy();
  expect(reports()).toMatchObject([{ where: 'panel:Library', message: 'Broken' }]);
  expect(reports()[0].stack).toMatch(
    /component stack[\s\S]*module: LIBRARY\nprops: {"tabId":"t1"}$/,
  );

  reload();
  // The child still throws, so this reload fails and adds a second report. Only the next one, with
  // the failure gone, brings the child back, at 0 taps instead of 1.
  expect(reports()).toHaveLength(2);
  failure = undefined;
  reload();
  expect(screen.getByText('taps: 0')).toBeTruthy();
  expect(onReload).toHaveBeenCalledTimes(2);
});

test('a pane can start with a failure, which it explains', () => {
  failure = undefined;
  // The child itself would render without trouble here, so the message shown comes from the
  // initial error alone.
  render(
    <ErrorBoundary initialError={new Error('It was open when the app closed.')}>
      <Fragile />
    </ErrorBoundary>,
  );
  expect(screen.getByTestId('error-detail').textContent).toBe('It was open when the app closed.');
  expect(screen.getByRole('alert').textContent).toContain('This pane stopped working.');
  reload();
  expect(screen.getByText('taps: 0')).toBeTruthy();
});

test('a thrown null is contained too', () => {
  failure = null;
  render(
    <ErrorBoundary>
      <Fragile />
    </ErrorBoundary>,
  );
  expect(screen.getByTestId('panel-error')).toBeTruthy();
  expect(reports()).toMatchObject([{ where: 'boundary', message: 'Unknown error' }]);
});

test('the app boundary logs the failure, and the reload before it happens', () => {
  const logAtReload: string[] = [];
  // The log is copied at the moment of the reload call, so an entry written after it would be
  // missed.
  vi.spyOn(location, 'reload').mockImplementation(() => {
    logAtReload.push(...JSON.parse(localStorage.getItem('qm_homenav_log') ?? '[]'));
  });
  render(
    <ErrorBoundary variant="app">
      <Fragile />
    </ErrorBoundary>,
  );
  expect(screen.getByTestId('app-error').textContent).toContain('Something went wrong');
  expect(screen.getByTestId('error-detail').textContent).toBe('Broken');
  expect(reports().at(-1)).toMatchObject({ where: 'app', message: 'Broken' });

  reload();
  expect(logAtReload).toEqual([
    expect.stringContaining('reason=app-error-boundary from=app detail=error=Broken'),
    expect.stringMatching(/reason=reload:app-error-boundary .* tapped error=Broken$/),
  ]);
});
