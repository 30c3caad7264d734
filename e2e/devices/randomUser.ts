/**
 * Someone who works at two devices while everything around them fails, and who remembers every
 * sentence that was saved. The seed decides each step, each kill and each point at which a sync is
 * overtaken by typing, so that a run replays.
 */
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { isSyncedKey } from '@contract/syncedKeys';
import type { TestService } from '@services/account/testService';
import { type Device, heldByService, Killed } from './device';

const TITLES = ['Grace', 'grace', 'Hope', 'Psalm 23', 'Advent', 'Ἀγάπη'];
const FOLDERS = ['', '', 'Sermons/2026', 'sermons/2026'];
/** Damage to these signs the user out, or destroys the last copy of words by its nature. */
const SPARED_FILES = /^qm_(auth_session|data_owner|set_aside|damaged)/;

type Step = (device: Device, other: Device) => unknown;

export function sentencesIn(...values: unknown[]): string[] {
  return JSON.stringify(values).match(/Sentence \d+\./g) ?? [];
}

export function createRandomUser(
  seed: number,
  [desk, laptop]: [Device, Device],
  service: TestService,
  token: string,
) {
  const memory = {
    inNotes: [] as string[],
    inRecords: [] as string[],
    /** Deleted in the workbench, on purpose. */
    deleted: [] as unknown[],
    /** Removed from a notes folder by another program. */
    removed: [] as unknown[],
    /** A fault has hit the only copy. */
    destroyed: [] as string[],
  };
  let state = seed * 7919;
  let written = 0;
  let restore: (() => Promise<void>) | undefined;
  /** Until its next sync, a new note under a removed one's name would pass for an edit of that. */
  const hasRemovals = new Set<Device>();

  function below(limit: number): number {
    state = (state * 48271) % 2147483647;
    return state % limit;
  }
  const oneOf = <T>(choices: T[]) => choices[below(choices.length || 1)];
  /** Few notes get most of the work, so that the devices often meet in one. */
  const someOf = <T>(all: T[]) => oneOf(below(2) ? all.slice(0, 3) : all);
  const someNote = (device: Device) => someOf(Object.keys(device.notes())) ?? 'None.md';
  const someTitle = (device: Device) =>
    hasRemovals.has(device) ? `New ${written}` : (oneOf(TITLES) ?? '');

  async function write(into: string[], save: (words: string) => unknown): Promise<void> {
    written += 1;
    const sentence = `Sentence ${written}.`;
    if (await save(` ${sentence}`)) into.push(sentence);
  }

  /** At either end, so that an older version is not always a part of the newer one. */
  const withWords = (text: string, words: string) =>
    below(2) ? text + words : text.replace(/\.|$/, `.${words}`);

  const typeInNote = (device: Device) =>
    write(memory.inNotes, async (words) => {
      const note = someNote(device);
      const expected = device.notes()[note] ?? '';
      const text = withWords(expected, words);
      const saved = await device.act('writeNote', device.pathOf(note), text, { expected });
      return saved.ok;
    });

  const edits: ((device: Device) => Promise<unknown>)[] = [
    typeInNote,
    function createNote(device) {
      const [title, folder] = [someTitle(device), oneOf(FOLDERS)];
      return write(memory.inNotes, (words) =>
        device.act('createNote', device.pathOf(''), title, folder, words),
      );
    },
    function renameNote(device) {
      return device.act('renameNote', device.pathOf(someNote(device)), someTitle(device));
    },
    async function trashNote(device) {
      const before = device.trash();
      await device.act('deleteToTrash', device.pathOf(someNote(device))).finally(() => {
        const trash = Object.entries(device.trash());
        memory.deleted.push(trash.filter(([name, text]) => before[name] !== text));
      });
    },
    async function restoreNote(device) {
      const note = oneOf(Object.keys(device.trash()));
      if (!note || hasRemovals.has(device)) return;
      await device.act('restoreFromTrash', device.pathOf(`.trash/${note}`));
    },
    function addMarginNote(device) {
      return write(memory.inRecords, (words) => device.act('addMarginNote', 'John', 3, 16, words));
    },
    async function changeMarginNote(device) {
      const note = someOf(await device.act('getMarginNotes', 'John', 3, 16));
      if (!note) return;
      if (below(3) > 0) {
        return write(memory.inRecords, (words) =>
          device.act('updateMarginNote', 'John', 3, note.id, note.text + words),
        );
      }
      memory.deleted.push(note);
      await device.act('deleteMarginNote', 'John', 3, note.id);
    },
    async function changeRecord(device) {
      const id = `r${below(8)}`;
      const record = (await device.act('listRecords')).find((record) => record.id === id);
      if (record && below(4) === 0) {
        memory.deleted.push(record);
        return device.act('removeRecord', id);
      }
      await write(memory.inRecords, async (words) => {
        const text = (record?.text ?? '') + words;
        await device.act('putRecords', [{ id, text, updatedAt: new Date().toISOString() }]);
        return true;
      });
    },
  ];
  const edit = async (device: Device) => oneOf(edits)?.(device);

  function typeOutside(device: Device) {
    const note = someNote(device);
    return write(memory.inNotes, (words) => {
      device.writeOutside(note, withWords(device.notes()[note] ?? '', words));
      return true;
    });
  }

  async function sync(device: Device) {
    if ((await device.act('sync')).ok) hasRemovals.delete(device);
  }

  async function overtakeSync(device: Device, other: Device) {
    await (below(2) ? device.act('syncUntilPush') : device.act('syncUntil', 1 + below(60)));
    for (let times = 1 + below(3); times > 0; times -= 1) await edit(device);
    await edit(other);
    await sync(other);
    await device.act('finishSync');
  }

  async function cutNetwork(device: Device) {
    await device.act('planFaults', { requestsToCut: 1 + below(4), losesAnswer: below(3) > 0 });
    await device.act('sync');
  }

  const killWithin = (calls: number, work: (device: Device) => Promise<unknown>) =>
    async function kill(device: Device) {
      await device.act('planFaults', { callsToKill: 1 + below(calls), filesBeforeKill: below(4) });
      await work(device)
        .catch((error) => (error instanceof Killed ? undefined : Promise.reject(error)))
        .finally(device.kill);
    };

  /** Only the sentences of which the fault takes the last intact copy may be missing at the end. */
  async function destroy(fault: () => unknown): Promise<void> {
    const intact = async () =>
      sentencesIn(
        await heldByService(service, token),
        [desk, laptop].map((device) => [device.notes(), device.trash(), intactRecords(device)]),
      );
    const before = await intact();
    await fault();
    const after = new Set(await intact());
    memory.destroyed.push(...before.filter((sentence) => !after.has(sentence)));
  }

  async function damageStoreFile(device: Device) {
    await device.kill();
    const names = storeFiles(device).filter((name) => !SPARED_FILES.test(name));
    const name = oneOf(below(3) ? names : names.filter((name) => /^qm_margin/.test(name)));
    if (!name) return;
    const path = join(device.store, name);
    const bytes = readFileSync(path);
    const damage = oneOf([
      () => writeFileSync(path, ''),
      () => writeFileSync(path, bytes.subarray(0, -5)),
      () => writeFileSync(path, Buffer.alloc(bytes.length)),
      // Nothing tells of a deleted queue that held new keys only: they wait for their next change.
      () => name.includes('sync_queue') || rmSync(path),
      () => {
        rmSync(path);
        mkdirSync(path);
      },
    ]);
    await destroy(() => damage?.());
  }

  async function removeNotes(device: Device) {
    const notes = device.notes();
    const names = Object.keys(notes);
    const gone = oneOf([[someNote(device)], names.filter(() => below(3) === 0), ['Sermons'], ['']]);
    // What lies in the trash is on its way out everywhere else.
    if (gone?.includes('')) memory.deleted.push(device.trash());
    await destroy(() => {
      for (const name of gone ?? []) rmSync(device.pathOf(name), { recursive: true, force: true });
    });
    const left = device.notes();
    memory.removed.push(names.filter((name) => !(name in left)).map((name) => notes[name]));
    hasRemovals.add(device);
  }

  async function backUpService() {
    restore = await service.backUp();
  }

  function restoreService() {
    return destroy(() => restore?.());
  }

  /** Each with how often it happens. */
  const steps: [number, Step][] = [
    [90, edit],
    [30, typeInNote],
    [8, typeOutside],
    [22, sync],
    [14, overtakeSync],
    [10, cutNetwork],
    [6, killWithin(45, (device) => device.act('sync'))],
    [2, killWithin(4, edit)],
    [6, damageStoreFile],
    [2, removeNotes],
    [2, backUpService],
    [2, restoreService],
  ];
  const weighted = steps.flatMap(([weight, step]) => Array<Step>(weight).fill(step));

  async function step(): Promise<void> {
    const [device, other] = below(2) ? [desk, laptop] : [laptop, desk];
    await oneOf(weighted)?.(device, other);
  }

  return { step, memory };
}

function storeFiles(device: Device): string[] {
  const entries = readdirSync(device.store, { withFileTypes: true });
  const files = entries.filter((entry) => entry.isFile() && entry.name.endsWith('.json'));
  return files.map(({ name }) => name).sort();
}

function intactRecords(device: Device): unknown[] {
  return storeFiles(device)
    .filter((name) => isSyncedKey(name) || name.startsWith('qm_set_aside'))
    .map((name) => {
      try {
        return JSON.parse(readFileSync(join(device.store, name), 'utf8'));
      } catch {
        return null;
      }
    });
}
