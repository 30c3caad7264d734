import { createJsonCache } from '@/shared/library/contentFiles';
import { fetchJsonLinesOrNull } from '@/store/content';

/** A data file of the search, read once. A load that fails is tried again when next asked for. */
export function indexFile<File, Index = File>(
  path: string,
  read: (file: File) => Index = (file) => file as unknown as Index,
) {
  return fromCache(path, createJsonCache(read));
}

/** The same for a large file that was written in lines. */
export function largeIndexFile<File, Index = File>(
  path: string,
  read: (file: File) => Index | Promise<Index> = (file) => file as unknown as Index,
) {
  return fromCache(path, createJsonCache(read, fetchJsonLinesOrNull<File>));
}

function fromCache<Index>(path: string, cache: (path: string) => Promise<Index | null>) {
  let loaded: Index | undefined;
  return {
    async load(): Promise<Index> {
      const index = await cache(path);
      if (!index) throw new Error(`not available: ${path}`);
      loaded = index;
      return index;
    },
    /** For those who cannot wait: undefined until something has loaded it. */
    loaded: () => loaded,
  };
}
