import { CONTENT_FETCH_DEFAULTS, contentUrl } from '@/store/content';
import { contentHashOf } from '@/store/contentHash';
import { type Bytes, downloadChunks } from '@/store/download';
import { runGeneratorSliced, type Steps, yieldToEventLoop } from '@/utils/slices';
import HashWorker from './hash.worker?worker&inline';

const DECODE_STEP_BYTES = 1 << 18;
/** A digest holds its thread, for about 2 ms a megabyte. */
const MOST_BYTES_HASHED_IN_PAGE = 4 << 20;
const SECTION_END = '</section>';

/** The first of these files that can be had, even an empty one, with its version to come. */
export async function readFirstFile(paths: string[]) {
  for (const path of paths) {
    const chunks = await downloadChunks(contentUrl(path), CONTENT_FETCH_DEFAULTS).catch(() => null);
    if (!chunks) continue;
    const pieces = await runGeneratorSliced(decode(chunks));
    return { path, pieces, contentHash: hashBookBytes(chunks).catch(() => null) };
  }
  return null;
}

/** In pieces that end with a section: to join 30 MB into one string would hold up the page. */
function* decode(chunks: Bytes[]): Steps<string[]> {
  const decoder = new TextDecoder();
  const pieces: string[] = [];
  let open = '';
  for (const bytes of chunks) {
    for (let start = 0; start < bytes.length; start += DECODE_STEP_BYTES) {
      yield;
      const step = bytes.subarray(start, start + DECODE_STEP_BYTES);
      const text = decoder.decode(step, { stream: true });
      const lastEnd = text.lastIndexOf(SECTION_END);
      const cut = lastEnd < 0 ? 0 : lastEnd + SECTION_END.length;
      if (cut > 0) pieces.push(open + text.slice(0, cut));
      open = cut > 0 ? text.slice(cut) : open + text;
    }
  }
  open += decoder.decode();
  return open ? [...pieces, open] : pieces;
}

/** The chunks cannot be read afterwards. */
async function hashBookBytes(chunks: Bytes[]): Promise<string | null> {
  const size = chunks.reduce((sum, { length }) => sum + length, 0);
  if (size <= MOST_BYTES_HASHED_IN_PAGE) return contentHashOf(...chunks);
  // Starting a worker takes a turn of its own.
  await yieldToEventLoop();
  const worker = new HashWorker();
  return new Promise<string | null>((resolve, reject) => {
    worker.onmessage = ({ data }) => resolve(data);
    worker.onerror = reject;
    worker.postMessage(chunks, [...new Set(chunks.map(({ buffer }) => buffer))]);
  }).finally(() => worker.terminate());
}
