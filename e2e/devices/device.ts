import { type ChildProcess, fork } from 'node:child_process';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join, sep } from 'node:path';
import { type ResponseOf, sendToService } from '@contract/account';
import type { TestService } from '@services/account/testService';
import { build } from 'vite';
import { alias } from '../../setup/aliases.mjs';
import { makeProfile, removeProfile } from '../profile';
import type { Actions } from './actions';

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

export class Killed extends Error {}

/** Gives the folder of the program, inside the project, where it finds its packages. */
export async function buildDevices(): Promise<string> {
  mkdirSync('build', { recursive: true });
  const outDir = mkdtempSync(join('build', 'devices-'));
  const input = ['e2e/devices/deviceHost.ts', 'e2e/devices/devicePage.ts'];
  await build({
    configFile: false,
    resolve: { alias },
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
  const waiting = new Map<number, (result: CommandResult | null) => void>();
  let address = service.address;
  let child: ChildProcess | undefined;
  let lastId = 0;
  let hasTrash = '';

  function start(): ChildProcess {
    const started = fork(join(program, 'deviceHost.js'), [profile, notes, address, hasTrash], {
      // What the page draws with Math.random is then the same in every run.
      execArgv: [`--random-seed=${lastId * 256 + name.charCodeAt(0)}`],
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
    lastId += 1;
    const id = lastId;
    child ??= start();
    child.send({ id, action, args } satisfies Command, () => {});
    const result = await new Promise<CommandResult | null>((resolve) => waiting.set(id, resolve));
    waiting.delete(id);
    if (!result) throw new Killed();
    if (result.error) throw new Error(result.error);
    return result.value as Awaited<ReturnType<Actions[A]>>;
  }

  async function kill(): Promise<void> {
    if (child?.kill('SIGKILL')) await once(child, 'exit');
  }

  async function signInAt(at: TestService): Promise<void> {
    await kill();
    address = at.address;
    await act('signIn', email, await at.signIn(email), name);
  }

  await signInAt(service);
  return {
    profile,
    store: join(profile, 'qm-store'),
    act,
    kill,
    signInAt,
    pathOf: (note: string) => `${notes}/${note}`,
    notes: () => textsBelow(notes),
    trash: () => textsBelow(join(notes, '.trash')),
    /** Gives its folder, as it lies on Linux. */
    async offerSystemTrash(): Promise<string> {
      await kill();
      hasTrash = 'yes';
      return join(profile, 'Trash');
    },
    /** As another program would. */
    writeOutside(note: string, text: string | Buffer): void {
      mkdirSync(dirname(join(notes, note)), { recursive: true });
      writeFileSync(join(notes, note), text);
    },
    async remove(): Promise<void> {
      await kill();
      removeProfile(profile);
    },
  };
}

/** What the service holds for an account, without what is deleted. */
export async function heldByService({ address }: TestService, token: string) {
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
