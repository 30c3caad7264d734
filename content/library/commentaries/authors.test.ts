/*
 * Checks to whom the parts of a commentary are credited. Sections made by hand go through
 * `withAuthors` and then `withOthersWordsApart`, which shows the author of the section and of its
 * blocks. The last test compares two built books instead, and is skipped unless both are there:
 * where one quotes the other on a Psalm, the names must agree.
 */
import { readFileSync } from 'node:fs';
import { wordsOf } from '@core/bible/scriptureWords';
import { plainParagraphText } from '@core/books/paragraphText';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { expect, test } from 'vitest';
import { FOLDER } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';
import type { Block, Section } from '../book';
import { withOthersWordsApart } from '../othersWords';
import { withAuthors } from './authors';

const h3 = (text: string): Block => ({ type: 'h3', text });
const p = (text: string): Block => ({ type: 'p', text });

test('a chapter that another man wrote is his, but for what the commentator adds', () => {
  const chapter: Section = {
    title: 'Revelation 12',
    blocks: [
      ...[h3('Revelation 12:4'), p('The tail is long.')],
      ...[h3('Revelation 12:5'), p('Revelation 12:5 per Adam Clarke'), p('It is a figure.')],
      p('"Every day but one Satan is the accuser of all men."—Vayikra Rabba, fol. 3.'),
      ...[h3('Revelation 12:6'), p('She fled.')],
    ],
  };
  const sections = withAuthors('clarke-mark-to-revelation', [
    chapter,
    { title: 'Revelation 14', blocks: [] },
  ]);
  // Chapter 14 is not among those listed for this commentary, which has no shares by book either,
  // so it gets no author.
  expect(sections.map(({ author }) => author)).toEqual(['John Edward Clarke', undefined]);
  const [blocks] = sections.map((section) => withOthersWordsApart(section).blocks);
  // The byline credits itself and the paragraph after it to Adam Clarke. The quotation keeps its
  // empty author, and the next heading ends his part.
  expect(blocks?.map(({ author }) => author)).toEqual([
    ...[undefined, undefined],
    ...[undefined, 'Adam Clarke', 'Adam Clarke', ''],
    ...[undefined, undefined],
  ]);
});

test('a comment that ends with another’s line is his who wrote the rest', () => {
  const comment = p('He loved his friends. Veritas vincit—Truth prevails.—Calvin.');
  // John comes before Acts, the last book of Matthew Henry's share, so the chapter is his.
  const sections = withAuthors('henry-new-testament', [{ title: 'John 15', blocks: [comment] }]);
  const [chapter] = sections.map(withOthersWordsApart);
  expect(chapter).toMatchObject({ author: 'Matthew Henry' });
  expect(chapter?.blocks[0]?.author).toBeUndefined();
});

const [TREASURY, NOTES] = ['spurgeon-treasury-of-david', 'jamieson-fausset-brown'].map(
  (slug) => `/xml-v3/${slug}.xml`,
) as [string, string];
/** Fewer words on end may be the verse's. */
const RUN = 20;

/** By Psalm, what is said on it, and by whom. */
function onPsalms(path: string) {
  const sections = parseSectionsSync(readFileSync(FOLDER + path, 'utf8'), null, null, {
    windowed: true,
  }).filter(({ title }) => /^Psalm \d+$/.test(title));
  // The paragraph's author goes before the section's, and an empty string means that neither is
  // named.
  return sections.flatMap(({ title, author, paragraphs }) =>
    paragraphs.map((paragraph) => ({
      title,
      by: paragraph.author ?? author ?? '',
      words: wordsOf(plainParagraphText(paragraph)),
    })),
  );
}

test.runIf(hasContent(TREASURY, NOTES))(
  'the notes on the Psalms are by the man whom Spurgeon names where he quotes them',
  () => {
    const notes = onPsalms(NOTES).map((note) => ({ ...note, text: note.words.join(' ') }));
    const quoted = onPsalms(TREASURY).flatMap(({ title, by, words }) => {
      // Each run of 20 neighbouring words. A paragraph of 25 words has 6 of them, and one of fewer
      // than 20 has none.
      const runs = words.slice(RUN - 1).map((_, at) => words.slice(at, at + RUN).join(' '));
      const note = notes.find(
        (it) => it.title === title && runs.some((run) => it.text.includes(run)),
      );
      // Paragraphs without an author or a matching note are passed over. The name at the quotation
      // may hold more than the note's author, hence `includes`.
      return by && note ? [{ title, isHis: by.includes(note.by) }] : [];
    });
    // The exact list also fails when no quotation is found, so the test cannot pass by comparing
    // nothing.
    expect(quoted).toEqual([
      { title: 'Psalm 16', isHis: true },
      { title: 'Psalm 78', isHis: true },
    ]);
  },
);
