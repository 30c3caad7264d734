/** Where `npm run account-service` listens unless it is told otherwise. */
const LOCAL_SERVICE = 'http://127.0.0.1:8750';

/**
 * The account service's address, without a trailing slash. The desktop host starts a service of its
 * own when first asked, and shows its sign-in codes in the window that last asked `forCode`.
 */
export async function backendBaseUrl({ forCode = false } = {}): Promise<string> {
  const host = globalThis.quillmeridianHost;
  if (host) return host.invoke('account-service', { forCode });
  return (import.meta.env.VITE_ACCOUNT_SERVICE || LOCAL_SERVICE).replace(/\/+$/, '');
}
