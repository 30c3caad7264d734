/*
 * Plays through eight weeks of sermon writing for each of six seeds, and checks that My Study ends
 * up with one entry a week, each as it stood when its week was over. The preach function sets the
 * faked clock, opens the week's sermon in one of three ways, then fills it field by field and
 * saves after each. The stores and the open document are shared between runs, so each test clears
 * them first.
 */
import { dateKey } from '@core/calendar';
import { createDice } from '@core/dice';
import { afterEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { sermonPlan } from '@/store/sermonPlan';
import { listMyStudy } from '@/store/study/myStudy';
import { closeOpenDocument } from '../document/openDocument';
import { saveSermon, startNewSermon } from '../document/savedSermons';
import type { SermonDraft } from '../document/sermon';
import { changeSermon, loadSermon, sermonDocument } from '../document/sermonDocument';
import { writePlannedSermon } from './writePlannedSermon';

const HOUR = 3_600_000;
const WEEKS = 8;
const WORDS =
  'a of in he they went came heard spoke field road house king bread water light grace truth son river gate night song'.split(
    ' ',
  );
const PASSAGES = [
  'Genesis 1',
  'Ruth 2',
  'Isaiah 3',
  'Mark 4',
  'Acts 5',
  'James 1',
  'Jude 1',
  '2 John 1',
];

afterEach(() => vi.useRealTimers());

/** Each week one man writes over his last sermon, begins a new one, or takes that of the plan. */
async function preach(seed: number): Promise<SermonDraft[]> {
  const { below, oneOf } = createDice(seed);
  const chance = (percent: number) => below(100) < percent;
  const sentence = () => `${Array.from({ length: 6 + below(8) }, () => oneOf(WORDS)).join(' ')}.`;
  const text = (most: number) => Array.from({ length: 1 + below(most) }, sentence).join(' ');
  const [greeting, invitation] = [chance(50) ? text(3) : '', chance(70) ? text(12) : ''];
  const isDated = chance(50);
  const order = [
    'sermonTitle',
    'textPassage',
    'sermonDate',
    'introduction',
    '0',
    '1',
    '2',
    'conclusion',
  ];
  // With the title moved to the end, the week's other fields are saved before its own title is
  // there.
  if (chance(30)) order.push(order.shift() ?? '');
  if (chance(30)) order.sort(() => below(3) - 1);
  const preached: SermonDraft[] = [];
  for (let week = 0; week < WEEKS; week += 1) {
    // The clock starts at nine on a day from Monday to Thursday: 4 to 7 January in week 0, before
    // Sunday the 10th. Even eight pauses of five hours from Thursday end on Saturday at one, so
    // time never runs backwards between weeks.
    vi.setSystemTime(new Date(2027, 0, 4 + 7 * week + below(4), 9));
    const sunday = dateKey(new Date(2027, 0, 10 + 7 * week));
    // The first week has no earlier sermon to write over. After that, "over" stands twice in the
    // list and so comes up half the time.
    const way = week > 0 ? oneOf(['over', 'over', 'new', 'planned']) : 'new';
    const sermon: Partial<SermonDraft> = {
      sermonTitle: `${sentence().slice(0, 15)} ${week}`,
      textPassage: PASSAGES[week] ?? '',
      introduction: `${greeting}\n${text(4)}`,
      conclusion: invitation || text(3),
      ...(isDated && { sermonDate: sunday }),
    };
    if (way === 'new') await startNewSermon();
    if (way === 'planned') {
      sermonPlan.update((plan) => ({
        ...plan,
        // Each is on one topic of the year.
        entries: { ...plan.entries, [sunday]: { topic: 'Hope', notes: greeting } },
      }));
      await writePlannedSermon(sunday);
    }
    for (const field of order) {
      // Read anew at each step, so that replacing one point keeps those already written this week.
      const { mainPointDetails } = sermonDocument.get().sermon;
      // In an undated run 'sermonDate' is not in the object, and as a number it is NaN, so neither
      // branch takes it.
      if (field in sermon) changeSermon({ [field]: sermon[field as 'introduction'] });
      else if (Number(field) >= 0)
        changeSermon({ mainPointDetails: mainPointDetails.with(Number(field), text(4)) });
      saveSermon();
      vi.setSystemTime(Date.now() + (chance(20) ? 5 * HOUR : HOUR / 60));
    }
    preached.push(sermonDocument.get().sermon);
  }
  return preached;
}

test.each([1, 2, 3, 4, 5, 6])(
  'whatever one preaches, and however it is written, stays in My Study as it was: %i',
  async (seed) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    kvStore.clearAll();
    loadSermon();
    closeOpenDocument();
    const preached = await preach(seed);
    const kept = listMyStudy().map(({ sermonData }) => sermonData);
    // The order of the entries is free and they may hold further fields; the count below rules out
    // extra ones.
    expect(kept).toEqual(expect.arrayContaining(preached.map((it) => expect.objectContaining(it))));
    expect(kept).toHaveLength(WEEKS);
  },
);
