import { once } from 'node:events';
import { connect } from 'node:tls';

const TIMEOUT_MS = 5000;
const FAULTS = new Map([
  ['CERT_HAS_EXPIRED', 'has expired'],
  ['CERT_NOT_YET_VALID', 'is not valid yet by the date of this computer'],
  ['ERR_TLS_CERT_ALTNAME_INVALID', 'was made for another address'],
]);

/** In words for the user; '' for a certificate that holds, and where nobody shows one. */
export async function findCertificateFault(service: string): Promise<string> {
  const { protocol, hostname, port } = new URL(service);
  if (protocol !== 'https:') return '';
  const host = hostname.replace(/^\[|\]$/g, '');
  const servername = /^[\d.]+$|:/.test(host) ? undefined : host;
  const socket = connect({
    host,
    servername,
    port: Number(port) || 443,
    // Nothing is sent: it only looks.
    rejectUnauthorized: false,
  });
  try {
    await once(socket, 'secureConnect', { signal: AbortSignal.timeout(TIMEOUT_MS) });
    // Its type says that this is an error, but it is the error's code.
    const code = socket.authorizationError && String(socket.authorizationError);
    if (!code) return '';
    const fault = FAULTS.get(code) ?? 'is of an authority that this computer does not know';
    return `The certificate of ${service} ${fault} (${code})`;
  } catch {
    // Ignored: who asks says that the service cannot be reached.
    return '';
  } finally {
    socket.destroy();
  }
}
