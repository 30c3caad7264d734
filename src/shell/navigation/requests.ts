/*
 * Turns three events into moves of the shell. Each either navigates directly or, when a screen is
 * already current, emits qm-open-in-quadrant for the target. A scripture request is first made
 * into a target, which can fail, and leaves its traces in the store and the verse history before
 * the move.
 */
import { emit, on } from '@contract/events';
import type { OpenScriptureRequest } from '@contract/navigation';
import { reportLinkFailure } from '@/scripture/linkFailures';
import { buildScriptureNav } from '@/scripture/navigation';
import { verseHistory } from '@/scripture/verseHistory';
import { refLabel } from '@/scripture/verseRef';
import { kvStore } from '@/store/kvStore';
import { tryTo } from '@/utils/errorReports';
import type { Navigation } from './navigation';

/** Handles the events by which any room asks for a screen, until the returned function is called. */
export function handleNavigationEvents(navigation: Navigation): () => void {
  const stops = [
    on('openScripture', (request) => openScripture(request, navigation)),
    on('qm-navigate-module', (request) => {
      // A request that is absent or names no module is dropped without a report.
      if (request?.module) navigation.navigateToModule(request.module, request.data);
    }),
    on('qm-open-web-viewer', (data) => {
      const module = 'WEB VIEWER';
      // The event gets an empty object where data is missing, while navigateToModule gets it as it
      // came.
      if (navigation.state().current) emit('qm-open-in-quadrant', { module, data: data ?? {} });
      else navigation.navigateToModule(module, data);
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

function openScripture(request: OpenScriptureRequest, navigation: Navigation): void {
  const target = buildScriptureNav(request);
  // Leaving here keeps a reference that cannot be opened out of the history and the screen as it
  // was.
  if ('error' in target) {
    reportLinkFailure(refLabel(request), target.error, 'openScripture', target.message);
    return;
  }
  const { current } = navigation.state();
  // The module is noted before the move, while the state still says NOTES.
  if (current === 'NOTES')
    tryTo('keep the way back to the notes', () =>
      kvStore.setItem('qm_notes_sent_to', target.module),
    );
  if (target.module === 'BIBLE TEXTS') verseHistory.push(target.data);
  // Searching from the first panel, a reader that is open anywhere is used again.
  if (current) emit('qm-open-in-quadrant', { ...target, minIndex: 0 });
  else navigation.navigateToModule(target.module, target.data);
}
