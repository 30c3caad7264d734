import type { LogLevel, RendererErrorReport } from '@contract/channels';
import { ignoreErrors } from './ignoreErrors';

interface FailureInfo {
  componentStack?: string | null;
  /** What the failing part of the page was showing. */
  context?: string;
}

export function reportRendererError(where: string, error: unknown, info?: FailureInfo): void {
  const details = [info?.context && `\n${info.context}`, info].filter(Boolean);
  printOnly('error', `[${where}]`, error, ...details);
  ignoreErrors(() => sendToHost({ where, message: messageOf(error), stack: stackOf(error, info) }));
}

export function reportRendererMessage(where: string, text: string, level: LogLevel = 'info'): void {
  ignoreErrors(() => sendToHost({ where, message: text, stack: '', level }));
}

const REPEATS_MS = 60_000;
const PASSING_ON_MS = 5000;

interface WrittenLine {
  message: string;
  at: number;
  repeats: number;
}

const logged = new WeakSet<object>();
/** The lines of the last minute. */
const written = new Map<string, WrittenLine>();

/**
 * Writes one line on what the page could not do, but goes on after: `logFailure('save the sheet',
 * error)`. Who passes the error on may log it again: it stays one line. So does a failure that comes
 * over and over, with its count.
 */
export function logFailure(what: string, error: unknown): void {
  if (error instanceof Object) {
    // A request that was given up is no failure.
    if (logged.has(error) || partsOf(error).name === 'AbortError') return;
    logged.add(error);
  }
  printOnly('warn', `Could not ${what}:`, error);
  writeLine(`could not ${what}: ${messageOf(error)}`, messageOf(error));
}

function writeLine(line: string, message: string): void {
  const known = written.get(line);
  if (known) {
    known.repeats += 1;
    return;
  }
  const entry = { message, at: Date.now(), repeats: 0 };
  written.set(line, entry);
  reportRendererMessage('page', line, 'warn');
  setTimeout(() => {
    written.delete(line);
    const times = entry.repeats + 1;
    if (times > 1) reportRendererMessage('page', `${line} (${times} times in a minute)`, 'warn');
  }, REPEATS_MS);
}

let isFollowed = true;

/** For what its caller sends to the host by itself. */
export function printOnly(level: 'log' | 'warn' | 'error', ...parts: unknown[]): void {
  isFollowed = false;
  ignoreErrors(() => console[level](...parts));
  isFollowed = true;
}

/** What any part of the page warns of has its line in the log too. */
function followConsole(): void {
  for (const level of ['warn', 'error'] as const) {
    const print = console[level];
    console[level] = (...parts: unknown[]) => {
      print(...parts);
      if (isFollowed) logPrinted(parts);
    };
  }
}

function logPrinted(parts: unknown[]): void {
  if (parts.some((part) => part instanceof Object && logged.has(part))) return;
  const line = parts.map(messageOf).join(' ');
  // A failure that was logged where it happened, in the words of who passes it on.
  const since = Date.now() - PASSING_ON_MS;
  const isKnown = ({ message, at }: WrittenLine) => at > since && line.includes(message);
  if (written.has(line) || ![...written.values()].some(isKnown)) writeLine(line, line);
}

/** Runs a step that must not stop its caller: a failure gives undefined, and its line in the log. */
export function tryTo<T>(what: string, step: () => T): T | undefined {
  try {
    return step();
  } catch (error) {
    logFailure(what, error);
    return undefined;
  }
}

/** The same for a promise: `load().catch(failedTo('load the notes', []))`. */
export function failedTo<T = undefined>(what: string, value?: T): (error: unknown) => T {
  return (error) => {
    logFailure(what, error);
    return value as T;
  };
}

let isInstalled = false;

export function installErrorReporters(): void {
  if (typeof window === 'undefined' || isInstalled) return;
  isInstalled = true;
  followConsole();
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
