import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { type Files, readFiles, unpackFile } from './files';
import type { Source } from './table';

/** Where sources can come from, in the order in which they are tried. */
export interface Places {
  /** The user's own folder of sources. */
  folder: string | undefined;
  /** Keeps what was had once, so that it is never asked for again. */
  cache: string;
  fetchModule(name: string): Promise<Buffer>;
  /** Answers with the folder into which these paths of the Debian package were unpacked. */
  unpackDebian(paths: string[]): string;
}

type SourceFile = NonNullable<Source['file']>;

/** The files of every source that can be had, one after the other; one line for each that can't. */
export async function gatherSources<Name extends string>(
  sources: Record<Name, Source>,
  places: Places,
  say: (line: string) => void,
): Promise<Partial<Record<Name, Files>>> {
  const entries = Object.entries(sources) as [Name, Source][];
  const debianPaths = entries.flatMap(([, { debian }]) => debian ?? []);
  const gathered: Partial<Record<Name, Files>> = {};

  for (const [name, { credit, file, debian }] of entries) {
    const ways: (() => Files | Promise<Files>)[] = [];
    if (file) ways.push(() => fromFolder(file, places));
    if (file?.path.startsWith('sword/')) ways.push(() => fromRepository(file, places));
    if (debian) ways.push(() => readFiles(join(places.unpackDebian(debianPaths), debian)));

    const reasons: string[] = [];
    for (const way of ways) {
      try {
        gathered[name] = await way();
        break;
      } catch (error) {
        reasons.push((error as Error).message);
      }
    }
    if (!gathered[name]) say(`Left out: ${credit.name} (${reasons.join('; ')})`);
  }
  if (entries.some(([name]) => !gathered[name])) say('To try again: npm run content -- --again');
  return gathered;
}

function fromFolder(file: SourceFile, { folder, cache }: Places): Files {
  const copies = [folder, cache]
    .flatMap((place) => (place ? join(place, file.path) : []))
    .filter((path) => existsSync(path))
    .map((path) => readFileSync(path));
  if (copies.length === 0) throw new Error(`no ${file.path} in QM_SOURCES`);
  const bytes = copies.find((copy) => isIntact(copy, file));
  if (!bytes) throw new Error(`${file.path} in QM_SOURCES has the wrong checksum`);
  return keep(file, bytes, cache);
}

async function fromRepository(file: SourceFile, places: Places): Promise<Files> {
  const bytes = await places.fetchModule(basename(file.path));
  if (!isIntact(bytes, file)) throw new Error('the SWORD repository has another edition');
  return keep(file, bytes, places.cache);
}

function isIntact(bytes: Buffer, { sha256 }: SourceFile): boolean {
  return createHash('sha256').update(bytes).digest('hex') === sha256;
}

function keep(file: SourceFile, bytes: Buffer, cache: string): Files {
  const path = join(cache, file.path);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(`${path}.${process.pid}`, bytes);
  renameSync(`${path}.${process.pid}`, path);
  return unpackFile(file.path, bytes);
}
