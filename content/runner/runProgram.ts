import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { availableParallelism, totalmem } from 'node:os';
import { createInterface } from 'node:readline';
import type { Job } from './worker';

const STEP_MEMORY = 2 * 2 ** 30;
/** All steps live within 700. With more room V8 would only put off its garbage, and fill it. */
const HEAP_MB = 900;

/** As many as the cores, and half of the memory, allow. */
export function stepsAtOnce(): number {
  const memory = Math.min(totalmem(), process.constrainedMemory() || Number.POSITIVE_INFINITY);
  return Math.max(1, Math.min(availableParallelism(), Math.floor(memory / 2 / STEP_MEMORY)));
}

/** Runs a step's code in a process of its own, and logs the lines that it prints. */
export async function runProgram(
  code: string,
  job: Job,
  log: (line: string) => void,
  signal?: AbortSignal,
): Promise<void> {
  // From standard input, the code finds the packages of the project as a file in it would.
  const options = [
    `--max-old-space-size=${HEAP_MB}`,
    '--input-type=module',
    '-',
    JSON.stringify(job),
  ];
  const child = spawn(process.execPath, options, { signal, killSignal: 'SIGKILL' });
  // A process that dies before it has read its code is reported by its exit status.
  child.stdin.on('error', () => {}).end(code);
  for (const input of [child.stdout, child.stderr]) createInterface({ input }).on('line', log);
  const [status, killedBy] = await once(child, 'close');
  if (status !== 0) throw new Error(`its process ended with ${status ?? killedBy}`);
}
