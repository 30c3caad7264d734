/** The addresses of services, as an administrator writes them into the environment. */

const LOOPBACK = /^(?:localhost|127\.\d+\.\d+\.\d+|\[::1\])$/;

export function isOnThisMachine({ hostname }: URL): boolean {
  return LOOPBACK.test(hostname);
}

/** Without a slash at the end, and with the scheme that may have been left out; empty for "none". */
export function serviceAddress(written = ''): string {
  const address = written.trim().replace(/\/+$/, '');
  if (address === 'none') return '';
  if (!address || address.includes('://')) return address;
  const local = `http://${address}`;
  return URL.canParse(local) && isOnThisMachine(new URL(local)) ? local : `https://${address}`;
}

/** Elsewhere, whoever is on the way could read the sign-in and all of a member's work. */
export function isSafeAddress(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const url = new URL(address);
  return url.protocol === 'https:' || (url.protocol === 'http:' && isOnThisMachine(url));
}
