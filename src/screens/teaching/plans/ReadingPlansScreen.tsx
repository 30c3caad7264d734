/*
 * Shows the stored plans, the ready-made ones to start from and the dialogs for making and editing
 * a plan. Plans come from the store through useStored, so a change made by a card or a dialog
 * reaches the list without being passed back. This screen holds what is not stored: which card is
 * open, the reading being typed and the plan being edited. New plans, from a preset or the dialog,
 * end in show(), which leads the user to them.
 */
import { Button } from '@mui/material';
import { useRef, useState } from 'react';
import { ScreenHead } from '@/kit/ScreenHead';
import { showMade } from '@/kit/showMade';
import { type ReadingPlan, readingPlans } from '@/store/readingPlans';
import { useStored } from '@/store/storedValue';
import { calendarLabel, scopeChapters } from './division';
import { EditPlanDialog } from './EditPlanDialog';
import { NewPlanDialog } from './NewPlanDialog';
import { READING_PLAN_PRESETS } from './presets';
import { ReadingPlanCard } from './ReadingPlanCard';
import styles from './ReadingPlansScreen.module.css';
import { startPresetPlan } from './readingPlans';

export default function ReadingPlansScreen() {
  const { plans } = useStored(readingPlans);
  // A single id, so opening one plan closes another; null means that all are closed.
  const [shownId, setShownId] = useState<string | null>(null);
  // Kept here because the list of readings is unmounted when its card closes, and the half-typed
  // text would go with it.
  const [newReading, setNewReading] = useState('');
  const [isAdding, setAdding] = useState(false);
  // The plan as it was when editing began. It is a copy on purpose: the dialog is also given the
  // present plan, looked up by id, and that is undefined once the plan has been deleted.
  const [edited, setEdited] = useState<ReadingPlan>();
  const screen = useRef<HTMLDivElement>(null);

  /** A plan whose readings are still to be written opens for them. */
  function show(plan: ReadingPlan | undefined): void {
    // startPresetPlan gives undefined for an id it does not know.
    if (!plan) return;
    const isToWrite = plan.divisionMode === 'manual';
    if (isToWrite) setShownId(plan.id);
    // The text input exists only in an open manual plan, hence the setShownId just before; the
    // checkboxes of the readings are inputs of another type. In other plans the first button of
    // the card is the one that shows the readings.
    const control = isToWrite ? 'input[type="text"]' : 'button';
    showMade(screen.current, `[data-plan="${plan.id}"] ${control}`);
  }

  return (
    <div ref={screen} className="qm-page">
      <ScreenHead title={<span data-testid="rp-title">Reading Plans</span>} tour="READING PLANS">
        <Button
          size="small"
          variant="contained"
          data-testid="rp-new"
          onClick={() => setAdding(true)}
        >
          New Plan
        </Button>
      </ScreenHead>
      <div className={styles.column}>
        {plans.length === 0 && (
          <p className="qm-notice">
            <b>No reading plans yet.</b> Create one to track your progress through Scripture or a
            library book.
          </p>
        )}
        <section data-testid="rp-presets">
          <h2>Start a ready-made plan</h2>
          <div className={styles.presets}>
            {READING_PLAN_PRESETS.map(({ id, title, description, scope, days }) => (
              <button
                key={id}
                type="button"
                // A double click starts one plan.
                onClick={({ detail }) => detail < 2 && show(startPresetPlan(id))}
              >
                <b>{title}</b>
                <span>{description}</span>
                <small>{calendarLabel(scopeChapters(scope).length, days)}</small>
              </button>
            ))}
          </div>
        </section>
        <ul className={styles.plans}>
          {plans.map((plan) => (
            <li key={plan.id} data-plan={plan.id}>
              <ReadingPlanCard
                plan={plan}
                isShown={plan.id === shownId}
                onEdit={() => setEdited(plan)}
                onShow={() => setShownId(plan.id === shownId ? null : plan.id)}
                newReading={newReading}
                onNewReading={setNewReading}
              />
            </li>
          ))}
        </ul>
      </div>
      <NewPlanDialog isOpen={isAdding} onClose={() => setAdding(false)} onCreate={show} />
      {edited && (
        <EditPlanDialog
          opened={edited}
          plan={plans.find(({ id }) => id === edited.id)}
          onClose={() => setEdited(undefined)}
        />
      )}
    </div>
  );
}
