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

export function useSidebar(isBesidePanel: boolean): Sidebar {
  const narrow = usePhoneWidth();
  // Also where a wide window becomes narrow, no drawer lies over the work before it is asked for.
  const [open, setOpen] = useState(false);
  const isRailChosen = useStored(storedRail);
  // The panel takes half of the window: the work needs what is left.
  const [isRailBesidePanel, setRailBesidePanel] = useState(true);
  const rail = isBesidePanel ? isRailBesidePanel : isRailChosen;
  return {
    narrow,
    open,
    rail,
    onToggleDrawer: () => setOpen(!open),
    onClose: () => setOpen(false),
    onToggleRail: () => (isBesidePanel ? setRailBesidePanel(!rail) : storedRail.set(!rail)),
    closeAndRun(go) {
      if (narrow) setOpen(false);
      go();
    },
  };
}
