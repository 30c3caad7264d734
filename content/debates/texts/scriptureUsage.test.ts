/*
 * Runs scriptureUsage over three small sessions, with a verse check that accepts everything, and
 * compares whole rows. The last two numbers of a row bound the citation in its paragraph: in "See
 * Acts 2:38." it starts at 4 and ends before 13.
 */
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { scriptureUsage } from './scriptureUsage';

test('what a speaker cites stands apart from what is cited in a heading or a sermon', () => {
  const cited = (text: string, speaker?: string) => ({ text: asPrinted(text), speaker });
  // Its row spans the keyword in the paragraph, 0 to 2, not the reference inside the note.
  const note = { keyword: 'No', at: 0, note: 'He twists Acts 2:40.', isObjection: true as const };
  const sessions = [
    { content: [cited('On Mark 1:4'), cited('See Acts 2:38.', 'Ives')] },
    { content: [{ ...cited('No.', 'Ives'), annotations: [note] }] },
    { kind: 'back' as const, content: [cited('As in Acts 2:39.', 'Ives')] },
  ];
  const usage = scriptureUsage({ sessions }, () => true);
  expect(usage).toEqual({
    speakers: ['Ives'],
    cites: [[43, 2, 38, 0, 0, 1, 0, 4, 13]],
    beside: [
      [40, 1, 4, 0, 0, 0, -1, 3, 11],
      [43, 2, 40, 0, 1, 0, -1, 0, 2],
      [43, 2, 39, 0, 2, 0, -1, 6, 15],
    ],
  });
});
