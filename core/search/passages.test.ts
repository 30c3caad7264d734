/*
 * Checks how Bible references are read in many notations: figures, Roman numerals, number words,
 * abbreviations and misspellings. The tables cover a text that is a reference as a whole,
 * references within a sentence, and chapters that a book does not have. The last tests compare
 * passages with each other and with references found in printed text.
 */
import { expect, test } from 'vitest';
import { findScriptureRefs } from '../bible/references/findScriptureRefs';
import {
  findPassages,
  type Passage,
  passagesMeet,
  passagesOf,
  readMissingChapters,
  readPassages,
} from './passages';

/**
 * Writes a passage as a short string for the tables. Without a verse it stands for the whole
 * chapter, "Psalms 23"; with a verse and an end it becomes "Psalms 119:9-11".
 */
const label = ({ book, chapter, verse, rangeEnd }: Passage) =>
  `${book} ${chapter}${verse ? `:${verse}` : ''}${rangeEnd ? `-${rangeEnd}` : ''}`;

// Separators depend on their surroundings. "John 3;16" is a verse, but "John 3; 16" is two
// chapters; "John 3, 16" is a verse, but "Isaiah 6, 53" is two chapters, as Isaiah 6 has no verse
// 53. After a verse, a higher number is another verse (31 after 29) and a lower one a chapter (12
// after 28). "Hb" is Habakkuk in 3:2 but Hebrews in 4:12, since Habakkuk ends with chapter 3. An
// open end, as in "Prov 31:10ff", is given as 176 whatever the length of the chapter, so a range
// can run past its last verse.
test.each([
  ['John 3:16', 'John 3:16'],
  ['John 3.16', 'John 3:16'],
  ['jn 3 16', 'John 3:16'],
  ['john3:16', 'John 3:16'],
  ['John 3 v 16', 'John 3:16'],
  ['john chapter 3 verse 16', 'John 3:16'],
  ['John iii. 16', 'John 3:16'],
  ['Rom. viii. 28', 'Romans 8:28'],
  ['Rom. viii, 28, 29', 'Romans 8:28, Romans 8:29'],
  ['ROM. VIII. 28-30.', 'Romans 8:28-30'],
  ['psalm xxiii', 'Psalms 23'],
  ['Psalm number 23', 'Psalms 23'],
  ['Ps 23', 'Psalms 23'],
  ['Ps 23, 24', 'Psalms 23, Psalms 24'],
  ['Matthew 5-7', 'Matthew 5, Matthew 6, Matthew 7'],
  ['Psalm 119 verses 9 to 11', 'Psalms 119:9-11'],
  ['Genesis 1:1-2:3', 'Genesis 1:1-176, Genesis 2:1-3'],
  ['Rom 8:28,29;31', 'Romans 8:28, Romans 8:29, Romans 8:31'],
  ['Rom 8:28, 12:1; 13', 'Romans 8:28, Romans 12:1, Romans 12:13'],
  ['Rom 8:28; 12', 'Romans 8:28, Romans 12'],
  ['John 3;16', 'John 3:16'],
  ['John 3; 16', 'John 3, John 16'],
  ['Matt 5;6;7', 'Matthew 5, Matthew 6, Matthew 7'],
  ['John 3:16 and Rom 5:8', 'John 3:16, Romans 5:8'],
  ['John 3:16, 1 Cor 13', 'John 3:16, 1 Corinthians 13'],
  ['1 cor 13 4-7', '1 Corinthians 13:4-7'],
  ['First Corinthians 13', '1 Corinthians 13'],
  ['2nd Tim 3:16', '2 Timothy 3:16'],
  ['II Tim. 3:16f.', '2 Timothy 3:16-17'],
  ['Prov 31:10ff', 'Proverbs 31:10-176'],
  ['Luke 1:46b-55', 'Luke 1:46-55'],
  ['eph 2.8f; 4', 'Ephesians 2:8-9, Ephesians 4'],
  ['Hb 4:12', 'Hebrews 4:12'],
  ['Juan 3:5', 'John 3:5'],
  ['Judas 1:3', 'Jude 1:3'],
  ['Hb 3:2', 'Habakkuk 3:2'],
  ['Is. liii. 5', 'Isaiah 53:5'],
  ['Jno. 3:16', 'John 3:16'],
  ['1 Jno. 4:8', '1 John 4:8'],
  ['2 K. viii. 4', '2 Kings 8:4'],
  ['1 S. xvii. 4', '1 Samuel 17:4'],
  ['Sng 2:4', 'Song of Solomon 2:4'],
  ['Ez 37:1', 'Ezekiel 37:1'],
  ['i john 4 8', '1 John 4:8'],
  ['song of songs 2:1', 'Song of Solomon 2:1'],
  ['Song of Sol. 2:1', 'Song of Solomon 2:1'],
  ['Jude 3, 5-7', 'Jude 1:3, Jude 1:5-7'],
  ['Jude 1:3', 'Jude 1:3'],
  ['Jude 1-4', 'Jude 1:1-4'],
  ['philemon v 6', 'Philemon 1:6'],
  ['2 John verses 5-6', '2 John 1:5-6'],
  ['John v. 6', 'John 5:6'],
  ['John 3,16', 'John 3:16'],
  ['John 3,16-18', 'John 3:16-18'],
  ['1 Jn. 4, 8', '1 John 4:8'],
  ['Exodus 20, 1-17', 'Exodus 20:1-17'],
  ['John 3, 16', 'John 3:16'],
  ['Jn 1, 1', 'John 1:1'],
  ['the Epistle to the Hebrews 11:1', 'Hebrews 11:1'],
  ['The Gospel according to St. John iii. 16', 'John 3:16'],
  ['Psalms 1, 8, 15', 'Psalms 1, Psalms 8, Psalms 15'],
  ['Isaiah 6, 53', 'Isaiah 6, Isaiah 53'],
  ['the epistle of St. John iv. 8', '1 John 4:8'],
  ['The Revelation of St. John the Divine 3:20', 'Revelation 3:20'],
  ['Phlp 4:13', 'Philippians 4:13'],
  ['the First Epistle of John 4:8', '1 John 4:8'],
  ['1 S. John v. 7', '1 John 5:7'],
  ['The Revelation of St. John 3:20', 'Revelation 3:20'],
  ['Acts of the Apostles 2:38', 'Acts 2:38'],
  ['Matthew 5, 6 and 7', 'Matthew 5, Matthew 6, Matthew 7'],
  ['Matthew 5,6,7', 'Matthew 5, Matthew 6, Matthew 7'],
  ['psalm twenty three', 'Psalms 23'],
  ['the Twenty-Third Psalm', 'Psalms 23'],
  ['the 121st psalm', 'Psalms 121'],
  ['Psalm one hundred and twenty-one', 'Psalms 121'],
  ['First Corinthians thirteen', '1 Corinthians 13'],
  ['John three sixteen', 'John 3:16'],
  ['Romans eight twenty eight to thirty', 'Romans 8:28-30'],
  ['john chapter three verse sixteen', 'John 3:16'],
  ['the third chapter of John', 'John 3'],
  ['psalm one thirty-nine, verse four', 'Psalms 139:4'],
  ['Psalm one oh three', 'Psalms 103'],
  ['Psalm one six', 'Psalms 1:6'],
  ['the fifteenth chapter of the Gospel of Luke', 'Luke 15'],
  ['chapter thirteen of the first letter to the Corinthians', '1 Corinthians 13'],
  ['Galations 5:22', 'Galatians 5:22'],
  ['Revalation 3 20', 'Revelation 3:20'],
  ['pslam 23', 'Psalms 23'],
  ['song of soloman 2', 'Song of Solomon 2'],
  ['Corinthians 13:4', '1 Corinthians 13:4, 2 Corinthians 13:4'],
  ['1 Kings 19', '1 Kings 19'],
  ['samuel 28', '1 Samuel 28'],
  ['the book of Job 38', 'Job 38'],
  ['John 3:16 (NIV)', 'John 3:16'],
  ['John 3:16 - King James Version', 'John 3:16'],
  ['KJV John 3:16', 'John 3:16'],
  ['Acts 2:38 in the Living Oracles', 'Acts 2:38'],
  ['John 30', null],
  ['constructor 5', null],
  ['Ecclesiasticus 3:1', null],
  ['Romans eight hundred', null],
  ['there is 1 God', null],
  ['the first chapter of my book', null],
  ['Mark one of them', null],
  ['love', null],
  ['read John 3', null],
  ['John 3:16 love', null],
])('"%s" as a whole is %s', (text, expected) => {
  // An empty list would become an empty string and fail the rows that expect null: a text with
  // anything besides the reference, such as "read John 3", must give no list at all.
  expect(readPassages(text)?.map(label).join(', ') ?? null).toBe(expected);
});

// Here an empty string means that nothing was found. A number beside a name isn't enough: "Paul 3
// times" and "Daniel four beasts" count things, and "the 3 men of Genesis 18" gives just the
// chapter. A verse may stand apart from its chapter, before or after it, and is still joined to
// it, as in "verse 4 of the twenty-third Psalm".
test.each([
  ['What did Spurgeon say about Psalm 23?', 'Psalms 23'],
  ['What does the number 7 mean in the Bible?', ''],
  ['Barnes on jn 3 16 and its meaning', 'John 3:16'],
  ['read 1 John 3:16', '1 John 3:16'],
  ['Barnes on chapter 13 of First Corinthians, and the 23rd Psalm', '1 Corinthians 13, Psalms 23'],
  ['What happens in Acts chapter two verse thirty-eight?', 'Acts 2:38'],
  ['What does that chapter one reads say of the first chapter of my book?', ''],
  ['the 3 men of Genesis 18', 'Genesis 18'],
  ['there is 1 God', ''],
  ['what is psalm number 91 about', 'Psalms 91'],
  ['he so loved 12 men', ''],
  ['magic in Acts 19', 'Acts 19'],
  ['What does isiah 53 say of him?', 'Isaiah 53'],
  ['He read the hundred and third Psalm to us', 'Psalms 103'],
  ['the twenty third chapter of Luke and the hundred and nineteenth psalm', 'Luke 23, Psalms 119'],
  ['the three and twentieth Psalm', 'Psalms 23'],
  ['Isaiah chapter forty verse thirty one', 'Isaiah 40:31'],
  ['John chapter three, verses sixteen to eighteen', 'John 3:16-18'],
  ['chapter fifty three of Isaiah', 'Isaiah 53'],
  ['explain Isaiah fifty three', 'Isaiah 53'],
  ['explain Psalm one nineteen', 'Psalms 119'],
  ['What does the third chapter of the Gospel of John mean?', 'John 3'],
  ['What is in chapter 13 of the first letter to the Corinthians?', '1 Corinthians 13'],
  ['explain Psalm hundred and nineteen verse one hundred and five', 'Psalms 119:105'],
  ['Psalm one hundred and nineteen comforts me', ''],
  ['What does John three sixteen mean?', 'John 3:16'],
  ['John three sixteen comforts me', 'John 3:16'],
  ['the third chapter of John, verse sixteen', 'John 3:16'],
  ['the 5th verse of the 2nd chapter of Song of Solomon', 'Song of Solomon 2:5'],
  ['verses four to seven of First Corinthians 13', '1 Corinthians 13:4-7'],
  ['verse 4 of the twenty-third Psalm', 'Psalms 23:4'],
  ['the two hundred and third psalm, the twenty third and fourth psalm', ''],
  ['Acts chapter two three thousand', ''],
  ['Daniel four beasts, Joshua forty thousand men, Mark one of them', ''],
  ['Peter denied him 3 times', ''],
  ['Paul 3 times', ''],
  ['John, I have need of thee', ''],
])('"%s" names %s', (text, expected) => {
  // One find can hold several passages, so they are flattened in the order of the finds before
  // they are compared.
  const found = findPassages(text).flatMap(({ passages }) => passages);
  expect(found.map(label).join(', ')).toBe(expected);
});

// A result needs a chapter past the end of its book: Romans has 16 chapters, so "Romans xvii. 2"
// is reported. "John 3:99" is null because chapter 3 exists and only the verse is missing.
// "Revelation 666" is null too, although the book has 22 chapters, so null doesn't prove that a
// chapter exists.
test.each([
  ['Psalm 151', 'Psalms 151'],
  ['the 151st psalm', 'Psalms 151'],
  ['Romans xvii. 2', 'Romans 17:2'],
  ['Jude 2:4', 'Jude 2:4'],
  ['John 3:99', null],
  ['Revelation 666', null],
  ['Gideon 300', null],
  ['Exodus 40 years', null],
])('"%s" names a chapter that the Bible does not have: %s', (text, expected) => {
  expect(readMissingChapters(text)?.map(label).join(', ') ?? null).toBe(expected);
});

test('passages meet where they have a verse in common', () => {
  // Compares only the first passage of each text. If one can't be read, the result is not a
  // boolean, so a misread reference fails the checks for false as well.
  const meet = (a: string, b: string) => {
    const [first, second] = [a, b].map((text) => readPassages(text)?.[0]);
    return first && second && passagesMeet(first, second);
  };
  // A chapter without a verse meets each verse in it.
  expect(meet('Romans 8', 'Rom. viii. 28')).toBe(true);
  // The end of a range belongs to it, so 28-30 includes 30.
  expect(meet('Rom 8:28-30', 'Rom 8:30')).toBe(true);
  expect(meet('Rom 8:28', 'Rom 8:29-39')).toBe(false);
  // The same verse number in another chapter is no meeting.
  expect(meet('Rom 8:28', 'Rom 9:28')).toBe(false);
});

test('a typed reference meets those that books print', () => {
  const text = 'See Rom. viii. 28; Isa. 53:5, and Gal. v. 22, 23.';
  // Each verse is said to exist, so the result rests on the printed text and not on Bible data.
  // passagesOf brings what was found into the form that passagesMeet compares.
  const printed = findScriptureRefs(text, { verseExists: () => true }).flatMap(passagesOf);
  const isCited = (typed: string) =>
    readPassages(typed)?.some((each) => printed.some((other) => passagesMeet(each, other)));
  // "isaiah 53" meets the printed 53:5 as its whole chapter, and "Galatians 5:23" meets the second
  // verse of "Gal. v. 22, 23". Romans 8:29 is not printed, though its neighbour 8:28 is.
  expect(['Romans 8:28', 'isaiah 53', 'Galatians 5:23', 'Romans 8:29'].map(isCited)).toEqual([
    true,
    true,
    true,
    false,
  ]);
});
