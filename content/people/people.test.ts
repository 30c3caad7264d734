/*
 * Tests how events are matched to sentences, how dates are read from them and how accounts are
 * merged, all on short printed examples. The last two tests read the built content instead, and
 * are skipped where it is absent. They hold the finished index against the XML of the books it
 * cites.
 */
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { PEOPLE_INDEX_FILE, type PeopleIndexFile } from '@contract/people';
import { isSafeFileName } from '@core/books/fileNames';
import { lettersOnly, plainParagraphText } from '@core/books/paragraphText';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { expect, test } from 'vitest';
import { hasContent } from '../checks/hasContent';
import { bearsOut, mergeEvents } from './events';
import { exactDate } from './printedDates';

const read = (path: string) => readFileSync(`build/content${path}`, 'utf8');

// The false cases fail in turn because day 2 is not found inside "22d", because the month is
// another, and because the sentence has the year but no word of birth.
test.each([
  ['She was born on the 22d of December, 1789.', '1789-12-22', true],
  ['She was born on the 22d of December, 1789.', '1789-12-02', false],
  ['She was born in June, 1789.', '1789-12', false],
  ['She sailed in 1789.', '1789', false],
])('"%s" bears out a birth at %s: %s', (sentence, date, expected) => {
  expect(bearsOut(sentence, 'born', date)).toBe(expected);
});

// A date of another year is ignored, as with 1741 beside 1790, but two different days in the same
// year leave only the year. In 1772 the tenth month is October; in 1690 the fifth is July, and the
// eleventh is left unread.
test.each([
  ['He died at Isleben, 18th February, 1546, aged 63.', '1546', '1546-02-18'],
  ['upon the 4th day of Jan. 1692, being about 60', '1692', '1692-01-04'],
  ['of a malignant fever, June 14. 1700. in a house', '1700', '1700-06-14'],
  ['born May 2, 1741, he died on May 9, 1790', '1790', '1790-05-09'],
  ['taken ill on May 2, 1790, he died on May 9, 1790', '1790', '1790'],
  ['in the year 1694, upon the 17th of July he took sickness', '1694', '1694'],
  ['died on the twenty-fifth of December, 1676.', '1676', '1676-12-25'],
  ['expired on the third day of September, 1815.', '1815', '1815-09-03'],
  ['in the beginning of April 1679, when he died', '1679', '1679-04'],
  ['seized in May, 1790, he died in August, 1790', '1790', '1790'],
  ['He married 1790.', '1790', '1790'],
  ['died on the seventh Day of the tenth Month, 1772', '1772', '1772-10-07'],
  ['born the 9th of the 5th month, 1690', '1690', '1690-07-09'],
  ['born the 9th of the 11th month, 1690', '1690', '1690'],
])('"%s" gives for %s the date %s', (sentence, date, exact) => {
  expect(exactDate(date, sentence)).toBe(exact);
});

// The longer date leads and the shorter moves into also, so sources is 2. The year 1704 is no
// beginning of 1703, nor the reverse, so the merge throws.
test('accounts that agree are one event, and those that differ stop the build', () => {
  const born = (date: string) => ({ kind: 'born', date, cite: { snippet: date } });
  expect(mergeEvents([born('1703'), born('1703-06-17')])).toMatchObject([
    { date: '1703-06-17', sources: 2, also: [{ cite: { snippet: '1703' } }] },
  ]);
  expect(() => mergeEvents([born('1703'), born('1704')])).toThrow('Two dates');
});

test.runIf(hasContent(PEOPLE_INDEX_FILE))('every citation has its words at its place', () => {
  const { people, versions = {} }: PeopleIndexFile = JSON.parse(read(PEOPLE_INDEX_FILE));
  // One comparison checks two rules: an unsafe id is filtered out and a repeated one falls
  // together in the set, and either makes the size too small.
  expect(new Set(people.map(({ id }) => id).filter(isSafeFileName)).size).toBe(people.length);

  const cites = people.flatMap(({ life = [], described = [] }) => [
    ...described,
    ...life.flatMap((event) => [event, ...(event.also ?? [])].flatMap(({ cite }) => cite ?? [])),
  ]);
  for (const slug of new Set(cites.map(({ book = '' }) => book))) {
    const file = read(`/xml-v3/${slug}.xml`);
    // The version is the first ten hex digits of the file's SHA-1, so an index made from another
    // text of the book fails here before its citations are compared.
    expect(versions[slug]).toBe(createHash('sha1').update(file).digest('hex').slice(0, 10));
    const paragraphs = parseSectionsSync(file).flatMap((section) => section.paragraphs);
    for (const { para, snippet } of cites.filter(({ book }) => book === slug)) {
      const text = plainParagraphText(paragraphs.find(({ pn }) => pn === para));
      // Both sides go through lettersOnly, so the snippet need only agree with the paragraph in
      // what that leaves.
      expect(lettersOnly(text)).toContain(lettersOnly(snippet));
    }
  }
});

const KNOX = '/data/people/mentions/knox-john.json';

test.runIf(hasContent(KNOX))('a subscriber is not taken for the man whose name he bears', () => {
  expect(read(KNOX)).not.toContain('John Knox do.');
});
