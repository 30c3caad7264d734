/*
 * Edits one commentary text of a study sheet, storing it along the way, and can go back to the
 * text that it began with. Auto-saving, saving and cancelling write through one function, which
 * remembers what this editor last wrote. Saving and cancelling both end in onDone.
 */
import type { StudySheet, TextItem } from '@contract/studySheet';
import { useRef, useState } from 'react';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { withUndo } from '@/kit/withUndo';
import { RichNoteEditor } from '@/shared/editor/RichNoteEditor';
import { hasText } from '@/shared/editor/richTextEditing';
import { useSheets } from '@/shared/sheets/useSheets';
import { removeSheetItem, writeSheetText } from '@/store/study/sheetChanges';
import { getSheet } from '@/store/study/sheets';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';

interface Props {
  /** As it was last seen with the item. */
  sheet: StudySheet;
  item: TextItem & { id: string };
  onRemove(): void;
  onDone(): void;
}

/** What is typed is stored however the editor goes, but for "Cancel". */
export function CommentaryEditor({ sheet, item, onRemove, onDone }: Props) {
  // Taken on mount only, so the editor's own auto-saves don't move the text that "Cancel" returns
  // to.
  const [before] = useState(item.html);
  const known = useRef(before);
  const isThere = useSheets(() => getSheet(sheet.id)?.items.some(({ id }) => id === item.id));

  function store(html: string): void {
    // Unchanged text is skipped only while the item exists; once it is gone, even the same text is
    // written again.
    if (isThere && html === known.current) return;
    writeSheetText(sheet, item.id, html, known.current);
    known.current = html;
  }

  function save(html: string): void {
    // Saving an emptied editor counts as going back, not as storing an empty text.
    if (hasContent(html)) store(html.trim());
    else restore();
    onDone();
  }

  /** Another device may have written in it meanwhile. */
  function restore(): void {
    // A new item begins with "": if "abc" was auto-saved, this writes "" again, and the check
    // below then removes the empty item.
    if (before !== known.current) store(before);
    const stored = getSheet(sheet.id)?.items.find(({ id }) => id === item.id);
    if (stored?.kind === 'text' && !stored.html) removeSheetItem(sheet.id, item.id);
  }

  function cancel(): void {
    // With nothing written there is nothing to undo, but an item that is still empty has to go.
    if (before === known.current) restore();
    else withUndo('What you wrote was discarded', restore);
    onDone();
  }

  return (
    <>
      {!isThere && <DeletedNotice if="write on" />}
      <RichNoteEditor
        name={`Commentary, ${sheet.title}`}
        compact
        record={item.id}
        initialHtml={before}
        sanitize={sanitizeDocumentHtml}
        onAutoSave={(html) => hasContent(html) && store(html.trim())}
        onSave={save}
        onDelete={onRemove}
        onCancel={cancel}
      />
    </>
  );
}

function hasContent(html: string): boolean {
  // A picture without words counts as content, too.
  return hasText(html) || html.includes('<img');
}
