// @vitest-environment jsdom
// What is proven here hangs on a parser that reads HTML as browsers do.

import { expect, test } from 'vitest';
import { sanitizeHtml } from './sanitizeHtml';

test.each([
  ['<p onclick="steal()">Grace</p>', '<p>Grace</p>'],
  ['<script>steal()</script>Grace', 'Grace'],
  ['<a href="javascript:steal()">Grace</a>', '<a rel="noopener noreferrer">Grace</a>'],
  ['<img src="x" onerror="steal()">', '<img src="x">'],
  ['<iframe src="https://example.com"></iframe>Grace', 'Grace'],
  ['<style>body { display: none }</style>Grace', 'Grace'],
  ['<p style="color: red; position: fixed;">Grace</p>', '<p style="color: red;">Grace</p>'],
])('%s becomes %s', (html, safe) => {
  expect(sanitizeHtml(html)).toBe(safe);
});
