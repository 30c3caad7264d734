import { backendBaseUrl } from './backendBaseUrl';
import { sessionToken } from './session';

/** The search service's address, without a trailing slash: the account service has one too. */
export async function searchServiceUrl(): Promise<string> {
  return globalThis.quillmeridianHost?.settings.searchService || backendBaseUrl();
}

/**
 * A congregation's service has its language model write for members only, and lets strangers search
 * but little; the one on this machine asks for no token, and no other service gets one.
 */
export async function searchServiceHeaders(): Promise<Record<string, string>> {
  const host = globalThis.quillmeridianHost;
  const isCongregations = host?.settings.accountService && !host.settings.searchService;
  const token = isCongregations ? await sessionToken() : null;
  return {
    'Content-Type': 'application/json',
    ...(token && { Authorization: `Bearer ${token}` }),
  };
}
