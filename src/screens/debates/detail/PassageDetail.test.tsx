/*
 * Renders the whole detail screen over a small example corpus and checks mostly the text a reader
 * would see. The corpus is served once for the file, so counts such as '1× of 2' depend on all the
 * tags listed in it, and a new tag can change them. Each test opens one item by type and id
 * through the same helper, which waits for the page before it reads the text.
 */
import { on } from '@contract/events';
import type { PassageDetailNav } from '@contract/screens/debates';
import { asPrinted } from '@core/printed';
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openScreen } from '@/kit/openScreen';
import { exampleTag, serveCorpus } from '../exampleCorpus';
import PassageDetailScreen from './PassageDetailScreen';

// The module is replaced by an automatic mock, so a click navigates nowhere and its arguments can
// be checked.
vi.mock('@/kit/openScreen');

/**
 * The id serves as the formulator too, so the name in each heading tells which step it is. All
 * share one propositionId and thus form a single chain.
 */
const step = (id: string, formulationDate?: string) =>
  exampleTag(id, {
    category: 'proposition-genealogy',
    propositionId: 'p_creed',
    formulationDate,
    formulator: id,
    verbatimText: asPrinted(`${id} held it.`),
    notes: `Of ${id}.`,
  });
/**
 * Question and answer are joined by the shared crossExamId 'x1'. The id is also the quoted text.
 */
const exam = (id: string, role: 'question' | 'answer', notes?: string) =>
  exampleTag(id, {
    category: 'cross-exam',
    crossExamId: 'x1',
    role,
    notes,
    verbatimText: asPrinted(id),
  });
/**
 * Spread into three tags, so that they would count as one kind of objection but for the withheld
 * name of 'hidden'.
 */
const objection = { category: 'counter-move', counterMoveName: 'Proves too much' } as const;

// The steps are listed out of order on purpose of the sorting test, and their dates mix years,
// centuries, a range, a full date and plain words. The second argument holds the curated debates
// by verse, with the hidden one first so that its effect on numbering shows.
serveCorpus(
  [
    step('Undated'),
    step('Beza', '4th century'),
    step('Nicaea', 'A.D. 325'),
    step('Abraham', 'The age of the patriarchs'),
    step('Ballou', '1830'),
    step('Fathers', '3rd to 5th centuries'),
    step('Philo', '1st century B.C.'),
    step('Smith', '5 October 1843'),
    exam('Who then?', 'question'),
    exam('No matter.', 'answer', 'Refused to say'),
    exampleTag('alone', { category: 'cross-exam', verbatimText: asPrinted('Why?') }),
    exampleTag('told', {
      category: 'cross-exam',
      questionText: 'Is it so?',
      verbatimText: asPrinted('Prove it.'),
    }),
    exampleTag('o1', { ...objection, outcome: 'stalemated', debateId: 'deb-other' }),
    exampleTag('o2', { ...objection, outcome: 'open' }),
    exampleTag('hidden', {
      ...objection,
      outcome: 'open',
      verbatimText: asPrinted('I  deny\nit'),
      verifierFields: { counterMoveName: 'unsupported', outcome: 'unsupported' },
    }),
    exampleTag('long', { verbatimText: asPrinted('v'.repeat(801)), speaker: undefined }),
  ],
  {
    'Acts 2:38': [
      { debateId: 1, debateTitle: 'Hidden', hidden: true, sides: [] },
      { debateId: 2, debateTitle: 'Shown', sides: [] },
    ],
  },
);

async function open(detailType: PassageDetailNav['detailType'], detailId: string) {
  const onBack = vi.fn();
  const { container } = render(
    <PassageDetailScreen
      onBack={onBack}
      navigationData={{ detailType, detailId, detailVerseRef: 'Acts 2:38' }}
      panelTabId="1"
      currentModule="PASSAGE DETAIL"
      inSplitScreen={false}
      onCloseTab={vi.fn()}
    />,
  );
  // The text is read only after this wait, because the page is not there at once. The back button
  // is on a found page and on the not-found page alike, so the wait serves both.
  await screen.findAllByText(/Back to Acts 2:38/);
  return { onBack, text: container.textContent ?? '' };
}

test('a tag that is gone says so, and leads back', async () => {
  const { text, onBack } = await open('corpus-tag', 'gone');
  expect(text).toBe('Detail not found: corpus-tag / gone← Back to Acts 2:38');
  fireEvent.click(screen.getByText('← Back to Acts 2:38'));
  expect(onBack).toHaveBeenCalledOnce();
});

// Eight steps share the proposition: with Beza on view, four precede and three follow. The year
// 325 comes before '4th century', the range '3rd to 5th centuries' before both, and the undated
// step last.
test('a genealogy stands in the order of its dates', async () => {
  const { text } = await open('proposition-genealogy', 'Beza');
  const order = [
    'Predecessors (4)',
    '· Abraham',
    '· Philo',
    '· Fathers',
    'A.D. 325 · Nicaea',
    'Successors (3)',
    '1830 · Ballou',
    '· Smith',
    '— · Undated',
  ];
  // Presence is checked before order, since a missing part has index -1 and would merely sort to
  // the front in the next check.
  expect(order.filter((part) => text.includes(part))).toEqual(order);
  expect(order.toSorted((a, b) => text.indexOf(a) - text.indexOf(b))).toEqual(order);
  expect(text).toContain('· Philo Anna Gray“Philo held it.”Note: Of Philo.');
});

// The three rows are an answer found through the shared id, a question with neither answer nor
// summary, and a reply whose question is known only from questionText, which must be labelled as
// no quotation.
test.each([
  ['No matter.', 'answered evaded', 'Question“Who then?”'],
  ['alone', 'unanswered', 'The question stands unanswered in the corpus.'],
  ['told', 'unanswered', 'Questionsummary, not a quotation: Is it so?Anna Gray'],
])('the exchange of "%s" is %s', async (id, outcome, words) => {
  const { text } = await open('cross-exam', id);
  expect(text).toContain(outcome);
  expect(text).toContain(words);
});

test('an objection is shown with its like, and one whose name was withheld alone', async () => {
  const { text } = await open('counter-move', 'o1');
  // One of the two objections that go by this name was stalemated, and the two lie in different
  // debates. The third tag is not counted, as its name is marked unsupported.
  expect(text).toContain('stalemated · 1× of 2 in 2 debates');
  // Both tags carry the same debate title, so the link is picked by position; the tagId expected
  // below shows that it is the one to o2.
  fireEvent.click(screen.getAllByText('Gray & Hale')[1] as Element);
  expect(openScreen).toHaveBeenCalledWith('DEBATES', {
    debateId: 'deb-gray-hale',
    tagId: 'o2',
    verbatimText: '',
    fromDialectical: true,
    anchorPending: true,
    _returnContext: {
      moduleKey: 'PASSAGE DETAIL',
      navigationData: {
        detailType: 'counter-move',
        detailId: 'o1',
        detailVerseRef: 'Acts 2:38',
      },
    },
  });
  // The first page is removed before another is opened, so that the wait in open() cannot be met
  // by the old one.
  cleanup();
  // Alone under its withheld name, it counts as one in one debate. The double space and the line
  // break of the printed text each show as a single space.
  expect((await open('counter-move', 'hidden')).text).toContain('1× in 1 debate“I deny it”');
});

// With no speaker given, the same tag also shows the fallback 'Unknown'.
test('a long quotation is not cut', async () => {
  const { text } = await open('corpus-tag', 'long');
  expect(text).toContain(`“${'v'.repeat(801)}”— Unknown · Gray & Hale`);
});

// The number after '::' counts shown debates only: 0 gives 'Shown' although a hidden entry
// precedes it, and 1 finds nothing. An id without a verse still works, with the verse handed over
// in the navigation data, but one without a number does not.
test.each([
  ['Acts 2:38::0', 'Shown'],
  ['::0', 'Shown'],
  ['Acts 2:38::1', 'Curated entry not found'],
  ['Acts 2:38', 'Curated entry not found'],
])('the curated debate %s: %s', async (id, shown) => {
  expect((await open('curated-debate', id)).text).toContain(shown);
});

test('its tab is called by what it shows', async () => {
  const titles: (string | undefined)[] = [];
  // What on() returns is run when the test ends, so the listener does not outlive it.
  onTestFinished(on('qm-tab-title', ({ title }) => titles.push(title)));
  await open('counter-move', 'o1');
  // The whole list is compared, so a second title, even the same one, would fail.
  await waitFor(() => expect(titles).toEqual(['Proves too much']));
});
