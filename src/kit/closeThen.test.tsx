/*
 * Checks that an editor opened from a menu item has the focus once the menu has closed. The item
 * closes the menu through closeThen, which then shows an input that focuses itself.
 */
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { closeThen } from './closeThen';

function Notes({ fades }: { fades: boolean }) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isEditing, setEditing] = useState(false);
  const close = () => setAnchor(null);
  return (
    <>
      <button type="button" onClick={({ currentTarget }) => setAnchor(currentTarget)}>
        Verse
      </button>
      {(anchor || fades) && (
        <Menu open={!!anchor} anchorEl={anchor} onClose={close}>
          <MenuItem onClick={() => closeThen(close, () => setEditing(true))}>Add a note</MenuItem>
        </Menu>
      )}
      {/* biome-ignore lint/a11y/noAutofocus: as the editors do that a menu opens. */}
      {isEditing && <input autoFocus aria-label="Note" />}
    </>
  );
}

// With fades the Menu stays mounted and closes by its open prop; without, it is unmounted as soon
// as the anchor is null. A menu may give the focus back in either case.
test.each([true, false])('an editor that a menu opens keeps the focus (fades: %s)', (fades) => {
  render(<Notes fades={fades} />);
  const opener = screen.getByText('Verse');
  // A click made by fireEvent moves no focus, so the opener gets it here, as the place to which
  // the menu returns it.
  opener.focus();
  fireEvent.click(opener);
  fireEvent.click(screen.getByText('Add a note'));
  expect(document.activeElement).toBe(screen.getByLabelText('Note'));
});
