/*
 * Shows one custom timeline: its heading and buttons, then its entries as cards in order of time.
 * Adding and editing are left to the owner through `onEdit`, whereas deleting the whole timeline
 * is done here, after a question and with a way to undo it. The entries come in as props, and the
 * only state kept here is which card is open.
 */
import EditIcon from '@mui/icons-material/Edit';
import { Button, IconButton } from '@mui/material';
import { useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { THEME_COLORS } from '@/kit/themeColors';
import { withUndo } from '@/kit/withUndo';
import {
  type CustomTimeline,
  type CustomTimelineEntry,
  deleteCustomTimeline,
} from '@/store/customTimelines';
import { DetailBox, ReferenceChips } from '../EventSections';
import { TimelineCard } from '../TimelineCard';
import { inOrderOfTime } from '../years';
import styles from './CustomTimelineView.module.css';

interface Props {
  timeline: CustomTimeline;
  /** Without an id a new entry is added. */
  onEdit(entryId?: string): void;
}

export function CustomTimelineView({ timeline, onEdit }: Props) {
  const { id, title, description, entries } = timeline;
  // One id for the whole list, so at most one card is open: opening another closes the first, and
  // a click on the open one sets this back to undefined.
  const [selectedId, setSelectedId] = useState<string>();

  // Nothing happens unless the question is answered with yes. The deletion is handed to `withUndo`
  // as a function, not run beforehand.
  async function remove(): Promise<void> {
    if (await askToConfirm(title, 'Delete this entire timeline?'))
      withUndo('Timeline deleted', () => deleteCustomTimeline(id));
  }

  // `onEdit` is wrapped in a function of its own for the add button; passed directly, it would
  // receive the click event as its `entryId`. A card whose entry has no detail gets `false` as its
  // content.
  return (
    <div className={styles.timeline}>
      <header>
        <div>
          <h2>{title}</h2>
          {description && <p>{description}</p>}
        </div>
        <Button variant="contained" onClick={() => onEdit()}>
          + Add Entry
        </Button>
        <Button variant="outlined" color="error" onClick={remove}>
          Delete Timeline
        </Button>
      </header>
      {entries.length === 0 && (
        <p className="qm-notice">
          <b>No entries yet.</b> Tap &quot;+ Add Entry&quot; to build your timeline.
        </p>
      )}
      {inOrderOfTime(entries).map((entry) => (
        <TimelineCard
          key={entry.id}
          eventId={entry.id}
          color={THEME_COLORS.deepPlum}
          year={entry.year}
          title={entry.title}
          isOpen={entry.id === selectedId}
          onToggle={() => setSelectedId(entry.id === selectedId ? undefined : entry.id)}
          chips={
            <IconButton
              size="small"
              sx={{ m: '-4px -4px -4px auto' }}
              title="Edit this entry"
              aria-label={`Edit ${entry.title}`}
              onClick={() => onEdit(entry.id)}
            >
              <EditIcon fontSize="small" />
            </IconButton>
          }
          summary={entry.summary && <p className={styles.summary}>{entry.summary}</p>}
        >
          {hasDetail(entry) && <EntryDetail entry={entry} />}
        </TimelineCard>
      ))}
    </div>
  );
}

/**
 * Tests the same three fields that `EntryDetail` shows, so a field added there belongs here too,
 * or an entry with only that field would show no detail. Missing refs count as none, since
 * `undefined > 0` is false. An entry with empty refs and a note gives true.
 */
function hasDetail({ refs, whyMatters, userNotes }: CustomTimelineEntry): boolean {
  return refs?.length > 0 || !!whyMatters || !!userNotes;
}

function EntryDetail({ entry }: { entry: CustomTimelineEntry }) {
  // The default lets the length be read when an entry has no refs at all.
  const { refs = [], whyMatters, userNotes } = entry;
  return (
    <>
      {refs.length > 0 && <ReferenceChips refs={refs} />}
      {whyMatters && (
        <DetailBox icon="⭐" heading="Why This Matters">
          {whyMatters}
        </DetailBox>
      )}
      {userNotes && (
        <DetailBox icon="📝" heading="My Notes">
          {userNotes}
        </DetailBox>
      )}
    </>
  );
}
