/*
 * Draws a button with the name of the current workflow and a sheet from the bottom to pick
 * another. The caller holds the value; only whether the sheet is open is kept here. A pick closes
 * the sheet and goes out through onChange, and the new name shows once the caller passes it back.
 */
import ExpandIcon from '@mui/icons-material/ArrowDropDown';
import CheckIcon from '@mui/icons-material/Check';
import { Drawer, ListItemButton, ListItemText } from '@mui/material';
import { useState } from 'react';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import styles from './phone.module.css';

export interface WorkflowChipProps {
  workflows: SermonApproach[];
  value?: SermonApproach;
  onChange(workflow: SermonApproach): void;
}

/** Names the approach, and opens the list of them. */
export function WorkflowChip({ workflows, value, onChange }: WorkflowChipProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <button
        type="button"
        className={styles.workflowChip}
        data-testid="sc-wf-chip"
        aria-haspopup="dialog"
        onClick={() => setOpen(true)}
      >
        <span>{value?.name ?? 'Choose workflow'}</span>
        <ExpandIcon />
      </button>
      <Drawer
        anchor="bottom"
        open={isOpen}
        onClose={() => setOpen(false)}
        slotProps={{ paper: { className: styles.workflowSheet, role: 'dialog' } }}
        data-testid="sc-wf-sheet"
      >
        <h2>Sermon workflow</h2>
        {workflows.map((workflow) => {
          // Renamed with a capital, since JSX takes a lower-case tag for an HTML element.
          const { id, name, description, color, icon: Icon } = workflow;
          return (
            <ListItemButton
              key={id}
              selected={id === value?.id}
              data-testid={`sc-wf-${id}`}
              onClick={() => {
                // Closes the sheet here, so the caller need not know of it. Picking the current
                // workflow also calls onChange.
                setOpen(false);
                onChange(workflow);
              }}
            >
              <span className={styles.workflowIcon} style={{ color }}>
                {Icon && <Icon />}
              </span>
              <ListItemText
                primary={name}
                secondary={description}
                slotProps={{ primary: { noWrap: true } }}
              />
              {id === value?.id && <CheckIcon color="primary" />}
            </ListItemButton>
          );
        })}
      </Drawer>
    </>
  );
}
