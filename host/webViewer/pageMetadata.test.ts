// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { checkMetadata } from './metadata';
import readPageMetadata from './pageMetadata';

/**
 * Replaces the whole document each time, so no tag of an earlier case is left for the next.
 */
function read(head: string, body = '') {
  document.head.innerHTML = head;
  document.body.innerHTML = body;
  return readPageMetadata();
}

const meta = (name: string, content: string) => `<meta name="${name}" content="${content}">`;
const data = (value: unknown) =>
  `<script type="application/ld+json">${JSON.stringify(value)}</script>`;

test('scholarly tags come before the structured data, and that before plain tags', () => {
  const article = {
    '@type': ['Thing', 'NewsArticle'],
    headline: 'From the data',
    author: [{ name: 'Ann Reader' }, 'Ben Writer', { name: '' }],
    publisher: { name: 'The Press' },
    datePublished: '2021-03-07T10:00:00Z',
  };
  // The article comes second, behind a WebPage, so its headline wins only if article types are
  // looked for before WebPage, whatever their order.
  const graph = data({ '@graph': [{ '@type': 'WebPage', name: 'A page' }, article] });
  // Text that is no JSON must give no items, and must not keep the next script from being read.
  const broken = '<script type="application/ld+json">{</script>';
  expect(read(`${broken}${graph}${meta('og:title', 'Plain')}<title>Title</title>`)).toMatchObject({
    title: 'From the data',
    authors: ['Ann Reader', 'Ben Writer'],
    site: 'The Press',
    publisher: 'The Press',
    published: '2021-03-07',
  });
  expect(read(graph + meta('citation_title', ' Two\n  lines ')).title).toBe('Two lines');
});

// "ann99" fits the pattern of an account, so the bylines are read in its place, and "Posted by
// ann" is refused as one. "Ann Reader" has capitals and a space, so no byline is looked at.
test.each([
  ['an account, with a byline', 'ann99', '<p class="byline">By Ann Reader</p>', ['Ann Reader']],
  ['an account alone', 'ann99', '<p class="byline">Posted by ann</p>', []],
  ['a name', 'Ann Reader', '<p class="byline">By Ben Writer</p>', ['Ann Reader']],
])('the author is %s', (_, author, body, expected) => {
  expect(read(meta('author', author), body).authors).toEqual(expected);
});

// Bylines replace the tags only when every tag looks like an account, so one real name keeps them
// all.
test('an account beside a name is kept, and a profile address is no name', () => {
  const tags = meta('author', 'ann99') + meta('author', 'Ben Writer');
  expect(read(tags + meta('article:author', 'https://example.org/ann')).authors).toEqual([
    'ann99',
    'Ben Writer',
  ]);
});

// A month or day counts only after a separator, so 20210307 gives its first four digits alone.
test.each([
  ['2021/3/7', '2021-03-07'],
  ['2021-03', '2021-03'],
  ['20210307', '2021'],
  ['March 7, 2021', ''],
])('the date %s is read as "%s"', (date, expected) => {
  expect(read(meta('citation_date', date)).published).toBe(expected);
});

test('only web addresses are taken from a page', () => {
  const page = 'https://example.org/page';
  const canonical = 'https://example.org/article';
  const image = 'http://example.org/a.png';
  expect(checkMetadata({ url: canonical, image }, page)).toMatchObject({ url: canonical, image });
  // A refused address falls back to the page's own, while a refused image becomes empty.
  for (const url of ['javascript:alert(1)', 'file:///etc/passwd', '/article', 5, undefined]) {
    expect(checkMetadata({ url, image: url }, page)).toMatchObject({ url: page, image: '' });
  }
  expect(checkMetadata({ title: {}, authors: 'Ann' }, page)).toMatchObject({
    title: '',
    authors: [],
  });
});
