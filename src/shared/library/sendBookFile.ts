/** The worker's half of `readFirstFile`: the page gets a book's text only, ready to be parsed. */
import { contentHashOf } from '@/store/contentHash';
import { type Bytes, downloadChunks } from '@/store/download';

/** All pieces of the text come first, then which file it is, then the version. */
export type BookFileMessage =
  | { piece: string }
  /** Its place among the addresses; -1 when none could be had. */
  | { index: number }
  | { contentHash: string | null };

const DECODE_STEP_BYTES = 1 << 18;
const SECTION_END = '</section>';

export async function sendFirstFile(
  addresses: string[],
  send: (message: BookFileMessage) => void,
): Promise<void> {
  for (const [index, address] of addresses.entries()) {
    // Ignored: the next file is tried.
    const chunks = await downloadChunks(address).catch(() => null);
    if (!chunks) continue;
    for (const piece of decode(chunks)) send({ piece });
    send({ index });
    // Ignored: only the version stays unknown.
    send({ contentHash: await contentHashOf(...chunks).catch(() => null) });
    return;
  }
  send({ index: -1 });
  send({ contentHash: null });
}

/** In pieces that end with a section: to take 30 MB in one message would hold up the page. */
function* decode(chunks: Bytes[]): Generator<string> {
  const decoder = new TextDecoder();
  let open = '';
  for (const bytes of chunks) {
    for (let start = 0; start < bytes.length; start += DECODE_STEP_BYTES) {
      const step = bytes.subarray(start, start + DECODE_STEP_BYTES);
      const text = decoder.decode(step, { stream: true });
      const lastEnd = text.lastIndexOf(SECTION_END);
      const cut = lastEnd < 0 ? 0 : lastEnd + SECTION_END.length;
      if (cut > 0) yield open + text.slice(0, cut);
      open = cut > 0 ? text.slice(cut) : open + text;
    }
  }
  open += decoder.decode();
  if (open) yield open;
}
