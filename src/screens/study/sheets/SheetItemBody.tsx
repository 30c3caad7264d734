/*
 * Draws the content of one sheet item by its kind: web pages as a card, commentaries as rich text,
 * and the other kinds as quoted text. Whether `onEdit` is given decides the form: with it the item
 * is drawn in full and a commentary can be clicked to edit, without it the compact form is used.
 */
import { marks } from '@contract/marks';
import type { SheetItem, TextItem } from '@contract/studySheet';
import { refSchemeForSource } from '@core/bible/references/lexicons/schemes';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { type MouseEvent, useState } from 'react';
import { openSourceLink } from '@/shared/documents/writing/sourceLinks';
import { RichText } from '@/shared/editor/RichText';
import { sheetItemText } from '@/store/study/sheetText';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';
import styles from './SheetItemBody.module.css';
import { WebItemCard } from './WebItemCard';

/**
 * In characters, counted before quotation marks are added. A text of 320 is shown whole in the
 * list; one of 321 is cut and gets a “more” button.
 */
const LONG_TEXT = 320;

interface Props {
  sheetId: string;
  item: SheetItem;
  /** Absent on the map, which only shows. */
  onEdit?(itemId: string): void;
}

/** What an item says: the whole of it in the list, its beginning on the map. */
export function SheetItemBody({ sheetId, item, onEdit }: Props) {
  if (item.kind === 'web') return <WebItemCard sheetId={sheetId} item={item} compact={!onEdit} />;
  if (item.kind !== 'text') return <QuotedText item={item} compact={!onEdit} />;
  // The wrapper is made only if there is an `onEdit`, since `Commentary` takes a missing handler
  // as the sign to draw the compact form.
  return <Commentary item={item} onEdit={onEdit && (() => onEdit(item.id))} />;
}

function QuotedText({ item, compact }: { item: SheetItem; compact: boolean }) {
  const [isWhole, setIsWhole] = useState(false);
  const text = sheetItemText(item);
  const isLong = text.length > LONG_TEXT;
  // Many short lines would be cut too, with no way to read on.
  const isCut = compact || (isLong && !isWhole);
  const isSerif = item.kind === 'verse' || item.kind === 'para';
  const shown = item.kind === 'para' && item.quote ? inQuotationMarks(text) : text;
  // Only a note with a snapshot time gets a date, and the list alone prints it.
  const date = item.kind === 'note' && item.snapshotAt && new Date(item.snapshotAt);
  return (
    <div className={compact ? styles.compact : styles.body}>
      <p
        data-whole={!isCut || undefined}
        data-serif={isSerif || undefined}
        {...{ [marks.printedWords]: refSchemeOf(item) }}
      >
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

/** How the words cite the Bible, where that isn't as everybody does. */
function refSchemeOf(item: SheetItem): string | undefined {
  if (item.kind === 'note') return item.refScheme;
  // `|| undefined` turns the `false` of the other kinds into undefined, so that React leaves the
  // attribute out.
  return (item.kind === 'para' && refSchemeForSource(item.slug)) || undefined;
}

function Commentary({ item, onEdit }: { item: TextItem; onEdit?: () => void }) {
  // Sorts a click three ways. Real links keep their own effect. Otherwise the default is stopped,
  // so that `href="#"` does not jump to the top, and `openSourceLink` may take the click. What it
  // does not take, such as a click on plain words, opens the editor.
  function click(event: MouseEvent): void {
    const leadsOut = (event.target as Element).closest('[role="link"], a:not([href="#"])');
    if (leadsOut) return;
    event.preventDefault();
    if (!openSourceLink(event.target)) onEdit?.();
  }

  const text = item.html ? (
    <RichText html={item.html} sanitize={sanitizeDocumentHtml} />
  ) : (
    <span className={`qm-placeholder ${styles.placeholder}`}>Write here…</span>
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
        // Enter on a link inside the text bubbles up to here as well; comparing the targets leaves
        // that key to the link.
        if (event.key !== 'Enter' || event.target !== event.currentTarget) return;
        event.preventDefault();
        onEdit();
      }}
    >
      {text}
    </div>
  );
}
