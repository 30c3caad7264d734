/*
 * Checks both uses of a shortcut's text: matching it against a key press, and showing it in a
 * menu. Both take the platform as an argument, so the macOS cases run on any system.
 */
import { expect, test } from 'vitest';
import { type KeyPress, pressesShortcut, shortcutText } from './menu';

/**
 * `held` lists modifiers in one string, such as "Ctrl Shift". `code` matters only where `key` is
 * not Latin.
 */
function press(key: string, held = '', code = ''): KeyPress {
  return {
    key,
    code,
    ctrlKey: held.includes('Ctrl'),
    metaKey: held.includes('Cmd'),
    altKey: held.includes('Alt'),
    shiftKey: held.includes('Shift'),
  };
}

// Modifiers must match exactly, so an extra Shift or Alt fails. "Π" is outside ASCII, so its code
// "KeyP" is read as "p"; "à" with "Digit0" becomes "0" likewise. "Mod+Plus" matches with Shift
// held because signs leave Shift out of the comparison.
test.each([
  ['Mod+N', press('n', 'Ctrl'), false, true],
  ['Mod+N', press('N', 'Ctrl'), false, true],
  ['Mod+N', press('n', 'Ctrl'), true, false],
  ['Mod+N', press('n', 'Cmd'), true, true],
  ['Mod+N', press('N', 'Ctrl Shift'), false, false],
  ['Mod+N', press('n', 'Ctrl Alt'), false, false],
  ['Mod+Shift+P', press('P', 'Ctrl Shift'), false, true],
  ['Mod+Shift+P', press('Π', 'Ctrl Shift', 'KeyP'), false, true],
  ['Mod+Shift+P', press('פ', 'Cmd Shift', 'KeyP'), true, true],
  ['Mod+0', press('à', 'Ctrl', 'Digit0'), false, true],
  ['Mod+Plus', press('+', 'Ctrl Shift'), false, true],
  ['Mod+-', press('-', 'Ctrl'), false, true],
  ['F11', press('F11'), false, true],
  ['F11', press('F1'), false, false],
])('%s, pressed as %o (macOS: %s): %s', (shortcut, pressed, onMac, matches) => {
  expect(pressesShortcut(pressed, shortcut, onMac)).toBe(matches);
});

// Elsewhere the modifiers keep their written order; on macOS they follow the order of the signs
// table, which puts ⇧ before ⌘.
test.each([
  ['Mod+Shift+P', 'Ctrl+Shift+P', '⇧⌘P'],
  ['Mod+Plus', 'Ctrl++', '⌘+'],
  ['F11', 'F11', 'F11'],
])('%s is shown as %s, on macOS as %s', (shortcut, elsewhere, onMac) => {
  expect(shortcutText(shortcut, false)).toBe(elsewhere);
  expect(shortcutText(shortcut, true)).toBe(onMac);
});
