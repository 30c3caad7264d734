/*
 * Selects a paragraph, presses another element and checks whether the selection survives, with the
 * platform check mocked to answer yes.
 */
import { expect, test, vi } from 'vitest';
import { installPhoneSelection } from './phoneSelection';

vi.mock('@/kit/appLifecycle', () => ({ isNativePhoneApp: () => true }));

test.each([
  ['a button', '<button><b id="pressed">Save</b></button>', true],
  ['running text', '<p id="pressed">In the beginning</p>', false],
  ['a field within a label', '<label>Name <input id="pressed"></label>', false],
])('a press on %s clears the selection or not', (_, markup, clears) => {
  installPhoneSelection();
  document.body.innerHTML = `<p id="text">In the beginning</p>${markup}`;
  const selection = getSelection() as Selection;
  selection.selectAllChildren(document.getElementById('text') as HTMLElement);

  // An event sent by script moves no selection by itself, so only the installed listener can clear
  // it. The press on the bold text must climb to its button.
  const press = new Event('pointerdown', { bubbles: true });
  document.getElementById('pressed')?.dispatchEvent(press);
  expect(selection.isCollapsed || selection.rangeCount === 0).toBe(clears);
});
