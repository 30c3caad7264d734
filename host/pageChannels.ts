/*
 * Answers small requests from the pages, logs their errors and hands passages on to be presented.
 * The last passage is kept, so that a presentation window that becomes ready later still gets it.
 * The returned functions let the host drop that passage or note a crash for the main window to ask
 * about.
 */
import { readFileSync } from 'node:fs';
import type { PresentationPassage } from '@contract/passage';
import { isOutdated } from './account/writeGuard';
import { handle, on } from './desktop/channels';
import { openOutside } from './desktop/openOutside';
import { log } from './log';

const STACK_LIMIT = 4000;

/** Handles what every page may ask, and carries the passage from study to presentation window. */
export function servePages(version: string, present: (passage: PresentationPassage) => void) {
  let lastPassage: PresentationPassage | undefined;
  /** Why the main window's page process last ended; only the first read sees it. */
  let rendererGone: string | null = null;

  handle('app-version', () => version);
  handle('open-outside', ({ url }) => openOutside(url));
  handle('renderer-gone', (_, from) => {
    if (!from.isMain) return null;
    const reason = rendererGone;
    // Cleared once read, so a later reload does not report the same crash again.
    rendererGone = null;
    return reason;
  });

  on('renderer-error', ({ where, message, stack, level }) => {
    const line = [`[renderer] ${where || 'error'}`, message ?? ''];
    if (level === 'info' || level === 'warn') log[level](...line);
    else log.error(...line, `\n${(stack ?? '').slice(0, STACK_LIMIT)}`);
  });

  on('passage-changed', (passage, from) => {
    // Checked before anything is stored, or an outdated page's passage would come back at the next
    // `presentation-ready`.
    if (isOutdated(from)) return;
    lastPassage = passage;
    present(passage);
  });
  on('presentation-ready', () => {
    if (lastPassage) present(lastPassage);
  });

  return {
    forgetPassage(): void {
      lastPassage = undefined;
    },
    rememberCrash(reason: string): void {
      rendererGone = reason;
    },
  };
}

export function applicationVersion(packageFile: string): string {
  try {
    return JSON.parse(readFileSync(packageFile, 'utf8')).version;
  } catch {
    // An unreadable or malformed package file gives an empty version instead of an error.
    return '';
  }
}
