/*
 * Shows the texts of an open event, with buttons to edit it, close it or take back the user's
 * edit. It holds no state: edit and close go to the parent, while the reset goes straight to the
 * store of edits, wrapped in an undo.
 */
import CloseIcon from '@mui/icons-material/Close';
import EditIcon from '@mui/icons-material/Edit';
import { IconButton } from '@mui/material';
import type { SyntheticEvent } from 'react';
import { withUndo } from '@/kit/withUndo';
import { type EditedEvent, resetEventEdit } from '@/store/eventEdits';
import { DetailBox, ReferenceChips } from '../EventSections';
import { focusCard } from '../focusCard';
import styles from './EventDetail.module.css';

interface Props {
  event: EditedEvent;
  /**
   * True while the store holds an edit for this event; without one there is nothing to reset and
   * no button for it.
   */
  isEdited: boolean;
  onEdit(): void;
  onClose(): void;
}

export function EventDetail({ event, isEdited, onEdit, onClose }: Props) {
  // These may be absent or empty, and then their box is left out. With both prophecy fields set,
  // propheticOf decides the text.
  const { whyMatters, actsAnchor, datingNote, userNotes, propheticOf, prophecyFulfills } = event;

  function close(click: SyntheticEvent): void {
    // Comes before onClose, which takes the clicked button off the page together with the detail.
    focusCard(click);
    onClose();
  }

  function reset(click: SyntheticEvent): void {
    // Focus moves first here too: once the edit is gone, isEdited turns false and the reset button
    // disappears.
    focusCard(click);
    withUndo('Your texts and notes removed', () => resetEventEdit(event.id));
  }

  return (
    <>
      <div className={styles.buttons}>
        <IconButton size="small" title="Edit details" aria-label="Edit details" onClick={onEdit}>
          <EditIcon fontSize="small" />
        </IconButton>
        <IconButton size="small" title="Close" aria-label="Close" onClick={close}>
          <CloseIcon fontSize="small" />
        </IconButton>
      </div>
      <p className={styles.summary}>{event.summary}</p>
      <ReferenceChips refs={event.refs} />
      {whyMatters && (
        <DetailBox icon="⭐" heading="Why This Matters">
          {whyMatters}
        </DetailBox>
      )}
      {actsAnchor && <DetailBox heading="WHERE IT SITS">{actsAnchor}</DetailBox>}
      {datingNote && <DetailBox heading="DATING THE BOOK">{datingNote}</DetailBox>}
      {userNotes && (
        <DetailBox icon="📝" heading="My Notes">
          {userNotes}
        </DetailBox>
      )}
      {(propheticOf || prophecyFulfills) && (
        <DetailBox icon="🔗" heading="Prophecy Connection">
          {propheticOf
            ? 'This event is a type or prophecy pointing forward to a later fulfillment in redemptive history.'
            : 'This event fulfills an earlier OT prophecy or typological foreshadowing.'}
        </DetailBox>
      )}
      {isEdited && (
        <button type="button" className={styles.reset} onClick={reset}>
          ↺ Reset this entry to default
        </button>
      )}
    </>
  );
}
