/*
 * Checks with a mock loader that a lazy screen loads when it is first drawn, shows a notice until
 * then, and uses the loaded component again in later openings. A failed load reaches the error
 * boundary and is not kept: the next try calls the loader again.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { ErrorBoundary } from '@/kit/ErrorBoundary';
import { lazyScreen } from './lazyScreen';

afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

const Notes = ({ title }: { title: string }) => <h1>{title}</h1>;

test('loads once, however often it is opened', async () => {
  const load = vi.fn(async () => ({ default: Notes }));
  const Screen = lazyScreen(load);
  expect(load).not.toHaveBeenCalled();

  render(<Screen title="First" />);
  expect(screen.getByText('Loading…')).toBeTruthy();
  await screen.findByRole('heading', { name: 'First' });

  render(<Screen title="Second" />);
  // Asked for without waiting: the second opening must draw its heading at once.
  expect(screen.getByRole('heading', { name: 'Second' })).toBeTruthy();
  expect(load).toHaveBeenCalledOnce();
});

test('a failed load is shown as an error of the pane, and "Reload pane" loads again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The rejections are used up in order before the plain loader answers: a failed opening, a
  // failed reload and a good one make three calls.
  const load = vi
    .fn(async () => ({ default: Notes }))
    .mockRejectedValueOnce(new Error('offline'))
    .mockRejectedValueOnce(new Error('still offline'));
  const Screen = lazyScreen(load);
  render(
    <ErrorBoundary label="Notes">
      <Screen title="Here again" />
    </ErrorBoundary>,
  );

  fireEvent.click(await screen.findByText('Reload pane'));
  expect(screen.getByText('Loading…')).toBeTruthy();
  fireEvent.click(await screen.findByText('Reload pane'));
  await screen.findByRole('heading', { name: 'Here again' });
  expect(load).toHaveBeenCalledTimes(3);
});
