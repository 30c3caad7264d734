import { isSafeContentPath } from '@core/books/fileNames';
import { decodeText } from '@core/text/decodeText';
import { failedTo, logFailure, messageOf } from '@/utils/errorReports';
import { sleep } from '@/utils/sleep';
import { type ContentCache, createContentCache } from './contentCache';
import { contentHashOf } from './contentHash';
import {
  contentUrl,
  isContentAvailable,
  loadContentManifest,
  manifestHash,
  reloadContentManifest,
} from './contentManifest';
import { DOWNLOAD_DEFAULTS, type DownloadSettings, download } from './download';
import { isPackagedApp } from './platform';

export {
  contentUrl,
  isContentAvailable,
  loadContentManifest,
  manifestHash,
} from './contentManifest';

interface ContentFetchSettings extends DownloadSettings {
  tries: number;
  /** The waits before the second and each later try; the last one repeats. */
  backoff: number[];
  /** How long to wait for the manifest before going on without it. */
  manifestWaitMs: number;
  /** Tries the copy inside the build first. */
  preferLocal: boolean;
}

type ContentFetchOptions = Partial<ContentFetchSettings>;

export const CONTENT_FETCH_DEFAULTS: ContentFetchSettings = {
  ...DOWNLOAD_DEFAULTS,
  tries: 3,
  backoff: [1000, 3000],
  manifestWaitMs: 5000,
  preferLocal: false,
};

export function fetchContentJSON<T>(path: string, options?: ContentFetchOptions): Promise<T> {
  return fetchContent(path, (bytes) => JSON.parse(decodeText(bytes)), options);
}

/** A file that the caller can do without, and does not keep: null when it cannot be had. */
export async function fetchJsonOrNull<T>(path: string | null): Promise<T | null> {
  const load = () =>
    fetchContentJSON<T>(path ?? '', { tries: 1 }).catch(failedTo('load content', null));
  return path && (await isThere(path)) ? load() : null;
}

/** For the `onError` of a picture. One that was never installed is no failure. */
export function logLostPicture(path: string): void {
  if (manifestHash(path) === null) return;
  logFailure('load content', new Error(`unavailable: ${path} (no picture)`));
}

/** False for a file that is known to be missing. */
export async function isThere(path: string): Promise<boolean> {
  if (!isSafeContentPath(path)) return false;
  if (!isPackagedApp()) return true;
  await Promise.race([loadContentManifest(), sleep(CONTENT_FETCH_DEFAULTS.manifestWaitMs)]);
  return isContentAvailable(path);
}

export function fetchContentText(path: string, options?: ContentFetchOptions): Promise<string> {
  return fetchContent(path, decodeText, options);
}

export function fetchContentBytes(
  path: string,
  options?: ContentFetchOptions,
): Promise<Uint8Array> {
  return fetchContent(path, (bytes) => bytes.slice(), options);
}

/**
 * What is read from some bytes of a long file, given as text. Where the server cannot cut them out, or
 * they cannot be read, the whole file is fetched.
 */
export async function fetchContentPart<T = string>(
  path: string,
  [start, end]: readonly [start: number, end: number],
  read: (text: string) => T = (text) => text as T,
): Promise<T> {
  await loadContentManifest();
  try {
    const response = await fetch(contentUrl(path), {
      headers: { range: `bytes=${start}-${end - 1}` },
      signal: AbortSignal.timeout(CONTENT_FETCH_DEFAULTS.timeoutMs),
    });
    const part = new Uint8Array(response.status === 206 ? await response.arrayBuffer() : []);
    // A cut-off file may end within the part.
    if (part.length === end - start) return read(decodeText(part));
  } catch {
    // Ignored: the whole file is next, and says what is wrong.
  }
  const readPart = (bytes: Uint8Array) => read(decodeText(bytes.subarray(start, end)));
  return fetchContent(path, readPart, { tries: 1 });
}

/**
 * Tries every way to the file, the best first, until one gives bytes that can be read. Callers may
 * share a download, so `read` must not change them.
 */
export async function fetchContent<T>(
  path: string,
  read: (bytes: Uint8Array) => T | Promise<T>,
  options?: ContentFetchOptions,
): Promise<T> {
  const settings = { ...CONTENT_FETCH_DEFAULTS, ...options };
  const copies = copiesOf(path);

  async function currentCopy() {
    await Promise.race([loadContentManifest(), sleep(settings.manifestWaitMs)]);
    return copies?.read(path, manifestHash(path));
  }
  const fromStore = () => share(contentUrl(path), () => fetchFromStore(path, settings, copies));
  const olderCopy = async () => copies?.read(path);
  const fromBuild = () => share(path, () => download(path, settings));

  const ways = isPackagedApp() ? [currentCopy, fromStore, olderCopy, fromBuild] : [fromBuild];
  if (settings.preferLocal) ways.unshift(fromBuild);

  const failures = new Map<unknown, unknown>();
  for (const way of ways) {
    try {
      const bytes = await way();
      if (bytes) return await read(bytes);
    } catch (error) {
      failures.set(way, error);
    }
  }
  const reason = failures.get(fromStore) ?? failures.get(fromBuild);
  const failure = new Error(`unavailable: ${path} (${messageOf(reason)})`);
  logFailure('load content', failure);
  throw failure;
}

async function fetchFromStore(
  path: string,
  settings: ContentFetchSettings,
  copies: ContentCache | null,
): Promise<Uint8Array> {
  for (let attempt = 1; ; attempt++) {
    try {
      const hash = manifestHash(path);
      const bytes = await download(contentUrl(path), settings);
      if (copies) await keepCopy(copies, path, bytes, hash);
      return bytes;
    } catch (error) {
      if (attempt >= settings.tries) throw error;
    }
    await sleep(settings.backoff[attempt - 1] ?? settings.backoff.at(-1) ?? 0);
  }
}

/** Copies are kept only of what another machine serves. */
function copiesOf(path: string): ContentCache | null {
  const host = globalThis.quillmeridianHost;
  const { origin } = new URL(contentUrl(path), location.href);
  return host && origin !== location.origin ? createContentCache(host) : null;
}

/** Fails when the bytes are not the version that the manifest names. */
async function keepCopy(
  copies: ContentCache,
  path: string,
  bytes: Uint8Array<ArrayBuffer>,
  hash: string | null,
): Promise<void> {
  if (hash && hash !== (await contentHashOf(bytes))) {
    // The store may have moved on since the manifest was read: the next try goes by a new one.
    reloadContentManifest();
    throw new Error(`not the expected version: ${path}`);
  }
  try {
    await copies.write(path, bytes, hash ?? '');
  } catch (error) {
    console.warn(`[content] no copy of ${path} could be kept`, error);
  }
}

const downloads = new Map<string, Promise<Uint8Array>>();

/** Callers that ask for one address at the same time share the download. */
function share(address: string, start: () => Promise<Uint8Array>): Promise<Uint8Array> {
  const running = downloads.get(address) ?? start().finally(() => downloads.delete(address));
  downloads.set(address, running);
  return running;
}
