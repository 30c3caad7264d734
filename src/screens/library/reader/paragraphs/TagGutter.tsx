/*
 * Draws the controls beside a paragraph: its hashtags, a button or field for a new one, and the
 * button that adds it to a study sheet. Whether the field is open is decided by the section,
 * through setTagField, so the gutter itself keeps no state. The selected sentence is read when the
 * field opens and travels with it until the tag is committed. Removing a tag goes through
 * withUndo.
 */
import type { LibraryTag } from '@contract/library';
import { needsPlacementCheck } from '@core/books/anchors';
import { type KeyboardEvent, type SyntheticEvent, useEffect, useRef } from 'react';
import { withUndo } from '@/kit/withUndo';
import { libraryTags } from '@/shared/library/libraryTags';
import { addParagraphToSheet, commitParagraphTag, selectedText } from './annotations';
import styles from './gutters.module.css';
import { type ParagraphMarks, useSection } from './sectionContext';

const MOVED_HINT =
  "This book's text changed in an update and this tag was moved to the closest matching paragraph. Click to mark it as checked.";

/** A press on a button would otherwise drop the sentence that it is about. */
const keepSelection = (event: SyntheticEvent) => event.preventDefault();

export function TagGutter({ paraIdx, tags, tagField }: { paraIdx: number } & ParagraphMarks) {
  const { open, setTagField } = useSection();
  const opener = useRef<HTMLButtonElement>(null);
  // Tests for presence, not length: an empty list would count as in use, so a paragraph without
  // tags should have none at all.
  const isInUse = Boolean(tags || tagField);

  // After Enter or Escape the focus goes back to the button, which is drawn again only once the
  // field is gone, hence the wait for a frame. After a blur it stays where the user has put it.
  function close(byKey: boolean) {
    setTagField(null);
    if (byKey) requestAnimationFrame(() => opener.current?.focus());
  }

  return (
    <span
      id={`qm-libtag-${open.sectionIdx}-${paraIdx}`}
      className={isInUse ? styles.tags : styles.noTags}
    >
      <span className={styles.controls}>
        {tags?.map((tag) => (
          <TagChip key={tag.id} tag={tag} />
        ))}
        {tagField ? (
          <TagField
            onCommit={(tag) => commitParagraphTag(open, paraIdx, tag, tagField.selected)}
            onClose={close}
          />
        ) : (
          <button
            ref={opener}
            type="button"
            className={styles.addTag}
            onMouseDown={keepSelection}
            onClick={() => setTagField({ paraIdx, selected: selectedText() })}
          >
            {isInUse ? '+ #' : '+ #tag'}
          </button>
        )}
        <SheetAddControl paraIdx={paraIdx} />
      </span>
    </span>
  );
}

/**
 * A moved tag has to be confirmed first: the click that would open its outline marks the move as
 * checked instead.
 */
function TagChip({ tag: { id, tag, mig } }: { tag: LibraryTag }) {
  const { open, onOpenTag } = useSection();
  const isMoved = needsPlacementCheck(mig);
  return (
    <span className={styles.chip} data-moved={isMoved || undefined}>
      <button
        type="button"
        title={isMoved ? MOVED_HINT : undefined}
        onClick={() =>
          isMoved ? libraryTags.acknowledgeTagMove(open.book.key, id) : onOpenTag(tag)
        }
      >
        #{tag}
        {isMoved && ' · moved — check placement'}
      </button>
      <button
        type="button"
        aria-label={`Remove #${tag}`}
        onClick={() => withUndo(`#${tag} removed`, () => libraryTags.removeTag(open.book.key, id))}
      >
        ×
      </button>
    </span>
  );
}

/**
 * The input keeps its own text, which is read through the ref when it closes. Enter and leaving
 * the field commit the text; Escape drops it.
 */
function TagField(props: { onCommit(tag: string): void; onClose(byKey: boolean): void }) {
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => field.current?.focus(), []);

  function finish(byKey: boolean, isKept = true) {
    // The ref is null once the input has been removed, so a late call does nothing.
    if (!field.current) return;
    if (isKept) props.onCommit(field.current.value);
    // The field may yet lose the focus as it goes.
    field.current.value = '';
    props.onClose(byKey);
  }

  function onKeyDown(event: KeyboardEvent) {
    // While an input method is composing, Enter picks a candidate and must not commit the tag.
    if (event.nativeEvent.isComposing || !['Enter', 'Escape'].includes(event.key)) return;
    event.preventDefault();
    // Keeps the key from handlers further up, which also act on Enter and Escape.
    event.stopPropagation();
    finish(true, event.key === 'Enter');
  }

  return (
    <input
      ref={field}
      className={styles.tagField}
      placeholder="tag…"
      aria-label="Hashtag"
      onKeyDown={onKeyDown}
      onBlur={() => finish(false)}
    />
  );
}

/**
 * Draws nothing where study sheets cannot be opened.
 */
export function SheetAddControl({ paraIdx }: { paraIdx: number }) {
  const { open, offersSheet } = useSection();
  if (!offersSheet) return null;
  return (
    <button
      type="button"
      className={styles.addToSheet}
      title="Add this paragraph (or the sentence you selected) to a study sheet"
      data-sheet-pn={open.section.paragraphs[paraIdx]?.pn}
      onMouseDown={keepSelection}
      onClick={(event) => {
        // Keeps the click from the handlers of the elements around the button.
        event.stopPropagation();
        // Reads the selection itself, at the time of the click, so the mouse press must not have
        // cleared it.
        addParagraphToSheet(open, paraIdx);
      }}
    >
      + sheet
    </button>
  );
}
