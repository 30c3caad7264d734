import { CONTENT_FETCH_DEFAULTS, contentHashOf, contentUrl } from '@/store/content';
import { download } from '@/store/download';
import { runGeneratorSliced, type Steps, yieldToEventLoop } from '@/utils/slices';

const DECODE_STEP_BYTES = 1 << 20;
const SECTION_END = '</section>';

/** The first of these files that can be had, even an empty one, with its version. */
export async function readFirstFile(paths: string[]) {
  for (const path of paths) {
    const bytes = await download(contentUrl(path), CONTENT_FETCH_DEFAULTS).catch(() => null);
    if (!bytes) continue;
    const pieces = await runGeneratorSliced(decode(bytes));
    // The digest holds the thread, so it gets a turn of its own.
    await yieldToEventLoop();
    const contentHash = await hashBookBytes(bytes);
    return { path, pieces, contentHash };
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

/** Null where the page has no digests. */
function hashBookBytes(bytes: Uint8Array<ArrayBuffer>): Promise<string | null> {
  return contentHashOf(bytes).catch(() => null);
}
