/*
 * Checks when a paragraph loses its author because somebody else may be speaking in it. An empty
 * author means that it is cited without one, and undefined means that it is still the book's
 * author's. Two helpers turn plain strings into blocks and give back the authors, one for whole
 * books and one for conversations.
 */
import { expect, test } from 'vitest';
import type { Block } from './book';
import { withConversationsApart, withSpeechApart } from './speechApart';

/** What is told, and what is said, comes again and again. */
const authorsOf = (...texts: string[]) => {
  const blocks = texts.map((text): Block => ({ type: 'p', text }));
  // More than ten spoken paragraphs are needed before a book counts as one without quotation
  // marks. Twelve rounds let a single recognised speech pass that mark; only the first round is
  // compared.
  const [section] = withSpeechApart([
    { title: 'Of Amos Ray', blocks: Array(12).fill(blocks).flat() },
  ]);
  return section?.blocks.slice(0, texts.length).map(({ author }) => author);
};
const TOLD = 'Amos Ray was born at Ayr, where his father had sold lamps and oil for many years.';
const OWN = 'Next came Jannæus, of whom, as we have seen, history tells us little.';

test('a life without quotation marks names nobody where somebody may be speaking', () => {
  const spoken = [
    'He answered, I have lit it.',
    'There are two lamps here; and who lit these? These are they that burn.',
    'The oil is spent; let us buy some.',
  ];
  // These have "our", "we", "us" or "I" and still keep their author: "Our Lord", phrases of the
  // author's own and quoted words do not count.
  const told = [`${TOLD} Our Lord saw it.`, OWN, 'He said, “I have lit it,” and went his way.'];
  expect(authorsOf(TOLD, ...spoken, ...told)).toEqual([
    undefined,
    ...spoken.map(() => ''),
    ...told.map(() => undefined),
  ]);
});

test.each([
  ['has quotation marks', [TOLD, 'He answered, “I have lit it.”', 'Who lit it?']],
  ['speaks to its readers', [`I tell you: ${TOLD}`, 'He answered, I have lit it.', 'Do you see?']],
  ['only tells', [TOLD, 'Who lit it?']],
])('a book that %s keeps its author', (_, texts) => {
  expect(authorsOf(...texts)).toEqual(texts.map(() => undefined));
});

const conversationAuthors = (...texts: string[]) => {
  const blocks = texts.map((text): Block => ({ type: 'p', text }));
  return withConversationsApart({ title: 'Of Lamps', blocks }).blocks.map(({ author }) => author);
};

test('who speaks in a conversation without quotation marks is not its author', () => {
  const speeches = [
    'Mr. Kay.—Where is your lamp?',
    'Pastor. I have it here.',
    'Mr. K.—It gives no light.',
    'Nor has it ever given any.',
    'Pastor. You have not looked.',
    'Mr. K.—I see no oil in it.',
    'Pastor. Then buy some.',
  ];
  // "Mr. Kay" becomes "Mr. K" later, so only the last three named speeches repeat the name two
  // before them, which is just enough turns. The paragraph without a name lies between two
  // speeches and goes with them.
  const authors = [undefined, ...speeches.map(() => ''), undefined];
  expect(conversationAuthors(TOLD, ...speeches, TOLD)).toEqual(authors);
});

test.each([
  ['the heads of a list', ['First. I see.', 'Second. You see.', 'Third. We see.']],
  ['numbers', ['I. You see.', 'II. We see.']],
  ['names that open a sentence', ['Mr. Kay lit it for me.', 'Mrs. Ray saw you.']],
  ['questions for a class', ['Leader.—What do you see?', 'Answer.—We see a lamp.']],
  ['facts', ['Amos: A lamp.', 'Ray: The oil.']],
])('%s are no speakers', (_, texts) => {
  // Four rounds give two alternating names six turns, so "facts" fails only because no line in it
  // sounds like speech.
  const all = Array<string[]>(4).fill(texts).flat();
  expect(conversationAuthors(...all)).toEqual(all.map(() => undefined));
});
