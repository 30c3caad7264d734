/*
 * Checks which blocks `withAuthors` gives to the author of a work and which it sets apart. An
 * empty author marks a block as somebody else's; an undefined one leaves it to the author of its
 * section. The first test goes through whole works as tables of blocks, the second through a
 * signed notice.
 */
import { expect, test } from 'vitest';
import type { Block, Section } from '../book';
import { withAuthors } from './authors';

const p = (text: string): Block => ({ type: 'p', text });
const h2 = (text: string): Block => ({ type: 'h2', text });
const h3 = (text: string): Block => ({ type: 'h3', text });

// Each row is a title, then the blocks of the work with whether they are his. In the work of two
// versions, the second "Chapter II" repeats the number of the heading before it, so the one
// paragraph below it already counts as the longer version.
test.each<[string, ...[block: Block, isHis: boolean][]]>([
  [
    'On Water',
    [p('This treatise was written late.'), false],
    [p('[Translated by a Friend.]'), false],
    [h3('Chapter I. Of Notes in Music'), true],
    [p('Water cleans.'), true],
    [h2('Additional Note'), false],
    [h3('On Chapter I'), false],
    [p('Our author is mistaken.'), false],
  ],
  ['The Epistle to the Wells', [p('Greeting.'), true], [h3('Chapter I'), true], [p('Dig.'), true]],
  [
    'On Springs',
    [h3('Chapter I'), true],
    [p('They rise.'), true],
    [h3('Epistle of Probus to the Wells'), false],
    [p('Rise!'), false],
    [h3('Chapter II'), true],
    [p('They fall.'), true],
  ],
  [
    'On Rivers',
    [p('They run.'), true],
    [p('N.B.—The following paragraphs are wanting in many mss.'), false],
    [p('They rest.'), true],
  ],
  ['On Seas', [p('[I insert this here.]'), false]],
  [
    'The Epistle to the Lakes Shorter and Longer Versions',
    [p('Greeting.'), true],
    [p('A greeting to all.'), false],
    [h3('Chapter I. Of Fish'), true],
    [p('Fish.'), true],
    [p('Fish, and obey your governors.'), false],
    [h3('Chapter II. Of Boats'), true],
    [p('Row.'), true],
    [h3('Chapter II. Of Sails'), true],
    [p('Sail, and obey.'), false],
  ],
  [
    'Dialogue of Tertullian with Probus',
    [p('And Probus said, “Do you dig?”'), true],
    [p('“Why do you dig?”'), false],
    [p('“For water.”'), true],
    [p('And he went.'), true],
  ],
])('in “%s” only what the Father wrote is his', (title, ...lines) => {
  // The section of level 1 has no text of its own: its title sets the author for the work after
  // it.
  const sections: Section[] = [
    { title: 'Tertullian', level: 1, blocks: [] },
    { title, level: 2, blocks: lines.map(([block]) => block) },
  ];
  const work = withAuthors(sections)[1];
  expect(work?.author).toBe('Tertullian');
  // In a dialogue his blocks carry his name, elsewhere they have no author, so the test only asks
  // whether the author is empty.
  expect(work?.blocks.map(({ author }) => author !== '')).toEqual(lines.map(([, isHis]) => isHis));
});

test('a professor has signed his notice, and not the earlier one below it', () => {
  // The signer's name ends at the first comma, which leaves "D.D." out.
  const title = 'Introductory Notice by Professor A. Lee, D.D.';
  const lines = ['It is a homily.', 'The following is the Edinburgh Introductory Notice:—', 'So.'];
  const [notice] = withAuthors([{ title, blocks: lines.map(p) }]);
  expect(notice?.author).toBe('A. Lee');
  expect(notice?.blocks.map(({ author }) => author)).toEqual([undefined, '', '']);
});
