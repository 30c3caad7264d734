import type { HostBridge } from '@contract/channels';

export interface ContentCache {
  /** The copy, if there is one; with a hash, only a copy of that version. */
  read(path: string, hash?: string | null): Promise<Uint8Array | undefined>;
  write(path: string, bytes: Uint8Array, hash: string): Promise<void>;
}

/** Keeps copies of content files in the profile folder, the version of each in a file beside it. */
export function createContentCache(host: HostBridge): ContentCache {
  async function readFile(path: string): Promise<Uint8Array | undefined> {
    const file = await host.invoke('file-read', { path });
    return file?.bytes;
  }

  async function readHash(file: string): Promise<string> {
    return new TextDecoder().decode((await readFile(`${file}.hash`)) ?? new Uint8Array());
  }

  async function writeHash(file: string, hash: string): Promise<void> {
    const bytes = new TextEncoder().encode(hash);
    await host.invoke('file-write', { path: `${file}.hash`, bytes });
  }

  function fileOf(path: string): string {
    // A backslash separates folders too on some systems.
    const parts = path.split(/[\\/]/).filter((part) => part !== '' && part !== '..');
    return [host.folders.profile, 'content-cache', ...parts].join('/');
  }

  return {
    async read(path, hash) {
      const file = fileOf(path);
      // The version is read ahead of the copy and cleared while the copy changes: whatever is cut
      // short or happens in between, an old copy never passes for a new one.
      return hash && hash !== (await readHash(file)) ? undefined : readFile(file);
    },

    async write(path, bytes, hash) {
      const file = fileOf(path);
      await writeHash(file, '');
      await host.invoke('file-write', { path: file, bytes });
      await writeHash(file, hash);
    },
  };
}
