/*
 * Runs the same steps on four dialogs: type, leave by Escape, leave by a click beside, then
 * cancel. After each step the dialog is mounted anew, so text that is still there must have been
 * kept outside the component.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { ApproachBuilderDialog } from '@/screens/sermon/approaches/ApproachBuilderDialog';
import { IllustrationDialog } from '@/screens/sermon/illustrations/IllustrationDialog';
import { EntryDialog } from '@/screens/timeline/custom/EntryDialog';
import { NewTimelineDialog } from '@/screens/timeline/custom/NewTimelineDialog';

afterEach(cleanup);

const close = vi.fn();

/** Opens a dialog, and gives its first text field. */
function open(dialog: ReactElement): HTMLInputElement {
  // Unmounting first discards the component's own state, and clearing the mock ties each later
  // check of close to the step just taken.
  cleanup();
  close.mockClear();
  render(dialog);
  return screen.getAllByRole<HTMLInputElement>('textbox')[0] as HTMLInputElement;
}

test.each([
  [
    'a timeline entry',
    <EntryDialog
      key=""
      timeline={{ id: 'mine', title: 'Mine' }}
      onClose={close}
      onSave={vi.fn()}
    />,
  ],
  ['a new timeline', <NewTimelineDialog key="" onClose={close} onCreated={vi.fn()} />],
  ['an illustration', <IllustrationDialog key="" onClose={close} />],
  ['an approach to sermons', <ApproachBuilderDialog key="" onClose={close} />],
])('what was typed for %s outlives Escape and a click beside it, but not "Cancel"', (_, dialog) => {
  fireEvent.change(open(dialog), { target: { value: 'An hour of work' } });
  fireEvent.keyDown(screen.getByRole('dialog'), { key: 'Escape' });
  expect(close).toHaveBeenCalled();
  expect(open(dialog).value).toBe('An hour of work');
  const beside = document.querySelector('.MuiDialog-container') as Element;
  // MUI takes a click for one on the backdrop when the press began there too, so both events are
  // needed.
  fireEvent.mouseDown(beside);
  fireEvent.click(beside);
  expect(close).toHaveBeenCalled();
  expect(open(dialog).value).toBe('An hour of work');
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  // Cancel is the one way out that drops the draft, so the field opens empty.
  expect(open(dialog).value).toBe('');
});
