/*
 * Loads the texts of the debates one after another, has a worker index them and adds the results
 * to `SearchIndex`. Callers share one promise until a run has noted in `missedAt` that something
 * was missing and the content revision has changed since; the next call then starts a run that
 * skips the ids in `indexed`. The worker numbers stems in the order it meets them, and `stems`
 * collects them in the same order, so a number in a document is a position in that list.
 */
import { DEBATE_CATALOG_FILE, type Debate, debateFile } from '@contract/debates';
import { readTextBytes } from '@core/text/textBytes';
import { buildWordTable } from '@core/text/wordTable';
import { fetchContentBytes, fetchJsonOrNull, isContentAvailable } from '@/store/content';
import { contentRevision } from '@/store/contentStatus';
import { runGeneratorSliced } from '@/utils/slices';
import type { StoredDocument } from '../paragraphs/indexDocument';
import { SearchIndex } from '../paragraphs/searchIndex';
import type { DebateFile, IndexedDebate } from './debateIndexer';

const SLICE_MS = 5;

const indexed = new Set<string>();
let indexing: Promise<void> | undefined;
/** How far the content build was when texts were missing; undefined when none was. */
let missedAt: number | undefined;

/**
 * Fills the index of paragraphs, once for the whole page. A search that needs it starts it at once;
 * debates that were still being built then join it at a later one.
 */
export function indexDebates(): Promise<void> {
  // Missed at revision 4, a call at revision 5 starts a new run; one that is still at 4 gets the
  // old promise.
  const canGoOn = missedAt !== undefined && missedAt !== contentRevision();
  if (indexing && !canGoOn) return indexing;
  // Cleared before the run starts, so that calls during it share its promise.
  missedAt = undefined;
  indexing = addDebates().then(SearchIndex.build);
  return indexing;
}

/** A debate that cannot be loaded or read is left out, until the content has changed. */
async function addDebates(): Promise<void> {
  // Read before anything is fetched: a change during the run then differs from it and permits
  // another run.
  const revision = contentRevision();
  const debates = (await fetchJsonOrNull<Debate[]>(DEBATE_CATALOG_FILE)) ?? [];
  const toIndex = debates.filter((debate) => !indexed.has(debate.id) && !isTextMissing(debate));
  if (toIndex.length > 0) await indexTexts(toIndex);
  if (debates.length === 0 || debates.some(({ id }) => !indexed.has(id))) missedAt = revision;
}

async function indexTexts(debates: readonly Debate[]): Promise<void> {
  console.info(`[SearchBoot] Indexing ${debates.length} debates...`);
  const worker = new Worker(new URL('./debateIndexer.worker.ts', import.meta.url), {
    type: 'module',
  });
  const stems: string[] = [];
  const documents: StoredDocument[] = [];
  for (const debate of debates) {
    // A debate without text stays marked as well, and isn't asked for again; only a failure takes
    // the mark away.
    indexed.add(debate.id);
    try {
      const { document, newStems, error } = await askWorker(worker, await loadText(debate));
      // Taken even from a reply with an error, since the worker has numbered these stems already.
      // Without them all later numbers would be off.
      for (const stem of newStems) stems.push(stem);
      if (error) throw new Error(error);
      if (document) documents.push({ ...document, texts: readTextBytes(document.texts) });
    } catch (error) {
      indexed.delete(debate.id);
      console.warn(`[SearchBoot] could not index ${debate.id}:`, error);
    }
  }
  worker.terminate();
  const stemNumbers = await runGeneratorSliced(buildWordTable(stems), { budget: SLICE_MS });
  for (const document of documents) SearchIndex.addIndexed(document, stemNumbers);
}

function isTextMissing({ id, contentKind }: Debate): boolean {
  return Boolean(contentKind) && !isContentAvailable(debateFile('text', id));
}

async function loadText(debate: Debate): Promise<DebateFile> {
  if (!debate.contentKind) return { debate };
  const bytes = await fetchContentBytes(debateFile('text', debate.id), { tries: 1 });
  return { debate, file: bytes as Uint8Array<ArrayBuffer> };
}

function askWorker(worker: Worker, request: DebateFile): Promise<IndexedDebate> {
  const { port1, port2 } = new MessageChannel();
  const reply = new Promise<IndexedDebate>((resolve, reject) => {
    port1.onmessage = ({ data }) => resolve(data);
    // One request is under way at a time, so an error of the worker belongs to this one.
    worker.onerror = ({ message }) => reject(new Error(message));
  });
  // The bytes are transferred, so `request.file` can't be read in the page afterwards.
  worker.postMessage(request, [port2, ...(request.file ? [request.file.buffer] : [])]);
  return reply.finally(() => port1.close());
}
