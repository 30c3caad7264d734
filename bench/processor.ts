import { readdirSync, readlinkSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { readIfThere } from '../e2e/profile';

const REST_MS = 5000;
/** The kernel counts processor time in these. */
const TICK_MS = 10;

/** Of all processes of a browser, and if asked also of its host, in percent of one core. */
export async function processorUse(
  browserFolder: string,
  { withHost = false, restMs = REST_MS } = {},
): Promise<number> {
  await sleep(1000);
  const browser = readlinkSync(join(browserFolder, 'SingletonLock')).split('-').at(-1);
  const [, host] = statOf(`${browser}`);
  const ticks = () =>
    readdirSync('/proc')
      .filter((name) => /^\d+$/.test(name))
      .map((id) => ({ id, stat: statOf(id) }))
      .filter(({ id, stat: [, , group] }) => group === browser || (withHost && id === host))
      .reduce((sum, { stat }) => sum + Number(stat[11]) + Number(stat[12]), 0);
  const before = ticks();
  await sleep(restMs);
  return ((ticks() - before) * TICK_MS * 100) / restMs;
}

/** From the process's state onwards. */
function statOf(id: string): string[] {
  return readIfThere(`/proc/${id}/stat`).split(') ')[1]?.split(' ') ?? [];
}
