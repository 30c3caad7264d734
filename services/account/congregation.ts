import type { OrgWebPolicy } from '@contract/account';
import type { Database } from '../sqlite';

/** A service is one congregation's, for those of its members who have an account with it. */
export function openCongregation(database: Database, isMember: (email: string) => boolean) {
  const sql = {
    read: database.prepare<[], { limits_members: number; allowlist: string }>(
      'select * from congregation',
    ),
    save: database.prepare('update congregation set limits_members = ?, allowlist = ?'),
    members: database.prepare<[], { email: string; isRestricted: number }>(`
      select email, email in (select email from restricted_members) as isRestricted
      from accounts order by email
    `),
    restrict: database.prepare('insert or ignore into restricted_members values (?)'),
    release: database.prepare('delete from restricted_members where email = ?'),
  };

  function policy(): OrgWebPolicy {
    const saved = sql.read.get();
    const members = sql.members.all().filter(({ email }) => isMember(email));
    return {
      enabled: saved?.limits_members === 1,
      allowlist: JSON.parse(saved?.allowlist ?? '[]'),
      restricted: members.filter((member) => member.isRestricted).map(({ email }) => email),
      members: members.map(({ email }) => email),
    };
  }

  return {
    policy,
    savePolicy(enabled: boolean, allowlist: string[]): void {
      sql.save.run(Number(enabled), JSON.stringify(allowlist));
    },
    /** False when there is no such member. The mark outlives the account. */
    restrict(email: string, restricted: boolean): boolean {
      if (!sql.members.all().some((member) => member.email === email)) return false;
      (restricted ? sql.restrict : sql.release).run(email);
      return true;
    },
    allowlistOf(email: string): string[] | null {
      const { enabled, restricted, allowlist } = policy();
      return enabled && restricted.includes(email) ? allowlist : null;
    },
  };
}
