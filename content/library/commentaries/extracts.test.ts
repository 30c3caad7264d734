/*
 * Checks whom withExtractsSigned names as the author of the blocks in a psalm, going by the name
 * at the end of a piece. Small sections are built by hand and passed through it, and the authors
 * of their blocks are compared in order. A name is expected where the signature is plain, an empty
 * author where the words are another's but nobody can be named, and undefined where a block counts
 * as Spurgeon's own or is a heading. Signers are found from the paragraphs of one whole call, so
 * several tests add a signed extract just to supply a name.
 */
import { expect, test } from 'vitest';
import type { Block, Section, Text } from '../book';
import { withExtractsSigned } from './extracts';

const h2 = (text: string): Block => ({ type: 'h2', text });
const p = (text: Text): Block => ({ type: 'p', text });
/**
 * The heading is what makes the paragraphs below it count as extracts. It takes index 0 and gets
 * no author itself, so the texts start at index 1.
 */
const extracts = (...texts: string[]): Section => ({
  title: 'Psalm 1',
  blocks: [
    { type: 'h2', text: 'Explanatory Notes and Quaint Sayings' },
    ...texts.map((text): Block => ({ type: 'p', text })),
  ],
});

// Each row runs as a call of its own, so a name in one row cannot help another to be recognized.
// The rows without a name end in something that might pass for one, such as a single capitalized
// word, the title of a work or the last words of a sentence.
test.each([
  ['"He thinks of men." John Calvin, 1509-1564.', 'John Calvin'],
  ["The firm ground. —Thomas Watson's Saints Spiritual Delight, 1660.", 'Thomas Watson'],
  ['His leaf was green. A. P. Stanley, D.D., in "Sinai and Palestine."', 'A. P. Stanley'],
  ['He is patient. Condensed from a Sermon by Charles Bradley. 1838.', 'Charles Bradley'],
  ['He saith, "Fear not." Augustine.', 'Augustine'],
  ['Vows are good. Sermon by Henry Hurst, A.M., in "The Exercises."', 'Henry Hurst'],
  ['He speaks. G. Rogers, Tutor of the College.', 'G. Rogers'],
  ['This is for them G. J. K.', 'G. J. K.'],
  ['Be merciful. —Tertullian, quoted by Neale and Littledale.', 'Tertullian'],
  ['He is gentle. Thomas Aquinas, quoted by J. M. Neale.', 'Thomas Aquinas'],
  ['A song of love. John French and George Skinner.', 'John French and George Skinner'],
  ['He sings. A. C. Jennings and W. H. Lowe, 1875.', 'A. C. Jennings and W. H. Lowe'],
  ['They sowed in tears. Obedientia.', ''],
  ['They praise him. C.H.S.', 'C. H. Spurgeon'],
  ['They praise him. —C. H. S. Suggested by a hymn.', 'C. H. Spurgeon'],
  ['He reigns. John Richardson, Bishop of Ardagh, 1655.', 'John Richardson'],
  ['Such was the love of David.', ''],
  ['It is a song. "Plain Commentary," 1859.', ''],
  ['Let us praise the Lord our God.', ''],
  ['Joseph Hart in one hymn speaks of night. So it is good. —Biblical Treasury.', ''],
])('an extract that ends with %s is by "%s"', (text, author) => {
  const [signed] = withExtractsSigned([extracts(`Verse 1. ${text}`)]);
  expect(signed?.blocks.at(-1)?.author).toBe(author);
});

test('a long extract is signed once, and a surname stays one', () => {
  const right = Array.from({ length: 3 }, () => 'Verse 1. He rests. Thomas Cobbet.');
  // Verse 2 runs over two paragraphs. The first gets an empty author at the start, which is
  // replaced when the second is signed, because the piece stays open until then. "Verse 3." opens
  // a new piece, whose bare surname must not be filled out from the full name above.
  const lines = ['Verse 2. He sleeps.', 'He wakes. Thomas Cobbet.', 'Verse 3. He sings. Cobbet.'];
  const [signed] = withExtractsSigned([extracts(...right, ...lines)]);
  const authors = signed?.blocks.map(({ author }) => author);
  // Three signed paragraphs and the two of verse 2 make five.
  const cobbet = Array.from({ length: 5 }, () => 'Thomas Cobbet');
  expect(authors).toEqual([undefined, ...cobbet, 'Cobbet']);
});

test('a hint that stands there again without the name is by the same man', () => {
  // These are 82 characters, just above the 80 that signRepeated asks for. A shorter hint would
  // stay without an author.
  const hint = 'The Lord gives an ear to hear his word, a mouth to confess it, a heart to love it.';
  // The labels differ, so the repeated hint is recognized only once "Verses 6-8. " and "Verses 6,
  // 8. " are cut off: the signed text then starts with the unsigned one. "He hears." is too short
  // to be compared and stays undefined.
  const hints = [
    `Verses 6-8. ${hint} —James Merrick.`,
    `Verses 6, 8. ${hint}`,
    'Verse 9. He hears.',
  ];
  const section = { title: 'Psalm 40', blocks: [h2('Hints to Preachers'), ...hints.map(p)] };
  const merrick = extracts('Verse 1. He hears. James Merrick.');
  const signed = withExtractsSigned([merrick, section]).at(-1);
  const authors = signed?.blocks.slice(1).map(({ author }) => author);
  expect(authors).toEqual(['James Merrick', 'James Merrick', undefined]);
});

test('who is named above his verse has not written what leads to it', () => {
  // Because the next paragraph begins with a curly “, the piece is left open here, and Giles
  // Fletcher is not taken for its signer. The name below the verse then goes to both paragraphs. A
  // straight quotation mark would not hold the piece open.
  const prose = 'Verse 1. So sings a poet: namely, Giles Fletcher, in his “Songs.”';
  const [signed] = withExtractsSigned([extracts(prose, '“No sorrow now.” John Mason Neale.')]);
  expect(signed?.blocks[1]?.author).toBe('John Mason Neale');
});

// A row may hold several blocks, and for each of them an empty author is expected. Undefined would
// not do, as that would leave the words to Spurgeon.
test.each<[string, ...Block[]]>([
  [
    'several extracts in one paragraph',
    p([
      { text: 'Whole Psalm. A song. ' },
      { text: 'John Trapp. Whole Psalm.', em: true },
      { text: ` It ${'is sung '.repeat(30)}. —Matthew Henry.` },
    ]),
  ],
  [
    'two extracts in one paragraph',
    p(`Verse 1. He weeps. John Trapp. “He ${'sang and '.repeat(30)}wept.” Matthew Henry.`),
  ],
  [
    'an extract on which Spurgeon remarks without a stop',
    p('Verse 1. He reads. John Trapp Brethren, note this! C.H.S.'),
  ],
  [
    'several extracts above a verse',
    p([
      { text: 'He sings. ' },
      { text: 'John Trapp. Whole Psalm.', em: true },
      { text: ` It ${'is sung '.repeat(30)}.` },
    ]),
    p('“Sing ye.”'),
  ],
  [
    'an extract that breaks off',
    p('Verse 1. Thomas Watson in his “Songs”, as he cries —'),
    p('“O.”'),
  ],
  [
    'an extract that goes on below a quotation',
    p('Verse 1. We have to wait for what is to come.'),
    p('“Wait for a life that is reserved for this.” —Robert Browning.'),
    p('And so we wait.'),
  ],
  [
    'an extract on which Spurgeon remarks',
    p('Verse 1. He sleeps. —John Trapp. (We cannot accept this. —C.H.S.)'),
  ],
  [
    'a sermon at another’s funeral',
    p('Verse 1. He rests. “Rest,” preached as a Funeral Sermon for Rev. John Trapp, M.A., 1822.'),
  ],
  [
    'what somebody denies who is named last',
    p('Verse 1. It is a harp. Trapp, on the other hand, says that it is a song.'),
  ],
  [
    'what is told of a man, and signed with his name',
    p(`Verse 1. It is told of Trapp that he ${'sang and '.repeat(30)}slept. John Trapp.`),
  ],
  [
    'what a collector has from an unknown writer',
    p('Verse 1. He rests. Anon., in “Songs”; by John Trapp. 1854.'),
  ],
  ['what Spurgeon translated', p('Verse 1. He sleeps. John Trapp, rendered freely by C. H. S.')],
])('nobody is named for %s', (_, ...blocks) => {
  // John Trapp signs an extract first, so that his name is known and the rows are refused for how
  // they use it. That extract closes its own piece, so a row without a verse label still starts
  // afresh.
  const { title, blocks: others } = extracts('Verse 1. He rests. John Trapp.');
  const [signed] = withExtractsSigned([{ title, blocks: [...others, ...blocks] }]);
  // The heading and Trapp's own extract are skipped.
  expect(signed?.blocks.slice(2).map(({ author }) => author)).toEqual(blocks.map(() => ''));
});

// A row gives a first group of blocks with its expected authors, then a second group with its own,
// to show that an author found in one does not spread to the other. "Ver. 2." or the h3 heading
// starts the new piece. In the exposition, the paragraph right after that heading stays
// Spurgeon's, while "Songs." between it and the signed one gets an empty author.
test.each([
  [
    'an outline is by whom signs it, and else Spurgeon’s',
    [h2('Hints to Preachers'), p('Ver. 1. Rest.'), p('1. In God.'), p('2. In hope. —G.R.')],
    [undefined, 'G. R.', 'G. R.', 'G. R.'],
    [p('Ver. 2. Joy.'), p('1. Its source. I. Comes from God.')],
    [undefined, undefined],
  ],
  [
    'an outline from a paper is not Spurgeon’s',
    [h2('Hints to Preachers'), p('Ver. 1. Rest.'), p('1. In God. —From “The Study,” 1873.')],
    [undefined, '', ''],
    [p('Ver. 2. Joy. Whence? From duty.')],
    [undefined],
  ],
  [
    'of extracts that stand in the exposition, Spurgeon wrote none',
    [h2('Exposition'), p('He rests.'), p('He sleeps. Amen and Amen.')],
    [undefined, undefined, undefined],
    [
      { ...h2('Psalm 1:2'), type: 'h3' },
      p('He sings.'),
      p('Songs.'),
      p('It is sweet. John Trapp.'),
    ],
    [undefined, undefined, '', 'John Trapp'],
  ],
] as [string, Block[], unknown[], Block[], unknown[]][])(
  '%s',
  (_, first, writers, second, others) => {
    // This section only supplies Trapp's name. The blocks under test stand in the second section,
    // and the result for this one is skipped.
    const known = extracts('Verse 1. He rests. John Trapp.');
    const [, signed] = withExtractsSigned([
      known,
      { title: 'Psalm 2', blocks: [...first, ...second] },
    ]);
    expect(signed?.blocks.map(({ author }) => author)).toEqual([...writers, ...others]);
  },
);

test('an outline under a byline is by whom it names, and the next one is Spurgeon’s', () => {
  // The byline stands at index 1, after the heading. The search for the next outline starts beyond
  // index 2, so "Ver. 1-8." still belongs to the byline and "Ver. 1. Joy." at index 3 ends its
  // outline.
  const lines = ['Outlines on the Psalm, By Pastor A. B. Lee.', 'Ver. 1-8. Rest.', 'Ver. 1. Joy.'];
  const blocks = lines.map((text): Block => ({ type: 'p', text }));
  const hints: Block = { type: 'h2', text: 'Hints to Preachers' };
  const [signed] = withExtractsSigned([{ title: 'Psalm 1', blocks: [hints, ...blocks] }]);
  expect(signed?.blocks.map(({ author }) => author)).toEqual([
    undefined,
    'A. B. Lee',
    'A. B. Lee',
    undefined,
  ]);
});

test('hints under a byline for all of them are by whom it names, unless they are signed', () => {
  const lines = [
    'All the suggestions under this Psalm are by our friend, Rev. Amos Lee, Tutor of the College.',
    ...['Verse 1. Rest.', 'Verse 2. Joy. Ann B. Ray.', 'Verse 3. Peace.'],
  ];
  const blocks = [h2('Hints to the Village Preacher'), ...lines.map(p)];
  // Ann B. Ray signs an extract here too, so that her name is known when it ends a hint.
  const known = extracts('Verse 1. He rests. Ann B. Ray.');
  const [, signed] = withExtractsSigned([known, { title: 'Psalm 2', blocks }]);
  // The byline itself gets an empty author. Its name, read from "Rev." up to the comma, fills only
  // blocks whose author is still undefined, so the signature under verse 2 stands.
  const writers = ['', 'Amos Lee', 'Ann B. Ray', 'Amos Lee'];
  expect(signed?.blocks.slice(1).map(({ author }) => author)).toEqual(writers);
});
