import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { HostBridge } from '../../contract/channels';
import { raise } from '../../contract/events';
import { AppRoot } from './AppRoot';

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
});

afterEach(() => {
  cleanup();
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const navigate = (module: string) => act(() => raise('qm-navigate-module', { module }));
const welcome = () => screen.queryByText('Welcome to Quillmeridian');

test('opens a screen from the header and from another screen, and goes home again', async () => {
  render(<AppRoot />);
  expect(screen.queryByRole('button', { name: 'Home' })).toBeNull();

  fireEvent.click(screen.getByRole('button', { name: 'Credits & Sources' }));
  await screen.findByRole('heading', { name: 'Credits & Sources' });
  expect(welcome()).toBeNull();

  fireEvent.click(screen.getByRole('button', { name: 'Home' }));
  expect(welcome()).toBeTruthy();

  navigate('CREDITS');
  await screen.findByRole('heading', { name: 'Credits & Sources' });
});

test('says so when a screen does not exist, and stays where it is', () => {
  vi.useFakeTimers();
  render(<AppRoot />);
  navigate('NO SUCH SCREEN');
  expect(screen.getByRole('status').textContent).toBe('That link could not be opened.');
  expect(welcome()).toBeTruthy();

  act(() => vi.advanceTimersByTime(4000));
  act(() => raise('qm-link-toast', { message: 'That link could not be opened.' }));
  act(() => vi.advanceTimersByTime(4400));
  expect(screen.queryByRole('status')).toBeTruthy();
  act(() => vi.advanceTimersByTime(200));
  expect(screen.queryByRole('status')).toBeNull();
});

test('warns as long as the host cannot write to the disk', () => {
  let report: (isFailing: boolean) => void = () => {};
  const hear = (channel: string, listener: typeof report) => {
    expect(channel).toBe('store-failing');
    report = listener;
    return () => {};
  };
  vi.stubGlobal('quillmeridianHost', { hear, tell: () => {} } as unknown as HostBridge);
  render(<AppRoot />);
  expect(screen.queryByRole('alert')).toBeNull();
  act(() => report(true));
  expect(screen.getByRole('alert').textContent).toContain('could not be written to disk yet');
  act(() => report(false));
  expect(screen.queryByRole('alert')).toBeNull();
});
