/** Which sites the Web Viewer opens: the host asks before every page, the page words the refusal. */

/** A domain, with all that is below it. */
export type DomainEntry = string | { domain: string };
export type TrustedSite = string | { domain: string; label?: string };

export interface SitePolicy {
  blocklist: DomainEntry[];
  /** Null when every site may be opened that is not blocked. */
  allowlist: DomainEntry[] | null;
}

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

/** Searching goes on where a congregation has chosen its sites. */
export const ENGINE_HOSTS = ['duckduckgo.com', 'bing.com', 'google.com', 'search.brave.com'];

export function domainOf(entry: DomainEntry | TrustedSite): string {
  return typeof entry === 'string' ? entry : (entry?.domain ?? '');
}

export function trustedSites(sites: TrustedSite[] | undefined): TrustedSite[] {
  const known = (sites ?? []).filter(domainOf);
  return known.length > 0 ? known : defaultTrustedSites;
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

export function checkUrl(url: string, { blocklist, allowlist }: SitePolicy): SiteCheck {
  if (!URL.canParse(url)) return { ok: false, reason: 'scheme', host: '' };
  const { protocol, hostname } = new URL(url);
  // A full name may end in a dot, which is the same site.
  const host = hostname.toLowerCase().replace(/\.$/, '');
  const isIn = (entries: DomainEntry[]) => entries.some((it) => hostMatches(host, domainOf(it)));
  if (!/^https?:$/.test(protocol)) return { ok: false, reason: 'scheme', host };
  if (isIn(blocklist)) return { ok: false, reason: 'blocked', host };
  if (allowlist && !isIn(allowlist) && !isIn(ENGINE_HOSTS)) {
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
