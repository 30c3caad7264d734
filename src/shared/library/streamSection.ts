/** Reads a book file only as far as one section, holding no more than that section. */
import { readTocEntryAttrs, SECTION_START } from '@core/books/parse/head';
import { type FoundSection, paragraphElementsOf } from '@core/books/parse/windowSection';
import { type Attributes, parseXmlAttributes } from '@core/books/parse/xmlText';
import type { FileSectionIndex } from '@core/books/types';
import { decodeNext } from '@core/text/decodeText';

export type FetchFn = (address: string) => Promise<Response>;

const LONGEST_HEAD = 3 * 1024 * 1024;
/** What is searched again with the next chunk, in case a tag was cut in two. */
const OVERLAP = 16;

/** With `allAttrs`, or with `allIfNoToc` when the head lists no contents, it reads to the end. */
export async function streamSection(
  address: string,
  target: { sectionIdx: FileSectionIndex } | { pn: number },
  fetchFn: FetchFn,
  options: { allIfNoToc?: boolean; allAttrs?: boolean } = {},
): Promise<FoundSection | null> {
  const response = await fetchFn(address);
  const reader = response.ok && response.body?.getReader();
  if (!reader) return null;
  const readUpTo = createScanner(reader);
  try {
    const head = await readUpTo(SECTION_START, LONGEST_HEAD);
    if (head === null) return null;
    const readsAll = options.allAttrs || (options.allIfNoToc && readTocEntryAttrs(head).length < 2);

    const allAttrs: Attributes[] = [];
    let found: FoundSection | undefined;
    let pn0 = 0;
    for (let idx = 0; (await readUpTo(SECTION_START)) !== null; idx++) {
      const element = await readUpTo(/<\/section>/);
      if (element === null) break;
      const startTag = element.slice(0, element.indexOf('>') + 1);
      const text = element.slice(startTag.length);
      const count = paragraphElementsOf(text).length;
      // A piece of a string keeps all of it alive; a clone does not.
      const attrs = () => structuredClone(parseXmlAttributes(startTag));
      const isTarget =
        'pn' in target ? target.pn >= pn0 && target.pn < pn0 + count : target.sectionIdx === idx;
      if (isTarget) found = { head, idx, attrs: attrs(), text, pn0, count };
      if (readsAll) allAttrs.push(attrs());
      else if (found) return found;
      pn0 += count;
    }
    return found ? { ...found, allAttrs, paraTotal: pn0 } : null;
  } finally {
    // Ignored: nothing more is read.
    reader.cancel().catch(() => {});
  }
}

/** Gives the text before a pattern's next match; null at the end, or past `limit` characters. */
function createScanner(reader: ReadableStreamDefaultReader<Uint8Array>) {
  const decoder = new TextDecoder();
  let unread = '';
  return async (pattern: RegExp, limit = Number.POSITIVE_INFINITY): Promise<string | null> => {
    const pieces: string[] = [];
    for (let length = 0; ; ) {
      const match = unread.search(pattern);
      const end = match >= 0 ? match : Math.max(0, unread.length - OVERLAP);
      pieces.push(unread.slice(0, end));
      unread = unread.slice(end);
      if (match >= 0) return pieces.join('');
      length += end;
      if (length + unread.length > limit) return null;
      const chunk = await reader.read();
      if (chunk.done) return null;
      unread += decodeNext(decoder, chunk.value);
    }
  };
}
