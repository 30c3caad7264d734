/*
 * Hides the references of an answer and reads back which verses they most likely mean. One test
 * sets real verses in many written forms and expects each place among those found; it runs only
 * where both Bibles are present. The other gives numbers that are times, years, counts or list
 * items, and expects no verse from them.
 */
import { hasContent } from '@content/checks/hasContent';
import { books, ONE_CHAPTER_BOOKS } from '@core/bible/books';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { spellNumbers } from '@core/search/spellNumbers';
import { expect, test } from 'vitest';
import { followBible } from '../../../content/followBible';
import { createHiddenReferences } from './hiddenReferences';
import { checkReferences } from './writtenReferences';

const bible = followBible('build/content');

/** The verses that an answer names, as far as it is clear which they are. */
function read(answer: string): string[] {
  // Made anew for each answer, because it remembers headings and all references hidden before.
  // hide has to run first: likelyRefsIn looks up the characters that it puts in.
  const { hide, likelyRefsIn } = createHiddenReferences(bible, '');
  return likelyRefsIn(hide(checkReferences(answer, bible))).map(formatScriptureRef);
}

const inWords = (number: number) => spellNumbers(`${number}`, () => true)[0];
const counted = (number: number) => {
  // 10 to 19 take "th", so 12 gives "12th" but 22 gives "22nd"; digits from 4 up have no entry and
  // fall back to "th".
  const ending = /1\d$/.test(`${number}`) ? undefined : ['th', 'st', 'nd', 'rd'][number % 10];
  return `${number}${ending ?? 'th'}`;
};
const raised = (number: number) =>
  `${number}`.replace(/\d/g, (digit) => '⁰¹²³⁴⁵⁶⁷⁸⁹'.charAt(+digit));
/**
 * "1 John" becomes "First John"; a name without a leading digit stays as it is.
 */
const numbered = (book: string) =>
  book.replace(/^\d/, (digit) => ['First', 'Second', 'Third'][+digit - 1] ?? '');

type Dress = (book: string, chapter: number, verse: number, words: string) => string;
/**
 * A form's position helps to choose its chapters and verses, so one put in the middle changes what
 * the later ones are tried with. Those that begin with "Romans 8:1." make sure that an earlier
 * reference doesn't draw the verse to itself.
 */
const DRESSES: Dress[] = [
  (book, chapter, verse) =>
    `**${numbered(book)}** ${inWords(chapter)}, verse ${inWords(verse)}: yes`,
  (book, chapter, verse) => `The **${counted(chapter)}** chapter of *${book}*, verse ${verse}`,
  (book, chapter, verse, words) => `**${book}** ${chapter}:${verse} – ${words}`,
  (book, chapter, verse, words) => `*${book} ${chapter}*:${verse}: ${words}`,
  (book, chapter, verse, words) => `See ${book} **${chapter}:${verse}**: ${words}`,
  (book, chapter, verse, words) => `**${book}**\n${chapter}:${verse} ${words}`,
  (book, chapter, verse, words) => `## The book of ${book}\n\n- ${words} (${chapter}:${verse})`,
  (book, chapter, verse, words) => `**${book} ${chapter}**\n${verse} ${words}`,
  (book, chapter, verse, words) => `Here is ${book} ${chapter}:\n\n> ${raised(verse)}${words}`,
  (book, chapter, verse, words) => `${book} ${chapter} (KJV)\n\n**${verse}** ${words}`,
  (book, chapter, verse, words) => `${book} ${chapter}\n\n(${verse}) ${words}`,
  (book, chapter, verse, words) =>
    `| Book | Place |\n|---|---|\n| ${book} | ${chapter}:${verse} | ${words} |`,
  (book, chapter, verse, words) => `| ${book} | ${words} (${chapter}:${verse}) |`,
  (book, chapter, verse) =>
    `Romans 8:1. In the ${counted(chapter)} chapter of ${book}, verse ${inWords(verse)}, we read`,
  (book, chapter, verse) =>
    `Romans 8:1. ${numbered(book)} ${inWords(chapter)}, verse ${inWords(verse)} tells us`,
  (book, chapter, verse) =>
    `${numbered(book)}, chapter ${inWords(chapter)}, verse ${inWords(verse)}`,
  (book, chapter, verse) => `In ${book} ${chapter} he prays. Verse ${inWords(verse)} says so.`,
  (book, chapter, verse) =>
    `| ${book} ${chapter} | Romans 8 |\n|---|---|\n| He prays (v. ${verse}) | Nobody does |`,
  (book, chapter, verse) => `Romans 8:1. The ${counted(verse)} verse of ${book} ${chapter} says`,
  (book, chapter, verse) =>
    `Romans 8:1. Verse ${verse} of the ${counted(chapter)} chapter of ${book}`,
];

test.runIf(hasContent('/data/bibles/KJV', '/data/bibles/BSB'))(
  'a reference leads to its verse, however it is set or said',
  () => {
    const drawn = books.filter(({ name }) => !ONE_CHAPTER_BOOKS.has(name));
    const answers = DRESSES.flatMap((dress, at) =>
      drawn.flatMap(({ name, chapters }, index) => {
        // Keeps the chapter within the book and the verse within 1 to 9. For index 8 and form 3, a
        // book of 31 chapters gives chapter 1 + 59 % 31 = 29 and verse 1 + 11 % 9 = 3. Where the
        // KJV has no words for a place, it is left out.
        const [chapter, verse] = [1 + ((7 * index + at) % chapters), 1 + ((index + at) % 9)];
        const words = bible.readVerse(name, chapter, verse, 'KJV');
        const answer = dress(name.replace('Psalms', 'Psalm'), chapter, verse, words);
        return words ? [{ place: `${name} ${chapter}:${verse}`, answer }] : [];
      }),
    );
    // Compares the whole list of failures with an empty one, so that a failing run shows every
    // place with its text.
    expect(answers.filter(({ place, answer }) => !read(answer).includes(place))).toEqual([]);
  },
);

test.each([
  '**Romans 8**\n\n1. No condemnation\n2. No separation',
  'Romans 8\n\n10 Ways to pray\n\n5 Minutes are enough',
  'After Romans 8:\n\n9:30 – Coffee\n10:15 Sermon\n\nLunch (11:30)',
  'Romans 8 has it. Read the verse three times, and the chapter two times. [3]',
  'Romans 8 in 1525 and 1611',
  'Paul is converted in Acts 9, 22 and 26, and tells of it in Galatians 1, 2',
])('%j names no verse', (answer) => {
  // Only a reference with a verse has a colon; a chapter such as "Romans 8" may still be found.
  expect(read(answer).filter((it) => it.includes(':'))).toEqual([]);
});
