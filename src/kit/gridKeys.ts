import type { KeyboardEvent } from 'react';

/** Lets the arrow keys move the focus among the buttons of a grid, however many columns it has. */
export function moveFocusInGrid(event: KeyboardEvent<HTMLElement>): void {
  const buttons = [...event.currentTarget.querySelectorAll('button')];
  const index = buttons.indexOf(event.target as HTMLButtonElement);
  const current = buttons[index];
  if (!current || !event.key.startsWith('Arrow') || event.altKey) return;
  event.preventDefault();

  const isForward = event.key === 'ArrowRight' || event.key === 'ArrowDown';
  const ahead = isForward ? buttons.slice(index + 1) : buttons.slice(0, index).reverse();
  const isVertical = event.key === 'ArrowUp' || event.key === 'ArrowDown';
  const inColumn = ahead.find((button) => button.offsetLeft === current.offsetLeft);
  (isVertical ? inColumn : ahead[0])?.focus();
}
