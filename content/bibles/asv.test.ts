/*
 * Checks the built text of the ASV, read once for all tests: patterns that no verse may match,
 * counts in Genesis and Exodus, and the wording of single verses. All tests are skipped when the
 * version has no content. A mark is a run of supplied words between a backquote and an apostrophe,
 * so its closing sign looks like a possessive, and several tests serve to tell the two apart.
 */
import { describe, expect, test } from 'vitest';
import { counted, matches, textAt, versesOf, violations } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const MARK = /`[^']*'/g;
const isInstalled = hasContent('/data/bibles/ASV');
const verses = isInstalled ? versesOf('ASV') : [];
const sample = verses.filter(({ book }) => book === 'Gen' || book === 'Exod');

describe.runIf(isInstalled)('the ASV', () => {
  test.each([
    ['another character', /[^A-Za-z ,.:;?!'`()[\]-]/],
    ['a stray blank', /^ | $| {2}| [,.:;?!)]|\( /],
    ['a mark without its blank', /[,.:;?!][^ )\]]/],
    ['another beginning', /^[^A-Za-z`([]/],
    ['a mark of more than letters, or an open one', /`(?![A-Za-z]+( [A-Za-z]+)*')/],
    ['a mark that begins inside a token', /[^ ([]`/],
    ['a mark that ends inside a word, or the verse', /`[^']*'([^ ,.:;?!)]|$)/],
    ['an apostrophe after no letter', /(?<![A-Za-z])'/],
    ['a double or lonely hyphen', /[^A-Za-z]-/],
    ['a capital after a hyphen', /-[A-Z]/],
    ['nested parentheses', /\([^)]*\(/],
    ['the divine name in capitals', /\bLORD\b(?! OF LORDS)|Lord GOD/],
  ])('has no verse with %s', (_, forbidden) => {
    expect(violations(verses, forbidden)).toEqual([]);
  });

  test('has no apostrophe that is neither a mark nor a possessive', () => {
    // Each mark becomes a letter first, which takes its closing apostrophe away. Any apostrophe
    // that remains must stand before s, or after s or "conscience".
    const unmarked = verses.map((verse) => ({ ...verse, text: verse.text.replace(MARK, 'x') }));
    expect(violations(unmarked, /(?<!s|conscience)'(?!s\b)/)).toEqual([]);
  });

  test('has the marks and apostrophes counted in Genesis and Exodus', () => {
    const marked = sample.flatMap(({ book, text }) =>
      (text.match(MARK) ?? []).map((mark) => ({ book, mark })),
    );
    expect(sample).toHaveLength(2746);
    // The counts bear one another out: 60 + 83 by book, 83 + 48 + 12 by length and 129 + 2 × 7 by
    // verse all make 143 marks.
    expect(counted(marked, ({ book }) => book)).toEqual({ Gen: 60, Exod: 83 });
    expect(counted(marked, ({ mark }) => mark.split(' ').length)).toEqual({ 1: 83, 2: 48, 3: 12 });
    expect(counted(sample, (verse) => matches([verse], MARK).length)).toEqual({
      0: 2610,
      1: 129,
      2: 7,
    });
    expect(marked.filter(({ mark }) => mark.endsWith("s'"))).toHaveLength(15);
    // Of these 524, 143 close marks and 335 stand before s, which leaves 46 others.
    expect(matches(sample, /'/g)).toHaveLength(524);
    expect(matches(sample, /'s\b/g)).toHaveLength(335);
  });

  test('ends one verse of Genesis and Exodus with a bare word, and writes a dash as a hyphen', () => {
    expect(violations(sample, /[^.,:;?!)-]$/)).toEqual(['Gen 23:17']);
    // A hyphen inside a word has a small letter after it, so this finds those that stand for a
    // dash.
    expect(violations(sample, /-(?![a-z])/)).toEqual(['Gen 3:22', 'Gen 49:31', 'Exod 32:32']);
  });

  test.each([
    ['Exod 36:14', /of goats' `hair' for/],
    ['Ps 3:1', /^\[A Psalm of David, when he fled from Absalom his son\.\] Jehovah, how/],
    ['Ps 3:2', /in God\. Selah\.$/],
    ['Ps 41:13', /Amen, and Amen\.$/],
    ['Ps 119:8', /not utterly\.$/],
    ['Isa 28:16', /precious corner-stone of/],
    ['Eph 1:14', /redemption of God's own/],
    ['Acts 8:37', /^\(Omitted from the text; .*: And Philip said, /],
    ['Mark 9:44', /^\(Omitted from the text; .*: where their worm /],
  ])('%s reads as it should', (ref, words) => {
    expect(textAt(verses, ref)).toMatch(words);
  });
});
