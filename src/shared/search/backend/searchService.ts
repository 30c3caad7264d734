/** Requests to the search service. */
import type { SearchServiceRequests } from '@contract/searchService';
import { isOnThisMachine } from '@contract/serviceAddress';
import { searchServiceHeaders, searchServiceUrl } from '@/store/account/searchServiceUrl';
import { sessionToken } from '@/store/account/session';

type ServiceRequest = keyof SearchServiceRequests;

export async function askSearchService<R extends ServiceRequest>(
  request: R,
  fields?: SearchServiceRequests[R]['request'],
  signal?: AbortSignal,
): Promise<Response> {
  const [method, path] = request.split(' ');
  const address = (await searchServiceUrl()) + path;
  if (method === 'GET') return fetch(address, { signal });
  const headers = await searchServiceHeaders();
  return fetch(address, { method, headers, signal, body: JSON.stringify(fields) });
}

/** True when asking would only wait: the service is elsewhere, and there is no network. */
export async function isOutOfReach(): Promise<boolean> {
  return navigator.onLine === false && !isOnThisMachine(new URL(await searchServiceUrl()));
}

/** The session's token, or nothing where somebody on the way could read it. */
export async function tokenForSearch(): Promise<string> {
  const address = new URL(await searchServiceUrl());
  const isPrivate = address.protocol === 'https:' || isOnThisMachine(address);
  return (isPrivate && (await sessionToken())) || '';
}
