/** Counts how long the page is hidden: its timers run late then, and durations say little. */
export function trackHiddenTime() {
  let total = 0;
  let hiddenSince = document.hidden ? performance.now() : undefined;

  function follow(): void {
    total = hiddenMs();
    hiddenSince = document.hidden ? performance.now() : undefined;
  }
  function hiddenMs(): number {
    return total + (hiddenSince === undefined ? 0 : performance.now() - hiddenSince);
  }
  document.addEventListener('visibilitychange', follow);
  return { hiddenMs, stop: () => document.removeEventListener('visibilitychange', follow) };
}
