import { DEBATE_CATALOG_FILE, type Debate, debateFile } from '@contract/debates';
import { fetchContentBytes, fetchJsonOrNull, isContentAvailable } from '@/store/content';
import { yieldToEventLoop } from '@/utils/slices';
import { type IndexedDocument, SearchIndex } from '../paragraphs/searchIndex';
import type { DebateFile, ReadDebate } from './debateDocument';

const SLICE_MS = 12;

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
  const worker = new Worker(new URL('./readDebate.worker.ts', import.meta.url), { type: 'module' });
  for (const debate of debates) {
    await yieldToEventLoop();
    try {
      const document = await loadDocument(debate, worker);
      if (document) await SearchIndex.addDocumentYielding(document, yieldToEventLoop, SLICE_MS);
    } catch (error) {
      console.warn(`[SearchBoot] could not index ${debate.id}:`, error);
    }
  }
  worker.terminate();
}

async function loadDocument(debate: Debate, worker: Worker): Promise<IndexedDocument | undefined> {
  const request: DebateFile = { debate };
  if (debate.contentKind) {
    const path = debateFile('text', debate.id);
    if (!isContentAvailable(path)) return undefined;
    request.file = await fetchContentBytes(path, { tries: 1 });
  }
  const { port1, port2 } = new MessageChannel();
  const reply = await new Promise<ReadDebate>((resolve, reject) => {
    port1.onmessage = ({ data }) => resolve(data);
    worker.onerror = ({ message }) => reject(new Error(message));
    const file = request.file ? [request.file.buffer] : [];
    worker.postMessage(request, [port2, ...file]);
  }).finally(() => port1.close());
  if ('error' in reply) throw new Error(reply.error);
  return reply.document;
}
