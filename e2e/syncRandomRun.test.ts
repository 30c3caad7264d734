import { rmSync } from 'node:fs';
import { startTestService } from '@services/account/testService';
import { afterAll, test } from 'vitest';
import { buildDevices, heldByService, makeDevice } from './devices/device';
import { createRandomUser, sentencesIn } from './devices/randomUser';

const SEEDS = (process.env.QM_SYNC_SEEDS ?? '1,2,3,4').split(',').map(Number);
const STEPS = Number(process.env.QM_SYNC_STEPS ?? 750);
const EMAIL = 'anna@example.org';

const program = await buildDevices();

afterAll(() => rmSync(program, { recursive: true }));

test.concurrent.for(SEEDS)(
  'two devices lose no word to kills, cuts, damaged files and a restored service (seed %i)',
  { timeout: STEPS * 1000 },
  async (seed, { expect, onTestFinished }) => {
    const service = await startTestService();
    const desk = await makeDevice(program, service, EMAIL, 'desk');
    const laptop = await makeDevice(program, service, EMAIL, 'laptop');
    const token = await service.signIn(EMAIL);
    onTestFinished(
      async () => void (await Promise.all([desk.remove(), laptop.remove(), service.stop()])),
    );

    const user = createRandomUser(seed, [desk, laptop], service, token);
    for (let step = 0; step < STEPS; step += 1) await user.step();

    await Promise.all([desk.kill(), laptop.kill()]);
    for (const device of [desk, laptop, desk, laptop, desk, laptop, desk]) {
      expect((await device.act('sync')).problems).toBeUndefined();
    }
    const held = await heldByService(service, token);
    const records = Object.entries(held.keys).filter(([key]) =>
      key.startsWith('qm_web_bookmarks:'),
    );
    for (const device of [desk, laptop]) {
      expect(device.notes()).toEqual(held.notes);
      expect(await device.act('syncedKeys')).toEqual(held.keys);
      expect(sentencesIn(await device.act('listRecords')).sort()).toEqual(
        sentencesIn(records).sort(),
      );
      expect(await device.act('waiting')).toBe(0);
    }
    const paths = Object.keys(held.notes);
    expect(new Set(paths.map((path) => path.toLowerCase())).size).toBe(paths.length);

    const { inNotes, inRecords, deleted, removed, destroyed } = user.memory;
    const missing = (saved: string[], ...places: unknown[]) => {
      const found = new Set(sentencesIn(places, deleted, destroyed));
      return saved.filter((sentence) => !found.has(sentence));
    };
    const aside = [await desk.act('setAside'), await laptop.act('setAside')];
    expect(Math.min(missing(inNotes).length, missing(inRecords).length)).toBeGreaterThan(
      STEPS / 40,
    );
    expect(missing(inNotes, held.notes, desk.trash(), laptop.trash())).toEqual([]);
    // Nor is anything in the trash alone that nobody deleted.
    expect(missing(inNotes, held.notes, removed)).toEqual([]);
    expect(missing(inRecords, held.keys, aside)).toEqual([]);
  },
);
