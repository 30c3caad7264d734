/**
 * Every step starts at once: it gets its sources, waits for the steps that it reads, and works out
 * its key from those and its code. If that key is not installed, the result is taken from the cache
 * or built there, and then copied into the content folder.
 */
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { isPortableName } from '@core/text/fileName';
import pLimit from 'p-limit';
import { createGetSource, type SourceOptions } from '../sources/getSource';
import { INTERMEDIATE, type Step } from '../step';
import { bundleStep, type Program } from './bundle';
import { Cache, type CacheEntry } from './cache';
import { ContentFolder, covers, type Installed, NO_SOURCE } from './contentFolder';
import { listFiles, newFile, sha256 } from './files';
import { tryLock } from './lock';
import { memoize } from './memoize';
import { runProgram, stepsAtOnce } from './runProgram';

export interface BuildOptions extends SourceOptions {
  steps: Record<string, Step>;
  /** Holds a folder for each step. */
  stepsFolder: string;
  /** These steps and what they read; all of them when empty. */
  only: string[];
  /** Fewer run side by side where the machine has less room. */
  mostAtOnce?: number;
  contentFolder: string;
  cacheFolder: string;
  /** The folder's status says what is being built, by this build or by another. */
  onStart?(): void;
  /** Aborting ends the steps' processes and corrects the status; the caller then exits. */
  signal?: AbortSignal;
}

/** What a step's readers need of it. Its files are built again only if one of them has to run. */
interface Result {
  hash: string;
  /** Its own, and those of the steps that it reads. */
  hadAllSources: boolean;
  entry(): Promise<CacheEntry>;
}

/** What a step is built from, as far as it could be had. */
interface Inputs {
  program: Program;
  sources: Record<string, CacheEntry>;
  reads: Record<string, Result>;
}

const LOCK_RETRY_MS = 200;

/** Returns the steps that failed. One that lacks a source is left out, and has not failed. */
export async function buildContent(options: BuildOptions): Promise<string[]> {
  const names = withReads(options.steps, options.only);
  const unlock = await lockContentFolder(options);
  const cache = new Cache(options.cacheFolder);
  try {
    const content = new ContentFolder(options.contentFolder, options.steps, names);
    options.onStart?.();
    options.signal?.addEventListener('abort', () => {
      content.markInterrupted();
      cache.close();
    });
    const failed = await runSteps(names, content, cache, options);
    if (content.lacksSources()) options.log('To try again: npm run content -- --again');
    cache.prune();
    return failed;
  } finally {
    cache.close();
    unlock();
  }
}

async function runSteps(
  names: string[],
  content: ContentFolder,
  cache: Cache,
  options: BuildOptions,
): Promise<string[]> {
  const { steps, signal, mostAtOnce = Number.POSITIVE_INFINITY } = options;
  const [first] = Object.keys(steps);
  const getSource = createGetSource(cache, options);
  const limit = pLimit(Math.min(mostAtOnce, stepsAtOnce()));
  const failed: string[] = [];

  const resultOf = memoize(async (name: string): Promise<Result | undefined> => {
    const log = (line: string) => options.log(`${name}: ${line}`);
    try {
      return await updateStep(name, steps[name] as Step, log);
    } catch (error) {
      log(`failed: ${(error as Error).message}`);
      failed.push(name);
      content.markFailed(name, 'it could not be built');
      return undefined;
    }
  });

  async function updateStep(
    name: string,
    step: Step,
    log: (line: string) => void,
  ): Promise<Result | undefined> {
    const inputs = await getInputs(name, step);
    const installed = content.installed(name);
    if (lacksInput(step, inputs, installed)) {
      log(installed ? 'kept as it is, for want of a source' : 'left out, for want of a source');
      content.markFailed(name, NO_SOURCE);
      return undefined;
    }

    const key = keyOf(step, inputs);
    const hadAllSources = hasAllSources(step, inputs);
    const cached = memoize((entryName: string) =>
      cache.findOrFill(entryName, async (output) => {
        await run(name, inputs, output, log);
        checkOutputs(step, output, hadAllSources);
      }),
    );
    const entry = () => cached(`steps/${name.replaceAll('/', '-')}/${key}`);
    if (installed?.key === key) {
      if (options.only.includes(name)) log('up to date');
      return { hash: installed.hash, hadAllSources, entry };
    }

    content.markBuilding(name);
    const { folder, hash } = await entry();
    const sources = Object.keys({ ...inputs.sources, ...inputs.reads });
    await content.install(name, folder, { key, hash, sources });
    log('ready');
    return { hash, hadAllSources, entry };
  }

  async function getInputs(name: string, step: Step): Promise<Inputs> {
    const { required, optional, dataPackages = {} } = step;
    const [program, sources, reads] = await Promise.all([
      bundleStep(join(options.stepsFolder, name), Object.keys(dataPackages)),
      available({ ...required, ...optional }, getSource),
      available(Object.fromEntries(readsOf(step).map((read) => [read, read])), resultOf),
    ]);
    if (step.reads?.some((read) => failed.includes(read)))
      throw new Error('a step that it reads has failed');
    return { program, sources, reads };
  }

  async function run(
    name: string,
    { program, sources, reads }: Inputs,
    output: string,
    log: (line: string) => void,
  ): Promise<void> {
    const readEntries = await available(reads, ({ entry }) => entry());
    const folders = readsOf(steps[name] as Step).map((read) => [
      read,
      readEntries[read]?.folder ?? '',
    ]);
    const job = {
      sources: mapValues(sources, ({ folder }) => folder),
      reads: Object.fromEntries(folders),
      output,
    };
    const start = () => {
      log('building…');
      return runProgram(program.code, job, log, signal);
    };
    // The Bibles, which everybody opens first.
    await (name === first ? start() : limit(start));
  }

  await Promise.all(names.map(resultOf));
  return failed;
}

function readsOf({ reads = [], readsIfBuilt = [] }: Step): string[] {
  return [...reads, ...readsIfBuilt];
}

function lacksInput(step: Step, inputs: Inputs, installed: Installed | undefined): boolean {
  const { required = {}, optional = {}, reads = [], readsIfBuilt = [] } = step;
  const couldDoWithout = [...Object.keys(optional), ...readsIfBuilt];
  // Offline with an emptied cache, a new build would take away what the user has.
  const hadBefore = couldDoWithout.filter((name) => installed?.sources.includes(name));
  return [...Object.keys(required), ...reads, ...hadBefore].some(
    (name) => !inputs.sources[name] && !inputs.reads[name],
  );
}

function hasAllSources(step: Step, { sources, reads }: Inputs): boolean {
  return (
    Object.keys(step.optional ?? {}).every((source) => sources[source]) &&
    readsOf(step).every((read) => reads[read]?.hadAllSources)
  );
}

function keyOf({ outputs }: Step, { program, sources, reads }: Inputs): string {
  const hashes = [...Object.entries(sources), ...Object.entries(reads)].map(([name, { hash }]) => [
    name,
    hash,
  ]);
  return sha256(JSON.stringify([program.hash, outputs, hashes]));
}

/** The wanted steps and all that they read, in the order of the table. */
function withReads(steps: Record<string, Step>, only: string[]): string[] {
  const all = Object.keys(steps);
  const wanted = new Set(only.length > 0 ? only : all);
  for (const name of wanted) {
    if (!all.includes(name))
      throw new Error(`There is no step "${name}". The steps are: ${all.join(', ')}.`);
    for (const read of readsOf(steps[name] as Step)) {
      if (all.indexOf(read) >= all.indexOf(name))
        throw new Error(`${name} must stand after ${read}, which it reads.`);
      wanted.add(read);
    }
  }
  return all.filter((name) => wanted.has(name));
}

async function lockContentFolder({
  contentFolder,
  log,
  onStart,
}: BuildOptions): Promise<() => void> {
  for (let attempt = 1; ; attempt += 1) {
    const unlock = tryLock(newFile(contentFolder, '.lock'));
    if (unlock) return unlock;
    if (attempt === 1) {
      log('Waiting for another build of the content…');
      onStart?.();
    }
    await sleep(LOCK_RETRY_MS);
  }
}

function checkOutputs({ outputs }: Step, folder: string, hadAllSources: boolean): void {
  const files = listFiles(folder).map((path) => `/${path}`);
  const stray = files.find(
    (path) => ![...outputs, INTERMEDIATE].some((output) => covers(output, path)),
  );
  if (stray) throw new Error(`${stray} is not among its outputs`);
  const unportable = files.find((path) => !path.slice(1).split('/').every(isPortableName));
  if (unportable) throw new Error(`not every system takes the name ${unportable}`);
  const absent = outputs.find((output) => !files.some((path) => covers(output, path)));
  if (absent && hadAllSources) throw new Error(`it did not write ${absent}`);
}

/** Gets all values side by side, and leaves out those that cannot be had. */
async function available<From, To>(
  record: Record<string, From>,
  get: (value: From) => Promise<To | undefined>,
): Promise<Record<string, To>> {
  const entries = Object.entries(record).map(async ([name, value]) => [name, await get(value)]);
  return Object.fromEntries((await Promise.all(entries)).filter(([, value]) => value));
}

function mapValues<From, To>(
  record: Record<string, From>,
  change: (value: From) => To,
): Record<string, To> {
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value)]));
}
