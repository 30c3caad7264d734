import { MODEL_SERVER_PATHS, type ModelReply, type ModelRequest } from '@contract/modelServer';
import { handle } from './desktop/channels';

/** Passes requests on to the model server, which refuses those that come from a page of its own. */
export function serveModels(address: string | null): void {
  handle('model-server', async (request) => {
    if (!address) throw new Error('there is no model server');
    return askModelServer(address, request);
  });
}

export async function askModelServer(
  address: string,
  { path, body, timeout }: ModelRequest,
): Promise<ModelReply> {
  if (!MODEL_SERVER_PATHS.includes(path)) throw new Error(`not a model's path: ${path}`);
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
