import { backendBaseUrl } from './backendBaseUrl';

/** The search service's address, without a trailing slash: the account service has one too. */
export async function searchServiceUrl(): Promise<string> {
  return globalThis.quillmeridianHost?.settings.searchService || backendBaseUrl();
}
