/*
 * Tests the planner, from the sums of the calendar to the exchange between the plan and the
 * sermons begun from it. The first tests call the functions of year, plan and ring on plans made
 * by planOf. The later ones go through the stores as a user would: they set a plan, write a
 * planned sermon, change one or the other, and read back the open document, My Study and the plan.
 * The stores outlive a single test, so many tests clear kvStore before they begin.
 */
import { dateKey } from '@core/calendar';
import { expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { type PlanEntry, type SermonPlan, sermonPlan } from '@/store/sermonPlan';
import { listMyStudy } from '@/store/study/myStudy';
import { approachOf } from '../approaches/ownApproaches';
import { saveSermon, startNewSermon } from '../document/savedSermons';
import { BLANK_SERMON, type SermonDraft } from '../document/sermon';
import { changeSermon, flushSermon, sermonDocument } from '../document/sermonDocument';
import { matchSermonsAndPlan } from './matchSermons';
import { addPlanEvent, removePlanEvent, seriesColors, swapPlanItems, withTexts } from './plan';
import { ringSegmentPath } from './ring';
import { writePlannedSermon } from './writePlannedSermon';
import { easterSunday, preachingDates, preachingDays } from './year';

/**
 * Weekday 0 is Sunday, as getDay counts. A test names just the fields that matter to it.
 */
const planOf = (fields: Partial<SermonPlan> = {}): SermonPlan => ({
  weekday: 0,
  entries: {},
  events: {},
  ...fields,
});

// The last two are the bounds of the Gregorian reckoning: Easter falls on April 25 at the latest,
// and on March 22 at the earliest.
test.each(['2024-03-31', '2025-04-20', '2026-04-05', '2027-03-28', '2038-04-25', '2285-03-22'])(
  'Easter falls on %s',
  (date) => {
    expect(dateKey(easterSunday(Number(date.slice(0, 4))))).toBe(date);
  },
);

// The leap year 2028 begins on a Saturday. 52 weeks later is its day 365, December 30, which makes
// a 53rd.
test.each([
  [2026, 0, 52, '2026-01-04'],
  [2028, 6, 53, '2028-01-01'],
])('%i has for weekday %i so many days: %i', (year, weekday, count, first) => {
  const dates = preachingDates(year, weekday);
  expect([dates.length, dates[0]]).toEqual([count, first]);
});

test('a holiday or event stands beside the day of preaching that is near', () => {
  // Gives each marker as its name with its own month and day, or undefined if the date is no day
  // of preaching in that year.
  const near = (year: number, date: string, events = {}) =>
    preachingDays(planOf({ events }), year)
      .find((day) => day.date === date)
      ?.markers.map(({ name, date: day }) => `${name} ${day.slice(5)}`);

  expect(near(2026, '2026-04-05')).toEqual(['Good Friday 04-03', 'Easter 04-05']);
  // Thursday the 26th is three days before this Sunday and four after the last one, so the marker
  // stands here and is missing on the 22nd.
  expect(near(2026, '2026-11-29')).toEqual(['Thanksgiving 11-26']);
  expect(near(2026, '2026-11-22')).toEqual([]);
  // The holidays are those of the shown year, the events of any.
  expect(near(2028, '2028-01-02', { '2027-12-31': ['Watch night'] })).toEqual([
    'Watch night 12-31',
    "New Year's Day 01-01",
  ]);
});

test('this week is that of the next day of preaching, also over the end of a year', () => {
  const current = (year: number, today: Date) =>
    preachingDays(planOf(), year, today)
      .filter(({ isThisWeek }) => isThisWeek)
      .map(({ date }) => date);
  // Late in the evening, when the date in UTC is already the next one in zones west of Greenwich.
  // A mix-up of local time and UTC would show there.
  const onDay = (day: number) => current(2026, new Date(2026, 3, day, 23, 30));
  // A Sunday is its own week to the end of the day. From Monday the 6th on, the 12th is meant.
  expect([5, 6, 12].map(onDay)).toEqual([['2026-04-05'], ['2026-04-12'], ['2026-04-12']]);
  const lastDays = new Date(2026, 11, 30);
  // The Sunday after Wednesday, December 30 lies in 2027, so 2026 has no current week any more.
  expect([2026, 2027].map((year) => current(year, lastDays))).toEqual([[], ['2027-01-03']]);
});

const [FIRST, SECOND] = ['2026-04-05', '2026-04-12'];
const whole = { topic: 'Hope', text: '1 Peter 1:3', notes: 'Hymn 12' };

// Each row has the entries before the swap, the field that is swapped from FIRST to SECOND, and
// the entries expected after it.
test.each<[string, Record<string, PlanEntry>, Parameters<typeof swapPlanItems>[3], object]>([
  ['moves an only topic', { [FIRST]: { topic: 'Hope' } }, 'topic', { [SECOND]: { topic: 'Hope' } }],
  ['moves a whole sermon', { [FIRST]: whole }, 'row', { [SECOND]: whole }],
  [
    'exchanges one text',
    { [FIRST]: whole, [SECOND]: { topic: 'Faith', series: 'Hebrews' } },
    'topic',
    { [FIRST]: { ...whole, topic: 'Faith' }, [SECOND]: { topic: 'Hope', series: 'Hebrews' } },
  ],
  [
    'takes along what was begun on the topic, with its text',
    { [FIRST]: { ...whole, sermonId: 's1' }, [SECOND]: { text: 'Mark 4' } },
    'topic',
    {
      [FIRST]: { text: 'Mark 4', notes: whole.notes },
      [SECOND]: { topic: 'Hope', text: whole.text, sermonId: 's1' },
    },
  ],
  [
    'of the hymns leaves it where it is',
    { [FIRST]: { ...whole, sermonId: 's1' }, [SECOND]: { text: 'Mark 4' } },
    'notes',
    {
      [FIRST]: { topic: 'Hope', text: whole.text, sermonId: 's1' },
      [SECOND]: { text: 'Mark 4', notes: whole.notes },
    },
  ],
])('a swap %s', (_, entries, field, result) => {
  // As it is stored: a field without a value has no key.
  const swapped = JSON.parse(
    JSON.stringify(swapPlanItems(planOf({ entries }), FIRST, SECOND, field)),
  );
  expect(swapped.entries).toEqual(result);
  const plan = planOf({ entries });
  // Dropping something where it came from gives back the very same object, which toBe checks by
  // identity.
  expect(swapPlanItems(plan, FIRST, FIRST, field)).toBe(plan);
});

test('a day without any text is not planned, and one without events has no list', () => {
  const plan = withTexts(planOf(), FIRST, { typed: { topic: 'Hope' }, read: {} });
  // The blank is kept as it was typed, beside the topic that the edit does not touch.
  expect(withTexts(plan, FIRST, { typed: { notes: ' ' }, read: {} }).entries).toEqual({
    [FIRST]: { topic: 'Hope', notes: ' ' },
  });
  // The topic was the last text of the day, so withEntry takes the whole day out.
  expect(withTexts(plan, FIRST, { typed: { topic: '' }, read: { topic: 'Hope' } }).entries).toEqual(
    {},
  );

  // Events are told apart by name alone, so removing one of two equal names removes both.
  const twice = addPlanEvent(addPlanEvent(plan, FIRST, 'Gospel meeting'), FIRST, 'Gospel meeting');
  const events = addPlanEvent(twice, FIRST, 'Singing');
  expect(removePlanEvent(events, FIRST, 'Gospel meeting').events).toEqual({ [FIRST]: ['Singing'] });
  expect(removePlanEvent(twice, FIRST, 'Gospel meeting').events).toEqual({});
});

test('a series keeps its colour when weeks are swapped', () => {
  const plan = planOf({ entries: { [FIRST]: { series: 'Ruth' }, [SECOND]: { series: 'Jude' } } });
  const swapped = swapPlanItems(plan, FIRST, SECOND, 'row');
  expect(swapped.entries[FIRST]?.series).toBe('Jude');
  // The swap gives the entries other dates but leaves them in their places. Ruth is still the
  // first series, and has the first colour.
  expect(seriesColors(swapped)).toEqual(seriesColors(plan));
});

test('a series has one colour, however it is typed', () => {
  // The entry without a series must not bring in a nameless one, and the blank after Romans must
  // not make a second.
  const entries = { [FIRST]: { series: 'Romans ' }, [SECOND]: { series: 'Romans' }, x: {} };
  expect([...seriesColors(planOf({ entries }))]).toEqual([['Romans', '#CE93D8']]);
});

// SVG's large-arc flag is needed above 180 degrees, so exactly half a ring still has 0.
test.each([
  [90, 0],
  [180, 0],
  [200, 1],
])('a piece of a ring over %i degrees takes the long way: %i', (end, isLarge) => {
  // Finds both arcs with their radii and flags. The last digit is the sweep: the outer arc runs
  // forwards, the inner one back.
  const arcs = ringSegmentPath(0, 0, 10, 20, 0, end).match(/A \S+ \S+ 0 \d \d/g);
  expect(arcs).toEqual([`A 20 20 0 ${isLarge} 1`, `A 10 10 0 ${isLarge} 0`]);
});

test('a planned sermon begins with its notes as an outline, and is gone on with later', async () => {
  const day = '2027-01-10';
  // Both "1." and "2)" open a main point, and what stands before the first is the introduction.
  // Lines with a dash, a letter or "v. 32" are no points and go to the details of the one above.
  const notes =
    'He eats with them.\n1. He came\nLevi rose.\n- He ate there.\n2) He called\n  a. Sinners\nv. 32 to repent\n3. He stayed';
  sermonPlan.set(planOf({ entries: { [day]: { topic: 'The Guest', text: 'Luke 5:27', notes } } }));
  expect(await writePlannedSermon(day)).toBe(true);
  const planned = {
    sermonTitle: 'The Guest',
    textPassage: 'Luke 5:27',
    sermonDate: day,
    introduction: 'He eats with them.',
    mainPoints: ['He came', 'He called', 'He stayed'],
    mainPointDetails: ['Levi rose.\n- He ate there.', 'a. Sinners\nv. 32 to repent', ''],
  };
  expect(sermonDocument.get().sermon).toMatchObject(planned);
  const written = {
    sermonTitle: 'The One Who Stays',
    textPassage: 'Luke 19:5',
    conclusion: 'Come.',
  };
  changeSermon(written);
  // Leaves the sermon, so that the next call has to bring it back and can't simply go on with the
  // open one.
  await startNewSermon();
  await writePlannedSermon(day);
  // Spread last, because the title and text typed in the sermon hold against those that were
  // planned at first.
  expect(sermonDocument.get().sermon).toMatchObject({ ...planned, ...written });
});

test('a sermon that is planned for two places begins there as it was written for the first', async () => {
  const days = ['2027-01-10', '2027-01-24'];
  const planned = { topic: 'No Respect of Persons', text: 'Leviticus 19:15' };
  sermonPlan.set(planOf({ entries: Object.fromEntries(days.map((day) => [day, planned])) }));
  await writePlannedSermon(days[0] ?? '');
  const written = { introduction: 'Two men came to court.', conclusion: 'Judge justly.' };
  changeSermon(written);
  // The second day has the same topic and text. Any question is answered with yes, and the day
  // begins with the words of the first.
  vi.stubGlobal('confirm', () => true);
  await writePlannedSermon(days[1] ?? '');
  expect(sermonDocument.get().sermon).toMatchObject({ sermonDate: days[1], ...written });
  // Changed for the second place alone: the first still has its two men, and My Study holds a
  // document for each.
  changeSermon({ introduction: 'Three men came.' });
  await writePlannedSermon(days[0] ?? '');
  expect(sermonDocument.get().sermon).toMatchObject({ sermonDate: days[0], ...written });
  expect(listMyStudy().filter(({ title }) => title === planned.topic)).toHaveLength(2);
});

test('of two sermons for one day, one typed over the other, the preacher says which it is', async () => {
  const day = '2026-06-07';
  // Just the date is faked. Timers stay real, so awaited code goes on as usual.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 3, 9) });
  sermonPlan.set(planOf({ entries: { [day]: { topic: 'Bread', text: 'Titus 3:13' } } }));
  await writePlannedSermon(day);
  changeSermon({ introduction: 'Zenas was hungry.', conclusion: 'Give him bread.' });
  saveSermon();
  vi.setSystemTime(new Date(2026, 5, 6, 19));
  // Title, introduction and conclusion are replaced one by one, each saved and a minute apart, as
  // when someone types the next sermon over the last.
  for (const change of [
    { sermonTitle: 'Questions', textPassage: 'Titus 3:9' },
    { introduction: 'Some only ask.' },
    { conclusion: 'Avoid them.' },
  ]) {
    changeSermon(change);
    saveSermon();
    vi.setSystemTime(Date.now() + 60_000);
  }
  const confirm = vi.fn(() => true);
  vi.stubGlobal('confirm', confirm);
  await startNewSermon();
  await writePlannedSermon(day);
  vi.useRealTimers();
  // Both calls above come upon the same sermon, yet the preacher is asked a single time.
  expect(confirm).toHaveBeenCalledOnce();
  expect(sermonDocument.get().sermon.sermonTitle).toBe('Questions');
  // The title was typed in the sermon and has come to the plan from there.
  expect(sermonPlan.get().entries[day]?.topic).toBe('Questions');
});

test('a day with only a series goes on with what was begun for it', async () => {
  const day = '2027-01-17';
  // There is neither a topic nor a text here by which the sermon could be compared.
  sermonPlan.set(planOf({ entries: { [day]: { series: 'Guests' } } }));
  await writePlannedSermon(day);
  changeSermon({ sermonTitle: 'Zacchaeus' });
  await startNewSermon();
  await writePlannedSermon(day);
  expect(sermonDocument.get().sermon.sermonTitle).toBe('Zacchaeus');
});

test('who keeps a sermon that can’t be saved goes on with it as it is', async () => {
  const days = ['2027-02-07', '2027-02-14'];
  const entries = Object.fromEntries(days.map((day) => [day, { topic: `For ${day}` }]));
  sermonPlan.set(planOf({ entries }));
  // Leaves the sermon of the second day open, which the call for the first would have to replace.
  for (const day of days) await writePlannedSermon(day);
  changeSermon({ conclusion: 'Come.' });
  flushSermon();
  const before = sermonDocument.get().sermon;
  // From here on a write to the store has no result, so the open sermon can't be saved.
  const write = vi.spyOn(kvStore, 'updateItems').mockReturnValue(undefined);
  vi.stubGlobal('confirm', () => false);
  // Runs even if an expectation fails, so that later tests have the real store and confirm again.
  onTestFinished(() => {
    write.mockRestore();
    vi.unstubAllGlobals();
  });
  expect(await writePlannedSermon(days[0] ?? '')).toBe(false);
  expect(sermonDocument.get().sermon).toEqual(before);
});

test('a sermon that was begun moves with its plan, also past another on the same passage', async () => {
  const days = ['2027-03-07', '2027-03-14'];
  const text = 'Matthew 7:7-11';
  // Puts each topic on the day at its position. The entries are set without sermonId or matched,
  // and the passage is the same on both days, so the topic has to lead back to the sermon.
  const plan = (topics: string[]) =>
    sermonPlan.set(
      planOf({
        entries: Object.fromEntries(topics.map((topic, at) => [days[at], { topic, text }])),
      }),
    );
  plan(['Ask', 'Knock']);
  for (const day of days) {
    await writePlannedSermon(day);
    changeSermon({ conclusion: `So ${sermonDocument.get().sermon.sermonTitle}.` });
  }
  await startNewSermon();
  plan(['Knock', 'Ask']);
  for (const [at, topic] of ['Knock', 'Ask'].entries()) {
    await writePlannedSermon(days[at] ?? '');
    const { sermonDate, conclusion } = sermonDocument.get().sermon;
    expect([sermonDate, conclusion]).toEqual([days[at], `So ${topic}.`]);
  }
});

/** Begins the sermon of a day, and writes in it. */
async function write(day: string, changes: Partial<SermonDraft>): Promise<void> {
  await writePlannedSermon(day);
  changeSermon(changes);
  await startNewSermon();
}

/**
 * Edits the stored entries as typing does. Setting a new plan would replace them, and lose the
 * sermonId of what was begun.
 */
const planAs = (entries: Record<string, PlanEntry>) =>
  sermonPlan.update((plan) =>
    Object.entries(entries).reduce(
      (next, [day, typed]) => withTexts(next, day, { typed, read: next.entries[day] ?? {} }),
      plan,
    ),
  );

const [JULY, AUGUST, SEPTEMBER] = ['2027-07-04', '2027-08-01', '2027-09-05'];
const SUPPER = { topic: 'The Lord’s Supper', text: '1 Corinthians 11:23-26' };
/**
 * Marks the sermon of July, so that it would be noticed under August.
 */
const IN_JULY = { conclusion: 'So in July.' };

test.each<[string, before: () => unknown]>([
  ['one that no plan has', () => startNewSermon(draft(JULY, SUPPER.topic))],
  [
    'one whose topic was refined',
    async () => {
      // Three days with one topic and text. July's are refined once it has its sermon, which then
      // has the old title, the same as August's.
      planAs({ [JULY]: SUPPER, [SEPTEMBER]: SUPPER });
      await write(JULY, IN_JULY);
      await write(SEPTEMBER, { conclusion: 'So in September.' });
      planAs({ [JULY]: { topic: 'On his supper', text: '1 Corinthians 11:17-34' } });
    },
  ],
  [
    'one without a title',
    async () => {
      // Takes topic and text from August again, which leaves a day with just a series.
      planAs({ [JULY]: SUPPER, [AUGUST]: { topic: '', text: '', series: 'Corinth' } });
      await startNewSermon(draft(JULY, ''));
    },
  ],
])('the sermon of a day never takes that of another: %s', async (_, before) => {
  kvStore.clearAll();
  sermonPlan.set(planOf());
  planAs({ [AUGUST]: SUPPER });
  await startNewSermon();
  await before();
  vi.stubGlobal('confirm', () => false);
  await writePlannedSermon(AUGUST);
  // August begins empty, and July's sermon is still in My Study with its words.
  expect(sermonDocument.get().sermon).toMatchObject({ sermonDate: AUGUST, conclusion: '' });
  expect(listMyStudy().map(({ sermonData }) => sermonData)).toContainEqual(
    expect.objectContaining({ sermonDate: JULY, ...IN_JULY }),
  );
});

/**
 * The rows above use this inside functions that run with their test, when the constant has long
 * been set.
 */
const draft = (sermonDate: string, sermonTitle: string) => ({
  ...BLANK_SERMON,
  ...IN_JULY,
  sermonDate,
  sermonTitle,
});

test('of two days with the same text, each keeps its sermon when they change places', async () => {
  kvStore.clearAll();
  const text = '3 John';
  sermonPlan.set(
    planOf({
      entries: { [JULY]: { topic: 'Gaius', text }, [AUGUST]: { topic: 'Diotrephes', text } },
    }),
  );
  await write(JULY, IN_JULY);
  // The link to the begun sermon moves with the row, so Gaius belongs to August now. The shared
  // text must not lead July to it.
  sermonPlan.update((plan) => swapPlanItems(plan, JULY, AUGUST, 'row'));
  await writePlannedSermon(JULY);
  expect(sermonDocument.get().sermon).toMatchObject({ sermonTitle: 'Diotrephes', conclusion: '' });
  await writePlannedSermon(AUGUST);
  expect(sermonDocument.get().sermon).toMatchObject({ sermonTitle: 'Gaius', ...IN_JULY });
});

test('a sermon that was begun on the planned verse is that of its day', async () => {
  kvStore.clearAll();
  const text = 'Ezekiel 34:16';
  sermonPlan.set(planOf({ entries: { [JULY]: { topic: 'The lost', text } } }));
  // The title is the verse itself, and its words follow the passage. planPartsOf cuts them off at
  // the dash, and matchedAtFirst does not count such a title as a name, so the planned topic can
  // replace it.
  await startNewSermon({ ...draft(JULY, text), textPassage: `${text} — I will seek` });
  await startNewSermon();
  await writePlannedSermon(JULY);
  expect(sermonDocument.get().sermon).toMatchObject({ sermonTitle: 'The lost', ...IN_JULY });
  expect(sermonPlan.get().entries[JULY]).toMatchObject({ topic: 'The lost', text });
});

const GAIUS = { sermonTitle: 'Gaius', textPassage: '3 John 1', sermonDate: JULY };

// The last value of a row is what differs from GAIUS afterwards, in the sermon and in the plan. An
// empty one means that the sermon stays as it was.
test.each<[string, change: () => unknown, both: Partial<SermonDraft>]>([
  [
    'a week that is swapped',
    () => sermonPlan.update((plan) => swapPlanItems(plan, JULY, AUGUST, 'row')),
    { sermonDate: AUGUST },
  ],
  [
    'a title and a text in the plan',
    () => planAs({ [JULY]: { topic: 'The beloved ', text: '3 John 1-4' } }),
    { sermonTitle: 'The beloved', textPassage: '3 John 1-4' },
  ],
  [
    'a title in the sermon',
    () => changeSermon({ sermonTitle: 'A friend' }),
    { sermonTitle: 'A friend' },
  ],
  ['a day in the sermon', () => changeSermon({ sermonDate: AUGUST }), { sermonDate: AUGUST }],
  ['a text that is gone from the plan', () => planAs({ [JULY]: { text: '' } }), {}],
])('the plan and the sermon that is begun go together: %s', async (_, change, both) => {
  // Once with the sermon on the screen and once after it was left, as the change must reach an
  // open document as well as a saved one.
  for (const isOpen of [true, false]) {
    kvStore.clearAll();
    const entries = {
      [JULY]: { topic: GAIUS.sermonTitle, text: GAIUS.textPassage },
      [AUGUST]: { topic: 'Diotrephes' },
    };
    sermonPlan.set(planOf({ entries }));
    await writePlannedSermon(JULY);
    changeSermon({ conclusion: 'Be like him.' });
    change();
    saveSermon();
    if (!isOpen) await startNewSermon();
    matchSermonsAndPlan();
    const expected = { ...GAIUS, ...both };
    const [item] = listMyStudy();
    expect(item).toMatchObject({ title: expected.sermonTitle, sermonData: expected });
    if (isOpen) expect(sermonDocument.get().sermon).toMatchObject(expected);
    // Saving the open sermon gives the same document, so matching has made no second one. After it
    // was left, there is nothing to save.
    expect(saveSermon()?.id).toBe(isOpen ? item?.id : undefined);
    const { topic, text, sermonId } = sermonPlan.get().entries[expected.sermonDate] ?? {};
    // A text that was cleared in the plan is not carried over to the sermon, so an empty one is
    // compared as that of GAIUS.
    expect([topic?.trim(), text || GAIUS.textPassage, sermonId]).toEqual([
      expected.sermonTitle,
      expected.textPassage,
      item?.id,
    ]);
    // The move is a swap, so Diotrephes must stand on whichever day the sermon is not on.
    const other = expected.sermonDate === AUGUST ? JULY : AUGUST;
    expect(sermonPlan.get().entries[other]).toMatchObject({ topic: 'Diotrephes' });
  }
});

test('of two days whose topics are typed anew, each has the sermon on its topic, and nobody is asked', async () => {
  kvStore.clearAll();
  const confirm = vi.fn();
  vi.stubGlobal('confirm', confirm);
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 5, 1) });
  const topics = { [JULY]: 'Gaius', [AUGUST]: 'Diotrephes' };
  planAs({ [JULY]: { topic: 'Gaius' }, [AUGUST]: { topic: 'Diotrephes' } });
  for (const [day, topic] of Object.entries(topics)) await write(day, { conclusion: topic });
  vi.setSystemTime(new Date(2027, 5, 2));
  // Neither sermon has the topic of its day now, but each has that of the other, which findBegun
  // looks for.
  planAs({ [JULY]: { topic: 'Diotrephes' }, [AUGUST]: { topic: 'Gaius' } });
  await writePlannedSermon(JULY);
  vi.useRealTimers();
  expect(confirm).not.toHaveBeenCalled();
  const sermons = listMyStudy().map(({ sermonData }) => sermonData as SermonDraft);
  expect(
    sermons.map(({ sermonDate, sermonTitle, conclusion }) => [sermonDate, sermonTitle, conclusion]),
  ).toEqual(
    expect.arrayContaining([
      [JULY, 'Diotrephes', 'Diotrephes'],
      [AUGUST, 'Gaius', 'Gaius'],
    ]),
  );
});

test('a better title in the plan comes also to a sermon that was begun without the planner', async () => {
  kvStore.clearAll();
  planAs({ [JULY]: { topic: 'Rags and Ropes', text: 'Jeremiah 38:1-13' } });
  await startNewSermon({
    ...draft(JULY, 'Rags and Ropes'),
    textPassage: 'Jeremiah 38:1-13',
  });
  saveSermon();
  // As the planner is opened.
  matchSermonsAndPlan();
  // Matching has tied the sermon to its day and noted the title they shared. The new topic
  // therefore counts as a change on the side of the plan.
  planAs({ [JULY]: { topic: 'Rags as Well as a Rope' } });
  await writePlannedSermon(JULY);
  expect(sermonDocument.get().sermon.sermonTitle).toBe('Rags as Well as a Rope');
  expect(sermonPlan.get().entries[JULY]?.topic).toBe('Rags as Well as a Rope');
});

// Each row has the topics that are typed in, the day that should have the first sermon afterwards,
// and in the last one a text for July.
test.each([
  ['its topic is typed in on another day', { [JULY]: 'An Iron Pen', [AUGUST]: 'Gaius' }, AUGUST],
  ['the preacher drops it', { [JULY]: 'An Iron Pen' }, undefined],
  ['another on the same text is planned', { [JULY]: 'An Iron Pen' }, undefined, '3 John 1'],
])(
  'a sermon that was begun leaves its day when %s',
  async (_, topics, day, next = 'Jeremiah 17:1') => {
    kvStore.clearAll();
    vi.stubGlobal('confirm', () => true);
    planAs({ [JULY]: { topic: 'Gaius', text: '3 John 1' } });
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 5, 1) });
    await write(JULY, { conclusion: 'Gaius' });
    vi.setSystemTime(new Date(2027, 5, 2));
    // The store was cleared and one sermon was written, so the first item is that one. Its id
    // follows it through the change of topics.
    const id = listMyStudy()[0]?.id;
    const entries = sermonPlan.get().entries;
    // July gets the new text, and August, where it is given, the passage on which the sermon was
    // begun.
    const typed = Object.entries(topics).map(([date, topic]) => [
      date,
      { ...entries[date], topic, text: date === JULY ? next : '3 John 1' },
    ]);
    planAs(Object.fromEntries(typed));
    await writePlannedSermon(JULY);
    expect(sermonDocument.get().sermon).toMatchObject({
      sermonTitle: 'An Iron Pen',
      conclusion: '',
    });
    const plan = sermonPlan.get().entries;
    // Finds nothing, and so gives undefined, when the sermon has lost its day.
    expect(Object.keys(plan).find((date) => plan[date]?.sermonId === id)).toBe(day);
    expect(plan[JULY]?.topic).toBe('An Iron Pen');
    vi.useRealTimers();
  },
);

test('a sermon that was begun goes along when it is cleared on one day, and typed in on another', async () => {
  kvStore.clearAll();
  const woman = { topic: 'A Woman in an Ephah', text: 'Zechariah 5:5-11' };
  planAs({ [JULY]: woman });
  await write(JULY, IN_JULY);
  await startNewSermon();
  // July is gone from the plan, and with it the link. Title and passage have to lead to a sermon
  // that still has July as its own date.
  sermonPlan.set(planOf({ entries: { [AUGUST]: woman } }));
  await writePlannedSermon(AUGUST);
  expect(sermonDocument.get().sermon).toMatchObject({ ...IN_JULY, sermonDate: AUGUST });
  // The sermon itself has moved, and no copy was made for August.
  expect(listMyStudy()).toHaveLength(1);
});

test('the title of another sermon that was typed over one, and is in the plan by now, stays there', async () => {
  kvStore.clearAll();
  vi.stubGlobal('confirm', () => true);
  planAs({ [JULY]: { topic: 'Gaius', text: '3 John 1' }, [AUGUST]: { topic: 'Ask' } });
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 5, 1) });
  await writePlannedSermon(JULY);
  changeSermon(IN_JULY);
  saveSermon();
  vi.setSystemTime(new Date(2027, 5, 2));
  await writePlannedSermon(JULY);
  // Typed over Gaius in the sermon, while the plan still has the old topic.
  changeSermon({ sermonTitle: 'Demetrius' });
  saveSermon();
  await writePlannedSermon(AUGUST);
  // Opening August was enough to bring the new title into the plan, and July's first sermon is
  // still in My Study under its own name.
  expect(sermonPlan.get().entries[JULY]?.topic).toBe('Demetrius');
  expect(listMyStudy().map(({ title }) => title)).toContain('Gaius');
  await writePlannedSermon(JULY);
  expect(sermonDocument.get().sermon.sermonTitle).toBe('Demetrius');
  vi.useRealTimers();
});

// findBegun counts both as having no day: an empty date, and a past one on the sermon that is
// being written, as long as no plan names it.
test.each([
  ['undated', ''],
  ['under the day of the last one', '2020-01-05'],
])(
  'a sermon that is being written %s is the one that is planned under its title',
  async (_, day) => {
    kvStore.clearAll();
    planAs({ [JULY]: { topic: 'Demetrius', text: '3 John 12' } });
    await startNewSermon({ ...draft(day, 'Demetrius'), textPassage: '3 John 12' });
    saveSermon();
    await writePlannedSermon(JULY);
    expect(sermonDocument.get().sermon).toMatchObject({ ...IN_JULY, sermonDate: JULY });
    // The same document was given the planned day, and none was begun beside it.
    expect(listMyStudy()).toHaveLength(1);
  },
);

test('the notes of the plan come to a sermon that has no words yet, and to no other', async () => {
  kvStore.clearAll();
  planAs({
    [JULY]: { topic: 'The Steward', text: 'Luke 16:1', notes: '1. He wasted\n2. He was wise' },
  });
  const begun = { ...draft(JULY, 'The Steward'), conclusion: '' };
  const { structure = [] } = approachOf('expository') ?? {};
  // The points are the headings of the approach itself, so the sermon has a structure but no words
  // of the preacher yet.
  const mainPoints = structure.map(({ title }) => title);
  await startNewSermon({ ...begun, sermonType: 'expository', mainPoints });
  saveSermon();
  await writePlannedSermon(JULY);
  const points = () => sermonDocument.get().sermon.mainPoints;
  expect(points()).toEqual(['He wasted', 'He was wise']);
  // One point of the preacher's own is enough to keep the notes out from now on.
  changeSermon({ mainPoints: ['He was called'] });
  await writePlannedSermon(JULY);
  expect(points()).toEqual(['He was called']);
});
