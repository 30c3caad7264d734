import { rmSync } from 'node:fs';
import { startTestService } from '@services/account/testService';
import { afterAll, test } from 'vitest';
import { buildDevices, type Device, heldByService, Killed, makeDevice } from './devices/device';

const SEEDS = (process.env.QM_SYNC_SEEDS ?? '1,2,3,4').split(',').map(Number);
const STEPS = Number(process.env.QM_SYNC_STEPS ?? 750);
const TITLES = ['Grace', 'Hope', 'Psalm 23', 'Advent', 'Ἀγάπη'];
const SENTENCE = /Sentence \d+\./g;

const [program, service] = await Promise.all([buildDevices(), startTestService()]);

afterAll(async () => {
  await service.stop();
  rmSync(program, { recursive: true });
});

test.concurrent.for(SEEDS)(
  'two devices that edit, lose the network and are killed at random lose no word (seed %i)',
  { timeout: STEPS * 400 },
  async (seed, { expect, onTestFinished }) => {
    const email = `seed${seed}@example.org`;
    const desk = await makeDevice(program, service, email, 'desk');
    const laptop = await makeDevice(program, service, email, 'laptop');
    onTestFinished(async () => void (await Promise.all([desk.remove(), laptop.remove()])));

    const user = createUser(seed, desk, laptop);
    for (let step = 0; step < STEPS; step += 1) await user.step();

    await Promise.all([desk.kill(), laptop.kill()]);
    for (const device of [desk, laptop, desk, laptop, desk]) {
      expect(await device.act('sync')).toMatchObject({ ok: true });
    }
    const held = await heldByService(service, await service.signIn(email));
    for (const device of [desk, laptop]) {
      expect(device.notes()).toEqual(held.notes);
      expect(await device.act('syncedKeys')).toEqual(held.keys);
      expect(await device.act('waiting')).toBe(0);
    }

    const missing = (saved: string[], ...places: unknown[]) => {
      const found = new Set(sentencesIn(places));
      return saved.filter((sentence) => !found.has(sentence));
    };
    const { inNotes, inRecords, deleted } = user;
    const aside = [await desk.act('setAside'), await laptop.act('setAside')];
    expect(Math.min(inNotes.length, inRecords.length)).toBeGreaterThan(STEPS / 20);
    expect(missing(inNotes, held.notes, desk.trash(), laptop.trash())).toEqual([]);
    // Nor is anything in the trash alone that the user never put there.
    expect(missing(inNotes, held.notes, deleted)).toEqual([]);
    expect(missing(inRecords, held.keys, aside, deleted)).toEqual([]);
  },
);

function sentencesIn(value: unknown): string[] {
  return JSON.stringify(value).match(SENTENCE) ?? [];
}

/** Someone who works at two devices, and remembers every sentence that was saved. */
function createUser(seed: number, desk: Device, laptop: Device) {
  let state = seed * 7919;
  const below = (limit: number) => {
    state = (state * 48271) % 2147483647;
    return state % limit;
  };
  const oneOf = <T>(choices: T[]) => choices[below(choices.length || 1)];
  const inNotes: string[] = [];
  const inRecords: string[] = [];
  const deleted: unknown[] = [];
  let written = 0;

  /** Few notes get most of the work, so that the devices often meet in one. */
  const someOf = <T>(all: T[]) => oneOf(below(2) ? all.slice(0, 3) : all);
  const someNote = (device: Device) => someOf(Object.keys(device.notes()));
  const someMarginNote = async (device: Device) =>
    someOf(await device.act('getMarginNotes', 'John', 3, 16));

  async function write(into: string[], save: (words: string) => unknown): Promise<void> {
    written += 1;
    const sentence = `Sentence ${written}.`;
    if (await save(` ${sentence}`)) into.push(sentence);
  }

  const edits: Record<string, (device: Device) => Promise<unknown>> = {
    create: (device) =>
      write(inNotes, (words) =>
        device.act(
          'createNote',
          device.pathOf(''),
          oneOf(TITLES) ?? '',
          oneOf(['', 'Sermons/2026']),
          words,
        ),
      ),
    append: (device) =>
      write(inNotes, (words) => device.act('append', device.pathOf(someNote(device) ?? ''), words)),
    rename: (device) =>
      device.act('renameNote', device.pathOf(someNote(device) ?? 'none.md'), oneOf(TITLES) ?? ''),
    async trash(device) {
      const note = someNote(device) ?? 'none.md';
      const before = device.trash();
      await device.act('deleteToTrash', device.pathOf(note)).finally(() => {
        deleted.push(
          Object.entries(device.trash()).filter(([name, text]) => before[name] !== text),
        );
      });
    },
    async restore(device) {
      const note = oneOf(Object.keys(device.trash()));
      if (note) await device.act('restoreFromTrash', device.pathOf(`.trash/${note}`));
    },
    addMarginNote: (device) =>
      write(inRecords, (words) => device.act('addMarginNote', 'John', 3, 16, words)),
    async changeMarginNote(device) {
      const note = await someMarginNote(device);
      if (!note) return;
      if (below(3) > 0) {
        return write(inRecords, (words) =>
          device.act('updateMarginNote', 'John', 3, note.id, note.text + words),
        );
      }
      deleted.push(note);
      await device.act('deleteMarginNote', 'John', 3, note.id);
    },
    async changeRecord(device) {
      const id = `r${below(8)}`;
      const record = (await device.act('listRecords')).find((record) => record.id === id);
      if (record && below(4) === 0) {
        deleted.push(record);
        return device.act('removeRecord', id);
      }
      const withWords = (words: string) => ({
        id,
        text: (record?.text ?? '') + words,
        updatedAt: new Date().toISOString(),
      });
      await write(inRecords, (words) =>
        device.act('putRecords', [withWords(words)]).then(() => true),
      );
    },
  };
  const edit = (device: Device) => oneOf(Object.values(edits))?.(device);
  const append = edits.append as (device: Device) => Promise<unknown>;

  /** Each with how often it happens. */
  const steps: [number, (device: Device, other: Device) => unknown][] = [
    [52, edit],
    [20, append],
    [
      4,
      (device) => {
        const note = someNote(device) ?? 'Outside.md';
        return write(inNotes, (words) => {
          device.writeOutside(note, (device.notes()[note] ?? '') + words);
          return true;
        });
      },
    ],
    [8, (device) => device.act('sync')],
    [
      3,
      (device, other) =>
        together(typeOn(device), typeOn(other), device.act('sync'), other.act('sync')),
    ],
    [
      4,
      async (device, other) => {
        await device.act('syncUntilPush');
        await together(
          edit(device),
          edit(other)?.then(() => other.act('sync')),
        ).finally(() => device.act('finishSync'));
      },
    ],
    [
      5,
      async (device) => {
        await device.act('planFaults', { requestsToCut: 1 + below(4), losesAnswer: below(3) > 0 });
        await device.act('sync');
      },
    ],
    [
      3,
      async (device) => {
        await device.act('planFaults', { callsToKill: 1 + below(35) });
        await device.act('sync').finally(device.kill);
      },
    ],
    [
      1,
      async (device) => {
        await device.act('planFaults', { callsToKill: 1 + below(3) });
        await edit(device)?.finally(device.kill);
      },
    ],
  ];
  const weighted = steps.flatMap(([weight, step]) => Array<typeof step>(weight).fill(step));

  /** The paths are chosen first: the test cannot read a folder that the sync is changing. */
  async function typeOn(device: Device): Promise<void> {
    const path = device.pathOf(someNote(device) ?? '');
    for (let times = 0; times < 3; times += 1) {
      await write(inNotes, (words) => device.act('append', path, words));
      await write(inRecords, (words) => device.act('addMarginNote', 'John', 3, 16, words));
    }
  }

  async function step(): Promise<void> {
    const [device, other] = below(2) ? [desk, laptop] : [laptop, desk];
    await together(oneOf(weighted)?.(device, other));
  }

  return { step, inNotes, inRecords, deleted };
}

/** Waits for all; being killed is no failure. */
async function together(...doings: unknown[]): Promise<void> {
  for (const outcome of await Promise.allSettled(doings)) {
    if (outcome.status === 'rejected' && !(outcome.reason instanceof Killed)) throw outcome.reason;
  }
}
