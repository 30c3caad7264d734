/*
 * Builds a writing block from one item of a study sheet and has the editor insert it, with the
 * item's label as its source and the sheet's title as its note.
 */
import type { SheetItem, StudySheet } from '@contract/studySheet';
import { escapeHtml } from '@core/text/escapeHtml';
import { safeBlock } from '@/shared/documents/writing/blockText';
import type { BlockKind } from '@/shared/documents/writing/choices';
import { newWritingBlock } from '@/shared/documents/writing/document';
import { sheetItemCitation, sheetItemLabel } from '@/store/study/sheetText';
import { findBlock } from './blocks';
import type { Editor } from './createEditor';

const KINDS: Partial<Record<SheetItem['kind'], BlockKind>> = { verse: 'evidence', para: 'quote' };

/** After the block being written in; a verse is evidence for it when that is a claim. */
export function insertSheetItem(editor: Editor, item: SheetItem, sheet?: StudySheet): undefined {
  // Read before the insert, which moves the focus to the new block.
  const { open, focusedBlock } = editor.session.state.get();
  // A text item holds HTML already; a citation is plain text, so its signs are escaped.
  const html = item.kind === 'text' ? item.html : escapeHtml(sheetItemCitation(item));
  const note = sheet ? `From the study sheet “${sheet.title}”.` : '';
  const kind = KINDS[item.kind] ?? 'paragraph';
  const block = newWritingBlock(kind, html, { sources: [sheetItemLabel(item)], note });
  const focused = findBlock(open.doc, focusedBlock);
  // A para after a claim becomes a quote, so it supports nothing.
  const supports = kind === 'evidence' && focused?.kind === 'claim' ? focused.id : null;
  editor.insert(safeBlock({ ...block, supports }));
}
