/*
 * Checks when a `Notice` closes by itself and what holds it open: a moving pointer, focus on its
 * button, or a window that is not in use. Fake timers stand in for the waiting, so each test first
 * lets more than the notice's time pass while it is held, then releases it and counts the calls of
 * `onClose`. The last test covers the undo button of `UndoNotice`.
 */
import { Dialog } from '@mui/material';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Notice } from './Notice';
import { UndoNotice } from './UndoNotice';

test('a notice is read out over an open dialog, and stays while it is pointed at', () => {
  vi.useFakeTimers();
  const onClose = vi.fn();
  const { rerender } = render(<Notice message="Copied" onClose={() => {}} />);
  rerender(
    <>
      <Notice message="Copied" onClose={() => {}} />
      <Dialog open>Words</Dialog>
    </>,
  );
  // Mounted after the dialog has hidden its surroundings from screen readers. `getAllByRole` skips
  // hidden elements, so finding both notices shows that the new one uncovered their common place.
  render(<Notice message="Saved" shownMs={1000} onClose={onClose} />);
  const notices = screen.getAllByRole('status');
  expect(notices.map((notice) => notice.textContent)).toEqual(['Copied', 'Saved']);

  movePointerOver(notices[1] as Element, 3);
  act(() => vi.advanceTimersByTime(5000));
  expect(onClose).not.toHaveBeenCalled();
  // Letting go starts the time afresh: the full 1000 ms must pass again, however long the notice
  // was held.
  fireEvent.pointerLeave(notices[1] as Element);
  act(() => vi.advanceTimersByTime(1000));
  expect(onClose).toHaveBeenCalledOnce();
});

test('a notice that comes under a mouse at rest passes by', () => {
  vi.useFakeTimers();
  const onClose = vi.fn();
  render(<Notice message="Saved" shownMs={1000} onClose={onClose} />);
  // Entering without movement must not hold the notice, so it closes after its usual 1000 ms.
  movePointerOver(screen.getByRole('status'), 0);
  act(() => vi.advanceTimersByTime(1000));
  expect(onClose).toHaveBeenCalledOnce();
});

/** The browser also says that the pointer moves when something comes to be under it. */
function movePointerOver(element: Element, movementX: number): void {
  fireEvent.pointerEnter(element);
  // It has to bubble, as React listens at the root and not on the element. The movement is put on
  // by hand, because the notice reads it from the event.
  const event = new MouseEvent('pointermove', { bubbles: true });
  fireEvent(element, Object.assign(event, { movementX, movementY: 0 }));
}

test('a notice stays while its button has the focus', () => {
  vi.useFakeTimers();
  const onClose = vi.fn();
  const undo = { label: 'Undo', run: () => {} };
  render(<Notice message="Deleted" shownMs={1000} action={undo} onClose={onClose} />);
  const button = screen.getByRole('button', { name: 'Undo' });
  act(() => button.focus());
  act(() => vi.advanceTimersByTime(5000));
  expect(onClose).not.toHaveBeenCalled();
  act(() => button.blur());
  act(() => vi.advanceTimersByTime(1000));
  expect(onClose).toHaveBeenCalledOnce();
});

test('a notice in a window that is not in use waits for its user', () => {
  vi.useFakeTimers();
  const focus = vi.spyOn(document, 'hasFocus').mockReturnValue(false);
  const onClose = vi.fn();
  render(<Notice message="Replaced" shownMs={1000} onClose={onClose} />);
  act(() => vi.advanceTimersByTime(5000));
  expect(onClose).not.toHaveBeenCalled();
  // The changed answer is not noticed by itself: the notice asks `hasFocus` again at the window's
  // `focus` event, and only then begins to count.
  focus.mockReturnValue(true);
  act(() => void window.dispatchEvent(new Event('focus')));
  expect(onClose).not.toHaveBeenCalled();
  act(() => vi.advanceTimersByTime(1000));
  expect(onClose).toHaveBeenCalledOnce();
});

test('what is taken back has no notice any more', () => {
  const calls: string[] = [];
  render(
    <UndoNotice
      message="Deleted"
      onUndo={() => calls.push('undo')}
      onClose={() => calls.push('close')}
    />,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Undo' }));
  // The order matters too: the undo runs before the notice is told to close.
  expect(calls).toEqual(['undo', 'close']);
});
