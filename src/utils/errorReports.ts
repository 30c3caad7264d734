import type { LogLevel, RendererErrorReport } from '@contract/channels';
import { ignoreErrors } from './ignoreErrors';

interface FailureInfo {
  componentStack?: string | null;
  /** What the failing part of the page was showing. */
  context?: string;
}

export function reportRendererError(where: string, error: unknown, info?: FailureInfo): void {
  const details = [info?.context && `\n${info.context}`, info].filter(Boolean);
  ignoreErrors(() => console.error(`[${where}]`, error, ...details));
  ignoreErrors(() => sendToHost({ where, message: messageOf(error), stack: stackOf(error, info) }));
}

export function reportRendererMessage(where: string, text: string, level: LogLevel = 'info'): void {
  ignoreErrors(() => sendToHost({ where, message: text, stack: '', level }));
}

const REPEATS_MS = 60_000;
const logged = new WeakSet<object>();
/** How often each line was held back since it was last written. */
const repeats = new Map<string, number>();

/**
 * Writes one line on what the page could not do, but goes on after: `logFailure('save the sheet',
 * error)`. Who passes the error on may log it again: it stays one line. So does a failure that comes
 * over and over, with its count.
 */
export function logFailure(what: string, error: unknown): void {
  if (error instanceof Object) {
    if (logged.has(error)) return;
    logged.add(error);
  }
  const message = messageOf(error);
  const line = `${what}: ${message}`;
  const held = repeats.get(line);
  repeats.set(line, (held ?? -1) + 1);
  if (held !== undefined) return;
  ignoreErrors(() => console.warn(`Could not ${what}:`, error));
  reportRendererMessage('page', `could not ${line}`, 'warn');
  setTimeout(() => {
    const count = repeats.get(line);
    repeats.delete(line);
    if (count) reportRendererMessage('page', `could not ${line} (${count} times more)`, 'warn');
  }, REPEATS_MS);
}

/** Safe to call again: a window takes the same listener only once. */
export function installErrorReporters(): void {
  if (typeof window === 'undefined') return;
  window.addEventListener('error', reportUncaught);
  window.addEventListener('unhandledrejection', reportRejection);
}

export function messageOf(error: unknown): string {
  const text = ignoreErrors(() => String(partsOf(error).message || (error ?? '')));
  return text || 'Unknown error';
}

function stackOf(error: unknown, info?: FailureInfo): string {
  const stacks = [partsOf(error).stack, info?.componentStack].filter(Boolean);
  const stack = stacks.join('\n--- component stack ---\n');
  return info?.context ? `${stack}\n--- context ---\n${info.context}` : stack;
}

/** Anything can be thrown. */
function partsOf(error: unknown): Partial<Error> {
  return error ?? {};
}

function reportUncaught(event: ErrorEvent): void {
  // The browser only says that some observers will run in the next frame.
  if (!event.error && event.message?.startsWith('ResizeObserver loop')) return;
  reportRendererError('window.onerror', event.error ?? event.message);
}

function reportRejection(event: PromiseRejectionEvent): void {
  reportRendererError('unhandledrejection', event.reason);
}

function sendToHost(report: RendererErrorReport): void {
  globalThis.quillmeridianHost?.send('renderer-error', report);
}
