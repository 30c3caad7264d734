import { homedir } from 'node:os';
import { join, resolve } from 'node:path';
import { domainToUnicode } from 'node:url';
import { normalEmail } from '@contract/account';
import { siteOf } from '@contract/sitePolicy';
import { isEmail } from './fields';

interface ServiceLists {
  administrators: string[];
  members: string[];
  blockedSites: string[];
}

type Environment = Record<string, string | undefined>;

/** A shell puts the home folder in place of a "~", and whatever reads a file of settings does not. */
export function readDataFolder({ QM_SERVICE_DATA = '' }: Environment): string {
  const folder = QM_SERVICE_DATA.replace(/^~(?=$|[/\\])/, homedir);
  return resolve(folder || join(homedir(), 'quillmeridian-accounts'));
}

/** A blank before an "@" is a slip in an address. */
const BETWEEN_ENTRIES = /\s*[,;][\s,;]*|\s+(?![\s@])/;

/**
 * Reads the lists that an administrator has written into the environment. Fails by naming whatever it
 * does not understand: half of a mistyped address may be the domain of a mail service, and would let in
 * everybody who uses that.
 */
export function readLists(environment: Environment): ServiceLists {
  const complaints: string[] = [];

  function listed(setting: string, wanted: string, read: (entry: string) => string | null) {
    const entries = (environment[setting] ?? '').split(BETWEEN_ENTRIES).filter(Boolean);
    return entries.flatMap((entry) => {
      const value = read(entry);
      if (value === null) complaints.push(`${setting}: "${entry}" is not ${wanted}`);
      return value ?? [];
    });
  }

  const lists = {
    administrators: listed('QM_ADMINISTRATORS', 'an email address', emailOf),
    members: listed(
      'QM_MEMBERS',
      'an email address or a domain',
      (entry) => emailOf(entry) ?? domainOf(entry),
    ),
    blockedSites: listed('QM_BLOCKED_SITES', 'a web site', siteOf),
  };
  if (complaints.length > 0) throw new Error(complaints.join('\n'));
  return lists;
}

function emailOf(entry: string): string | null {
  const address = normalEmail(entry.replace(/^(mailto:|<)|>$/gi, ''));
  return isEmail(address) && /@.*\./.test(address) ? address : null;
}

/** Written as "@example.org", "example.org" or the address of its web site. */
function domainOf(entry: string): string | null {
  const domain = entry.replace(/^(\*?@|(https?:\/\/)?(www\.)?)|\/$/gi, '');
  const site = /[@/]/.test(domain) ? null : siteOf(domain);
  return site && `@${domainToUnicode(site)}`;
}
