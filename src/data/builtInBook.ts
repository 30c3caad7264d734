import { on } from '@contract/events';
import type { ChapterMap } from '@core/bible/text';

const read = new Map<string, unknown>();

// A file that was missing may have been built since.
on('qm-content-changed', () => {
  for (const [path, file] of read) if (file === undefined) read.delete(path);
});

/** A book of the KJV or the ASV, read at its first use; undefined where it is not installed. */
export function builtInBook(version: string, code: string): ChapterMap | undefined {
  return builtInFile(bookPath(version, code));
}

/** Spares a book's first use its wait. */
export function preloadBuiltInBook(version: string, code: string): Promise<void> {
  return preloadBuiltInFile(bookPath(version, code));
}

function bookPath(version: string, code: string): string {
  return `/data/bibles/${version}/${code}.json`;
}

/** For the few content files that must be read synchronously. */
export function builtInFile<T>(path: string): T | undefined {
  if (!read.has(path)) read.set(path, readNow(`/content${path}`));
  return read.get(path) as T | undefined;
}

/** Spares a file's first use its wait. A failure is left for that use to meet. */
export async function preloadBuiltInFile(path: string): Promise<void> {
  const file = await fetchBuiltInFile(path).catch(() => undefined);
  if (file && !read.has(path)) read.set(path, file);
}

/** For who needs the file only once: it is not kept. */
export async function fetchBuiltInFile<T>(path: string): Promise<T | undefined> {
  if (read.has(path)) return read.get(path) as T | undefined;
  const response = await fetch(`/content${path}`);
  if (response.status === 404) return undefined;
  if (!response.ok) throw new Error(`HTTP ${response.status} for ${path}`);
  return response.json();
}

/** Blocks for a few milliseconds: the host is on this machine, whatever the content store is. */
function readNow(address: string): unknown {
  const request = new XMLHttpRequest();
  request.open('GET', address, false);
  request.send();
  if (request.status === 404) return undefined;
  if (request.status !== 200) throw new Error(`HTTP ${request.status} for ${address}`);
  return JSON.parse(request.responseText);
}
