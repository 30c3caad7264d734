import { corpusFile, type MorphCorpusId } from '@contract/morphology';
import { readCorpusFile } from '@core/morphology/corpus/corpusFile';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import {
  fetchContent,
  fetchContentBytes,
  isContentAvailable,
  loadContentManifest,
  manifestHash,
} from '@/store/content';
import { failedTo } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';
import { buffersIn, type CorpusFiles } from './corpusMessage';

const corpora = loadOnce(load, { isWhole: ({ isComplete }) => isComplete });

/** For what is only quicker with a corpus: undefined unless something else has loaded it. */
export function loadedMorphCorpus(id: MorphCorpusId): MorphCorpus | undefined {
  return corpora.loaded(id)?.corpus;
}

/** One copy of each corpus serves the whole page. Fails when it cannot be had. */
export async function loadMorphCorpus(id: MorphCorpusId): Promise<MorphCorpus> {
  return (await corpora(id)).corpus;
}

async function load(id: MorphCorpusId) {
  await loadContentManifest();
  const indexed = await loadIndexed(id);
  if (indexed) return { corpus: indexed, isComplete: true };
  const path = `/data/morph/${id}.json`;
  // Else a file that is built meanwhile would come without its side tables, and stay so.
  if (!isContentAvailable(path)) throw new Error(`not installed: ${path}`);
  const [words, syntax, domains] = await Promise.all([
    fetchBytes(path),
    fetchSideTable(`/data/morph/${id}-syntax.json`),
    fetchSideTable(`/data/morph/${id}-domains.json`),
  ]);
  const corpus = await readInWorker({ words, syntax: syntax.bytes, domains: domains.bytes });
  return { corpus, isComplete: !syntax.isLost && !domains.isLost };
}

/** As the content build indexed it. While that is still to come, the tables themselves are read. */
async function loadIndexed(id: MorphCorpusId): Promise<MorphCorpus | null> {
  const path = corpusFile(id);
  if (manifestHash(path) === null) return null;
  return fetchContent(path, readIndexed, { tries: 1 }).catch(failedTo('load the corpus', null));
}

/** Numbers are read only from bytes that begin their buffer. */
function readIndexed(bytes: Uint8Array): MorphCorpus {
  const { buffer } = bytes.byteOffset === 0 ? bytes : bytes.slice();
  return readCorpusFile(buffer as ArrayBuffer);
}

/** A corpus can do without it; one that exists and did not come is lost, and worth another load. */
async function fetchSideTable(path: string) {
  const bytes = isContentAvailable(path)
    ? await fetchBytes(path).catch(failedTo('load a table of the corpus', null))
    : null;
  return { bytes, isLost: !bytes && manifestHash(path) !== null };
}

const fetchBytes = (path: string) => fetchContentBytes(path) as Promise<Uint8Array<ArrayBuffer>>;

function readInWorker(files: CorpusFiles): Promise<MorphCorpus> {
  const worker = new Worker(new URL('./corpus.worker.ts', import.meta.url), { type: 'module' });
  return new Promise<MorphCorpus>((resolve, reject) => {
    const fields: [name: string, value: unknown][] = [];
    worker.onmessage = ({ data }) => {
      if (data instanceof Error) reject(data);
      else if (data) fields.push(data);
      else resolve(Object.fromEntries(fields) as unknown as MorphCorpus);
    };
    worker.onerror = ({ message }) => reject(new Error(message));
    worker.postMessage(files, buffersIn(files));
  }).finally(() => worker.terminate());
}
