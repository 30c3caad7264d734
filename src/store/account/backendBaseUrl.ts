/** Where `npm run account-service` listens unless it is told otherwise. */
const LOCAL_SERVICE = 'http://127.0.0.1:8750';

/**
 * The account service's address, without a trailing slash. The desktop host starts a service of its
 * own when first asked, and shows the sign-in code of the address `codeFor` in this window.
 */
export async function backendBaseUrl(codeFor?: string): Promise<string> {
  const host = globalThis.quillmeridianHost;
  if (host) return host.invoke('account-service', { codeFor });
  return (import.meta.env.VITE_ACCOUNT_SERVICE || LOCAL_SERVICE).replace(/\/+$/, '');
}
