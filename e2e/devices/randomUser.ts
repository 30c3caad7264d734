/**
 * Someone who works at two devices while everything around them fails, and who remembers every
 * sentence that was saved. The seed decides each step, each fault and each point at which a sync is
 * overtaken by typing, so that a run replays.
 */
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { isHashedFileName, keyFromFileName } from '@contract/storeFileNames';
import { isSyncedKey } from '@contract/syncedKeys';
import type { TestService } from '@services/account/testService';
import { type Device, heldByService, Killed } from './device';
import type { Shown } from './kinds';

const TITLES = ['Grace', 'grace', 'Hope', 'Psalm 23', 'Advent', 'Ἀγάπη'];
const FOLDERS = ['', '', 'Sermons/2026', 'sermons/2026'];
/** Damage to these signs the user out, or destroys the last copy of words by its nature. */
const SPARED_FILES = /^qm_(auth_session|data_owner|set_aside|damaged|note_drafts)/;

/** Records of one kind, before the user clears up. */
const MANY_RECORDS = 8;
const LONGEST_FAULT = 12;
const HOUR_MS = 3_600_000;
const DISK_FAULTS = ['store read-only', 'notes read-only', 'full'] as const;

type Step = (device: Device, other: Device) => unknown;

/** A disk that takes no writes for so many steps more. */
interface DiskFault {
  kind: (typeof DISK_FAULTS)[number];
  stepsLeft: number;
  /** What a full disk has not taken: it lives in memory only. */
  unwritten: string[];
}

/** A highlight holds only the number of its sentence. */
export function sentencesIn(...values: unknown[]): string[] {
  const found = JSON.stringify(values).matchAll(/(?:Sentence |startWord\W+)(\d+)/g);
  return [...found].map(([, number]) => `Sentence ${number}.`);
}

export async function createRandomUser(
  seed: number,
  [desk, laptop]: [Device, Device],
  service: TestService,
  token: string,
) {
  const kinds = await desk.act('kindNames');
  const memory = {
    /** What was done, for whoever looks into a loss. */
    steps: [] as string[],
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
  const vanished: string[] = [];
  const diskFaults = new Map<Device, DiskFault>();
  /** Every kind has its turn on both devices at once. */
  let kindsMet = seed * 7;

  const nameOf = (device: Device) => (device === desk ? 'desk' : 'laptop');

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

  async function write(
    device: Device,
    into: string[],
    save: (words: string) => unknown,
  ): Promise<void> {
    written += 1;
    const sentence = `Sentence ${written}.`;
    diskFaults.get(device)?.unwritten.push(sentence);
    const isSaved = await save(` ${sentence}`);
    if (isSaved) into.push(sentence);
    memory.steps.push(`  ${sentence} on the ${nameOf(device)}${isSaved ? '' : ': not saved'}`);
  }

  /** At the end, in a new paragraph, or after the first sentence. */
  const withWords = (text: string, words: string) =>
    oneOf([text + words, `${text}\n\n${words}`, text.replace(/\.|$/, `.${words}`)]) ?? '';

  const typeInNote = (device: Device) =>
    write(device, memory.inNotes, async (words) => {
      const note = someNote(device);
      const expected = device.notes()[note] ?? '';
      const text = withWords(expected, words);
      const saved = await device.act('writeNote', device.pathOf(note), text, { expected });
      return saved.ok;
    });

  const typeInEditor = (device: Device) =>
    write(device, memory.inNotes, (words) =>
      // A refusing disk keeps the words in the editor's draft.
      device.act('typeInNotes', device.pathOf(someNote(device)), words),
    );

  const typeInDocument = (device: Device) =>
    write(device, memory.inRecords, (words) =>
      device.act(below(2) ? 'typeInMyStudy' : 'typeInWriting', words),
    );

  const changeAny = (device: Device) => changeRecord(device, oneOf(kinds) ?? '');

  /** `meanwhile` comes after the typing, and before what was typed is saved. */
  async function changeRecord(
    device: Device,
    name: string,
    choose = someOf<Shown>,
    meanwhile?: () => Promise<void>,
  ) {
    memory.steps.push(`  ${name}`);
    const records = await device.act('listKind', name);
    const record = choose(records);
    if (!record || (records.length < MANY_RECORDS && below(4) === 0)) return add(device, name);
    if (records.length >= MANY_RECORDS || below(20) === 0) {
      const isRemoved = await device.act('removeFromKind', name, record.id);
      if (isRemoved) memory.deleted.push(record);
      return;
    }
    const old = below(10) ? record.text : withoutSome(record.text);
    await write(device, memory.inRecords, async (words) => {
      const text = withWords(old, words).trim();
      const isTyped = await device.act('typeInKind', name, record.id, text);
      await meanwhile?.();
      if (!isTyped) return device.act('addToKind', name, words.trim());
      await device.act('saveTyped');
      return true;
    });
  }

  function add(device: Device, kind: string) {
    return write(device, memory.inRecords, (words) => device.act('addToKind', kind, words.trim()));
  }

  /** The user crosses out half of what stands there. */
  function withoutSome(text: string): string {
    const sentences = sentencesIn(text);
    const gone = sentences.slice(0, Math.ceil(sentences.length / 2));
    memory.deleted.push(gone);
    return gone.reduce((left, sentence) => left.replaceAll(sentence, ''), text);
  }

  const edits: ((device: Device) => Promise<unknown>)[] = [
    typeInNote,
    function createNote(device) {
      const [title, folder] = [someTitle(device), oneOf(FOLDERS)];
      return write(device, memory.inNotes, async (words) => {
        const created = await device.act('createNote', device.pathOf(''), title, folder, words);
        return created.ok;
      });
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
    changeAny,
    changeAny,
    changeAny,
    changeAny,
  ];
  async function edit(device: Device) {
    const chosen = oneOf(edits);
    if (chosen !== changeAny) memory.steps.push(`  ${chosen?.name}`);
    await chosen?.(device);
  }

  async function changeOnBoth(device: Device, other: Device) {
    const name = kinds[kindsMet % kinds.length] ?? '';
    const place = below(MANY_RECORDS);
    kindsMet += 1;
    await sync(device);
    await sync(other);
    const change = (each: Device, meanwhile?: () => Promise<void>) =>
      changeRecord(each, name, (records) => records[place % records.length], meanwhile);
    const changeElsewhere = async () => {
      await change(other);
      if (below(3) === 0) return;
      await sync(other);
      await sync(device);
    };
    await change(device, changeElsewhere);
    await sync(other);
    await sync(device);
  }

  function typeOutside(device: Device) {
    if (diskFaults.has(device)) return;
    const note = someNote(device);
    return write(device, memory.inNotes, (words) => {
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

  async function intact(records = /^qm_(set_aside|note_drafts)/): Promise<string[]> {
    const onDisk = (device: Device) => [
      device.notes(),
      device.trash(),
      intactRecords(device, records),
    ];
    return sentencesIn(await heldByService(service, token), [desk, laptop].map(onDisk));
  }

  async function forgiveLoss(sentences: string[], records?: RegExp): Promise<void> {
    if (sentences.length === 0) return;
    const left = new Set(await intact(records));
    memory.destroyed.push(...sentences.filter((sentence) => !left.has(sentence)));
  }

  /** Only the sentences of which the fault takes the last intact copy may be missing at the end. */
  async function destroy(fault: () => unknown): Promise<void> {
    // A draft that the disk still has may be an old one, whose words went into the note since.
    const withoutDrafts = /^qm_set_aside/;
    const before = await intact(withoutDrafts);
    await fault();
    await forgiveLoss(before, withoutDrafts);
  }

  function breakDisk(device: Device) {
    const kind = oneOf([...DISK_FAULTS]);
    if (!kind || diskFaults.has(device)) return;
    device.breakDisk(kind);
    diskFaults.set(device, { kind, stepsLeft: 1 + below(LONGEST_FAULT), unwritten: [] });
    memory.steps.push(`  the ${nameOf(device)}'s disk: ${kind}`);
  }

  /** The host may find out at once, or only at its next write. */
  async function healDisk(device: Device): Promise<void> {
    const fault = diskFaults.get(device);
    if (!fault) return;
    device.healDisk();
    diskFaults.delete(device);
    if (device.isRunning() && (fault.kind === 'full' || below(2))) await device.settle();
    memory.steps.push(`the ${nameOf(device)}'s disk is well again`);
  }

  /** The browser writes its storage some moments late, and on a failing disk nothing else has the words. */
  async function cutPower(device: Device) {
    const lost = await device.cutPower(below(below(2) ? 5 : 50));
    await forgiveLoss(sentencesIn(lost));
  }

  /** The disk refuses some words, takes the next ones, and then the lights go out. */
  async function cutPowerAfterFault(device: Device) {
    if (diskFaults.has(device)) return;
    device.breakDisk('store read-only');
    for (let times = 1 + below(4); times > 0; times -= 1) await edit(device);
    device.healDisk();
    for (let times = below(4); times > 0; times -= 1) await edit(device);
    await cutPower(device);
  }

  const setClock = (device: Device) =>
    device.setClock((oneOf([0, 0, -1, 1, 30 * 24, -400 * 24]) ?? 0) * HOUR_MS);

  async function damageStoreFile(device: Device) {
    if (diskFaults.has(device)) return;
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
    if (diskFaults.has(device)) return;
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
  const steps: Record<string, [number, Step]> = {
    edit: [90, edit],
    typeInNote: [30, typeInNote],
    typeInEditor: [12, typeInEditor],
    typeInDocument: [16, typeInDocument],
    changeOnBoth: [20, changeOnBoth],
    typeOutside: [8, typeOutside],
    sync: [22, sync],
    overtakeSync: [14, overtakeSync],
    cutNetwork: [10, cutNetwork],
    killInSync: [6, killWithin(45, (device) => device.act('sync'))],
    killInEdit: [2, killWithin(4, edit)],
    cutPower: [8, cutPower],
    cutPowerAfterFault: [6, cutPowerAfterFault],
    breakDisk: [10, breakDisk],
    setClock: [2, setClock],
    damageStoreFile: [6, damageStoreFile],
    removeNotes: [2, removeNotes],
    backUpService: [2, backUpService],
    restoreService: [2, restoreService],
  };
  const weighted = Object.entries(steps).flatMap(([name, [weight]]) =>
    Array<string>(weight).fill(name),
  );

  async function step(): Promise<void> {
    const [device, other] = below(2) ? [desk, laptop] : [laptop, desk];
    const name = oneOf(weighted) ?? '';
    memory.steps.push(`${name}, ${nameOf(device)}`);
    await steps[name]?.[1](device, other);
    for (const each of [desk, laptop]) await passTime(each);
  }

  async function passTime(device: Device): Promise<void> {
    const fault = diskFaults.get(device);
    if (!fault) return;
    if (fault.kind === 'full' && !device.isRunning()) await forgiveLoss(fault.unwritten.splice(0));
    fault.stepsLeft -= 1;
    if (fault.stepsLeft === 0) await healDisk(device);
  }

  /** Notes which sentences are no longer anywhere, for whoever replays a loss. */
  async function noteVanished(): Promise<void> {
    const { inNotes, inRecords, deleted, destroyed } = memory;
    const shown = [desk, laptop].map((device) => device.isRunning() && device.act('listAll'));
    const found = sentencesIn(await intact(), await Promise.all(shown), deleted, destroyed);
    const known = new Set([...found, ...vanished]);
    const news = [...inNotes, ...inRecords].filter((sentence) => !known.has(sentence));
    vanished.push(...news);
    memory.steps.push(...news.map((sentence) => `  ${sentence} is nowhere any more`));
  }

  /** All is well again with disks and clocks, and each device starts once more. */
  async function endFaults(): Promise<void> {
    for (const device of [desk, laptop]) {
      await healDisk(device);
      if (device.isRunning()) await device.settle();
      await device.setClock(0);
      await device.kill();
      await device.act('saveDrafts');
    }
  }

  return { step, noteVanished, endFaults, memory };
}

function storeFiles(device: Device): string[] {
  const entries = readdirSync(device.store, { withFileTypes: true });
  const files = entries.filter((entry) => entry.isFile() && entry.name.endsWith('.json'));
  return files.map(({ name }) => name).sort();
}

function intactRecords(device: Device, others: RegExp): unknown[] {
  return storeFiles(device)
    .filter((name) => isSyncedKey(keyFromFileName(name)) || others.test(name))
    .map((name) => {
      const text = readFileSync(join(device.store, name), 'utf8');
      try {
        // The file of a very long key begins with that.
        return JSON.parse(isHashedFileName(name) ? text.slice(text.indexOf('\n')) : text);
      } catch {
        return null;
      }
    });
}
