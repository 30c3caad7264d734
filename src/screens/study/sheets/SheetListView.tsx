/*
 * Draws a sheet as an ordered list of cards, each with a header of tools, the item's content and
 * its links. Cards are moved by dragging or with the arrow buttons, and both ways end in
 * `moveSheetItem`, which takes the item's id and its new index. Links are made in a dialog and
 * taken away at the card they start from. Which commentary is being edited is decided by the
 * parent, through `editedId` and `onEdit`; only the item being linked is kept here.
 */
import type { SheetItem, SheetLink, StudySheet } from '@contract/studySheet';
import DownIcon from '@mui/icons-material/ArrowDownward';
import UpIcon from '@mui/icons-material/ArrowUpward';
import CloseIcon from '@mui/icons-material/Close';
import HandleIcon from '@mui/icons-material/DragIndicator';
import LinkIcon from '@mui/icons-material/Link';
import { Button } from '@mui/material';
import { type MouseEvent, useState } from 'react';
import { flushSync } from 'react-dom';
import { useReordering } from '@/kit/useReordering';
import { withUndo } from '@/kit/withUndo';
import { clearSheetItemCheck, moveSheetItem, removeSheetLink } from '@/store/study/sheetChanges';
import { sheetItemTarget } from '@/store/study/sheetItems';
import { sheetItemLabel } from '@/store/study/sheetText';
import { CommentaryEditor } from './CommentaryEditor';
import { kindColor, kindStyle } from './itemKinds';
import { LinkItemsDialog } from './LinkItemsDialog';
import { SheetItemBody } from './SheetItemBody';
import styles from './SheetListView.module.css';

interface Props {
  sheet: StudySheet;
  /** The commentary that is being written. */
  editedId: string | null;
  /**
   * Null ends the editing.
   */
  onEdit(itemId: string | null): void;
  /** Adds a commentary, after an item or at the end. */
  onWrite(afterItemId?: string): void;
  onRemove(itemId: string): void;
  onOpenItem(item: SheetItem): void;
}

export function SheetListView(props: Props) {
  const { sheet, editedId, onEdit, onWrite, onRemove, onOpenItem } = props;
  const { items } = sheet;
  // Only the id is kept, and the item is looked up again on each render. The dialog thus gets the
  // current item, and disappears if that item leaves the sheet.
  const [linkedId, setLinkedId] = useState<string | null>(null);
  const linked = items.find(({ id }) => id === linkedId);
  // Reordering works with positions but the store with ids, so the position a card came from is
  // turned into its id here. An index without an item changes nothing.
  const movable = useReordering(items.length, (from, to) => {
    const item = items[from];
    if (item) moveSheetItem(sheet, item.id, to);
  });

  // Comes after the hooks, which React needs in the same order whether or not there are items.
  if (items.length === 0) {
    return (
      <div className="qm-notice">
        <p>
          <b>This sheet is empty.</b> Use “Add to sheet” on a verse, a library paragraph, a person,
          a note or a Start Writing block, or start with your own words.
        </p>
        <Button variant="outlined" onClick={() => onWrite()}>
          Write commentary
        </Button>
      </div>
    );
  }

  return (
    <>
      <ol className={styles.list}>
        {items.map((item, index) => {
          // The card being written in gets no reordering props, so it cannot be dragged by them.
          // The editor itself is drawn only if the item is also a text.
          const isEdited = item.id === editedId;
          return (
            <li
              key={item.id}
              className={`qm-row ${styles.card}`}
              style={kindColor(item)}
              data-testid={`sheet-item-${index + 1}`}
              {...(isEdited ? {} : movable(index))}
            >
              <CardHeader
                sheet={sheet}
                index={index}
                onLink={() => setLinkedId(item.id)}
                onRemove={() => onRemove(item.id)}
                onOpen={onOpenItem}
              />
              {item.kind === 'para' && item.mig?.check && (
                <button
                  type="button"
                  className={styles.check}
                  title="The book's text changed. Check the paragraph, then click to clear."
                  onClick={() => clearSheetItemCheck(sheet, item.id)}
                >
                  moved — check placement ✓
                </button>
              )}
              {isEdited && item.kind === 'text' ? (
                <CommentaryEditor
                  sheet={sheet}
                  item={item}
                  onRemove={() => onRemove(item.id)}
                  onDone={() => onEdit(null)}
                />
              ) : (
                <SheetItemBody sheetId={sheet.id} item={item} onEdit={onEdit} />
              )}
              <LinkChips sheet={sheet} item={item} />
              <button
                type="button"
                className={`qm-row-words ${styles.write}`}
                onClick={() => onWrite(item.id)}
              >
                + commentary
              </button>
            </li>
          );
        })}
      </ol>
      {linked && <LinkItemsDialog sheet={sheet} from={linked} onClose={() => setLinkedId(null)} />}
    </>
  );
}

interface HeaderProps {
  sheet: StudySheet;
  /**
   * Counted from zero and always within the items, on which the cast in `CardHeader` relies; the
   * header prints it plus one.
   */
  index: number;
  onLink(): void;
  onRemove(): void;
  onOpen(item: SheetItem): void;
}

function CardHeader({ sheet, index, onLink, onRemove, onOpen }: HeaderProps) {
  const item = sheet.items[index] as SheetItem;
  const label = sheetItemLabel(item);

  // `flushSync` brings the page up to date before the button is looked at again. The cards are
  // keyed by item id, so this is still the button of the moved item, now in its new place and
  // perhaps disabled.
  function move(event: MouseEvent<HTMLButtonElement>, toIndex: number): void {
    const button = event.currentTarget;
    flushSync(() => moveSheetItem(sheet, item.id, toIndex));
    // At the end of the list the keyboard would lose its place.
    if (button.disabled) {
      // Of the two buttons marked `data-move`, the other one takes the focus. With three items,
      // moving the second one up gives it index 0, which disables “Move up”, so the focus goes to
      // “Move down”.
      const buttons = button.parentElement?.querySelectorAll<HTMLElement>('[data-move]') ?? [];
      for (const other of buttons) if (other !== button) other.focus();
    }
    // Lets the view follow the card, so the same button can be pressed again; `nearest` does not
    // scroll if it is already in sight.
    button.scrollIntoView({ block: 'nearest' });
  }

  return (
    <header className={styles.header}>
      <HandleIcon className={styles.handle} fontSize="small" />
      <span>{index + 1}.</span>
      <small className={styles.kind}>{kindStyle(item).label}</small>
      {sheetItemTarget(item) ? (
        <button type="button" className={styles.label} title={label} onClick={() => onOpen(item)}>
          {label}
        </button>
      ) : (
        <span className={styles.label}>{label}</span>
      )}
      <span className="qm-row-tools">
        <button
          type="button"
          data-move=""
          aria-label="Move up"
          title="Move up"
          disabled={index === 0}
          onClick={(event) => move(event, index - 1)}
        >
          <UpIcon fontSize="small" />
        </button>
        <button
          type="button"
          data-move=""
          aria-label="Move down"
          title="Move down"
          disabled={index === sheet.items.length - 1}
          onClick={(event) => move(event, index + 1)}
        >
          <DownIcon fontSize="small" />
        </button>
        <button
          type="button"
          aria-label="Link"
          title="Link to another item"
          data-tour={`sheet-link-${item.kind}`}
          disabled={sheet.items.length < 2}
          onClick={onLink}
        >
          <LinkIcon fontSize="small" />
        </button>
        <button type="button" aria-label="Remove" title="Remove from sheet" onClick={onRemove}>
          <CloseIcon fontSize="small" />
        </button>
      </span>
    </header>
  );
}

function LinkChips({ sheet, item }: { sheet: StudySheet; item: SheetItem }) {
  const { items, edges } = sheet;
  // Finds the links that have this item at their `own` end, and describes the item at the `other`
  // end by its number and label.
  const linksBy = (own: 'from' | 'to', other: 'from' | 'to') =>
    edges.flatMap((link) => {
      // -1 stands both for a link of other items and for an end that is not on the sheet.
      // `items[-1]` is undefined, so either way the link is left out. An item found at index 2
      // gets the number 3, as in its header.
      const index = link[own] === item.id ? items.findIndex(({ id }) => id === link[other]) : -1;
      const linkedItem = items[index];
      return linkedItem ? [{ link, number: index + 1, label: sheetItemLabel(linkedItem) }] : [];
    });
  const outgoing = linksBy('from', 'to');
  const incoming = linksBy('to', 'from');
  // Counts only links whose other end was found, so a card with none of these gets no empty row.
  if (outgoing.length + incoming.length === 0) return null;

  // Also used in the remove button's label, so that it names the same link as the chip. Incoming
  // chips have no such button.
  const nameOf = ({ type }: SheetLink, number: number) => `→ ${type} ${number}`;
  return (
    <div className={styles.links}>
      {outgoing.map(({ link, number, label }) => (
        <span key={link.id} title={label}>
          {nameOf(link, number)}
          <button
            type="button"
            aria-label={`Remove the link ${nameOf(link, number)}`}
            onClick={() => withUndo('Link removed', () => removeSheetLink(sheet, link.id))}
          >
            ×
          </button>
        </span>
      ))}
      {incoming.map(({ link, number, label }) => (
        <span key={link.id} title={label} className={styles.incoming}>
          ← {number} {link.type}
        </span>
      ))}
    </div>
  );
}
