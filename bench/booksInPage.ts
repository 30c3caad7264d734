/*
 * Does the page's share of the book benchmarks: it parses, loads or opens what it is asked for,
 * and throws when nothing came of it, so that a failure never passes for a quick result. Where the
 * caller records tasks, the work first sets the mark "shown" and lets a timer run out. The other
 * functions time themselves and return milliseconds.
 */
import { emit } from '@contract/events';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { parseBook } from '@core/books/parse/parseBook';
import { buildReaderSections } from '@core/books/readerSections';
import { fullEntryText } from '@/shared/lexicon/lexiconBooks';
import { readFirstFile } from '@/shared/library/bookFile';
import { fetchContentJSON, fetchContentText } from '@/store/content';
import { runGeneratorSliced } from '@/utils/slices';

/**
 * Takes plain and async work alike, since awaiting a plain value costs next to nothing. An error
 * in the work passes through, and no time is returned.
 */
async function timeOf(work: () => unknown): Promise<number> {
  const startedAt = performance.now();
  await work();
  return performance.now() - startedAt;
}

export async function parseTimes(path: string): Promise<{ ours: number; browser: number }> {
  // Fetched before either clock starts, so both parsers are timed on the same text and without the
  // request.
  const text = await fetchContentText(path);
  return {
    ours: await timeOf(() => runGeneratorSliced(parseBook(text))),
    browser: await timeOf(() => new DOMParser().parseFromString(text, 'text/xml')),
  };
}

/** All the way from the request to the reader's sections. */
export async function load(path: string): Promise<void> {
  performance.mark('shown');
  // Ends the task that set the mark, so the loading begins in a later task of its own.
  await new Promise((resolve) => setTimeout(resolve));
  const file = await readFirstFile([path]);
  const { sections } = await runGeneratorSliced(parseBook(file?.pieces ?? []));
  // Waiting for the hash makes it part of the load. Without a file the pieces are empty and the
  // hash is undefined, which ends in the error below.
  const isWhole = buildReaderSections(sections).length > 0 && (await file?.contentHash);
  if (!isWhole) throw new Error(`${path} did not load`);
}

export async function timeToArticle(lemma: string): Promise<number> {
  performance.mark('shown');
  await new Promise((resolve) => setTimeout(resolve));
  let text: string | null = null;
  const time = await timeOf(async () => {
    text = await fullEntryText('lsj', { lemma });
  });
  if (!text) throw new Error(`no article on ${lemma}`);
  return time;
}

/**
 * A frame's callback runs before that frame is painted. The timer set inside it fires in a later
 * task, so the painting is counted too.
 */
const drawn = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/** From the click on a book's cover to its text on the screen. */
export async function timeToFirstSection(path: string): Promise<number> {
  const catalog = await fetchContentJSON<CatalogBook[]>(CATALOG_FILE);
  // A path that the catalog lacks asks for the id "undefined", and the search for its cover then
  // ends in the error below.
  const book = `[data-book-id="${catalog.find(({ xmlUrl }) => xmlUrl === path)?.id}"]`;
  const cover = document.querySelector<HTMLElement>(`[data-testid="library-book"]${book}`);
  if (!cover) throw new Error(`${path} is not on the shelves`);
  const text = `[data-testid="library-reader"]${book} article`;
  return timeOf(async () => {
    cover.click();
    // Looks once a frame, so the measured time is only as fine as the length of a frame.
    while (!document.querySelector(text)) await new Promise(requestAnimationFrame);
    await drawn();
  });
}

export function showShelves(): void {
  emit('qm-navigate-module', { module: 'LIBRARY' });
}
