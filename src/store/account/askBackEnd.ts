import type { HostBridge } from '@contract/channels';

const LOOK_AGAIN_MS = 60_000;
const ANSWERS_WITHIN_MS = 10_000;
/** Also what a web server replies in place of a service that is down. */
const UNABLE = [404, 502, 503, 504];

const looked = new Map<string, { at: number; isAway: Promise<boolean> }>();

/**
 * Asks the search of the library or the assistant. Where a congregation's service is away or unable,
 * the program's own reply, which have the same books.
 */
export async function askBackEnd(
  service: string,
  path: string,
  request: RequestInit = {},
): Promise<Response> {
  const host = globalThis.quillmeridianHost;
  const isElsewhere = host?.settings.accountService || host?.settings.searchService;
  if (!host || !isElsewhere) return fetch(service + path, request);

  const early = (await isAway(service)) ? await askOwn(host, path, request) : null;
  // A question that the service has taken is known to it alone.
  if (early && early.status !== 404) return early;
  const asked = fetch(service + path, request);
  const reply = await asked.catch((error: Error) => {
    if (error instanceof TypeError || error.name === 'TimeoutError') return null;
    throw error;
  });
  if (reply && !UNABLE.includes(reply.status)) return reply;
  const own = early ?? (await askOwn(host, path, request));
  return own.ok ? own : (reply ?? asked);
}

/** An answer may take long, but whether anybody is there shows at once. */
function isAway(service: string): Promise<boolean> {
  const last = looked.get(service);
  if (last && Date.now() - last.at < LOOK_AGAIN_MS) return last.isAway;
  const signal = AbortSignal.timeout(ANSWERS_WITHIN_MS);
  const isAway = fetch(`${service}/`, { signal }).then(
    () => false,
    // Ignored: whatever keeps the service from replying.
    () => true,
  );
  looked.set(service, { at: Date.now(), isAway });
  return isAway;
}

async function askOwn(host: HostBridge, path: string, { method = 'GET', body }: RequestInit) {
  const [route, query] = path.split('?');
  const fields = body ? JSON.parse(String(body)) : Object.fromEntries(new URLSearchParams(query));
  const reply = await host.invoke('own-back-ends', { name: `${method} ${route}`, fields });
  return Response.json(reply.body, { status: reply.status });
}
