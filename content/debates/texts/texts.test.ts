/*
 * Tests the readers that turn transcribed books into debate items, first on small texts made up
 * here, then on the debates as built. The small tests give text or XML straight to one reader;
 * `mendPageNumbers` and `markReported` change their input in place, so the tests look at that
 * input again. The later tests take their cases from the catalogue and get each debate's text
 * through `tabsOf`.
 */
import {
  DEBATE_CATALOG_FILE,
  type Debate,
  type DebateContentItem,
  type DebateTab,
  type DebateText,
  debateFile,
} from '@contract/debates';
import { normalizeDebateContent } from '@core/debates/readingText';
import { resolveSpeaker } from '@core/debates/speakers';
import { asPrinted } from '@core/printed';
import { selectAll } from 'css-select';
import type { AnyNode, Element } from 'domhandler';
import { parseDocument } from 'htmlparser2';
import { expect, test } from 'vitest';
import { counted, readBuilt } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';
import { checkKept } from './checkKept';
import { mendPageNumbers } from './pageNumbers';
import { JOIN, NOTE, paragraph } from './paragraph';
import { readPlain, type Turns } from './readPlain';
import { createTeiReader } from './readTei';
import { markReported } from './reported';

test('words broken at the end of a line or page are joined, and notes are told by the words beside them', () => {
  const raw = `ſome re${JOIN} ${NOTE}\n main here ${NOTE}, as in Iohn. ${NOTE}`;
  // A keyword ends where its sign stood, even inside a word: the first sign follows the broken
  // "re", hence "some re". `at` counts in the finished text, where "some remain here, " takes 18
  // characters.
  expect(paragraph(raw, ['a', 'b', 'c'])).toEqual({
    text: 'some remain here, as in Iohn.',
    annotations: [
      { keyword: 'some re', at: 0, note: 'a' },
      { keyword: 'some remain here', at: 0, note: 'b' },
      { keyword: 'as in Iohn.', at: 18, note: 'c' },
    ],
  });
});

test('a note whose sign opens a sentence belongs to that sentence, where signs stand before the words', () => {
  const raw = `They refused him. ${NOTE} They condemned him. ${NOTE} And he ${NOTE} died. ${NOTE}`;
  const notes = ['a', 'b', 'c', 'd'];
  const keywords = (signsStandBefore: boolean) =>
    paragraph(raw, notes, { signsStandBefore }).annotations?.map(({ keyword }) => keyword);
  // The first sign follows "him." and goes with the sentence after it. The last has none after it
  // and falls back on the one before. The third stands inside a sentence and gets only the words
  // up to it.
  expect(keywords(true)).toEqual(['They condemned him.', 'And he died.', 'And he', 'And he died.']);
  expect(keywords(false)).toEqual([
    'They refused him.',
    'They condemned him.',
    'him. And he',
    'And he died.',
  ]);
});

test('a plain text has its headings, turns, verses and footnotes', () => {
  const lines = `FIRST NIGHT

MR. A said, that this[1] was _so_--and this[2] is the end of a line which was broken
to fit the page.

[Footnote 1: One.

Still one.]

Footnote 2:

  Two.

Short lines
of verse

MR. B then said:

Not so.

    They said yes.

"Not I," he said, "but they."

A. A.`.split('\n');
  const turns: Turns = [
    [/^MR\. A\b/, 'Mr. A'],
    [/^MR\. B\b/, 'Mr. B'],
  ];
  // A speaker carries over to paragraphs that name nobody. Verse keeps its line breaks and, like
  // an indented paragraph, is quoted. "MR. B then said:" only announces a speech, so it has no
  // speaker. Offsets count without the footnote signs: "MR. A said, that this " is 22 characters
  // long.
  expect(readPlain(lines, { turns })).toEqual([
    { type: 'heading', text: 'FIRST NIGHT' },
    {
      speaker: 'Mr. A',
      text: 'MR. A said, that this was so—and this is the end of a line which was broken to fit the page.',
      annotations: [
        { keyword: 'said, that this', at: 6, note: 'One. Still one.' },
        { keyword: 'was so—and this', at: 22, note: 'Two.' },
      ],
    },
    { speaker: 'Mr. A', quoted: true, text: 'Short lines\nof verse' },
    { text: 'MR. B then said:' },
    { speaker: 'Mr. B', text: 'Not so.' },
    { speaker: 'Mr. B', quoted: true, text: 'They said yes.' },
    { speaker: 'Mr. B', text: '"Not I," he said, "but they."' },
    { speaker: 'Mr. B', text: 'A. A.' },
  ]);
});

test('what a reporter tells, and what was added in print, is nobody else’s speech', () => {
  const { items, read } = createTeiReader({
    speakers: [
      [/Ives/, 'Jeremiah Ives'],
      [/Till/, 'Thomas Tillam'],
    ],
    remarksBy: 'Jeremiah Ives',
  });
  const xml = `<div>
    <sp><speaker>Mr. Tillam.</speaker><p>I deny it.</p><p><hi>Ergo.</hi></p>
      <p>Here Mr. <hi>Tillam</hi> left off.</p>
      <p><hi>It is observable, that</hi> Mr. Tillam <hi>hath proved nothing at all by this.</hi></p>
      <p><hi>And whereas he denyeth it, the thing is plain.</hi></p></sp>
    <sp><speaker>Mr. Ives.</speaker><p>I prove it thus.</p></sp></div>`;
  read(parseDocument(xml, { xmlMode: true }).firstChild as Element);
  // "Ergo." and the last remark both stand wholly inside hi, yet only the remark, which follows
  // another one, goes to `remarksBy`. Italics alone therefore do not decide.
  expect(items.map(({ speaker }) => speaker)).toEqual([
    'Thomas Tillam',
    'Thomas Tillam',
    undefined,
    'Jeremiah Ives (added in print)',
    'Jeremiah Ives (added in print)',
    'Jeremiah Ives',
  ]);
});

test('a reporter tells of a speaker until he speaks himself', () => {
  const lines: [speaker: string, text: string, reported?: true][] = [
    ['George Thompson', 'MR. THOMPSON, before proceeding, would make a remark.', true],
    ['George Thompson', 'The laws of Maryland were cruel.', true],
    ['R. Ray', 'MR. RAY rose.', true],
    ['George Thompson', 'Sir, I charge America.'],
    ['George Thompson', 'It is idle to deny it.'],
    ['George Thompson', 'The charges which he had made were grave. "I know it."', true],
    ['A. Lee', 'It is so.'],
  ];
  const items = lines.map(([speaker, text]): DebateContentItem => {
    return { speaker, text: asPrinted(text) };
  });
  // This marks the items themselves. Speech must leave `reported` undefined, since false would not
  // equal a missing third field.
  markReported(items);
  expect(items.map(({ reported }) => reported)).toEqual(lines.map(([, , told]) => told));
});

// A number that breaks the run is mended from its neighbours: 25 between 42 and 44 is 43. A run
// that starts over, as 60 61 60 61 62, stays. Unnumbered pages count too: one follows page 1, so
// the 5 before 4 is 3.
test.each([
  ['41 42 25 44 45', '41 42 43 44 45'],
  ['43 26 27 46', '43 44 45 46'],
  ['60 61 60 61 62', '60 61 60 61 62'],
  ['- 1 - 5 4', '- 1 - 3 4'],
])('the pages %s are %s', (printed, meant) => {
  const breaks = printed.split(' ').map((n) => `<pb n="${n}"/>`);
  const book = parseDocument(`<div>${breaks.join('')}</div>`, { xmlMode: true });
  mendPageNumbers(book);
  const numbers = selectAll<AnyNode, Element>('pb', book).map(({ attribs }) => attribs.n);
  expect(numbers.join(' ')).toBe(meant);
});

test('a text that has lost words is refused', () => {
  const words = 'one two three '.repeat(50);
  checkKept('It', words, [{ text: asPrinted(words) }]);
  // Of 700 characters 680 are left, about 97 %. A string given to `toThrow` need only be part of
  // the message.
  expect(() => checkKept('It', words, [{ text: asPrinted(words.slice(20)) }])).toThrow(
    'It keeps only 97',
  );
});

/**
 * Read while the tests are collected, because `test.each` needs its rows then; without a built
 * catalogue there are no rows.
 */
const CATALOG = hasContent(DEBATE_CATALOG_FILE) ? readBuilt<Debate[]>(DEBATE_CATALOG_FILE) : [];

function tabsOf(debate: Debate): DebateTab[] {
  return normalizeDebateContent(readBuilt<DebateText>(debateFile('text', debate.id)));
}

test.runIf(CATALOG.length === 28)('the 28 debates are in their forms', () => {
  expect(counted(CATALOG, ({ contentKind }) => contentKind ?? '')).toEqual({
    sessions: 10,
    letters: 12,
    transcript: 6,
  });
});

test.each(CATALOG)(
  'in $title both sides speak, and nothing of the file itself is left',
  (debate) => {
    const tabs = tabsOf(debate);
    // Only tabs without a kind count for the speakers, while the search for leftovers below reads
    // every tab.
    const items = tabs.filter(({ kind }) => !kind).flatMap(({ content }) => content);
    const speakers = new Set(items.map((item) => resolveSpeaker(item, debate)));
    for (const participant of debate.participants ?? []) {
      const name = typeof participant === 'string' ? participant : participant.name;
      expect(speakers).toContain(name.replace(/ \(.*/, ''));
    }
    const text = tabs.flatMap(({ content }) => content.map((item) => item.text)).join('\n');
    expect(text.match(/Gutenberg|Proofread|Transcriber|Text Creation|ſ|\p{Co}|_\w/u)).toBeNull();
  },
);

/** Speeches compared with the printed text: the words with which they begin. */
test.runIf(CATALOG.length === 28).each([
  ['russel-chandler', 'William Russel', 'Then I will undertake to prove, that Infants'],
  ['cragge-tombes', 'Henry Vaughan', 'INfants may lawfully be Baptized'],
  ['gunning-denne', 'Henry Denne', 'I deny the minor, and do say'],
  ['gunning-denne', 'Henry Denne', 'Faith without ground is but fancy'],
  ['porter-haggar', 'Mr. Tallants', 'What is this to the purpose?'],
  ['fort-grantham', 'William Fort', 'SIR, I suppose that you are come hither'],
  ['coppin-rosewell', 'Walter Rosewell', 'First, he that is a perswader'],
  ['osborne-coppin', 'R. Veysey', 'How is that proved?'],
  ['pratt-newman', 'J. P. Newman', 'The question for our consideration is'],
  ['thompson-breckinridge', 'Dr. Wardlaw', 'REV. DR. WARDLAW took the Chair.'],
  [
    'smith-evans',
    'Joseph F. Smith, Jr. (added in print)',
    "1. Mr. Evans' declaration that the Prophet",
  ],
])('in %s, %s says "%s…"', (key, speaker, beginning) => {
  const debate = CATALOG.find(({ id }) => id === `deb-${key}`) as Debate;
  const items = tabsOf(debate).flatMap(({ content }) => content);
  // The speaker is compared as the item has it, without `resolveSpeaker`, and the beginning letter
  // by letter, so spellings such as "INfants" must survive.
  const found = items.find((item) => item.speaker === speaker && item.text?.startsWith(beginning));
  expect(found).toBeDefined();
});
