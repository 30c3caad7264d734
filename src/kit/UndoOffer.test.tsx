/*
 * Follows deleted things from `offerUndo` through the notice of `UndoOffer` to the undo button or
 * Ctrl+Z, together with the undo of typed text that `installTextUndo` sets up. Each test collects
 * in `back` what was brought back, so the order shows who answered the key: the offer, the text
 * field or the screen. Typing is imitated by events, and what counts is whether it came before or
 * after the offer.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeAll, expect, test } from 'vitest';
import { countStep } from '@/utils/undoHistory';
import { offerUndo } from './offerUndo';
import { installTextUndo } from './textUndo';
import { UndoOffer } from './UndoOffer';

beforeAll(installTextUndo);

test('two things that were deleted in a row both come back, the latest first', () => {
  const back: string[] = [];
  render(<UndoOffer />);
  // Each offer gets its own `act`, so the first notice is drawn before the second takes its place.
  // The first offer then remains for the keys.
  for (const name of ['a note', 'a tag'])
    act(() => offerUndo(`Deleted ${name}`, () => back.push(name)));
  expect(screen.getByRole('status').textContent).toContain('Deleted a tag');
  fireEvent.click(screen.getByRole('button', { name: 'Undo' }));
  fireEvent.keyDown(window, { key: 'z', ctrlKey: true });
  expect(back).toEqual(['a tag', 'a note']);
  expect(screen.queryByRole('status')).toBeNull();
});

test('who needs longer than the notice stands there has the keys, also after a search', () => {
  const back: string[] = [];
  render(
    <>
      <UndoOffer />
      <input />
    </>,
  );
  const undo = (at: Element | Window) => fireEvent.keyDown(at, { key: 'z', ctrlKey: true });
  act(() => offerUndo('Deleted', () => back.push('a note')));
  // A click on the message hides the notice without undoing anything.
  fireEvent.click(screen.getByRole('button', { name: 'Deleted' }));
  expect(screen.queryByRole('status')).toBeNull();
  countStep();
  // Once the notice is gone, the keys in a text field do not reach the kept offer; outside of one
  // they do, and a second press finds nothing more.
  undo(screen.getByRole('textbox'));
  expect(back).toEqual([]);
  undo(window);
  undo(window);
  expect(back).toEqual(['a note']);
});

test('what was typed into a search since is taken back first only while one is there', () => {
  const back: string[] = [];
  render(
    <>
      <UndoOffer />
      <search>
        <input />
      </search>
      <textarea />
    </>,
  );
  const [search, text] = screen.getAllByRole<HTMLInputElement>('textbox');
  if (!search || !text) throw new Error('not drawn');
  // `beforeinput` comes while the field still holds its old value, `input` once it has the new
  // one, as in a browser.
  const type = (field: Element, value: string) => {
    fireEvent(field, new InputEvent('beforeinput', { bubbles: true }));
    fireEvent.input(field, { target: { value } });
  };
  const undo = (at: Element) => fireEvent.keyDown(at, { key: 'z', ctrlKey: true });
  type(text, 'A sermon');
  act(() => offerUndo('Deleted', () => back.push('a letter')));
  search.focus();
  type(search, 'my study');
  // Plays a screen that handles the key itself. It goes after one key, so the next undo is not
  // touched by it.
  addEventListener('keydown', (event) => event.preventDefault(), { capture: true, once: true });
  undo(search);
  expect(back).toEqual([]);
  text.focus();
  undo(text);
  // The words in this field are older than the deletion, so the letter comes back and "A sermon"
  // stays.
  expect([text.value, back]).toEqual(['A sermon', ['a letter']]);
});

test('once a text has nothing left to take back, the keys take back what the notice offers', () => {
  const back: string[] = [];
  render(
    <>
      <UndoOffer />
      <textarea />
    </>,
  );
  const field = screen.getByRole<HTMLTextAreaElement>('textbox');
  act(() => offerUndo('Deleted', () => back.push('a letter')));
  fireEvent(field, new InputEvent('beforeinput', { bubbles: true }));
  fireEvent.input(field, { target: { value: 'Hm' } });
  const undo = () => fireEvent.keyDown(field, { key: 'z', ctrlKey: true });
  undo();
  // "Hm" was typed after the offer, so the first press empties the field and the second brings
  // back the letter.
  expect([field.value, back]).toEqual(['', []]);
  undo();
  expect(back).toEqual(['a letter']);
});

test('the keys take back what a notice offers, whatever the screen would do, until something is typed', () => {
  const back: string[] = [];
  // Listens on the window in the capture phase, ahead of handlers on the fields, and leaves a
  // trace in `back` whenever the key gets as far as the screen.
  const ofScreen = (event: KeyboardEvent) => {
    event.preventDefault();
    back.push('a step of the screen');
  };
  addEventListener('keydown', ofScreen, { capture: true });
  render(
    <>
      <UndoOffer />
      <input />
      <input type="checkbox" />
    </>,
  );
  const field = screen.getByRole('textbox');
  const undo = (at: Element) => fireEvent.keyDown(at, { key: 'z', ctrlKey: true });
  act(() => offerUndo('Deleted', () => back.push('a note')));
  // Clicking into a field is not typing: the offer still comes first, and the screen's step does
  // not run.
  fireEvent.pointerDown(field);
  undo(field);
  expect(back).toEqual(['a note']);

  act(() => offerUndo('Deleted', () => back.push('another')));
  fireEvent(field, new InputEvent('beforeinput', { bubbles: true }));
  fireEvent.input(field, { target: { value: 'words' } });
  undo(field);
  expect(back).toEqual(['a note', 'a step of the screen']);
  // The `capture` flag must match that of the adding, or the listener would stay and answer in
  // later tests too.
  removeEventListener('keydown', ofScreen, { capture: true });
  // A checkbox is an input without text of its own, so the keys there reach the offer that typing
  // had put back.
  undo(screen.getByRole('checkbox'));
  expect(back.at(-1)).toBe('another');
});
