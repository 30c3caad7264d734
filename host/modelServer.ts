/*
 * Hands model requests to the server at the given address and returns status and text. Failures
 * become an `error` field for the channel, while direct callers of `askModelServer` get a
 * rejection.
 */
import { MODEL_SERVER_PATHS, type ModelRequest } from '@contract/modelServer';
import { handle } from './desktop/channels';

/** Passes requests on to the model server, which refuses those that come from a page of its own. */
export function serveModels(address: string | null): void {
  handle('model-server', async (request) => {
    if (!address) return { error: 'there is no model server' };
    return askModelServer(address, request).catch((error) => ({ error: error.message }));
  });
}

export async function askModelServer(
  address: string,
  { path, body, timeout }: ModelRequest,
): Promise<{ status: number; text: string }> {
  // The path is checked at run time too, since types do not bind what arrives over a channel.
  if (!MODEL_SERVER_PATHS.includes(path)) throw new Error(`not a model's path: ${path}`);
  // Only an undefined body makes a GET. A timeout of 0 or none sets no limit.
  const response = await fetch(address + path, {
    ...(body !== undefined && {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body,
    }),
    signal: timeout ? AbortSignal.timeout(timeout) : undefined,
  });
  return { status: response.status, text: await response.text() };
}
