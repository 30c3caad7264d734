import { DEBATE_CATALOG_FILE, type Debate, debateFile } from '@contract/debates';
import { fetchContentBytes, fetchJsonOrNull, isContentAvailable } from '@/store/content';
import { readTextBytes } from '@/utils/textBytes';
import { SearchIndex } from '../paragraphs/searchIndex';
import type { DebateFile, IndexedDebate } from './debateIndexer';

let indexing: Promise<void> | undefined;

/** Fills the index of paragraphs, once for the whole page. A search that needs it starts it at once. */
export function indexDebates(): Promise<void> {
  indexing ??= addDebates().then(SearchIndex.build);
  return indexing;
}

/** A debate that cannot be loaded or read is left out. */
async function addDebates(): Promise<void> {
  const debates = (await fetchJsonOrNull<Debate[]>(DEBATE_CATALOG_FILE)) ?? [];
  if (debates.length === 0) return;
  console.info(`[SearchBoot] Indexing ${debates.length} debates...`);
  const worker = new Worker(new URL('./debateIndexer.worker.ts', import.meta.url), {
    type: 'module',
  });
  const stemNumbers = new Map<string, number>();
  for (const debate of debates) {
    try {
      const request = await loadText(debate);
      if (!request) continue;
      const { document, newStems, error } = await askWorker(worker, request);
      for (const stem of newStems) stemNumbers.set(stem, stemNumbers.size);
      if (error) throw new Error(error);
      if (!document) continue;
      SearchIndex.addIndexed({ ...document, texts: readTextBytes(document.texts) }, stemNumbers);
    } catch (error) {
      console.warn(`[SearchBoot] could not index ${debate.id}:`, error);
    }
  }
  worker.terminate();
}

async function loadText(debate: Debate): Promise<DebateFile | undefined> {
  if (!debate.contentKind) return { debate };
  const path = debateFile('text', debate.id);
  if (!isContentAvailable(path)) return undefined;
  const bytes = await fetchContentBytes(path, { tries: 1 });
  return { debate, file: bytes as Uint8Array<ArrayBuffer> };
}

function askWorker(worker: Worker, request: DebateFile): Promise<IndexedDebate> {
  const { port1, port2 } = new MessageChannel();
  const reply = new Promise<IndexedDebate>((resolve, reject) => {
    port1.onmessage = ({ data }) => resolve(data);
    worker.onerror = ({ message }) => reject(new Error(message));
  });
  worker.postMessage(request, [port2, ...(request.file ? [request.file.buffer] : [])]);
  return reply.finally(() => port1.close());
}
