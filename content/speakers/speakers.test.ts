/*
 * Checks where findSpeeches begins and ends the speeches of a text and, if the content is there,
 * that the built speakers file covers the verses labelled in speakers.json.
 */
import { readFileSync } from 'node:fs';
import { SPEAKERS_FILE, type Speakers } from '@contract/speakers';
import { expect, test } from 'vitest';
import { hasContent } from '../checks/hasContent';
import table from './speakers.json';
import { findSpeeches } from './speeches';

test('a speech ends with its marks, or where its next paragraph begins', () => {
  // In “One. “Two the second opening mark comes before any closing one, so the first speech ends
  // just before it, and its slice keeps the space.
  const text =
    'He said, “Say to them: ‘Don’t fear the “day”.’ Go.” They went. “You said, ‘No, a king’—so be it.” “One. “Two ‘Rabbi’,” he said. Moses said, ‘Honor your father’ and went.';
  expect(findSpeeches(text).map(({ start, end }) => text.slice(start, end))).toEqual([
    '“Say to them: ‘Don’t fear the “day”.’ Go.”',
    '‘Don’t fear the “day”.’',
    '“You said, ‘No, a king’—so be it.”',
    '‘No, a king’',
    '“One. ',
    '“Two ‘Rabbi’,”',
    '‘Honor your father’',
  ]);
});

test.runIf(hasContent(SPEAKERS_FILE, '/data/bibles/BSB/'))('every speech has its speaker', () => {
  const built: Speakers = JSON.parse(readFileSync(`build/content${SPEAKERS_FILE}`, 'utf8'));
  // Only the presence of an entry is checked, not whom it names; a verse whose labels are all "-"
  // may be without one.
  const isMissing =
    (code: string) =>
    ([place, labels]: [string, string[]]) =>
      labels.some((label) => label !== '-') && !built[code]?.[place];
  const missing = Object.entries(table).flatMap(([code, verses]) =>
    Object.entries(verses).filter(isMissing(code)),
  );
  expect(missing).toEqual([]);
  expect(built.luke?.['12:19']?.map(({ by, misleads = false }) => [by, misleads])).toContainEqual([
    expect.stringContaining('rich'),
    true,
  ]);
});
