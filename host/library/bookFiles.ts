/** Single sections of the book files, read from where the build has found them. */
import { closeSync, existsSync, openSync, readSync } from 'node:fs';
import { join } from 'node:path';
import { LIBRARY_SECTIONS_FILE, type LibrarySections } from '@contract/librarySearch';
import { bookPath } from '@core/books/catalog';
import { isSafeFileName } from '@core/books/fileNames';
import { followJson } from '@services/content/followedFiles';
import { LRUCache } from 'lru-cache';

/** With its tags. `most` gives only the beginning of a longer one, in bytes. */
type ReadSection = (index: number, most?: number) => string;

const MEGABYTE = 1 << 20;
const FETCH_TIMEOUT_MS = 45_000;
const START_TAG = '<section ';

/** A name is a slug. One that is not safe, and a file that cannot be read, give no text. */
export function createBookFiles(folder: string, contentStore?: string) {
  const readPlaces = followJson<LibrarySections>(join(folder, LIBRARY_SECTIONS_FILE));
  const fetched = new LRUCache<string, Buffer>({
    maxSize: 64 * MEGABYTE,
    sizeCalculation: (bytes) => bytes.length + 1,
    async fetchMethod(path) {
      const signal = AbortSignal.timeout(FETCH_TIMEOUT_MS);
      const response = await fetch(contentStore + path, { signal });
      return response.ok ? Buffer.from(await response.arrayBuffer()) : undefined;
    },
  });

  function sectionsOf(path: string, read: (start: number, end: number) => Buffer): ReadSection {
    const places = readPlaces()?.[path] ?? [];
    return (index, most = Infinity) => {
      const [start, end] = places[index] ?? [0, 0];
      const isWhole = end - start <= most;
      const section = read(start, isWhole ? end : start + most).toString();
      // The build may just have replaced the book, and not yet the places.
      if (!section.startsWith(START_TAG)) return '';
      return isWhole ? section : section.slice(0, section.lastIndexOf('<'));
    };
  }

  function openFromDisk(name: string): ReadSection | undefined {
    const path = pathsOf(name).find((each) => existsSync(join(folder, each)));
    if (!path) return undefined;
    return sectionsOf(path, (start, end) => readBytes(join(folder, path), start, end));
  }

  return {
    openFromDisk,
    /** From the content store when it is not on disk. */
    async open(name: string): Promise<ReadSection | undefined> {
      const [path] = contentStore ? pathsOf(name) : [];
      const onDisk = openFromDisk(name);
      if (onDisk || !path) return onDisk;
      const file = await fetched.fetch(path).catch(() => undefined);
      return file && sectionsOf(path, (start, end) => file.subarray(start, end));
    },
  };
}

function pathsOf(name: string): string[] {
  if (!isSafeFileName(name)) return [];
  return [...new Set([name.replaceAll('_', '-').toLowerCase(), name])].map(bookPath);
}

function readBytes(file: string, start: number, end: number): Buffer {
  const bytes = Buffer.allocUnsafe(end - start);
  try {
    const descriptor = openSync(file, 'r');
    try {
      return bytes.subarray(0, readSync(descriptor, bytes, { position: start }));
    } finally {
      closeSync(descriptor);
    }
  } catch {
    // Ignored: the search shows the chapter without its text.
    return bytes.subarray(0, 0);
  }
}
