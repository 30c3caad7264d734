/*
 * Runs the savers against the real collection and checks what is stored, what a second save of the
 * same thing does and how an answer reopens. The savers look through the saved list before they
 * write, so each test must start from an empty one.
 */
import { beforeEach, expect, test } from 'vitest';
import { listMyStudy, type MyStudyItem, putMyStudyItem } from './myStudy';
import {
  myStudyItemToChat,
  saveAssistantAnswer,
  saveDebateSession,
  saveWordStudy,
} from './myStudySavers';

beforeEach(() => localStorage.clear());

test('an answer is saved once, with plain sources, and reopens as its conversation', () => {
  // The first source has only a text that is too long. The second has a null, a list and an
  // address that is not one of the web, all of which must go.
  const sources = [
    {
      n: 1,
      title: 'Notes',
      author: 'Ames',
      ref: 'p. 3',
      text: 'x'.repeat(900),
      url: 'https://a.example/',
    },
    { n: 2, title: 'Sermons', ref: 'IV', page: null, terms: ['a'], url: ' javascript:alert(1)' },
  ];
  const saved = saveAssistantAnswer({ question: ' Why? ', answer: 'Because.\n', sources });
  const plain = [
    { ...sources[0], text: `${'x'.repeat(799)}…` },
    { n: 2, title: 'Sermons', ref: 'IV' },
  ];

  expect(saved?.body).toBe('Because.\n\nSources:\n[1] Notes, Ames, p. 3\n[2] Sermons, IV');
  // Given without spaces and without sources, it still finds the first item, as only the trimmed
  // question and answer are compared.
  expect(saveAssistantAnswer({ question: 'Why?', answer: 'Because.' })).toEqual(saved);
  expect(listMyStudy()).toHaveLength(1);
  // The content comes from `answer`, not from `body`, so the printed list of sources is not
  // repeated in the conversation.
  expect(myStudyItemToChat(saved)).toEqual([
    { role: 'user', content: 'Why?' },
    { role: 'assistant', content: 'Because.', sources: plain },
  ]);
});

test('a word keeps its item, and what the user added to it', () => {
  const first = saveWordStudy({ word: { strong: 'H430' } }) as MyStudyItem;
  expect(first).toMatchObject({ title: 'H430', body: 'Word study: H430, Hebrew' });
  putMyStudyItem({ ...first, tags: ['names of God'] });

  // An empty lemma counts as none, so this finds the item of `H430` and leaves its tags alone.
  saveWordStudy({ word: { strong: 'H430', lemma: '' }, tab: { panes: ['usage'] } });
  const other = saveWordStudy({ word: { strong: 'G26', lemma: 'ἀγάπη' } });
  expect(other).toMatchObject({ title: 'ἀγάπη (G26)', body: 'Word study: ἀγάπη, G26, Greek' });
  expect(listMyStudy()).toMatchObject([
    { id: other?.id },
    { id: first.id, tags: ['names of God'], tab: { view: 'word', panes: ['usage'] } },
  ]);
});

test('each session of a debate is bookmarked once', () => {
  // A missing index counts as 0, so the last call finds the item of the one before it: five calls
  // make three items.
  for (const sessionIndex of [2, 2, 3, undefined, 0]) {
    saveDebateSession({
      debateId: 'd1',
      sessionIndex,
      sessionTitle: 'Evening',
      snippet: 'y'.repeat(500),
    });
  }
  expect(listMyStudy().map(({ debate }) => debate?.sessionIndex)).toEqual([0, 3, 2]);
  expect(listMyStudy()[0]).toMatchObject({
    title: 'Debate — Evening',
    body: `${'y'.repeat(399)}…`,
  });
});

test('nothing is saved of nothing', () => {
  const saved = [
    saveAssistantAnswer({ answer: ' ' }),
    saveWordStudy({ word: {} }),
    saveDebateSession({}),
  ];
  expect([saved, listMyStudy()]).toEqual([[null, null, null], []]);
});
