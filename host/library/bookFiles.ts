/**
 * Single sections of the book files. A file is gone through only once, to learn where its sections
 * lie; after that a section costs one small read, and its text is kept for the next search.
 */
import { closeSync, openSync, readSync } from 'node:fs';
import { join } from 'node:path';
import { bookPath } from '@core/books/catalog';
import { isSafeFileName } from '@core/books/fileNames';
import { searchTextOf } from '@core/books/searchText';
import { fileVersion } from '@services/content/followedFiles';
import { LRUCache } from 'lru-cache';

type Span = [start: number, end: number];

const MEGABYTE = 1 << 20;
const FETCH_TIMEOUT_MS = 45_000;
const START_TAG = '<section ';
const END_TAG = '</section>';
/** For whatever is read: to get memory for a whole book takes longer than to read it. */
const piece = Buffer.allocUnsafe(MEGABYTE);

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
      return { bytes, spans: findSections((position) => bytes.subarray(position)) };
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
      return withFile(file, (descriptor) => {
        const known = spans.get(version) ?? findSections((at) => readPiece(descriptor, at));
        spans.set(version, known);
        return known[index] ? readSpan(descriptor, known[index]) : '';
      });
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

/** The content of each `<section>`, in bytes. `read` gives some of those from a position on. */
function findSections(read: (position: number) => Buffer): Span[] {
  const found: Span[] = [];
  const tags = [START_TAG, '>', END_TAG];
  let [passed, start, position] = [0, 0, 0];
  for (let bytes = read(0); bytes.length > END_TAG.length; bytes = read(position)) {
    let done = 0;
    for (;;) {
      const tag = tags[passed % tags.length] as string;
      const at = bytes.indexOf(tag, done, 'latin1');
      if (at < 0) break;
      if (tag === END_TAG) found.push([start, position + at]);
      done = at + tag.length;
      start = position + done;
      passed += 1;
    }
    // The next tag may be cut in two.
    position += Math.max(done, bytes.length - END_TAG.length);
  }
  return found;
}

function withFile<Result>(file: string, use: (descriptor: number) => Result): Result {
  const descriptor = openSync(file, 'r');
  try {
    return use(descriptor);
  } finally {
    closeSync(descriptor);
  }
}

function readPiece(descriptor: number, position: number): Buffer {
  return piece.subarray(0, readSync(descriptor, piece, { position }));
}

function readSpan(descriptor: number, [start, end]: Span): string {
  const length = end - start;
  const bytes = length > piece.length ? Buffer.allocUnsafe(length) : piece;
  return bytes.toString('utf8', 0, readSync(descriptor, bytes, { position: start, length }));
}
