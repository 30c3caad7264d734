import fs from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';

let filesLeft = Number.POSITIVE_INFINITY;

export function kill(): void {
  process.kill(process.pid, 'SIGKILL');
}

/** The process is killed as it is about to rename or remove one more file than these. */
export function killAfterFiles(count: number): void {
  filesLeft = count;
}

function countCalls<Name extends string>(module: Record<Name, unknown>, names: Name[]): void {
  for (const name of names) {
    const original = module[name] as (...args: unknown[]) => unknown;
    module[name] = (...args: unknown[]) => {
      filesLeft -= 1;
      if (filesLeft < 0) kill();
      return original(...args);
    };
  }
}

countCalls(fs, ['renameSync', 'rmSync', 'unlinkSync']);
countCalls(fs.promises, ['rename', 'rm', 'unlink']);
syncBuiltinESMExports();
