/*
 * Checks the paragraph search on small documents made in memory: what is found, how it is scored
 * and ordered, how filters and phrases act, and what a prompt receives. Most tests build an index
 * through the two helpers below, which add documents, call build and hand the index back ready to
 * search.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { chapterFinder, type IndexedDocument } from './indexDocument';
import { createSearchIndex } from './searchIndex';

/**
 * Longer than 40 characters by itself, so that even a paragraph such as "Faith." is long enough to
 * be indexed.
 */
const FILLER = ' It is written here at some length for the sake of the reader.';

/**
 * The blank line after each text is what parts the paragraphs. The given fields come last and
 * replace the defaults, content included.
 */
function documentOf(id: string, paragraphs: string[], fields: Partial<IndexedDocument> = {}) {
  return {
    id,
    title: `Title of ${id}`,
    author: 'Hall vs Price',
    category: 'Debates',
    year: null,
    content: paragraphs.map((text) => `${text}${FILLER}\n\n`).join(''),
    chapters: [],
    pdfUrl: null,
    ...fields,
  };
}

function indexOf(...documents: IndexedDocument[]) {
  const index = createSearchIndex();
  for (const document of documents) index.addDocument(document);
  index.build();
  return index;
}

// Each build logs a line, which would clutter the test output.
beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
});

test('nothing is found, with a warning each time, until the index is built', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const index = createSearchIndex();
  index.addDocument(documentOf('a', ['Faith comes by hearing.']));
  expect([index.search('faith'), index.search('faith')]).toEqual([[], []]);
  expect(warn).toHaveBeenCalledTimes(2);
  index.build();
  expect(index.search('faith')).toHaveLength(1);
  // This query has no telling word, so it finds nothing even in a built index, and the count of
  // warnings stays at two.
  expect(index.search('it is so')).toEqual([]);
  expect(warn).toHaveBeenCalledTimes(2);
});

test('a hit has its paragraph with its neighbours, its chapter and what matched', () => {
  const texts = ['First, of hope.', 'Then, of “faith” and works.', 'Last, of charity.'];
  const content = texts.map((text) => `${text}${FILLER}\n\n`);
  const chapters = [
    { title: 'Day 1', content: content[0] ?? '' },
    { title: 'Day 2', content: content.slice(1).join('') },
  ];
  const index = indexOf(documentOf('a', texts, { chapters, year: 1837 }));
  const [hit] = index.search('faithful working people');
  expect(hit).toMatchObject({
    documentId: 'a',
    year: 1837,
    chapter: 'Day 2',
    passage: `Then, of “faith” and works.${FILLER}`,
    matchedTerms: ['faith', 'work'],
    contextBefore: `First, of hope.${FILLER}`,
    contextAfter: `Last, of charity.${FILLER}`,
  });
  // Two of the three stems asked for are in the paragraph; "people" is not.
  expect(hit?.termCoverage).toBeCloseTo(2 / 3);
});

test('paragraphs of up to 40 characters are left out', () => {
  // One paragraph lies on either side of the limit: 40 characters are too few, 41 are enough.
  const content = `${'faith'.padEnd(40, '.')}\n\n${'faith'.padEnd(41, '.')}\n\n`;
  const index = indexOf({ ...documentOf('a', []), content });
  expect(index.search('faith').map(({ passage }) => passage.length)).toEqual([41]);
  expect(index.getStats()).toMatchObject({ totalDocuments: 1, totalParagraphs: 1, totalTerms: 1 });
});

test('the score follows its formula, with the mean length of whole documents', () => {
  const content = 'Faith, faith and hope are written here for us.';
  const index = indexOf(
    { ...documentOf('a', []), content },
    { ...documentOf('b', []), content: '' },
  );
  // 9 words in the one, 1 in the other: 5 on average. Its 5 tokens have the stem twice.
  const score = (stems: number, coverage: number) =>
    (stems * Math.log(1.5 / 1.5 + 1) * 2.5 * 2 * coverage) / (2 + 1.5 * (0.25 + 0.75 * (5 / 5)));
  expect(index.search('faith')[0]?.score).toBeCloseTo(score(1, 1));
  // The repeated word adds its stem's score twice, but only one distinct stem of two entries
  // matches, so the coverage factor is 0.5 + 0.5 * 1/2 = 0.75. The boost is off to keep the phrase
  // factor out of the sum.
  expect(index.search('faith faith', { boostExact: false })[0]?.score).toBeCloseTo(score(2, 0.75));
});

test('a phrase outdoes scattered words, also from far down', () => {
  // Each of these has both stems twice and so outscores the last paragraph, which has them once.
  // With three results asked for, the phrase must be lifted from below the cut.
  const scattered = Array.from({ length: 30 }, () => 'Remission, remission of baptism, baptism.');
  const index = indexOf(documentOf('a', [...scattered, 'On Baptism for remission he spoke.']));
  const [first] = index.search('baptism for remission', { maxResults: 3 });
  expect(first?.passage).toContain('On Baptism for remission');
  const plain = index.search('baptism for remission', { boostExact: false });
  expect(plain[0]?.passage).not.toContain('On Baptism');
});

test('a phrase with one telling word is meant as a whole, in any print', () => {
  const index = indexOf(
    documentOf('a', ['The sale of a free man will follow.', 'Of Free-will, and of Grace.']),
    documentOf('b', ['Hee hath free will, and the Lord’s Baptisme.']),
  );
  // Seven characters are enough to tell these three paragraphs apart.
  const textsOf = (query: string) => index.search(query).map(({ passage }) => passage.slice(0, 7));
  // "Free man will" has both words, but not side by side, so it is left out.
  expect(textsOf('free will').sort()).toEqual(['Hee hat', 'Of Free']);
  expect(textsOf('free-will')).toEqual(textsOf('free will'));
  // A paragraph with a matching stem would be returned even without the phrase, so an empty list
  // shows that no stem matched at all.
  expect(textsOf('freedom of will')).toEqual([]);
  // These cover a straight apostrophe, a curly one, and a query that ends with its only telling
  // word and so has no phrase to look for.
  for (const query of ["lord's baptism", 'lord’s baptism', 'what is baptism'])
    expect(textsOf(query)).toEqual(['Hee hat']);
});

test('filters leave out other authors, and documents without a year', () => {
  const index = indexOf(
    documentOf('a', ['Faith.'], { year: 1837 }),
    documentOf('b', ['Faith.'], { author: 'Ames', category: 'Letters' }),
  );
  const idsOf = (options: object) => index.search('faith', options).map((hit) => hit.documentId);
  expect(idsOf({})).toEqual(['a', 'b']);
  expect(idsOf({ author: 'Ames' })).toEqual(['b']);
  expect(idsOf({ category: 'Debates' })).toEqual(['a']);
  expect(idsOf({ yearRange: [1800, 1837] })).toEqual(['a']);
  // A missing year counts as 0, which lies within 0 to 10 but outside 1800 to 1837.
  expect(idsOf({ yearRange: [0, 10] })).toEqual(['b']);
});

test('a document is indexed alike in slices', async () => {
  const document = documentOf('a', ['Faith.', 'Hope and faith.', 'Charity.']);
  const sliced = createSearchIndex();
  const pause = vi.fn(async () => {});
  // With a budget of 0 ms the work pauses again and again, so the comparison below covers a
  // document whose indexing was really interrupted.
  await sliced.addDocumentYielding(document, pause, 0);
  sliced.build();
  expect(pause.mock.calls.length).toBeGreaterThan(2);
  expect(sliced.search('faith')).toEqual(indexOf(document).search('faith'));
});

test('a prompt has at most two paragraphs of a document, with plain punctuation', () => {
  // The last dash is written as the three characters that its UTF-8 bytes give when each is read
  // alone. It must come out like the proper dash before it.
  const title = 'Hall’s “Reply” – a letter â\u0080\u0094 again';
  const index = indexOf(
    documentOf('a', ['Faith, faith.', 'Faith.', 'Faith.'], { title, year: 1837 }),
    documentOf('b', ['Of faith.'], { title: 'Other', author: '' }),
  );
  const lines = index.getContextForAI('faith');
  // Document a has three matching paragraphs, of which two are kept; the third line is that of
  // document b.
  expect(lines.map(({ index }) => index)).toEqual([1, 2, 3]);
  expect(lines[0]?.source).toBe('Hall\'s "Reply"  -  a letter  -  again by Hall vs Price (1837)');
  expect(lines.at(-1)?.source).toBe('Other');
});

test('a paragraph that two chapters have belongs to the one that is being read', () => {
  const chapter = (title: string, content: string) => ({ title, content });
  const find = chapterFinder([chapter('I', 'Amen. One.'), chapter('II', 'Two. Amen.')]);
  // "Amen." stands in both chapters. It comes after "Two.", so chapter II is searched first and
  // gives 1; "One." is not in there, and the search goes round to chapter I.
  expect(['One.', 'Two.', 'Amen.', 'One.', 'Three.'].map(find)).toEqual([0, 1, 1, 0, -1]);
});
