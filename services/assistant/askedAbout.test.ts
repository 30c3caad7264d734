/*
 * Checks two steps of understanding a question in a conversation: which earlier questions it leans
 * on, and which Bible place a bare "verse 28" means. The first part runs from tables of sample
 * questions, while the second needs the built Bible content and is skipped without it.
 */
import { hasContent } from '@content/checks/hasContent';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { expect, test } from 'vitest';
import { followBible } from '../content/followBible';
import { askedAbout, withPlaces } from './askedAbout';

const EARLIER = 'Who was Onesimus?';

/**
 * Each key names the outcome expected when its questions follow EARLIER. The keys are looked up in
 * the test below, so a renamed one changes what is expected.
 */
const ABOUT = {
  itself: [
    'What is grace?',
    'Baptism',
    'John 3:16',
    'Tell me more about Philemon',
    'And what is faith?',
    'Give me an illustration of prayer',
    'Is it a sin to gamble?',
    'Is it true that Paul was married?',
    'What happens to those who die unbaptized?',
    // What the pronoun means stands before it.
    'What is grace, and how is it received?',
    'Who was Apollos, and who taught him?',
    'What is predestination? Does the Bible teach it?',
    'Who was Jezebel and what became of her?',
    'How does God want us to serve him?',
    'Did Judas repent before he died?',
    // A verse, as it is known.
    'They that wait upon the LORD',
    'Make disciples of all nations',
  ],
  both: [
    'Who was his master?',
    'Who were his brothers, and what became of them?',
    'What did Paul think of him?',
    'How did the early church understand this?',
    'What about infants?',
    'But what of slavery?',
    'And Calvin?',
    'And in the Old Testament?',
    'What does Campbell say?',
    'Give an example',
  ],
  'what was asked before': [
    'Why?',
    'Tell me more',
    'Which verses support it?',
    'Make it shorter',
    'Make the conclusion warmer, and keep the rest as it is',
    'Use simpler words for the children',
    'The third point is weak. Give me a better one.',
    'It is too long.',
    'Too long. Cut it in half.',
    'Give me the other side',
    'Put that in simple words for a boy of twelve',
    'Give me three questions for the class on this',
  ],
};

test.each(
  Object.entries(ABOUT).flatMap(([about, questions]) => questions.map((it) => [it, about])),
)('“%s” is about %s', (question, about) => {
  // The third group has no entry here and falls back to EARLIER alone. For "both" the newest
  // question comes first: "Who was his master? Who was Onesimus?"
  const query = { itself: question, both: `${question} ${EARLIER}` }[about] ?? EARLIER;
  // The exact match also proves that no "added" was set.
  expect(askedAbout([EARLIER, question])).toEqual({ query });
  // To shorten an answer never needs other passages.
  expect(askedAbout([EARLIER, question, 'Shorten it'])).toEqual({ query });
});

test('a change may ask for other passages, too', () => {
  for (const added of ['Add a story about a lighthouse', 'Use Romans 5:8 in the conclusion'])
    expect(askedAbout([EARLIER, added])).toEqual({ query: EARLIER, added });
  // A first question has nothing to change, so "Add" is read as part of the verse and not as a
  // command.
  expect(askedAbout(['Add to your faith virtue'])).toEqual({ query: 'Add to your faith virtue' });
});

// Each row has the questions in order and how the last should read. From Matthew 16:18, "verse 19"
// moves the place to 16:19, so "the next verse" is 16:20. A full reference stays as the user wrote
// it.
test.runIf(hasContent(VERSE_COUNTS_PATH)).each([
  [['What does Romans 8:1 mean?', 'And what does verse 28 say?'], 'And what does Romans 8:28 say?'],
  [['Romans 8', 'What does Paul say in chapter 9?'], 'What does Paul say in Romans 9?'],
  [['What does verse 19 mean?', 'And the next verse?'], 'And Matthew 16:20?'],
  [['Verses 21 and 22'], 'Matthew 16:21, 22'],
  [['What does Rom. 8:1 mean?'], 'What does Rom. 8:1 mean?'],
])('%j names its place by the one before', (questions, written) => {
  const bible = followBible('build/content');
  expect(withPlaces(questions, bible, 'Matthew 16:18').at(-1)).toBe(written);
});
