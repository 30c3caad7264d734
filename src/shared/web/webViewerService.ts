/** What the Web Viewer does outside its own screen, for as long as the page lives. */

import type { Messages } from '@contract/channels';
import { emit, on } from '@contract/events';
import { readSessionRaw } from '@/store/account/session';
import { watchMainWindow } from '@/store/platform';
import { copyToClipboard } from '@/utils/clipboard';
import { citeWebPage, quoteWithCitation } from './citeWebPage';
import { openLink } from './openLink';
import { refreshViewerPolicy } from './viewerPolicy';
import { getViewerPrefs } from './viewerPrefs';
import { onViewer, viewerIsInThisWindow, viewerPrepare } from './webViewerBridge';

/**
 * One mark for the whole module: two sets of listeners would ask for the policy twice and copy
 * each passage twice.
 */
let isInstalled = false;

/**
 * Returns the function that takes everything down again. A second call while installed gets one
 * that does nothing, so it cannot stop the service of the first caller.
 */
export function installWebViewerService(): () => void {
  if (isInstalled) return () => {};
  isInstalled = true;
  let session = readSessionRaw();

  // The event may come without a change of session, so the raw record is compared with the last
  // one seen. A new last_checked alone is enough to ask for the policy again.
  function followSession(): void {
    const current = readSessionRaw();
    if (current === session) return;
    session = current;
    refreshPolicy();
  }

  // Capturing: it sees a click before the page's own handlers.
  document.addEventListener('click', openOutsideLink, true);
  // Removal must name the same function and the same capture flag, or the listener stays.
  document.addEventListener('pointerover', prepareForLink, true);
  refreshPolicy();
  const stops = [
    onViewer('viewer-external-link', ({ url }) => openLink(url)),
    onViewer('viewer-new-tab', ({ url }) => openLink(url, { forceViewer: true })),
    onViewer('viewer-copy', copyWithCitation),
    onViewer('viewer-clipboard', ({ text }) => void copyToClipboard(text)),
    on('qm-session-changed', followSession),
    watchMainWindow(refreshPolicy),
    () => document.removeEventListener('click', openOutsideLink, true),
    () => document.removeEventListener('pointerover', prepareForLink, true),
  ];
  // The mark is cleared last, after which the service can be installed anew.
  return () => {
    for (const stop of stops) stop();
    isInstalled = false;
  };
}

function refreshPolicy(): void {
  // A failed refresh is only logged, so installing and signing in go on without it.
  if (viewerIsInThisWindow()) refreshViewerPolicy().catch(console.warn);
}

function openOutsideLink(event: MouseEvent): void {
  // Button 0 is the main one. A click that an earlier handler has already dealt with is left
  // alone.
  const link = event.button === 0 && !event.defaultPrevented && outsideLinkOf(event);
  if (!link) return;
  // Without this the application's own page would be replaced by the link's target.
  event.preventDefault();
  openLink(link.href);
}

/** The outside browser starts while the user is about to click. */
function prepareForLink(event: Event): void {
  // While links go to the outside browser nothing is prepared, but the listener stays, as the user
  // may change the preference later.
  if (!outsideLinkOf(event) || !getViewerPrefs().openLinksInViewer) return;
  // One link is enough: from here on, moving the pointer costs nothing until the next
  // installation.
  document.removeEventListener('pointerover', prepareForLink, true);
  viewerPrepare();
}

function outsideLinkOf({ target }: Event): HTMLAnchorElement | undefined {
  // The target is often an element inside the link; the document itself can be one too and has no
  // closest.
  const link = target instanceof Element && target.closest<HTMLAnchorElement>('a[href]');
  if (!link || link.hasAttribute('download') || link.closest('[data-no-webviewer]')) return;
  // The browser has resolved the address by now, so "/here" and "#part" carry the page's own
  // origin and are not outside.
  const isOutside = /^https?:$/.test(link.protocol) && link.origin !== location.origin;
  return isOutside ? link : undefined;
}

async function copyWithCitation({ tabId, text, meta }: Messages['viewer-copy']): Promise<void> {
  // An empty selection must not overwrite what the clipboard holds.
  if (!text.trim()) return;
  const { note } = citeWebPage(meta);
  const copy = quoteWithCitation(text, note);
  await copyToClipboard(copy.text, copy.html);
  // Sent only after the copy has finished; if that fails with an error, nobody is told of a
  // success.
  emit('qm-webviewer-copied', { tabId, citation: note.text });
}
