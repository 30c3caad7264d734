/*
 * Checks the map plans in two ways: as data, and by the colours of the finished pictures. The
 * first tests compare stops, camps and places within the plans, and one of them also reads the
 * built text of two Bible books. The last test projects a point with the projection of its plan,
 * reads that pixel from the built picture and looks up its tint. Tests that need built content are
 * skipped where it is absent.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { hasContent } from '@content/checks/hasContent';
import { MAPS_FOLDER, type MapId, mapImagePath } from '@contract/maps';
import { createCanvas, loadImage, type SKRSContext2D } from '@napi-rs/canvas';
import { expect, test } from 'vitest';
import type { Tint } from '../plan';
import { projectionOf } from '../projection';
import { AREA_ALPHA, COLORS, TINTS } from '../style';
import { PLANS } from './index';

test.each(Object.entries(PLANS))('%s marks every place where its journeys stop', (_, plan) => {
  // A place is either a bare name or an object that holds one, while a stop given as a position
  // has no name to look for.
  const marked = plan.places?.map((place) => (typeof place === 'string' ? place : place.place));
  const stops = plan.journeys?.flatMap((journey) => journey.stops) ?? [];
  expect(marked).toEqual(expect.arrayContaining(stops.filter((stop) => typeof stop === 'string')));
});

test('the way out of Egypt leads without a gap through the camps of Exodus 12 to 19', () => {
  const journeys = PLANS['ot-4'].journeys ?? [];
  // The index counts from 0 in the shortened list, so journeys[index] is the journey before the
  // one at hand.
  for (const [index, { stops }] of journeys.slice(1).entries())
    expect(stops[0]).toEqual(journeys[index]?.stops.at(-1));
  // The first stop of each journey is dropped because it repeats the last one of the journey
  // before; otherwise a camp at a joint would be listed twice.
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
  expect(camps.slice(-5, -2), 'round Edom (Numbers 21:4)').toEqual([
    'Ezion-geber',
    'Iye-abarim',
    'Dibon 1',
  ]);
});

test.runIf(hasContent('/data/bibles/KJV/')).each<[MapId, string]>([
  ['ot-6', 'judg'],
  ['ot-7', 'onesam'],
])('%s marks no place as quiet at which its book tells that they fought', (id, book) => {
  const text = readFileSync(`build/content/data/bibles/KJV/${book}.json`, 'utf8');
  // Cutting the raw JSON at each "num" key gives roughly one piece for each verse, without parsing
  // the file.
  const fights = text.split('"num"').filter((verse) => /\b(?:fought|slaughter)\b/.test(verse));
  // Without this, a search that finds no fights would let the test pass with nothing compared.
  expect(fights.length).toBeGreaterThan(10);
  // A place written as a bare string cannot carry a kind such as battle, so it counts as quiet.
  const quiet = PLANS[id].places?.filter((place) => typeof place === 'string') ?? [];
  // The number of the sources and the first hyphen go, so "Succoth 2" is sought as "Succoth".
  const names = quiet.map((place) => place.replace(/ \d$/, '').replace('-', ''));
  expect(names.filter((name) => fights.some((verse) => verse.includes(name)))).toEqual([]);
});

/**
 * Gives red, green, blue and alpha of a single pixel as text, such as "232,194,179,255", which can
 * serve as the key of a map.
 */
function pixelOf(draw: (context: SKRSContext2D) => void): string {
  const context = createCanvas(1, 1).getContext('2d');
  draw(context);
  return context.getImageData(0, 0, 1, 1).data.join();
}

const tints = new Map(
  (Object.keys(TINTS) as Tint[]).map((tint) => [
    pixelOf((context) => {
      context.fillStyle = COLORS.land;
      context.fillRect(0, 0, 1, 1);
      // Set only after the land is painted, which must be opaque. For red, the first channel
      // becomes about 0.7 × 246 + 0.3 × 200 = 232.
      context.globalAlpha = AREA_ALPHA;
      context.fillStyle = TINTS[tint];
      context.fillRect(0, 0, 1, 1);
    }),
    tint,
  ]),
);

/** The tint in which the picture shows a point. */
async function tintAt(id: MapId, at: [number, number]): Promise<Tint | undefined> {
  const picture = await loadImage(join('build/content', mapImagePath(id)));
  const [x = 0, y = 0] = projectionOf(PLANS[id]).projection(at) ?? [];
  // The picture is shifted so that the wanted pixel falls on the single one of the canvas. The
  // match is exact: a pixel of a line, a letter or two mixed tints gives undefined.
  return tints.get(
    pixelOf((context) => context.drawImage(picture, -Math.round(x), -Math.round(y))),
  );
}

// Beside the town or the name, so that neither covers the ground.
test.runIf(hasContent(MAPS_FOLDER)).each<[string, MapId, [number, number], Tint]>([
  ['Sidon is of Ham (Genesis 10:15)', 'ot-1', [35.9, 34], 'red'],
  ['Dedan is of Ham (Genesis 10:7)', 'ot-1', [37.9, 26], 'red'],
  ['Babel is of Ham (Genesis 10:8-10)', 'ot-1', [44, 31.2], 'red'],
  ['The shore of Africa is of Ham (Genesis 10:6)', 'ot-1', [42.5, 13], 'red'],
  ['The isles are of Japheth (Genesis 10:5)', 'ot-1', [25.5, 37.07], 'blue'],
  ['Gad reaches the Sea of Chinnereth (Joshua 13:27)', 'ot-5', [35.64, 32.6], 'teal'],
  ['Ephraim reaches the Great Sea (Joshua 16:8)', 'ot-5', [34.9, 32.25], 'blue'],
  ['Shechem is Ephraim’s (Joshua 21:21)', 'ot-5', [35.2, 32.2], 'blue'],
  ['Gezer is Ephraim’s (Joshua 21:21)', 'ot-5', [34.93, 31.87], 'blue'],
  ['Beth-jeshimoth is Reuben’s (Joshua 13:20)', 'ot-5', [35.62, 31.78], 'orange'],
  ['Simeon has Judah on its south (Joshua 19:9)', 'ot-5', [34.8, 30.95], 'violet'],
  ['The coast south of Gaza is Judah’s (Joshua 15:47)', 'ot-5', [34.36, 31.39], 'violet'],
  ['The Salt Sea is Judah’s from the Jordan on (Joshua 15:5)', 'ot-5', [35.43, 31.7], 'violet'],
  ['Bashan is Israel’s own under David', 'ot-8', [36.1, 32.95], 'blue'],
  ['Geshur has a king of its own (2 Samuel 13:37)', 'ot-8', [35.78, 32.87], 'grey'],
  ['Judah is Persian down to Beersheba (Nehemiah 11:30)', 'emp-5', [34.8, 31.2], 'violet'],
  ['Gaza serves Solomon (1 Kings 4:24)', 'ot-9', [34.55, 31.62], 'orange'],
  ['Tamar is Solomon’s (1 Kings 9:18)', 'ot-9', [35.1, 30.85], 'blue'],
  ['Jezreel is in Issachar (Joshua 19:18)', 'ot-10', [35.32, 32.67], 'red'],
  [
    'Baana’s district lies in one piece below Jezreel (1 Kings 4:12)',
    'ot-10',
    [35.3, 32.49],
    'violet',
  ],
  ['Bethlehem is not in Benjamin’s district (1 Kings 4:18)', 'ot-10', [35.2, 31.65], 'grey'],
  ['Jericho is rebuilt from Bethel (1 Kings 16:34)', 'ot-11', [35.45, 31.95], 'blue'],
  ['Idumea is under the governor', 'nt-1', [34.95, 31.2], 'red'],
  ['Gaza is a free city', 'nt-1', [34.5, 31.45], 'yellow'],
])('%s', async (_, id, at, tint) => {
  expect(await tintAt(id, at)).toBe(tint);
});
