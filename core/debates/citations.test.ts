/*
 * Runs citation finding with the real check for existing verses, on misprinted places and on
 * margin notes that lean on each other.
 */
import { expect, test } from 'vitest';
import { verseExists } from '../../content/checks/built';
import { debateCitations } from './citations';

test('a misprinted place is the one that is meant, in the text and in the margin', () => {
  const annotations = [{ note: 'Mat. 15.16, 17.', keyword: 'a', at: 0 }];
  const placesMeant = { 'Matthew 15:16-17': 'Matthew 18:16-17' };
  const cited = debateCitations(
    { text: 'Tell it to the Church, Mat. 15.16, 17.', annotations, placesMeant },
    verseExists,
  );
  // Two results, one from the text and one from the note, both with the corrected chapter.
  expect(
    cited.map(({ ref: { formatted, chapter, verse } }) => [formatted, chapter, verse]),
  ).toEqual(Array(2).fill(['Matthew 18:16-17', '18', '16']));
});

test('each margin note cites for itself, and goes on from the one before', () => {
  // "ver. 43." takes book and chapter from the note before, and "14.6." takes only the book. The
  // unreadable "•2." must yield nothing.
  const notes = ['Matt. 5. ver. 21, 27.', 'ver. 43.', 'Ioh. 19.26. & •2.', 'Ioh. 13.5.', '14.6.'];
  const annotations = notes.map((note, at) => ({ note, keyword: 'a', at }));
  const cited = debateCitations({ annotations }, verseExists);
  expect(cited.map(({ ref, index }) => `${index} ${ref.formatted}`)).toEqual([
    '0 Matthew 5:21',
    '0 Matthew 5:27',
    '1 Matthew 5:43',
    '2 John 19:26',
    '3 John 13:5',
    '4 John 14:6',
  ]);
});
