/** Which sites a congregation's marked members may open. Its administrators alone read and change it. */
import type { AccountRequest, OrgWebPolicy, RequestOf } from '@contract/account';
import { replyErrorText, requestAsUser } from '@/store/account/backEnd';
import { isAccountLocal } from '@/store/account/localAccount';
import { failedTo } from '@/utils/errorReports';

/** Null for everybody but an administrator; the service of this machine alone has none. */
export async function readPolicy(): Promise<OrgWebPolicy | null> {
  // Without fields this request changes nothing.
  return isAccountLocal() ? null : request('POST /org/web-policy', {});
}

/** Another administrator may have changed the policy since it was shown: `change` gets it as it is now. */
export async function changePolicy(
  change: (now: OrgWebPolicy) => Partial<OrgWebPolicy>,
): Promise<OrgWebPolicy | null> {
  const now = await readPolicy();
  if (!now) throw new Error('This account no longer administers the congregation.');
  const { enabled, allowlist } = { ...now, ...change(now) };
  return request('POST /org/web-policy', { enabled, allowlist });
}

export async function restrictMember(
  email: string,
  restricted: boolean,
): Promise<OrgWebPolicy | null> {
  await request('POST /org/member-web-restricted', { email, restricted });
  return readPolicy();
}

/** The list as somebody typed it, with what others have added and removed since it read `before`. */
export function withOthersChanges(typed: string[], now: string[], before: string[]): string[] {
  const kept = typed.filter((site) => now.includes(site) || !before.includes(site));
  const added = now.filter((site) => !before.includes(site) && !typed.includes(site));
  return [...kept, ...added];
}

async function request<R extends AccountRequest>(
  name: R,
  fields: RequestOf<R>,
  // biome-ignore lint/suspicious/noExplicitAny: an answer that is no JSON counts as empty.
): Promise<any> {
  const reply = await requestAsUser(name, fields);
  if (!reply || reply.status === 403) return null;
  if (!reply.ok) {
    throw new Error((await replyErrorText(reply)) ?? `Request failed (${reply.status})`);
  }
  return reply.json().catch(failedTo("read the service's reply", {}));
}
