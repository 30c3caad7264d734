import EditIcon from '@mui/icons-material/Edit';
import { Button, IconButton } from '@mui/material';
import { useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { THEME_COLORS } from '@/kit/themeColors';
import { useUndo } from '@/kit/useUndo';
import {
  type CustomTimeline,
  type CustomTimelineEntry,
  deleteCustomTimeline,
} from '@/store/customTimelines';
import { DetailBox, ReferenceChips } from '../EventSections';
import { TimelineCard } from '../TimelineCard';
import styles from './CustomTimelineView.module.css';
import { EntryDialog } from './EntryDialog';

interface Props {
  timeline: CustomTimeline;
}

export function CustomTimelineView({ timeline }: Props) {
  const { id, title, description, entries } = timeline;
  const [selectedId, setSelectedId] = useState<string>();
  const [edited, setEdited] = useState<CustomTimelineEntry | 'new'>();
  const [offerUndo, undoNotice] = useUndo();

  async function remove(): Promise<void> {
    const question = 'Delete this entire timeline? This cannot be undone.';
    if (await askToConfirm(title, question)) deleteCustomTimeline(id);
  }

  return (
    <div className={styles.timeline}>
      <header>
        <div>
          <h2>{title}</h2>
          {description && <p>{description}</p>}
        </div>
        <Button variant="contained" onClick={() => setEdited('new')}>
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
      {entries.map((entry) => (
        <TimelineCard
          key={entry.id}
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
              onClick={() => setEdited(entry)}
            >
              <EditIcon fontSize="small" />
            </IconButton>
          }
          summary={entry.summary && <p className={styles.summary}>{entry.summary}</p>}
        >
          {hasDetail(entry) && <EntryDetail entry={entry} />}
        </TimelineCard>
      ))}
      {edited && (
        <EntryDialog
          timelineId={id}
          entry={edited === 'new' ? undefined : edited}
          onClose={() => setEdited(undefined)}
          offerUndo={offerUndo}
        />
      )}
      {undoNotice}
    </div>
  );
}

function hasDetail({ refs, whyMatters, userNotes }: CustomTimelineEntry): boolean {
  return refs?.length > 0 || !!whyMatters || !!userNotes;
}

function EntryDetail({ entry }: { entry: CustomTimelineEntry }) {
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
