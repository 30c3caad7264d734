const GUARD_MS = 700;

/** While the user draws, the text can neither be selected nor clicked. */
export function setDrawing(isOn: boolean): void {
  document.documentElement.classList.toggle('qm-ink-on', isOn);
  getSelection()?.removeAllRanges();
  guardClicks();
}

export function setErasing(isOn: boolean): void {
  document.documentElement.classList.toggle('qm-ink-erasing', isOn);
}

/** The tap that starts or ends drawing must not also select a verse or open a menu. */
function guardClicks(): void {
  globalThis.__qmInkGuardUntil = Date.now() + GUARD_MS;
  const options = { capture: true, signal: AbortSignal.timeout(GUARD_MS) };
  for (const type of ['mousedown', 'mouseup', 'touchend', 'click'])
    addEventListener(type, stopOutsideTools, options);
}

function stopOutsideTools(event: Event): void {
  if (event.target instanceof Element && event.target.closest('[data-qm-ink-ui]')) return;
  event.stopPropagation();
  if (event.type === 'click') event.preventDefault();
}
