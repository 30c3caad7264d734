/*
 * Checks the presentation window against a stubbed host bridge. Opening the window in a test
 * catches the listener that the view registers, and passages are then sent through it as the host
 * would do. The tests look at the text shown, the focus, the scrolling and the size of the type.
 */
import type { HostBridge } from '@contract/channels';
import type { PresentationPassage } from '@contract/passage';
import { act, cleanup, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { PresentationView } from './PresentationView';

// The bridge is a global, and the last test needs it gone to see the view without a host.
afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

const WAITING = 'Waiting for a passage from the study window…';

function openWindow() {
  let show: ((update: PresentationPassage) => void) | undefined;
  // Fails if the view reports itself ready before it listens, for a passage sent in reply would
  // then be lost.
  const send = vi.fn(() => expect(show).toBeDefined());
  const on = (_channel: string, listener: typeof show) => {
    show = listener;
    return () => {
      show = undefined;
    };
  };
  vi.stubGlobal('quillmeridianHost', { on, send } as unknown as HostBridge);
  const { unmount } = render(<PresentationView />);
  expect(send).toHaveBeenCalledWith('presentation-ready');
  return {
    unmount,
    isListening: () => show !== undefined,
    // Null is let through the types on purpose, since the view has to ignore such an update.
    send: (update: PresentationPassage | null) => act(() => show?.(update as PresentationPassage)),
  };
}

function passage(count: number, translation = 'ASV'): PresentationPassage {
  const verses = Array.from({ length: count }, (_, i) => ({ num: i + 1, text: `Verse ${i + 1}` }));
  return { reference: 'John 3', translation, verses };
}

test('waits for the first passage and follows the study window from then on', () => {
  const presentation = openWindow();
  expect(screen.getByText(WAITING)).toBeTruthy();
  presentation.send(null);
  expect(screen.getByText(WAITING)).toBeTruthy();

  presentation.send(passage(2));
  expect(screen.queryByText(WAITING)).toBeNull();
  expect(screen.getByRole('heading').textContent).toBe('John 3');
  expect(screen.getByText('ASV')).toBeTruthy();
  expect(document.activeElement?.textContent).toContain('Verse 1');

  // An empty translation leaves no line of its own, and the new passage replaces the old verses
  // instead of joining them.
  presentation.send(passage(1, ''));
  expect(screen.queryByText('ASV')).toBeNull();
  expect(screen.queryByText('Verse 2')).toBeNull();

  presentation.unmount();
  expect(presentation.isListening()).toBe(false);
});

test('brings the selected verse into sight, and stays there when none is selected', () => {
  const shown: (string | null)[] = [];
  // Records the text of each element scrolled to; the number of the verse is part of it, hence
  // "7Verse 7".
  Element.prototype.scrollIntoView = function () {
    shown.push(this.textContent);
    // As newer browsers do.
    return Promise.resolve();
  };
  const presentation = openWindow();
  presentation.send({ ...passage(9), verse: 7 });
  presentation.send(passage(9));
  presentation.send({ ...passage(9), verse: 2 });
  expect(shown).toEqual(['7Verse 7', '2Verse 2']);
});

// Both sides of each limit: 4 verses are the most for the largest type, 8 the most for the middle
// one.
test.each([
  [4, '3.8vw'],
  [5, '3.2vw'],
  [8, '3.2vw'],
  [9, '2.6vw'],
])('sets %i verses at %s', (count, size) => {
  openWindow().send(passage(count));
  expect(screen.getByText('Verse 1').parentElement?.style.fontSize).toBe(size);
});

test('outside the desktop host it keeps waiting', () => {
  render(<PresentationView />);
  expect(screen.getByText(WAITING)).toBeTruthy();
});
