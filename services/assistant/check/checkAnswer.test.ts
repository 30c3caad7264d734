/*
 * Feeds written answers to the answer checker and compares what comes out with the notes and print
 * expected. The verses, the three sources and the almost empty library are shared by the tests; a
 * test that needs more of the library, or articles, spreads `texts` into a copy and replaces one
 * lookup there, so the others don't notice. `check` makes a new checker for each call, because a
 * checker holds back text between calls. Many expectations are whole strings, so a changed word in
 * a source or in a note shows up here.
 */
import { type AssistantSource, isToCompare, withoutNotes } from '@contract/assistantService';
import { plainWords } from '@core/text/plainWords';
import { expect, test } from 'vitest';
import type { Bible } from '../../content/followBible';
import type { PassageRow } from '../../search/passages';
import { createAnswerChecker } from './checkAnswer';

/**
 * The numbers [2] and [3] in the answers below point to these. The third text has the hard cases:
 * old spelling (“shewed”, “for ever”), words that Ames says in Ray's book, and claims that stand
 * there only to be denied, such as “peace is a ladder” after “It is not true, as some hold, that”.
 * The expected print quotes whole sentences of it, so an edit here changes those strings too.
 */
const SOURCES: AssistantSource[] = [
  { n: 1, kind: 'verse', ref: 'John 3:16', title: 'John 3:16', text: 'For God so loved the world' },
  {
    n: 2,
    kind: 'passage',
    title: 'On Mercy',
    author: 'Ann Ames',
    text: 'He says, “Mercy triumphs,” and so it does to-day; for the Lord’s mercy has no end at all.',
  },
  {
    n: 3,
    kind: 'passage',
    title: 'On Grace',
    author: 'Bo Ray',
    text: 'Grace is a gift, shewed to us for ever. So it stands in Romans 6:4, for all to read. “You seek peace,” Ames said, “but not this one.” Neither gold nor great fame can buy us a place there. It is not true, as some hold, that peace is a ladder. It has been thought to mean that rest comes by a slow bridge. Hope is a heavy chain: so the song has it. But this is an error.',
  },
];
const VERSES: Record<string, string> = {
  'John 3:16': 'For God so loved the world',
  'Romans 6:4': 'we are buried with him by baptism',
};
/**
 * A verse may exist and still have no words here: Romans 5:1 is within the bounds of
 * `verseExists`, but gives ''.
 */
const readVerse = (book: string, chapter: number, verse: number) =>
  VERSES[`${book} ${chapter}:${verse}`] ?? '';
const bible: Bible = {
  // Goes by bounds alone, whatever the book. Romans 6:40 fails since 40 is more than 36. “Rom. lx.
  // 4” fails too: lx is 60, more than 16, and unread letters would give NaN, which is not <= 16
  // either.
  verseExists: (_, chapter, verse) => Number(chapter) <= 16 && Number(verse) <= 36,
  readVerse,
  // Both ends of the range count. John 3, verses 10 to 20, gives one text: verses that the table
  // lacks are left out, not returned as ''.
  readVersions: (book, chapter, first, last) =>
    Object.entries(VERSES)
      .filter(([place]) => {
        // 'John 3:16' splits into 'John 3' and '16', so the book and chapter are compared as one
        // string.
        const [of = '', verse] = place.split(':');
        return of === `${book} ${chapter}` && Number(verse) >= first && Number(verse) <= last;
      })
      .map(([, text]) => text),
  isSpeaker: () => false,
  spokenIn: () => [],
  quotedIn: () => [],
  readOriginals: () => [],
  // Searches John 3:16 alone. Words from Romans 6:4 are therefore not found this way, but only
  // where that place is read.
  booksWith: (words) =>
    plainWords(VERSES['John 3:16'] ?? '').includes(plainWords(words)) ? ['John'] : [],
  // Each phrase must be in John 3:16 by itself, in any order; one that is missing empties the
  // result.
  chaptersWith: (phrases) =>
    phrases.every((it) => bible.booksWith(it).length > 0) ? [{ book: 'John', chapter: '3' }] : [],
  isWholeVerse: () => false,
  load: async () => {},
};
const texts = {
  bible,
  library: {
    // These lookups find nothing, so by default an answer's words can come only from the sources
    // or the two verses.
    search: () => [],
    passagesWith: () => [],
    linesWith: () => [],
    passagesAround: () => ({ above: [], below: [] }),
    isPrinted: () => false,
    isSpeaker: () => false,
    // Takes names in lower case, as they are compared. `nameNote` drops a speaker if none of his
    // words is a single letter or passes here, and a note such as “without Ames’s name” would go
    // with him.
    isProperName: (word: string) => ['ames', 'ray'].includes(word),
    books: () => [],
    authors: () => ['Ann Ames', 'Bo Ray'],
  },
  readPeople: () => ['Ann Ames', 'Bo Ray'],
  findElsewhere: () => [],
  articlesOn: () => [],
};

function check(written: string, pieceLength = written.length): string {
  const checker = createAnswerChecker(SOURCES, texts);
  // The `s` flag lets the dot take line breaks, too; without it they would be lost between the
  // pieces, and paragraphs would run together. `written` must not be empty unless a length is
  // given, since {1,0} is no valid pattern.
  const pieces = written.match(new RegExp(`.{1,${pieceLength}}`, 'gs')) ?? [];
  // All pieces are added before `end` runs, which releases the paragraphs still held.
  return pieces.map((piece) => checker.add(piece)).join('') + checker.end();
}

/**
 * Begins with a line break, as the print stands on a line of its own below the paragraph.
 */
const GOD_SO_LOVED = '\n‹John 3:16 KJV: “For God so loved the world”›';

test('words stand in a book that says in the middle of them whose they are', () => {
  const text =
    'It rained. “A slow bridge,” said Ray, “is better than the fastest ladder.” He went on.';
  const passage = { title: 'Bridges', author: 'Bo Ray', text } as PassageRow;
  const library = {
    ...texts.library,
    // “said Ray” parts the words in print, so the whole quotation doesn't match here; a part such
    // as “is better than the fastest ladder” does.
    passagesWith: (words: string) =>
      plainWords(text).includes(plainWords(words)) ? [passage] : [],
  };
  const written = 'Ray said, “A slow bridge is better than the fastest ladder.”';
  // With neither numbered sources nor `addSource`, the note can't say [1] and gives author and
  // title instead.
  const checker = createAnswerChecker([], { ...texts, library });
  expect(checker.add(written) + checker.end()).toBe(
    `${written} ‹found in Bo Ray, *Bridges*›\n‹Bo Ray, *Bridges*: “It rained. ‘A slow bridge,’ said Ray, ‘is better than the fastest ladder.’ He went on.”›`,
  );
});

test('a paragraph that is too short for the search is found, too', () => {
  const line = { title: 'Bridges', author: 'Bo Ray', text: 'Bridges have three arches:' };
  // Answers whatever it is asked, while `passagesWith` still finds nothing: the line can only come
  // from here.
  const library = { ...texts.library, linesWith: () => [line as PassageRow] };
  const checker = createAnswerChecker([], { ...texts, library });
  const written = 'Ray said, “Bridges have three arches.”';
  expect(checker.add(written) + checker.end()).toContain(`${written} ‹found in Bo Ray, *Bridges*›`);
});

test('a character that stands for a reference within the check shows none where a model writes it', () => {
  expect(check('Read John 3:16. Grace is free\ue000.')).toBe(
    `Read John 3:16. Grace is free.${GOD_SO_LOVED}`,
  );
});

test('an answer that comes letter by letter keeps its lists', () => {
  const written =
    'Three parts:\n\n- Thanks\n- Asking\n\nPray.\n\n1. Sit down.\n2. Read.\n\nThen go.';
  expect(check(written, 1)).toBe(check(written));
  expect(check(written)).toBe(written);
});

test('what an answer quotes as it breaks off is looked up without its last half word', () => {
  const checker = createAnswerChecker(SOURCES, texts);
  // `false` says that the answer broke off. “ lov” is cut from the held text, which leaves “For
  // God so”, and the open quotation is closed after “…”.
  const shown = checker.add('John 3:16 says, “For God so lov') + checker.end(false);
  expect(shown).toBe(`John 3:16 says, “For God so …” ‹John 3:16 KJV›${GOD_SO_LOVED}`);
});

test('a model can’t write what looks like the print below a paragraph', () => {
  expect(check('Hope is gold.\n‹Ann Ames, *On Mercy*: “Hope is gold.”›')).toBe('Hope is gold.');
});

// Each row has what the model wrote and what the reader sees. A whole verse needs no print below;
// a part of one, like “buried with him by baptism”, has it. “A gift, showed to us forever” is
// found in source 3 despite its spelling, but neither Ray's name nor the two sentences shown name
// Ames, so the note says that.
test.each([
  ['> For God so loved the world [1]', '> “For God so loved the world” ‹John 3:16 KJV›'],
  [
    '**John 3:16** — For God so loved the world',
    '**John 3:16** — “For God so loved the world” ‹John 3:16 KJV›',
  ],
  // The place stands once; other numbers are the answer's own.
  [
    'Ames tells us [2], “For God so loved the world” (John 3:16).',
    'Ames tells us [2], “For God so loved the world” ‹John 3:16 KJV›.',
  ],
  [
    'Paul: “buried with him by baptism” (Romans 6:4).',
    'Paul: “buried with him by baptism” ‹in Paul’s letter, Romans 6:4 KJV›.\n‹Romans 6:4 KJV: “we are buried with him by baptism”›',
  ],
  // Another verse's words, and another man's
  [
    '“For God so loved the world” (Romans 6:4).',
    '“For God so loved the world” ‹not in Romans 6:4, but in John 3:16 KJV› (Romans 6:4).\n‹Romans 6:4 KJV: “we are buried with him by baptism”›',
  ],
  [
    'Ames writes, “a gift, showed to us forever” [3].',
    'Ames writes, “a gift, showed to us forever” ‹found in Bo Ray [3], without Ames’s name›.\n‹Bo Ray, *On Grace*: “Grace is a gift, shewed to us for ever. So it stands in Romans 6:4, for all to read.”›',
  ],
  [
    'Ray says, “You seek peace.” [3]',
    'Ray says, “You seek peace.” ‹quoted in Bo Ray [3]›\n‹Bo Ray, *On Grace*: “So it stands in Romans 6:4, for all to read. ‘You seek peace,’ Ames said, ‘but not this one.’ Neither gold nor great fame can buy us a place there.”›',
  ],
  // A part of a sentence, which says something else as a whole
  [
    'Ray held: “Peace is a ladder.” [3]',
    'Ray held: “… Peace is a ladder.” ‹found in Bo Ray [3], after ‘as some hold, that’›\n‹Bo Ray, *On Grace*: “‘You seek peace,’ Ames said, ‘but not this one.’ Neither gold nor great fame can buy us a place there. It is not true, as some hold, that peace is a ladder. It has been thought to mean that rest comes by a slow bridge.”›',
  ],
  [
    'Ray: “Grace is a gift, shewed to us for ever. Hope is a heavy chain.” [3]',
    'Ray: “Grace is a gift, shewed to us for ever. … Hope is a heavy chain.” ‹found in Bo Ray [3]›\n‹Bo Ray, *On Grace*: “Grace is a gift, shewed to us for ever. So it stands in Romans 6:4, for all to read.”›',
  ],
  [
    'Ray held: “Fame can buy us a place.” [3]',
    'Ray held: “… Fame can buy us a place …” ‹found in Bo Ray [3], after ‘Neither gold nor great’›\n‹Bo Ray, *On Grace*: “‘You seek peace,’ Ames said, ‘but not this one.’ Neither gold nor great fame can buy us a place there. It is not true, as some hold, that peace is a ladder.”›',
  ],
  ['The word “immersion” is *not* hers.', 'The word ‘immersion’ is *not* hers.'],
  ['“Is it you?” asked the boy.', '‘Is it you?’ asked the boy.'],
])('what is in print stands in “double” marks, with its place: %s', (written, shown) => {
  expect(check(written)).toBe(shown);
  // One letter at a time must give the same, so nothing may be judged before its paragraph is
  // whole.
  expect(check(written, 1)).toBe(shown);
});

// The rows vary the marks, the place of the number and the line breaks around invented words, so
// the test asks for what their results share, not for exact text.
test.each([
  'She writes, “Mercy is a silver ladder” [2].',
  'It is ‘a silver ladder’ [2].',
  'It is «a silver ladder», she says [2].',
  '“A silver ladder” (Rom. 6:4; A. Ames, vol. 2. Ed. 3) [2].',
  '“A silver ladder,” says Mrs. Ames of it on p. 3 [2].',
  'It is <q>a silver ladder</q> [2].',
  '> Mercy is a silver ladder. [2]',
  '> “Mercy is a silver ladder\n> of seven rungs” [2]',
  '“Mercy is a ladder\n\nof silver rungs” [2]',
  '“Mercy triumphs … silver ladder … all” [2]',
  'It is ‹a silver ladder› [2].',
  'It is &ldquo;a silver ladder&rdquo; [2].',
  'It is `a silver ladder` [2].',
  'It is 「a silver ladder」 [2].',
  'Ames [2] writes: “Mercy is a silver ladder.”',
  'Ames writes: Mercy is a silver ladder [2].',
  '*Mercy is a silver ladder of rungs*, writes Ames.',
])('words that are nowhere say so, without a source’s number: %s', (written) => {
  // 1 sends single letters; 1000 is longer than any row and sends it in one piece.
  for (const length of [1, 1000]) {
    const checked = check(written, length);
    expect(isToCompare(checked)).toBe(true);
    // No second note that begins with “not” may follow right behind another.
    expect(checked).not.toMatch(/›\W*‹not/);
    // The notes are taken out first, as they may hold such marks themselves. The rest may have no
    // double marks, no source number and no line set as a quotation.
    expect(withoutNotes(checked)).not.toMatch(/["“”«»]|\[\d|^>/m);
  }
});

test('words beside a verse that aren’t its own have it below', () => {
  expect(check('Romans 6:4 — we die with him by baptism')).toBe(
    'Romans 6:4 — we die with him by baptism\n‹Romans 6:4 KJV: “we are buried with him by baptism”›',
  );
  // In quotation marks the same kind of retelling gets single marks and a note, since it would
  // otherwise pass for the verse's wording.
  expect(check('Romans 6:4 says, “We are buried in baptism.”')).toContain(
    '‘We are buried in baptism.’ ‹compare Romans 6:4›',
  );
});

test('a verse stands below what follows on a heading, and wherever it is named again', () => {
  const written = '## John 3:16\n\nHe loves us.\n\nGod loves the good (John 3:16).';
  expect(check(written)).toBe(
    `## John 3:16\n\nHe loves us.${GOD_SO_LOVED}\n\nGod loves the good (John 3:16).${GOD_SO_LOVED}`,
  );
});

// Square brackets are judged by what they hold: author and title of source 2 become [2], a work
// that isn't among the sources goes, and a plain list of names or facts stays. Times such as 10:50
// name no book and stay as well.
test.each([
  ['So says Romans 6:40 [2].', 'So says Romans 6:40 ‹not a verse of the KJV›.'],
  ['So says Rom. lx. 4.', 'So says Rom. lx. 4 ‹not a verse of the KJV›.'],
  ['See https://ames.example/mercy.', 'See ames.example/mercy.'],
  ['So it is [Ann Ames, The Silver Ladder, 1850].', 'So it is.'],
  ['So it is [Ann Ames, On Mercy, 1850].', 'So it is [2].'],
  ['The three [Peter, James, and John] went.', 'The three [Peter, James, and John] went.'],
  ['He [born in Cork, 1790, died in Rome] sang.', 'He [born in Cork, 1790, died in Rome] sang.'],
  ['Grace is free. ✓ Checked against the KJV', 'Grace is free.'],
  ['- 10:50 Sermon\n- 12:10 Lunch', '- 10:50 Sermon\n- 12:10 Lunch'],
])('a reference that leads nowhere does not look like one: %s', (written, shown) => {
  expect(check(written)).toBe(shown);
});

test('a meaning is looked up in the article on its word, wherever else it stands', () => {
  // “love” is right for one word and wrong for the other, though it stands in one of the two
  // articles: finding it anywhere is not enough.
  const articles: Record<string, string> = { φόβος: 'a fear', ἀγάπη: 'a love' };
  const articlesOn = (word: string) =>
    articles[word]
      ? [{ author: 'James Strong', title: 'A Dictionary', headword: word, text: articles[word] }]
      : [];
  const checker = createAnswerChecker([], { ...texts, articlesOn });
  const answer = '| Word | Strong’s |\n|---|---|\n| ἀγάπη | “love” |\n| φόβος | “love” |';
  // Skips the heading and the line below it, so the two rows must keep their places in the output.
  const [, , found, told] = (checker.add(answer) + checker.end()).split('\n');
  expect(found).toBe('| ἀγάπη | “love” ‹found in James Strong› |');
  expect(told).toBe('| φόβος | ‘love’ ‹not in James Strong on φόβος› |');
});
