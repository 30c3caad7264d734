/*
 * Checks four known colours by name, and that within one palette two colours never share a name.
 */
import { expect, test } from 'vitest';
import {
  WRITING_HIGHLIGHT_COLOURS,
  WRITING_TEXT_COLOURS,
} from '@/shared/documents/writing/choices';
import { CHART_COLOURS } from '../chart/chartItems';
import { colourName } from './colourName';

test('a colour has the name that people give it, and no two of a palette have the same', () => {
  expect(['#111111', '#C62828', '#4B0082', '#C8E6C9'].map(colourName)).toEqual([
    'black',
    'red',
    'dark purple',
    'light green',
  ]);
  for (const palette of [WRITING_TEXT_COLOURS, WRITING_HIGHLIGHT_COLOURS, CHART_COLOURS]) {
    // 'transparent' holds no pair of hex digits, so colourName would call it black and it could
    // clash with the real one.
    const names = palette.filter((it) => it !== 'transparent').map(colourName);
    expect(names).toEqual([...new Set(names)]);
  }
});
