/*
 * Checks the path from note text to links: how OSIS strings are labelled, which words count as
 * references, and what gets rewritten as a link. The cases run the real detection with no mocks,
 * so a change in the book list or the reference finders can show up here.
 */
import { expect, test } from 'vitest';
import { groupRefs, linkDetectedRefs, osisLabel } from './detectedRefs';

// An end in another book is dropped, as is a verse-less end after a start with a verse. An unknown
// book vanishes from a list, and gives null when nothing else is left.
test.each([
  ['John.3.16-John.3.18', 'John 3:16-18'],
  ['John.3.16-John.4.2', 'John 3:16-4:2'],
  ['John.3-John.4', 'John 3-4'],
  ['John.3-John.4.2', 'John 3:1-4:2'],
  ['John.3.16-John.4', 'John 3:16'],
  ['Gen.1.1-Exod.2.1', 'Genesis 1:1'],
  ['John.3.16,Tob.1,1Sam', 'John 3:16; 1 Samuel'],
  ['Xyz.1.1', null],
])('%s reads %s', (osis, label) => {
  expect(osisLabel(osis)).toBe(label);
});

test('what is linked already, or was unlinked, stays as it is', () => {
  const text = ' See Jn 3.16, then [[Acts 2:38]] or Rom 8:28 or John\n3:16. ';
  // Keys hold no position, so those found in the untrimmed text still match after linkDetectedRefs
  // trims it.
  const romans = groupRefs(text).filter(({ label }) => label === 'Romans 8:28');
  expect(
    linkDetectedRefs(
      text,
      romans.map(({ key }) => key),
    ),
  ).toBe('See [[John 3:16]], then [[Acts 2:38]] or Rom 8:28 or [[John 3:16]].');
});

// An empty string means that nothing may be found: ages, times, dates, prices and counts after a
// word that is also a book's name.
test.each([
  ['The boy is 12 years old', ''],
  ['We sang hymn number 5 and he is 40', ''],
  ['he acts 2 parts, mark 3 of them, and I am 5', ''],
  ['My nephew Joel, 9 years old, and Esther, 7, met Titus 3 days later', ''],
  ['the kings 3 and 4, a jam 2 days old, one lam 6 and a mic 1', ''],
  [
    'Read Joel 2, Titus 3:5, gal 5:22 and 2 kings 5',
    'Joel 2, Titus 3:5, Galatians 5:22, 2 Kings 5',
  ],
  ['Timothy 4 has a dog; read Second Samuel 7 and 1 Peter 2', '2 Samuel 7, 1 Peter 2'],
  ['Mark 7:30 pm, Luke 6:45 a.m. and Phil 4 o’clock; Titus 9 - 10:30 am', ''],
  ['John 12/5/1950, Mark 3-4-2020, Ruth 1.2.2021', ''],
  ['Daniel (12), Ruth (4), Joel - 2 chairs, Mark 5 dollars', ''],
  ['Act 2 scene 3, but Act 2:38 and Acts 2', 'Acts 2:38, Acts 2'],
  ['he is 12 and read 1 kings 19 and song of songs 8', '1 Kings 19, Song of Solomon 8'],
  ['see john 3 and psalm 23, then isaiah 53', 'John 3, Psalms 23, Isaiah 53'],
  ['Is. 53:5 and mark 4:3 and Acts 2', 'Isaiah 53:5, Mark 4:3, Acts 2'],
  ['the first epistle of John 4:8 and the Revelation of John 3:20', '1 John 4:8, Revelation 3:20'],
  ['the 23rd Psalm, and judges chapter seven verse two', 'Psalms 23, Judges 7:2'],
  ['the hundred and third Psalm; the twenty third chapter of Luke', 'Psalms 103, Luke 23'],
  [
    'Genesis 12:1-13:4, Matthew 5-7 and Eph 2:8f',
    'Genesis 12:1-13:4, Matthew 5-7, Ephesians 2:8-9',
  ],
])('"%s" names %s', (text, labels) => {
  const found = groupRefs(text).map(({ label }) => label);
  expect(found.join(', ')).toBe(labels);
});
