/*
 * Runs short strings and small page maps through the text helpers and compares exact results.
 * Inputs that must change stand beside look-alikes that must not, because much of this code
 * decides by pattern alone. In the page maps a paragraph without a key of its own takes the page
 * of the nearest lower key.
 */
import { expect, test } from 'vitest';
import { speechText } from '../paragraphText';
import { replaceFootnoteNumbers } from './footnoteNumbers';
import { boldMarkup, linkScriptureElements, variantMarkup } from './inlineMarkup';
import { CONTENTS_OPENING, FRONT_MATTER_LINES } from './patterns';
import { parsePipeTable } from './pipeTables';
import { leadingPageNumber, pagesAcross, printedPageBefore, printedPageFor } from './printedPages';
import { cleanSectionParagraphs } from './runningHeads';
import { cleanSectionTitle, contentsLabel } from './titles';

test.each([
  ['CONTENTS OF THE FIRST VOLUME', true],
  ['Contents.', true],
  ['Contents Preface ..... 3', true],
  ['Contents of this epistle are plain.', false],
  ['Printing was invented in 1440.', false],
  ['Second edition, May 1890.', true],
  ['A line\nTHIRD PRINTING, REVISED', true],
  ['Editions differ.', false],
])('%j is dropped: %s', (text, isDropped) => {
  expect([CONTENTS_OPENING, ...FRONT_MATTER_LINES].some((rule) => rule.test(text))).toBe(isDropped);
});

// A null means that the text stays as it was. The 186 must not match inside 1864, nor the 3 inside
// a tag or in "John 3:16".
test.each([
  ['word.3 And 3', 3, 'word.^ And 3'],
  ['said. 3 Then', 3, 'said.^ Then'],
  ['see chap. viii. 3 the word3 too', 3, 'see chap. viii. 3 the word^ too'],
  ['—2 Thes. ii. 7, and so2.', 2, '—2 Thes. ii. 7, and so^.'],
  ['burned alive12. And', 12, 'burned alive^. And'],
  ['<a title="x3 y">John 3:16</a>3, and', 3, '<a title="x3 y">John 3:16</a>^, and'],
  ['John 3:16 says', 16, null],
  ['see. 1 Samuel', 1, null],
  ['p. 12 The', 12, null],
  ['the.2nd', 2, null],
  ['in 1864), as', 186, null],
])('in %j the footnote %i gives %j', (html, number, replaced) => {
  expect(replaceFootnoteNumbers(html, [number], () => '^')).toBe(replaced ?? html);
});

test('footnote numbers are replaced in the order of the text, and are not spoken', () => {
  const order: string[] = [];
  // `push` returns the new length, so the callback records the order and gives a replacement at
  // once. The numbers are passed in reverse, so their own order cannot yield the expected one.
  replaceFootnoteNumbers('one1, two2 three', ['2', '1'], (number) => `${order.push(number)}`);
  expect(order).toEqual(['1', '2']);
  expect(speechText({ text: 'He rose.4 Then', noteNums: ['4', null] })).toBe('He rose. Then');
});

// The search for the second half of "congre-" skips the running head and takes "gation" from the
// third text. The head gives page 125, since 1846 counts as a year. The date has both brackets, so
// it is no head.
test('a running head is emptied, and the word broken around it is joined', () => {
  const date = 'Given at Rome. [June 25, 1850.] So it ends. Amen.';
  const texts = ['the congre-', '1846.] The Harbinger. 125', 'gation rose.', date];
  expect(cleanSectionParagraphs(texts.map((text) => ({ text })))).toEqual([
    { text: 'the congregation' },
    { text: '', page: 125 },
    { text: 'rose.' },
    { text: date },
  ]);
});

test('flattened tables are laid out with the text around them', () => {
  const text = 'Top | A | B | |---|---| | 1 | 2 | | 3 | 4 | Between | | | |:---|---:|';
  expect(parsePipeTable(text)).toBe(
    '<p>Top</p><table><thead><tr><th>A</th><th>B</th></tr></thead>' +
      '<tbody><tr><td>1</td><td>2</td></tr><tr><td>3</td><td>4</td></tr></tbody></table>' +
      '<p>Between</p><table><tbody></tbody></table>',
  );
  // A pipe and a run of dashes do not make a table without a separator row.
  expect(parsePipeTable('a | b --- c')).toBeNull();
});

test('a paragraph is on the last page that began at or before it', () => {
  // For 99 the search over the keys 3, 10 and 100 ends just past 10, which gives page 1. Nothing
  // begins at or before 2, hence null.
  const map = { byParagraph: { 3: 'xiv', 10: 1, 100: 2 } };
  expect([2, 3, 99, 500].map((pn) => printedPageFor(map, pn))).toEqual([null, 'xiv', 1, 2]);
  expect(printedPageBefore([{ pn: 10 }, {}], 7, map)).toBe(1);
  // In order: the page of paragraph 10, the heading's own page before that, and `byHeading` before
  // the "xiv" of paragraph 3.
  const headings = [{ hp: 10 }, { hp: 10, page: 2 }, { hp: 3 }].map((heading) =>
    printedPageBefore([heading], 0, { ...map, byHeading: { 3: 'xiii' } }),
  );
  expect(headings).toEqual([1, 2, 'xiii']);
});

test('a paragraph that runs over to another page is on both', () => {
  // Paragraph 9 starts on the page of key 3 and ends on 8: "xiv–8". Paragraph 1 has a last page
  // but no known first one, so it gets no range.
  const map = { byParagraph: { 3: 'xiv', 10: 8, 12: 9 }, lastPages: { 1: 'xiv', 9: 8, 11: 9 } };
  const pages = [1, 3, 9, 10, 11, 12].map((pn) => pagesAcross(map, pn) ?? '');
  expect(pages).toEqual(['', '', 'xiv–8', '', '8–9', '']);
});

test('a leading number is a page, but not that of a Bible book or a stanza', () => {
  const texts = ['12 The end', '2 Kings tells', '2 He wept,\nThat we\nMight weep'];
  expect(texts.map((text) => leadingPageNumber(text))).toEqual([12, null, null]);
});

test('inline markup leaves tags and character references whole', () => {
  const link = 'a | <span style="color:red">John 3</span> | b';
  expect(variantMarkup(link)).toBe(link);
  expect(variantMarkup('|love: charity|')).toMatch(/^love <span[^>]*>\[or: charity]<\/span>$/);
  expect(boldMarkup('**Note** C**, D**')).toBe('<strong>Note</strong> C**, D**');

  const escaped =
    '&lt;scripture ref=“<span class="x">John 3:16</span>”&gt;<b>it</b> &amp;lt;&lt;/scripture&gt;';
  expect(linkScriptureElements(escaped)).toBe(
    '<a href="#" class="scripture-link" data-scripture-ref="John 3:16">it &amp;lt;</a>',
  );
});

// "Chapter 12" would become empty, so the whole title is kept. A list or range of numbers is not
// cut, as only its first number would go.
test.each([
  ['Chapter IV. — The Church', 'The Church'],
  ['Chapter 12', 'Chapter 12'],
  ['Book Divisions', 'Book Divisions'],
  ['Sermon II., III. On Nature', 'Sermon II., III. On Nature'],
  ['Chapter XXXIX.-XLV', 'Chapter XXXIX.-XLV'],
  ['', 'Untitled'],
])('the contents show %j as %j', (title, label) => {
  expect(contentsLabel(title)).toBe(label);
});

test('a cited title has neither its number nor its full stop', () => {
  expect(cleanSectionTitle(' XI. The Church ..')).toBe('The Church');
});
