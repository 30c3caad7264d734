// @vitest-environment jsdom

import { expect, test } from 'vitest';
import { printedNote } from './PrintedMarginNotes';

// The image goes, with its handler; the bold stays, and the line break becomes a `<br>`.
test('on paper the links of a note are their texts, and nothing in it runs', () => {
  const note = 'See [[library: Some Book]] and <b>[[Romans 5:8]]</b><img src=x onerror=f()>\nAmen';
  expect(printedNote(note)).toBe('See Some Book and <b>Romans 5:8</b><br>Amen');
});
