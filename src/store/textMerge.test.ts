/*
 * Checks the three-way merge from both ends. A table of single merges pins the exact text and
 * conflict flag, and each row is also merged with its sides swapped and then merged again with its
 * own result. A second test feeds every result back as the next base for ten rounds, to show that
 * repeated edits neither lose nor double a sentence.
 */
import { expect, test } from 'vitest';
import { mergeText, type TextFormat } from './textMerge';

/**
 * Each row holds name, format, base, mine, theirs, expected text and, where it is true, the
 * conflict flag. An undefined base means that there is none, while an empty string is a base
 * without paragraphs.
 */
const cases: [string, TextFormat, string | undefined, string, string, string, boolean?][] = [
  ['each takes its own paragraph', 'text', 'a\n\nb', 'a1\n\nb', 'a\n\nb1', 'a1\n\nb1'],
  ['what both added stays', 'text', 'a', 'a\nb', 'a\nc', 'a\nb\nc'],
  ['a removed paragraph stays away', 'text', 'a\nb\nc', 'a\nc', 'a\nb\nc1', 'a\nc1'],
  ['but not the new words in it', 'text', 'a\nb', 'a', 'a\nb1', 'a\nb1'],
  ['one line that both changed', 'text', 'old', 'mine', 'theirs', 'mine\ntheirs', true],
  ['a longer one holds the shorter', 'text', 'old', 'old and', 'old and new', 'old and new'],
  ['two first texts', 'text', '', 'mine', 'theirs', 'mine\ntheirs'],
  ['without a base nothing is removed', 'text', undefined, 'a\nb', 'b\nc', 'a\nb\nc'],
  ['two titles', 'line', 'Grace', 'Hope', 'Love', 'Hope / Love', true],
  [
    'blocks',
    'html',
    '<p>a</p><ul><li>b</li></ul>',
    '<p>a <b>1</b></p><ul><li>b</li></ul>',
    '<p>a</p><ul><li>b</li><li>c</li></ul>',
    '<p>a <b>1</b></p><ul><li>b</li><li>c</li></ul>',
  ],
  ['lines without a block', 'html', 'a', 'a<br>b', 'a<br><i>c</i>', 'a<br><i>c</i><br>b'],
  [
    'sentences of one paragraph',
    'text',
    'One. Two. End.',
    'One. Two. Mine. End.',
    'One, changed. Two. End.',
    'One, changed. Two. Mine. End.',
  ],
  [
    'a paragraph before a changed one',
    'text',
    'One.\nTwo.',
    'One. More.\nTwo.',
    'Zero.\nOne.\nTwo.',
    'One. More.\nZero.\nTwo.',
  ],
  [
    'one list',
    'html',
    '<ul><li>a</li><li>b</li></ul>',
    '<ul><li>a1</li><li>b</li></ul>',
    '<ul><li>a</li><li>b</li><li>c</li></ul>',
    '<ul><li>a1</li><li>b</li><li>c</li></ul>',
  ],
  [
    'one table, and one of its cells',
    'html',
    '<table><tbody><tr><td>a</td><td>b</td></tr></tbody></table>',
    '<table><tbody><tr><td>1</td><td>b1</td></tr></tbody></table>',
    '<table><tbody><tr><td>2</td><td>b</td></tr></tbody></table>',
    '<table><tbody><tr><td>1<br>2</td><td>b1</td></tr></tbody></table>',
    true,
  ],
  [
    'a sentence that is not closed in itself',
    'html',
    '<p>A <b>one. Two.</b> End.</p>',
    '<p>A <b>one. Two.</b> End. Mine.</p>',
    '<p>A <b>one. Two, changed.</b> End.</p>',
    '<p>A <b>one. Two, changed.</b> End. Mine.</p>',
  ],
  ['a picture', 'html', '', '<p>a</p>', '<p><img src="x"></p>', '<p><img src="x"></p><p>a</p>'],
];

test.each(cases)('%s', (_, format, base, mine, theirs, text, isConflict = false) => {
  expect(mergeText(format, mine, theirs, base)).toEqual({ text, isConflict });
  // Swapping the sides must change nothing, because the merge sorts the two versions first. That
  // order also shows in the expected texts: `a<br><i>c</i>` sorts before `a<br>b`, so c stands
  // above b although b is mine.
  expect(mergeText(format, theirs, mine, base)).toEqual({ text, isConflict });
  // Whoever meets the result with one of the two keeps the result.
  for (const earlier of [mine, theirs])
    expect(mergeText(format, earlier, text, base).text).toBe(text);
});

// The end is the closing markup that a new sentence must go in front of; plain formats have none.
test.each<[TextFormat, first: string, end: string]>([
  ['line', 'Grace', ''],
  ['text', 'Grace', ''],
  ['html', '<p>Grace</p>', '</p>'],
  ['html', '<ul><li>Grace</li></ul>', '</li></ul>'],
])('a %s that both change again and again has each sentence once', (format, first, end) => {
  const sentences: string[] = [];
  let text = first;
  for (let round = 1; round <= 10; round += 1) {
    const [mine = '', theirs = ''] = ['desk', 'train'].map((place) => {
      // The full stop ends the sentence for the merge, and keeps round 1 from being found inside
      // round 10.
      const sentence = `At the ${place}, ${round}.`;
      sentences.push(sentence);
      return `${text.slice(0, text.length - end.length)} ${sentence}${end}`;
    });
    // Both places start the next round from this result, so it is their common base.
    text = mergeText(format, mine, theirs, text).text;
  }
  // Splitting at a sentence gives one piece more than its occurrences, so a lost one counts 0 and
  // a doubled one 2.
  expect(sentences.map((sentence) => text.split(sentence).length - 1)).toEqual(
    sentences.map(() => 1),
  );
});
