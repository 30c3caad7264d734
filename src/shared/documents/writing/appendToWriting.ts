import { tryTo } from '@/utils/errorReports';
import { NEW_DOCUMENT, type WritingBlock } from './document';
import { isLiveTextDamaged, openLastWriting, openNewWriting } from './openDocument';
import { saveWritingDocChecked } from './saveDocument';

/**
 * Adds a block at the end of the document that is open in Start Writing, or begins one; an open
 * Start Writing takes the block in. False when it could not be stored.
 */
export function appendToWriting(block: WritingBlock): boolean {
  const last = openLastWriting();
  if (!last && isLiveTextDamaged()) return false;
  const open = last ?? openNewWriting({ ...NEW_DOCUMENT, blocks: [] });
  const doc = { ...open.doc, blocks: [...open.doc.blocks, block] };
  return tryTo('add to the document', () => saveWritingDocChecked({ ...open, doc })) !== undefined;
}
