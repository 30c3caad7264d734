// The build's configuration reads this file too, and knows no JSX.

import Popper, { type PopperProps } from '@mui/material/Popper';
import { createElement, useEffect, useState } from 'react';

const IN_USE = ':hover, :focus-visible, :has(:focus-visible)';

/**
 * A control that is moved or drawn anew under the mouse never hears that the mouse has left it, and
 * its tooltip would stay for good.
 */
export function TooltipPopper({ open, anchorEl, ...props }: PopperProps) {
  const [isLeft, setLeft] = useState(false);
  useEffect(() => {
    if (!open || !(anchorEl instanceof Element)) return;
    const look = () => setLeft(!anchorEl.matches(IN_USE));
    document.addEventListener('pointermove', look);
    return () => document.removeEventListener('pointermove', look);
  }, [open, anchorEl]);
  return createElement(Popper, { ...props, anchorEl, open: open && !isLeft });
}
