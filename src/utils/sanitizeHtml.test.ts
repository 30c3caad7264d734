// @vitest-environment jsdom
// What is proven here hangs on a parser that reads HTML as browsers do.

import { expect, test } from 'vitest';
import {
  NOTE_SANITIZE_SCHEMA,
  sanitizeDocumentHtml,
  sanitizeHtml,
  sanitizeRichText,
} from './sanitizeHtml';

// Without a schema the default rules apply. Scripts, frames and style sheets go with their
// content, while a link or picture stays and loses only the address that is refused. The
// `qm-scan:` scheme is refused here, but the note schema below accepts it.
test.each([
  ['<p onclick="steal()">Grace</p>', '<p>Grace</p>'],
  ['<script>steal()</script>Grace', 'Grace'],
  ['<a href="javascript:steal()">Grace</a>', '<a rel="noopener noreferrer">Grace</a>'],
  ['<img src="x" onerror="steal()">', '<img src="x">'],
  ['<iframe src="https://example.com"></iframe>Grace', 'Grace'],
  ['<style>body { display: none }</style>Grace', 'Grace'],
  ['<p style="color: red; position: fixed;">Grace</p>', '<p style="color: red;">Grace</p>'],
  ['<img src="qm-scan:page.jpg">', '<img>'],
])('%s becomes %s', (html, safe) => {
  expect(sanitizeHtml(html)).toBe(safe);
});

// Input and output must match to the letter, so each sample is written as the sanitizer prints it,
// including `rel` on links and `disabled=""` on checkboxes.
test.each([
  '<mark style="background-color: yellow;"><u>Grace</u></mark>',
  '<span style="color: red; font-size: 18px;">Grace</span>',
  '<img src="qm-scan:page_1-2.jpg" alt="Scanned page">',
  '<a href="https://example.com/a:b" rel="noopener noreferrer">Grace</a>',
  '<table><tbody><tr><td align="right">3</td></tr></tbody></table>',
  '<input type="checkbox" disabled="" checked="">',
])('a note keeps %s', (html) => {
  expect(sanitizeHtml(html, NOTE_SANITIZE_SCHEMA)).toBe(html);
});

// A scan address must be a plain file name: a slash, a backslash, `%2F` or `..` costs the picture
// its `src`. The scheme is for pictures only, so a link with it loses its `href`. An `id` gets a
// prefix and can't clash with those of the page, and an input of another type comes out as a
// disabled checkbox.
test.each([
  ['<p style="position: fixed; inset: 0; background-image: url(//spy)">a</p>', '<p>a</p>'],
  ['<p style="color: red; unheard-of: url(//spy)">a</p>', '<p style="color: red;">a</p>'],
  ['<p class="qm-main" id="root" data-qm-overlay="x">a</p>', '<p id="user-content-root">a</p>'],
  ['<img src="qm-scan:../secret.png"><img src="qm-scan:..">', '<img><img>'],
  [
    '<img src="qm-scan:a/b.png"><img src="qm-scan:a\\b.png"><img src="qm-scan:a%2Fb">',
    '<img><img><img>',
  ],
  ['<a href="qm-scan:page.jpg">a</a>', '<a rel="noopener noreferrer">a</a>'],
  ['<a href="java\nscript:steal()//">a</a>', '<a rel="noopener noreferrer">a</a>'],
  ['<input type="password">', '<input type="checkbox" disabled="">'],
])('in a note, %s becomes %s', (html, safe) => {
  expect(sanitizeHtml(html, NOTE_SANITIZE_SCHEMA)).toBe(safe);
});

// Null in the second column means that the text comes back unchanged. Unlike in notes, pictures
// are dropped whole, an `id` is removed instead of prefixed, and a link keeps `target` and `rel`
// even when its address is refused.
test.each([
  ['<b>a</b><font color="#c62828">b</font><mark>c</mark><ul><li>d</li></ul>', null],
  ['<span style="background-color: yellow; font-weight: normal;">a</span><div><br></div>', null],
  ['<a href="mailto:a@example.org" target="_blank" rel="noopener noreferrer">a</a>', null],
  ['a<img src="x" onerror="steal()"><svg onload="steal()"></svg>', 'a'],
  ['<a href="file:///etc">a</a>', '<a target="_blank" rel="noopener noreferrer">a</a>'],
  ['<p id="root" style="font-size: 90px; position: fixed">a</p>', '<p>a</p>'],
  ['<font face="Arial" size="7">a</font>', '<font>a</font>'],
])('in rich text, %s becomes %s', (html, safe) => {
  expect(sanitizeRichText(html)).toBe(safe ?? html);
});

/**
 * Links into the app carry their destination in data attributes and have only `#` as address; both
 * kinds must survive unchanged.
 */
const VERSE = '<a data-qm-verse="John 3:16" href="#">John 3:16</a>';
const BOOK = '<a data-qm-book="59" data-qm-sec="2" data-qm-snip="a word" href="#">p. 3</a>';
// Pictures stay when their data is in the address, and go when they would be fetched from
// elsewhere. A refused link address becomes `#`. The rows with broken tags check that text left
// over after a removal, or split by a `<b>`, is escaped piece by piece: `&` followed by `lt;` must
// not join into `&lt;`.
test.each([
  ['<span style="font-size: 18px; color: red; text-align: center;">a<br></span>', null],
  ['<img src="data:image/png;base64,AAAA" alt="map" style="max-width: 100%;">', null],
  [VERSE, null],
  [BOOK, null],
  ['<a href="https://example.org/a">a</a>', null],
  ['a<script>steal()</script><img src="x" onerror="steal()">', 'a'],
  ['<img src="https://spy.example/a.png">a', 'a'],
  ['<b onclick="steal()">a</b>', '<b>a</b>'],
  ['<a href="java\nscript:steal()">a</a>', '<a href="#">a</a>'],
  ['<scr<script></script>ipt>steal()</script>', 'ipt&gt;steal()'],
  ['<div style="position: fixed; color: red">a</div>', '<div style="color: red;">a</div>'],
  ['<ul><li>a &amp; <b>b</b></li></ul>', null],
  ['<<b>img src=x onerror="steal()">', '&lt;<b>img src=x onerror="steal()"&gt;</b>'],
  ['&<b>lt;</b>img>', '&amp;<b>lt;</b>img&gt;'],
])('in a document, %s becomes %s', (html, safe) => {
  expect(sanitizeDocumentHtml(html)).toBe(safe ?? html);
});

test('each picture of a document keeps its own data', () => {
  // The letter differs per picture, so data that was swapped, mixed up or cut short would show.
  const picture = (letter: string) => `<img src="data:image/png;base64,${letter.repeat(5000)}">`;
  const html = `${picture('A')}1 <b>a</b>${picture('B')}`;
  // The script gives the sanitizer something to remove; the rest must come back to the letter,
  // long addresses included.
  expect(sanitizeDocumentHtml(`${html}<script>steal()</script>`)).toBe(html);
});
