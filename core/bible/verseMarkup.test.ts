/*
 * Checks that cleaning or splitting marked-up verse text keeps its words. One table drives the
 * functions that return a string, and a longer text with badly nested tags goes through
 * `markupTokens`, whose tokens must agree with `verseWords`.
 */
import { expect, test } from 'vitest';
import { bracesToItalics, markupTokens, plainVerseText, translatorNoteText } from './verseMarkup';
import { isWord, verseWords } from './words';

test.each([
  [plainVerseText, 'And {he} said ˎ <i>Lo</i> ‖ I come .', 'And he said, Lo I come.'],
  [plainVerseText, ' ‹a›´\n|b| ', 'a b'],
  [
    plainVerseText,
    "his lovingkindness `endureth' for men's sake",
    "his lovingkindness endureth for men's sake",
  ],
  [plainVerseText, null, ''],
  [translatorNoteText, ' {ruled:Heb. judged: or, led} ', 'ruled: Heb. judged: or, led'],
  [translatorNoteText, '{: or, the rest}', 'or, the rest'],
  [translatorNoteText, '{a{b}: c}', '{a{b}: c}'],
  [translatorNoteText, 'plain: note', 'plain: note'],
  [bracesToItalics, 'it {was} {  } good}', 'it <i>was</i>    good'],
])('%o of %j', (change, text, expected) => {
  expect(change(text)).toBe(expected);
});

test('tags nest, overlap and end inside words without changing the words', () => {
  // The stray `</i>` leaves the depth at 0, so "x" stays plain. "c" and "d" share one run because
  // both are only bold, and `<I>` is ordinary text.
  const text = '</i>x <i>a <b>b</i>c</b><b>d</b>, <I>e';
  const styles = markupTokens(text).map(({ runs }) =>
    runs.map(({ t, i, b }) => `${t}${i ? '/i' : ''}${b ? '/b' : ''}`).join('+'),
  );
  expect(styles).toEqual(['x', ' ', 'a/i', ' /i', 'b/i/b+cd/b+,', ' ', '<I>e']);
  expect(
    markupTokens(text)
      .map(({ token }) => token)
      .filter(isWord),
  ).toEqual(verseWords(text));
});
