/**
 * Notes the time of the latest key press in the window, and lets callers wait until two seconds
 * have passed since it.
 */
const PAUSE_MS = 2000;
/**
 * Before the first key the wait comes out as minus infinity, so typingPause returns at once.
 */
let lastKey = Number.NEGATIVE_INFINITY;

// Captured at the window, because the frame's shadow root stops keydown from bubbling up to it.
addEventListener('keydown', () => (lastKey = performance.now()), true);

/** Resolves once the user has stopped typing. */
export async function typingPause(): Promise<void> {
  for (;;) {
    // Worked out anew after each sleep: a key pressed 1500 ms into the wait leaves another 1500 ms
    // when the timer fires.
    const wait = lastKey + PAUSE_MS - performance.now();
    if (wait <= 0) return;
    await new Promise((resolve) => setTimeout(resolve, wait));
  }
}
