/*
 * Shows the steps as an outline on one side and the form of the selected step on the other. The
 * selection is a place in the builder state; a click on a row sets it, and the editor finds its
 * step through it. Steps move by buttons, keys or dragging, and all of these end in a state
 * function given to `update`. A drag carries just the step id, and the row or phase end under the
 * pointer supplies the target place.
 */
import { plural } from '@core/text/plural';
import AddIcon from '@mui/icons-material/Add';
import DownIcon from '@mui/icons-material/ArrowDownward';
import UpIcon from '@mui/icons-material/ArrowUpward';
import CopyIcon from '@mui/icons-material/ContentCopy';
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import HandleIcon from '@mui/icons-material/DragIndicator';
import { Button, IconButton } from '@mui/material';
import { type DragEvent, memo, useState } from 'react';
import { flushSync } from 'react-dom';
import { countSteps, type StepPlace, stepNumber } from '../store/editing';
import type { WorkflowStep } from '../store/workflow';
import { toolName } from '../tools';
import {
  addPhase,
  addStep,
  type BuilderState,
  copyStep,
  dropStep,
  removeStep,
  selectedStep,
} from './builderState';
import { addInList, moveByKey, moveInList, type Update } from './moving';
import { PhaseRow } from './PhaseRow';
import { StepFields } from './StepFields';
import { StepMenu } from './StepMenu';
import styles from './WorkflowBuilder.module.css';

/**
 * A type of its own lets the drop targets tell a dragged step from files or text dragged over the
 * list.
 */
const DRAG_TYPE = 'application/x-workflow-step';

interface Props {
  state: BuilderState;
  update: Update;
}

/** All steps, with the selected one beside them. */
export function StepOutline({ state, update }: Props) {
  const { workflow, selected } = state;
  const { phases } = workflow;
  const count = countSteps(workflow);
  // Undefined or null when the selection points at no step; the editor then offers to add the
  // first one.
  const step = selectedStep(state);

  return (
    <div className={styles.columns} data-testid="wfb-two-col">
      <section className={styles.card} data-testid="wfb-outline">
        <h3>
          STEPS <small>{plural(count, 'step')}</small>
        </h3>
        {phases.map(({ id, title, steps }, phase) => (
          <div key={id} className={styles.steps}>
            <PhaseRow title={title} index={phase} count={phases.length} update={update} />
            {steps.map((step, index) => (
              <StepRow
                key={step.id}
                step={step}
                phase={phase}
                index={index}
                number={stepNumber(workflow, { phase, step: index })}
                count={count}
                isSelected={phase === selected.phase && index === selected.step}
                update={update}
              />
            ))}
            <PhaseEnd phase={phase} length={steps.length} update={update} />
          </div>
        ))}
        <AddPhaseButton isSelected update={update} />
      </section>

      <section className={`qm-headed ${styles.card}`} data-testid="wfb-editor">
        {step ? (
          <>
            <h3>{`STEP ${stepNumber(workflow, selected)} OF ${count}`}</h3>
            <StepFields key={step.id} step={step} place={selected} update={update} />
            <div className={`qm-head-tools ${styles.stepTools}`}>
              <Button
                size="small"
                startIcon={<CopyIcon />}
                data-testid="wfb-editor-dup"
                onClick={() => update((state) => copyStep(state, selected))}
              >
                Duplicate step
              </Button>
              <Button
                size="small"
                startIcon={<DeleteIcon />}
                data-testid="wfb-editor-delete"
                onClick={() => update((state) => removeStep(state, selected))}
              >
                Delete step
              </Button>
            </div>
            <Button
              size="small"
              startIcon={<AddIcon />}
              data-testid="wfb-add-after"
              onClick={(event) =>
                addInList(event, (state) => addStep(state, selected.phase, selected.step), update)
              }
            >
              Add a step after this one
            </Button>
          </>
        ) : (
          <>
            <p className={styles.hint}>This workflow has no steps yet.</p>
            <Button
              variant="outlined"
              onClick={(event) => addInList(event, (state) => addStep(state, 0), update)}
            >
              Add the first step
            </Button>
          </>
        )}
      </section>
    </div>
  );
}

interface RowProps {
  step: WorkflowStep;
  phase: number;
  index: number;
  /** Counted through all phases, and how many there are. */
  number: number;
  /**
   * Compared with `number` to find the last step: with 5 steps in two phases, the row numbered 5
   * cannot move down, whichever phase it is in.
   */
  count: number;
  isSelected: boolean;
  update: Update;
}

/** From the keyboard, all other steps would lie on the way to the form of this one. */
const firstFieldBeside = (row: Element) =>
  row.closest('section')?.nextElementSibling?.querySelector('input');

/**
 * The row gets `phase` and `index` as numbers and builds the place itself, since a new object from
 * the parent on every render would defeat the memo. `isSelected` is worked out by the parent for
 * the same reason: a new selection changes that prop for the old and the new row, not for the
 * others.
 */
const StepRow = memo(function StepRow(props: RowProps) {
  const { step, phase, index, number, count, isSelected, update } = props;
  const place = { phase, step: index };
  // Holds the id as well as the place, because the place alone would name another step once this
  // one has moved.
  const placed = { id: step.id, place };
  const [isDragged, setDragged] = useState(false);
  // `isOver` is split off because the rest is spread onto the div as event handlers, where it
  // would be an unknown attribute.
  const { isOver, ...target } = useDropTarget(place, update);
  const isFirst = number === 1;
  const isLast = number === count;

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the row's buttons do the same by keyboard.
    <div
      className={`qm-row ${styles.row}`}
      data-testid="wfb-outline-step"
      data-step-id={step.id}
      data-selected={isSelected ? '1' : '0'}
      data-dragged={isDragged || undefined}
      data-over={isOver || undefined}
      draggable={canDrag()}
      onDragStart={({ dataTransfer }) => {
        dataTransfer.effectAllowed = 'move';
        // Only the id travels with the drag. The place is looked up from it when the step is
        // dropped.
        dataTransfer.setData(DRAG_TYPE, step.id);
        setDragged(true);
      }}
      onDragEnd={() => setDragged(false)}
      {...target}
    >
      {canDrag() && <HandleIcon className={styles.handle} />}
      <button
        type="button"
        title="Alt + arrow moves the step"
        aria-current={isSelected}
        onClick={({ detail, currentTarget }) => {
          // The update has to be rendered before the next line looks for the field. Without
          // flushSync the editor would still show the step selected before, and its input would
          // get the focus.
          flushSync(() => update((state) => ({ ...state, selected: place })));
          // A click made with Enter or Space has detail 0, one made with the mouse has 1 or more.
          // With the mouse the focus therefore stays in the list.
          if (detail === 0) firstFieldBeside(currentTarget)?.focus();
        }}
        onKeyDown={(event) => moveByKey(event, placed, update)}
      >
        <StepName step={step} number={number} />
      </button>
      <IconButton
        size="small"
        className="qm-row-tools"
        title="Move up"
        aria-label="Move up"
        disabled={isFirst}
        data-testid="wfb-step-up"
        onClick={(event) => moveInList(event, placed, -1, update)}
      >
        <UpIcon />
      </IconButton>
      <IconButton
        size="small"
        className="qm-row-tools"
        title="Move down"
        aria-label="Move down"
        disabled={isLast}
        data-testid="wfb-step-down"
        onClick={(event) => moveInList(event, placed, 1, update)}
      >
        <DownIcon />
      </IconButton>
      <StepMenu place={place} isFirst={isFirst} isLast={isLast} update={update} />
    </div>
  );
});

/**
 * A title of nothing but spaces counts as untitled, but a title with other text is shown as typed.
 */
export function StepName({ step, number }: { step: WorkflowStep; number: number }) {
  const { title, tool } = step;
  return (
    <>
      <b>{number}</b>
      {title.trim() ? <span>{title}</span> : <em>Untitled step</em>}
      {tool && <small data-testid="wfb-tool-chip">{toolName(tool.module)}</small>}
    </>
  );
}

interface EndProps {
  phase: number;
  /**
   * The number of steps in the phase, which as an index is the place after the last one: with 3
   * steps at 0 to 2, a drop here goes to 3. An empty phase gives 0 and can so be dropped into.
   */
  length: number;
  update: Update;
}

/** The end of a phase takes steps, both new and dragged ones. */
const PhaseEnd = memo(function PhaseEnd({ phase, length, update }: EndProps) {
  const { isOver, ...target } = useDropTarget({ phase, step: length }, update);
  return (
    <div className={styles.end} data-over={isOver || undefined} {...target}>
      <AddStepButton phase={phase} update={update} />
    </div>
  );
});

/**
 * Names no step to add after, unlike the editor's button, which also passes the index of the
 * selected step.
 */
export function AddStepButton({ phase, update }: { phase: number; update: Update }) {
  return (
    <Button
      size="small"
      startIcon={<AddIcon />}
      data-testid="wfb-add-step"
      onClick={(event) => addInList(event, (state) => addStep(state, phase), update)}
    >
      Add step
    </Button>
  );
}

export function AddPhaseButton({
  isSelected = false,
  update,
}: {
  /**
   * Handed on to `addPhase`. The outline sets it, while the cards, which show no selection, leave
   * it false.
   */
  isSelected?: boolean;
  update: Update;
}) {
  return (
    <Button
      size="small"
      startIcon={<AddIcon />}
      data-testid="wfb-add-phase"
      onClick={(event) => addInList(event, (state) => addPhase(state, isSelected), update)}
    >
      Add phase
    </Button>
  );
}

/** A dragged step is put before the place. */
function useDropTarget(place: StepPlace, update: Update) {
  const [isOver, setOver] = useState(false);
  return {
    isOver,
    onDragOver(event: DragEvent) {
      // While a drag is under way the browser reveals the types of its data but not the data, so
      // the id cannot be read before the drop.
      if (!event.dataTransfer.types.includes(DRAG_TYPE)) return;
      // Browsers refuse a drop by default; without this call `onDrop` would not fire.
      event.preventDefault();
      setOver(true);
    },
    onDragLeave: () => setOver(false),
    onDrop(event: DragEvent) {
      // A drop ends without a dragleave event, so the highlight has to be cleared here too.
      setOver(false);
      const id = event.dataTransfer.getData(DRAG_TYPE);
      // `getData` gives an empty string for a type the drag does not carry. Such a drop is left to
      // the browser.
      if (!id) return;
      event.preventDefault();
      update((state) => dropStep(state, id, place));
    },
  };
}

/** A touch that drags would keep the list from scrolling. */
function canDrag(): boolean {
  // True for a pointer that can hover and point finely, such as a mouse. Where `matchMedia` does
  // not exist the answer is false, and the rows are neither draggable nor given a handle.
  return globalThis.matchMedia?.('(hover: hover) and (pointer: fine)').matches ?? false;
}
