// @vitest-environment jsdom
// What is proven here of unsafe HTML hangs on a parser that reads it as browsers do.

import { expect, test } from 'vitest';
import { type BlockKind, WRITING_BLOCK_KINDS } from './choices';
import { headingSizes, newWritingBlock, newWritingDoc, type WritingBlock } from './document';
import {
  chartPrintHtml,
  exportFileName,
  writingDocExportHtml,
  writingDocMarkdown,
  writingDocText,
} from './exports';
import { writingDocHtml, writingDocPdfName } from './printPage';

/**
 * The title and blocks replace those of a new document, so its two starting blocks are gone and
 * only its font and size stay. Without blocks given, the document has none.
 */
const docOf = (title: string, ...blocks: WritingBlock[]) => ({ ...newWritingDoc(), title, blocks });
const text = (html: string) => newWritingBlock('paragraph', html);
/**
 * A parsed document has its scripts disabled, so a page can be searched for unsafe elements
 * without running them.
 */
const pageOf = (html: string) => new DOMParser().parseFromString(html, 'text/html');

test('plain text and Markdown hold the title, then block by block', () => {
  // Four line feeds part the title from the first block, two part one block from the next.
  expect(writingDocText(docOf('T', text('a'), text('b')))).toBe('T\n\n\n\na\n\nb');
  const points = text('Why:<ol type="I"><li>a<ul><li>b</li></ul></li><li>c</li></ol>');
  expect(writingDocText(docOf('T', points))).toBe('T\n\n\n\nWhy:\nI. a\n   - b\nII. c');
  // Where the text before a struck word ends in a space, the text after it loses its leading one:
  // "had " and " sons" give "had sons". The space before the full stop stays, because only what
  // follows is trimmed.
  const struck = text(
    'He had <s>seven</s> sons, <s>all</s> two <span style="text-decoration: line-through">or</span>.',
  );
  expect(writingDocText(docOf('T', struck))).toBe('T\n\n\n\nHe had sons, two .');
  const claim = newWritingBlock('claim', '<b>Paul</b> &amp; Barnabas');
  const verse = newWritingBlock('quote', 'one<br>two');
  const list = text('First:<ul><li>a</li><li>b</li></ul>');
  // Splitting at blank lines gives exactly three parts, so an empty title leaves no heading line.
  // Inside a block, lines end in two spaces, the hard break of Markdown.
  expect(writingDocMarkdown(docOf('', claim, verse, list)).split('\n\n')).toEqual([
    '**Claim:** **Paul** & Barnabas',
    '> one  \n> two',
    'First:  \n- a  \n- b',
  ]);
});

// A closing mark after a space doesn't count in Markdown, so the space in "bold " must land
// outside the marks. Signs are escaped only where they could be read as syntax: the less-than sign
// before "draft" is, the one between 2 and 3 is not.
test.each([
  [
    'a <b>bold </b>word, <i>one</i> and <b><i>both</i></b>',
    'a **bold** word, *one* and ***both***',
  ],
  ['<s>no <b>more</b></s> sin', '~~no~~ ~~**more**~~ sin'],
  ['<b style="font-weight: normal">no</b> <span style="font-weight: 700">yes</span>', 'no **yes**'],
  [
    '&lt;draft&gt; 2 &lt; 3, *stars* and snake_case &amp;amp;',
    '\\<draft> 2 < 3, \\*stars\\* and snake\\_case \\&amp;',
  ],
  ['# 1<br>&gt; 2<br><br>---', '\\# 1  \n\\> 2  \n\\---'],
  [
    '<a href="https://a.org/b_(c)"><b>Here</b></a>, <a href="#">not here</a>',
    '[**Here**](<https://a.org/b_(c)>), not here',
  ],
  ['<ol start="3"><li>a</li></ol>', '3. a'],
  [
    '<table><tbody><tr><th>a</th><th>b</th></tr><tr><td><i>c</i></td><td>|</td></tr></tbody></table>',
    '| a | b |  \n| --- | --- |  \n| *c* | \\| |',
  ],
  ['<ol><li>a<ul><li>b</li></ul></li><li>c</li></ol>after', '1. a  \n   - b  \n2. c  \n\nafter'],
  [
    '<div>Look:</div><img src="data:image/png;base64,AA==">',
    'Look:  \n![](data:image/png;base64,AA==)',
  ],
])('%s is kept in Markdown', (html, markdown) => {
  expect(writingDocMarkdown(docOf('T', text(html)))).toBe(`# T\n\n\n\n${markdown}`);
});

test('an empty block of any kind leaves no trace in a file or on paper', () => {
  const kinds = Object.keys(WRITING_BLOCK_KINDS) as BlockKind[];
  // Seven kinds times three forms make 21 empty blocks. The non-breaking space counts as empty
  // because trim() removes it too.
  const empty = kinds.flatMap((kind) =>
    ['', '<br>', '&nbsp;'].map((html) => newWritingBlock(kind, html)),
  );
  // The two documents hold separate blocks, so the files can only be equal if no block's id gets
  // into them.
  const [filled, padded] = [docOf('T', text('a')), docOf('T', text('a'), ...empty)];
  for (const write of [writingDocHtml, writingDocExportHtml, writingDocMarkdown, chartPrintHtml])
    expect(write(padded)).toBe(write(filled));
  // Plain text may still end in blank lines, hence the trim on this side only.
  expect(writingDocText(padded).trim()).toBe(writingDocText(filled));
});

test('a document without a title has its first heading for one, once, in every file', () => {
  // The empty paragraph comes first on purpose: titledDoc looks for the first filled block, here
  // at index 1, and keeps only what follows it, which leaves "Luke 15".
  const doc = docOf(
    '',
    text(''),
    newWritingBlock('heading', 'The <b>Prodigal</b> Son'),
    text('Luke 15'),
  );
  expect(writingDocText(doc)).toBe('The Prodigal Son\n\n\n\nLuke 15');
  expect(writingDocMarkdown(doc)).toBe('# The Prodigal Son\n\n\n\nLuke 15');
  for (const write of [writingDocHtml, writingDocExportHtml, chartPrintHtml]) {
    const page = pageOf(write(doc));
    expect(page.title).toBe('The Prodigal Son');
    // Counting in the whole body catches a heading that is printed both as the title and again as
    // a block.
    expect(page.body.textContent?.match(/The Prodigal Son/g)).toHaveLength(1);
    expect(page.querySelector('h1')?.textContent).toBe('The Prodigal Son');
  }
  expect([exportFileName(doc), writingDocPdfName(doc)]).toEqual([
    'The Prodigal Son',
    'The Prodigal Son.pdf',
  ]);
});

test('a document that begins with a paragraph is named after it, and does not print it twice', () => {
  // Only a heading is taken out of the blocks to be the title. A paragraph lends its words to the
  // page title and the file name, and stays in the body.
  const doc = docOf('', text('Dear friends'));
  const page = pageOf(writingDocHtml(doc));
  expect([page.title, page.body.textContent?.trim()]).toEqual(['Dear friends', 'Dear friends']);
  expect(writingDocPdfName(doc)).toBe('Dear friends.pdf');
});

test('the HTML file has the elements that a word processor knows', () => {
  const table = '<table><tbody><tr><td>b</td></tr></tbody></table>';
  const page = pageOf(writingDocExportHtml(docOf('T', text('a <b>b</b>'), text(table))));
  expect(page.querySelector('p')?.innerHTML).toBe('a <b>b</b>');
  // A table closes an open paragraph when a standards mode page is parsed, so a block with a table
  // needs a div around it.
  expect(page.querySelector('div > table')?.getAttribute('border')).toBe('1');
});

// The margin is small, so rounding matters: 16 gives a heading of 21 against 20.8, and 40 gives
// 52.5, rounded to 53, against 52. At 12 the lower limits of 21 and 30 apply.
test.each([12, 16, 24, 40])('headings stand out from a text of %i pixels', (size) => {
  const { title, heading } = headingSizes({ size });
  expect(heading).toBeGreaterThan(1.3 * size);
  expect(title).toBeGreaterThan(heading);
});

/**
 * Three ways for HTML to run code: a script element, an event handler and a javascript address.
 */
const UNSAFE =
  'a<script>steal()</script><img src="x" onerror="steal()"><a href="javascript:steal()">b</a>';

test.each([
  ['print', writingDocHtml],
  ['export', writingDocExportHtml],
  ['chart', chartPrintHtml],
])('nothing runs in the page of the %s, and the title is text', (_, write) => {
  const page = pageOf(write(docOf('<b>Grace</b> & more', newWritingBlock('claim', UNSAFE))));
  expect(page.title).toBe('<b>Grace</b> & more');
  // This is the check that needs the escaping: a title element reads tags as text anyway, but in
  // the h1 an unescaped b element would vanish from textContent.
  expect(page.querySelector('h1')?.textContent).toBe('<b>Grace</b> & more');
  expect(page.querySelector('script, [onerror], img')).toBeNull();
  // The link itself is kept with a harmless target, so its words are not lost.
  expect(page.querySelector('a')?.getAttribute('href')).toBe('#');
});

test('a style cannot leave its attribute', () => {
  const style = { color: 'red;} body { display: none', font: '"><script>' };
  const page = pageOf(writingDocHtml(docOf('', { ...text('a'), style })));
  // Semicolons, braces and angle brackets are dropped from the values, which leaves two spaces
  // where the opening brace stood. The quote survives, but as part of the attribute's value and
  // not as its end.
  expect(page.querySelector('.blk')?.getAttribute('style')).toBe(
    'font-family:"script;color:red body  display: none',
  );
  expect(page.querySelector('script')).toBeNull();
});

test('sources that a block does not name are numbered notes', () => {
  const from = (html: string, ...sources: string[]) =>
    newWritingBlock('evidence', html, { sources });
  // "Acts 2:38" gets no note because the text names it, whatever the case of its letters. The
  // blank block between takes no number, so "A book" is 1 and "C" is 2.
  const blocks = [from('ACTS 2:38 says', 'Acts 2:38', 'A book'), text('&nbsp; '), from('b', 'C')];
  const page = pageOf(writingDocHtml(docOf('', ...blocks)));
  expect([...page.querySelectorAll('.blk')].map((block) => block.textContent)).toEqual([
    'ACTS 2:38 says1',
    'b2',
  ]);
  expect([...page.querySelectorAll('.notes li')].map((note) => note.textContent)).toEqual([
    'A book',
    'C',
  ]);
});

test('the chart lists the references of a point, and prints kinds of its own only', () => {
  const point = newWritingBlock('evidence', 'Rom 6:3 and Acts 2:38');
  // A paragraph is not among the kinds of the chart view, so only the evidence makes a cell in the
  // grid.
  const page = pageOf(chartPrintHtml(docOf('', text('a'), point)));
  expect(page.querySelector('.refs')?.textContent).toBe('Rom 6:3 · Acts 2:38');
  expect(page.querySelectorAll('.grid > div')).toHaveLength(1);
});

// The two names treat forbidden characters differently: the export drops the colon and the
// question mark, the PDF puts a hyphen for each. Both cut the title at 120 characters, and the
// ending is not counted in that.
test.each([
  ['Romans 6: Dead & Alive?', 'Romans 6 Dead & Alive', 'Romans 6- Dead & Alive-.pdf'],
  ['Ὁ λόγος', 'Ὁ λόγος', 'Ὁ λόγος.pdf'],
  ['a'.repeat(130), 'a'.repeat(120), `${'a'.repeat(120)}.pdf`],
])('files of "%s" are named after it', (title, file, pdf) => {
  expect([exportFileName(docOf(title)), writingDocPdfName(docOf(title))]).toEqual([file, pdf]);
});
