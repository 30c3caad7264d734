import { type ChildProcess, execFileSync, fork, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import {
  chmodSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join, resolve, sep } from 'node:path';
import { type ResponseOf, sendToService } from '@contract/account';
import type { TestService } from '@services/account/testService';
import { build } from 'vite';
import { alias } from '../../setup/aliases.mjs';
import { makeProfile, removeProfile } from '../profile';
import type { Actions } from './actions';
import { settleBrowserStorage, takeBackStorage } from './browserStorage';

/**
 * A device without a window: the host's code and the page's, in one process that starts in a moment
 * and can be killed at any.
 */
export type Device = Awaited<ReturnType<typeof makeDevice>>;

export interface Command {
  id: number;
  action: keyof Actions;
  args: unknown[];
}

export interface CommandResult {
  id: number;
  value?: unknown;
  error?: string;
}

export interface DeviceSettings {
  profile: string;
  notes: string;
  /** The file of the browser's own storage. */
  storage: string;
  service: string;
  hasTrash: boolean;
  /** Milliseconds by which the device's clock is wrong. */
  clockOffset: number;
}

export class Killed extends Error {}

/** Without this root writes wherever it likes, whatever a folder's permissions say. */
const AS_USER = ifPossible('setpriv', '--bounding-set=-dac_override,-dac_read_search');
/** A file may have no bytes: all writes fail, as on a full disk, and renaming and removing do not. */
const WITH_FULL_DISK = ifPossible('prlimit', '--fsize=0:');

/** A command that starts another, where the machine has it and allows it. */
function ifPossible(...command: [string, ...string[]]): string[] {
  const [program, ...options] = command;
  return spawnSync(program, [...options, process.execPath, '--version']).status === 0
    ? command
    : [];
}

/** Gives the folder of the program, inside the project, where it finds its packages. */
export async function buildDevices(): Promise<string> {
  mkdirSync('build', { recursive: true });
  const outDir = mkdtempSync(join('build', 'devices-'));
  const input = ['e2e/devices/deviceHost.ts', 'e2e/devices/devicePage.ts'];
  const stub = 'e2e/devices/withoutBrowser.ts';
  await build({
    configFile: false,
    resolve: {
      alias: [
        { find: /^(@\/utils\/sanitizeHtml|@mui\/.*)$/, replacement: resolve(stub) },
        ...Object.entries(alias).map(([find, replacement]) => ({ find, replacement })),
      ],
    },
    logLevel: 'warn',
    build: { ssr: true, outDir, target: 'node20', rolldownOptions: { input } },
  });
  return outDir;
}

export async function makeDevice(
  program: string,
  service: TestService,
  email: string,
  name: string,
) {
  const profile = makeProfile();
  const notes = join(profile, 'Documents', 'Notes');
  const store = join(profile, 'qm-store');
  const storage = join(profile, 'browser-storage');
  const waiting = new Map<number, (result: CommandResult | null) => void>();
  let address = service.address;
  let child: ChildProcess | undefined;
  let lastId = 0;
  let hasTrash = false;
  let clockOffset = 0;
  let isDiskFull = false;
  let readOnly: string | undefined;

  function start(): ChildProcess {
    settleBrowserStorage(storage);
    const settings: DeviceSettings = {
      profile,
      notes,
      storage,
      service: address,
      hasTrash,
      clockOffset,
    };
    const [execPath = '', ...execArgv] = [
      ...(isDiskFull ? WITH_FULL_DISK : []),
      ...AS_USER,
      process.execPath,
      // What the page draws with Math.random is then the same in every run.
      `--random-seed=${lastId * 256 + name.charCodeAt(0)}`,
    ];
    const started = fork(join(program, 'deviceHost.js'), [JSON.stringify(settings)], {
      execPath,
      execArgv,
      env: { ...process.env, HOME: profile, XDG_DATA_HOME: profile },
    });
    started.on('message', (result: CommandResult) => waiting.get(result.id)?.(result));
    started.on('exit', (_, signal) => {
      child = undefined;
      const crash = signal === 'SIGKILL' ? null : { id: 0, error: 'the device crashed' };
      for (const settle of waiting.values()) settle(crash);
    });
    return started;
  }

  /** Starts the device if need be; rejects with `Killed` when it ends before it has answered. */
  async function act<A extends keyof Actions>(
    action: A,
    ...args: Parameters<Actions[A]>
  ): Promise<Awaited<ReturnType<Actions[A]>>> {
    return request<Awaited<ReturnType<Actions[A]>>>((id): Command => ({ id, action, args }));
  }

  async function request<T>(toCommand: (id: number) => object): Promise<T> {
    lastId += 1;
    const id = lastId;
    child ??= start();
    child.send(toCommand(id), () => {});
    const result = await new Promise<CommandResult | null>((resolve) => waiting.set(id, resolve));
    waiting.delete(id);
    if (!result) throw new Killed();
    if (result.error) throw new Error(result.error);
    return result.value as T;
  }

  async function kill(): Promise<void> {
    if (child?.kill('SIGKILL')) await once(child, 'exit');
  }

  function setReadOnly(folder: string, isReadOnly: boolean): void {
    if (!existsSync(folder)) return;
    const below = readdirSync(folder, { recursive: true, withFileTypes: true });
    const folders = below
      .filter((entry) => entry.isDirectory())
      .map((entry) => join(entry.parentPath, entry.name));
    for (const path of [folder, ...folders]) chmodSync(path, isReadOnly ? 0o555 : 0o755);
  }

  function limitDisk(limit: string): void {
    if (child && WITH_FULL_DISK.length > 0)
      execFileSync('prlimit', ['--pid', String(child.pid), `--fsize=${limit}:`]);
  }

  async function signInAt(at: TestService): Promise<void> {
    await kill();
    address = at.address;
    await act('signIn', email, await at.signIn(email), name);
  }

  await signInAt(service);
  return {
    profile,
    store,
    act,
    kill,
    signInAt,
    isRunning: () => child !== undefined,
    /** Tells whether everything is on disk, after one more try. */
    settle: () => request<boolean>((id) => ({ settle: id })),
    /** Host and browser end at once. Gives what the browser had stored, and not yet written. */
    async cutPower(linesLost: number): Promise<string> {
      await kill();
      return takeBackStorage(storage, linesLost);
    },
    async setClock(offset: number): Promise<void> {
      clockOffset = offset;
      await act('planFaults', { clockOffset });
    },
    breakDisk(how: 'store read-only' | 'notes read-only' | 'full'): void {
      isDiskFull = how === 'full';
      if (how !== 'full') readOnly = how === 'store read-only' ? store : notes;
      if (readOnly) setReadOnly(readOnly, true);
      else limitDisk('0');
    },
    healDisk(): void {
      if (isDiskFull) limitDisk('unlimited');
      if (readOnly) setReadOnly(readOnly, false);
      isDiskFull = false;
      readOnly = undefined;
    },
    pathOf: (note: string) => `${notes}/${note}`,
    notes: () => textsBelow(notes),
    trash: () => textsBelow(join(notes, '.trash')),
    /** Gives its folder, as it lies on Linux. */
    async offerSystemTrash(): Promise<string> {
      await kill();
      hasTrash = true;
      return join(profile, 'Trash');
    },
    /** As another program would. */
    writeOutside(note: string, text: string | Buffer): void {
      mkdirSync(dirname(join(notes, note)), { recursive: true });
      writeFileSync(join(notes, note), text);
    },
    async remove(): Promise<void> {
      await kill();
      if (readOnly) setReadOnly(readOnly, false);
      removeProfile(profile);
    },
  };
}

/** What the service holds for an account, without what is deleted. */
export async function heldByService({ address }: { address: string }, token: string) {
  const pull = async <R extends 'GET /notes/pull' | 'GET /kv/pull'>(request: R) => {
    const pages: ResponseOf<R>[] = [];
    do {
      const ask = { v: '2', since: pages.at(-1)?.cursor ?? '' } as const;
      pages.push(await (await sendToService(address, request, ask, token)).json());
    } while (pages.at(-1)?.more);
    return pages;
  };
  const notes = (await pull('GET /notes/pull')).flatMap((page) => page.notes);
  const items = (await pull('GET /kv/pull')).flatMap((page) => page.items);
  return {
    notes: Object.fromEntries(
      notes.flatMap((note) => (note.op === 'put' ? [[note.path, note.content]] : [])),
    ),
    keys: Object.fromEntries(
      items.flatMap(({ key, value }) => (value === null ? [] : [[key, value]])),
    ),
  };
}

export function textsBelow(folder: string): Record<string, string> {
  const found = existsSync(folder)
    ? readdirSync(folder, { recursive: true, withFileTypes: true })
    : [];
  const notes = found
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) =>
      join(parentPath, name)
        .slice(folder.length + 1)
        .replaceAll(sep, '/'),
    )
    .filter((path) => !/(^|\/)\./.test(path));
  return Object.fromEntries(
    notes.sort().map((path) => [path, readFileSync(join(folder, path), 'utf8')]),
  );
}
