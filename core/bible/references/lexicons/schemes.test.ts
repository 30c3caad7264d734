/*
 * Checks how citations are read under each lexicon's scheme, from the id of a source to the
 * formatted references. Most cases run through `findSchemeRefs` with the real verse check, and
 * tell apart three outcomes: a reference, a silent drop, and a report in `ambiguous`.
 */
import { textOf } from '@core/text/spans';
import { expect, test } from 'vitest';
import { verseExists } from '../../../../content/checks/built';
import { findBook } from '../../books';
import * as tables from './abbreviations';
import { type AmbiguousSpan, SEPTUAGINT_NOTE } from './greekLexicons';
import { splitLexiconRefs } from './hebrewLexicons';
import { findSchemeRefs, type RefScheme, refSchemeForSource } from './schemes';

// Volume 10 has no scheme, since the pattern takes a single digit. "constructor" would be found as
// an inherited key if ids were looked up in a plain object.
test.each([
  ['abbott', 'abbott-smith'],
  ['abbott-smith-lexicon', 'abbott-smith'],
  ['ubs-dictionary-biblical-hebrew', 'ubs-hebrew'],
  ['lsj-greek-english-lexicon-vol-3', 'lsj'],
  ['lsj-greek-english-lexicon-vol-10', null],
  ['constructor', null],
  [undefined, null],
])('the source %s cites by %s', (id, scheme) => {
  expect(refSchemeForSource(id)).toBe(scheme);
});

// An empty last column means that nothing is found. In "Joel 3:1, 2, 3" the 2 joins the first
// reference as its comma verse, 2:29, and the 3 becomes one of its own. "Malachi 3:18-19" loses
// its range, because Hebrew 3:19 lies in the English chapter 4.
test.each<[RefScheme, string, string]>([
  ['abbott-smith', 'Mt 5:3, 5; 6:1-4; vii. 2', 'Matthew 5:3 | Matthew 5:5 | Matthew 6:1-4'],
  ['abbott-smith', 'I Co 13:4; Jo 3:16, III Jo 1:4', '1 Corinthians 13:4 | John 3:16 | 3 John 1:4'],
  ['abbott-smith', 'Jl 2:27', 'Joel 2:27'],
  ['abbott-smith', 'Co 13:4 or I Mt 5:3 or Pr Ma 3:1 or λMt 5:3 or Mt 50:1', ''],
  ['lsj', 'LXX Ge.1.1, 2.4; Ev.Matt.5.3', 'Genesis 1:1 | Genesis 2:4 | Matthew 5:3'],
  ['lsj', '2 Ep.Cor.5.17, 1Ep.Jo.4.8', '2 Corinthians 5:17 | 1 John 4:8'],
  ['lsj', 'LXX 1 Ch.1.1 and Thd. Jo.1.2', '1 Chronicles 1:1 | Joshua 1:2'],
  ['lsj', 'Ep.Cor.5.17 or Ep.Jo.4.8 or 1 Ev.Jo.3.16 or Ge.1.1 or Apoc.1.2.3', ''],
  ['douay', 'Ps. 35:10; Psalm 144: 3, and John 3:16', 'Psalms 36:9 | Psalms 145:3 | John 3:16'],
  ['douay', 'Psalm 8:2 or Psalm 118:176', 'Psalms 8:1 | Psalms 119:176'],
  ['ubs-hebrew', 'Malachi 3:19-21', 'Malachi 4:1-3'],
  ['ubs-hebrew', 'Malachi 3:18-19', 'Malachi 3:18'],
  ['ubs-hebrew', 'Malachi 3:18, 19', 'Malachi 3:18 | Malachi 4:1'],
  ['ubs-hebrew', 'Joel 3:1, 2, 3; Acts 2:17', 'Joel 2:28, 29 | Joel 2:30 | Acts 2:17'],
  ['ubs-hebrew', 'Joel 3:1-2, 4', 'Joel 2:28-29 | Joel 2:31'],
  ['ubs-hebrew', 'Genesis 1:1, 2 Samuel 3:4', 'Genesis 1:1 | 2 Samuel 3:4'],
])('%s reads "%s" as "%s"', (scheme, text, references) => {
  const ambiguous: AmbiguousSpan[] = [];
  const refs = findSchemeRefs(text, scheme, { verseExists, ambiguous });
  expect(refs.map(({ formatted }) => formatted).join(' | ')).toBe(references);
  // Index and length must still cut out exactly `raw`, also where a comma verse has lengthened the
  // reference.
  expect(refs.map((ref) => textOf(text, ref))).toEqual(refs.map(({ raw }) => raw));
  expect(ambiguous).toEqual([]);
});

// "Jl 2:28" is the first verse of Joel in doubt; 2:27 is linked above. The prefix "cf. " is four
// characters long, hence the index 4.
test.each<[RefScheme, string, string]>([
  ['abbott-smith', 'Ps 22:1', ' (Psalms)'],
  ['abbott-smith', 'IV Ki 2:1', ' (Kingdoms)'],
  ['abbott-smith', 'Ex 36:1', ''],
  ['abbott-smith', 'Jl 2:28', ''],
  ['abbott-smith', 'Ex 20(21):3', ''],
  ['lsj', 'LXX Es.2.1', ' (Esther / Esdras)'],
  ['lsj', 'Aq. Ex.36.1', ''],
])('%s does not trust "%s"', (scheme, raw, book) => {
  const ambiguous: AmbiguousSpan[] = [];
  expect(findSchemeRefs(`cf. ${raw}`, scheme, { verseExists, ambiguous })).toEqual([]);
  expect(ambiguous).toEqual([
    { raw, index: 4, length: raw.length, reason: SEPTUAGINT_NOTE + book },
  ]);
});

test('every abbreviation stands for a book', () => {
  // The distrusted table is left out, as it has entries like "Esther / Esdras" that name no single
  // book.
  const { SEPTUAGINT_NUMBERED: _, ...linked } = tables;
  const names = Object.values(linked).flatMap((table) => [...table.values()]);
  // Numbered books stand in most tables without their number, so "Samuel" or "Peter" passes as "1
  // Samuel" or "1 Peter".
  expect(names.filter((name) => !findBook(name) && !findBook(`1 ${name}`))).toEqual([]);
  // A repeated abbreviation would overwrite the earlier one in the map and lower this count.
  expect(tables.HEBREW_LEXICON_ABBREVIATIONS.size).toBe(39);
});

// A range into another chapter is not taken, so "-12:3" stays plain text.
test('an entry of the Hebrew lexicon is cut at its references', () => {
  expect(splitLexiconRefs('see Gn 1:1-12:3, 1 S 2:3–4 and ψ 23:1')).toEqual([
    'see ',
    { text: 'Gn 1:1', ref: 'Gn 1:1' },
    '-12:3, ',
    { text: '1 S 2:3–4', ref: '1 S 2:3–4' },
    ' and ',
    { text: 'ψ 23:1', ref: 'ψ 23:1' },
  ]);
});
