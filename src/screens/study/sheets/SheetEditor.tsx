/*
 * Shows one study sheet for editing, as a list or as a map, and turns what the user does into
 * calls on the sheet store. Changes are written to the store, and `useSheets` brings the result
 * back into the render. The editor itself holds the chosen view and the id of the commentary being
 * written, which the list view reads and sets. Pasting a web address adds a web item, unless the
 * user is typing. The title is a component of its own, whose draft is stored on Enter or on
 * leaving the field.
 */
import type { SheetItem, StudySheet } from '@contract/studySheet';
import { plural } from '@core/text/plural';
import BackIcon from '@mui/icons-material/ArrowBack';
import { Button, IconButton, ToggleButton, ToggleButtonGroup } from '@mui/material';
import { type ClipboardEvent, type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { ScreenHead } from '@/kit/ScreenHead';
import { HowToLink } from '@/kit/tours/HowToGuide';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { scrollToStart } from '@/kit/userScroll';
import { withUndo } from '@/kit/withUndo';
import { checkPeopleAvailable } from '@/shared/library/people/peopleIndex';
import { useSheets } from '@/shared/sheets/useSheets';
import { addSheetItem, removeSheetItem, withSheetItem } from '@/store/study/sheetChanges';
import { webSheetItem } from '@/store/study/sheetItems';
import { getSheet, renameSheet } from '@/store/study/sheets';
import { sheetToText } from '@/store/study/sheetText';
import { copyToClipboard } from '@/utils/clipboard';
import { isTyping } from '@/utils/isTyping';
import { pastedUrl } from './pastedUrl';
import styles from './SheetEditor.module.css';
import { SheetListView } from './SheetListView';
import { SheetMapView } from './SheetMapView';

interface Props {
  sheetId: string;
  /** Back to the list of sheets. */
  onClose(): void;
  onOpenItem(item: SheetItem): void;
  onOpenGuide(): void;
}

export function SheetEditor({ sheetId, onClose, onOpenItem, onOpenGuide }: Props) {
  // Empty once the sheet is deleted; from then on `seen` stands in for it.
  const stored = useSheets(() => getSheet(sheetId));
  const [view, setView] = useState<'list' | 'map'>('list');
  // Null while no commentary is open. While it is set, the item with this id stays on screen even
  // if the stored sheet has lost it.
  const [editedId, setEditedId] = useState<string | null>(null);
  const [seen, setSeen] = useState(stored);
  // What is deleted elsewhere while it is open stays: the sheet, or the commentary that is being written.
  const shown =
    stored && seen && editedId ? withSheetItem(stored, seen, editedId) : (stored ?? seen);
  // Setting state during render makes React render again at once, and it ends there because `seen`
  // then equals `stored`. `seen` moves on only when the stored sheet itself is shown. When
  // `withSheetItem` gives another object, `seen` stays at the older sheet, from which the edited
  // item is still to be had.
  if (stored && stored !== seen && stored === shown) setSeen(stored);
  const [status, showStatus] = useBriefStatus();
  const editor = useRef<HTMLDivElement>(null);

  // `void` makes the effect return nothing, since React would take a returned value for a cleanup
  // function.
  useEffect(() => void checkPeopleAvailable(), []);

  // Reached when there is neither a stored sheet nor one seen before, as when the id is already
  // gone on opening. A sheet deleted while open is still drawn, with a notice. Hooks must stay
  // above this return, so that React meets them in the same order on each render.
  if (!shown) {
    return (
      <div className={styles.gone} data-testid="sheet-editor">
        <p>This sheet is no longer here.</p>
        <Button variant="outlined" onClick={onClose}>
          All sheets
        </Button>
      </div>
    );
  }
  // The functions below are hoisted, so TypeScript does not apply the check above to `shown`
  // inside them. This constant carries the type without the empty case.
  const sheet = shown;

  async function copy(): Promise<void> {
    showStatus((await copyToClipboard(sheetToText(sheet))) ? 'Copied' : 'Copy failed');
  }

  // React passes events up through its own component tree, so a paste in a dialog opened from here
  // arrives too, though its fields lie outside this element in the page.
  function paste(event: ClipboardEvent<HTMLElement>): void {
    const url = pastedUrl(event.clipboardData.getData('text/plain'));
    const { target, currentTarget } = event;
    // A dialog's own fields are drawn elsewhere in the page.
    const isHere = target instanceof HTMLElement && currentTarget.contains(target);
    if (!url || !isHere || isTyping(event)) return;
    // Comes after the checks, so that a paste which is not a web address, or is made in a text
    // field, keeps its normal effect.
    event.preventDefault();
    const { duplicate } = addSheetItem(sheet, webSheetItem({ url }));
    showStatus(duplicate ? 'Already on this sheet' : 'Web page added');
  }

  // An exclusive toggle group reports null when the chosen button is pressed again; the view then
  // stays as it is.
  function show(chosen: typeof view | null): void {
    if (!chosen) return;
    setView(chosen);
    // What one writes in would take the focus as the list comes back.
    setEditedId(null);
    // The map is looked at from its top, wherever the list was read.
    if (chosen === 'map') scrollToStart(editor.current);
  }

  // Adds an empty text item first and then opens it by its new id. Without `afterItemId` it goes
  // to the end. The buttons call this through an arrow function, else the click event would be
  // taken for the id.
  function writeCommentary(afterItemId?: string): void {
    const { item } = addSheetItem(sheet, { kind: 'text', html: '' }, afterItemId);
    if (item) setEditedId(item.id);
  }

  // The order matters: `flushSync` closes the commentary editor before the item is removed.
  // Without it React would put off the closing until after `removeSheetItem` had run.
  function remove(itemId: string): void {
    // Stores what is still being typed in it.
    flushSync(() => setEditedId(null));
    withUndo('Removed from the sheet', () => removeSheetItem(sheet, itemId));
  }

  return (
    <div
      ref={editor}
      className={styles.editor}
      data-testid="sheet-editor"
      tabIndex={-1}
      onPaste={paste}
    >
      <ScreenHead
        back={
          <IconButton aria-label="All sheets" onClick={onClose}>
            <BackIcon />
          </IconButton>
        }
        title={<SheetTitle sheet={sheet} />}
      >
        <ToggleButtonGroup
          exclusive
          size="small"
          aria-label="View"
          value={view}
          onChange={(_, chosen) => show(chosen)}
        >
          <ToggleButton value="list">List</ToggleButton>
          <ToggleButton value="map" data-tour="sheet-view-map">
            Map
          </ToggleButton>
        </ToggleButtonGroup>
        <span className={styles.guide}>
          <HowToLink onClick={onOpenGuide} />
        </span>
      </ScreenHead>
      <div className={styles.bar} data-view={view}>
        <span>
          {plural(sheet.items.length, 'item')} · {plural(sheet.edges.length, 'link')}
        </span>
        <span role="status">{status}</span>
        <Button size="small" disabled={sheet.items.length === 0} onClick={copy}>
          Copy
        </Button>
        {view === 'list' && sheet.items.length > 0 && (
          <Button size="small" onClick={() => writeCommentary()}>
            Commentary
          </Button>
        )}
      </div>
      {!stored && !editedId && (
        <div className={styles.bar} data-view={view}>
          <DeletedNotice if="write on" />
        </div>
      )}
      {view === 'list' ? (
        <SheetListView
          sheet={sheet}
          editedId={editedId}
          onEdit={setEditedId}
          onWrite={writeCommentary}
          onRemove={remove}
          onOpenItem={onOpenItem}
        />
      ) : (
        <SheetMapView sheet={sheet} onOpenItem={onOpenItem} />
      )}
    </div>
  );
}

function SheetTitle({ sheet }: { sheet: StudySheet }) {
  // Null while the title is only shown. `known` is the title as it was when renaming began; typing
  // changes `title` and leaves `known` alone, so `renameSheet` gets both.
  const [draft, setDraft] = useState<{ title: string; known: string } | null>(null);
  const button = useRef<HTMLButtonElement>(null);

  if (!draft) {
    return (
      <button
        ref={button}
        type="button"
        className={styles.title}
        title="Click to rename"
        onClick={() => setDraft({ title: sheet.title, known: sheet.title })}
      >
        {sheet.title}
      </button>
    );
  }

  const { title, known } = draft;

  // Runs on Enter and when the field loses the focus. Escape goes past it and drops the draft.
  function store(): void {
    renameSheet(sheet, title, known);
    setDraft(null);
  }

  /** The keyboard goes on from the title. */
  function pressKey(event: KeyboardEvent): void {
    if (event.key !== 'Enter' && event.key !== 'Escape') return;
    // Else the same press would click the title.
    event.preventDefault();
    // The title button does not exist while the field is shown. `flushSync` draws it at once, so
    // that the ref is set when the next line moves the focus there.
    flushSync(() => (event.key === 'Enter' ? store() : setDraft(null)));
    button.current?.focus();
  }

  return (
    <input
      // biome-ignore lint/a11y/noAutofocus: the user has just asked to write here.
      autoFocus
      className={styles.rename}
      aria-label="Sheet title"
      value={title}
      onChange={(event) => setDraft({ title: event.target.value, known })}
      onBlur={store}
      onKeyDown={pressKey}
    />
  );
}
