// @vitest-environment jsdom

import { renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useRowKeys } from './useRowKeys';

test('a row keeps its key while others are written, deleted, moved and brought back', () => {
  const { result, rerender } = renderHook(({ rows }) => useRowKeys([...rows]), {
    initialProps: { rows: 'abc' },
  });
  const keysOf = (rows: string) => {
    rerender({ rows });
    return result.current;
  };
  expect(keysOf('xbc')).toEqual([0, 1, 2]);
  expect(keysOf('xc')).toEqual([0, 2]);
  // The new row gets one more than the highest key in use, 2, and not the 1 that was given up.
  expect(keysOf('xbc')).toEqual([0, 3, 2]);
  expect(keysOf('xbcd')).toEqual([0, 3, 2, 4]);
  expect(keysOf('xcdb')).toEqual([0, 2, 4, 3]);
  // `d` is found by its text and keeps 4; `y` matches nothing, and takes over 2 from `c`, the only
  // row left.
  expect(keysOf('xdyb')).toEqual([0, 4, 2, 3]);
});

test('a row that is written in keeps its key when the one above it is deleted in the same moment', () => {
  const { result, rerender } = renderHook(({ rows }) => useRowKeys(rows), {
    initialProps: { rows: ['Faith', 'Hope', 'Love'] },
  });
  // Quotes included, the new text shares 6 letters with "Hope" and 2 with "Faith", so it takes key
  // 1.
  rerender({ rows: ['Hope that lasts', 'Love'] });
  expect(result.current).toEqual([1, 2]);
});
