/*
 * A toolbar button that opens a menu of choices, or a popover for a palette. The caller draws the
 * choices through a function and wraps each action in the `choose` it is given, which closes the
 * menu before the action runs. The choices are rendered only while the menu is open.
 */
import ExpandIcon from '@mui/icons-material/ArrowDropDown';
import { Button, IconButton, Menu, Popover, Tooltip } from '@mui/material';
import { type MouseEvent, type ReactNode, useState } from 'react';
import { closeThen } from '@/kit/closeThen';

interface Props {
  label: string;
  /** Shows what is chosen now, in its own font. */
  text?: string | number;
  font?: string;
  /**
   * Takes the place of `text` and `font` on the button, which are then not shown.
   */
  icon?: ReactNode;
  testId?: string;
  /** Its choices are buttons of their own, which the Tab key goes through. */
  isPalette?: boolean;
  /**
   * Runs on the click, before the menu opens, so the caller can still look at the caret in the
   * text.
   */
  onOpen?(): void;
  /** Each choice closes the menu first, so that the text can have the focus again. */
  children(choose: (act: () => void) => () => void): ReactNode;
}

export function ToolbarMenu(props: Props) {
  const { label, text, font, icon, testId, isPalette, onOpen, children } = props;
  // Both the open state and the position: the element that was clicked, or null while closed.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const close = () => setAnchor(null);
  // Returns a handler and doesn't act by itself, so it can be given straight to onClick.
  const choose = (act: () => void) => () => closeThen(close, act);
  const control = {
    'aria-haspopup': isPalette ? ('dialog' as const) : ('menu' as const),
    'data-testid': testId,
    // Keeps the press from moving the focus, and with it the selection, out of the text.
    onMouseDown: (event: MouseEvent) => event.preventDefault(),
    onClick({ currentTarget }: MouseEvent<HTMLElement>) {
      onOpen?.();
      setAnchor(currentTarget);
    },
  };
  return (
    <>
      {icon ? (
        <Tooltip title={label}>
          <IconButton size="small" aria-label={label} {...control}>
            {icon}
          </IconButton>
        </Tooltip>
      ) : (
        <Button
          size="small"
          color="inherit"
          title={label}
          aria-description={text?.toString()}
          style={{ fontFamily: font }}
          endIcon={<ExpandIcon />}
          {...control}
        >
          <span aria-hidden="true">{text}</span>
        </Button>
      )}
      {isPalette ? (
        <Popover
          open={!!anchor}
          anchorEl={anchor}
          anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
          onClose={close}
        >
          {anchor && children(choose)}
        </Popover>
      ) : (
        <Menu open={!!anchor} anchorEl={anchor} onClose={close}>
          {anchor && children(choose)}
        </Menu>
      )}
    </>
  );
}
