import { expect, test } from 'vitest';
import { parseTranscript } from './parseTranscript';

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
])('names the speakers and their sides %s', (_, speakers, sides) => {
  const text = speakers
    .map((speaker) => `${speaker}: ${speech}\nFIRST: so.\nMATT. 28:19. Go.`)
    .join('\n  ');
  const { content } = parseTranscript(text, 'debate.txt');
  expect(content.map(({ speaker }) => speaker)).toEqual(speakers);
  expect(content.map(({ side }) => side)).toEqual(sides);
});

test('a moderator who is called by his name takes no side', () => {
  const speakers = ['MR. BROWN', 'MR. RICE', 'MR. BROWN', 'MR. CAMPBELL'];
  const text = speakers.map((it) => `${it}: ${it === 'MR. BROWN' ? 'Order.' : speech}`).join('\n');
  const { content } = parseTranscript(text, 'debate.txt');
  expect(content.map(({ side }) => side)).toEqual([undefined, 'left', undefined, 'right']);
});
