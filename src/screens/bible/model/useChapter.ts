import { on } from '@contract/events';
import { findBook } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import { getVersionInfo, ntOnlyMessage, versionCoversTestament } from '@core/bible/versions';
import { useEffect, useMemo, useState } from 'react';
import { versionContent } from '@/data/installed';
import { useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { ensureRemoteBook, findChapter, type VerseText } from '@/scripture/bibleService';
import { isRemoteVersion } from '@/scripture/remoteBooks';

export interface ChapterState {
  status: 'ready' | 'loading' | 'not-found' | 'nt-only' | 'not-available';
  /** In order; none unless the chapter is ready. */
  verses: readonly VerseText[];
  /** Why there are no verses, in words for the reader. */
  notice?: string;
}

const LOADING: ChapterState = { status: 'loading', verses: [] };

/** One chapter in one version. A book that is in memory is there at once, without a spinner. */
export function useChapter({ book, chapter }: ChapterRef, version: string): ChapterState {
  const missing = useContentStatus()(versionContent(version));
  const [retries, setRetries] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each retry reads the chapter again.
  const state = useMemo(
    () => readChapter({ book, chapter }, version, missing),
    [book, chapter, version, missing, retries],
  );
  const shown = useSettled(state) ?? LOADING;

  // A text that was damaged may have been built anew.
  const hasFailed = shown.status === 'not-available';
  useEffect(() => {
    if (hasFailed) return on('qm-content-changed', () => setRetries((last) => last + 1));
  }, [hasFailed]);
  return shown;
}

/** Says at once what it can; `missing` tells why a version is not installed. */
export function readChapter(
  passage: ChapterRef,
  version: string,
  missing?: string,
): ChapterState | Promise<ChapterState> {
  return loadedChapter(passage, version, missing) ?? fetchChapter(passage, version);
}

async function fetchChapter(passage: ChapterRef, version: string): Promise<ChapterState> {
  await ensureRemoteBook(passage.book, version);
  return loadedChapter(passage, version) ?? notAvailable(passage, version);
}

/** Nothing when the version's book has still to be fetched. */
function loadedChapter(
  passage: ChapterRef,
  version: string,
  missing?: string,
): ChapterState | undefined {
  const { book, chapter } = passage;
  const info = findBook(book);
  if (!info || chapter > info.chapters)
    return { status: 'not-found', verses: [], notice: `Chapter not found: ${book} ${chapter}` };
  if (!versionCoversTestament(version, info.testament))
    return { status: 'nt-only', verses: [], notice: ntOnlyMessage(version, book) };

  const verses = findChapter(book, chapter, version.toLowerCase())?.verses;
  if (verses) return { status: 'ready', verses: verses.sort((a, b) => a.num - b.num) };
  if (missing) return { status: 'not-available', verses: [], notice: missing };
  return isRemoteVersion(version) ? undefined : notAvailable(passage, version);
}

function notAvailable({ book, chapter }: ChapterRef, version: string): ChapterState {
  const { name } = getVersionInfo(version);
  const notice = `${name} is not available for ${book} ${chapter} on this device. Choose another version above.`;
  return { status: 'not-available', verses: [], notice };
}
