import type { ReportChannel, Reports, RequestChannel, Requests } from '@contract/channels';
import type { AppWindow } from './appWindow';

type Handler = (payload: never, from: AppWindow) => unknown;

type Result<T> = T | Promise<T> | (undefined extends T ? Promise<void> : never);

/** A channel's own rule of access; `proceed` calls its handler. */
export type RequestRules = {
  [C in RequestChannel]?: (
    request: Requests[C]['request'],
    from: AppWindow,
    proceed: () => Promise<Requests[C]['response']>,
  ) => Promise<Requests[C]['response']>;
};

/** Throws to refuse the request. */
type DefaultCheck = (channel: RequestChannel, from: AppWindow) => void;

const handlers = new Map<string, Handler>();
let guard: { rules: RequestRules; check: DefaultCheck } | undefined;

/** Every request goes through its channel's rule, or else through the check. */
export function guardChannels(rules: RequestRules, check: DefaultCheck): void {
  guard = { rules, check };
}

/** Handles a request of the pages; an error becomes the page's rejected promise. */
export function handle<C extends RequestChannel>(
  channel: C,
  handler: (request: Requests[C]['request'], from: AppWindow) => Result<Requests[C]['response']>,
): void {
  handlers.set(channel, (request, from) => {
    const rule = guard?.rules[channel];
    if (rule) return rule(request, from, async () => (await handler(request, from)) as never);
    guard?.check(channel, from);
    return handler(request, from);
  });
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
