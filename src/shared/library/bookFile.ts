import { CONTENT_FETCH_DEFAULTS, contentUrl } from '@/store/content';
import { contentHashOf } from '@/store/contentHash';
import { download } from '@/store/download';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import HashWorker from './hash.worker?worker&inline';

const DECODE_STEP_BYTES = 1 << 20;
/** A digest holds its thread, for about 2 ms a megabyte. */
const MOST_BYTES_HASHED_IN_PAGE = 4 << 20;
const SECTION_END = '</section>';

/** The first of these files that can be had, even an empty one, with its version to come. */
export async function readFirstFile(paths: string[]) {
  for (const path of paths) {
    const bytes = await download(contentUrl(path), CONTENT_FETCH_DEFAULTS).catch(() => null);
    if (!bytes) continue;
    const pieces = await runGeneratorSliced(decode(bytes));
    return { path, pieces, contentHash: hashBookBytes(bytes) };
  }
  return null;
}

/** In pieces that end with a section: to join 30 MB into one string would hold up the page. */
function* decode(bytes: Uint8Array): Steps<string[]> {
  const decoder = new TextDecoder();
  const pieces: string[] = [];
  let open = '';
  for (let start = 0; start < bytes.length; start += DECODE_STEP_BYTES) {
    yield;
    const end = start + DECODE_STEP_BYTES;
    const text = decoder.decode(bytes.subarray(start, end), { stream: end < bytes.length });
    const lastEnd = text.lastIndexOf(SECTION_END);
    const cut = lastEnd < 0 ? 0 : lastEnd + SECTION_END.length;
    if (cut > 0) pieces.push(open + text.slice(0, cut));
    open = cut > 0 ? text.slice(cut) : open + text;
  }
  return open ? [...pieces, open] : pieces;
}

/** Null where the page has no digests. The bytes cannot be read afterwards. */
function hashBookBytes(bytes: Uint8Array<ArrayBuffer>): Promise<string | null> {
  if (bytes.length <= MOST_BYTES_HASHED_IN_PAGE) return contentHashOf(bytes).catch(() => null);
  const worker = new HashWorker();
  return new Promise<string | null>((resolve) => {
    worker.onmessage = ({ data }) => resolve(data);
    worker.onerror = () => resolve(null);
    worker.postMessage(bytes, [bytes.buffer]);
  }).finally(() => worker.terminate());
}
