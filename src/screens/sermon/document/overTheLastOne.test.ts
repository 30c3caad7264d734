/** A preacher's weeks: each sermon is typed over the last one, and improved until its day. */
import { afterEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { closeOpenDocument } from './openDocument';
import { recentSermons, saveSermon } from './savedSermons';
import type { SermonDraft } from './sermon';
import { changeSermon, loadSermon, sermonDocument } from './sermonDocument';

/**
 * Times here are plain milliseconds, so a moment in the story is found by adding hours and days to
 * SUNDAY.
 */
const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/**
 * Nine in the morning of June 7, 2026, in local time: the month counts from zero. The later
 * Sundays are reckoned from this one.
 */
const SUNDAY = new Date(2026, 5, 7, 9).getTime();
/**
 * Closes the conclusion in textOf, whatever the week. Sermons that follow each other therefore
 * share whole sentences, and must still be told apart.
 */
const INVITATION = 'Come, for all things are now ready. Whoever will, let him come today.';

type Change = Partial<SermonDraft>;

// The tests replace Date alone, and the real clock has to be back before another test begins.
afterEach(() => vi.useRealTimers());

/**
 * Title and passage for three weeks running. The groups go from titles and passages that all
 * differ to a title that never changes, where only the text or the date can show that a new sermon
 * has begun.
 */
const TEXTS = {
  'three texts': [
    ['Graves of Craving', 'Numbers 11'],
    ['I Myself Will Search', 'Ezekiel 34'],
    ['A Good Report', '3 John'],
  ],
  'no text, under one title': ['', '', ''].map((passage) => ['Sunday Morning', passage]),
  'one text': ['', ', Part Two', ', Part Three'].map((part) => [`The Vine${part}`, 'John 15']),
};

/**
 * Where the change of title and passage comes among the four changes of textOf. Until it comes,
 * new words stand under the old title; when it comes first, the old words stand under the new one.
 */
const HEADS = {
  'the title first': (head: Change, text: Change[]) => [head, ...text],
  'the title last': (head: Change, text: Change[]) => [...text, head],
  'the title after the introduction': (head: Change, [first = {}, ...text]: Change[]) => [
    first,
    head,
    ...text,
  ],
};

/**
 * What is still changed after the evenings of writing, with the days before that Sunday. Such a
 * change writes over part of the same sermon, and must not be taken for the beginning of another.
 * Zero days is nine o'clock on the Sunday itself.
 */
const IMPROVED: Record<string, (week: number) => [daysBefore: number, Change][]> = {
  'not at all': () => [],
  'until the hour before': (week) => [
    [1, { introduction: `How it began anew, in week ${week}. There was more to it.` }],
    [0, { conclusion: `So it ended in week ${week}, after a night’s sleep. ${INVITATION}` }],
  ],
  'by a shorter point': (week) => [[1, { mainPointDetails: [`Only this of week ${week}.`, ''] }]],
};

/**
 * Every combination is tried: 3 texts, 3 orders, 3 ways to improve, dated or not, and 1 or 3
 * evenings make 108 cases.
 */
const CASES = Object.entries(TEXTS).flatMap(([on, texts]) =>
  Object.entries(HEADS).flatMap(([order, inOrder]) =>
    Object.entries(IMPROVED).flatMap(([improved, improve]) =>
      [true, false].flatMap((isDated) =>
        [1, 3].map((evenings) => ({
          on,
          texts,
          order,
          inOrder,
          improved,
          improve,
          isDated,
          evenings,
        })),
      ),
    ),
  ),
);

test.each(CASES)(
  'each stays as it was preached: on $on, $order, improved $improved, dated: $isDated, evenings: $evenings',
  ({ texts, inOrder, improve, isDated, evenings }) => {
    // The store is emptied before the sermon is loaded, so that no words or documents of the
    // preceding case come along.
    kvStore.clearAll();
    loadSermon();
    closeOpenDocument();
    vi.useFakeTimers({ toFake: ['Date'] });
    // The clock is set before the change and the save, as both belong to that moment. Saving after
    // each step also puts the half-written states, with words of two sermons, to the test.
    const write = (at: number, change: Change) => {
      vi.setSystemTime(at);
      changeSermon(change);
      saveSermon();
    };
    // Each week is written over what the week before left behind, so its result is taken at the
    // end of its own turn, before the next one touches it.
    const preached = texts.map(([sermonTitle, textPassage], week) => {
      const sunday = SUNDAY + week * 7 * DAY;
      const steps = inOrder({ sermonTitle, textPassage }, textOf(week));
      // The date is typed last, as a sixth step: 2026-06-07, then the 14th and the 21st. Until
      // then the date of the week before still stands there.
      if (isDated) steps.push({ sermonDate: `2026-06-${String(7 + 7 * week).padStart(2, '0')}` });
      for (const [at, step] of steps.entries()) {
        // Spreads the steps evenly. With 5 steps on 3 evenings, steps 0 and 1 fall on evening 0,
        // steps 2 and 3 on evening 1, and step 4 on evening 2.
        const evening = Math.floor((at * evenings) / steps.length);
        // Five days before Sunday is Tuesday, and ten hours after nine is seven in the evening.
        // Steps are five minutes apart, so step 4 on evening 2 comes on Thursday at 19:20.
        write(sunday + (evening - 5) * DAY + 10 * HOUR + at * 60_000 * 5, step);
      }
      for (const [days, change] of improve(week)) write(sunday - days * DAY, change);
      return sermonDocument.get().sermon;
    });
    const kept = recentSermons().map(({ sermonData }) => sermonData);
    // The list has the newest first, the weeks the oldest. The arrays must also be equally long,
    // so a surplus document fails as surely as a lost one.
    expect(kept.reverse()).toMatchObject(preached);
  },
);

function textOf(week: number): Change[] {
  const [one, two] = ['first', 'second'].map(
    (point) =>
      `The ${point} thing of week ${week} is plain. Who heard it then, in week ${week}, kept it.`,
  ) as [string, string];
  // A change replaces the whole list of points: the second step leaves a passing sentence in the
  // second point, which the third step writes over. That loss within one sermon must not split it
  // in two.
  return [
    {
      introduction: `How it began in week ${week}. Of those who came then, ${week + 12} listened.`,
    },
    { mainPointDetails: [one, 'A word about the week before.'] },
    { mainPointDetails: [one, two] },
    { conclusion: `This is the end of week ${week}. ${INVITATION}` },
  ];
}

/** After so many hours, something is typed. */
type Step = [hours: number, Change];
/**
 * One minute, as a part of the hour in which steps are counted.
 */
const MINUTES = 1 / 60;

/** Typed field by field, the title first. */
const card = (week: number, pause: number, head: Change = {}): Step[] => [
  [pause, { sermonTitle: `${['Naboth', 'Micaiah', 'Hezekiah'][week]}’s day`, ...head }],
  ...textOf(week).map((change): Step => [MINUTES, change]),
];
const LAST_WEEK = { sermonDate: '2026-06-07', textPassage: '1 Kings 21' };
/**
 * The second change is skipped: POINTS is the one with both points complete.
 */
const [BEGINNING = {}, , POINTS = {}, END = {}] = textOf(0);
const FUNERAL = { sermonTitle: 'Funeral', textPassage: 'Psalm 23' };
const LONG = `${INVITATION} Whoever is tired, let him rest. `.repeat(9);
const CORRECTED = {
  introduction: 'How it had begun in week 0. Of those who came then, 12 listened.',
};
const SHORTENED = { introduction: 'How it began in week 0.' };
const REWRITTEN = { introduction: 'Begin next time with the arrow in the hat of my grandson.' };

/**
 * Tuesday, June 2, at nine in the morning. The clock stands still until write moves it.
 */
function beginOnTuesday(): void {
  kvStore.clearAll();
  loadSermon();
  closeOpenDocument();
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY - 5 * DAY });
}

/**
 * The hours count from the step before, also across sermons, as the clock is not set back between
 * them. An empty change only lets time pass and saves again.
 */
function write(steps: Step[]): SermonDraft {
  for (const [hours, change] of steps) {
    vi.setSystemTime(Date.now() + hours * HOUR);
    changeSermon(change);
    saveSermon();
  }
  return sermonDocument.get().sermon;
}

// Each row is a list of sermons, written one over the other. From Tuesday at nine, 125 hours lead
// to Sunday at two in the afternoon, 131 to eight that evening, and 150 to Monday at three.
// Cutting the last step off a card leaves its conclusion untyped, so a long invitation that came
// with the title stays for the next sermon too.
test.each<[string, ...works: Step[][]]>([
  ['a card that was shortened a moment before', [...card(0, 0), [0.1, SHORTENED]], card(1, 0.002)],
  ['cards from a box, one every few minutes', card(0, 0), card(1, 0.1), card(2, 0.1)],
  [
    'a funeral, minutes after the last word of a sermon that was begun days ago',
    [...card(0, 0).slice(0, 2), [48, CORRECTED], [MINUTES, POINTS], [MINUTES, END]],
    card(1, 0.2),
  ],
  [
    'a funeral on the day of a sermon that was put off and worked on',
    [
      ...card(0, 0, { sermonDate: '2026-06-07' }),
      [24, { sermonDate: '2026-06-14' }],
      [24, CORRECTED],
    ],
    card(1, 24),
  ],
  [
    'a sermon that was improved on the evening after the service',
    [...card(0, 0), [131, REWRITTEN]],
    card(1, 12),
  ],
  [
    'a sermon that is preached again after a year, and gets a sentence more first',
    card(0, 0, { sermonDate: '2026-06-07' }),
    [
      [330 * 24, { introduction: `${BEGINNING.introduction} Last month our brother wrote.` }],
      [48, { mainPointDetails: ['The first thing is as plain as it was.'] }],
      [24, { sermonDate: '2027-05-09' }],
    ],
  ],
  [
    'a sermon that was preached, under the next one’s title and introduction alone',
    card(0, 0, { textPassage: 'Acts 16' }),
    card(1, 150, { textPassage: 'Acts 16' }).slice(0, 2),
  ],
  [
    'a sermon in the morning, by its second part in the afternoon, with the same long invitation',
    card(0, 0, { sermonTitle: 'Walk Humbly', conclusion: LONG }).slice(0, -1),
    card(1, 125, { sermonTitle: 'Walk Humbly, Part Two' }).slice(0, -1),
  ],
  [
    'a sermon under a running title, which ends with the same long invitation as the next one',
    card(0, 0, { sermonTitle: 'Through Haggai', textPassage: 'Haggai 1', conclusion: LONG }).slice(
      0,
      -1,
    ),
    card(1, 150, { sermonTitle: 'Through Haggai', textPassage: 'Haggai 2' }).slice(0, -1),
  ],
  [
    'a sermon for the morning, by that for the evening of the same Sunday, minutes later',
    card(0, 0, LAST_WEEK),
    [
      [270, { sermonTitle: 'Micaiah’s day' }],
      // As a date is typed, it is another one for a moment.
      [MINUTES, { sermonDate: '2026-06-11' }],
      [MINUTES, { sermonDate: '2026-06-14', textPassage: '1 Kings 22' }],
      ...card(1, 0).slice(1),
    ],
    card(2, 0.2, { textPassage: 'Isaiah 36' }),
  ],
  [
    'a sermon, under the next one’s title, after which a guest preached',
    card(0, 0, LAST_WEEK),
    [
      [240, { sermonTitle: 'Micaiah’s day', textPassage: '1 Kings 22' }],
      [96, {}],
      ...card(1, 0).slice(1),
    ],
  ],
  [
    'a sermon, by half of the next one, after which a guest preached',
    card(0, 0, LAST_WEEK),
    [
      [240, {}],
      ...card(1, 0).slice(1, 4),
      [96, {}],
      ...card(1, 0).slice(4),
      [MINUTES, { sermonTitle: 'Micaiah’s day', textPassage: '1 Kings 22' }],
    ],
  ],
  [
    'a funeral, of which no sentence is in the next one under the same title',
    card(0, 0, FUNERAL).slice(0, -1),
    card(1, 48, FUNERAL).slice(0, -1),
  ],
])('what stood there when the next title was typed stays whole: %s', (_, ...works) => {
  beginOnTuesday();
  const written = works.map(write);
  const kept = recentSermons().map(({ sermonData }) => sermonData);
  // The count shows that no sermon was split or lost; the next check compares the words, in
  // whatever order they are listed.
  expect(kept).toHaveLength(written.length);
  expect(kept).toEqual(expect.arrayContaining(written.map((it) => expect.objectContaining(it))));
});

// Six minutes later it is still the same Tuesday; after 150 hours the sermon's Sunday has passed.
test.each([0.1, 150])(
  'a sermon whose fields are all emptied, %i hours after it was written, is listed as it was until the next one comes',
  (hours) => {
    beginOnTuesday();
    const kept = () => recentSermons().map(({ sermonData }) => sermonData);
    const naboth = write(card(0, 0, LAST_WEEK));
    write([
      [hours, { sermonTitle: '' }],
      [0.001, { sermonDate: '', textPassage: '' }],
      [0.001, { introduction: '' }],
      [0.001, { mainPointDetails: ['', ''] }],
      [0.001, { conclusion: '' }],
    ]);
    // Emptying the fields neither empties the document nor adds a blank one.
    expect(kept()).toMatchObject([naboth]);
    const micaiah = write(card(1, 0.01));
    expect(kept()).toMatchObject([micaiah, naboth]);
  },
);
