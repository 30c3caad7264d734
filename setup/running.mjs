import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Holds an empty file, named by its process id, for each application started from this folder. */
const RUNNING = 'build/running';

/** Brings forward the application that has this profile, before anything is installed or built. */
export async function exitIfAlreadyOpen() {
  if (!existsSync('build/host/showRunning.js')) return;
  const { showRunning } = await import('../build/host/showRunning.js');
  if (await showRunning()) process.exit(0);
}

export function markRunning() {
  const file = join(RUNNING, String(process.pid));
  try {
    mkdirSync(RUNNING, { recursive: true });
    writeFileSync(file, '');
  } catch (error) {
    if (error.code !== 'EACCES') throw error;
    console.error(
      'This folder belongs to another user of the computer. Start it from a copy of your own, or install it.',
    );
    process.exit(1);
  }
  process.on('exit', () => rmSync(file, { force: true }));
}

/** With whichever profile. The file of one that was killed does not count. */
export function isAnotherRunning() {
  const ids = existsSync(RUNNING) ? readdirSync(RUNNING).map(Number) : [];
  return ids.some((id) => id !== process.pid && isAlive(id));
}

export function isAlive(processId) {
  try {
    // A number that is none would mean this very process.
    return processId > 0 && process.kill(processId, 0);
  } catch {
    return false;
  }
}
