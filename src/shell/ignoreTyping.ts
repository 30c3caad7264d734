const PRESSED =
  'button, summary, a[href], [type="checkbox"], [type="radio"], [role="button"], [role="link"], [role="tab"], [role="combobox"]:not(input)';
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

  /** Comes for what would be written in a field, and for no shortcut. */
  function follow(event: KeyboardEvent): void {
    if (isPress(event) || !(event.target instanceof Element)) return;
    if (event.target.matches(PRESSED) && !event.target.closest(LISTS)) letter = event;
  }

  function ignore(event: KeyboardEvent): void {
    if (!letter || !isPress(event) || event.target !== letter.target) return;
    if (event.timeStamp - letter.timeStamp > WRITING_MS) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  const scope = new AbortController();
  const options = { signal: scope.signal, capture: true };
  document.addEventListener('keypress', follow, options);
  document.addEventListener('keydown', ignore, options);
  // Some buttons are pressed only when the key comes up.
  document.addEventListener('keyup', ignore, options);
  return () => scope.abort();
}

function isPress({ key }: KeyboardEvent): boolean {
  return key === ' ' || key === 'Enter';
}
