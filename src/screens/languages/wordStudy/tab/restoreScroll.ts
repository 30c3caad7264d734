const TRY_MS = 100;
const SETTLED_MS = 1200;
const TIMEOUT_MS = 8000;
const USER_INPUT = ['wheel', 'pointerdown', 'keydown'];

/**
 * Scrolls an area to where it was, and holds it there while its content still grows. The user's
 * first input ends it, as does the returned function.
 */
export function restoreScroll(
  host: Element,
  findArea: () => Element | null | undefined,
  offset: number,
  onDone: () => void,
): () => void {
  const started = performance.now();
  const watching = new AbortController();
  let height = 0;
  let restingSince = Infinity;

  function stop(): void {
    if (watching.signal.aborted) return;
    watching.abort();
    clearInterval(timer);
    onDone();
  }

  function place(): void {
    const now = performance.now();
    const area = findArea();
    const isReady =
      area && area.clientHeight > 0 && area.scrollHeight - area.clientHeight >= offset - 1;
    if (isReady) {
      const isMoved = area.scrollHeight !== height || Math.abs(area.scrollTop - offset) >= 2;
      height = area.scrollHeight;
      if (isMoved) area.scrollTop = offset;
      if (isMoved || restingSince === Infinity) restingSince = now;
    }
    if (now - restingSince > SETTLED_MS || now - started > TIMEOUT_MS) stop();
  }

  const timer = setInterval(place, TRY_MS);
  for (const input of USER_INPUT)
    host.addEventListener(input, stop, { capture: true, signal: watching.signal });
  place();
  return stop;
}
