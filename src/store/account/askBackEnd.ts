/** Each try may wait long for a service that never replies. */
const ASK_AGAIN_MS = 60_000;
/** Also what a web server replies in place of a service that is down. */
const UNABLE = [404, 502, 503, 504];

const awayUntil = new Map<string, number>();

/**
 * Asks the search of the library or the assistant. Where a congregation's service is away or unable,
 * those of this program reply, which has the same books.
 */
export async function askBackEnd(
  service: string,
  path: string,
  request: RequestInit = {},
): Promise<Response> {
  const { accountService, searchService } = globalThis.quillmeridianHost?.settings ?? {};
  const isOwn = !accountService && !searchService;
  if (isOwn) return fetch(service + path, request);

  const early = Date.now() < (awayUntil.get(service) ?? 0) ? await askOwn(path, request) : null;
  if (early?.ok) return early;
  const asked = fetch(service + path, request);
  const reply = await asked.catch((error: Error) => {
    const isAway = error instanceof TypeError || error.name === 'TimeoutError';
    if (!isAway) throw error;
    awayUntil.set(service, Date.now() + ASK_AGAIN_MS);
    return null;
  });
  if (reply && !UNABLE.includes(reply.status)) return reply;
  const own = early ?? (await askOwn(path, request));
  return own?.ok ? own : (reply ?? asked);
}

async function askOwn(path: string, { method = 'GET', body }: RequestInit) {
  const [route, query] = path.split('?');
  const fields = body ? JSON.parse(String(body)) : Object.fromEntries(new URLSearchParams(query));
  const name = `${method} ${route}`;
  const reply = await globalThis.quillmeridianHost?.invoke('own-back-ends', { name, fields });
  return reply ? Response.json(reply.body, { status: reply.status }) : null;
}
