/*
 * Drives createAutosave, and then the hook, on a fake clock, so that pauses, deadlines and slow
 * saves happen exactly when a test says so. Most tests schedule a value, bring on a flush by time,
 * by an event or by hand, and then compare the calls that the save function got. The autosaves
 * share the page's events and the set of failed saves.
 */
import { emit, on } from '@contract/events';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createAutosave } from './autosave';
import { useAutosave } from './useAutosave';

beforeEach(() => {
  // The fake clock also answers Date.now(), so the deadline in schedule moves along with the
  // timers.
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

/**
 * Plays the part of a window about to close. The promises returned are those it would have to wait
 * for; an empty list means that nothing holds it up.
 */
function requestSave(): Promise<unknown>[] {
  const saves: Promise<unknown>[] = [];
  emit('qm-save-request', { waitFor: (saving) => saves.push(saving) });
  return saves;
}

/** Saves that end when the test says so. */
function slowSaves() {
  // Ends are taken in the order in which the saves began. Advancing by 0 ms moves no clock but
  // lets the promise callbacks run, so the autosave has dealt with the result once endSave is
  // awaited.
  const ends: ((result?: unknown) => void)[] = [];
  const save = vi.fn((_: string) => new Promise((resolve) => ends.push(resolve)));
  const endSave = (result?: unknown) => {
    ends.shift()?.(result);
    return vi.advanceTimersByTimeAsync(0);
  };
  return { save, endSave, autosave: createAutosave({ id: 'note', save }) };
}

test('typing is saved once when it pauses, and each second when it does not', () => {
  const save = vi.fn();
  const autosave = createAutosave({ id: 'note', save });
  for (let letters = 1; letters <= 40; letters += 1) {
    autosave.schedule('a'.repeat(letters));
    vi.advanceTimersByTime(100);
  }
  // The first letter comes at 0 ms and sets the deadline to 800. The eighth comes at 700 and gets
  // min(600, 100) = 100 ms, so 8 letters are saved at 800; the ninth starts a new deadline.
  expect(save.mock.calls.map(([text]) => text.length)).toEqual([8, 16, 24, 32, 40]);
  autosave.schedule('end');
  vi.advanceTimersByTime(600);
  // The pause has already saved "end", so this request must not write it a second time.
  requestSave();
  expect(save.mock.calls.slice(5)).toEqual([['end']]);
});

test('typing is saved each second also where input leaves no time for timers', async () => {
  const save = vi.fn();
  const autosave = createAutosave({ id: 'note', save });
  for (let letters = 1; letters <= 20; letters += 1) {
    autosave.schedule('a'.repeat(letters));
    await Promise.resolve();
    // Setting the time moves the clock without running timers, as on a machine too busy for them.
    // The ninth letter comes at 800 ms, finds no wait left and is flushed in a microtask, which
    // the await above lets run.
    vi.setSystemTime(Date.now() + 100);
  }
  expect(save.mock.calls.map(([text]) => text.length)).toEqual([9, 18]);
});

test('what was typed is saved before another window can be used', () => {
  const save = vi.fn();
  const autosave = createAutosave({ id: 'note', save });
  autosave.schedule('a');
  window.dispatchEvent(new Event('blur'));
  autosave.schedule('ab');
  document.dispatchEvent(new Event('visibilitychange'));
  // Nothing waits any more, so this blur adds no third save.
  window.dispatchEvent(new Event('blur'));
  expect(save.mock.calls).toEqual([['a'], ['ab']]);
});

test('what is no writing waits until it rests', () => {
  const save = vi.fn();
  const autosave = createAutosave({ id: 'place', restMs: 400, save });
  for (let top = 1; top <= 20; top += 1) {
    autosave.schedule(top);
    // Each change comes 1 ms before the rest is over and starts it anew. The longest wait for
    // typing does not apply here: almost 8 seconds pass without a save.
    vi.advanceTimersByTime(399);
  }
  expect(save).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(save.mock.calls).toEqual([[20]]);
});

test('a save that ends at once does not hold up a closing window', () => {
  const save = vi.fn();
  createAutosave({ id: 'note', save }).schedule('a');
  // The save returns no promise, so flush finishes within the event and waitFor is not called.
  expect(requestSave()).toEqual([]);
  expect(save).toHaveBeenCalledWith('a');
});

test('saves never overlap, and every flush waits for the latest change', async () => {
  const { autosave, save, endSave } = slowSaves();
  autosave.schedule('a');
  autosave.flush();
  autosave.schedule('ab');
  const flushed = vi.fn();
  // Both flushes come while "a" is being written and "ab" waits, so both chain onto the running
  // save. The first to go on starts the save of "ab", and the second shares its promise.
  for (const saving of [autosave.flush(), ...requestSave()]) saving.then(flushed);
  expect(save).toHaveBeenCalledTimes(1);
  await endSave();
  expect(flushed).not.toHaveBeenCalled();
  await endSave();
  expect(save.mock.calls).toEqual([['a'], ['ab']]);
  expect(flushed.mock.calls).toEqual([[true], [true]]);
});

test('a cancelled change is not tried again, even when its save fails afterwards', async () => {
  const { autosave, endSave } = slowSaves();
  autosave.schedule('a');
  autosave.flush();
  // Cancelling cannot stop the running save. It empties the unsaved value, by which finish knows
  // that a failure no longer matters.
  autosave.cancel();
  await endSave({ ok: false, error: 'gone' });
  expect(requestSave()).toEqual([]);
});

// The three ways in which a save may fail all have to end in the same retry and the same warning.
test.each([
  ['throws', () => JSON.parse('{')],
  ['rejects', () => Promise.reject(new Error('disk full'))],
  ['gives a failure', async () => ({ ok: false, error: 'disk full' })],
])('a save that %s is said and tried again, also after its editor closed', async (_, fail) => {
  const failing = vi.fn();
  const unsubscribe = on('qm-autosave-failing', failing);
  const save = vi.fn().mockImplementationOnce(fail);
  const autosave = createAutosave({ id: 'note', save });
  autosave.schedule('a');
  autosave.close();
  await vi.advanceTimersByTimeAsync(0);
  // The failed autosave still listens although it is closed, so this request tries again. The save
  // now succeeds, which takes back the warning.
  await Promise.all(requestSave());
  unsubscribe();
  expect(save.mock.calls).toEqual([['a'], ['a']]);
  expect(failing.mock.calls).toEqual([[true], [false]]);
});

test("a closed editor's failed change never lands on a later one", async () => {
  const first = slowSaves();
  first.autosave.schedule('old');
  first.autosave.close();
  await first.endSave({ ok: false, error: 'disk full' });
  // Scheduling under the same id cancels the closed autosave that failed; otherwise the request
  // below would write "old" once more.
  createAutosave({ id: 'note', save() {} }).schedule('new');
  requestSave();
  expect(first.save).toHaveBeenCalledTimes(1);
});

function Editor({ id, save }: { id: string; save: (id: string, text: string) => unknown }) {
  const { schedule, status } = useAutosave({
    id,
    // The id is bound into the save function, so the calls show under which document each text was
    // written.
    save: (text: string) => save(id, text),
  });
  return <input title={status.state} onChange={({ target }) => schedule(target.value)} />;
}

test('the hook saves on blur, on unmount, and under the id at which the text was typed', () => {
  const save = vi.fn();
  const { rerender, unmount } = render(<Editor id="one" save={save} />);
  const type = (value: string) =>
    fireEvent.change(screen.getByRole('textbox'), { target: { value } });
  type('a');
  // getByTitle throws when nothing matches, so these lookups are checks of the status too.
  fireEvent.blur(screen.getByTitle('saving'));
  screen.getByTitle('saved');
  type('ab');
  // "ab" still waits when the id changes, and must be saved under "one".
  rerender(<Editor id="two" save={save} />);
  type('c');
  unmount();
  expect(save.mock.calls.map((call) => call.join(' '))).toEqual(['one a', 'one ab', 'two c']);
});

test('the hook says when a save failed', async () => {
  render(<Editor id="one" save={vi.fn().mockRejectedValueOnce(new Error('disk full'))} />);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'a' } });
  // 600 ms is the pause after the last change; act lets React show the failed state before the
  // lookup.
  await act(() => vi.advanceTimersByTimeAsync(600));
  screen.getByTitle('failed');
});
