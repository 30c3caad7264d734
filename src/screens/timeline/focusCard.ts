import type { SyntheticEvent } from 'react';

/** For a control that goes with its click: the keyboard would begin at the top of the window again. */
export function focusCard({ currentTarget }: SyntheticEvent): void {
  const title = currentTarget
    .closest('article')
    ?.querySelector<HTMLElement>('[aria-expanded], [aria-haspopup]');
  title?.focus({ preventScroll: true });
}
