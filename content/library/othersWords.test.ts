/*
 * Checks which paragraphs are taken from the author of a section, and to whom they are given.
 * Sections are built by hand, passed through `withOthersWordsApart` or `withScriptureApart`, and
 * judged by the `author` of the blocks that come back. There, undefined means that no author was
 * set on the block, an empty string that the words are another's and no one is named, and a name
 * that he signed them.
 */
import { expect, test } from 'vitest';
import type { Block, Section } from './book';
import { withOthersWordsApart, withScriptureApart } from './othersWords';

const p = (text: string): Block => ({ type: 'p', text });
const writersIn = (section: Section) => withOthersWordsApart(section).blocks.map((it) => it.author);
/**
 * With 45 characters this is still a line to `isLine`, whose limit is 75, so alone it doesn't
 * count as prose. Its "that" and "with" keep it from being taken for Latin.
 */
const LONG = 'oil burns in a lamp that is trimmed with care';

// A paragraph without a second item must come back with no author. The paragraphs of a case form
// one section, so their order matters: an open quotation mark or the opening of a list bears on
// those below. After "has been urged:", the item "1." stays the author's, since `ITEM` wants
// brackets, while "(a)" and "(b)" after "has been argued on these grounds:" are given to others.
test.each<[string, ...[text: string, author?: string][]]>([
  [
    'a quotation',
    [`"${LONG}."`, ''],
    [`April 7. "${LONG}."`, ''],
    [`He says, "${LONG}" (p. 9).`, ''],
    [`"Oil," he said, "${LONG}."`, ''],
    [`"${LONG}." * * * "${LONG}."`, ''],
    [`"${LONG}, and ${LONG}." p. 74.`, ''],
    [`"${LONG}." * * * So it ${LONG}.`, ''],
    [`So it ${LONG}. History of Lamps, vol. ii. p. 74.`, ''],
    [`So it ${LONG}. See History of Lamps, vol. ii. p. 74.`],
    [`"${LONG}." Ames on the Burning of Lamps, Part II., fol. 99.`, ''],
  ],
  [
    'an objection',
    [`Objection first. So it ${LONG}.`, ''],
    [`Answer. So it ${LONG}.`],
    [`Objec. 4. So it ${LONG}.`, ''],
    [`Ans. So it ${LONG}.`],
    [`Objection 2. It smokes. Answer. So it ${LONG}.`],
  ],
  [
    'his own list below what others hold',
    ['That lamps are old has been urged:'],
    [`1. So it ${LONG}. But no.`],
  ],
  [
    'a list of what others hold',
    ['That lamps are old has been argued on these grounds:'],
    [`(a) that ${LONG};`, ''],
    [`(b) that ${LONG}.`, ''],
    ['But this is no proof.'],
  ],
  [
    'objections that the author names in one sentence and lists in the next',
    ['Some difficulties have been alleged. The chief of these are:'],
    [`(1) that ${LONG}.`, ''],
  ],
  [
    'a list whose source is named',
    ['All the rest is late (Ames, Lamps, 181):'],
    [`(1) that ${LONG}.`, ''],
  ],
  [
    'arguments against which the author turns, but not his own',
    ['The arguments in favor of oil are:'],
    [`(a) So it ${LONG}.`, ''],
    ['These arguments are inconclusive:'],
    [`(a) So it ${LONG}.`],
    ['On the other hand, some arguments favor wax:'],
    [`(a) So it ${LONG}.`],
  ],
  ['his own words', [`He said that "oil" ${LONG}.`], ['"My Lamp."']],
  ['a long quotation', [`"${LONG}.`, ''], [LONG, ''], [`${LONG}."`, ''], [LONG]],
  [
    'a long quotation whose middle has no marks',
    [`"${LONG}:`, ''],
    [`1. ${LONG}.`, ''],
    [`${LONG}.`, ''],
    [`"${LONG}."`, ''],
    [LONG],
  ],
  [
    'one that is never closed, and the next',
    [`"${LONG}.`, ''],
    [LONG],
    ['Another is this:'],
    [`"${LONG}."`, ''],
  ],
  [
    'what the printer says',
    ['All rights reserved.', ''],
    ['Set up and electrotyped. Published June, 1904.', ''],
    ['Printed sermons are read by few, and lamps by all.'],
  ],
  ['his own list', ['Paul says that there are two lamps:'], [`1. ${LONG}`], [`2. ${LONG}`]],
  [
    'how a word is spoken, and a list',
    ['lam-pus, o-le-um (lampos):'],
    ['Two lamps in Egypt:'],
    [`(1) ${LONG}`],
  ],
  ['a line of Latin', ['The poet also knew it.'], ['Oleum domini lucernis servatur.', ''], [LONG]],
  [
    'a translator',
    [`${LONG}.—Ray; who remarks that it burns.`, ''],
    [`${LONG}.—Ray. First edition, 1535.`, ''],
  ],
  [
    'a long quotation with a verse in it',
    [`"Oil," says Ames, "${LONG}, and he sang:`, ''],
    ["'Lamps that burn\nAt night return.'", ''],
    [`He said, 'Oil burns.' ${LONG}."`, ''],
    [LONG],
  ],
  [
    'a list in a quotation, which the author follows up',
    ['Ames says, "There are two:', ''],
    ['1. Lamps burn.', ''],
    [`2. ${LONG}." So he held, and ${LONG}.`],
  ],
  [
    'a quotation whose end another hides, in the paragraph where it begins',
    [`Ames says, "${LONG}. He has "oil," too. ${LONG}.`, ''],
    [LONG, ''],
    [`${LONG}."`, ''],
  ],
  [
    'what goes on below a verse in a long quotation',
    ['He wrote:'],
    [`"${LONG}.`, ''],
    ["'Lamps that burn at night return.'", ''],
    [`So ${LONG}.`, ''],
    [`"${LONG}."`, ''],
    [LONG],
  ],
  [
    'a paragraph whose opening mark the print has lost',
    [`"${LONG}."`, ''],
    [`So ${LONG}, and he says, 'Oil burns in lamps.'`, ''],
    [`"${LONG}."`, ''],
    [`So ${LONG}, and he says, 'Oil burns in lamps.'`],
  ],
  ['a quotation that nothing opens', ['Oil is thus defined:'], [`${LONG}."`, ''], [LONG]],
  ['a motto', [LONG, 'Ann Lee'], ['—Rev. Ann Lee.', ''], [`"${LONG}."—Amos Ames.`, 'Amos Ames']],
  [
    'a quotation in single marks',
    [`'Oil ${LONG}.'`, ''],
    [`'Oil ${LONG}.'—Amos Ames.`, 'Amos Ames'],
  ],
  ['a comment on words in single marks', [`'Oil' is a term. ${LONG}. 'Oil burns.'`]],
  ['a comment that has lost a mark', [`"Oil" is a term. ${LONG}, and it is called "fat.`]],
  ['what a surname signs', [`All ${LONG}.—Carlyle.`, ''], [`All ${LONG}.—M’CRIE.`, '']],
  ['what gives its source', [`All ${LONG}.—ALEX. AMES, in The Lamp, Vol. I., p. 5.`, '']],
  ['what ends in its page', [`All ${LONG}.—Ames, page 31.`, '']],
  ['what two have signed', [`"${LONG}." —Amos Ames. "${LONG}." —Ann Lee.`, '']],
  [
    'a letter with marks at its ends',
    ['"My dear Parents,', ''],
    [LONG, ''],
    [`${LONG}." She then went home, and ${LONG}.`],
  ],
  [
    'what he himself said',
    ['So I said to him:'],
    [LONG],
    ['It follows:'],
    ['1. Lamps burn.'],
    ['For two reasons:'],
    ['Lamps burn.'],
    ['If they say, It is dark:'],
    ['Lamps burn.'],
  ],
  [
    'a list of books',
    ['These are on lamps:'],
    ['C. Hahn. On Oil.'],
    ['A. Hahn. On Wicks.'],
    ['C. Ames. On Lamps.'],
  ],
  ['a verse', [LONG], ['Lamps that burn\nAt night return', '']],
  [
    'a verse whose lines are paragraphs',
    [LONG],
    ['O lamp that burns so bright!', ''],
    ['Who gave thee oil to-day?', ''],
    ['Thou shinest in the night—', ''],
    ['When wilt thou burn away?', ''],
    [LONG],
  ],
  ['a verse that runs on', ['When night has come, and lamps', ''], ['Are lit in every house.', '']],
  [
    'short paragraphs of prose',
    ['They had no oil.'],
    ['We had ten lamps.'],
    ['Then came the night.'],
  ],
  ['what a meeting resolved', ['Resolved, That lamps be lit.', '']],
  [
    'a source that is no man',
    [`"${LONG}."—Matthew.`, ''],
    [`"${LONG}."—The Baptist Magazine.`, ''],
  ],
])('%s has its own author', (_, ...lines) => {
  // The section has no author, which keeps the rules for private papers and for poems out of these
  // cases: what is quoted or in verse is then another's.
  const section = { title: 'Oil', blocks: lines.map(([text]) => p(text)) };
  expect(writersIn(section)).toEqual(lines.map(([, author]) => author));
});

test('who signs a piece has not written the lines that he quotes in it', () => {
  // At 79 characters this is just too long for a line, so it counts as the prose that
  // `followsProse` looks for above the quotation. Cut below 75, it would no longer do so, and the
  // lines below would stay Ann Lee's.
  const lines = ['He sang of it, as the poet does in these lines, which all the town still knows:'];
  lines.push(
    '"Or if thy lamp',
    `Delight thee more, ${LONG}, and ${LONG},`,
    'Light mine." —Ann Lee.',
  );
  // The blocks come in signed already. The quoted ones lose that name before any signature is
  // read, even the last, which ends in it.
  const blocks = lines.map((text) => ({ ...p(text), author: 'Ann Lee' }));
  expect(writersIn({ title: 'Oil', blocks })).toEqual(['Ann Lee', '', '', '']);
});

test('a name below mottoes signs all that stand in italics above it', () => {
  const motto = (text: string): Block => ({ type: 'p', text: [{ text, em: true }] });
  // The signature is at 3 and the nearest block above it that isn't in italics is at 0, so the
  // name goes to 1 and 2. The signature itself gets an empty author, and the motto below it is
  // left alone.
  const blocks = [p(LONG), motto(LONG), motto(LONG), p('—Rev. Ann Lee, M.A.'), motto(LONG)];
  expect(writersIn({ title: 'Oil', blocks })).toEqual([
    ...[undefined, 'Ann Lee', 'Ann Lee', '', undefined],
  ]);
});

test('a dialogue is his who wrote it, whoever speaks in it', () => {
  const blocks = [p('Then Amos said:'), p(`"${LONG}."`)];
  // It takes both the title and an author for the section to be returned as it came; otherwise the
  // quoted answer would be set apart.
  const dialogue = { title: 'Dialogue of Ann Lee with Amos', author: 'Ann Lee', blocks };
  expect(writersIn(dialogue)).toEqual([undefined, undefined]);
});

test('a journal in quotation marks is by its writer, and what the editor adds is not', () => {
  // Two of three paragraphs are quoted, and 2 * 2 > 3 makes the section mostly quoted. With
  // "Journal" in the title and an author given, the rule turns round: the paragraph without marks
  // is another's.
  const blocks = [p('He now went north.'), p(`"${LONG}.`), p(`"${LONG}."`)];
  expect(writersIn({ title: 'Journal', author: 'Ann Lee', blocks })).toEqual([
    '',
    undefined,
    undefined,
  ]);
});

test('a chapter of a memoir that is mostly quoted stays its author’s, and the quotations do not', () => {
  // Again two of three are quoted, but "Cardiff" names no private papers, so the marks keep their
  // usual meaning.
  const blocks = [p('He wrote this:'), p(`"${LONG}.`), p(`"${LONG}."`)];
  expect(writersIn({ title: 'Cardiff', author: 'Ann Lee', blocks })).toEqual([undefined, '', '']);
});

test('advertisements are not by the author', () => {
  const blocks = ['Lamps, 6d.', 'They burn well.—Amos Ames.'].map((it) => ({
    ...p(it),
    isAd: true,
  }));
  // The section loses its author only because all its blocks are ads. An ad may still name who
  // signs it, as the second does.
  expect(withOthersWordsApart({ title: 'Advertisements', blocks })).toMatchObject({
    author: '',
    blocks: [{ author: '' }, { author: 'Amos Ames' }],
  });
});

test('a verse that is printed as a paragraph is not by the author, but his comment on it is', () => {
  const verse = 'Thy word is a lamp unto my feet, and a light';
  // This begins with the verse as well, but italics followed by a dash make it a comment, so
  // `isScripture` is given an empty text in its place.
  const comment: Block = { type: 'p', text: [{ text: verse, em: true }, { text: '—By night.' }] };
  const section = { title: 'Oil', blocks: [p(verse), p(LONG), comment] };
  const { blocks } = withScriptureApart(section, (words) => words.startsWith(verse));
  expect(blocks.map(({ author }) => author)).toEqual(['', undefined, undefined]);
});

test('between verses, one that another Bible words otherwise is a verse, too', () => {
  // The first pass finds only 1 and 3. Then 0 is accepted because nothing stands above it and a
  // verse below, and 2 because it has one on both sides. The last has a verse above but nothing
  // below, so it isn't asked about again.
  const blocks = ['Judge not.', 'A verse.', 'Cloath it.', 'A verse.', LONG].map(p);
  const isScripture = (words: string, isAmongVerses = false) =>
    isAmongVerses || words === 'A verse.';
  const section = withScriptureApart({ title: 'Oil', blocks }, isScripture);
  expect(section.blocks.map(({ author }) => author)).toEqual(['', '', '', '', undefined]);
});
