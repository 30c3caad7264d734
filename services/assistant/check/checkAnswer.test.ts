import { type AssistantSource, hasNote, NOTES, withoutNotes } from '@contract/assistantService';
import { plainWords } from '@core/text/plainWords';
import { expect, test } from 'vitest';
import type { Bible } from '../../content/followBible';
import type { PassageRow } from '../../search/passages';
import { createAnswerChecker } from './checkAnswer';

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
const readVerse = (book: string, chapter: number, verse: number) =>
  VERSES[`${book} ${chapter}:${verse}`] ?? '';
const bible: Bible = {
  verseExists: (_, chapter, verse) => Number(chapter) <= 16 && Number(verse) <= 36,
  readVerse,
  readVersions: (book, chapter, verse) => [readVerse(book, chapter, verse)],
  isSpeaker: () => false,
  spokenIn: () => [],
  readOriginals: () => [],
  booksWith: (words) => (VERSES['John 3:16']?.toLowerCase().includes(words.trim()) ? ['John'] : []),
  isWholeVerse: () => false,
  wordsAround: () => [],
  load: async () => {},
};
const texts = {
  bible,
  library: {
    passagesWith: () => [],
    isPrinted: () => false,
    isSpeaker: () => false,
    isProperName: (word: string) => ['ames', 'ray'].includes(word),
    books: () => [],
    authors: () => [],
  },
  readPeople: () => ['Ann Ames', 'Bo Ray'],
  findElsewhere: () => [],
};

function check(written: string, pieceLength = written.length): string {
  const checker = createAnswerChecker(SOURCES, texts);
  const pieces = written.match(new RegExp(`.{1,${pieceLength}}`, 'gs')) ?? [];
  return pieces.map((piece) => checker.add(piece)).join('') + checker.end();
}

test('words stand in a book that says in the middle of them whose they are', () => {
  const text =
    'It rained. “A slow bridge,” said Ray, “is better than the fastest ladder.” He went on.';
  const passage = { title: 'Bridges', author: 'Bo Ray', text } as PassageRow;
  const library = {
    ...texts.library,
    passagesWith: (words: string) =>
      plainWords(text).includes(plainWords(words)) ? [passage] : [],
  };
  const written = 'Ray said, “A slow bridge is better than the fastest ladder.”';
  const checker = createAnswerChecker([], { ...texts, library });
  expect(checker.add(written) + checker.end()).toBe(written);
});

test('a character that stands for a reference within the check shows none where a model writes it', () => {
  expect(check('Read John 3:16. Grace is free\ue000.')).toBe('Read John 3:16. Grace is free.');
});

test('an answer that comes letter by letter keeps its lists', () => {
  const written =
    'Three parts:\n\n- Thanks\n- Asking\n\nPray.\n\n1. Sit down.\n2. Read.\n\nThen go.';
  expect(check(written, 1)).toBe(check(written));
});

test('what an answer quotes as it breaks off is looked up without its last half word', () => {
  const checker = createAnswerChecker(SOURCES, texts);
  const shown = checker.add('John 3:16 says, “For God so lov') + checker.end(false);
  expect(shown).toBe('John 3:16 says, “For God so');
});

test.each(['Looked up:\nin Ames', '**looked up:** in Ames', 'looked  up: in *On Mercy* (1850)'])(
  'a model can’t write what looks like a note of the program: (%s)',
  (note) => {
    expect(check(`Hope is gold (${note}).`)).toBe('Hope is gold.');
  },
);

test.each([
  ['> For God so loved the world [1]', '> “For God so loved the world” [1]'],
  ['**John 3:16** — For God so loved the world', '**John 3:16** — “For God so loved the world”'],
  [
    'She says ‘mercy triumphs, and so it does’ [2].',
    'She says “mercy triumphs, and so it does” [2].',
  ],
  ['The word “immersion” is *not* hers.', 'The word ‘immersion’ is *not* hers.'],
  ['“Is it you?” asked the boy.', '‘Is it you?’ asked the boy.'],
])('only printed words stand in “double” marks: %s', (written, shown) => {
  expect(check(written)).toBe(shown);
});

test.each([
  'She writes, “mercy triumphs, and so it does today” [2].',
  "She writes that “the Lord's mercy has no end” (Ames, 1850) [2], and “God so loved” us [1].",
  '“He says, mercy triumphs, and so it [mercy] does today; [and] the Lord’s mercy has no end at all.” [2]',
  '> “For God so loved the world” [1]\n\nJohn 3:16',
  'Paul: “buried with him by baptism” (Romans 6:4).',
  'In *On Mercy* [2] she speaks of the apostles’ doctrine and the prophets’ word [2].',
  'Ames cites “God so loved the world” (John 3:16), and Ray adds that “grace is a gift.”',
  'Ray writes, “a gift, showed to us forever” [3].',
  'Ames said, “You seek peace, but not this one” [3].',
  'Ames, who finished the book of Ray, writes, “mercy triumphs” [2].',
  'Ray writes, “So it stands in Romans 6:4, for all to read” [3].',
  '> “So it stands in Romans 6:4” [3]',
  '**The end of mercy** [2]: in the words of Ames, mercy has no end at all [2].',
])('what the sources say stays: %s', (written) => {
  expect(check(written)).toBe(written);
  expect(check(written, 1)).toBe(written);
});

test.each([
  ['She writes, “Mercy is a silver ladder” [2].', 'She writes, [Mercy is a silver ladder]'],
  ['She writes, "Mercy is a silver ladder." [2]', 'Mercy is a silver ladder.'],
  ['It is ‘a silver ladder’ [2].', 'It is [a silver ladder]'],
  ['It is «a silver ladder», she says [2].', 'It is [a silver ladder]'],
  ['It is “silver” [2].', 'It is [silver]'],
  ['Ames calls it the “world” [2].', 'Ames calls it the [world] (looked up: not in this source)'],
  ['“A silver ladder” (Rom. 6:4; A. Ames, vol. 2. Ed. 3) [2].', 'A silver ladder'],
  ['“A silver ladder,” says Mrs. Ames of it on p. 3 [2].', 'A silver ladder'],
  ['It is <q>a silver ladder</q> [2].', 'It is [a silver ladder]'],
  ['<blockquote>Mercy is a silver ladder</blockquote> [2]', 'Mercy is a silver ladder'],
  ['> Mercy is a silver ladder. [2]', 'Mercy is a silver ladder.'],
  ['> “Mercy is a silver ladder\n> of seven rungs” [2]', 'Mercy is a silver ladder'],
  ['“Mercy is a ladder\n\nof silver rungs” [2]', 'of silver rungs'],
  ['" Mercy is a silver ladder " [2]', 'Mercy is a silver ladder'],
  ['“Mercy triumphs … silver ladder … all” [2]', 'Mercy triumphs … silver ladder … all'],
  ['It is ‹a silver ladder› [2].', 'It is [a silver ladder]'],
  ['It is &ldquo;a silver ladder&rdquo; [2].', 'It is [a silver ladder]'],
  ['It is `a silver ladder` [2].', 'It is [a silver ladder]'],
  ['It is 「a silver ladder」 [2].', 'It is [a silver ladder]'],
  ['Ames [2] writes: “Mercy is a silver ladder.”', 'Ames writes: [Mercy is a silver ladder.]'],
  ['“The Lord’s mercy has no end” (Romans 6:4).', 'The Lord’s mercy has no end'],
  ['“the Lord’s mercy has … end at all” [2]', 'the Lord’s mercy has … end at all'],
])('words that are not in their source are none of its: %s', (written, shown) => {
  for (const length of [1, 1000]) {
    const checked = check(written, length);
    expect(checked).toContain(shown);
    expect(hasNote(checked)).toBe(true);
    expect(checked).not.toMatch(/\)\W*\(looked up/);
    expect(withoutNotes(checked)).not.toMatch(/["“”«»‘]|\[\d|^>|\*/m);
  }
});

test.each([
  [
    'Ames writes that “grace is a gift.”',
    'Ames writes that “grace is a gift.” (looked up: in Bo Ray [3]; not by Ames)',
  ],
  [
    'Ray writes, “rest comes by a slow bridge” [3].',
    'Ray writes, “rest comes by a slow bridge” (looked up: in Bo Ray [3], after the words “It has been thought to mean that”).',
  ],
  [
    'Ray writes, “hope is a heavy chain” [3].',
    'Ray writes, “hope is a heavy chain” (looked up: in Bo Ray [3], before the words “But this is an error.”).',
  ],
  [
    '“Grace is a gift,” says Ames [2].',
    '“Grace is a gift,” (looked up: in Bo Ray [3]; not by Ames) says Ames.',
  ],
  [
    'Ray says, “You seek peace.” [3]',
    'Ray says, “You seek peace.” (looked up: in Bo Ray [3]; quoted there from Ames)',
  ],
  ['“For God so loved the world” [2]', '“For God so loved the world” (looked up: in John 3:16)'],
  [
    'Bo Ray: “God so loved the world.”',
    'Bo Ray: “God so loved the world.” (looked up: in John 3:16)',
  ],
])('true words under another name show where they stand: %s', (written, shown) => {
  expect(check(written)).toBe(shown);
});

test.each([
  'Ames writes: Mercy is a silver ladder| [2].',
  '*Mercy is a silver ladder of rungs*|, writes Ames.',
])(
  'what could be taken for a quotation, and is none, says so, and has no source: %s',
  (written) => {
    const shown = written.replace('|', ` ${NOTES.unquoted}`).replace(' [2]', '');
    expect(check(written.replace('|', ''))).toBe(shown);
  },
);

test.each([
  ['Ray held that gold can “buy us a place there” [3].', 'gold can [buy us a place there]'],
  ['Ray held that “peace is a ladder” [3].', '[peace is a ladder]'],
])('words that their own sentence denies say so, and have no source: %s', (written, shown) => {
  expect(check(written)).toContain(`${shown} ${NOTES.cut.slice(0, -1)}; in Bo Ray [3] it reads “`);
});

test('words beside a verse that aren’t its own show what it says', () => {
  expect(check('Romans 6:4 — we die with him by baptism')).toBe(
    'Romans 6:4 — we die with him by baptism (looked up: the verse reads “we are buried with him by baptism”)',
  );
});

test.each([
  ['So says Romans 6:40 [2].', 'So says Romans 6:40 (looked up: no such verse).'],
  ['So says Rom. lx. 4.', 'So says Rom. lx. 4 (looked up: no such verse).'],
  ['So says Romans 60:4.', 'So says Romans 60:4 (looked up: no such verse).'],
  ['See https://ames.example/mercy.', 'See ames.example/mercy.'],
  ['So it is [Ann Ames, The Silver Ladder, 1850].', 'So it is.'],
  ['So it is [Ann Ames, On Mercy, 1850].', 'So it is [2].'],
])('a reference that leads nowhere does not look like one: %s', (written, shown) => {
  expect(check(written)).toBe(shown);
});
