/**
 * Earlier versions served the page at a port of 127.0.0.1 that each launch chose anew, and the
 * browser keeps a page's storage by its address. Once for each profile, this looks for what the last
 * run left there, and writes it into a file for the page, which takes over what it lacks.
 */
import { existsSync } from 'node:fs';
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { JOURNAL_KEY, OWNER_KEY, SESSION_KEY } from '@contract/accountData';
import { parseSession } from '../account/access';
import {
  type OldOrigin,
  oldOrigins,
  type PickedItems,
  pickItems,
  storageFolders,
} from './oldOrigins';
import { type ReadOrigin, withOriginReader } from './readOrigin';

const MAX_ORIGINS = 10;
/** No further origin is started after this. */
const BUDGET_MS = 8000;
const TOTAL_TIMEOUT_MS = 10_000;

const MARKER_FILE = 'qm-origin-migrated';
export const ITEMS_FILE = 'qm-origin-migration.json';

interface Outcome {
  /** `keys` is null when the origin could not be read. */
  origins: { port: number; keys: number | null; ms: number }[];
  picked: string | null;
  keys: number;
  cutOff?: boolean;
  error?: string;
}

type Log = (line: string) => void;

/** Never fails, and holds up the start for ten seconds at most. */
export async function migrateWithTimeout(profile: string, log: Log): Promise<void> {
  const ending = new AbortController();
  const { signal } = ending;
  const timeout = sleep(TOTAL_TIMEOUT_MS, undefined, { signal }).then(
    () => log(`[origin-migration] timed out after ${TOTAL_TIMEOUT_MS} ms; starting the app anyway`),
    () => {},
  );
  await Promise.race([migrate(profile, log, { signal }), timeout]);
  ending.abort();
}

export async function migrate(
  profile: string,
  log: Log,
  {
    signal,
    withReader = withOriginReader,
  }: { signal?: AbortSignal; withReader?: typeof withOriginReader } = {},
): Promise<void> {
  const marker = join(profile, MARKER_FILE);
  if (existsSync(marker)) return;
  const [when, start] = [new Date().toISOString(), Date.now()];
  try {
    // First, so that a run that hangs is not repeated at every start.
    await writeFile(marker, JSON.stringify({ when, state: 'started' }));
  } catch (error) {
    return log(`[origin-migration] skipped: marker not writable: ${(error as Error).message}`);
  }

  const outcome: Outcome = { origins: [], picked: null, keys: 0 };
  const found: OldOrigin[] = [];

  async function readAll(ports: number[], read: ReadOrigin): Promise<void> {
    for (const port of ports) {
      if (signal?.aborted || Date.now() - start > BUDGET_MS) {
        outcome.cutOff = true;
        return;
      }
      const began = Date.now();
      const items = await read(port);
      const keys = items && Object.keys(items).length;
      outcome.origins.push({ port, keys, ms: Date.now() - began });
      if (items) found.push({ port, items });
    }
  }

  try {
    for (const folder of storageFolders(profile)) {
      const ports = oldOrigins(folder).slice(0, MAX_ORIGINS);
      if (ports.length > 0) await withReader(folder, (read) => readAll(ports, read));
    }
    const picked = pickItems(found);
    if (picked) {
      outcome.picked = picked.from;
      outcome.keys = Object.keys(picked.items).length;
      await writeFile(join(profile, ITEMS_FILE), JSON.stringify(withoutSession(picked)));
    }
  } catch (error) {
    outcome.error = (error as Error).message;
  }
  const result = JSON.stringify({ when, ms: Date.now() - start, ...outcome });
  await writeFile(marker, result).catch(() => {});
  log(`[origin-migration] ${JSON.stringify(outcome)}`);
}

/** The sign-in of that time stays behind; only whose work it was goes along. */
function withoutSession({ items, ...rest }: PickedItems) {
  const { [SESSION_KEY]: session, [OWNER_KEY]: owner, [JOURNAL_KEY]: _, ...own } = items;
  return { ...rest, owner: owner || parseSession(session ?? null).email, items: own };
}
