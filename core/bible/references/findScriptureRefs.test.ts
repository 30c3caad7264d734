/*
 * Pins down which Bible references are found in prose, which stretches are turned down, and which
 * are not taken for references at all. Text goes through the finder with one shared verse lookup
 * from the built content, so the expected results depend on how many chapters and verses the books
 * really have. The tables separate three outcomes: a citation, plain prose that leaves no trace,
 * and a lookalike that is reported as a rejected span. Further cases check the spans, the limit on
 * lists, a second validation and the reading of section titles. Cases share no mutable state and
 * may run in any order.
 */
import { expect, test } from 'vitest';
import { verseExists } from '../../../content/checks/built';
import { type Span, textOf } from '../../text/spans';
import { books } from '../books';
import { bookNamedInText } from './bookNamedInText';
import { findScriptureRefs } from './findScriptureRefs';
import type { RejectedSpan } from './scriptureRef';
import { validateScriptureRef } from './validate';

/**
 * Reduces the results to their normalized form, so "Rom8:28" and "Rom. viii. 28" would compare
 * alike. Spans and raw text are lost here, which is why the cases about them call the finder
 * directly.
 */
const found = (text: string) =>
  findScriptureRefs(text, { verseExists }).map(({ formatted }) => formatted);
/**
 * Cuts the spans back out of the text, so a wrong index or length shows up as wrong words instead
 * of a wrong number.
 */
const textsOf = (text: string, spans: Span[]) => spans.map((it) => textOf(text, it));

// A row expects its references in the order of the text. Bare numbers behind a semicolon are the
// delicate part. In "Dan. 4:10-12; 20-22; 5:7; 3", 20 lies beyond verse 12 and chapter 4 has it,
// so it stays a verse; 3 is not greater than chapter 5, so it can be no later chapter and becomes
// 5:3. In "2 Chronicles 11:13-17; 13", verse 13 is already cited and 13 is greater than 11, so it
// is a chapter. Later, "29-31" after 26:16-21 is tried as verses first, but chapter 26 ends
// sooner, and chapters remain.
test.each([
  ['See John 3:16, 18 and Rom. 5:8.', 'John 3:16 | John 3:18 | Romans 5:8'],
  ['John 3:16, 18.', 'John 3:16, 18'],
  ['Heb. 3:1; v. 6 and Heb. iii. 1; v. 6', 'Hebrews 3:1 | Hebrews 3:6 | Hebrews 3:1 | Hebrews 5:6'],
  ['Acts 2∶38 — 2026-12-31', 'Acts 2:38'],
  ['The shortest verse is John 11:35. So it is. John 3:16', 'John 11:35 | John 3:16'],
  ['I. John 3:16\nII. John 14:6, as II. John 6 says', 'John 3:16 | John 14:6 | 2 John 1:6'],
  ['Genesis 1-3: The Beginning. Jude 24-25: Amen', 'Genesis 1-3 | Jude 1:24-25'],
  ['In Acts 2 Peter preaches; in Matthew 3 John baptizes.', 'Acts 2 | Matthew 3'],
  ['Lesson 3 John 15:5 and 3 John 5', 'John 15:5 | 3 John 1:5'],
  ['John 3:16, 18–20', 'John 3:16, 18-20'],
  ['John 3:16, 18 And more', 'John 3:16'],
  ['John 3:16, 99, 17', 'John 3:16 | John 3:17'],
  ['John 3:16-99', 'John 3:16'],
  ['John 3 : 16', 'John 3'],
  ['John 3: a study', 'John 3'],
  ['Genesis 3-5; Matthew 11-9', 'Genesis 3-5 | Matthew 11'],
  ['Ex 21-23; 34, 36-37', 'Exodus 21-23 | Exodus 34 | Exodus 36-37'],
  ['Gen. xxv.–xxvii. and Heb. iii. 1–iv. 13', 'Genesis 25-27 | Hebrews 3:1-4:13'],
  ['Prov 10-15; 16-22:16', 'Proverbs 10-15 | Proverbs 16-22:16'],
  ['Gen 1:1-3:4, 6', 'Genesis 1:1-3:4 | Genesis 3:6'],
  ['John 7:53–8:11 and Isa 43-52:12', 'John 7:53-8:11 | Isaiah 43-52:12'],
  ['Matt 6:26-6:33 and John 3:16-9:99', 'Matthew 6:26-33 | John 3:16'],
  ['1 Samuel 16-2 Samuel 1', '1 Samuel 16 | 2 Samuel 1'],
  ['Psalm 23, v. 1 and John 3 verse 16', 'Psalms 23:1 | John 3:16'],
  ['Luke xxi., verses 9, 22', 'Luke 21:9, 22'],
  ['Song of Songs 8:6, Exod 20:1, Jdg 6:1', 'Song of Solomon 8:6 | Exodus 20:1 | Judges 6:1'],
  [
    'Romans chapter 8, John chapter 3 verse 16 and Matthew chapters 5-7',
    'Romans 8 | John 3:16 | Matthew 5-7',
  ],
  ['Matthew, chap. v. 3; Jude v. 3', 'Matthew 5:3 | Jude 1:3'],
  ['Rom8:28, 1Cor13:4', 'Romans 8:28 | 1 Corinthians 13:4'],
  ['1 Ki 18:21; Ac 2:38; Pr 3:5', '1 Kings 18:21 | Acts 2:38 | Proverbs 3:5'],
  ['Matthew 5, 6 and 7', 'Matthew 5 | Matthew 6 | Matthew 7'],
  ['Acts 9, 22 and 26; Acts 9,22 and 26', 'Acts 9 | Acts 22 | Acts 26 | Acts 9 | Acts 9:22'],
  ['Rom. 3, 9 and 12', 'Romans 3 | Romans 3:9'],
  ['Psalms 22, 23, and 24', 'Psalms 22 | Psalms 23 | Psalms 24'],
  ['our son Luke 7 months ago, John 3 times, Daniel 3 hours and Mark 7:30 pm', ''],
  ['the second chapter of Ezra. Ch. 7:5 and Matthew. Mark. CH. XII. 1-8', ''],
  ['in 4 Ezra 7:26 and the Ascension of Isaiah 6', ''],
  ['Eusebius, Hist. Eccl. v. 8, and Augustine, De Gen. 3:4', ''],
  ['el libro de Daniel 3:4', 'Daniel 3:4'],
  ['Luke chapter 15 verses 11 to 32, Joel 2:28 to 32', 'Luke 15:11-32 | Joel 2:28-32'],
  ['in mark chapter 4, song of songs 8, numbers 5 and 6', 'Mark 4 | Song of Solomon 8'],
  ['Gen 1, 3', 'Genesis 1 | Genesis 1:3'],
  ['Ps 23; 24, 2', 'Psalms 23 | Psalms 24 | Psalms 2'],
  ['Rev 20, 23; Psalms 6, 22, 25', 'Revelation 20 | Psalms 6 | Psalms 22 | Psalms 25'],
  ['Prov 31:10ff; 30:1 f, 5', 'Proverbs 31:10-31 | Proverbs 30:1-2 | Proverbs 30:5'],
  ['Exod 14-15, 1Pt 3:21', 'Exodus 14-15 | 1 Peter 3:21'],
  ['Gen. 1.3', 'Genesis 1:3'],
  ['Gen 1.3a', 'Genesis 1'],
  ['Gen 1.99', 'Genesis 1'],
  ['Read Gen 1. 3 Things follow', 'Genesis 1'],
  ['Jude 3', 'Jude 1:3'],
  ['Jude 3-5 and 3 John 1-4', 'Jude 1:3-5 | 3 John 1:1-4'],
  ['Jude 3:5', 'Jude 1:3-5'],
  ['Obadiah 1:5 or Obadiah 5', 'Obadiah 1:5 | Obadiah 1:5'],
  ['Matt. v. 3', 'Matthew 5:3'],
  ['Mark iv: 5', 'Mark 4:5'],
  ['Job I. 5', 'Job 1:5'],
  ['Is. 53:5 and Isa 53:6', 'Isaiah 53:5 | Isaiah 53:6'],
  ['1 S. 3:4', '1 Samuel 3:4'],
  ['III. John 9 and II. Cor. v. 17', '3 John 1:9 | 2 Corinthians 5:17'],
  ['Part II. John iii. 16; Part II. Ch. i. proved', 'John 3:16'],
  ['I Sam. 3:4, [1] Sam. 3:5, 1Sam 3:6', '1 Samuel 3:4 | 1 Samuel 3:5 | 1 Samuel 3:6'],
  ['John 3:16; 1Cor 13:4', 'John 3:16 | 1 Corinthians 13:4'],
  ['[1] Kgs 3:4', '1 Kings 3:4'],
  ['III John 4', '3 John 1:4'],
  ['As we read in first John 5:3, second Peter 1:5', '1 John 5:3 | 2 Peter 1:5'],
  [
    'Third John 2, 2nd Samuel 7 and First Corinthians 13:4',
    '3 John 1:2 | 2 Samuel 7 | 1 Corinthians 13:4',
  ],
  ['At first John 3:16 was all he knew', 'John 3:16'],
  [
    'Romans 6:3 and 8:1; Dt 8:3, 2Pt 1:5',
    'Romans 6:3 | Romans 8:1 | Deuteronomy 8:3 | 2 Peter 1:5',
  ],
  ['1 Joh. iii. 12, I Joh. 4:8 and Joh. 3:16', '1 John 3:12 | 1 John 4:8 | John 3:16'],
  ['Ac. v. 11; 2 Ti. ii. 6; 1 Ti. 3:4', 'Acts 5:11 | 2 Timothy 2:6 | 1 Timothy 3:4'],
  ['the 1st Epistle of St. John, chap. iii. 12', '1 John 3:12'],
  ['1 S. John v. 7, 8 and 1 St. John 4:8', '1 John 5:7 | 1 John 5:8 | 1 John 4:8'],
  ['The Revelation of St. John 3:20 and to John 3:20', 'Revelation 3:20 | John 3:20'],
  ['the Revelation to John 3:20', 'Revelation 3:20'],
  ['the epistle of St. John iv. 8; I. St. John iv. 8', '1 John 4:8 | 1 John 4:8'],
  ['the Second General Epistle of John 9', '2 John 1:9'],
  ['1 John v. 14-2 John 6; Eph 2.8f', '1 John 5:14 | 2 John 1:6 | Ephesians 2:8-9'],
  ['Lamentations of Jeremiah 3:22, Jeremiah 3:22', 'Lamentations 3:22 | Jeremiah 3:22'],
  ['the Second Epistle of Paul the Apostle to the Corinthians 5:17', '2 Corinthians 5:17'],
  ['First John 4:8 and 2nd John 9, then first John 3:16', '1 John 4:8 | 2 John 1:9 | John 3:16'],
  ['JOHN 3:16, song  of\nsolomon 2:1', 'John 3:16 | Song of Solomon 2:1'],
  ['Acts 2d, 5 and Matthew 5th', 'Acts 2 | Matthew 5'],
  ['sent to Titus 2 Corinthians 7:6', '2 Corinthians 7:6'],
  ['Job. xiv. and Gen. 5 and Psalm XIV.', 'Job 14 | Genesis 5 | Psalms 14'],
  ['John, xx. 1; Ephes. iv. 3; Mtt. 5:8', 'John 20:1 | Ephesians 4:3 | Matthew 5:8'],
  [
    '2 Chronicles 11:13-17; 13; 14; 26:16-21; 29-31; 33:10',
    '2 Chronicles 11:13-17 | 2 Chronicles 13 | 2 Chronicles 14 | 2 Chronicles 26:16-21 | 2 Chronicles 29-31 | 2 Chronicles 33:10',
  ],
  ['Dan. 4:10-12; 20-22; 5:7; 3', 'Daniel 4:10-12 | Daniel 4:20-22 | Daniel 5:7 | Daniel 5:3'],
  [
    'Lev. 4:1-35; 24-30; 5:1-3; 27',
    'Leviticus 4:1-35 | Leviticus 4:24-30 | Leviticus 5:1-3 | Leviticus 27',
  ],
  ['Heb. 11:1, 6; 12:2', 'Hebrews 11:1, 6 | Hebrews 12:2'],
  ['Rom 5:8, 6:1-4; vii. 2, 4', 'Romans 5:8 | Romans 6:1-4 | Romans 7:2 | Romans 7:4'],
  ['John 3:16, cf. ver. 18', 'John 3:16 | John 3:18'],
  ['John 3:16 and vv. 18-19', 'John 3:16 | John 3:18-19'],
  ['John 3:16, cf. 18', 'John 3:16'],
  ['John 3:16 and 18', 'John 3:16'],
  ['John 3:16 [note here], 17', 'John 3:16 | John 3:17'],
  [`John 3:16 [${'x'.repeat(41)}], 17`, 'John 3:16'],
  ['Acts 2:38. Ch. iii. 19 and Rom 1:1', 'Acts 2:38 | Acts 3:19 | Romans 1:1'],
  ['Mark 4:3; chap. 5: 12-14, 16', 'Mark 4:3 | Mark 5:12-14 | Mark 5:16'],
  ['Ch. 2:1 comes before Mark 4:3', 'Mark 4:3'],
  ['Is 41:10 – Fear thou not; Am 5:24', 'Isaiah 41:10'],
])('"%s" cites %s', (text, references) => {
  // Joining compares number, order and wording at once. An empty list joins to an empty string, so
  // a row with '' demands that nothing is found. A comma inside one item, as in "John 3:16, 18",
  // means a single reference that holds both verses.
  expect(found(text).join(' | ')).toBe(references);
});

// These texts must yield neither a reference nor a rejected span. "1 S 3:4" fails because a single
// letter counts only with its dot, while "1 S. 3:4" is Samuel. "is. 53" has the dot but lacks the
// capital. "Jo" is dropped from the forms that stand without a number, and "Remark" has no word
// boundary before "mark". "constructor" is a key that object literals inherit, and no book may
// come of it.
test.each([
  '',
  'Is 53:5',
  'is. 53',
  '1 S 3:4',
  'Jo. 3:16',
  'Rom.5:8',
  'Remark 3',
  'john 3rd',
  'Jude 3rd',
  'John 3x',
  'constructor 3:16',
  'Mar. 12, 1835',
  'a song 3:16',
])('"%s" is plain prose', (text) => {
  // The finder appends to the array it is given, so each row needs a new one.
  const rejected: RejectedSpan[] = [];
  expect(findScriptureRefs(text, { verseExists, rejected })).toEqual([]);
  // An entry here would have an effect elsewhere: findRefsInContext skips a reference without a
  // book where it overlaps a rejected span.
  expect(rejected).toEqual([]);
});

// A row holds the text, the one stretch that is turned down, and the references that still stand.
// Jude has a single chapter, so "Jude 3:5" can mean verses 3 to 5, but "Jude 5:3" runs backwards
// and "Jude 3:40" ends past the last verse.
test.each([
  ['Jude 5:3', 'Jude 5:3', []],
  ['Jude 3:40', 'Jude 3:40', []],
  ['John 30', 'John 30', []],
  ['John C. Smith wrote', 'John C.', []],
  ['Luke I. 5 And it came', 'Luke I. 5', []],
  ['ISam 3:4', 'ISam 3:4', []],
  ['III Cor 3:4', 'III Cor 3:4', []],
  ['Gen 50:1, 51:2, 3', '51:2', ['Genesis 50:1']],
  ['Mark 4:3. Ch. 40:1', 'Ch. 40:1', ['Mark 4:3']],
  ['by divine revelation. 2. Peter was told', 'revelation. 2', []],
  ['The Book of Job\n2. Its Date', 'Job\n2', []],
  ['James V. of Scotland', 'James V.', []],
  ['the Rev. I. N. Walter', 'Rev. I.', []],
  ['BY THE REV. I. PLATTS', 'REV. I.', []],
  ['see numbers 2 and 5', 'numbers 2', []],
])('in "%s", "%s" only looks like a reference', (text, stretch, references) => {
  const rejected: RejectedSpan[] = [];
  expect(findScriptureRefs(text, { verseExists, rejected }).map((ref) => ref.formatted)).toEqual(
    references,
  );
  // Expects exactly one rejected span. In "Gen 50:1, 51:2, 3", Genesis has no chapter 51, so the
  // list records "51:2" and stops there; the 3 behind it is neither found nor rejected.
  expect(textsOf(text, rejected)).toEqual([stretch]);
});

// The second column is what the span covers, the third what raw holds. A closing asterisk belongs
// to the span only if no other asterisk stands before it on the line: "10*" takes it in, "**Eph.
// 2:8**" does not.
test.each([
  ['see Ps. 23:1 ff. here', ['Ps. 23:1 ff.'], ['Ps. 23:1']],
  ['Eph. 2:8a, 9b; 10*', ['Eph. 2:8a', '9b', '10*'], ['Eph. 2:8', '9', '10']],
  ['**Eph. 2:8**: *all*, *Eph. 2:9*', ['Eph. 2:8', 'Eph. 2:9'], ['Eph. 2:8', 'Eph. 2:9']],
  ['John 3:16, 99.', ['John 3:16, 99'], ['John 3:16, 99']],
  ['on Gen. 1.3; ver. 5', ['Gen. 1.3', 'ver. 5'], ['Gen. 1.3', 'ver. 5']],
])('the spans of "%s" take in their suffixes', (text, spans, raws) => {
  const refs = findScriptureRefs(text, { verseExists });
  // The span has to include the suffix because the next separator is looked for right at its end.
  // If "Eph. 2:8a" ended before the "a", the comma would not be reached and "9b" would be lost.
  expect(textsOf(text, refs)).toEqual(spans);
  // Absorbing a suffix lengthens the span but leaves raw alone, so " ff." is missing here.
  expect(refs.map(({ raw }) => raw)).toEqual(raws);
});

test('every book is found by its own name', () => {
  // In one joined list, the number of a numbered book follows a semicolon just as a further verse
  // would. The 2 of "; 2 Samuel 1:2" must open a new book and not go on from 1 Samuel 1:2.
  const cited = books.map(({ name }) => `${name} 1:2`);
  expect(found(cited.join('; '))).toEqual(cited);
});

test('a list is followed for 60 references', () => {
  // Psalm 119 has more than 80 verses, so only the limit can end this list, not a verse that does
  // not exist.
  const verses = Array.from({ length: 80 }, (_, i) => i + 1);
  const refs = found(`Ps 119:${verses.join(', ')}`);
  // The first reference takes verses 1 and 2 together and does not count towards the limit. The 60
  // that follow are verses 3 to 62, which makes 61 in all.
  expect([refs.length, refs[0], refs.at(-1)]).toEqual([61, 'Psalms 119:1, 2', 'Psalms 119:62']);
});

test('a valid reference stays as it is when checked again', () => {
  // The samples are ones whose numbers are reinterpreted or dropped: "Jude 3:5" becomes 1:3-5,
  // "Philemon 6" gains its chapter, and verse 99 does not exist. A second pass must not
  // reinterpret the result.
  const refs = findScriptureRefs('Jude 3:5, Philemon 6 and John 3:16, 99.', { verseExists });
  expect(refs.map((ref) => validateScriptureRef(ref, verseExists))).toEqual(refs);
});

// The order of the book table decides, not the order in the title: "romans" is listed before
// "acts", and "revelation" before "john". Words must match whole, so "Remarks" does not name Mark.
test.each([
  ['The Gospel of John', 'John'],
  ['Acts and Romans', 'Romans'],
  ['The Revelation of St. John', 'Revelation'],
  ['Remarks on a Walk with God', null],
  ['Preface', null],
])('the title "%s" treats %s', (title, book) => {
  // The strict comparison tells null from undefined, so a title without a book has to give null
  // itself.
  expect(bookNamedInText(title)).toBe(book);
});
