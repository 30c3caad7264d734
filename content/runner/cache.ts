/**
 * Unpacked sources and the results of steps, shared by all clones on a machine. An entry is filled
 * in a work folder and renamed into place, so it is whole or absent, and it never changes. Builds
 * need no lock: of two that fill the same entry, the later one takes the earlier one's.
 */
import {
  accessSync,
  constants,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { homedir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { hashFolder, listFiles, moveFile, readJson } from './files';

export interface CacheEntry {
  folder: string;
  /** Of the names and contents of all its files. */
  hash: string;
}

interface Index {
  hash: string;
  sizes: Record<string, number>;
}

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const RESULTS_KEPT_PER_STEP = 5;

export function cacheFolder(
  { QM_CONTENT_CACHE, LOCALAPPDATA, XDG_CACHE_HOME } = process.env,
): string {
  if (QM_CONTENT_CACHE) return resolve(QM_CONTENT_CACHE);
  const system = { win32: LOCALAPPDATA, darwin: join(homedir(), 'Library', 'Caches') }[
    process.platform as string
  ];
  const shared = join(
    system || XDG_CACHE_HOME || join(homedir(), '.cache'),
    'quillmeridian-content',
  );
  try {
    mkdirSync(shared, { recursive: true });
    accessSync(shared, constants.W_OK);
    return shared;
  } catch {
    // A home folder that is read-only must not keep the texts from being built.
    return resolve('build/content-cache');
  }
}

export class Cache {
  readonly #root: string;
  readonly #work: string;

  constructor(root: string) {
    this.#root = root;
    mkdirSync(join(root, 'work'), { recursive: true });
    this.#work = mkdtempSync(join(root, 'work', 'build-'));
  }

  /** An empty folder, which is removed when the build ends. */
  workFolder(): string {
    return mkdtempSync(join(this.#work, 'part-'));
  }

  /** A name is "sources/<key>", "downloads/<key>" or "steps/<step>/<key>". */
  find(name: string): CacheEntry | undefined {
    const entry = join(this.#root, name);
    if (!existsSync(entry)) return undefined;
    const folder = join(entry, 'files');
    const index = readJson<Index>(join(entry, 'index.json'));
    // A power cut can leave files empty, and a disk cleaner can take some away.
    if (
      !index ||
      !Object.entries(index.sizes).every(([path, size]) => sizeOf(folder, path) === size)
    ) {
      this.#remove(entry);
      return undefined;
    }
    utimesSync(entry, new Date(), new Date());
    return { folder, hash: index.hash };
  }

  async findOrFill(name: string, fill: (folder: string) => Promise<void>): Promise<CacheEntry> {
    const found = this.find(name);
    if (found) return found;

    const work = this.workFolder();
    const folder = join(work, 'files');
    mkdirSync(folder);
    await fill(folder);
    const sizes = Object.fromEntries(listFiles(folder).map((path) => [path, sizeOf(folder, path)]));
    const hash = await hashFolder(folder);
    writeFileSync(join(work, 'index.json'), JSON.stringify({ hash, sizes }));

    const entry = join(this.#root, name);
    mkdirSync(dirname(entry), { recursive: true });
    try {
      moveFile(work, entry);
      return { folder: join(entry, 'files'), hash };
    } catch (error) {
      const theirs = this.find(name);
      if (!theirs) throw error;
      return theirs;
    }
  }

  /** Removes what has not been used for long. What another build may be reading is too young. */
  prune(): void {
    const remove = (entries: { path: string; age: number }[], olderThan: number) => {
      for (const { path, age } of entries) if (age > olderThan) this.#remove(path);
    };
    remove(newestFirst(join(this.#root, 'work')), DAY);
    remove(newestFirst(join(this.#root, 'downloads')), 7 * DAY);
    remove(newestFirst(join(this.#root, 'sources')), 90 * DAY);
    for (const step of newestFirst(join(this.#root, 'steps'))) {
      const results = newestFirst(step.path);
      remove(results.slice(0, RESULTS_KEPT_PER_STEP), 30 * DAY);
      remove(results.slice(RESULTS_KEPT_PER_STEP), HOUR);
    }
  }

  close(): void {
    rmSync(this.#work, { recursive: true, force: true, maxRetries: 3 });
  }

  /** By a rename, so that nobody finds half of it. */
  #remove(path: string): void {
    try {
      moveFile(path, join(this.workFolder(), 'removed'));
    } catch (error) {
      if (existsSync(path)) throw error;
    }
  }
}

function sizeOf(folder: string, path: string): number | undefined {
  return statSync(join(folder, path), { throwIfNoEntry: false })?.size;
}

function newestFirst(folder: string): { path: string; age: number }[] {
  return (existsSync(folder) ? readdirSync(folder) : [])
    .flatMap((name) => {
      const path = join(folder, name);
      const stats = statSync(path, { throwIfNoEntry: false });
      return stats?.isDirectory() ? { path, age: Date.now() - stats.mtimeMs } : [];
    })
    .sort((a, b) => a.age - b.age);
}
