/*
 * Provides the rows and titles from which the menus are built. The rows build on each other: a
 * radio row is a check row with another role, and a check row is a plain row with a check mark as
 * its icon.
 */
import CheckIcon from '@mui/icons-material/Check';
import MenuItem, { type MenuItemProps } from '@mui/material/MenuItem';
import type { ReactNode } from 'react';
import styles from './Menus.module.css';

type RowProps = MenuItemProps & {
  icon?: ReactNode;
  /** Disables the row, and says why beneath it. */
  disabledReason?: string;
};

/** Every row has a column for an icon, so that all texts begin in line. */
export function Row({ icon, disabledReason, children, ...props }: RowProps) {
  // The props come after disabled, so a caller's own disabled wins over the one derived from the
  // reason. A row should be given one or the other.
  return (
    <MenuItem disabled={Boolean(disabledReason)} {...props}>
      <span className={styles.icon}>{icon}</span>
      <span>
        {children}
        {disabledReason && <small className={styles.reason}>{disabledReason}</small>}
      </span>
    </MenuItem>
  );
}

export function CheckRow({
  checked,
  ink,
  ...props
}: RowProps & { checked: boolean; ink?: string }) {
  // Unchecked, this is false, which draws nothing; the column for the icon stays.
  const icon = checked && <CheckIcon fontSize="inherit" htmlColor={ink} />;
  // The props come last so that RadioRow can put its own role in place of this one.
  return <Row role="menuitemcheckbox" aria-checked={checked} icon={icon} {...props} />;
}

export function RadioRow(props: Parameters<typeof CheckRow>[0]) {
  return <CheckRow role="menuitemradio" selected={props.checked} {...props} />;
}

export function Heading({ children }: { children: string }) {
  return (
    <li role="presentation" className={styles.heading}>
      {children}
    </li>
  );
}

export function Caption({ children }: { children: string }) {
  return (
    <li role="presentation" className={styles.caption}>
      {children}
    </li>
  );
}
