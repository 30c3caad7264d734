/*
 * Draws the title field of one phase with the buttons that move, delete or duplicate it. The row
 * holds no state: typing or clicking hands `update` a function from the current builder state to
 * the next one, and the result comes back through the props.
 */
import DownIcon from '@mui/icons-material/ArrowDownward';
import UpIcon from '@mui/icons-material/ArrowUpward';
import CopyIcon from '@mui/icons-material/ContentCopy';
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import { IconButton } from '@mui/material';
import { memo, type ReactElement } from 'react';
import { updatePhase } from '../store/editing';
import { workflowLimits } from '../store/workflow';
import { change, copyPhase, removePhase, shiftPhase } from './builderState';
import type { Update } from './moving';
import styles from './WorkflowBuilder.module.css';

interface Props {
  title: string;
  /**
   * Counted from 0, while the texts shown add 1: index 0 is labelled "Title of phase 1".
   */
  index: number;
  /**
   * With a single phase the move and delete buttons are left out, so this row cannot take away the
   * last phase.
   */
  count: number;
  update: Update;
}

/**
 * The memo works because the props are plain values and an `update` that keeps its identity, as a
 * state setter does. An object or inline function passed as a prop would make the row render again
 * with its parent.
 */
export const PhaseRow = memo(function PhaseRow({ title, index, count, update }: Props) {
  const button = (
    label: string,
    icon: ReactElement,
    act: Parameters<Update>[0],
    disabled = false,
  ) => (
    <IconButton
      size="small"
      title={label}
      aria-label={label}
      disabled={disabled}
      onClick={() => update(act)}
    >
      {icon}
    </IconButton>
  );
  return (
    <div className={styles.phase} data-testid="wfb-phase" data-phase={index}>
      <input
        aria-label={`Title of phase ${index + 1}`}
        placeholder={count > 1 ? `Phase ${index + 1} title` : 'Phase title (optional)'}
        maxLength={workflowLimits.phaseTitle}
        data-testid="wfb-phase-title"
        value={title}
        onChange={({ target }) =>
          update((state) =>
            change(state, updatePhase(state.workflow, index, { title: target.value })),
          )
        }
      />
      <div>
        {count > 1 && (
          <>
            {button('Move phase up', <UpIcon />, (it) => shiftPhase(it, index, -1), index === 0)}
            {button(
              'Move phase down',
              <DownIcon />,
              (it) => shiftPhase(it, index, 1),
              index === count - 1,
            )}
            {button('Delete phase', <DeleteIcon />, (it) => removePhase(it, index))}
          </>
        )}
        {button('Duplicate phase', <CopyIcon />, (it) => copyPhase(it, index))}
      </div>
    </div>
  );
});
