import { sendToService } from '@contract/account';
import { defaultTrustedSites } from '@contract/sitePolicy';
import type { ViewerPolicy } from '@contract/webViewer';
import { backendBaseUrl } from '@/store/account/backendBaseUrl';
import { sessionToken } from '@/store/account/session';
import { withFields } from '@/store/fields';
import { storedValue } from '@/store/storedValue';
import { failedTo } from '@/utils/errorReports';
import { viewerHost } from './webViewerBridge';

/** As the account service last gave it to this device. */
export const viewerPolicy = storedValue('qm_webviewer_policy', {
  fallback: { blocklist: [], trusted: defaultTrustedSites, allowlist: null },
  normalize(policy: ViewerPolicy) {
    const allowlist = Array.isArray(policy.allowlist) ? policy.allowlist : null;
    return { ...withFields(policy, { blocklist: [], trusted: defaultTrustedSites }), allowlist };
  },
  event: 'qm-webviewer-policy',
});

export const getViewerPolicy = viewerPolicy.get;

/** Until the service answers, and where it doesn't, the host keeps to the last known policy. */
export async function refreshViewerPolicy(): Promise<ViewerPolicy> {
  handToHost();
  const fetched = await fetchPolicy().catch(failedTo("read the congregation's policy", null));
  if (fetched) {
    viewerPolicy.set(fetched);
    handToHost();
  }
  return getViewerPolicy();
}

/** A new host allows every site until it is told. */
export function handToHost(): void {
  const { blocklist, allowlist } = getViewerPolicy();
  viewerHost()?.send('viewer-policy', { blocklist, allowlist });
}

async function fetchPolicy(): Promise<ViewerPolicy | null> {
  const token = (await sessionToken()) ?? undefined;
  const fields = { client_platform: 'desktop' };
  const reply = await sendToService(await backendBaseUrl(), 'GET /web-policy', fields, token);
  if (!reply.ok) return null;
  const { blocklist, trusted, allowlist } = (await reply.json()) ?? {};
  return {
    blocklist: Array.isArray(blocklist) ? blocklist : [],
    trusted: Array.isArray(trusted) && trusted.length > 0 ? trusted : defaultTrustedSites,
    // Signed out, a member is a stranger to the service, which then tells of no limits.
    allowlist: token ? (Array.isArray(allowlist) ? allowlist : null) : getViewerPolicy().allowlist,
  };
}
