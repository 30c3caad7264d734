declare global {
  /** Set by the host in the main window of a test run. */
  var __QM_TEST_MODE: boolean | undefined;
}

const ASSISTANT_PATHS = ['ai', 'qmbot', 'qm-bot', 'sermon', 'sermons', 'bible-llm'];
const SEARCH_PATHS = ['search', 'search-v2', 'search-render'];

/** Addresses without a host are judged by their path alone: no back end has this name. */
const NO_HOST = 'http://no-host.invalid';

/**
 * Whether a request would reach a live assistant, or the search of a back end whose host name
 * matches the pattern; an empty pattern matches none.
 */
export function isAssistantRequest(address: string, backEndHosts: string): boolean {
  if (!URL.canParse(address, NO_HOST)) return false;
  const { hostname, pathname } = new URL(address, NO_HOST);
  const firstSegment = pathname.split('/')[1]?.toLowerCase() ?? '';
  if (ASSISTANT_PATHS.includes(firstSegment)) return true;
  if (!SEARCH_PATHS.includes(firstSegment) || !backEndHosts) return false;
  return new RegExp(backEndHosts, 'i').test(hostname);
}
