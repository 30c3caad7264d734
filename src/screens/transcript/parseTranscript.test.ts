/*
 * Feeds small made-up transcripts to `parseTranscript` and compares the speakers, sides, texts and
 * footnotes that come back. The rules for names and notes are checked only through that one
 * function, so a change in `speakers.ts` or `findFootnotes.ts` shows up here. The texts are built
 * so that one rule at a time decides, often by a single line end or blank line.
 */
import { expect, test } from 'vitest';
import { parseTranscript } from './parseTranscript';

// "JONES." begins a new segment by its capitals and full stop, but without a colon its speaker
// remains Unknown. "MR" has fewer than three letters, so its line stays in the speech of Smith.
// Note 1 is given twice and the later one wins; "3" has no words after it and is no note.
test('cuts a transcript into speeches, with their markers and footnotes', () => {
  const lines = [
    '  Held in the town hall',
    'JOHN SMITH: I affirm [1] and again [2].',
    'MR: is too short to be a speaker',
    'JONES. I deny it, and will say at some length why: thus.',
    '[1] First thought',
    '2. Second note  ',
    '1 Better thought',
    '3',
    'is no note',
  ];
  // Joined with `\r\n`, to show that such line ends leave no trace in the text.
  const { title, content, footnotes } = parseTranscript(lines.join('\r\n'), 'smith-jones.txt');

  expect(title).toBe('smith jones');
  expect(content.map(({ speaker }) => speaker)).toEqual(['Unknown', 'JOHN SMITH', 'Unknown']);
  expect(content[1]).toEqual({
    id: 1,
    speaker: 'JOHN SMITH',
    side: 'left',
    text: 'I affirm ||FN:1|| and again ||FN:2||.\nMR: is too short to be a speaker',
    markers: [
      { id: '1', segmentIndex: 1 },
      { id: '2', segmentIndex: 1 },
    ],
  });
  expect(footnotes).toEqual({ 1: 'Better thought', 2: 'Second note' });
});

/**
 * Long enough to outweigh a short remark, since the two sides go to those with the most text.
 */
const speech = 'It is written, and I will show it at length. '.repeat(3);

test.each([
  ['by their titles', ['MR. RICE', 'DR. J. W. PORTER', 'MR. RICE'], ['left', 'right', 'left']],
  ['after a moderator', ['THE CHAIRMAN', "MR. O'KANE", 'McGARVEY'], [undefined, 'left', 'right']],
  ['by longer and shorter names', ['N. L. RICE', 'A. CAMPBELL', 'RICE'], ['left', 'right', 'left']],
  [
    'with a remark or their place',
    ['MR. RICE (opening)', 'ELDER W. W. SMITH, OF KENTUCKY', 'MR. RICE'],
    ['left', 'right', 'left'],
  ],
  [
    'with a remark in other dress',
    ['Finch', 'Marlow [interrupting]', 'Finch (rising)', 'Marlow, in reply'],
    ['left', 'right', 'left', 'right'],
  ],
])('names the speakers and their sides %s', (_, speakers, sides) => {
  // "FIRST:" is an ordinal and "MATT." is followed by a digit, so neither may begin a speech. The
  // next speaker is indented by two spaces, which must not hide him.
  const text = speakers
    .map((speaker) => `${speaker}: ${speech}\nFIRST: so.\nMATT. 28:19. Go.`)
    .join('\n  ');
  const { content } = parseTranscript(text, 'debate.txt');
  expect(content.map(({ speaker }) => speaker)).toEqual(speakers);
  expect(content.map(({ side }) => side)).toEqual(sides);
});

// "Objection:" stands under a line that ends with a colon, so the line break alone would let it
// pass as a name; the list of words for parts of a speech keeps it out. "Ann Ames" has no title
// and counts because the line above her ends a sentence and her name isn't among the words in
// small letters.
test('names in small letters are told from the parts of a speech', () => {
  const lines = [
    'Mr. Walker: I affirm it. Paul says:',
    'Objection: He does not.',
    'Again: I say so again.',
    'Mr. Campbell: I deny it.',
    'Again: I do.',
    'Ann Ames: From the gallery, I ask:',
    'Who says so?',
    'Mr. Walker: MY THIRD REASON is this.',
    'MY FOURTH REASON: it is written.',
    'Ann Ames: Thank you.',
  ];
  const { content } = parseTranscript(lines.join('\n'), 'debate.txt');
  const names = ['Mr. Walker', 'Mr. Campbell', 'Ann Ames', 'Mr. Walker', 'Ann Ames'];
  expect(content.map(({ speaker }) => speaker)).toEqual(names);
  expect(content[0]?.text).toContain('Objection: He does not.');
});

// In the last case "God:" follows lines that end with "of", within a sentence. "Faith:" follows a
// full stop, but "faith" is also a word of the text and the name opens no paragraph, so it remains
// with Baker.
test.each([
  ['he speaks once', 'Baker: I affirm.\n\nHolt: I deny.\n\nBaker: I close.', 'Baker Holt Baker'],
  ['no line is empty', 'Baker: I affirm.\nHolt: I deny.\nBaker: I close.', 'Baker Holt Baker'],
  [
    'his name is a word of the text',
    'Stone: On tables of stone.\n\nCarver: No.\n\nStone: Yes.',
    'Stone Carver Stone',
  ],
  [
    'the lines were broken by hand',
    'Baker: Hear the word of\nGod: for the word of\nGod: is sure.\nFaith: by faith we stand.\n\nHolt: So be it.',
    'Baker Holt',
  ],
])('a speech begins with a name in small letters, also where %s', (_, text, names) => {
  const { content } = parseTranscript(text, 'debate.txt');
  expect(content.map(({ speaker }) => speaker).join(' ')).toBe(names);
});

// `after` is what the last speaker adds once the notes are over. In that case the line of Mr. Bell
// must end note 2 instead of going on with it.
test.each([
  ['[1] In 1843.\n[2] The reporter adds that he was hardly heard.', ''],
  ['1. In 1843.\n2. The reporter adds that he was hardly heard.', ''],
  ['Footnotes:\n\n[1] In 1843.\n\n[2] The reporter adds that\nhe was hardly heard.', ''],
  [
    '[1] In 1843.\n[2] The reporter adds that he was hardly heard.\nMR. BELL: So be it.',
    ' So be it.',
  ],
])('footnotes are no words of the last speaker: %s', (notes, after) => {
  // Lines that look like notes but belong to the speech: "1." and "2." stand before the closing
  // notes, and "[1] true." follows a line that ends with "and", within a sentence.
  const speech =
    'MR. RICE: I said so [1] once.\n1. It is true.\n2. It is good [2] and\n[1] true.\nGood night.';
  const { content, footnotes } = parseTranscript(`${speech}\n\n${notes}`, 'debate.txt');
  expect(footnotes).toEqual({
    1: 'In 1843.',
    2: 'The reporter adds that he was hardly heard.',
  });
  const said =
    'I said so ||FN:1|| once.\n1. It is true.\n2. It is good ||FN:2|| and\n||FN:1|| true.\nGood night.';
  expect(content.map(({ text }) => text).join(' ')).toBe(said + after);
});

// T. and A. are two initials under one surname, so "MR. CAMPBELL" without an initial can't be
// given to either and gets no side. The voice is a person of its own, but says too little to be
// among the two.
test('two debaters of one surname stand on two sides, and whoever asks them on none', () => {
  const speakers = [
    'THOMAS CAMPBELL',
    'ALEXANDER CAMPBELL',
    'T. CAMPBELL',
    'A VOICE',
    'MR. CAMPBELL',
  ];
  const text = speakers.map((it) => `${it}: ${it === 'A VOICE' ? 'Why?' : speech}`).join('\n');
  const { content } = parseTranscript(text, 'debate.txt');
  expect(content.map(({ side }) => side)).toEqual(['left', 'right', 'left', undefined, undefined]);
});

// Brown speaks first and has no word such as "Chairman" in his name. Two times "Order." is still
// less text than one speech, so left goes to Rice, the first of the two debaters.
test('a moderator who is called by his name takes no side', () => {
  const speakers = ['MR. BROWN', 'MR. RICE', 'MR. BROWN', 'MR. CAMPBELL'];
  const text = speakers.map((it) => `${it}: ${it === 'MR. BROWN' ? 'Order.' : speech}`).join('\n');
  const { content } = parseTranscript(text, 'debate.txt');
  expect(content.map(({ side }) => side)).toEqual([undefined, 'left', undefined, 'right']);
});
