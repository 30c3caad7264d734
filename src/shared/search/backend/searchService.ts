/** Requests to the search service. */
import type { SearchServiceRequests } from '@contract/searchService';
import { isOnThisMachine } from '@contract/serviceAddress';
import { askBackEnd } from '@/store/account/askBackEnd';
import { searchServiceHeaders, searchServiceUrl } from '@/store/account/searchServiceUrl';
import { sessionToken } from '@/store/account/session';

type ServiceRequest = keyof SearchServiceRequests;

/**
 * The request's name holds both method and path: "POST /quick-search" is split at the space. The
 * reply comes back whatever its status, so callers check `ok` themselves.
 */
export async function askSearchService<R extends ServiceRequest>(
  request: R,
  fields?: SearchServiceRequests[R]['request'],
  signal?: AbortSignal,
): Promise<Response> {
  const [method, path = ''] = request.split(' ');
  const service = await searchServiceUrl();
  // A GET sends neither `fields` nor the service's headers.
  if (method === 'GET') return askBackEnd(service, path, { signal });
  const headers = await searchServiceHeaders();
  return askBackEnd(service, path, { method, headers, signal, body: JSON.stringify(fields) });
}

/** The session's token, or nothing where somebody on the way could read it. */
export async function tokenForSearch(): Promise<string> {
  const address = new URL(await searchServiceUrl());
  const isPrivate = address.protocol === 'https:' || isOnThisMachine(address);
  // The session is asked for its token only if the address uses HTTPS or is on this machine.
  // Otherwise, or without a session token, the result is an empty string.
  return (isPrivate && (await sessionToken())) || '';
}
