/*
 * Checks how comments and citations are found, on small sections written out here, and then
 * whether the built files lead to the right text. The built index is followed as a reader would do
 * it: from an entry to its paragraph in the book, from a verse to a commentary's words, and from a
 * byte range to the JSON in it. The first two tests need no built content, while the others are
 * skipped or have nothing to compare without it.
 */
import { readFileSync } from 'node:fs';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import {
  bibleBookSlug,
  type CommentaryChapters,
  type CommentaryEntry,
  type CommentaryPopupIndex,
  type CommentaryTexts,
  type CompactEntry,
  TITLE_MARK,
  type VerseIndexShard,
} from '@contract/verseIndex';
import { books } from '@core/bible/books';
import { createVerseExists } from '@core/bible/verseCounts';
import { findTargetParagraph } from '@core/books/findParagraph';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { citationsOf, commentsOf } from './citations';

const verseExists = createVerseExists(() => undefined);
const ref = (reference: string) => `<scripture ref="${reference}">${reference}</scripture>`;

// Covers the ways a verse can be counted or passed over. Acts 2:1 is both treated and cited in
// paragraph 0 but appears once, and "Ruth 1" is a whole chapter and gives nothing. Mark 1:1-40 has
// more than eight verses and counts for its first, and Luke 2:7 is found in a table without being
// marked.
test('a paragraph counts once for each verse that it treats or cites', () => {
  const sections = parseSectionsSync(`<section title="Acts 2">
    <h3>Acts 2:1-2</h3><p><em>One accord</em>—as in ${ref('Acts 2:1')}</p><p>See ${ref('Ruth 1')}</p>
    <h2>Hints</h2><p>${ref('John 3:3, 5-6')}<note>${ref('Mark 1:1-40')}</note></p>
    <p><table><tr><td>Luke 2:7</td></tr></table></p></section>`);
  const comments = sections.flatMap((section) => commentsOf(section, verseExists));
  // The heading "Hints" names no verse, so the paragraphs under it form no comment.
  expect(comments.map(({ paragraphs }) => paragraphs.length)).toEqual([2]);
  const citations = citationsOf(sections, comments, verseExists);
  expect(
    citations.map(
      ({ book, chapter, verse, paragraph }) => `${book} ${chapter}:${verse} ${paragraph.pn}`,
    ),
  ).toEqual([
    'Acts 2:1 0',
    'Acts 2:2 0',
    'John 3:3 2',
    'John 3:5 2',
    'John 3:6 2',
    'Mark 1:1 2',
    'Luke 2:7 3',
  ]);
  // The first citation comes from the comment, so its extract starts with the paragraph.
  expect(citations[0]).toMatchObject({ explicit: true, extract: 'One accord—as in Acts 2:1' });
  // The last comes from the table, where references are found in the plain text.
  expect(citations.at(-1)?.explicit).toBe(false);
});

test('a reference in a footnote is shown with the sentence that it belongs to', () => {
  // The digits after "sin" and "us." are the marks of the notes, and must not appear in the
  // extracts.
  const book = `<section title="A"><p>He was <em>made</em> sin1<note n="1">${ref('John 1:1')}.</note>
    for us.2<note n="2">See ${ref('2 Corinthians 5:21')}.</note> Amen.</p></section>`;
  // Without comments, only what the paragraph and its notes cite is left.
  const extracts = citationsOf(parseSectionsSync(book), [], verseExists).map((it) => it.extract);
  expect(extracts).toEqual([
    'He was made sin [John 1:1.]',
    'He was made sin for us. [See 2 Corinthians 5:21.]',
  ]);
});

const withIndex = test.runIf(hasContent('/data/verse-index/'));

withIndex.each([
  ['Acts 2:38', 'acts'],
  ['2 Corinthians 5:21', '2-corinthians'],
])('the reader finds the paragraph of every entry on %s where the index says', (verse, file) => {
  const { books = [], index } = readBuilt<VerseIndexShard>(`/data/verse-index/${file}.json`);
  const entries = index?.[verse] as CompactEntry[];
  expect(entries.length).toBeGreaterThan(2);
  for (const [position, name] of books.entries()) {
    // An entry names its book by position in the list of the shard.
    const own = entries.filter(([book]) => book === position);
    // The shard lists all books that cite this Bible book, and those silent on this verse need not
    // be parsed.
    if (own.length === 0) continue;
    // The part of the name before the title mark is the slug, which is also the name of the XML
    // file.
    const sections = parseSectionsSync(
      readFileSync(`${FOLDER}/xml-v3/${name.split(TITLE_MARK)[0]}.xml`, 'utf8'),
    );
    for (const [, sectionIdx, paraIdx, , , snippet] of own) {
      const found = findTargetParagraph(sections, { sectionIdx, paraIdx, snippet });
      const paragraph = found && sections[found.at[0]]?.paragraphs[found.at[1]];
      // The index counts paragraphs from the start of the section, and pn counts through the book:
      // place 2 in a section whose pn0 is 10 must be paragraph 12.
      expect(paragraph?.pn, `${name} ${snippet}`).toBe((sections[sectionIdx]?.pn0 ?? 0) + paraIdx);
    }
  }
});

/**
 * Without a catalogue the list is empty, hasBook is false throughout, and the tests below are
 * skipped.
 */
const catalog = hasContent(CATALOG_FILE) ? readBuilt<CatalogBook[]>(CATALOG_FILE) : [];
const hasBook = (slug: string) => catalog.some(({ xmlUrl }) => xmlUrl.endsWith(`/${slug}.xml`));

// Each pattern is matched against the first paragraph that the commentary has on the verse. One
// with ^ also asks that the paragraph begin so.
for (const [slug, book, chapter, verse, words] of [
  ['barnes-matthew-to-acts', 'john', 1, 1, /^In the beginning/],
  ['wesley-matthew-to-acts', 'john', 1, 2, /^The same was/],
  ['clarke-mark-to-revelation', 'john', 1, 3, /^All things were made/],
  ['jamieson-fausset-brown', 'matthew', 25, 1, /TEN VIRGINS/],
  ['jamieson-fausset-brown', 'psalms', 120, 1, /Song of Degrees/],
  ['henry-concise-commentary', 'daniel', 5, 20, /Belshazzar/],
  ['scofield-reference-notes', 'genesis', 1, 2, /^without form and void/],
  ['scofield-reference-notes', 'numbers', 19, 2, /^red heifer/],
  ['scofield-reference-notes', 'john', 1, 1, /^Word/],
  ['spurgeon-treasury-of-david', 'psalms', 119, 105, /lamp/],
] as const) {
  test.runIf(hasBook(slug))(`${slug} on ${book} ${chapter}:${verse} is about that verse`, () => {
    const { index } = readBuilt<CommentaryPopupIndex>(`/data/commentary-popup/${book}-index.json`);
    const texts = readBuilt<CommentaryTexts>(`/data/commentary-popup/${book}-index-text.json`);
    const [first] = (index[chapter]?.[verse] ?? []).flatMap((entry) =>
      typeof entry === 'object' && entry.book === slug ? entry.idx : [],
    );
    // If the commentary has nothing on the verse, position -1 finds no text, and the test fails.
    expect(texts[slug]?.[first ?? -1]).toMatch(words);
  });
}

/**
 * Short notes may be alike in two chapters without being out of place, so only those with more
 * characters than this are compared.
 */
const LONG_NOTE = 80;

withIndex.each(books.map(({ name }) => name))(
  'no note on %s stands at the next chapter, too',
  (book) => {
    const name = `/data/commentary-popup/${bibleBookSlug(book)}`;
    const { index } = readBuilt<CommentaryPopupIndex>(`${name}-index.json`);
    const texts = readBuilt<CommentaryTexts>(`${name}-index-text.json`);
    // Turns entries into their texts, leaving out entries that are no objects and those without a
    // text.
    const notesOf = (entries: CommentaryEntry[] = []) =>
      entries
        .flatMap((entry) =>
          typeof entry === 'object' ? (texts[entry.book ?? '']?.[entry.idx] ?? []) : [],
        )
        .filter(({ length }) => length > LONG_NOTE);
    for (const [chapter, verses] of Object.entries(index)) {
      // Holds the notes on all verses of the chapter before. For the first chapter it is empty.
      const before = new Set(Object.values(index[Number(chapter) - 1] ?? {}).flatMap(notesOf));
      // A soft check lets the loop go on, so one run reports all chapters that fail.
      expect
        .soft(
          notesOf(verses[1]).filter((note) => before.has(note)),
          `${book} ${chapter}:1`,
        )
        .toEqual([]);
    }
  },
);

withIndex('the list of a book’s chapters leads to their very bytes', () => {
  const name = '/data/commentary-popup/john';
  const { chapters } = readBuilt<CommentaryChapters>(`${name}-chapters.json`);
  const { index } = readBuilt<CommentaryPopupIndex>(`${name}-index.json`);
  const texts = readBuilt<CommentaryTexts>(`${name}-index-text.json`);
  // These stay buffers, because the places count bytes, and a letter outside ASCII takes more than
  // one.
  const [indexBytes, textBytes] = ['index', 'index-text'].map((file) =>
    readFileSync(`${FOLDER}${name}-${file}.json`),
  );
  for (const [chapter, { verses, texts: places }] of Object.entries(chapters)) {
    expect(JSON.parse(String(indexBytes?.subarray(...verses)))).toEqual(index[chapter]);
    // The first number is the position of the first paragraph in its list, and the other two are
    // byte offsets.
    for (const [slug, [first, ...bytes]] of Object.entries(places)) {
      // The range holds strings with commas between them, which become a list once brackets are
      // put round them.
      const paragraphs = JSON.parse(`[${textBytes?.subarray(...bytes)}]`);
      expect(texts[slug]?.slice(first, first + paragraphs.length)).toEqual(paragraphs);
    }
  }
});
