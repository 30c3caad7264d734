/*
 * Checks that `VerseWords` shows a verse without its markup, sets supplied words in italics and
 * gives each word the index that `verseWords` would give it. `draw` renders one verse and returns
 * its text and a lookup by selector.
 */
import { verseWords } from '@core/bible/words';
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { HighlightRecord } from '@/store/highlights';
import { VerseWords } from './VerseWords';

function draw(text: string, highlights?: HighlightRecord[]) {
  const { container } = render(
    <VerseWords verse={{ num: 2, number: 2, text }} highlights={highlights} />,
  );
  const texts = (selector: string) =>
    [...container.querySelectorAll(selector)].map((it) => it.textContent);
  return { shown: container.textContent, texts };
}

// In the third row the first word is `{a}-{b`: its last brace opens a group, so `c}` is supplied
// too, and the group ends there, before `d`.
test.each([
  ['all {is} vanity.', 'all is vanity.', ['is']],
  ['{that which} was {it}: so', 'that which was it: so', ['that', 'which', 'it:']],
  ['{a}-{b c} d', 'a-b c d', ['a-b', 'c']],
  [
    "`namely', the sons' `man's own' land",
    "namely, the sons' man's own land",
    ['namely,', "man's", 'own'],
  ],
  ['¶ And — <i>he</i> said', '¶ And — he said', ['he']],
])('%s', (text, shown, italics) => {
  const drawn = draw(text);
  expect(drawn.shown).toBe(shown);
  expect(drawn.texts('i')).toEqual(italics);
  expect(drawn.texts('[data-wi]')).toHaveLength(verseWords(text).length);
  // Signs such as ¶ take no index, so word 0 is "And" in the last row.
  expect(drawn.texts('[data-wi="0"]')[0]).toMatch(/^[A-Za-z]/);
});

test('a band runs on only between words of one colour', () => {
  const highlight = (color: string, startWord: number, endWord: number) => ({
    id: color + startWord,
    anchor: { verseNum: 2, startWord, endWord },
    color,
    createdAt: '',
  });
  // "two" is word 1, as the dash does not count. Both green and yellow cover it and yellow shows,
  // so the dash between two yellow words is coloured, but not the space before the green "three".
  const { texts } = draw('one — two three four five', [
    highlight('green', 1, 99),
    highlight('yellow', 0, 0),
    highlight('yellow', 1, 1),
  ]);
  expect(texts('[class*=yellow]').join('')).toBe('one — two');
  expect(texts('[class*=green]').join('')).toBe('three four five');
});
