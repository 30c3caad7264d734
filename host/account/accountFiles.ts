import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { normalEmail } from '@contract/account';
import { isAccountDataKey, type LocalValues } from '@contract/accountData';
import { fileNameForKey, keyFromFileName } from '@contract/storeFileNames';
import type { AccountDataStore } from '@core/handOver';
import { isPortableName } from '@core/text/fileName';
import { flushFolder, writeDurably } from '../durableFiles';
import { removeAll } from './deletedAccounts';
import { isThere, moveFiles, moveFolder, namesIn } from './moveFiles';

/** Of the accounts that a computer keeps itself. */
export const OWN_SERVICE_FOLDER = 'account-service';

export interface AccountFolders {
  store: string;
  notes: string;
}

interface AccountFiles extends AccountDataStore {
  /** Keeps what the pages' own storage held for an account that has left, and no file does. */
  keepLocal(email: string, values: LocalValues): Promise<void>;
  /** Gives up the kept values of an account, but for those whose keys are in use. */
  takeLocal(email: string, keysInUse: string[]): Promise<LocalValues>;
  /** Whether anything is put away for an account. */
  holds(email: string): boolean;
  /** Removes what is put away for an account; gives the paths of the files that would not go. */
  remove(email: string): Promise<string[]>;
}

export function isAccountDataFile(file: string): boolean {
  return file.endsWith('.json') && isAccountDataKey(keyFromFileName(file));
}

/** The desktop's stash: `qm-accounts` beside the store, and `.accounts` beside the notes. */
export function openAccountFiles({ store, notes }: AccountFolders): AccountFiles {
  const accounts = join(dirname(store), 'qm-accounts');
  const documents = dirname(notes);
  const ownerFile = join(accounts, 'owner');
  const journalFile = join(accounts, 'journal');

  function stashOf(email: string) {
    const name = folderNameOf(email, process.platform);
    if (!email.includes('@')) throw new Error(`not an account: ${email}`);
    const stashedDocuments = join(documents, '.accounts', name);
    return {
      kv: join(accounts, name, 'kv'),
      local: join(accounts, name, 'local.json'),
      /** The notes, and the pictures of scanned margin notes. */
      folders: [
        { folder: notes, stashed: join(stashedDocuments, 'Notes') },
        { folder: join(documents, 'MarginScans'), stashed: join(stashedDocuments, 'MarginScans') },
      ],
    };
  }

  return {
    getOwner() {
      const text = read(ownerFile);
      return text === null ? null : normalEmail(text);
    },
    setOwner: (owner) => write(ownerFile, owner),
    getJournal: () => JSON.parse(read(journalFile) ?? 'null'),
    setJournal: (journal) => write(journalFile, journal && JSON.stringify(journal)),

    async stash(email) {
      const stash = stashOf(email);
      await moveFiles(namesIn(store).filter(isAccountDataFile), store, stash.kv);
      for (const { folder, stashed } of stash.folders) {
        if (namesIn(folder).length > 0) await moveFolder(folder, stashed);
      }
      mkdirSync(notes, { recursive: true });
    },
    async restore(email) {
      const stash = stashOf(email);
      const absent = namesIn(stash.kv).filter((file) => !existsSync(join(store, file)));
      await moveFiles(absent, stash.kv, store);
      let restored = absent.length;
      for (const { folder, stashed } of stash.folders) {
        if (!isThere(stashed)) continue;
        await moveFolder(stashed, folder);
        restored += 1;
      }
      return restored;
    },

    async keepLocal(email, values) {
      const { kv, local } = stashOf(email);
      // An owner whose session was lost has its files in the store still.
      const folder = normalEmail(read(ownerFile) ?? '') === email ? store : kv;
      const withoutFile = Object.entries(values).filter(
        ([key]) => !existsSync(join(folder, fileNameForKey(key))),
      );
      await writeLocal(local, [...readLocal(local), ...withoutFile]);
    },
    async takeLocal(email, keysInUse) {
      const { local } = stashOf(email);
      const kept = readLocal(local);
      const isInUse = ([key]: LocalEntry) => keysInUse.includes(key);
      await writeLocal(local, kept.filter(isInUse));
      return Object.fromEntries(kept.filter((entry) => !isInUse(entry)));
    },
    holds(email) {
      const { kv, folders } = stashOf(email);
      return [kv, ...folders.map(({ stashed }) => stashed)].some((it) => namesIn(it).length > 0);
    },
    async remove(email) {
      const { kv, folders } = stashOf(email);
      const stashes = [dirname(kv), ...folders.map(({ stashed }) => dirname(stashed))];
      const all = new Set([...stashes, ...oldDatabasesIn(dirname(store))]);
      return (await Promise.all([...all].map(removeAll))).flat();
    },
  };
}

/** Set aside when the accounts moved, or with a fault. What they hold of other accounts is here too. */
function oldDatabasesIn(profile: string): string[] {
  const folders = namesIn(profile).filter((name) => name.startsWith(`${OWN_SERVICE_FOLDER}.`));
  const own = join(profile, OWN_SERVICE_FOLDER);
  const damaged = namesIn(own).filter((name) => name.includes('.damaged-'));
  return [...folders.map((name) => join(profile, name)), ...damaged.map((it) => join(own, it))];
}

/** Windows takes no folder "con.murphy%40example.org", whose name begins like a device's. */
export function folderNameOf(email: string, system: string): string {
  const name = encodeURIComponent(email);
  if (system !== 'win32' || isPortableName(name)) return name;
  return name.replace(/^.|\*/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);
}

type LocalEntry = [key: string, text: string];

function readLocal(path: string): LocalEntry[] {
  const text = read(path);
  // It would be written anew without what it holds.
  if (text === null && isThere(path)) throw new Error(`${path} cannot be read`);
  return Object.entries(JSON.parse(text ?? '{}'));
}

function writeLocal(path: string, entries: LocalEntry[]): Promise<void> {
  return write(path, entries.length > 0 ? JSON.stringify(Object.fromEntries(entries)) : null);
}

function read(path: string): string | null {
  try {
    return readFileSync(path, 'utf8');
  } catch {
    return null;
  }
}

/** null removes the file. */
async function write(path: string, text: string | null): Promise<void> {
  if (text !== null) {
    mkdirSync(dirname(path), { recursive: true });
    await writeDurably(path, text);
  } else if (existsSync(path)) {
    rmSync(path);
    await flushFolder(dirname(path));
  }
}
