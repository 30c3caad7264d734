import type { KeyboardEvent, SyntheticEvent } from 'react';

/** Makes a piece of running text a link, for mouse and keyboard. Its events do not bubble. */
export function asLink(open: (event: SyntheticEvent) => void) {
  const onClick = (event: SyntheticEvent) => {
    event.stopPropagation();
    open(event);
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    onClick(event);
  };
  return { role: 'link', tabIndex: 0, onClick, onKeyDown };
}
