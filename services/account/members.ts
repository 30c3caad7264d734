import { plural } from '@core/text/plural';
import type { Database } from '../sqlite';
import { writeOnFullDisk } from './diskReserve';

export interface MemberOptions {
  /** The addresses, in their normal form, of those who set the congregation's web policy. */
  administrators?: string[];
  /** Who may have an account: addresses, and domains such as "@example.org". Anybody, when empty. */
  members?: string[];
}

/** Who belongs to the congregation is asked anew for every code and every token. */
export function openMembers(
  database: Database,
  { administrators = [], members = [] }: MemberOptions = {},
) {
  const sql = {
    isRemoved: database.prepare('select 1 from removed_members where email = ?'),
    remove: database.prepare('insert or ignore into removed_members values (?)'),
    admit: database.prepare('delete from removed_members where email = ?'),
  };
  const isListed = (email: string) => members.includes(email) || administrators.includes(email);

  return {
    /** By name, not by a domain alone. */
    isListed,
    isMember(email: string): boolean {
      if (sql.isRemoved.get(email)) return false;
      return members.length === 0 || isListed(email) || members.includes(domainOf(email));
    },
    /** Whatever the lists say, until the address is admitted again. */
    remove: (email: string) => writeOnFullDisk(database, () => void sql.remove.run(email)),
    /** False when the address had not been removed. */
    admit: (email: string) => sql.admit.run(email).changes > 0,
  };
}

/** What is odd about the lists beside the accounts that there are, for whoever starts the service. */
export function checkMembers(database: Database, lists: MemberOptions): string[] {
  const { isMember } = openMembers(database, lists);
  const emails = database
    .prepare<[], { email: string }>('select email from accounts')
    .all()
    .map(({ email }) => email);
  if (emails.length === 0) return [];
  const domains = (lists.members ?? []).filter((member) => member.startsWith('@'));
  const unused = domains.filter((domain) => !emails.some((email) => domainOf(email) === domain));
  const shutOut = emails.filter((email) => !isMember(email)).length;
  return [
    ...unused.map(
      (domain) => `QM_MEMBERS: nobody who has an account here has an address of ${domain.slice(1)}`,
    ),
    ...(shutOut > 0
      ? [
          `QM_MEMBERS shuts out ${plural(shutOut, 'account')} of ${emails.length}. On a computer that holds the work of one, whoever types its address can open that work`,
        ]
      : []),
  ];
}

function domainOf(email: string): string {
  return email.slice(email.indexOf('@'));
}
