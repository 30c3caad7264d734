/**
 * Single sections of the book files. A file is read whole only once, to learn where its sections
 * lie; after that a section costs one small read, and its text is kept for the next search.
 */
import { closeSync, openSync, readFileSync, readSync } from 'node:fs';
import { join } from 'node:path';
import { bookPath } from '@core/books/catalog';
import { isSafeFileName } from '@core/books/fileNames';
import { searchTextOf } from '@core/books/searchText';
import { fileVersion } from '@services/content/followedFiles';
import { LRUCache } from 'lru-cache';

type Span = [start: number, end: number];

const MEGABYTE = 1 << 20;
const FETCH_TIMEOUT_MS = 45_000;
const START_TAG = Buffer.from('<section ');
const END_TAG = Buffer.from('</section>');

/** A name is a slug. One that is not safe, and a file that cannot be read, give no text. */
export function createBookFiles(folder: string, contentStore?: string) {
  const spans = new LRUCache<string, Span[]>({
    maxSize: 8 * MEGABYTE,
    sizeCalculation: (list) => 64 * list.length + 1,
  });
  const texts = new LRUCache<string, string>({
    maxSize: 48 * MEGABYTE,
    sizeCalculation: (text) => 2 * text.length + 1,
  });
  const fetched = new LRUCache<string, { bytes: Buffer; spans: Span[] }>({
    maxSize: 64 * MEGABYTE,
    sizeCalculation: ({ bytes }) => bytes.length + 1,
    async fetchMethod(path) {
      const signal = AbortSignal.timeout(FETCH_TIMEOUT_MS);
      const response = await fetch(contentStore + path, { signal });
      if (!response.ok) return undefined;
      const bytes = Buffer.from(await response.arrayBuffer());
      return { bytes, spans: findSections(bytes) };
    },
  });

  function onDisk(name: string) {
    return pathsOf(name)
      .map((path) => join(folder, path))
      .map((file) => ({ file, version: fileVersion(file) ?? '' }))
      .find(({ version }) => version);
  }

  function readSection({ file, version }: { file: string; version: string }, index: number) {
    try {
      const known = spans.get(version) ?? findSections(readFileSync(file));
      spans.set(version, known);
      return known[index] ? readSpan(file, known[index]) : '';
    } catch {
      return '';
    }
  }

  return {
    sectionText(name: string, index: number): string {
      const book = onDisk(name);
      if (!book) return '';
      const key = `${book.version}#${index}`;
      const text = texts.get(key) ?? searchTextOf(readSection(book, index));
      if (text) texts.set(key, text);
      return text;
    },

    /** Gives the book's sections by their index, from the content store when it is not on disk. */
    async open(name: string): Promise<(index: number) => string> {
      const book = onDisk(name);
      if (book) return (index) => readSection(book, index);
      const [path] = contentStore ? pathsOf(name) : [];
      const file = path ? await fetched.fetch(path).catch(() => undefined) : undefined;
      return (index) => file?.bytes.toString('utf8', ...(file.spans[index] ?? [0, 0])) ?? '';
    },
  };
}

function pathsOf(name: string): string[] {
  if (!isSafeFileName(name)) return [];
  return [...new Set([name.replaceAll('_', '-').toLowerCase(), name])].map(bookPath);
}

/** The content of each `<section>`, in bytes. */
function findSections(bytes: Buffer): Span[] {
  const found: Span[] = [];
  for (let tag = bytes.indexOf(START_TAG); tag >= 0; ) {
    const end = bytes.indexOf(END_TAG, tag);
    if (end < 0) break;
    found.push([bytes.indexOf('>', tag) + 1, end]);
    tag = bytes.indexOf(START_TAG, end);
  }
  return found;
}

function readSpan(file: string, [start, end]: Span): string {
  const descriptor = openSync(file, 'r');
  try {
    const bytes = Buffer.allocUnsafe(end - start);
    return bytes.toString('utf8', 0, readSync(descriptor, bytes, { position: start }));
  } finally {
    closeSync(descriptor);
  }
}
