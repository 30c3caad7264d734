// @vitest-environment jsdom

import { emit } from '@contract/events';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { changeSermon, flushSermon, sermonDocument } from '../document/sermonDocument';
import { deletePoint, sermonUndo } from '../document/sermonUndo';
import { SermonUndo } from '../SermonUndo';
import { SermonEditor } from './SermonEditor';

const KEY = 'qm_sermon_draft';

// Beta is being written on while it is deleted elsewhere, and must survive as long as it has
// unsaved words. Once it is saved, the same deletion does take it away, and the notice can bring
// it back.
test('the cursor goes with its point when another device deletes points, and a deleted one can be brought back', () => {
  changeSermon({ mainPoints: ['a', 'b', 'c'], mainPointDetails: ['Alpha', 'Beta', 'Gamma'] });
  flushSermon();
  render(<SermonEditor />);
  const details = screen.getByLabelText<HTMLTextAreaElement>('Details of point 2');
  details.focus();

  // Reads from the element found at the start, not from a new search: if the row were mounted anew
  // or given to another point, the words returned would show it.
  const writeOn = (words: string) => {
    const value = details.value + words;
    fireEvent.change(details, { target: { value } });
    return value;
  };
  /** While words of this device are not yet saved. */
  const deleteElsewhere = (place: number) => {
    // The other fields come from this device, so that the points are all the two sides differ in.
    const { mainPoints, mainPointDetails, ...sermon } = sermonDocument.get().sermon;
    // The other device knows what was last saved, not the words just typed: in the first round it
    // still has "Beta" without " and".
    const saved = JSON.parse(kvStore.getItem(KEY) ?? '');
    const points = saved.mainPoints.toSpliced(place, 1);
    const texts = saved.mainPointDetails.toSpliced(place, 1);
    const theirs = { ...sermon, mainPoints: points, mainPointDetails: texts };
    kvStore.setItemRaw(KEY, JSON.stringify(theirs));
    // Tells the app that the stored draft was replaced from outside, as `setItemRaw` has just
    // done.
    emit('qm-kv-pulled', { keys: [KEY] });
    flushSermon();
  };

  writeOn(' and');
  act(() => deleteElsewhere(1));
  writeOn(' its');
  act(() => deleteElsewhere(0));
  expect(document.activeElement).toBe(details);
  expect(writeOn(' end')).toBe('Beta and its end');
  // The point outlived its deletion but lost its old place: it now stands behind Gamma.
  expect(sermonDocument.get().sermon.mainPointDetails).toEqual(['Gamma', 'Beta and its end']);

  // With nothing left unsaved, there is no reason to keep the point against the deletion that
  // follows.
  flushSermon();
  act(() => deleteElsewhere(1));
  expect(sermonDocument.get().sermon.mainPointDetails).toEqual(['Gamma']);
  const { notice } = sermonUndo.get();
  expect(notice?.message).toBe('Point 2 was deleted elsewhere');
  act(() => notice?.step.undo());
  expect(sermonDocument.get().sermon.mainPointDetails).toEqual(['Gamma', 'Beta and its end']);
});

test('points that were deleted one after the other come back one after the other', () => {
  const mainPoints = ['a', 'b', 'c'];
  changeSermon({ mainPoints, mainPointDetails: ['Alpha', 'Beta', 'Gamma'] });
  render(<SermonUndo scope={{ current: null }} hasKeys={false} onUndone={() => undefined} />);
  act(() => deletePoint(1));
  // With "b" gone, place 1 holds "c", so this leaves "a" alone. The first Undo must bring back
  // "c", and the notice for "b" must then still be there for the second.
  act(() => deletePoint(1));
  fireEvent.click(screen.getByText('Undo'));
  fireEvent.click(screen.getByText('Undo'));
  expect(sermonDocument.get().sermon.mainPoints).toEqual(mainPoints);
});

test('two tabs beside each other show one notice, and the keys take back one step', () => {
  // Takes down what the tests before have rendered; another Undo button on the page would spoil
  // the count below.
  cleanup();
  const mainPoints = ['a', 'b', 'c'];
  changeSermon({ mainPoints, mainPointDetails: ['Alpha', 'Beta', 'Gamma'] });
  const tab = { scope: { current: null }, hasKeys: true, onUndone: () => undefined };
  render(
    <>
      <SermonUndo {...tab} />
      <SermonUndo {...tab} />
    </>,
  );
  act(() => deletePoint(1));
  act(() => deletePoint(1));
  // `getByText` throws when it finds none or more than one, so this line is the check that the two
  // show a single notice.
  screen.getByText('Undo');
  fireEvent.keyDown(document.body, { key: 'z', ctrlKey: true });
  // Both components are given the keys, but one press must undo one deletion: "c" is back and "b"
  // is not. Two steps would give all three points.
  expect(sermonDocument.get().sermon.mainPoints).toEqual(['a', 'c']);
});

test('a year of two digits is one of this century, and stands so in the field once it is left', () => {
  render(<SermonEditor />);
  const date = screen.getByLabelText<HTMLInputElement>('Date');
  for (const leave of [fireEvent.blur, () => fireEvent.keyDown(date, { key: 'Tab' })]) {
    // A four-digit year begins like this, too.
    fireEvent.change(date, { target: { value: '0020-04-25' } });
    expect(date.value).toBe('0020-04-25');
    fireEvent.change(date, { target: { value: '0027-04-25' } });
    // The document has the full year at once, while the field still shows what was typed.
    expect(sermonDocument.get().sermon.sermonDate).toBe('2027-04-25');
    leave(date);
    expect(date.value).toBe('2027-04-25');
  }
});
