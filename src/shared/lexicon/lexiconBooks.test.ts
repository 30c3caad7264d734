/*
 * Tests the way from a number or lemma to the index entry, to the bytes of the book and to its
 * paragraphs. A small book and two indexes are held in memory, and a stubbed fetch serves them by
 * address. The short index points into the book with real offsets, so a change to the book's text
 * carries through to them.
 */
import type { LexiconBookEntry, LexiconBookIndex } from '@contract/lexicons';
import { writeJsonLines } from '@core/text/jsonLines';
import { beforeEach, expect, test, vi } from 'vitest';
import { setLibraryCatalog } from '@/shared/library/catalog';
import {
  fullEntryText,
  lexiconBookArticles,
  lexiconBookEntries,
  lexiconEntryTarget,
  loadLexiconBookIndex,
  paragraphRangeText,
  previewCut,
  splitBookParagraphs,
} from './lexiconBooks';

const BOOK = `<book><section title="Α"><p page="3"><strong>ἀγάπη</strong>, love &amp; <em>goodwill</em>.</p>
<p>1. Of men.</p></section><section title="Β"><p>βάθος</p></section></book>`;

/**
 * Counts in UTF-8 bytes, as a range request does, and not in characters: the first article starts
 * at character 25 but at byte 26, because the Greek title before it takes two bytes. The end is
 * exclusive.
 */
const at = (first: string, last: string): [number, number] => {
  const bytes = new TextEncoder().encode(BOOK.slice(0, BOOK.indexOf(first))).length;
  const article = BOOK.slice(BOOK.indexOf(first), BOOK.indexOf(last) + last.length);
  return [bytes, bytes + new TextEncoder().encode(article).length];
};
const entry = (lemma: string, fields: Partial<LexiconBookEntry> = {}): LexiconBookEntry => ({
  pn: 0,
  n: 1,
  at: [0, 0],
  snippet: lemma,
  lemma,
  ...fields,
});

const love = entry('ἀγάπη', { n: 2, at: at('<p page', 'Of men.</p>'), snippet: 'ἀγάπη, love' });
/**
 * G25 has its entries out of order, to show that the longest snippet comes first; G26 has a single
 * entry without a list, which must work as well.
 */
const index: LexiconBookIndex = {
  entries: {
    G25: [entry('short'), entry('the longest'), entry('the middle')],
    G26: love,
    H123: entry('Hebrew'),
  },
  lemmas: { νόμος: 'G25' },
  plain: { αγαπη: 'G26' },
};

const files: Record<string, string> = {
  '/data/wordstudy/lexbooks/abbott-smith.json': JSON.stringify(index),
  '/xml-v3/abbott-smith-lexicon.xml': BOOK,
};
const LSJ = '/data/wordstudy/lexbooks/lsj/';
/**
 * Here the numbers are mere keys that lemmas and plain point to. ἀγή is listed with its accent and
 * gives 2, while ἄγη is found only without accents, as αγη, and gives 1.
 */
const alpha: LexiconBookIndex = {
  entries: { 0: entry('ἀγάπη'), 1: [entry('ἄγη, wonder'), entry('ἄγη')], 2: entry('ἀγή') },
  lemmas: { ἀγή: '2' },
  plain: { αγαπη: '0', αγη: '1' },
};
// Written as JSON lines because single entries are read out of the text of a long index, without
// parsing the whole.
files[`${LSJ}α.json`] = writeJsonLines(alpha);
let knowsRanges = true;

beforeEach(() => {
  knowsRanges = true;
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    const file = files[address];
    if (!file) return new Response('', { status: 404 });
    const range = new Headers(request?.headers).get('range')?.match(/\d+/g)?.map(Number);
    // A server that ignores the range header answers with the whole file and status 200.
    if (!range || !knowsRanges) return new Response(file);
    const [start = 0, last = 0] = range;
    // The last byte of a range header is included, whereas slice leaves its end out, hence the one
    // added.
    return new Response(new TextEncoder().encode(file).slice(start, last + 1), { status: 206 });
  });
});

// The letter in H123 outweighs hebrew: false, and a bare 123 is taken as Greek, which this index
// lacks. "G9999" is not in the index and "none" is no number, so both fall back to the lemma.
// "constructor" must not find what every plain object inherits.
test.each([
  [{ num: 'G0025a' }, 'the longest'],
  [{ num: 'g26' }, 'ἀγάπη'],
  [{ num: 123, hebrew: true }, 'Hebrew'],
  [{ num: 'H123', hebrew: false }, 'Hebrew'],
  [{ num: 123 }, undefined],
  [{ num: 'G9999', lemma: 'νόμος'.normalize('NFD') }, 'the longest'],
  [{ num: 'none', lemma: 'Ἀγαπή' }, 'ἀγάπη'],
  [{ lemma: 'constructor' }, undefined],
  [{ num: null, lemma: '' }, undefined],
])('%o finds %s first', (word, lemma) => {
  expect(lexiconBookEntries(index, 'abbott-smith', word)[0]?.lemma).toBe(lemma);
});

test('of the words that share a number, the one that is meant has its own articles', () => {
  const cloud = entry('νεφέλη');
  const fog = entry('ὁμίχλη');
  const main = entry('νέφος', { isMain: true });
  // With its accent νεφέλη matches an entry, so fog is left out and only the main entry stays
  // beside it. Without the accent no lemma matches, and all three are given.
  const entries = { G3507: [cloud, fog, main] };
  const found = (lemma: string) =>
    lexiconBookEntries({ entries }, 'ubs-greek', { num: 'G3507', lemma }).map((it) => it.lemma);
  expect(found('νεφέλη')).toEqual(['νεφέλη', 'νέφος']);
  expect(found('νεφελη')).toHaveLength(3);
});

test.each([
  ['ἀγάπη', 'ἀγάπη'],
  ['Ἀγαπή'.normalize('NFD'), 'ἀγάπη'],
  ['ἀγή', 'ἀγή'],
  ['ἄγη', 'ἄγη, wonder'],
  ['ἀγορά', undefined],
])('the long lexicon finds %s in the file of its letter', async (lemma, found) => {
  const index = await loadLexiconBookIndex('lsj', lemma);
  expect(lexiconBookEntries(index, 'lsj', { lemma })[0]?.lemma).toBe(found);
});

test('an entry opens its book in the library, where that has the book', () => {
  const targets = () =>
    lexiconBookEntries(index, 'abbott-smith', { num: 26 }).map(lexiconEntryTarget);
  // The catalogue is shared state outside this test, so it is emptied before the case without a
  // book.
  setLibraryCatalog([]);
  expect(targets()).toEqual([null]);
  const book = { id: 231, xmlUrl: '/xml-v3/abbott-smith-lexicon.xml' };
  setLibraryCatalog([book as Parameters<typeof setLibraryCatalog>[0][number]]);
  expect(targets()).toEqual([{ openBookId: 231, pn: 0, quote: 'ἀγάπη' }]);
});

test.each([true, false])(
  'an article is read from its bytes (server knows ranges: %s)',
  async (knows) => {
    knowsRanges = knows;
    const [article] = await lexiconBookArticles('abbott-smith', { num: 'G26' });
    expect(article?.paragraphs).toEqual(['ἀγάπη, love & goodwill.', '1. Of men.']);
  },
);

test('a book that cannot be read, or was built anew, leaves the snippet', async () => {
  const book = files['/xml-v3/abbott-smith-lexicon.xml'] ?? '';
  try {
    delete files['/xml-v3/abbott-smith-lexicon.xml'];
    expect(await fullEntryText('abbott-smith', { num: 'G26' })).toBe('ἀγάπη, love');
    // Five more bytes in front shift the article, so the old range no longer starts at a paragraph
    // tag. The paragraphs then come back empty and the snippet stands in.
    files['/xml-v3/abbott-smith-lexicon.xml'] = `New. ${book}`;
    expect(await fullEntryText('abbott-smith', { num: 'G26' })).toBe('ἀγάπη, love');
  } finally {
    // Later tests read the same files, so the book is put back even when an expectation fails.
    files['/xml-v3/abbott-smith-lexicon.xml'] = book;
  }
  expect(await fullEntryText('abbott-smith', { num: 'G404' })).toBeNull();
  expect(await fullEntryText('constructor', { num: 'G26' })).toBeNull();
});

test('a range ends with its count, its section or the book', () => {
  const paragraphs = splitBookParagraphs(BOOK);
  expect(paragraphs.map(({ sec }) => sec)).toEqual([1, 1, 2]);
  // Without a count the range stops at the end of the section; the next line shows that a count
  // may cross into the next section and stops at the end of the book.
  expect(paragraphRangeText(paragraphs, { pn: 0 })).toHaveLength(2);
  expect(paragraphRangeText(paragraphs, { pn: 1, n: 5 })).toEqual(['1. Of men.', 'βάθος']);
  expect(paragraphRangeText(paragraphs, { pn: 3 })).toEqual([]);
  // Numeric references are decoded in hexadecimal and decimal. An unlisted name stays as written,
  // and so does x110000, one above the highest code point.
  const references = [{ sec: 0, xml: '&#x3B1;&#945; &AMP;&nbsp;&hellip; &#x110000; <b>b</b>' }];
  expect(paragraphRangeText(references, { pn: 0 })).toEqual(['αα & &hellip; &#x110000; b']);
});

// The cut falls back to the end of a word and drops a comma or an opened bracket left hanging, but
// keeps a closing quote or bracket. A very short first sentence such as "A." is not enough to stop
// at.
test.each([
  ['x'.repeat(220), undefined, false, ''],
  ['x'.repeat(220), undefined, true, 'x'.repeat(220)],
  ['one two three', 9, false, 'one two'],
  ['one two three', 7, true, 'one two'],
  ['He said “no.” Then he went on', 20, false, 'He said “no.”'],
  ['A. then a longer rest, (and so on', 24, false, 'A. then a longer rest'],
  ['to make whelmed (i.e. fully wet); used only', 34, false, 'to make whelmed (i.e. fully wet)'],
])('%s is cut at %s', (text, max, strict, cut) => {
  expect(previewCut(text, max, strict)).toBe(cut);
});
