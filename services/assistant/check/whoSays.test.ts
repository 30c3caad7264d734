/*
 * Runs whoSays over verses of the built content and compares its whole answer, so the order of
 * speaker and quoter and the curly apostrophe count too.
 */
import { hasContent } from '@content/checks/hasContent';
import { SPEAKERS_FILE } from '@contract/speakers';
import { expect, test } from 'vitest';
import { followBible } from '../../content/followBible';
import { createSpeakers } from './whoSays';

const { whoSays } = createSpeakers(followBible('build/content'));

// Without the content the rows are skipped, not failed. An empty name is a real expectation:
// Proverbs 31:10 gives none, though Solomon is listed for that book, because words without a
// speaker are credited only to a titled psalm or Paul’s letters.
test.runIf(hasContent(SPEAKERS_FILE, '/data/bibles/BSB/')).each([
  // Two speak in the verse.
  ['I have sinned against the LORD', '2 Samuel 12:13', 'David'],
  ['thou shalt not die', '2 Samuel 12:13', 'Nathan'],
  ['Lovest thou me?', 'John 21:17', 'Jesus'],
  // One quotes another, or says more than he quotes.
  ['neither shall ye touch it, lest ye die', 'Genesis 3:3', 'God, quoted by Eve'],
  [
    'I have heard what the prophets said, that prophesy lies in my name, saying, I have dreamed',
    'Jeremiah 23:25',
    'the LORD, quoting the false prophets',
  ],
  ['Man shall not live by bread alone', 'Matthew 4:4', 'Scripture, quoted by Jesus'],
  ['My grace is sufficient for thee', '2 Corinthians 12:9', 'Jesus, quoted by Paul'],
  // Nobody speaks, and the writer is known or not.
  ['when I am weak, then am I strong', '2 Corinthians 12:10', 'in Paul’s letter'],
  ['Lord, thou hast been our dwelling place', 'Psalms 90:1', 'in a psalm of Moses'],
  ['Who can find a virtuous woman?', 'Proverbs 31:10', ''],
  ['In the beginning was the Word', 'John 1:1', ''],
])('“%s” (%s): %s', (words, ref, who) => {
  // The greedy first group keeps a book’s own number: "2 Samuel 12:13" gives "2 Samuel", "12" and
  // "13". A range such as "12:13-14" wouldn’t match and would leave all three empty.
  const [, book = '', chapter = '', verse = ''] = /^(.+) (\d+):(\d+)$/.exec(ref) ?? [];
  expect(whoSays(words, { book, chapter, verse })).toBe(who);
});
