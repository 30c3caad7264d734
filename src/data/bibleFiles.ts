/**
 * The books of the Bibles. The KJV and the ASV come from this machine, whatever the content store is,
 * so a page can wait for them; any other version is a content file like all others.
 */
import { on } from '@contract/events';
import type { ChapterMap } from '@core/bible/text';
import { manifestHash } from '@/store/content';
import { contentLoader } from '@/store/contentLoader';
import { logFailure, messageOf } from '@/utils/errorReports';

export const bibleFolder = (version: string) => `/data/bibles/${version.toUpperCase()}/`;
const bookFile = (version: string, code: string) => `${bibleFolder(version)}${code}.json`;

/** The readers keep the books that they were given. */
const fetched = contentLoader<ChapterMap>({
  read: (file) => (isBook(file) ? file : null),
  keep: 0,
});

/** Fails when the book cannot be had. */
export function fetchBook(version: string, code: string): Promise<ChapterMap> {
  return fetched.load(bookFile(version, code));
}

function isBook(file: Partial<ChapterMap>): boolean {
  const chapters = Object.entries(file);
  return chapters.length > 0 && chapters.every(isChapter);
}

function isChapter([number, chapter]: [string, ChapterMap[string] | null | undefined]): boolean {
  const verses = chapter?.verses;
  const holdsVerses = Array.isArray(verses) && verses.every((it) => typeof it?.text === 'string');
  return Number(number) >= 1 && holdsVerses;
}

const read = new Map<string, unknown>();

// A file that was missing may have been built since.
on('qm-content-changed', () => {
  for (const [path, file] of read) if (file === undefined) read.delete(path);
});

/** A book of the KJV or the ASV, read at its first use; undefined where it is not installed. */
export function builtInBook(version: string, code: string): ChapterMap | undefined {
  return builtInFile(bookFile(version, code));
}

/** Spares a book's first use its wait. */
export function preloadBuiltInBook(version: string, code: string): Promise<void> {
  return preloadBuiltInFile(bookFile(version, code));
}

/** For the few content files that must be read synchronously. */
export function builtInFile<T>(path: string): T | undefined {
  if (!read.has(path)) read.set(path, readNow(path));
  return read.get(path) as T | undefined;
}

/** Spares a file's first use its wait. A failure is left for that use to meet. */
export async function preloadBuiltInFile(path: string): Promise<void> {
  // Ignored: that use meets it too.
  const file = await fetchBuiltInFile(path).catch(() => undefined);
  if (file && !read.has(path)) read.set(path, file);
}

async function fetchBuiltInFile<T>(path: string): Promise<T | undefined> {
  if (read.has(path)) return read.get(path) as T | undefined;
  const response = await fetch(`/content${path}`);
  if (response.status === 404) return undefined;
  if (!response.ok) throw new Error(`HTTP ${response.status} for ${path}`);
  return response.json().catch((cause) => {
    throw new Error(`unavailable: ${path} (${messageOf(cause)})`, { cause });
  });
}

/** Blocks for a few milliseconds. Undefined when the file is not installed; fails when it cannot be read. */
function readNow(path: string): unknown {
  try {
    const request = new XMLHttpRequest();
    request.open('GET', `/content${path}`, false);
    request.send();
    if (request.status === 404 && manifestHash(path) === null) return undefined;
    if (request.status !== 200) throw new Error(`HTTP ${request.status}`);
    return JSON.parse(request.responseText);
  } catch (error) {
    const failure = new Error(`unavailable: ${path} (${messageOf(error)})`);
    logFailure('load content', failure);
    throw failure;
  }
}
