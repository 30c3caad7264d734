/*
 * Checks how the sheet is sized, what asks it to close, and which form it takes in a narrow
 * window. The tests share a helper that fakes the layout, renders the sheet beside some page text
 * inside the root element, and hands back the sheet with the reasons it gave. The close callback
 * is a mock, so the sheet stays mounted after a request and later presses still count.
 */
import { Menu, MenuItem } from '@mui/material';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { AnchoredSheet } from './AnchoredSheet';

afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

function open(props: Partial<ComponentProps<typeof AnchoredSheet>>, width = 1000, height = 900) {
  // Each element reports this one box, so it has to be in place before the sheet is rendered.
  const box = new DOMRect(0, 0, width, height);
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(box);
  const onClose = vi.fn();
  render(
    <div id="root" data-qm-tab-host="tab">
      <p>The screen</p>
      <AnchoredSheet open label="Verse note" testId="sheet" onClose={onClose} {...props} />
    </div>,
  );
  return {
    sheet: screen.getByTestId('sheet'),
    reasons: () => onClose.mock.calls.map((it) => it[1]),
  };
}

// A pane width of 300 gives 300 - 16 = 284. A height of 210 would give 194 but gets 200, while a
// width of 150 is used whole.
test.each([
  [1000, 900, '440px 640px'],
  [300, 400, '284px 384px'],
  [150, 210, '150px 200px'],
])('a pane of %i by %i has a sheet of %s', (paneWidth, paneHeight, size) => {
  const { width, height } = getComputedStyle(open({}, paneWidth, paneHeight).sheet);
  expect(`${width} ${height}`).toBe(size);
});

test('a press in the page closes it; one in itself or in its menu does not', () => {
  const children = (
    <Menu open anchorEl={document.body}>
      <MenuItem>Copy</MenuItem>
    </Menu>
  );
  const { sheet, reasons } = open({ children });
  for (const pressed of [sheet, screen.getByText('Copy'), screen.getByText('The screen')]) {
    fireEvent.pointerDown(pressed);
  }
  expect(reasons()).toEqual(['backdropClick']);
});

test('one that stays closes by the escape key alone, and has the focus for it', () => {
  const { reasons } = open({ stay: true });
  fireEvent.pointerDown(screen.getByText('The screen'));
  // The key goes to whatever has the focus, so it reaches the sheet's handler only if the sheet
  // took the focus on mounting.
  fireEvent.keyDown(document.activeElement as Element, { key: 'Escape' });
  expect(reasons()).toEqual(['escapeKeyDown']);
});

test.each([
  ['a full-screen layer', undefined, false],
  ['a drawer', {}, true],
])('in a narrow window it is %s', (_, phoneDrawer, isDrawer) => {
  vi.stubGlobal('matchMedia', () => Object.assign(new EventTarget(), { matches: true }));
  const { sheet, reasons } = open({ phoneDrawer });
  fireEvent.pointerDown(screen.getByText('The screen'));
  expect(screen.getByRole('dialog', { name: 'Verse note' })).toBe(sheet);
  expect([sheet.matches('.MuiDrawer-paper'), reasons()]).toEqual([isDrawer, []]);
});
