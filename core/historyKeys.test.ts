/*
 * Puts each key press to historyStep twice, for a Mac and for other systems, as no press may lead
 * anywhere on both.
 */
import { expect, test } from 'vitest';
import { historyStep } from './historyKeys';

const none = { altKey: false, ctrlKey: false, metaKey: false, shiftKey: false };
const left = { ...none, key: 'ArrowLeft', code: 'ArrowLeft' };
/**
 * On a Mac the bracket is told by its code, the place of the key, as the character there changes
 * with the keyboard layout.
 */
const bracket = { ...none, key: ']', code: 'BracketRight' };

test.each([
  ['Alt and an arrow', { ...left, altKey: true }, 'back', undefined],
  ['Cmd and a bracket', { ...bracket, metaKey: true }, undefined, 'forward'],
  ['Shift, Alt and an arrow', { ...left, altKey: true, shiftKey: true }, undefined, undefined],
  ['an arrow', left, undefined, undefined],
])('%s: %s, %s on a Mac', (_, press, elsewhere, onMac) => {
  expect([historyStep(press, false), historyStep(press, true)]).toEqual([elsewhere, onMac]);
});
