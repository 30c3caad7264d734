/**
 * The full text of the library, which the desktop host searches. No call fails: it gives an empty
 * result, and tells `onFailure`, so that a screen need not say "nothing found".
 */
import type { HostBridge } from '@contract/channels';
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import {
  LIBRARY_SEARCH_FILE,
  type LibraryChapterHit,
  type LibraryChapterMatch,
  type LibraryFacets,
  type LibrarySearchOptions,
  type LibraryShardBook,
  type ShardOptions,
  type SnippetOptions,
} from '@contract/librarySearch';
import type { Content } from '@/store/contentStatus';
import { isDesktopApp } from '@/store/platform';

type OnFailure = (error: Error) => void;

/** For `whyMissing`, which says that it is still being built. */
export const LIBRARY_SEARCH_CONTENT: Content = {
  path: LIBRARY_SEARCH_FILE,
  name: 'The search of the books’ text',
  // A content store's manifest says nothing of this machine's file; the host will.
  isInstalled: isDesktopApp,
};

/** What the search service reads. */
export const LIBRARY_PASSAGES: Content = {
  ...LIBRARY_SEARCH_CONTENT,
  path: LIBRARY_PASSAGES_FILE,
};

export function isLibrarySearchAvailable(): Promise<boolean> {
  return askHost((host) => host.invoke('library-search-available'), false);
}

export function searchLibraryChapters(
  query: string,
  options: LibrarySearchOptions = {},
  onFailure?: OnFailure,
): Promise<LibraryChapterHit[]> {
  const request = { query, options };
  return askHost((host) => host.invoke('library-search-chapters', request), [], onFailure);
}

export function searchLibraryWithSnippets(
  query: string,
  options: SnippetOptions = {},
  onFailure?: OnFailure,
): Promise<LibraryChapterMatch[]> {
  const request = { query, options };
  return askHost((host) => host.invoke('library-search-snippets', request), [], onFailure);
}

export function searchLibraryShards(
  query: string,
  options: ShardOptions = {},
  onFailure?: OnFailure,
): Promise<LibraryShardBook[]> {
  const request = { query, options };
  return askHost((host) => host.invoke('library-search-shards', request), [], onFailure);
}

export function libraryFacets(onFailure?: OnFailure): Promise<LibraryFacets> {
  const none = { authors: [], categories: [] };
  return askHost((host) => host.invoke('library-search-facets'), none, onFailure);
}

async function askHost<T>(
  ask: (host: HostBridge) => Promise<T>,
  empty: NoInfer<T>,
  onFailure?: OnFailure,
): Promise<T> {
  const host = globalThis.quillmeridianHost;
  if (!host || !isDesktopApp()) return empty;
  try {
    return await ask(host);
  } catch (error) {
    onFailure?.(error as Error);
    return empty;
  }
}
