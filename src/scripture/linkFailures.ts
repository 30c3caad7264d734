import { emit } from '@contract/events';
import { tryTo } from '@/utils/errorReports';
import { logHomeNav, recentTappedLink } from '@/utils/navigationLog';

/** Logs why a link failed, and tells the user in a short notice. */
export function reportLinkFailure(
  link: string,
  error: unknown,
  area?: string,
  message?: string,
): void {
  const detail = `link=${link} error=${errorText(error)}`;
  tryTo('log the failed link', () => logHomeNav('link-error-stayed', area || 'link', detail));
  emit('qm-link-toast', { message: message || 'That link could not be opened.' });
}

function errorText(error: unknown): string {
  const text = typeof error === 'string' ? error : (error as Error | null | undefined)?.message;
  return text || 'unknown error';
}

let isWatching = false;

/** Until the returned function is called, what fails just after a tap counts as that link's failure. */
export function watchLinkErrors(): () => void {
  if (isWatching) return () => {};
  isWatching = true;
  window.addEventListener('error', blameTappedLink);
  window.addEventListener('unhandledrejection', blameTappedLink);
  return () => {
    isWatching = false;
    window.removeEventListener('error', blameTappedLink);
    window.removeEventListener('unhandledrejection', blameTappedLink);
  };
}

function blameTappedLink(event: ErrorEvent | PromiseRejectionEvent): void {
  const link = recentTappedLink();
  // The engine's word that a layout will settle a frame later is no failure.
  if (!link || ('message' in event && event.message.startsWith('ResizeObserver loop'))) return;
  reportLinkFailure(link, 'reason' in event ? event.reason : (event.error ?? event.message), 'net');
  event.preventDefault();
}
