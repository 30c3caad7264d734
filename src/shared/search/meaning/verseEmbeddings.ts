import type { VerseKey } from '@contract/searchIndexes';
import { fetchContentBytes, fetchContentJSON } from '@/store/content';
import { loadOnce } from '@/utils/loadOnce';
import { askModelServer } from './models';

export const EMBEDDING_MODEL = 'nomic-embed-text';
export const DIMENSIONS = 768;
export const QUERY_PREFIX = 'search_query: ';
export const EMBEDDINGS_PATH = '/data/verse-embeddings.bin';
export const EMBEDDINGS_INDEX_PATH = '/data/verse-embeddings-index.json';

const EMBEDDING_TIMEOUT_MS = 10_000;

export interface EmbeddingsFile {
  model: string;
  dimensions: number;
  count: number;
  successCount: number;
  failureCount: number;
  /** The first 200. */
  failures: { vkey: VerseKey; reason: string }[];
  /** ISO 8601. */
  generatedAt: string;
  includesRef: boolean;
  taskPrefix: string;
  queryPrefix: string;
  normalized: 'L2';
  /** The row of each verse's embedding. */
  index: Record<VerseKey, number>;
}

export interface VerseEmbeddings {
  /** One row after the other, each of length 1. */
  embeddings: Float32Array;
  index: Record<VerseKey, number>;
  meta: Pick<EmbeddingsFile, 'model' | 'dimensions' | 'count' | 'queryPrefix'>;
}

/** Loaded once for the page. After a failure the next call tries again. */
export const loadVerseEmbeddings = loadOnce(async (): Promise<VerseEmbeddings> => {
  // The small file first: where there is none, the large one need not be asked for.
  const file = await fetchContentJSON<Partial<EmbeddingsFile>>(EMBEDDINGS_INDEX_PATH, { tries: 1 });
  const bytes = await fetchContentBytes(EMBEDDINGS_PATH, { tries: 1 });
  const index = file.index ?? {};
  const meta = {
    model: file.model ?? EMBEDDING_MODEL,
    dimensions: file.dimensions ?? DIMENSIONS,
    count: file.successCount ?? file.count ?? Object.keys(index).length,
    queryPrefix: file.queryPrefix ?? QUERY_PREFIX,
  };
  return { embeddings: new Float32Array(bytes.buffer), index, meta };
});

/** Where a query lies among the verses: a vector of length 1. */
export async function embedQuery(
  text: string,
  { model, dimensions, queryPrefix }: VerseEmbeddings['meta'],
): Promise<Float32Array> {
  const body = { model, prompt: queryPrefix + text };
  const { embedding } = await askModelServer<{ embedding?: number[] }>(
    '/api/embeddings',
    body,
    EMBEDDING_TIMEOUT_MS,
  );
  if (!Array.isArray(embedding)) throw new Error('bad embedding response');
  if (embedding.length !== dimensions)
    throw new Error(`dim mismatch: query=${embedding.length} index=${dimensions}`);
  return toUnitLength(embedding);
}

export function toUnitLength(vector: readonly number[]): Float32Array {
  const length = Math.hypot(...vector) || 1;
  return Float32Array.from(vector, (value) => value / length);
}
