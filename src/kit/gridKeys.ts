import type { KeyboardEvent } from 'react';

/** After a longer pause the letters that are typed begin another name. */
export const NAME_MS = 750;

let name = { typed: '', at: 0 };

/**
 * Lets the keys move the focus among the buttons of a grid: the arrows, however many columns it has, and
 * the first letters of a name, as in a menu.
 */
export function moveFocusInGrid(event: KeyboardEvent<HTMLElement>): void {
  const buttons = [...event.currentTarget.querySelectorAll('button')];
  const index = buttons.indexOf(event.target as HTMLButtonElement);
  if (index < 0 || event.altKey || event.ctrlKey || event.metaKey) return;
  const next = event.key.startsWith('Arrow')
    ? buttonBeside(buttons, index, event.key)
    : buttonNamed(buttons, index, event);
  if (!next) return;
  event.preventDefault();
  next.focus();
}

function buttonBeside(buttons: HTMLElement[], index: number, key: string): HTMLElement | undefined {
  const isForward = key === 'ArrowRight' || key === 'ArrowDown';
  const ahead = isForward ? buttons.slice(index + 1) : buttons.slice(0, index).reverse();
  const isVertical = key === 'ArrowUp' || key === 'ArrowDown';
  const inColumn = ahead.find((button) => button.offsetLeft === buttons[index]?.offsetLeft);
  return isVertical ? inColumn : ahead[0];
}

function buttonNamed(
  buttons: HTMLElement[],
  index: number,
  { key, timeStamp: at }: Pick<KeyboardEvent, 'key' | 'timeStamp'>,
): HTMLElement | undefined {
  if (key.length > 1) return undefined;
  const typed = (at - name.at < NAME_MS ? name.typed : '') + key.toLowerCase();
  // The same letter again leads on to the next one.
  const first = typed.length > 1 ? index : index + 1;
  const inOrder = [...buttons.slice(first), ...buttons.slice(0, first)];
  const labelOf = (button: HTMLElement) => button.textContent.toLowerCase();
  const found =
    inOrder.find((button) => labelOf(button) === typed) ??
    inOrder.find((button) => labelOf(button).startsWith(typed));
  name = { typed: found ? typed : '', at };
  return found;
}
