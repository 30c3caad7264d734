/*
 * Lays out an open note: toolbars on top, then the markdown editor and its preview, and the linked
 * mentions below on request. With enough width the two panes stand side by side with a splitter
 * between them; otherwise the preview becomes a drawer over the text. NoteView owns the ref to the
 * text area, which the editor fills and which the color buttons and the drawer also use. The
 * layout state lives here and is not stored with the note.
 */
import { type KeyboardEvent, type PointerEvent, useMemo, useRef, useState } from 'react';
import { onDemand } from '@/kit/onDemand';
import { usePaneWidth } from '@/kit/paneWidth';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { noteTitleFromPath } from '@/store/notes/noteNames';
import { titleInLink } from '@/store/noteText/findNote';
import { useSelected } from '@/utils/observable';
import { replaceText } from '@/utils/replaceText';
import type { OpenDialog } from '../dialogs/NotesDialogs';
import { useNotebook } from '../model/notebook';
import { mentionsOf } from '../model/noteIndex';
import type { LinkActions } from '../model/useLinkActions';
import { FormatToolbar } from './FormatToolbar';
import { LinkedMentions } from './LinkedMentions';
import { MarkdownEditor } from './MarkdownEditor';
import { NoteToolbar } from './NoteToolbar';
import styles from './NoteView.module.css';

/** In a pane narrower than this, two columns leave no room to write. */
const LEAST_WIDTH_FOR_TWO = 560;
/**
 * Change of the ratio per key press; any other key counts as 0 and leaves it as it is.
 */
const KEY_STEPS: Record<string, number> = { ArrowLeft: -0.05, ArrowRight: 0.05 };

/**
 * Made once, outside the component: a new component at each render would mount the preview afresh.
 */
const Preview = onDemand(() => import('../preview/Preview'));

interface Props {
  path: string;
  links: LinkActions;
  onOpen: OpenDialog;
}

export function NoteView({ path, links, onOpen }: Props) {
  const notes = useSelected(useNotebook().list.state, (it) => it.notes);
  const title = noteTitleFromPath(path);
  // Looking through the notes again is needed only when the title or the list changes. Until the
  // list is loaded there are no mentions.
  const mentions = useMemo(() => mentionsOf(title, notes ?? []), [title, notes]);
  const [showsMentions, setShowsMentions] = useState(false);
  // The editor's share of the row; the preview gets the rest, so 0.7 leaves it 0.3. A narrow pane
  // ignores it for the editor but keeps it for when there is room again.
  const [splitRatio, setSplitRatio] = useState(0.5);
  // Matters only in the narrow layout, as the wide one shows the preview in any case.
  const [isDrawerOpen, setIsDrawerOpen] = useState(false);
  const row = useRef<HTMLDivElement>(null);
  const area = useRef<HTMLTextAreaElement>(null);
  const width = usePaneWidth(row);
  // A width of 0 says nothing about the room there is, so it does not count as narrow.
  const isNarrow = usePhoneWidth() || (width > 0 && width < LEAST_WIDTH_FOR_TWO);
  /** A note that a link makes is to be written, and the drawer would lie over its text. */
  const ownLinks = useMemo(
    (): LinkActions => ({
      ...links,
      openNote(link, note) {
        // No note was found, yet the link has a title, so following it is about to make one. Links
        // to existing notes leave the drawer open.
        if (!note && titleInLink(link)) setIsDrawerOpen(false);
        return links.openNote(link, note);
      },
    }),
    [links],
  );

  /** The drawer lies over the text. */
  function closeDrawer(): void {
    // Without this check, Escape pressed in the preview of the wide layout would pull the focus
    // into the text area.
    if (!isDrawerOpen) return;
    setIsDrawerOpen(false);
    area.current?.focus();
  }

  return (
    <div className={styles.note}>
      <NoteToolbar
        path={path}
        mentionCount={mentions.length}
        showsMentions={showsMentions}
        onToggleMentions={() => setShowsMentions(!showsMentions)}
        onRename={() => onOpen({ name: 'rename', path })}
      />
      <FormatToolbar onColor={(color) => area.current && colorSelection(area.current, color)} />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the key comes from within. */}
      <div
        ref={row}
        className={styles.row}
        onFocus={({ target }) => area.current?.contains(target) && closeDrawer()}
        onKeyDown={({ key }) => key === 'Escape' && closeDrawer()}
      >
        <section className={styles.pane} style={{ flex: isNarrow ? 1 : splitRatio }}>
          <h2>Edit (markdown)</h2>
          <MarkdownEditor area={area} />
        </section>
        {!isNarrow && <Splitter ratio={splitRatio} onChange={setSplitRatio} />}
        <section
          className={isNarrow ? styles.drawer : styles.pane}
          style={{ flex: 1 - splitRatio }}
          data-open={isDrawerOpen}
        >
          {isNarrow && (
            <button
              type="button"
              className={styles.drawerTab}
              aria-expanded={isDrawerOpen}
              onClick={() => setIsDrawerOpen(!isDrawerOpen)}
            >
              PREVIEW
            </button>
          )}
          {(!isNarrow || isDrawerOpen) && (
            <>
              <h2>Preview</h2>
              <Preview key={path} path={path} links={ownLinks} />
            </>
          )}
        </section>
      </div>
      {showsMentions && <LinkedMentions title={title} mentions={mentions} />}
    </div>
  );
}

/**
 * Must be a direct child of the row, since a drag is measured against its parent element.
 */
function Splitter({ ratio, onChange }: { ratio: number; onChange(ratio: number): void }) {
  // Neither pane can get less than a fifth of the row, whether by pointer or by key.
  const change = (wanted: number) => onChange(Math.min(0.8, Math.max(0.2, wanted)));

  function onPointerMove({ currentTarget, pointerId, clientX }: PointerEvent): void {
    const row = currentTarget.parentElement?.getBoundingClientRect();
    // The pointer is captured on press, so moves without a press do nothing, and a drag goes on
    // when the pointer leaves the thin line. In a row that starts at 100 and is 800 wide, a
    // pointer at 500 gives 0.5, and one at 900 gives 1, which is held to 0.8.
    if (row && currentTarget.hasPointerCapture(pointerId)) change((clientX - row.left) / row.width);
  }

  return (
    <hr
      className={styles.splitter}
      tabIndex={0}
      aria-label="Width of the editor"
      aria-orientation="vertical"
      aria-valuenow={Math.round(ratio * 100)}
      onPointerDown={({ currentTarget, pointerId }) => currentTarget.setPointerCapture(pointerId)}
      onPointerMove={onPointerMove}
      onKeyDown={({ key }: KeyboardEvent) => change(ratio + (KEY_STEPS[key] ?? 0))}
    />
  );
}

/**
 * A text area keeps its selection when a click on a color button takes the focus, so the range can
 * still be read here.
 */
function colorSelection(area: HTMLTextAreaElement, color: string): void {
  const selected = area.value.slice(area.selectionStart, area.selectionEnd);
  // With nothing selected there is nothing to wrap, and an empty span would only clutter the note.
  // The color goes into the markdown text itself, so it is part of the note and not of its format.
  if (selected) replaceText(area, `<span style="color: ${color}">${selected}</span>`);
}
