/*
 * Checks markLatin by asking wordsBy whose certain words of the item are: "quoted by Ann Ames" for
 * those within a marked span, undefined for her own. Both the Latin that stands in the text and
 * the Greek that has left only a gap or an announcement are covered.
 */
import type { DebateContentItem } from '@contract/debates';
import { wordsBy } from '@core/debates/speakers';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { markLatin } from './latinQuotations';

test('what a speaker reads in Latin is another’s, and so is his translation where he gives one', () => {
  const before = 'I will shewe you that he is against you. The wordes are:';
  const latin = 'Scala non est nisi quae stat, et qui ascendit in eam non cadit.';
  const english =
    'That is no ladder which standeth not, and whosoeuer climbeth vp on it doeth not fall.';
  // "Here" is an opening that gives the speaker her own voice again, so the span stops before it.
  // Its length would stop it as well: 13 Latin words times 1.2 make 15.6, and the translation has
  // 16.
  const after = 'Here you see that he speaketh of ladders.';
  const whose = (isTranslated: boolean) => {
    const text = asPrinted([before, latin, english, after].join(' '));
    const item: DebateContentItem = { speaker: 'Ann Ames', text };
    markLatin([item], isTranslated);
    return [before, latin, english, after].map((words) =>
      wordsBy('Ann Ames', item, asPrinted(words)),
    );
  };
  const quoted = 'quoted by Ann Ames';
  expect(whose(true)).toEqual([undefined, quoted, quoted, undefined]);
  expect(whose(false)).toEqual([undefined, quoted, undefined, undefined]);
});

test.each(['[…].', 'I will reade his wordes in Englishe.'])(
  'what follows on "%s" is translated from the Greek',
  (before) => {
    const [read, after] = ['A ladder that leaneth against no wall will fall.', 'Here you see it.'];
    // The sentence stands twice because a translation from Greek has no Latin to be measured
    // against: it must run on until an opening such as "Here".
    const item = { speaker: 'Ann Ames', text: asPrinted([before, read, read, after].join(' ')) };
    markLatin([item], true);
    const whose = [`${read} ${read}`, after].map((it) => wordsBy('Ann Ames', item, asPrinted(it)));
    expect(whose).toEqual(['quoted by Ann Ames', undefined]);
  },
);
