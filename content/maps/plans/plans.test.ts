import { expect, test } from 'vitest';
import { PLANS } from './index';

test.each(Object.entries(PLANS))('%s marks every place where its journeys stop', (_, plan) => {
  const marked = plan.places?.map((place) => (typeof place === 'string' ? place : place.place));
  const stops = plan.journeys?.flatMap((journey) => journey.stops) ?? [];
  expect(marked).toEqual(expect.arrayContaining(stops.filter((stop) => typeof stop === 'string')));
});

test('the way out of Egypt leads without a gap through the camps of Exodus 12 to 19', () => {
  const journeys = PLANS['ot-4'].journeys ?? [];
  for (const [index, { stops }] of journeys.slice(1).entries())
    expect(stops[0]).toEqual(journeys[index]?.stops.at(-1));
  const camps = journeys.flatMap(({ stops }) => stops.slice(1)).filter((at) => !Array.isArray(at));
  expect(camps.slice(0, 8)).toEqual([
    'Succoth 2',
    'Etham',
    'Pi-hahiroth',
    'Marah',
    'Elim',
    'Dophkah',
    'Rephidim',
    'Mount Sinai',
  ]);
});
