/*
 * Lays the steps of a workflow out in one column, phase by phase, each on a card whose fields are
 * rendered while it is open. Which cards are open is part of the builder state, next to the
 * workflow. Clicks, keys and field changes go out through `update`, and the new state comes back
 * as a prop. Unlike the outline with an editor beside it, several steps can be edited at once.
 */
import { plural } from '@core/text/plural';
import OpenIcon from '@mui/icons-material/ExpandMore';
import { countSteps, stepNumber } from '../store/editing';
import { type BuilderState, toggleCard } from './builderState';
import { moveByKey, type Update } from './moving';
import { PhaseRow } from './PhaseRow';
import { StepFields } from './StepFields';
import { StepMenu } from './StepMenu';
import { AddPhaseButton, AddStepButton, StepName } from './StepOutline';
import styles from './WorkflowBuilder.module.css';

interface Props {
  state: BuilderState;
  update: Update;
}

/** The steps of a narrow pane, each on a card that opens. */
export function StepCards({ state, update }: Props) {
  const { workflow, open } = state;
  // Covers all phases, so that comparing it with a step's number finds the last step of the whole
  // workflow, not of one phase.
  const count = countSteps(workflow);
  return (
    <div className={styles.steps} data-testid="wfb-one-col">
      <h3>
        STEPS <small>{plural(count, 'step')}</small>
      </h3>
      {workflow.phases.map(({ id, title, steps }, phase) => (
        <div key={id} className={styles.steps}>
          <PhaseRow title={title} index={phase} count={workflow.phases.length} update={update} />
          {steps.map((step, index) => {
            // A place is a position and changes when steps are moved, while the id stays with its
            // step. The React key and the list of open cards therefore use the id, which keeps a
            // moved card open.
            const place = { phase, step: index };
            // Runs on through the phases: after a phase of 2 steps, the first step of the next one
            // has number 3.
            const number = stepNumber(workflow, place);
            const isOpen = open.includes(step.id);
            return (
              <section
                key={step.id}
                className={styles.stepCard}
                data-testid="wfb-card"
                data-step-id={step.id}
                data-open={isOpen ? '1' : '0'}
              >
                <div className={styles.row}>
                  <button
                    type="button"
                    aria-expanded={isOpen}
                    data-testid="wfb-card-head"
                    onClick={() => update((state) => toggleCard(state, step.id))}
                    onKeyDown={(event) => moveByKey(event, { id: step.id, place }, update)}
                  >
                    <StepName step={step} number={number} />
                    <OpenIcon />
                  </button>
                  <StepMenu
                    place={place}
                    isFirst={number === 1}
                    isLast={number === count}
                    update={update}
                  />
                </div>
                {isOpen && <StepFields step={step} place={place} update={update} />}
              </section>
            );
          })}
          <AddStepButton phase={phase} update={update} />
        </div>
      ))}
      <AddPhaseButton update={update} />
    </div>
  );
}
