import { readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import {
  CONTENT_MANIFEST_PATH,
  CONTENT_STATUS_FILE,
  type ContentStatus,
  INTERRUPTED,
} from '@contract/contentStatus';
import { handle } from './desktop/channels';
import type { Desktop } from './desktop/desktop';

const BUILDING_POLL_MS = 1000;
/** A build that is started later is noticed this late. */
const REST_POLL_MS = 5000;

/** Tells the pages how far the content build has come, which runs behind the open windows. */
export function serveContentStatus(folder: string, desktop: Pick<Desktop, 'send'>): void {
  const manifest = join(folder, CONTENT_MANIFEST_PATH);
  const stampOf = (status: ContentStatus) =>
    JSON.stringify([status, statSync(manifest, { throwIfNoEntry: false })?.mtimeMs]);
  let sent = stampOf(readStatus(folder));

  // Polled: the folder may not be there yet, and a build that is killed changes no file.
  function look(): void {
    const status = readStatus(folder);
    const stamp = stampOf(status);
    if (stamp !== sent) desktop.send('content-changed', status);
    sent = stamp;
    setTimeout(look, status.building.length > 0 ? BUILDING_POLL_MS : REST_POLL_MS).unref();
  }
  setTimeout(look, BUILDING_POLL_MS).unref();
  handle('content-status', () => readStatus(folder));
}

function readStatus(folder: string): ContentStatus {
  try {
    const text = readFileSync(join(folder, CONTENT_STATUS_FILE), 'utf8');
    const status: ContentStatus = JSON.parse(text);
    const { building = [], unavailable = [], missingSources, progress, builderPid } = status;
    if (!builderPid || isRunning(builderPid))
      return { building, progress, unavailable, missingSources };
    const unfinished = building.map((path) => ({ path, reason: INTERRUPTED }));
    return { building: [], unavailable: [...unavailable, ...unfinished], missingSources };
  } catch {
    return { building: [], unavailable: [] };
  }
}

function isRunning(pid: number): boolean {
  try {
    return process.kill(pid, 0);
  } catch {
    return false;
  }
}
