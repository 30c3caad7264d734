/** Loads a whole book, in slices that leave the page free to draw. */
import { bookPath } from '@core/books/catalog';
import { isSafeContentPath, isSafeFileName } from '@core/books/fileNames';
import { parseBook } from '@core/books/parse/parseBook';
import type { BookId, LoadedBook } from '@core/books/types';
import {
  CONTENT_FETCH_DEFAULTS,
  contentHashOf,
  contentUrl,
  loadContentManifest,
} from '@/store/content';
import { download } from '@/store/download';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import { adCounts, loadAdHideSet, showAdsEnabled } from './ads';
import { getDebateConfig, loadDebateConfig } from './debateConfig';

export { showAdsEnabled };

const DECODE_STEP_BYTES = 1 << 20;

const pendingLoads = new Map<string, Promise<LoadedBook | null>>();

const log = (line: string) => console.info(`[xmlLoader] ${line}`);

/** Null when no file could be read. Callers share a load while it runs; nothing is kept after. */
export function loadBookFromXML(
  id: BookId,
  url: string | null = null,
  { showAds = showAdsEnabled() } = {},
): Promise<LoadedBook | null> {
  const key = `${id}|${url ?? ''}|${showAds ? 'ads' : 'noads'}`;
  const load =
    pendingLoads.get(key) ?? loadBook(id, url, showAds).finally(() => pendingLoads.delete(key));
  pendingLoads.set(key, load);
  return load;
}

async function loadBook(
  id: BookId,
  url: string | null,
  showAds: boolean,
): Promise<LoadedBook | null> {
  log(`Loading book: ${id}`);
  await Promise.all([loadDebateConfig(), loadContentManifest()]);
  const debateInfo = getDebateConfig(id);
  if (debateInfo) log(`Debate detected: ${debateInfo.type}`);

  const file = await downloadFirst(candidatePaths(id, url));
  const text = file && (await runGeneratorSliced(decode(file.bytes)));
  if (!file || !text) {
    console.error(`[xmlLoader] Failed to load any variant for ${id}`);
    return null;
  }
  if (file.path.startsWith('/xml-v3')) log(`Loaded v3: ${id} from ${file.path}`);

  const hashing = hashBookBytes(file.bytes);
  const ads = await loadAdHideSet(file.path.replace(/^.*\/|\.xml$/g, ''));
  const book = await runGeneratorSliced(parseBook(text, debateInfo, showAds ? null : ads, log));
  const contentHash = await hashing;
  return {
    ...book,
    id,
    meta: { ...book.meta, contentHash },
    debateInfo,
    isDebate: debateInfo !== null,
    isInternalDebate: debateInfo?.type === 'coc-internal',
    sourceUrl: file.path,
    contentHash,
    ...adCounts(ads, showAds),
  };
}

export function sluggedId(id: BookId): string {
  return String(id).replaceAll('_', '-').toLowerCase();
}

function candidatePaths(id: BookId, url: string | null): string[] {
  const [name, slug] = [String(id), sluggedId(id)];
  const byName = [bookPath(slug), bookPath(name), `/xml/${name}.xml`, `/xml/${slug}.xml`];
  return [...(url && isSafeContentPath(url) ? [url] : []), ...(isSafeFileName(name) ? byName : [])];
}

async function downloadFirst(paths: string[]) {
  for (const path of paths) {
    const bytes = await download(contentUrl(path), CONTENT_FETCH_DEFAULTS).catch(() => null);
    if (bytes) return { path, bytes };
  }
  return null;
}

function* decode(bytes: Uint8Array): Steps<string> {
  const decoder = new TextDecoder();
  const pieces: string[] = [];
  for (let start = 0; start < bytes.length; start += DECODE_STEP_BYTES) {
    pieces.push(decoder.decode(bytes.subarray(start, start + DECODE_STEP_BYTES), { stream: true }));
    yield;
  }
  pieces.push(decoder.decode());
  return pieces.join('');
}

/** The book's version; null where the page has no digests. */
export function hashBookBytes(bytes: Uint8Array<ArrayBuffer>): Promise<string | null> {
  return contentHashOf(bytes).catch(() => null);
}
