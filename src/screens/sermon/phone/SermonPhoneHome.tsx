/*
 * Draws the start page on a phone: a new sermon by the chosen workflow, the one in progress,
 * recent drafts, and a card for each approach. It opens nothing itself but reports the choice
 * through its callbacks. The drafts are read at the start and again whenever the study store tells
 * of a change. The sermon in progress comes from the document hook and is offered if it has any
 * work in it.
 */
import { Button } from '@mui/material';
import { useEffect, useState } from 'react';
import { sermonDay } from '@/shared/documents/bodyText';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import { subscribeMyStudy } from '@/store/study/myStudy';
import { recentSermons, sermonHasWork } from '../document/savedSermons';
import { useSermonDocument } from '../document/sermonDocument';
import styles from './phone.module.css';
import { WorkflowChip } from './WorkflowChip';

/**
 * Cuts the list while drawing; the state keeps all that recentSermons returned.
 */
const SHOWN_DRAFTS = 3;

interface Props {
  workflows: SermonApproach[];
  selected?: SermonApproach;
  onNew(workflow: SermonApproach): void;
  onContinue(): void;
  onOpenDraft(id: string): void;
}

export function SermonPhoneHome(props: Props) {
  const { workflows, selected = workflows[0], onNew, onContinue, onOpenDraft } = props;
  // Takes the selected workflow at the first drawing only, so a later change of that prop does not
  // move the chip. With no workflows and none selected it is undefined, and 'New sermon' then does
  // nothing.
  const [chosen, setChosen] = useState(selected);
  const { sermon } = useSermonDocument();
  // Handed over uncalled, so React reads the drafts once, for the first drawing, and not at each
  // one.
  const [drafts, setDrafts] = useState(recentSermons);
  // What subscribeMyStudy returns is given back to React as the cleanup, which ends the listening
  // when the page goes.
  useEffect(() => subscribeMyStudy(() => setDrafts(recentSermons())), []);
  return (
    <div className={styles.home} data-testid="sc-phone-home">
      <div className={styles.workflowRow}>
        Workflow
        <WorkflowChip workflows={workflows} value={chosen} onChange={setChosen} />
      </div>
      <Button
        fullWidth
        size="large"
        variant="contained"
        data-testid="sc-new-sermon"
        onClick={() => chosen && onNew(chosen)}
      >
        New sermon
      </Button>
      {sermonHasWork(sermon) && (
        <Button
          fullWidth
          size="large"
          variant="outlined"
          data-testid="sc-continue"
          onClick={onContinue}
        >
          <span className={styles.oneLine}>
            {`Continue: ${sermon.sermonTitle || 'Untitled sermon'}`}
          </span>
        </Button>
      )}
      {drafts.length > 0 && (
        <section data-testid="sc-recent">
          <h3>Recent drafts</h3>
          {drafts.slice(0, SHOWN_DRAFTS).map((draft) => (
            <button
              key={draft.id}
              type="button"
              className={styles.draft}
              data-testid="sc-recent-item"
              onClick={() => onOpenDraft(draft.id)}
            >
              <span className={styles.oneLine}>{draft.title || 'Untitled Sermon'}</span>
              <time>{sermonDay(draft) || shortDay(draft.updatedAt)}</time>
            </button>
          ))}
        </section>
      )}
      <section>
        <h3>Approaches</h3>
        {workflows.map((workflow) => (
          <PhoneCard key={workflow.id} workflow={workflow} onNew={onNew} />
        ))}
      </section>
    </div>
  );
}

/**
 * Starts with its own workflow at once, whatever the chip above says. The text is the approach's
 * colour with 15% black mixed in, darker than the border.
 */
function PhoneCard({ workflow, onNew }: { workflow: SermonApproach } & Pick<Props, 'onNew'>) {
  const { id, name, description, color } = workflow;
  return (
    <div className={styles.phoneCard} data-testid="sc-phone-card">
      <b>{name}</b>
      <p>{description}</p>
      <Button
        variant="outlined"
        data-testid={`sc-start-${id}`}
        sx={{ borderColor: color, color: `color-mix(in srgb, ${color} 85%, black)` }}
        onClick={() => onNew(workflow)}
      >
        {`Start with ${name}`}
      </Button>
    </div>
  );
}

/** "Dec 26" */
function shortDay(time?: string): string {
  // Without a time there is no date to format; new Date('') would print as "Invalid Date".
  if (!time) return '';
  // Goes by the reader's own locale and time zone, so wording and day can differ from the example.
  return new Date(time).toLocaleDateString([], { month: 'short', day: 'numeric' });
}
