import { NAME_MS } from '@/kit/gridKeys';

/** Letters choose an entry in it, and in an open one they lead to an option. */
const CLOSED_LIST = '[role="combobox"]:not(input)';
const OPTION = '[role="option"], [role="menuitem"]';
const PRESSED = `button, summary, a[href], [type="checkbox"], [type="radio"], [role="button"], [role="link"], [role="tab"], ${CLOSED_LIST}`;
/** There the letters lead to an entry, and the next key chooses it. */
const LISTS = '[role="menu"], [role="listbox"]';
/** Who presses a button on purpose has not written a letter just before. */
const WRITING_MS = 2000;

/**
 * Who writes on while a button has the focus presses nothing, until the returned function is called.
 * Otherwise each space of the sentence would delete a row, or add one.
 */
export function ignoreTyping(): () => void {
  let letter: KeyboardEvent | undefined;
  /** What was typed to find an entry of a list. */
  let name = { typed: '', at: 0 };
  let isSpaceInName = false;

  /** Comes for what would be written in a field, and for no shortcut. */
  function follow(event: KeyboardEvent): void {
    if (isPress(event) || !(event.target instanceof Element)) return;
    if (event.target.matches(PRESSED) && !event.target.closest(LISTS)) letter = event;
  }

  function onKeyDown(event: KeyboardEvent): void {
    const isIn = isInName(event);
    // It comes up after the next letter is down.
    if (event.key === ' ') isSpaceInName = isIn;
    if (!isIn) ignore(event);
    // The list still reads it, but chooses nothing yet.
    else if (event.target instanceof Element && event.target.matches(OPTION))
      event.preventDefault();
  }

  /** The space in “1 Samuel” is one of its letters, and doesn’t choose the first book with a 1. */
  function isInName(event: KeyboardEvent): boolean {
    const { key, target, timeStamp: at } = event;
    if (!(target instanceof Element) || !target.matches(`${OPTION}, ${CLOSED_LIST}`)) return false;
    const before = at - name.at < NAME_MS ? name.typed : '';
    const typed = before + (key.length === 1 ? key.toLowerCase() : '');
    const isIn = key === ' ' && before !== '' && target.textContent.toLowerCase().startsWith(typed);
    name = { typed: isPress(event) && !isIn ? '' : typed, at };
    return isIn;
  }

  function ignore(event: KeyboardEvent): void {
    if (!letter || !isPress(event) || event.target !== letter.target) return;
    if (event.timeStamp - letter.timeStamp > WRITING_MS) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  /** Some buttons are pressed only now, and so is an entry of a menu. */
  function onKeyUp(event: KeyboardEvent): void {
    if (event.key === ' ' && isSpaceInName) event.preventDefault();
    else ignore(event);
  }

  const scope = new AbortController();
  const options = { signal: scope.signal, capture: true };
  document.addEventListener('keypress', follow, options);
  document.addEventListener('keydown', onKeyDown, options);
  document.addEventListener('keyup', onKeyUp, options);
  return () => scope.abort();
}

function isPress({ key }: KeyboardEvent): boolean {
  return key === ' ' || key === 'Enter';
}
