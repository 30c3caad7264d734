import { domainToUnicode } from 'node:url';
import { normalEmail } from '@contract/account';
import { siteOf } from '@contract/sitePolicy';
import { isEmail } from './fields';

interface ServiceLists {
  administrators: string[];
  members: string[];
  blockedSites: string[];
  /** What is wrong with them, for whoever starts the service. */
  complaints: string[];
}

/** Reads the lists that an administrator has written into the environment. */
export function readLists(environment: Record<string, string | undefined>): ServiceLists {
  const complaints: string[] = [];

  function listed(setting: string, wanted: string, read: (entry: string) => string | null) {
    const entries = (environment[setting] ?? '').split(/[\s,;]+/).filter(Boolean);
    return entries.map((entry) => {
      const value = read(entry);
      if (value === null) complaints.push(`${setting}: "${entry}" is not ${wanted}`);
      // It stays, and fits nothing: without an entry, the list of members would let anybody in.
      return value ?? entry;
    });
  }

  return {
    administrators: listed('QM_ADMINISTRATORS', 'an email address', emailOf),
    members: listed(
      'QM_MEMBERS',
      'an email address or a domain',
      (entry) => emailOf(entry) ?? domainOf(entry),
    ),
    blockedSites: listed('QM_BLOCKED_SITES', 'a web site', siteOf),
    complaints,
  };
}

function emailOf(entry: string): string | null {
  const address = normalEmail(entry.replace(/^(mailto:|<)|>$/gi, ''));
  return isEmail(address) && !/^[@*]/.test(address) ? address : null;
}

/**
 * Written as "@example.org", "example.org" or the address of its web site. A misspelt address of one
 * member must not let in everybody who has the same mail service.
 */
function domainOf(entry: string): string | null {
  const domain = entry.replace(/^\*?@/, '');
  const site = domain.includes('@') ? null : siteOf(domain);
  return site && `@${domainToUnicode(site)}`;
}
