/*
 * Offers the actions for one step in a menu behind an icon button. Each entry passes `update` a
 * function that works on the step at `place`, so the menu needs neither the step nor the workflow.
 */
import MoreIcon from '@mui/icons-material/MoreVert';
import { IconButton } from '@mui/material';
import { ActionMenu } from '../ActionMenu';
import type { StepPlace } from '../store/editing';
import { copyStep, removeStep, shiftStep } from './builderState';
import type { Update } from './moving';

interface Props {
  place: StepPlace;
  /**
   * Refers to the whole workflow, not to the phase: the callers compare the step's number with 1
   * and with the total. The first step of a second phase that follows other steps can therefore
   * still be moved up.
   */
  isFirst: boolean;
  isLast: boolean;
  update: Update;
}

/** The "Step actions" button with its menu. */
export function StepMenu({ place, isFirst, isLast, update }: Props) {
  return (
    <ActionMenu
      testId="wfb-step-menu"
      actions={[
        {
          label: 'Move up',
          testId: 'wfb-menu-up',
          disabled: isFirst,
          run: () => update((state) => shiftStep(state, place, -1)),
        },
        {
          label: 'Move down',
          testId: 'wfb-menu-down',
          disabled: isLast,
          run: () => update((state) => shiftStep(state, place, 1)),
        },
        {
          label: 'Duplicate step',
          testId: 'wfb-menu-dup',
          run: () => update((state) => copyStep(state, place)),
        },
        {
          label: 'Delete step',
          testId: 'wfb-menu-delete',
          run: () => update((state) => removeStep(state, place)),
        },
      ]}
      button={(open) => (
        <IconButton
          size="small"
          className="qm-row-tools"
          aria-label="Step actions"
          aria-haspopup="menu"
          data-testid="wfb-step-more"
          onClick={open}
        >
          <MoreIcon />
        </IconButton>
      )}
    />
  );
}
