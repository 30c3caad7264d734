/*
 * Joins a button that the caller draws to a menu of actions. The element that was clicked is kept
 * as the anchor; the menu is mounted only while there is one.
 */
import { ListItemText, Menu, MenuItem } from '@mui/material';
import { type MouseEvent, type ReactElement, useState } from 'react';
import { closeThen } from '@/kit/closeThen';

interface Action {
  label: string;
  /** A second line. */
  hint?: string;
  /**
   * Also the React key of the entry, so it must be unique within one menu.
   */
  testId: string;
  disabled?: boolean;
  run(): void;
}

interface Props {
  testId: string;
  actions: Action[];
  /**
   * The caller must pass open to the click of its button, since the menu is placed at the event's
   * currentTarget.
   */
  button(open: (event: MouseEvent<HTMLElement>) => void): ReactElement;
}

/** A button with a menu, which closes before its action runs. */
export function ActionMenu({ testId, actions, button }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const close = () => setAnchor(null);
  return (
    <>
      {button((event) => setAnchor(event.currentTarget))}
      {anchor && (
        <Menu open anchorEl={anchor} data-testid={testId} onClose={close}>
          {actions.map(({ label, hint, testId, disabled, run }) => (
            <MenuItem
              key={testId}
              disabled={disabled}
              data-testid={testId}
              onClick={() => closeThen(close, run)}
            >
              {hint ? <ListItemText primary={label} secondary={hint} /> : label}
            </MenuItem>
          ))}
        </Menu>
      )}
    </>
  );
}
