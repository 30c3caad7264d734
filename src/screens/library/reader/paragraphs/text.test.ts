// @vitest-environment jsdom
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { createTermFinder, markSearchHits } from '@core/books/searchPatterns';
import { searchTextOf } from '@core/books/searchText';
import type { ReaderParagraph } from '@core/books/types';
import { oneLine } from '@core/text/oneLine';
import { expect, test } from 'vitest';
import { paraSheetItem } from '@/store/study/sheetParagraphs';
import { searchMarks } from '../position/elements';
import { searchableTexts } from '../search/searchBook';
import { sectionsOf } from '../testBooks';
import { finishBlocks, linkReferences, referenceLinker } from './blockHtml';
import { bookDiscussedAt, booksDiscussed } from './booksDiscussed';
import { classifyParagraph } from './classifyParagraph';
import { cleanParagraph, runningLineTest } from './cleanParagraph';
import { collectFootnotes } from './footnotes';
import { type LayoutOptions, layOutSection } from './layOutSection';
import { repairText } from './repairText';

/**
 * Takes paragraphs through the stages of useSectionBlocks, without persons or the book discussed,
 * and parses each block's finished HTML into a detached div. A bare string stands for a paragraph
 * that has text and nothing else. Each result carries the fields of its block, such as index and
 * form, beside what can be read from the element.
 */
function draw(given: (string | ReaderParagraph)[], term = '', options: LayoutOptions = {}) {
  const classed = given.map((it, i) =>
    classifyParagraph(typeof it === 'string' ? { text: it } : it, i),
  );
  const toHtml = referenceLinker(null);
  const linked = layOutSection(classed, options).map((block) => linkReferences(block, toHtml));
  return finishBlocks(linked, collectFootnotes(classed, toHtml)).map((drawn) => {
    // The search marks are put into the HTML string before it is parsed, so a mark that tore a tag
    // or an entity would show as stray text or a missing element.
    const element = Object.assign(document.createElement('div'), {
      innerHTML: markSearchHits(drawn.html, term),
    });
    const all = (selector: string) => [...element.querySelectorAll(selector)];
    const texts = (selector: string) => all(selector).map(({ textContent }) => textContent);
    return { ...drawn, ...drawn.block, element, shown: element.textContent, all, texts };
  });
}

// The rows pin the order of the rules as well as their effect. In 'don't' the inner apostrophe
// goes first, then the quote after the space opens, and what is left closes. Others show where a
// rule must hold back: 5==y has a digit before the signs, *first* has no character before its
// star, and neither canto nor been is the whole word that its rule asks for.
test.each([
  [`He said 'don't' and "go"`, 'He said ‘don’t’ and “go”'],
  ['<em>"Go,"</em> <em>Paul</em>\'s', '<em>“Go,”</em> <em>Paul</em>’s'],
  ['<scripture ref="John 3:16">it</scripture>', '<scripture ref="John 3:16">it</scripture>'],
  ['x==y, 5==y', 'x = y, 5==y'],
  ['exam- ple', 'exam ple'],
  ['*first* word', '*first* word'],
  ['an *emphasis* here', 'an emphasis here'],
  ['a **bold** word', 'a **bold** word'],
  ['\\dagger anto the canto, to been', '† unto the canto, to been'],
])('%s is repaired', (text, repaired) => {
  expect(repairText(text)).toBe(repaired);
});

test('a proofread text keeps its spelling', () => {
  // Only the quote rules run here. With the others, "behoved" would gain an o and "two- or" would
  // lose its hyphen.
  expect(repairText('it "behoved" two- or threefold', true)).toBe('it “behoved” two- or threefold');
});

// Null is expected where the whole paragraph goes: a contents entry with its dots, a notice to
// click, or a running line with or without its page number. A real sentence that merely begins
// with "Contents" must stay.
test.each([
  ['««PAGE:12»» It was so. 13', 'It was so.'],
  ['Grace (footnote:3) abounds', 'Grace abounds'],
  ['Contents of this epistle are plain.', 'Contents of this epistle are plain.'],
  ['The Fall of Man ........ 12', null],
  ['(Click here for Table of Contents)', null],
  ['The Gospel Plan 45', null],
  ['our weekly visitor', null],
  ['THE CHURCH 12', null],
])('%s is cleaned', (text, cleaned) => {
  // Two rows depend on this set-up: "our weekly visitor" matches the title that four sections
  // share, though its case differs, and "The Gospel Plan 45" matches the book title given to
  // runningLineTest below.
  const sections = sectionsOf(['One', ...Array(4).fill('Our Weekly Visitor')]);
  expect(cleanParagraph(text, runningLineTest('The Gospel Plan', sections))).toBe(cleaned);
});

test('a sentence goes on past a footnote, but only into one paragraph and never from a heading', () => {
  // Paragraph 0 breaks off, 1 is a note, and 2 completes the phrase. Since 2 breaks off as well,
  // "was." would follow if joining could chain. The heading has no full stop either, yet must not
  // draw in "and so."
  const blocks = draw([
    'In the church of',
    '* A note.',
    'which he',
    'was.',
    'THE CHURCH',
    'and so.',
  ]);
  // Index 1 has no entry because a note makes no block of its own, and index 2 appears only as the
  // paragraph joined to block 0.
  expect(blocks.map(({ index, joined, form }) => [index, joined?.index, form])).toEqual([
    [0, 2, 'prose'],
    [3, undefined, 'prose'],
    [4, undefined, 'caps'],
    [5, undefined, 'prose'],
  ]);
  expect(blocks[0]?.shown).toBe('In the church of which he');
});

test('a page is marked where it begins, unless the head shows it', () => {
  const paragraphs = [0, 1, 2, 3].map((pn) => ({ pn, text: 'A sentence.' }));
  // Page 45 begins at paragraph 0, but it is also firstPage, so only page 46 at paragraph 2 gets a
  // mark.
  const blocks = draw(paragraphs, '', {
    firstPage: 45,
    pageMap: { byParagraph: { 0: 45, 2: 46 } },
  });
  // The number comes from the page map and not from the paragraphs' own pn, which run from 0 to 3
  // here.
  const begins = { number: 46, isPrinted: true };
  expect(blocks.map(({ page }) => page)).toEqual([undefined, undefined, begins, undefined]);
});

test('prices stay, formulas go, and no step tears the markup of another', () => {
  const prices = 'Sold at $1.50 a year, or two for $2.00.';
  // The third text mixes what each step might damage: pipes that make no table, a bare ampersand,
  // real tags and a stray <b> that must show as text. The term "amp" is also part of the entity
  // for an ampersand, where a mark would break it.
  const blocks = draw(
    [
      prices,
      'So $x^2$ it is.',
      'A | see John 3:16 | camp & <em>field</em>, <greek lang="grc">λόγος</greek> <b>.',
    ],
    'amp',
  );
  // The prices are the hard case, since the text between their two dollar signs could pass for a
  // formula.
  const shown = [prices, 'So it is.', 'A | see John 3:16 | camp & field, λόγος <b>.'];
  expect(blocks.map((block) => block.shown)).toEqual(shown);
  // The matches come in document order. The single "amp" is the one within "camp", which proves
  // that the escaped ampersand was left alone.
  expect(blocks[2]?.texts('.scripture-link, mark, em, [lang=grc]')).toEqual([
    'John 3:16',
    'amp',
    'field',
    'λόγος',
  ]);
});

test('symbols find the footnotes of their own page, in order', () => {
  // The third paragraph holds two notes, and "THE PLAN xii" is a running line that ends the page.
  // The first star takes "First.", the second "Second.", and the third finds none left. The dagger
  // stands on the next page, so "Unused." is not for it.
  const blocks = draw([
    'One* word.',
    'Two* words.',
    '* First. † Unused.',
    '* Second.',
    'Three* words.',
    'THE PLAN xii',
    'Four† words.',
  ]);
  // The shown text includes the marker's number and the note itself, hence "One1* First. word."
  // Symbols without a note stay as printed.
  expect(blocks.map(({ shown }) => shown)).toEqual([
    'One1* First. word.',
    'Two2* Second. words.',
    'Three* words.',
    'Four† words.',
  ]);
});

test('a printed number becomes a marker, also in a poem; a note without a place is listed', () => {
  // In the first paragraph the 3 after "letter" gives note 3 its place, while no 9 is printed, so
  // "Lost." ends in looseNotes. In the second, the 4 stands after a comma at a line's end.
  const [prose, poem] = draw([
    { text: 'The letter3 says so.', notes: ['See * John 3:16.', 'Lost.'], noteNums: ['3', '9'] },
    { text: 'One line,\nAnother line,4\nA third.', notes: ['Watts.'], noteNums: ['4'] },
  ]);
  // References within a note are linked too, because collectFootnotes is given the same linker as
  // the text.
  expect(prose?.texts('[data-fn-num="3"] .scripture-link')).toEqual(['John 3:16']);
  expect([prose?.all('.fn-marker').length, prose?.looseNotes]).toEqual([1, ['Lost.']]);
  expect([poem?.form, poem?.texts('.fn-popup')]).toEqual(['poetry', ['Watts.']]);
});

// "Galatians 4:4" is found once in the text, written as "Gal. iv. 4", and once in note 2. "the
// fulness came" runs across a tag and a note number, and "fulness2" finds nothing because that
// number is no part of the words.
test.each([
  ['Galatians 4:4', 2],
  ['the fulness came', 1],
  ['Ambrose', 1],
  ['fulness2', 0],
])(
  'the search counts %s as often as the page marks it, in the text and at its notes',
  (term, count) => {
    const paragraph = {
      text: 'When the <em>fulness</em>2 came (<em>Gal.</em> iv. 4), he was sent.1',
      notes: [
        'Ambrose, <em>De Fide</em>.',
        'See <scripture ref="Galatians 4:4"><em>Gal.</em> iv. 4</scripture>.',
      ],
      noteNums: ['1', '2'],
    };
    // The search side works on plain strings and the page side on drawn elements. Their counts
    // must agree, or stepping through the hits would lose its place.
    const found = searchableTexts(paragraph).flatMap(createTermFinder(term));
    const marks = draw([paragraph], term).flatMap(({ element }) => searchMarks(element));
    expect([found.length, marks.length]).toEqual([count, count]);
    const isNote = (mark: HTMLElement) => mark.matches('.fn-marker');
    // A hit inside a note is marked at the note's number. So "Galatians 4:4" has one such mark out
    // of two, "Ambrose" has one out of one, and the phrase that stands in the text has none.
    expect(marks.filter(isNote)).toHaveLength(term === 'the fulness came' ? 0 : Math.min(count, 1));
  },
);

test.each([
  '(<scripture ref="Genesis 6:5">Gen. vi. 5</scripture>) they <em>believed</em>, lie',
  'at the <em>bottom</em>.1<note n="1">Of 2 <em>pits</em>.</note> This &amp; that, viii. 1 the other',
  'One <greek lang="grc">λόγος</greek>2<note n="2">See it.</note>,\nand another,\nAnd a third',
])('%j reads the same on the page, on a sheet and in an excerpt', (xml) => {
  const [section] = parseSectionsSync(
    `<section title="A" proofread="true"><p>${xml}</p></section>`,
  );
  const paragraph = section?.paragraphs[0] ?? { text: '' };
  const [block] = draw([paragraph]);
  // The numbers of the notes are drawn on the page only, so they are taken out before the three
  // readings are compared.
  for (const number of block?.all('.fn-marker') ?? []) number.remove();
  const shown = oneLine(block?.element.textContent ?? '');
  // Catches a space left before a comma or bracket, and a note number still clinging to a letter
  // or full stop. "viii. 1" passes, as a space parts its digit from the stop.
  expect(shown).not.toMatch(/ [,)]|[a-z.]\d/);
  expect([paraSheetItem({ bookId: 1, paragraph }).text, searchTextOf(xml)]).toEqual([shown, shown]);
});

// Runs the test twice, with real tags and with escaped ones, which sanitizeTableHtml turns back
// into tags before it cleans them.
test.each([
  (html: string) => html,
  (html: string) => html.replaceAll('<', '&lt;').replaceAll('>', '&gt;'),
])('a table keeps its cells and nothing that runs', (write) => {
  const [table] = draw([
    write(
      '<table><tr><td/onclick="x()" class="a">A<scr<script>ipt>x()</script><img src=x onerror=x()>' +
        '</td><td colspan="2" scope="a>b"><em>[n2]</em></td></tr><tr><td>C</td></tr></table>',
    ),
  ]);
  const attributes = table?.all('*').flatMap((element) => element.getAttributeNames());
  // Of the attributes in the input only colspan is left: class and onclick are not allowed, and
  // the scope holds a ">". The other three are set on the [n2] reference afterwards.
  expect(attributes).toEqual(['colspan', 'data-note-ref', 'tabindex', 'role']);
  expect(table?.all('script, img')).toEqual([]);
  // The first row is 1 + 2 = 3 columns wide and the second has one cell, so two empty cells are
  // added.
  expect(table?.texts('tr + tr td')).toEqual(['C', '', '']);
});

test('a pipe table is made safe too', () => {
  // The rows of this table stand on one line, and the image sits inside a cell, so it passes
  // through the pipe parser before the cleaning.
  const [table] = draw(['| A | B | |---|---| | <img src=x onerror=x()>1 | 2 |']);
  expect([table?.texts('td'), table?.all('img')]).toEqual([['1', '2'], []]);
});

// Many rows turn on names that are both a person's or a doctrine's and a book's. James Brown, Mr.
// John Dickson and "Immediate Revelation" must give null, and "Mark, John" must not lend its name
// to the article on Isaac.
test.each([
  ['Notes on the New Testament', ['Preface', 'John 7', 'Acts 9 to 12'], 'Acts'],
  ['An Exposition', ['James 1', '2 Peter 1 to 3'], '2 Peter'],
  [
    'Notes on the New Testament: Revelation',
    ['The Revelation of St. John', 'XVIII.'],
    'Revelation',
  ],
  ['The Epistle to the Romans', ['Chapter IX. The Way of Acceptance'], 'Romans'],
  ['An Encyclopaedia', ['Mark, John', 'Leviticus (article)'], 'Leviticus'],
  ['An Encyclopaedia', ['Mark, John', 'Isaac'], null],
  ['The Life of James Brown', ['Luke 2', 'Remarks'], null],
  ['Scots Worthies', ['The Life of Mr. John Dickson'], null],
  ['An Apology', ['Of Immediate Revelation'], null],
  ['Notes on the Book of Genesis', ['Chapter XII'], 'Genesis'],
])('in "%s", the last of %j treats %s', (work, titles, book) => {
  const sections = titles.map((title) => ({ title, paragraphs: [] }));
  expect(bookDiscussedAt(sections, sections.length - 1, work)).toBe(book);
});

test('a heading within a section says which book is treated below it', () => {
  const headings = ['III. Amos', 'I. Epistle to the Romans', 'Job’s friends', 'Acts 2:1'];
  const paragraphs = headings.flatMap((text) => [
    { type: 'h2' as const, text },
    { text: 'See 3:1.' },
  ]);
  // Luke is the book of the section as a whole, used until a heading names another.
  const books = booksDiscussed([{ text: 'See 3:1.' }, ...paragraphs], 'Luke');
  // Even positions hold the text paragraphs, odd ones the headings. After Romans the book falls
  // back to Luke, as neither "Job’s friends" nor the single verse "Acts 2:1" announces a book, and
  // Romans does not carry on past them.
  expect(books.filter((_, at) => at % 2 === 0)).toEqual(['Luke', 'Amos', 'Romans', 'Luke', 'Luke']);
});
