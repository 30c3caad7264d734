/*
 * Runs the old-print finder over short phrases and compares what it cites, what it must leave
 * alone and which characters a reference covers. The imported `verseExists` decides which numbers
 * are real, and some readings hang on it: the 12 of "James 2 and 12" is a verse because James has
 * no chapter 12.
 */
import { expect, test } from 'vitest';
import { verseExists } from '../../../../content/checks/built';
import { textOf } from '../../../text/spans';
import { findOldPrintRefs } from './findOldPrintRefs';

/** As printed in debates between 1581 and 1905. */
test.each([
  ['See Matth. 28.19, 20. I shall crave leave', 'Matthew 28:19-20'],
  ['in Mat. 28. 19 Go disciple to me all Nations', 'Matthew 28:19'],
  ['Rom. 10, 14. How shall they believe', 'Romans 10:14'],
  ['Act 8. 36, 37. and Mat. 28. 19. and said', 'Acts 8:36-37 | Matthew 28:19'],
  ['1. Iohn 2.19. Matth. 24', '1 John 2:19 | Matthew 24'],
  ['Iohn 1. 12. Iohn 3. 5.', 'John 1:12 | John 3:5'],
  ['Rom. 15.4.2. Tim. 3.16', 'Romans 15:4 | 2 Timothy 3:16'],
  ['as Esay. 51. 1. Come to the waters', 'Isaiah 51:1'],
  [
    'Reu. 21.14. Leuit. 19.32. Ier. 50. 5: Iob 17: 14▪',
    'Revelation 21:14 | Leviticus 19:32 | Jeremiah 50:5 | Job 17:14',
  ],
  ['1. King. 11.23. & 12.4.', '1 Kings 11:23 | 1 Kings 12:4'],
  ['Deut. 28.18, 19, 20, 25. in', 'Deuteronomy 28:18-20 | Deuteronomy 28:25'],
  ['Psal. 51. was composed', 'Psalms 51'],
  ['Gal: 4: 4: 5: God sent', 'Galatians 4:4-5'],
  ['Iames 1. ver. 25. with', 'James 1:25'],
  ['Rom. 3. 20. chap. 4. verse 13. Eph. 2. ver. 8.', 'Romans 3:20 | Romans 4:13 | Ephesians 2:8'],
  ['Act. 16.33. The Jaylor was Baptized; for vers. 34. He rejoyced', 'Acts 16:33 | Acts 16:34'],
  [
    'the place in Exodus xxi, 10, and 1st Corinthians vii, 1, 4.',
    'Exodus 21:10 | 1 Corinthians 7:1 | 1 Corinthians 7:4',
  ],
  ['Matt. xxv. 46; Isa. 66:23', 'Matthew 25:46 | Isaiah 66:23'],
  ['Deuteronomy, the 21st Chapter, from the 15th to the 17th verse', 'Deuteronomy 21:15-17'],
  ['the 24th verse of the 7th chapter of Genesis', 'Genesis 7:24'],
  ['in the twenty-first chapter of Revelation', 'Revelation 21'],
  ['the fifty-third chapter of Isaiah', 'Isaiah 53'],
  ['the twenty third chapter of Luke', 'Luke 23'],
  ['the three and twentieth chapter of Luke', 'Luke 23'],
  ['the 1st chapter of Hosea, and 2nd verse:', 'Hosea 1:2'],
  ['i Joh. 5. and ii. Pet. 1. 4. say so', '1 John 5 | 2 Peter 1:4'],
  ['In the 9 of the Acts. 17.18. verses', 'Acts 9:17-18'],
  ['out of the 28th. of Mat. and the 31 of Jeremy,', 'Matthew 28 | Jeremiah 31'],
  ['that in the 27. Acts. 22. compared with the 31. Now', 'Acts 27:22 | Acts 27:31'],
  ['in the 6. Acts 9. where; from the 10 John 28.', 'Acts 6:9 | John 10:28'],
  ['those in the 2 Pet. 2.20. last', '2 Peter 2:20'],
  ['as for this 26. of Isa. v. 17. you must', 'Isaiah 26:17'],
  ['the 1st. of John 2. and the 1st of John,', '1 John 2'],
  ['the 2 Corinth. 4. Chap. 3, 4. vers. If our gospel', '2 Corinthians 4:3-4'],
  ['1 Thef. 5. Quench not the Spirit, vers. 19.', '1 Thessalonians 5 | 1 Thessalonians 5:19'],
  ['Isaiah, chapters 6, 7, 8. "I the Lord', 'Isaiah 6 | Isaiah 7 | Isaiah 8'],
  ['Isaiah, chapters 1, 2. I say', 'Isaiah 1 | Isaiah 2'],
  ['Zech. the 12th, 13th, and 14th chapters.', 'Zechariah 12 | Zechariah 13 | Zechariah 14'],
  ['the Apostle in Rom. Chap. 9. 10. 11. First,', 'Romans 9 | Romans 10 | Romans 11'],
  [
    'to the Galat. chap. 1. and 2. and Rom. chap. 4.5. To',
    'Galatians 1 | Galatians 2 | Romans 4:5',
  ],
  ['Act. II. 22, 26. And Acts 11.30. which', 'Acts 11:22 | Acts 11:26 | Acts 11:30'],
  ['Iud. 9. 2. & gen. 49. 5. Iob. 13. 7.', 'Judges 9:2 | Job 13:7'],
  ['Iudith doth praise that act, vide Iud. 9. 2. Iob. 13. 7.', 'Job 13:7'],
  ['Job 33. Chap. 35. 16. Therefore', 'Job 33 | Job 35:16'],
  [
    'Gal. 2.14. He cautions them, chap. 5. vers. 1. as appears vers. 2. and so on',
    'Galatians 2:14 | Galatians 5:1 | Galatians 5:2',
  ],
  ['In Leviticus xviii and 18 it is written:', 'Leviticus 18:18'],
  ['Leviticus 18 and 18 in our version', 'Leviticus 18:18'],
  ['compared with James 2 and 12, where', 'James 2:12'],
  ['Leviticus xviii and xix. Exodus xx and 2 Mach. 7.', 'Leviticus 18 | Exodus 20'],
  ['I shall cite Esay 1 & 13. where', 'Isaiah 1'],
  ['Marc. 3.17. and 3. Iohn ver. 9. saith', 'Mark 3:17 | 3 John 1:9'],
  ['Mat. 26.70. and 2. King. •0. ver. 1. and ver. 6.', 'Matthew 26:70'],
])('"%s" cites %s', (text, references) => {
  // References are joined in text order, so one that is missing, extra or out of place fails the
  // row. In "Deut. 28.18, 19, 20, 25." the 19 and 20 each follow the last verse and lengthen the
  // range, while 25 leaves a gap and starts a reference of its own. In "Gal. 2.14" the later
  // "chap. 5. vers. 1." becomes the latest place, so "vers. 2." is looked up in chapter 5, not 2.
  // "Esay 1 & 13." stops at Isaiah 1, since 13 could be a chapter as well as a verse.
  expect(
    findOldPrintRefs(text, { verseExists })
      .map((ref) => ref.formatted)
      .join(' | '),
  ).toBe(references);
});

// These come close to the shape of a reference. "Mar. 12, 1835" is dropped for the year behind the
// number, "Mark 3 things" because nothing closes the 3, and "John C. Smith" because a single C,
// though worth 100, is no chapter without a verse after it.
test.each([
  'Iudith 10. vers. 12, 13. & 11. 19. and 12. 14. Iud. 9. vers. 10.',
  'Mar. 12, 1835',
  'John C. Smith',
  'Euseb. l. 3. c. 36',
  'on July 2. 1646.',
  'on the 20th of Mar. 1649.',
  'Mark 3 things',
  'Mr. Ives, verse 3.',
  'the fourtenth chapter of his booke',
  '1 Sam said',
  'Concil. Trid. Sess. 7. Can. 1.',
  'Ruffin, lib. 1. Hist. Eccles. cap. 9. and Gerard, loc. de Eccles. cap. 11.',
  'Concil. Eph. 2. & Concil. Chalced. Act. 16.',
])('"%s" cites nothing', (text) => {
  // The named, spoken and loose readers must all stay silent. "Mr. Ives, verse 3." has the form of
  // a loose verse, but no reference stands before it to lend a book and chapter.
  expect(findOldPrintRefs(text, { verseExists })).toEqual([]);
});

// The first span begins at the 1, which is part of the book's name, and the second runs to 19
// because a range that grows keeps its start. The closing stop belongs to neither.
test('the span of a reference is what is printed of it', () => {
  const text = 'as in 1. Cor. 7. 14. &c. and Heb. 3.18, 19. And to whom';
  expect(findOldPrintRefs(text, { verseExists }).map((ref) => textOf(text, ref))).toEqual([
    '1. Cor. 7. 14',
    'Heb. 3.18, 19',
  ]);
});
