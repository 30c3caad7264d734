/*
 * Runs small book files, written as strings, through the parser and checks what comes out: cleaned
 * text, paragraph numbers, notes, speakers, the cutting of a single section, the contents gate and
 * the levels of contents. Most bodies are wrapped by `bookFile` and read by `parseSectionsSync`,
 * while the gate gets sections made by hand. `toMatchObject` compares just the fields named, so an
 * expected object says nothing about the others.
 */
import { describe, expect, test } from 'vitest';
import { runGeneratorSync } from '../../steps';
import { assignTocLevels, tocEntryFrom } from './head';
import { parseBook, parseSectionsSync } from './parseBook';
import { bookFile, paragraphs, times } from './testFiles';
import { tocQualityGate } from './tocQualityGate';
import { cleanBlockText } from './xmlText';

const blocksOf = (body: string) =>
  parseSectionsSync(bookFile([['First one', body]]))[0]?.paragraphs;

// Entities are decoded once and not again, so "&amp;lt;" ends as "&lt;" and not as "<". 1114112 is
// one above the highest code point of Unicode and becomes the replacement character.
test.each([
  ['a  b\nc (cid:12)d', 'a b\nc d'],
  ['&amp;lt; &#38;lt; &#x3b1; &#1114112;', '&lt; &lt; α \uFFFD'],
  ['x DIGITIZED by\nGoogle y', 'x y'],
])('the text %j is cleaned to %j', (text, cleaned) => {
  expect(cleanBlockText(text)).toBe(cleaned);
});

// The four `p` elements are numbered 0 to 3. Numbers 1 and 2 are empty and go to the heading
// "Then" as `pnLead`, and its `hp` is 3 because that is the number the next paragraph will get.
test('empty paragraphs keep their numbers, and the next block stands for them', () => {
  // The `<pb>` must not be counted as a `<p>`, and the last paragraph stays, though it has no
  // words, because it shows an image.
  const body =
    '<h2>Top</h2><pb n="1"/><p page="12a">One</p><p><b> </b></p><p>&nbsp;</p><h3>Then</h3>' +
    '<p page="xii"><img src="a"/></p>';
  expect(blocksOf(body)).toMatchObject([
    { text: 'Top', hp: 0 },
    { text: 'One', pn: 0, page: 12 },
    { text: 'Then', hp: 3, pnLead: [1, 2] },
    { pn: 3, page: null },
  ]);
});

// "first" has no paragraph before it and waits for A, while "late" goes back to A. The note
// without a number holds its place with null. A note with any other attribute than `n` stays in
// the text of B.
test('a paragraph of only a note gives it to the one before, or else to the one after', () => {
  const body = paragraphs([
    '<note n="1">first</note>',
    'A<note>bare &amp; plain</note>',
    '<note n="2">late</note>',
    'B <note type="x">stays</note>',
  ]);
  expect(blocksOf(body)).toMatchObject([
    { text: 'A', notes: ['first', 'bare & plain', 'late'], noteNums: ['1', null, '2'] },
    { text: 'B <note type="x">stays</note>', pnLead: [2] },
  ]);
});

// The four paragraphs are numbered 0 to 3 over the whole file. Hiding 0 and 2 leaves "last" at 3
// and its section at `xmlIdx` 2, and the first section still begins at `pn0` 0, the number of its
// hidden paragraph.
test('hidden advertisements change no number, and a section of nothing else goes', () => {
  const file = bookFile([
    ['Preface', paragraphs(['ad', 'kept'])],
    ['Notices', paragraphs(['ad'])],
    ['Sermon', paragraphs(['last'])],
  ]);
  expect(parseSectionsSync(file, null, new Set([0, 2]))).toMatchObject([
    { xmlIdx: 0, pn0: 0, paragraphs: [{ pn: 1 }] },
    { xmlIdx: 2, pn0: 3, paragraphs: [{ pn: 3 }] },
  ]);
});

test('a speaker holds the floor until another is named, whatever signs are in the name', () => {
  // The open bracket in "Doe (Jr" would make an invalid pattern if the name were not escaped.
  const speakers = { 'Doe (Jr': { position: 'coc' }, Roe: { position: 'opponent' } };
  const texts = ['Rules.', 'Doe (Jr: I affirm.', 'More.', 'Mr. Roe rose.', 'Roebuck said no.'];
  const [section] = parseSectionsSync(bookFile([['Debate', paragraphs(texts)]]), { speakers });
  const positions = section?.paragraphs.map(({ speakerPosition }) => speakerPosition);
  expect(positions).toEqual([null, 'coc', 'coc', 'opponent', 'opponent']);
});

// Without any `<section>` the reader falls back to chapters. The first keeps its block, numbered
// 0; the second has no block, so its text is split at the blank line.
test('a file of chapters is read, also where its text stands in no blocks', () => {
  const file =
    '<chapter number="4"><title>Fourth</title><p>A <greek lang="grc">α</greek></p></chapter>' +
    '<chapter number="5"><title>Fifthly</title><content>One\n\nTwo</content></chapter>';
  expect(runGeneratorSync(parseBook(`<title>Old</title>${file}`))).toMatchObject({
    meta: { title: 'Old', author: 'Unknown Author', year: null, greekCount: 1 },
    tableOfContents: [{ number: 4, title: 'Fourth' }, { number: 5 }],
    sections: [{ paragraphs: [{ pn: 0 }] }, { paragraphs: [{ text: 'One' }, { text: 'Two' }] }],
  });
});

describe('a book of one section', () => {
  const prose = (count: number) => times(count, () => 'some prose.');
  // An empty list of entries is not replaced by the section titles, so by default the file
  // declares no contents and the cut rules get no titles to look for.
  const cut = (texts: string[], entries: string[] = []) =>
    parseSectionsSync(bookFile([['Content', paragraphs(texts)]], entries));
  const titlesOf = (texts: string[], entries?: string[]) =>
    cut(texts, entries).map(({ title }) => title);

  // From 5 to 3 is a fall of two and stays in chapter I; from 28 to 1 begins chapter II. The lines
  // "2 Cor. 3 says so" begin with a number too, but must not be taken for verse 2.
  test('is cut at verse numbers, and a fall of more than two begins a chapter', () => {
    const verses = ['1', '2-4', '5', '3', ...times(20, (i) => `${i + 9}`), '1'];
    const texts = verses.flatMap((verse) => [`${verse}. Words`, '2 Cor. 3 says so']);
    const titles = titlesOf(texts, ['Acts I: 1-5']);
    expect(titles.slice(0, 4)).toEqual(['Acts I: 1', 'Acts I: 2-4', 'Acts I: 5', 'Acts I: 3']);
    expect(titles.at(-1)).toBe('Acts II: 1');
  });

  // Seven letters are too few, even with fourteen blocks before them. With eight letters the book
  // is cut, and six or seven leading blocks decide whether "Front Matter" is a section of its own.
  test.each([
    [8, 6, ['Front Matter', ...'ABCDEFGH']],
    [8, 7, [...'ABCDEFGH']],
    [7, 14, ['Content']],
  ])('with %i letters after %i blocks is cut into %j', (letters, leading, titles) => {
    const entries = [...'ABCDEFGH'].flatMap((letter) => times(8, (i) => `${letter}x${i}`));
    const texts = [...'ABCDEFGH'.slice(0, letters)].flatMap((letter) => [`“${letter}a`, '…']);
    expect(titlesOf([...times(leading, () => '…'), ...texts], entries)).toEqual(titles);
  });

  // Each head is printed twice, twenty paragraphs apart, and must still give one section. Five
  // issues make five sections, of which the last two are compared.
  test('is cut once for each issue of a periodical', () => {
    const heads = times(4, (i) => `VOL. II. NO. ${i + 1} MARCH 0${i + 1}, 1850`);
    const texts = [...heads, 'BETHANY, VA., MONDAY, MAY 6, 1850'].flatMap((head) => [
      head,
      ...prose(20),
      head,
      ...prose(20),
    ]);
    expect(titlesOf(texts).slice(3)).toEqual(['Vol. II, No. 4 — March 4, 1850', 'May 6, 1850']);
  });

  // The upper case of "ß" is "SS", one character longer, so a position found in upper-cased text
  // would be one too far in the original. The part cut off keeps number 20, that of its paragraph,
  // and a declared title that is not in the text makes no cut.
  test('is cut at its declared headings, even within a paragraph', () => {
    const texts = [...prose(20), 'Die Straße ends. The Second Part begins', 'THE THIRD PART'];
    expect(cut(texts, ['Not printed', 'The Second Part', 'The Third Part'])).toMatchObject([
      { title: 'Section 1' },
      { title: 'The Second Part', paragraphs: [{ text: 'The Second Part begins', pn: 20 }] },
      { title: 'The Third Part' },
    ]);
  });

  // "THE GREAT DEBATE" stands three times and is dropped as a running head, which leaves four
  // headings. The reply of B is found only after its paragraph is split at the marker, and the
  // last heading gives both a part and a speech.
  test('is cut at the speeches of a debate, under their propositions', () => {
    const sections = cut([
      'FIRST PROPOSITION.',
      'MR. A’S FIRST SPEECH.',
      'I end. [Time expired.] "MR. B’S REPLY."',
      ...times(3, () => ['THE GREAT DEBATE', ...prose(6)]).flat(),
      'SECOND PROPOSITION—THE SUBJECTS',
      'Words.',
    ]);
    expect(sections.map(({ level, title }) => `${level} ${title}`)).toEqual([
      '1 FIRST PROPOSITION',
      '2 MR. A’S FIRST SPEECH',
      '2 MR. B’S REPLY',
      '1 SECOND PROPOSITION—THE SUBJECTS',
      '2 THE SUBJECTS',
    ]);
  });
});

describe('the contents gate', () => {
  const sectionsOf = (titles: string[]) =>
    titles.map((title, i) => ({ ...tocEntryFrom({ title }, i), paragraphs: [] }));

  // The sign # becomes 0 to 9. Among ten titles more than two bad ones fail: "Page 1#" ends in ten
  // page numbers, "The same" has nine duplicates, and "a#b" makes ten fragments. The forms that
  // pass also end in numbers, but in ones that count something else than pages.
  test.each([
    ['Page 1#', true],
    ['Sermon, p. 1#', true],
    ['The same', true],
    ['a#b', true],
    ['Vol. 1, No. #', false],
    ['January #, 1850', false],
    ['Chapter 1#', false],
    ['Genesis #', false],
    ['Acts II: #-17', false],
    ['His Baptism. Matt. iii. #-17', false],
    ['The Church to A.D. 32#', false],
  ])('ten titles like %j fail: %s', (title, fails) => {
    const sections = sectionsOf(times(10, (i) => title.replace('#', `${i}`)));
    expect(tocQualityGate(sections, { dryRun: true })).toBe(fails);
    tocQualityGate(sections);
    expect(sections).toHaveLength(fails ? 1 : 10);
  });

  test('very many thin sections fail, unless their density is unknown', () => {
    // 211 and 401 have no common factor, so the 401 titles are all different, and their order is
    // not alphabetical. 401 is also the smallest count above `MANY_SECTIONS`.
    const sections = sectionsOf(times(401, (i) => `${(i * 211) % 401} little things`));
    const fails = (options: object) => tocQualityGate(sections, { dryRun: true, ...options });
    expect(fails({ paraTotal: 401 * 50 })).toBe(true);
    expect(fails({ paraTotal: 401 * 60 })).toBe(false);
    expect(fails({ densityUnknown: true })).toBe(false);
  });
});

// "Book Lovers" begins with a word that could name a level, but no number follows it, so it stays
// at 2.
test('flat contents get their levels from their titles', () => {
  const titles = ['Part II', 'Chapter 3', 'Rule iv. Love', 'Book Lovers'];
  const entries = assignTocLevels(titles.map((title, i) => tocEntryFrom({ title }, i)));
  expect(entries.map(({ level }) => level)).toEqual([1, 2, 3, 2]);
});
