import { backendBaseUrl } from './backendBaseUrl';
import { sessionToken } from './session';

/** The search service's address, without a trailing slash: the account service has one too. */
export async function searchServiceUrl(): Promise<string> {
  return globalThis.quillmeridianHost?.settings.searchService || backendBaseUrl();
}

/**
 * For what the service has its language model write. A congregation's does so for its members only;
 * the one on this machine asks for no token, and no other service gets one.
 */
export async function modelRequestHeaders(): Promise<Record<string, string>> {
  const { accountService, searchService } = globalThis.quillmeridianHost?.settings ?? {};
  const token = accountService && !searchService ? await sessionToken() : null;
  return {
    'Content-Type': 'application/json',
    ...(token && { Authorization: `Bearer ${token}` }),
  };
}
