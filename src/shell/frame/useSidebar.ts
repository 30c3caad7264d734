import { useState } from 'react';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { storedValue, useStored } from '@/store/storedValue';

export interface Sidebar {
  /** In a narrow window it is a drawer, in any other a column. */
  narrow: boolean;
  /** The drawer is open. */
  open: boolean;
  /** The column is folded to its icons. */
  rail: boolean;
  onToggleDrawer: () => void;
  onClose: () => void;
  onToggleRail: () => void;
  /** Goes somewhere, and takes the drawer out of the way. */
  closeAndRun: (go: () => void) => void;
}

const storedRail = storedValue('qm_sidebar_rail', { fallback: false });

export function useSidebar(): Sidebar {
  const narrow = usePhoneWidth();
  const [open, setOpen] = useState(!narrow);
  const rail = useStored(storedRail);
  return {
    narrow,
    open,
    rail,
    onToggleDrawer: () => setOpen(!open),
    onClose: () => setOpen(false),
    onToggleRail: () => storedRail.set(!rail),
    closeAndRun(go) {
      if (narrow) setOpen(false);
      go();
    },
  };
}
