import { expect, test } from 'vitest';
import { verseExists } from '../../content/checks/built';
import { debateCitations } from './citations';

test('each margin note cites for itself, and goes on from the one before', () => {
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
