import { isWebAddress } from '@core/text/addressToUrl';
import type { Protocol } from 'devtools-protocol';
import type { AppWindow } from './appWindow';
import { APP_ORIGIN } from './browser';
import { unlessGone } from './unlessGone';

type Pattern = { urlPattern: string; resourceType: Protocol.Network.ResourceType };

const DOCUMENTS: Pattern = { urlPattern: '*', resourceType: 'Document' };
/** What code sends; the page's own files need no asking. */
const SENT_BY_CODE: Pattern[] = (['XHR', 'Fetch', 'EventSource', 'Ping', 'Other'] as const).map(
  (resourceType) => ({ urlPattern: '*', resourceType }),
);

/**
 * Keeps a window on the application's own origin: an address that would take its place, or open a
 * window of its own, is followed elsewhere. With a filter, it is asked about every request that the
 * page's code sends.
 */
export async function guardRequests(
  window: AppWindow,
  followLink: (address: string) => void,
  mayRequest?: (address: string) => boolean,
): Promise<void> {
  window.onProtocol('Page.windowOpen', ({ url }) => {
    if (isWebAddress(url) && !url.startsWith(`${APP_ORIGIN}/`)) followLink(url);
  });
  window.on('request', ({ requestId, request, resourceType, frameId }) => {
    const leaves =
      resourceType === 'Document' &&
      frameId === window.targetId &&
      !request.url.startsWith(`${APP_ORIGIN}/`);
    if (leaves) followLink(request.url);
    const isAllowed = !leaves && (mayRequest?.(request.url) ?? true);
    unlessGone(
      isAllowed
        ? window.command('Fetch.continueRequest', { requestId })
        : window.command('Fetch.failRequest', { requestId, errorReason: 'Aborted' }),
    );
  });
  await window.command('Fetch.enable', {
    patterns: mayRequest ? [DOCUMENTS, ...SENT_BY_CODE] : [DOCUMENTS],
  });
}
