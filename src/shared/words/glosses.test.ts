/*
 * Checks the gloss helpers on small literals: shortening a gloss, joining Hebrew morphemes, and
 * matching verse words to breakdown leaves.
 */
import type { BreakdownNode } from '@contract/breakdown';
import type { InterlinearWord } from '@contract/interlinear';
import { expect, test } from 'vitest';
import { alignBreakdownGlosses, joinMaculaEnglish, splitGloss } from './glosses';

// Only the short form is cut: "God:" loses its colon there but keeps it in full, and the empty
// piece before "; chief" is skipped.
test.each([
  ['', 'beginning, first', { short: 'beginning', full: 'beginning, first' }],
  [null, 'God:', { short: 'God', full: 'God:' }],
  [null, '; chief', { short: 'chief', full: '; chief' }],
  ['in the beginning', 'first', { short: 'in the beginning', full: 'first' }],
  ['he said', '', { short: 'he said', full: 'he said' }],
  [null, '', { short: '', full: '' }],
])('under a word with "%s" and "%s" stands %o', (own, full, gloss) => {
  expect(splitGloss(own, full)).toEqual(gloss);
});

test('the English of a Hebrew word leaves out what is not rendered', () => {
  expect(
    joinMaculaEnglish([
      ['1', 'in', '', '', ''],
      ['2', '', '', '', ''],
      ['3', 'the~beginning ', '', '', ''],
    ]),
  ).toBe('in the beginning');
  expect(joinMaculaEnglish(null)).toBe('');
});

test('each word takes the gloss of its own place in the breakdown', () => {
  const leaf = (id: string, t: string, gloss: string, lemma = t): BreakdownNode => {
    return { id, t, gloss, lemma, v: 'John 1:1' };
  };
  // The leaves are out of order on purpose: sorting by id must put n1 and n2 first, or the first
  // article would get "the (second)".
  const tree = [
    { g: [leaf('n3', 'ὁ', 'the (second)'), leaf('n4', 'λόγος,', 'Word')] },
    { g: [leaf('n1', 'ὁ', 'the (first)'), leaf('n2', 'ἦν', 'was', 'εἰμί')] },
  ];
  const word = (t: string, l = t): InterlinearWord => ({ t, l, s: '', m: '', g: '' });
  // The second word differs in spelling and is found by its lemma. The third matches no leaf and
  // gets null without using one up. The last matches despite its capital and the comma in the
  // leaf.
  const words = [word('ὁ'), word('ἔστιν', 'εἰμί'), word('δέ'), word('ὁ'), word('Λόγος')];
  const breakdown = { chapter: 1, attribution: '', sentences: [{ ref: 'John 1:1', tree }] };

  expect(alignBreakdownGlosses([{ v: 1, words }], breakdown)).toEqual({
    1: ['the (first)', 'was', null, 'the (second)', 'Word'],
  });
  expect(alignBreakdownGlosses([{ v: 1, words }], null)).toBeNull();
});
