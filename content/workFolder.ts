import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';

/** An empty folder of this process beside the target. Those of interrupted builds are cleared away. */
export function workFolder(target: string): string {
  const [parent, prefix] = [dirname(target), `${basename(target)}.work-`];
  mkdirSync(parent, { recursive: true });
  for (const name of readdirSync(parent).filter((name) => name.startsWith(prefix))) {
    const owner = Number(name.slice(prefix.length));
    if (owner === process.pid || !isRunning(owner)) {
      rmSync(join(parent, name), { recursive: true, force: true });
    }
  }
  const folder = join(parent, prefix + process.pid);
  mkdirSync(folder);
  return folder;
}

function isRunning(processId: number): boolean {
  try {
    return process.kill(processId, 0);
  } catch {
    return false;
  }
}
