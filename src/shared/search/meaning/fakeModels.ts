import { vi } from 'vitest';

type Reply = object | string | number | undefined;

/**
 * Stands in for the model server, and for the data files, in a test: `replies` gives the answer to a
 * path, a status where the request is to fail, and nothing for what is to be refused.
 */
export function serveModels(replies: (path: string, body: Record<string, string>) => Reply) {
  const fetchBuilt = globalThis.fetch;
  const asked: string[] = [];
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    const { pathname } = new URL(address, 'http://localhost');
    const body = JSON.parse(typeof request?.body === 'string' ? request.body : '{}');
    const reply = replies(pathname, body);
    const isModel = /^\/(api|bible-llm)/.test(pathname);
    if (isModel) asked.push(pathname);
    if (typeof reply === 'number') return new Response(null, { status: reply });
    if (reply instanceof Float32Array) return new Response(reply.buffer as ArrayBuffer);
    if (reply !== undefined) return Response.json(reply);
    if (isModel) throw new TypeError('fetch failed');
    return fetchBuilt(address, request);
  });
  return asked;
}
