import type { AppWindow } from './desktop/appWindow';
import { unlessGone } from './desktop/unlessGone';
import { log } from './log';

/** A page that fails again this soon after its reload stays down. */
const PAUSE_MS = 60_000;
const DELAY_MS = 500;

/** Reloads a window whose page process has died, and tells why it died. */
export function reloadAfterCrash(window: AppWindow, onGone: (reason: string) => void): void {
  let lastReload = Number.NEGATIVE_INFINITY;
  window.on('gone', (details) => {
    log.error('[renderer] gone', JSON.stringify(details));
    if (details.reason === 'clean-exit') return;
    onGone(details.reason || 'crashed');
    if (Date.now() - lastReload <= PAUSE_MS) return;
    lastReload = Date.now();
    setTimeout(() => unlessGone(window.reload()), DELAY_MS);
  });
}
