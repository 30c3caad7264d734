import { isPlainObject } from '@core/isPlainObject';
import { kvStore } from '@/store/kvStore';
import { parseJSON } from '@/utils/parseJSON';
import { NEW_DOCUMENT, type WritingBlock } from './document';

const OPEN_DOCUMENT = 'qm_writing_doc';

/**
 * Adds a block at the end of the document that is open in Start Writing, or begins one; an open
 * Start Writing takes the block in. False when the block is not in the store afterwards.
 */
export function appendToWriting(block: WritingBlock): boolean {
  kvStore.updateItems(() => {
    const document = readDocument();
    const next = document && { ...document, blocks: [...document.blocks, block] };
    return next ? [[OPEN_DOCUMENT, JSON.stringify(next)]] : [];
  });
  return readDocument()?.blocks.some((it) => isPlainObject(it) && it.id === block.id) ?? false;
}

/** Null for a text that is no document: it may be all that is left of the user's work. */
function readDocument(): { blocks: unknown[] } | null {
  const text = kvStore.getItem(OPEN_DOCUMENT);
  const document = text ? parseJSON(text) : NEW_DOCUMENT;
  if (!isPlainObject(document)) return null;
  const { blocks = [] } = document;
  return Array.isArray(blocks) ? { ...document, blocks } : null;
}
