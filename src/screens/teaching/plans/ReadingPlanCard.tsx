/*
 * Draws one plan as a card: source, title, progress and the buttons to show, edit and delete it.
 * Everything shown is worked out from the plan at each render, so a tick in the list below moves
 * the chip and the bar at once. Whether the card is open is decided by the parent, and the
 * readings are mounted only while it is. The text for a new reading merely passes through.
 */
import BookIcon from '@mui/icons-material/AutoStories';
import RenameIcon from '@mui/icons-material/DriveFileRenameOutline';
import ShowIcon from '@mui/icons-material/ExpandMore';
import BibleIcon from '@mui/icons-material/MenuBook';
import { Chip, IconButton, LinearProgress, Tooltip } from '@mui/material';
import { askToConfirm } from '@/kit/askToConfirm';
import { DeleteButton } from '@/kit/DeleteButton';
import { withUndo } from '@/kit/withUndo';
import type { ReadingPlan } from '@/store/readingPlans';
import { PlanReadings } from './PlanReadings';
import styles from './ReadingPlanCard.module.css';
import { deletePlan, nextReading, planProgress, planSourceLabel } from './readingPlans';

interface Props {
  plan: ReadingPlan;
  /**
   * Held by the parent, which can thereby keep a single card open at a time.
   */
  isShown: boolean;
  onEdit(): void;
  /** Shows or hides the readings. */
  onShow(): void;
  newReading: string;
  onNewReading(text: string): void;
}

export function ReadingPlanCard(props: Props) {
  const { plan, isShown, onEdit, onShow, newReading, onNewReading } = props;
  // With 3 of 25 readings done the chip says "3 / 25 (12%)" and the bar stands at 12. A plan
  // without readings gives 0 for all three.
  const { done, total, pct } = planProgress(plan);
  // Undefined when every reading is done or none exists; the "Next" line is then left out. It is
  // also left out while the card is open, where the list itself shows the place.
  const next = nextReading(plan);
  const Icon = plan.source.kind === 'bible' ? BibleIcon : BookIcon;
  // Serves as both the tooltip and the accessible name, so the two cannot differ.
  const showTitle = isShown ? 'Hide the readings' : 'Show the readings';

  // Two nets: the question comes first and nothing happens unless the answer is yes, then the
  // deletion runs inside withUndo.
  async function remove(): Promise<void> {
    if (await askToConfirm(plan.title, 'Delete this plan?'))
      withUndo('Plan deleted', () => deletePlan(plan.id));
  }

  return (
    <article className={`qm-row ${styles.card}`} aria-label={plan.title}>
      <header>
        <Icon />
        {/* biome-ignore lint/a11y/useKeyWithClickEvents: the button beside it has the keyboard. */}
        {/* biome-ignore lint/a11y/noStaticElementInteractions: as above. */}
        <div className={styles.title} onClick={onShow}>
          <h3>{plan.title}</h3>
          <small>
            {planSourceLabel(plan)} · {plan.divisionMode}
          </small>
          {next && !isShown && <small>Next: {next.label}</small>}
        </div>
        <Chip size="small" label={`${done} / ${total} (${pct}%)`} />
        <span className={styles.actions}>
          <Tooltip title={showTitle}>
            <IconButton aria-label={showTitle} aria-expanded={isShown} onClick={onShow}>
              <ShowIcon className={isShown ? styles.turned : undefined} />
            </IconButton>
          </Tooltip>
          <Tooltip title="Rename or re-divide this plan">
            <IconButton onClick={onEdit}>
              <RenameIcon />
            </IconButton>
          </Tooltip>
          <Tooltip title="Delete this plan">
            <DeleteButton onClick={remove} />
          </Tooltip>
        </span>
      </header>
      <LinearProgress variant="determinate" value={pct} aria-label="Readings done" />
      {isShown && <PlanReadings plan={plan} newReading={newReading} onNewReading={onNewReading} />}
    </article>
  );
}
