import { createJsonCache } from '@/shared/library/contentFiles';

/** A data file of the search, read once. A load that fails is tried again when next asked for. */
export function indexFile<File, Index = File>(
  path: string,
  read: (file: File) => Index = (file) => file as unknown as Index,
) {
  const cache = createJsonCache(read);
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
