import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { workFolder } from './workFolder';

export interface Output {
  write(path: string, content: unknown): void;
  /** Tells the user how far the build has come. */
  say(line: string): void;
  /** Adds the manifest and puts the whole in the folder's place. */
  publish(): void;
}

/** Gathers the files beside the content folder, which so is always whole or absent. */
export function createOutput(folder: string): Output {
  const work = workFolder(folder);
  const hashes: Record<string, string> = {};

  function write(path: string, content: unknown): void {
    const file = join(work, 'new', path);
    const bytes = Buffer.from(JSON.stringify(content));
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, bytes);
    hashes[path] = createHash('sha1').update(bytes).digest('hex').slice(0, 10);
  }

  function publish(): void {
    write('/data/content-manifest.json', { hashes });
    if (existsSync(folder)) renameSync(folder, join(work, 'old'));
    renameSync(join(work, 'new'), folder);
    rmSync(work, { recursive: true });
  }

  return { write, say: (line) => console.log(`  ${line}`), publish };
}
