import { expect, test } from 'vitest';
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
  expect(sections.map(({ author }) => author)).toEqual(['John Edward Clarke', undefined]);
  const [blocks] = sections.map((section) => withOthersWordsApart(section).blocks);
  expect(blocks?.map(({ author }) => author)).toEqual([
    ...[undefined, undefined],
    ...[undefined, 'Adam Clarke', 'Adam Clarke', ''],
    ...[undefined, undefined],
  ]);
});

test('a comment that ends with another’s line is not by him', () => {
  const comment = p('He loved his friends. Veritas vincit—Truth prevails.—Calvin.');
  const sections = withAuthors('henry-new-testament', [{ title: 'John 15', blocks: [comment] }]);
  const [chapter] = sections.map(withOthersWordsApart);
  expect(chapter).toMatchObject({ author: 'Matthew Henry', blocks: [{ author: '' }] });
});
