/*
 * Wraps MUI's `Drawer` so that it is mounted inside one screen's element and not over the whole
 * window. Root, backdrop and paper are all positioned absolutely, which needs a `screen` element
 * that is itself positioned. The caller holds the open state, and `onClose` merely asks for a
 * change.
 */
import Drawer, { type DrawerProps } from '@mui/material/Drawer';
import type { AriaAttributes, ReactNode, RefObject } from 'react';

interface Props extends Pick<AriaAttributes, 'aria-label' | 'aria-labelledby'> {
  /** The element that it covers: other panes stay free. */
  screen: RefObject<HTMLElement | null>;
  isOpen: boolean;
  onClose(): void;
  width: string;
  children: ReactNode;
}

const OVER_SCREEN = { position: 'absolute' } satisfies DrawerProps['sx'];

/** A drawer at the right side of one screen. */
export function ScreenDrawer({ screen, isOpen, onClose, width, children, ...names }: Props) {
  // The paper has a fixed position of its own in MUI, so the absolute one must be repeated here.
  const sx = { ...OVER_SCREEN, width, bgcolor: 'background.paper', color: 'text.primary' };
  return (
    <Drawer
      anchor="right"
      open={isOpen}
      onClose={onClose}
      container={() => screen.current}
      disableScrollLock
      sx={OVER_SCREEN}
      slotProps={{ backdrop: { sx: OVER_SCREEN }, paper: { sx, ...names } }}
    >
      {children}
    </Drawer>
  );
}
