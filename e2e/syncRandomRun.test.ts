/*
 * Drives two devices of one account, which share a test service, through a random series of steps
 * fixed by a seed, and then looks for what was saved. The user's memory collects the sentences on
 * the way, with those deleted or destroyed. Once the faults are over, the devices sync in turn,
 * must agree with the service, and are searched for the sentences in memory. Seeds run side by
 * side, each with a service and devices of its own, on one shared build.
 */
import { rmSync } from 'node:fs';
import { startTestService } from '@services/account/testService';
import { afterAll, test } from 'vitest';
import { buildDevices, heldByService, makeDevice } from './devices/device';
import { createRandomUser, sentencesIn } from './devices/randomUser';

// One seed again, with a look after each step for what is gone: QM_SYNC_SEEDS=3 QM_SYNC_WATCH=1
const SEEDS = (process.env.QM_SYNC_SEEDS ?? '1,2,3,4').split(',').map(Number);
const STEPS = Number(process.env.QM_SYNC_STEPS ?? 300);
/**
 * Any text that isn't empty turns this on, so 0 does too.
 */
const WATCHES = Boolean(process.env.QM_SYNC_WATCH);
/** How many lines are printed before each word of a lost sentence, and after it. */
const STEPS_SHOWN = 40;
/** Maps that have grown for years: what is added to them gets records of its own. */
const LONG = [{ id: 'long', text: 'x'.repeat(150_000) }];
const LONG_MAPS = {
  qm_highlights: { scopes: { 'bible:Psalms:119': LONG } },
  qm_margin_notes: { 'Psalms:119': LONG },
  qm_library_notes: { '8::0::0': LONG },
  qm_dialectical_notes: { 'Romans 6:4': LONG },
};
const EMAIL = 'anna@example.org';

const program = await buildDevices();

afterAll(() => rmSync(program, { recursive: true }));

test.concurrent.for(SEEDS)(
  'two devices lose no sentence to kills, power cuts, failing disks and a restored service (seed %i)',
  { timeout: STEPS * 5000 },
  async (seed, { expect, onTestFailed, onTestFinished }) => {
    const service = await startTestService();
    const desk = await makeDevice(program, service, EMAIL, 'desk');
    const laptop = await makeDevice(program, service, EMAIL, 'laptop');
    const token = await service.signIn(EMAIL);
    onTestFinished(
      async () => void (await Promise.all([desk.remove(), laptop.remove(), service.stop()])),
    );

    // Of the default seeds, 2 and 4 begin with the long maps on the desk.
    if (seed % 2 === 0)
      await desk.act(
        'setItems',
        Object.entries(LONG_MAPS).map(([key, map]) => [key, JSON.stringify(map)]),
      );

    const user = await createRandomUser(seed, [desk, laptop], service, token);
    const { steps } = user.memory;
    let lost: string[] = [];
    onTestFailed(() => {
      // A lost sentence named in step 100 prints steps 60 to 140. If no step names one, the place
      // is put past the end, which prints the last 40.
      const places = steps.flatMap((step, at) =>
        lost.some((sentence) => step.includes(sentence)) ? at : [],
      );
      if (places.length === 0) places.push(steps.length);
      const shown = steps.filter((_, at) =>
        places.some((place) => Math.abs(place - at) <= STEPS_SHOWN),
      );
      console.error([`Seed ${seed} has lost: ${lost}`, ...shown].join('\n'));
    });
    for (let step = 0; step < STEPS; step += 1) {
      await user.step();
      if (WATCHES) await user.noteVanished();
    }

    await user.endFaults();
    // In turn, because what one device sends reaches the other with that one's next sync.
    for (const device of [desk, laptop, desk, laptop, desk, laptop, desk]) {
      expect((await device.act('sync')).problems).toBeUndefined();
    }
    const held = await heldByService(service, token);
    for (const device of [desk, laptop]) {
      expect(device.notes()).toEqual(held.notes);
      expect(await device.act('syncedKeys')).toEqual(held.keys);
      expect(await device.act('waiting')).toBe(0);
    }
    const paths = Object.keys(held.notes);
    // Paths that differ by case alone, such as A and a, would fall together and make the set
    // smaller.
    expect(new Set(paths.map((path) => path.toLowerCase())).size).toBe(paths.length);

    const { inNotes, inRecords, deleted, removed, destroyed } = user.memory;
    // What was deleted or destroyed counts as found in each call. The result is also kept in
    // `lost`, so the latest call decides what a failure prints.
    const missing = (saved: string[], ...places: unknown[]) => {
      const found = new Set(sentencesIn(places, deleted, destroyed));
      lost = saved.filter((sentence) => !found.has(sentence));
      return lost;
    };
    // Without places, this gives the sentences that must have survived. With 300 steps there have
    // to be at least 8 of each kind (300 / 40 = 7.5), or the checks below would prove little.
    expect(Math.min(missing(inNotes).length, missing(inRecords).length)).toBeGreaterThan(
      STEPS / 40,
    );
    expect(missing(inNotes, held.notes, desk.trash(), laptop.trash())).toEqual([]);
    // Nor is anything in the trash alone that nobody deleted.
    expect(missing(inNotes, held.notes, removed)).toEqual([]);
    const shown = [desk, laptop].map((device) =>
      Promise.all([device.act('listAll'), device.act('listSetAside')]),
    );
    expect(missing(inRecords, await Promise.all(shown))).toEqual([]);
  },
);
