import type { SheetItem, TextItem } from '@contract/studySheet';
import { type MouseEvent, useRef, useState } from 'react';
import { openSourceLink } from '@/shared/documents/writing/sourceLinks';
import { RichNoteEditor } from '@/shared/editor/RichNoteEditor';
import { RichText } from '@/shared/editor/RichText';
import { hasText } from '@/shared/editor/richTextEditing';
import { removeSheetItem, writeSheetText } from '@/store/study/sheetChanges';
import { getSheet } from '@/store/study/sheets';
import { sheetItemText } from '@/store/study/sheetText';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';
import styles from './SheetItemBody.module.css';
import { WebItemCard } from './WebItemCard';

const LONG_TEXT = 320;

interface Props {
  sheetId: string;
  item: SheetItem;
  isEdited?: boolean;
  /** Absent on the map, which only shows. */
  onEdit?(itemId: string | null): void;
  onRemove?(): void;
}

/** What an item says: the whole of it in the list, its beginning on the map. */
export function SheetItemBody({ sheetId, item, isEdited, onEdit, onRemove }: Props) {
  if (item.kind === 'web') return <WebItemCard sheetId={sheetId} item={item} compact={!onEdit} />;
  if (item.kind !== 'text') return <QuotedText item={item} compact={!onEdit} />;
  if (isEdited && onEdit)
    return (
      <CommentaryEditor
        sheetId={sheetId}
        item={item}
        onRemove={onRemove}
        onDone={() => onEdit(null)}
      />
    );
  return <Commentary item={item} onEdit={onEdit && (() => onEdit(item.id))} />;
}

function QuotedText({ item, compact }: { item: SheetItem; compact: boolean }) {
  const [isWhole, setIsWhole] = useState(false);
  const text = sheetItemText(item);
  const isLong = text.length > LONG_TEXT;
  // Many short lines would be cut too, with no way to read on.
  const isCut = compact || (isLong && !isWhole);
  const isSerif = item.kind === 'verse' || item.kind === 'para';
  const shown = item.kind === 'para' && item.quote ? `“${text}”` : text;
  const date = item.kind === 'note' && item.snapshotAt && new Date(item.snapshotAt);
  return (
    <div className={compact ? styles.compact : styles.body}>
      <p data-whole={!isCut || undefined} data-serif={isSerif || undefined}>
        {shown}
      </p>
      {!compact && isLong && (
        <button type="button" aria-expanded={isWhole} onClick={() => setIsWhole(!isWhole)}>
          {isWhole ? 'less' : 'more'}
        </button>
      )}
      {!compact && date && <small>as of {date.toLocaleDateString()}</small>}
    </div>
  );
}

function Commentary({ item, onEdit }: { item: TextItem; onEdit?: () => void }) {
  function click(event: MouseEvent): void {
    const leadsOut = (event.target as Element).closest('[role="link"], a:not([href="#"])');
    if (leadsOut) return;
    event.preventDefault();
    if (!openSourceLink(event.target)) onEdit?.();
  }

  const text = item.html ? (
    <RichText html={item.html} sanitize={sanitizeDocumentHtml} />
  ) : (
    <span className={styles.placeholder}>Write here…</span>
  );
  if (!onEdit) return <div className={styles.compact}>{text}</div>;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a button can hold no links.
    <div
      role="button"
      tabIndex={0}
      title="Click to edit"
      className={styles.commentary}
      onClick={click}
      onKeyDown={(event) => {
        if (event.key !== 'Enter' || event.target !== event.currentTarget) return;
        event.preventDefault();
        onEdit();
      }}
    >
      {text}
    </div>
  );
}

interface EditorProps {
  sheetId: string;
  item: TextItem & { id: string };
  onRemove?(): void;
  onDone(): void;
}

/** What is typed is stored however the editor goes, but for "Cancel". */
function CommentaryEditor({ sheetId, item, onRemove, onDone }: EditorProps) {
  const [before] = useState(item.html);
  const [seen] = useState(() => getSheet(sheetId));
  const stored = useRef(before);

  function store(html: string): void {
    if (!seen || html === stored.current) return;
    writeSheetText(seen, item.id, html, stored.current);
    stored.current = html;
  }

  function restore(): void {
    if (before) store(before);
    else removeSheetItem(sheetId, item.id);
  }

  const ending = (act: () => void) => () => {
    act();
    onDone();
  };

  return (
    <RichNoteEditor
      compact
      record={item.id}
      initialHtml={before}
      sanitize={sanitizeDocumentHtml}
      onAutoSave={(html) => hasContent(html) && store(html.trim())}
      onSave={(html) => ending(() => (hasContent(html) ? store(html.trim()) : restore()))()}
      onDelete={onRemove}
      onCancel={ending(restore)}
    />
  );
}

function hasContent(html: string): boolean {
  return hasText(html) || html.includes('<img');
}
