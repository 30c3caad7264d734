/*
 * Gets each source from the first origin that works: the user's copy, then the downloads, then a
 * Debian package. An origin is named by a hash of its description, and the cache keeps what it
 * gave under that name, so that later builds need not ask again. The error of a failed origin is
 * kept for the log while the next one is tried. If none works, the answer is undefined and not an
 * error, and the caller can go on without the source.
 */
import { existsSync } from 'node:fs';
import { cp } from 'node:fs/promises';
import { join } from 'node:path';
import type { Cache, CacheEntry } from '../runner/cache';
import { hashFile, sha256 } from '../runner/files';
import { memoize } from '../runner/memoize';
import { checkSum, downloadAll } from './download';
import { createHttpGet } from './http';
import type { Source } from './source';
import { unpack } from './unpack';

export interface SourceOptions {
  /** QM_SOURCES */
  sourcesFolder?: string;
  /** QM_SOURCE_MIRROR */
  mirror?: string;
  unpackDebianPackage(name: string, folder: string): Promise<void>;
  log(line: string): void;
}

/** The unpacked source, or undefined, with a line that says why. */
type GetSource = (source: Source) => Promise<CacheEntry | undefined>;

/** One way to get a source: its entry in the cache, and how that is filled. */
interface Origin {
  name: string;
  fill(folder: string): Promise<void>;
}

/**
 * Tells a copy that is not there from one that is bad. A missing copy alone is no reason to log
 * that a source was taken from elsewhere.
 */
class NoCopyError extends Error {}

export function createGetSource(cache: Cache, options: SourceOptions): GetSource {
  const { sourcesFolder, log } = options;
  const httpGet = createHttpGet(options.mirror);

  // Sources that need different paths of one package share its folder, and a failure is shared as
  // well.
  const debianFolder = memoize(async (name: string) => {
    log(`Downloading the Debian package ${name}…`);
    const folder = cache.workFolder();
    await options.unpackDebianPackage(name, folder);
    return folder;
  });

  function originsOf({ copy, downloads, debian }: Source): Origin[] {
    const origins = [
      copy &&
        origin(copy, async (folder) => {
          const file = sourcesFolder && join(sourcesFolder, copy.path);
          if (!file || !existsSync(file)) throw new NoCopyError(`no ${copy.path} in QM_SOURCES`);
          checkSum(`${copy.path} in QM_SOURCES`, await hashFile(file), copy.sha256);
          await unpack(file, folder);
        }),
      downloads && origin(downloads, (folder) => downloadAll(downloads, folder, cache, httpGet)),
      debian &&
        origin(debian, async (folder) => {
          const unpacked = await debianFolder(debian.package);
          for (const [to, from] of Object.entries(debian.paths)) {
            // Links are followed and copied as files, so that the entry does not point back into
            // the work folder.
            await cp(join(unpacked, from), join(folder, to), {
              recursive: true,
              dereference: true,
            });
          }
        }),
    ];
    return origins.filter((found) => found !== undefined);
  }

  // Many sources may lie in one copy, and an offline build says so once for all of them.
  const entries = new Map<string, Promise<CacheEntry>>();
  const said = new Set<string>();
  function logOnce(line: string): void {
    if (!said.has(line)) log(line);
    said.add(line);
  }

  return memoize(async (source: Source) => {
    const errors: Error[] = [];
    const isFailure = (error: Error) => !(error instanceof NoCopyError);
    const reasons = () =>
      errors
        // Who has not set QM_SOURCES need not hear of it.
        .filter((error) => sourcesFolder || isFailure(error))
        .map(({ message }) => message)
        .join('; ');
    for (const { name, fill } of originsOf(source)) {
      const fillAndSay = async (folder: string) => {
        await fill(folder);
        // Runs only when the entry is filled, so a later build that finds it in the cache does not
        // repeat the line.
        if (errors.some(isFailure)) {
          logOnce(`Taken from elsewhere: ${source.credit.name} (${reasons()})`);
        }
      };
      try {
        // Nothing is awaited between looking up and storing the promise, so two sources with the
        // same origin cannot both start to fill it.
        const filled = entries.get(name) ?? cache.findOrFill(name, fillAndSay);
        entries.set(name, filled);
        return await filled;
      } catch (error) {
        errors.push(error as Error);
      }
    }
    logOnce(`Left out: ${source.credit.name} (${reasons()})`);
    return undefined;
  });
}

function origin(description: object, fill: Origin['fill']): Origin {
  // The checksums are part of the description, so a new checksum gives a new entry and the old one
  // is no longer found.
  return { name: `sources/${sha256(JSON.stringify(description))}`, fill };
}
