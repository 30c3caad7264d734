import {
  DEBATE_CATALOG_FILE,
  type Debate,
  type DebateTab,
  type DebateText,
  debateFile,
} from '@contract/debates';
import { normalizeDebateContent } from '@core/debates/readingText';
import { resolveSpeaker } from '@core/debates/speakers';
import { expect, test } from 'vitest';
import { counted, readBuilt } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';
import { checkKept } from './checkKept';
import { JOIN, NOTE, paragraph } from './paragraph';
import { readPlain } from './readPlain';

test('words broken at the end of a line or page are joined, and notes are told by the words beside them', () => {
  const raw = `ſome re${JOIN} ${NOTE}\n main here ${NOTE}, as in Iohn. ${NOTE}`;
  expect(paragraph(raw, ['a', 'b', 'c'])).toEqual({
    text: 'some remain here, as in Iohn.',
    annotations: [
      { keyword: 'some re', at: 0, note: 'a' },
      { keyword: 'some remain here', at: 0, note: 'b' },
      { keyword: 'as in Iohn.', at: 18, note: 'c' },
    ],
  });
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

A. A.`.split('\n');
  expect(readPlain(lines, { turns: [[/^MR\. A\b/, 'Mr. A']] })).toEqual([
    { type: 'heading', text: 'FIRST NIGHT' },
    {
      speaker: 'Mr. A',
      text: 'MR. A said, that this was so—and this is the end of a line which was broken to fit the page.',
      annotations: [
        { keyword: 'said, that this', at: 6, note: 'One. Still one.' },
        { keyword: 'was so—and this', at: 22, note: 'Two.' },
      ],
    },
    { speaker: 'Mr. A', text: 'Short lines\nof verse' },
    { speaker: 'Mr. A', text: 'A. A.' },
  ]);
});

test('a text that has lost words is refused', () => {
  const words = 'one two three '.repeat(50);
  checkKept('It', words, [{ text: words }]);
  expect(() => checkKept('It', words, [{ text: words.slice(20) }])).toThrow('It keeps only 97');
});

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
  ['porter-haggar', 'Mr. Tallants', 'What is this to the purpose?'],
  ['fort-grantham', 'William Fort', 'SIR, I suppose that you are come hither'],
  ['coppin-rosewell', 'Walter Rosewell', 'First, he that is a perswader'],
  ['osborne-coppin', 'R. Veysey', 'How is that proved?'],
  ['pratt-newman', 'J. P. Newman', 'The question for our consideration is'],
  ['thompson-breckinridge', 'Dr. Wardlaw', 'REV. DR. WARDLAW took the Chair.'],
  ['smith-evans', 'Joseph F. Smith, Jr.', "1. Mr. Evans' declaration that the Prophet"],
])('in %s, %s says "%s…"', (key, speaker, beginning) => {
  const debate = CATALOG.find(({ id }) => id === `deb-${key}`) as Debate;
  const items = tabsOf(debate).flatMap(({ content }) => content);
  const found = items.find((item) => item.speaker === speaker && item.text?.startsWith(beginning));
  expect(found).toBeDefined();
});
