import { IconButton, Tooltip } from '@mui/material';
import type { ReactNode } from 'react';

interface Props {
  label: string;
  icon: ReactNode;
  /** Of a tool that stays in use. */
  isOn?: boolean;
  onClick(): void;
}

export function Tool({ label, icon, isOn, onClick }: Props) {
  return (
    <Tooltip title={label}>
      <IconButton
        size="small"
        aria-label={label}
        aria-pressed={isOn}
        color={isOn ? 'primary' : undefined}
        // The selection must stay in the text.
        onMouseDown={(event) => event.preventDefault()}
        onClick={onClick}
      >
        {icon}
      </IconButton>
    </Tooltip>
  );
}
