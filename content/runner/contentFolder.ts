import { createHash } from 'node:crypto';
import { constants, existsSync, rmSync } from 'node:fs';
import { copyFile } from 'node:fs/promises';
import { join } from 'node:path';
import {
  CONTENT_MANIFEST_PATH,
  CONTENT_STATUS_FILE,
  type ContentStatus,
  INTERRUPTED,
} from '@contract/contentStatus';
import { CREDITS_FILE } from '@contract/credits';
import { INTERMEDIATE, type Step } from '../step';
import { hashFile, listFiles, moveFile, newFile, readJson, replaceJson } from './files';

/** A step whose files are all in the content folder. */
export interface Installed {
  key: string;
  /** Of all that it wrote, for the keys of its readers. */
  hash: string;
  /** The names of the sources that it had, and of the steps that it read. */
  sources: string[];
  /** Its part of the manifest. */
  files: Record<string, string>;
}

export const NO_SOURCE = 'its source could not be downloaded';
const INSTALLED_FILE = '.installed.json';
const MANIFEST_HASH_LENGTH = 10;

export function covers(output: string, path: string): boolean {
  return output.endsWith('/') ? path.startsWith(output) : path === output;
}

/**
 * The folder that the host serves. After each change the credits, the manifest and last the status
 * are written anew, so that the status never promises a file that is not whole and in the manifest.
 */
export class ContentFolder {
  readonly #folder: string;
  readonly #steps: Record<string, Step>;
  readonly #installed: Map<string, Installed>;
  readonly #building = new Set<string>();
  readonly #failures = new Map<string, string>();

  /** Only the holder of the folder's lock may open it. */
  constructor(folder: string, steps: Record<string, Step>, toBuild: string[]) {
    this.#folder = folder;
    this.#steps = steps;
    this.#installed = new Map(
      Object.entries(readJson<Record<string, Installed>>(join(folder, INSTALLED_FILE)) ?? {}),
    );
    for (const [name, { files }] of this.#installed) {
      const isWhole = Object.keys(files).every((path) => existsSync(join(folder, path)));
      if (!steps[name] || !isWhole) this.#removeFiles(name, []);
    }
    for (const name of toBuild) if (!this.#installed.has(name)) this.#building.add(name);
    this.#publish();
  }

  installed(name: string): Installed | undefined {
    return this.#installed.get(name);
  }

  lacksSources(): boolean {
    const { unavailable, missingSources } = this.#status();
    return missingSources !== undefined || unavailable.some(({ reason }) => reason === NO_SOURCE);
  }

  markBuilding(name: string): void {
    this.#building.add(name);
    this.#publish();
  }

  /** What was installed before stays. */
  markFailed(name: string, reason: string): void {
    this.#building.delete(name);
    this.#failures.set(name, reason);
    this.#publish();
  }

  markInterrupted(): void {
    for (const name of this.#building) this.markFailed(name, INTERRUPTED);
  }

  /** Copies a step's result. A link would let a change here damage the cache of every clone. */
  async install(name: string, from: string, record: Omit<Installed, 'files'>): Promise<void> {
    const paths = listFiles(from)
      .map((path) => `/${path}`)
      .filter((path) => !path.startsWith(INTERMEDIATE));
    this.#removeFiles(name, paths);
    this.#publish();

    const files: Installed['files'] = {};
    const temporary = join(this.#folder, `.next-${name.replaceAll('/', '-')}`);
    for (const path of paths) {
      await copyFile(join(from, path), temporary, constants.COPYFILE_FICLONE);
      files[path] = (await hashFile(temporary, 'sha1')).slice(0, MANIFEST_HASH_LENGTH);
      moveFile(temporary, newFile(this.#folder, path));
    }
    this.#installed.set(name, { ...record, files });
    this.#building.delete(name);
    this.#publish();
  }

  /** Forgets a step, and removes those of its files that are not about to be replaced. */
  #removeFiles(name: string, except: string[]): void {
    const kept = new Set(except);
    for (const path of Object.keys(this.#installed.get(name)?.files ?? {})) {
      if (!kept.has(path)) rmSync(join(this.#folder, path), { force: true });
    }
    this.#installed.delete(name);
  }

  #publish(): void {
    const hashes: Installed['files'] = {};
    const credits = new Set();
    for (const [name, { required, optional, dataPackages = {} }] of Object.entries(this.#steps)) {
      const installed = this.#installed.get(name);
      if (!installed) continue;
      Object.assign(hashes, installed.files);
      for (const [source, { credit }] of Object.entries({ ...required, ...optional })) {
        if (installed.sources.includes(source)) credits.add(credit);
      }
      for (const credit of Object.values(dataPackages)) credits.add(credit);
    }
    const creditsHash = createHash('sha1').update(JSON.stringify([...credits]));
    hashes[CREDITS_FILE] = creditsHash.digest('hex').slice(0, MANIFEST_HASH_LENGTH);

    replaceJson(this.#folder, INSTALLED_FILE, Object.fromEntries(this.#installed));
    replaceJson(this.#folder, CREDITS_FILE, [...credits]);
    replaceJson(this.#folder, CONTENT_MANIFEST_PATH, { hashes });
    replaceJson(this.#folder, CONTENT_STATUS_FILE, this.#status());
  }

  #status(): ContentStatus {
    const status: ContentStatus = { building: [], unavailable: [] };
    for (const [name, { outputs }] of Object.entries(this.#steps)) {
      if (this.#building.has(name)) {
        status.building.push(...outputs);
        status.builderPid = process.pid;
        continue;
      }
      const installed = this.#installed.get(name);
      const files = Object.keys(installed?.files ?? {});
      const reason =
        this.#failures.get(name) ?? (installed ? NO_SOURCE : 'it has not been built yet');
      const absent = outputs.filter((output) => !files.some((path) => covers(output, path)));
      status.unavailable.push(...absent.map((path) => ({ path, reason })));
    }
    const all = Object.keys(this.#steps).length;
    if (this.#building.size > 0) status.progress = { ready: all - this.#building.size, all };
    const missingSources = this.#missingSources();
    return missingSources.length > 0 ? { ...status, missingSources } : status;
  }

  #missingSources() {
    return [...this.#installed].flatMap(([step, { sources }]) =>
      Object.entries(this.#steps[step]?.optional ?? {})
        .filter(([source]) => !sources.includes(source))
        .map(([, { credit }]) => ({ step, name: credit.name })),
    );
  }
}
