// @vitest-environment jsdom
// What is proven here of unsafe HTML hangs on a parser that reads it as browsers do.

import { expect, test } from 'vitest';
import { getMyStudyItem, listMyStudy } from '@/store/study/myStudy';
import { newWritingBlock, newWritingDoc, type WritingBlock } from './document';
import {
  chartPrintHtml,
  exportFileName,
  saveWritingToMyStudy,
  writingDocExportHtml,
  writingDocMarkdown,
  writingDocText,
} from './exports';
import { writingDocHtml, writingDocPdfName } from './printPage';

const docOf = (title: string, ...blocks: WritingBlock[]) => ({ ...newWritingDoc(), title, blocks });
const text = (html: string) => newWritingBlock('paragraph', html);
const pageOf = (html: string) => new DOMParser().parseFromString(html, 'text/html');

test('plain text and Markdown hold the title, then block by block', () => {
  expect(writingDocText(docOf('T', text('a'), text('b')))).toBe('T\n\n\n\na\n\nb');
  const claim = newWritingBlock('claim', '<b>Paul</b> &amp; Barnabas');
  const verse = newWritingBlock('quote', 'one<br>two');
  const list = text('First:<ul><li>a</li><li>b</li></ul>');
  expect(writingDocMarkdown(docOf('', claim, verse, list)).split('\n\n')).toEqual([
    '# Untitled',
    '',
    '**Claim:** Paul & Barnabas',
    '> one  \n> two',
    'First:  \n- a  \n- b',
  ]);
});

const UNSAFE =
  'a<script>steal()</script><img src="x" onerror="steal()"><a href="javascript:steal()">b</a>';

test.each([
  ['print', writingDocHtml],
  ['export', writingDocExportHtml],
  ['chart', chartPrintHtml],
])('nothing runs in the page of the %s, and the title is text', (_, write) => {
  const page = pageOf(write(docOf('<b>Grace</b> & more', newWritingBlock('claim', UNSAFE))));
  expect(page.title).toBe('<b>Grace</b> & more');
  expect(page.querySelector('h1')?.textContent).toBe('<b>Grace</b> & more');
  expect(page.querySelector('script, [onerror], img')).toBeNull();
  expect(page.querySelector('a')?.getAttribute('href')).toBe('#');
});

test('a style cannot leave its attribute', () => {
  const style = { color: 'red;} body { display: none', font: '"><script>' };
  const page = pageOf(writingDocHtml(docOf('', { ...text('a'), style })));
  expect(page.querySelector('.blk')?.getAttribute('style')).toBe(
    'font-family:"script;color:red body  display: none',
  );
  expect(page.querySelector('script')).toBeNull();
});

test('sources that a block does not name are numbered notes', () => {
  const from = (html: string, ...sources: string[]) =>
    newWritingBlock('evidence', html, { sources });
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
  const page = pageOf(chartPrintHtml(docOf('', text('a'), point)));
  expect(page.querySelector('.refs')?.textContent).toBe('Rom 6:3 · Acts 2:38');
  expect(page.querySelectorAll('.grid > div')).toHaveLength(1);
});

test.each([
  ['Romans 6: Dead & Alive?', 'Romans 6 Dead & Alive', 'Romans 6- Dead & Alive-.pdf'],
  ['Ὁ λόγος', 'Ὁ λόγος', 'Ὁ λόγος.pdf'],
  ['', 'document', 'Document.pdf'],
  ['a'.repeat(130), 'a'.repeat(120), `${'a'.repeat(120)}.pdf`],
])('files of "%s" are named after it', (title, file, pdf) => {
  expect([exportFileName(docOf(title)), writingDocPdfName(docOf(title))]).toEqual([file, pdf]);
});

test('My Study has one item for all documents', () => {
  const claim = newWritingBlock('claim', 'a');
  expect(saveWritingToMyStudy(docOf('First', newWritingBlock('heading', 'Acts'), claim))).toBe(
    true,
  );
  const [first] = listMyStudy();
  expect(first?.body).toBe('ACTS\n\nCLAIM: a');
  saveWritingToMyStudy(docOf('Second', text('b')));
  expect(listMyStudy()).toHaveLength(1);
  expect(getMyStudyItem(first?.id ?? '')).toMatchObject({
    title: 'Second',
    body: 'b',
    createdAt: first?.createdAt,
  });
});
