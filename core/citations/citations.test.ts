/*
 * Takes invented books through the whole path of a citation: a plain record becomes a model, and
 * the model becomes a note, a list entry, a copied text or a record for a reference manager. Most
 * cases change a few fields of one base record, so a row shows only what matters to it. Expected
 * values are mostly complete strings, which makes punctuation and order part of what is checked.
 * The splitting and inverting of names is also tested alone, since the entries build on it.
 */
import { expect, test } from 'vitest';
import { type CitationKind, formatInStyle } from './copyStyles';
import { formatBibliographyEntry, formatNoteCitation } from './formats';
import { formatApaEntry, formatMlaEntry } from './mlaAndApa';
import { bookCitation, editionOf, webCitation } from './model';
import { invertName, splitAuthors } from './names';
import { citationToBibTeX, citationToRis } from './records';
import type { CitedBook } from './types';

/**
 * The expected strings below repeat these values, so a change here must be carried through to
 * them.
 */
const BOOK = {
  title: 'The Way',
  author: 'John Smith',
  year: 1890,
  place: 'Troy',
  publisher: 'Ives',
};
/**
 * The volume stands both in the title and in its own field. The expected citations show the title
 * cut down to "The Lamp" and the volume once.
 */
const JOURNAL = {
  ...BOOK,
  title: 'The Lamp, Vol. 12 (1890)',
  volume: 12,
  categories: ['Periodicals'],
};
/**
 * With this note the cited printing is that of 1895, and the `year` of the record becomes the
 * original date: "1895; orig. 1890".
 */
const LATER = { editionNote: 'Text of the second edition, Troy: Ives, 1895' };
/**
 * Changes win over the base record, so an empty string takes a value away. `position` adds the
 * section, chapter or page; without it the whole book is cited.
 */
const cite = (changes: CitedBook, position = {}) =>
  bookCitation({ book: { ...BOOK, ...changes }, ...position });

// A comma can invert one name, part two names or precede "Jr.", and each reading has a row.
// "Various" names nobody and is dropped, while a role such as "editor" moves the name to the
// second list.
test.each([
  ['Smith, J.B.', ['J. B. Smith'], []],
  ['John Smith, Mary Jones', ['John Smith', 'Mary Jones'], []],
  ['John Smith, Jr. & Mary Sandford; Various', ['John Smith, Jr.', 'Mary Sandford'], []],
  ['A. Ames, B. Bell, and C. Cole', ['A. Ames', 'B. Bell', 'C. Cole'], []],
  ['Mary Jones (General Editors)', [], ['Mary Jones']],
  ['Mary Jones, editor', [], ['Mary Jones']],
])('the names in "%s"', (author, authors, editors) => {
  expect(splitAuthors({ author })).toEqual({ authors, editors });
});

// A heading that gives only an issue number or a date names no piece, so the result is null. Words
// beyond the date make it a title.
test.each([
  ['Vol. XII, No. 3', null],
  ['May 3, 1890', null],
  ['May, 1890', null],
  ['May 1890 in Troy', 'May 1890 in Troy'],
])('of a periodical, "%s" is the piece %s', (title, piece) => {
  expect(cite(JOURNAL, { section: { title } }).section).toBe(piece);
});

// Bodies, single names, bare initials and a byname such as "Martyr" must come back unchanged.
test('a name is inverted only where it has a surname', () => {
  const whole = ['Church of God', 'Plato', 'United Bible Societies', 'Justin Martyr', 'T. P.'];
  expect(whole.map(invertName)).toEqual(whole);
});

// A capital "De" belongs to the surname in "De Courcy", but not in the middle of "T. De Witt
// Talmage". Small particles go behind the given name, and "Van" at the very start is itself a
// given name.
test.each([
  ['John Smith Jr.', 'Smith, John, Jr.'],
  ['Richard De Courcy', 'De Courcy, Richard'],
  ['T. De Witt Talmage', 'Talmage, T. De Witt'],
  ['Martin van der Berg', 'Berg, Martin van der'],
  ['Jean de La Fontaine', 'La Fontaine, Jean de'],
  ['Agrippa d’Aubigné', 'Aubigné, Agrippa d’'],
  ['J. H. Merle d’Aubigné', 'Merle d’Aubigné, J. H.'],
  ['Van Morris', 'Morris, Van'],
])('%s is listed as %s', (name, listed) => {
  expect(invertName(name)).toBe(listed);
});

// Each row holds a model, its note and its entry. The first sets `edition` on the finished model,
// as its book has no edition note; its page 45 appears in the note alone. An empty place gives
// "n.p." and a year of 0 gives "n.d.". "The Author" as publisher is replaced by the author's name,
// and "Full Text (2 of 3)" is not cited as a piece. A section's author who differs from the book's
// comes first, and the book's then follows as "by John Smith".
test.each([
  [
    { ...cite({ volume: 2 }, { chapter: 'IV. Grace.', page: 45 }), edition: '2nd ed.' },
    'John Smith, “Grace,” in <i>The Way</i>, 2nd ed., vol. 2 (Troy: Ives, 1890), 45.',
    'Smith, John. “Grace.” In <i>The Way</i>. 2nd ed. Vol. 2. Troy: Ives, 1890.',
  ],
  [
    cite({ author: '', editors: 'A. Ames & B. Bell', title: 'Why <b>?', place: '', year: 0 }),
    'A. Ames and B. Bell, eds., <i>Why &lt;b&gt;?</i> (n.p.: Ives, n.d.).',
    'Ames, A., and B. Bell, eds. <i>Why &lt;b&gt;?</i> n.p.: Ives, n.d.',
  ],
  [
    cite({ ...LATER, publisher: 'The Author' }, { section: { title: 'Full Text (2 of 3)' } }),
    'John Smith, <i>The Way</i> (Troy: John Smith, 1895; orig. 1890).',
    'Smith, John. <i>The Way</i>. Troy: John Smith, 1895; orig. 1890.',
  ],
  [
    cite(JOURNAL, {
      section: { title: 'Vol. XII, No. 3, 1890-03-05', author: 'Ann Lee' },
      chapter: 'Oil',
      page: 45,
    }),
    'Ann Lee, “Oil,” <i>The Lamp</i> 12, no. 3 (March 5, 1890): 45.',
    'Lee, Ann. “Oil.” <i>The Lamp</i> 12, no. 3 (March 5, 1890).',
  ],
  [
    cite(
      { ...JOURNAL, volume: 1, title: 'The Lamp, Vol. 1, No. 2 (May 1880)' },
      { section: { title: 'Oil' } },
    ),
    '“Oil,” <i>The Lamp</i> 1, no. 2 (May 1880).',
    '“Oil.” <i>The Lamp</i> 1, no. 2 (May 1880).',
  ],
  [
    cite({ translators: 'Ann Lee' }, { section: { title: 'Preface', author: 'Ann Lee' } }),
    'Ann Lee, “Preface,” in <i>The Way</i>, by John Smith, trans. Ann Lee (Troy: Ives, 1890).',
    'Lee, Ann. “Preface.” In <i>The Way</i>. By John Smith. Translated by Ann Lee. Troy: Ives, 1890.',
  ],
  [
    cite({}, { section: { title: 'Front Matter', author: 'Ann Lee' } }),
    'Ann Lee, “Front Matter,” in <i>The Way</i>, by John Smith (Troy: Ives, 1890).',
    'Lee, Ann. “Front Matter.” In <i>The Way</i>. By John Smith. Troy: Ives, 1890.',
  ],
  [
    cite({ author: 'Mary Jones (editor)' }, { section: { title: 'Oil' } }),
    '“Oil,” in <i>The Way</i>, ed. Mary Jones (Troy: Ives, 1890).',
    '“Oil.” In <i>The Way</i>. Edited by Mary Jones. Troy: Ives, 1890.',
  ],
  [
    webCitation(
      { authors: ['By John Smith Jr.', 'admin'], title: 'Oil', url: 'https://www.example.org/a' },
      new Date(2024, 5, 1),
    ),
    'John Smith Jr., “Oil,” example.org, accessed June 1, 2024, https://www.example.org/a.',
    'Smith, John, Jr. “Oil.” example.org. Accessed June 1, 2024. https://www.example.org/a.',
  ],
])('footnote and entry %#', (model, note, entry) => {
  // The italics and the escaped "&lt;b&gt;" of a title show only in the `html` form.
  expect(formatNoteCitation(model).html).toBe(note);
  expect(formatBibliographyEntry(model).html).toBe(entry);
});

// Three authors become "et al." in MLA but are all listed in APA. One person as both author and
// editor is named once, as editor. An undated printing gives "n.d." for the edition and keeps 1890
// as the original year. The author of a periodical is listed as its editor.
test.each<[CitedBook, string, string]>([
  [
    { author: 'John Smith and Mary Jones', ...LATER },
    'Smith, John, and Mary Jones. The Way. Ives, 1895. Originally published 1890.',
    'Smith, J., & Jones, M. (1895). The Way. Ives. (Original work published 1890)',
  ],
  [
    { author: 'Al Ames Jr., B. Bell, C. Cole', year: 1200, volume: 3, publisher: '' },
    'Ames, Al, Jr., et al. The Way. Vol. 3, ca. 1200.',
    'Ames, A., Jr., Bell, B., & Cole, C. (ca. 1200). The Way (Vol. 3).',
  ],
  [
    { author: 'Mary Jones (editor)' },
    'Jones, Mary, editor. The Way. Ives, 1890.',
    'Jones, M. (Ed.). (1890). The Way. Ives.',
  ],
  [
    { editors: 'Mary von Harn' },
    'Smith, John. The Way. Edited by Mary von Harn, Ives, 1890.',
    'Smith, J. (1890). The Way (M. von Harn, Ed.). Ives.',
  ],
  [
    { editors: 'John Smith' },
    'Smith, John, editor. The Way. Ives, 1890.',
    'Smith, J. (Ed.). (1890). The Way. Ives.',
  ],
  [
    { editionNote: 'Text of an undated printing (Troy: Ives).' },
    'Smith, John. The Way. Ives, n.d. Originally published 1890.',
    'Smith, J. (n.d.). The Way. Ives. (Original work published 1890)',
  ],
  [
    { ...JOURNAL, title: 'The Lamp, Vol. 12, No. 2 (May 1890)' },
    'Smith, John, editor. The Lamp. Vol. 12, no. 2, Ives, May 1890.',
    'Smith, J. (Ed.). (1890, May). The Lamp (Vol. 12, No. 2). Ives.',
  ],
])('MLA and APA entries of %j', (book, mla, apa) => {
  expect([formatMlaEntry(cite(book)).text, formatApaEntry(cite(book)).text]).toEqual([mla, apa]);
});

// "Second" in the note becomes "2nd ed."; a note without such a word gives null, not a guess.
test('the edition is read from the note', () => {
  expect([LATER, { editionNote: 'Text of a printing' }].map(editionOf)).toEqual(['2nd ed.', null]);
});

// Pages come as typed: "12–14" gets a hyphen in APA, and "pp. 12" loses its label in MLA. A style
// name that is not known still gives a full citation, as the last row shows.
test.each<[string, CitationKind, string, string]>([
  ['apa', 'inText', '12–14', '(Smith, 1890, pp. 12-14)'],
  ['apa', 'bibliography', '', 'Smith, J., & Jones, M. (1890). The Way. Troy: Ives.'],
  ['mla', 'inText', 'pp. 12', '(Smith 12)'],
  ['mla', 'footnote', '', 'Smith, John, and Mary Jones. The Way. Ives, 1890.'],
  ['chicago-ad', 'footnote', '12', '(Smith 1890, 12)'],
  ['chicago-ad', 'bibliography', '', 'Smith, John, and Mary Jones. 1890. The Way. Troy: Ives.'],
  ['turabian', 'inText', '12', 'Smith, The Way, 12.'],
  ['sbl', 'footnote', '7', 'John Smith and Mary Jones, "Oil," in The Way (Troy: Ives, 1890), 7.'],
  ['other', 'footnote', '7', 'John Smith and Mary Jones, The Way (Troy: Ives, 1890), "Oil", p. 7.'],
])('copied in %s as %s', (style, kind, page, expected) => {
  // The section has no author of its own, so it counts as the book authors' work. That is why the
  // list entries above name the book and leave out "Oil".
  const model = cite({ author: 'John Smith & Mary Jones' }, { section: { title: 'Oil' }, page });
  expect(formatInStyle(model, style, kind)).toBe(expected);
});

// Here the piece itself is listed, unlike a chapter by the book's own author. Without a signature
// its title moves to the front, and in the author-date styles the year follows it.
test.each([
  ['mla', 'Lee, Ann. "Oil." The Way. Ives, 1890.', '"Oil." The Way. Ives, 1890.'],
  [
    'chicago-ad',
    'Lee, Ann. 1890. "Oil." The Way. Troy: Ives.',
    '"Oil." 1890. The Way. Troy: Ives.',
  ],
  ['apa', 'Lee, A. (1890). Oil. The Way. Troy: Ives.', 'Oil. (1890). The Way. Troy: Ives.'],
])('a piece by another author, and an unsigned one, in %s', (style, signed, unsigned) => {
  // An empty author says that the piece is unsigned. Leaving the field out would let the book's
  // author stand for it.
  const entries = ['Ann Lee', ''].map((author) =>
    formatInStyle(cite({}, { section: { title: 'Oil', author } }), style, 'bibliography'),
  );
  expect(entries).toEqual([signed, unsigned]);
});

// Chicago author-date has no comma between title and year, so its closing mark follows the title
// directly.
test('a comma after an unsigned piece stands inside its marks', () => {
  const piece = cite({}, { section: { title: 'Oil', author: '' }, page: 7 });
  const inText = (style: string) => formatInStyle(piece, style, 'inText');
  expect(['sbl', 'apa', 'chicago-ad'].map(inText)).toEqual([
    '("Oil," 1890, p. 7)',
    '("Oil," 1890, p. 7)',
    '("Oil" 1890, 7)',
  ]);
});

// The outer marks are double, so inner ones turn single. The full stop of the title gives way to
// the comma of the note, which stands inside both closing marks.
test('a quotation in a title has single marks', () => {
  const note = (title: string) => formatNoteCitation(cite({}, { section: { title } })).text;
  expect(note('“Fill the Lamps.”')).toContain('“‘Fill the Lamps,’” in');
  expect(note('The “Oil” of Troy')).toContain('“The ‘Oil’ of Troy,” in');
});

// The title is wholly a quotation, so single and double marks meet at its end. The full stop stays
// inside both in the list entry and is gone in the text reference.
test('the quotation that an unsigned article is named by closes once', () => {
  const article = cite({ ...JOURNAL, author: '' }, { section: { title: '“Fill the Lamps.”' } });
  const inStyle = (style: string, kind: CitationKind) => formatInStyle(article, style, kind);
  expect(inStyle('mla', 'bibliography')).toMatch(/^"'Fill the Lamps\.'" The Lamp/);
  expect(inStyle('mla', 'inText')).toBe(`("'Fill the Lamps'")`);
});

// Taken for a given name, "Mr." would be shortened to "M.".
test('a man of whom only the surname is known gets no initial', () => {
  const sermon = cite({}, { section: { title: 'Oil', author: 'Mr. Patton' } });
  expect(formatInStyle(sermon, 'apa', 'bibliography')).toMatch(/^Patton, Mr\. \(1890\)/);
});

// These headings name parts of the book's own apparatus, or a stretch of a dictionary as in the
// Greek row. The first line of the RIS record shows the decision, as a piece would have another
// type than BOOK.
test.each([
  'Front Matter',
  'Title Page',
  'Contents',
  'Contents of Vol. I',
  'The Contents of the Second Volume',
  'List of Engravings',
  'Index of Subjects',
  'Index B. Alphabetical Index to Modern Authors',
  'Λ: λύχνος – λύω',
])('"%s" is no piece: the book is cited', (title) => {
  expect(citationToRis(cite({}, { section: { title } }))).toMatch(/^TY {2}- BOOK/);
});

test('records for reference managers', () => {
  const section = { title: 'No. 3, May 1890', author: 'Ann Lee' };
  const article = cite({ ...JOURNAL, author: '' }, { section, chapter: 'Oil', page: 4 });
  // The values are cut away, which leaves the order of the tags. `TY` must open an RIS record and
  // `ER` must close it.
  expect(citationToRis(article).replace(/ {2}- .*\r\n/g, ' ')).toBe(
    'TY AU TI T2 PY DA VL IS SP PB CY ER ',
  );
  expect(citationToRis(cite(LATER))).toMatch(
    /PY {2}- 1895\r\n.*\r\n.*\r\nN1 {2}- First published 1890/,
  );
  // A year such as 426 lies long before printing, so the note says "Written ca." where 1890 gave
  // "First published".
  const translated = cite({ ...LATER, year: 426, translators: 'Ann Lee' });
  expect(citationToRis(translated)).toContain('N1  - Written ca. 426');
  // With only an editor named, the book's year is not given as the time of writing.
  const collected = cite({ ...LATER, year: 180, author: 'Ann Lee (editor)' });
  expect(citationToRis(collected)).not.toContain('Written');
  const ofSeveral = { ...LATER, year: 320, author: 'Ann Lee (editor)' };
  // A work's own year, 380, goes before the 320 of the volume and is stated even though the volume
  // has an editor.
  const rules = cite(ofSeveral, { section: { title: 'Rules', year: 380 } });
  expect(citationToRis(rules)).toContain('N1  - Written ca. 380');
  // Null means that the work's year is unknown, and the 320 of the volume must not fill the gap.
  const undated = cite({ ...LATER, year: 320 }, { section: { title: 'Prayers', year: null } });
  expect(citationToRis(undated)).not.toContain('Written');
  const book = cite({ author: 'Ann Écrivain', title: 'The {Way}\nof Life', place: '' });
  // The key joins surname, year and the first title word after "The", with the accent removed:
  // "ecrivain1890way". Braces and the line break leave the title, and an empty place leaves no
  // line of its own.
  expect(citationToBibTeX(book)).toBe(
    '@book{ecrivain1890way,\n  author = {Ann Écrivain},\n  title = {The Way of Life},\n' +
      '  publisher = {Ives},\n  year = {1890}\n}\n',
  );
});

// A bare "&" is special to TeX and needs a backslash. BibTeX reads a name with two commas as
// surname, suffix, given names, so "Jr." goes in the middle.
test('a BibTeX record has no sign at which TeX stops, and a suffix in its place', () => {
  const book = cite({ author: 'Joseph Cullen Ayer, Jr.', publisher: 'Funk & Wagnalls' });
  const record = citationToBibTeX(book);
  expect(record).toContain('author = {Ayer, Jr., Joseph Cullen}');
  expect(record).toContain('publisher = {Funk \\& Wagnalls}');
});
