import type { ReportChannel, Reports, RequestChannel, Requests } from '@contract/channels';
import type { AppWindow } from './appWindow';

type Handler = (payload: never, from: AppWindow) => unknown;

type Result<T> = T | Promise<T> | (undefined extends T ? Promise<void> : never);

const handlers = new Map<string, Handler>();

/** Handles a request of the pages; an error becomes the page's rejected promise. */
export function handle<C extends RequestChannel>(
  channel: C,
  handler: (request: Requests[C]['request'], from: AppWindow) => Result<Requests[C]['response']>,
): void {
  handlers.set(channel, handler as Handler);
}

/** Handles what pages send without waiting for a response. */
export function on<C extends ReportChannel>(
  channel: C,
  handler: (report: Reports[C], from: AppWindow) => void,
): void {
  handlers.set(channel, handler as Handler);
}

export function handlerOf(channel: string): Handler | undefined {
  return handlers.get(channel);
}
