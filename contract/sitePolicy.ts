/** Which sites the Web Viewer opens: the host asks before every page, the page words the refusal. */

import type { DomainEntry, HostViewerPolicy, TrustedSite } from './webViewer';

export type SiteCheck =
  | { ok: true; host: string }
  | { ok: false; reason: 'scheme' | 'blocked' | 'not-allowed'; host: string };

/** Libraries and works of reference that belong to no shop, for the search of trusted sites. */
export const defaultTrustedSites: TrustedSite[] = [
  { domain: 'archive.org', label: 'Internet Archive' },
  { domain: 'ccel.org', label: 'Christian Classics Ethereal Library' },
  { domain: 'gutenberg.org', label: 'Project Gutenberg' },
  { domain: 'loc.gov', label: 'Library of Congress' },
  { domain: 'perseus.tufts.edu', label: 'Perseus Digital Library' },
  { domain: 'wikisource.org', label: 'Wikisource' },
  { domain: 'wikipedia.org', label: 'Wikipedia' },
];

/**
 * What makes the pages of each search engine safe ones. Searching goes on where a congregation has chosen
 * its sites. These hosts alone: others of the same makers show pages that anybody has written.
 */
const ENGINE_HOSTS: Record<string, [field: string, value: string] | null> = {
  'duckduckgo.com': ['kp', '1'],
  'bing.com': ['adlt', 'strict'],
  'google.com': ['safe', 'active'],
  // Asks some countries' visitors before their first search.
  'consent.google.com': null,
  'search.brave.com': ['safesearch', 'strict'],
};

export function domainOf(entry: DomainEntry): string {
  return typeof entry === 'string' ? entry : (entry?.domain ?? '');
}

/** The host in what somebody wrote for a site: its address, a part of one, or "*.example.org". */
export function siteOf(written: string): string | null {
  const address = written.includes('://') ? written : `https://${written}`;
  if (!URL.canParse(address)) return null;
  const host = new URL(address).hostname.replace(/^\*?\./, '').replace(/\.$/, '');
  return /^([\w-]+\.)+[\w-]+$/.test(host) ? host : null;
}

export function hostMatches(host: string, domain: string): boolean {
  const name = host.toLowerCase();
  const wanted = domain
    .toLowerCase()
    .replace(/^\*\./, '')
    .replace(/^www\./, '');
  if (!name || !wanted) return false;
  return name === wanted || name.endsWith(`.${wanted}`);
}

/** A full name may end in a dot, which is the same site. */
function hostOf({ hostname }: URL): string {
  return hostname.toLowerCase().replace(/\.$/, '');
}

function engineHost(host: string): string | undefined {
  const name = host.replace(/^www\./, '');
  return Object.hasOwn(ENGINE_HOSTS, name) ? name : undefined;
}

/** The address with safe search on, where it is one of a search engine; others as they are. */
export function withSafeSearch(url: string): string {
  const address = URL.canParse(url) ? new URL(url) : null;
  const [field, value] = (address && ENGINE_HOSTS[engineHost(hostOf(address)) ?? '']) || [];
  if (!address || !field) return url;
  const { searchParams } = address;
  const given = [...searchParams.keys()].filter((key) => key.toLowerCase() === field);
  if (given.length === 1 && searchParams.get(field) === value) return url;
  for (const key of given) searchParams.delete(key);
  address.search += `${address.search ? '&' : '?'}${field}=${value}`;
  return address.href;
}

export function checkUrl(url: string, { blocklist, allowlist }: HostViewerPolicy): SiteCheck {
  if (!URL.canParse(url)) return { ok: false, reason: 'scheme', host: '' };
  const address = new URL(url);
  const { protocol } = address;
  const host = hostOf(address);
  const isIn = (entries: DomainEntry[]) => entries.some((it) => hostMatches(host, domainOf(it)));
  if (!/^https?:$/.test(protocol)) return { ok: false, reason: 'scheme', host };
  if (isIn(blocklist)) return { ok: false, reason: 'blocked', host };
  if (allowlist && !isIn(allowlist) && !engineHost(host)) {
    return { ok: false, reason: 'not-allowed', host };
  }
  return { ok: true, host };
}

export function blockMessage(check: { ok?: boolean; reason?: string; host?: string }): string {
  if (check.ok) return '';
  const site = check.host || 'This site';
  if (check.reason === 'blocked') return `${site} is not available in the Web Viewer.`;
  if (check.reason === 'not-allowed') {
    return `${site} is not on your congregation’s list of approved sites.`;
  }
  return 'Only web pages (http and https) open in the Web Viewer.';
}
