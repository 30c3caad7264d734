/*
 * Checks which arguments a click on a reference chip hands to the popup: where the passage starts,
 * the click event, and what the reference says of its end.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { VersePopupContext } from '@/scripture/popup/useVersePopup';
import { ReferenceChips } from './EventSections';

test.each([
  ['Matt 17:1-9', ['Matthew', 17, 1], ['9', null, { laterEnd: null }]],
  ['Phlm 9-10', ['Philemon', 1, 9], ['10', null, { laterEnd: null }]],
  ['Gen 1-2', ['Genesis', 1, null], [null, null, { laterEnd: '2' }]],
  ['Gen 6:9-9:17', ['Genesis', 6, 9], [null, null, { laterEnd: '9:17' }]],
  ['Isa 7:14', ['Isaiah', 7, 14], [null, null, { laterEnd: null }]],
])('"%s" opens with all its verses', (ref, start, end) => {
  const showPopup = vi.fn();
  render(
    <VersePopupContext value={{ showPopup, hidePopup() {} }}>
      <ReferenceChips refs={[ref]} />
    </VersePopupContext>,
  );
  fireEvent.click(screen.getByText(ref));
  // The event stands between the two tuples, so each row mirrors the argument order of showPopup.
  expect(showPopup).toHaveBeenCalledWith(...start, expect.anything(), ...end);
});
