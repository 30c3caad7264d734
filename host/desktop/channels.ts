import type { ReportChannel, Reports, RequestChannel, Requests } from '../../contract/channels';
import type { AppWindow } from './appWindow';

type Handler = (payload: never, from: AppWindow) => unknown;

type Answer<T> = T | Promise<T> | (undefined extends T ? Promise<void> : never);

const handlers = new Map<string, Handler>();

/** Answers a question that pages ask; an error becomes the page's rejected promise. */
export function answer<C extends RequestChannel>(
  channel: C,
  handler: (ask: Requests[C]['ask'], from: AppWindow) => Answer<Requests[C]['answer']>,
): void {
  handlers.set(channel, handler as Handler);
}

/** Takes what pages tell the host. */
export function receive<C extends ReportChannel>(
  channel: C,
  handler: (report: Reports[C], from: AppWindow) => void,
): void {
  handlers.set(channel, handler as Handler);
}

export function handlerOf(channel: string): Handler | undefined {
  return handlers.get(channel);
}
