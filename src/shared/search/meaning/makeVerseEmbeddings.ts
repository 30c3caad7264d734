/*
 * Embeds the verses one after another into a single array of floats, where a verse's number is its
 * row, then saves that array and a JSON index from verse key to row. Before the loop, parts kept
 * by an earlier run are copied back into the array; during it, each part with new rows is written
 * to the cache. A row of zeros means "not done yet", and resuming rests on that. A verse that
 * fails is recorded and the run goes on.
 */
import { getBookById } from '@core/bible/books';
import { verseKey } from '@core/search/verseNumbers';
import { saveFile } from '@/kit/saveFile';
import { createContentCache } from '@/store/contentCache';
import { failedTo, messageOf } from '@/utils/errorReports';
import { nowMs } from '@/utils/slices';
import { isReady, verseNumbers } from '../bible/bibleIndex';
import { verseText } from '../bible/verseHits';
import { askModelServer } from './models';
import {
  DIMENSIONS,
  EMBEDDING_MODEL,
  EMBEDDINGS_INDEX_PATH,
  EMBEDDINGS_PATH,
  type EmbeddingsFile,
  QUERY_PREFIX,
  toUnitLength,
} from './verseEmbeddings';

const TASK_PREFIX = 'search_document: ';
const FAILURES_KEPT = 200;
/** So many are put on disk at a time, for the next run to go on from. */
const VERSES_A_PART = 1000;

interface ToolOptions {
  dimensions?: number;
  model?: string;
  includeRef?: boolean;
  logEvery?: number;
}

/**
 * A developer's tool, run from the console: has the local model server embed every verse, and saves
 * the two files that the search by meaning reads. It takes hours; a second run does only what the
 * first has not done.
 */
export async function generateAndDownloadVerseEmbeddings({
  dimensions = DIMENSIONS,
  model = EMBEDDING_MODEL,
  includeRef = true,
  logEvery = 100,
}: ToolOptions = {}) {
  if (!isReady()) {
    console.error('[BibleSearch][embed] engine not ready — call initialize() first');
    return null;
  }
  const { total, placeOf } = verseNumbers();
  // Starts out as zeros, which isDone reads as rows still to be made.
  const rows = new Float32Array(total * dimensions);
  const index: EmbeddingsFile['index'] = {};
  const failures: EmbeddingsFile['failures'] = [];
  const startedAt = nowMs();

  // Throws on a missing text or a bad reply; the loop below turns that into an entry in the
  // failures.
  async function embed(row: number): Promise<Float32Array> {
    const place = placeOf(row);
    const text = verseText(place, 'kjv');
    if (!text) throw new Error('no kjv text');
    const name = `${getBookById(place.bookId)?.name} ${place.chapter}:${place.verse}: `;
    // With the reference, a prompt begins like "search_document: John 3:16: " and the verse
    // follows.
    const prompt = TASK_PREFIX + (includeRef ? name : '') + text;
    const reply = await askModelServer<{ embedding?: number[] }>('/api/embeddings', {
      model,
      prompt,
    });
    // A longer vector would run over into the next verse's row, and a shorter one would leave its
    // own row partly filled.
    if (reply.embedding?.length !== dimensions)
      throw new Error(`bad embedding shape: ${reply.embedding?.length ?? null}`);
    return toUnitLength(reply.embedding);
  }

  // Without a host there is no cache: nothing is resumed or kept, and the run still ends with the
  // two files.
  const host = globalThis.quillmeridianHost;
  const cache = host && createContentCache(host);
  // The settings that shape a vector. They go along with each read and write, so that parts made
  // with other settings can be told apart.
  const version = [model, dimensions, includeRef].join(' ');
  const size = VERSES_A_PART * dimensions;
  const nameOf = (part: number) => `verse-embeddings/${part}`;
  // A view into the rows, not a copy, so setting bytes on it fills the rows themselves. The last
  // part may be shorter: of 2,500 verses, part 2 holds 500.
  const bytesOf = (part: number) => {
    const { buffer, byteOffset, byteLength } = rows.subarray(part * size, (part + 1) * size);
    return new Uint8Array(buffer, byteOffset, byteLength);
  };
  for (let part = 0; part * size < rows.length; part++) {
    const kept = await cache?.read(nameOf(part), version);
    // A part of another length is passed over, and its verses are embedded again.
    if (kept?.length === bytesOf(part).length) bytesOf(part).set(kept);
  }
  const isDone = (row: number) =>
    rows.subarray(row * dimensions, (row + 1) * dimensions).some((value) => value !== 0);
  let isPartNew = false;

  for (let row = 0; row < total; row++) {
    const vkey = verseKey(placeOf(row));
    try {
      if (!isDone(row)) {
        // The row is set only once the whole vector has arrived, so a failed verse stays all zeros
        // and is tried again in the next run.
        rows.set(await embed(row), row * dimensions);
        isPartNew = true;
      }
      // Rows taken from the cache get their entry here too; a failed verse gets none, so no key
      // leads to its empty row.
      index[vkey] = row;
    } catch (error) {
      failures.push({ vkey, reason: messageOf(error) });
      console.warn(`[BibleSearch][embed] failed at ${vkey}:`, messageOf(error));
    }
    // Stands after the catch, so a part is written even if its last verse failed. The second
    // condition covers a last part that isn't full.
    if (isPartNew && ((row + 1) % VERSES_A_PART === 0 || row + 1 === total)) {
      const part = Math.floor(row / VERSES_A_PART);
      await cache
        ?.write(nameOf(part), bytesOf(part), version)
        .catch(failedTo('keep the verses that are done'));
      isPartNew = false;
    }
    if ((row + 1) % logEvery === 0 || row + 1 === total) {
      // For example, 500 verses in 250 seconds make 2 a second, and 2,000 left over then take 16.7
      // minutes.
      const rate = (row + 1) / ((nowMs() - startedAt) / 1000);
      const minutesLeft = ((total - row - 1) / rate / 60).toFixed(1);
      const progress = `${row + 1}/${total} (${rate.toFixed(2)}/s, ${minutesLeft}m remaining`;
      console.info(`[BibleSearch][embed] ${progress}, ${failures.length} failures)`);
    }
  }

  const success = total - failures.length;
  const file: EmbeddingsFile = {
    model,
    dimensions,
    count: total,
    successCount: success,
    failureCount: failures.length,
    failures: failures.slice(0, FAILURES_KEPT),
    generatedAt: new Date().toISOString(),
    includesRef: includeRef,
    taskPrefix: TASK_PREFIX,
    queryPrefix: QUERY_PREFIX,
    normalized: 'L2',
    index,
  };
  await saveFile({
    name: fileName(EMBEDDINGS_PATH),
    content: new Uint8Array(rows.buffer),
    type: 'application/octet-stream',
  });
  await saveFile({
    name: fileName(EMBEDDINGS_INDEX_PATH),
    content: JSON.stringify(file),
    type: 'application/json',
  });
  return { total, success, failures };
}

const fileName = (path: string) => path.slice(path.lastIndexOf('/') + 1);
