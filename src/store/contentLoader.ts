import { decodeText } from '@core/text/decodeText';
import { readJsonLines } from '@core/text/jsonLines';
import { failedTo } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';
import { runGeneratorSliced } from '@/utils/slices';
import { contentUrl, fetchContent, isThere } from './content';

const PARSING_SLICE_MS = 5;
const KEPT_FILES = 30;

/** Gives what the file holds. Callers may share the bytes, so nobody changes them. */
const forms = {
  json: (bytes: Uint8Array) => JSON.parse(decodeText(bytes)),
  /** JSON that was written in lines, for a large file: it is parsed without a long block. */
  lines: (bytes: Uint8Array) =>
    runGeneratorSliced(readJsonLines(decodeText(bytes)), { budget: PARSING_SLICE_MS }),
  text: decodeText,
  bytes: (bytes: Uint8Array) => bytes,
};

interface Settings<File, Value> {
  as?: keyof typeof forms;
  /** Makes what is kept of the file; null where the file is not what it should be. */
  read?: (file: File) => Value | null | undefined | Promise<Value | null | undefined>;
  /** How many files stay in memory; those used last do. */
  keep?: number;
}

interface ContentLoader<Value> {
  /** Fails when the file cannot be had. */
  load(path: string): Promise<Value>;
  /** Null when it cannot be had. */
  find(path: string | null): Promise<Value | null>;
  /** For who cannot wait: what is in memory. */
  loaded(path: string): Value | undefined;
}

/**
 * Reads content files, each once for all who ask. A file is read again after a failure, which the log
 * tells of, and when it was built anew.
 */
export function contentLoader<File, Value = File>({
  as = 'json',
  read = (file) => file as unknown as Value,
  keep = KEPT_FILES,
}: Settings<File, Value> = {}): ContentLoader<Value> {
  async function readFile(bytes: Uint8Array): Promise<Value> {
    const value = await read((await forms[as](bytes)) as File);
    if (value === null || value === undefined) throw new Error('not what it should be');
    return value;
  }
  const loadFile = loadOnce((path: string) => fetchContent(path, readFile, { tries: 1 }), {
    keep,
    keyOf: contentUrl,
  });

  return {
    async load(path) {
      if (await isThere(path)) return loadFile(path);
      throw new Error(`not installed: ${path}`);
    },
    async find(path) {
      return path && (await isThere(path))
        ? loadFile(path).catch(failedTo('load content', null))
        : null;
    },
    loaded: loadFile.loaded,
  };
}

/** The same for one file. */
export function contentFile<File, Value = File>(path: string, settings?: Settings<File, Value>) {
  const { load, find, loaded } = contentLoader(settings);
  return { load: () => load(path), find: () => find(path), loaded: () => loaded(path) };
}
