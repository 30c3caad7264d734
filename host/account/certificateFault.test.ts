import { once } from 'node:events';
import { createServer } from 'node:https';
import type { AddressInfo } from 'node:net';
import { expect, test } from 'vitest';
import { findCertificateFault } from './certificateFault';

/** It guards nothing: no authority has signed its certificate. */
const key = `
-----BEGIN PRIVATE KEY-----
MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQgGIrprzyVbqaAhrt6
95RKBeXGkySsYZThuqPaMW4vNHuhRANCAASPUqZPhqNtgpybHNOXlMNv+XiKjO/F
rakxOvYGgwuSuOMTdIf0ucn+Ac+kAbAnKaEpGl7vZARrSRYeMk5PT7Zj
-----END PRIVATE KEY-----
`;
const cert = `
-----BEGIN CERTIFICATE-----
MIIBfzCCASWgAwIBAgIUB5LgazeSa1S3ZO5dFVWrbdC9UVcwCgYIKoZIzj0EAwIw
FDESMBAGA1UEAwwJbG9jYWxob3N0MCAXDTI2MTIzMDA0MDUwNVoYDzIxMDkwMjE4
MDQwNTA1WjAUMRIwEAYDVQQDDAlsb2NhbGhvc3QwWTATBgcqhkjOPQIBBggqhkjO
PQMBBwNCAASPUqZPhqNtgpybHNOXlMNv+XiKjO/FrakxOvYGgwuSuOMTdIf0ucn+
Ac+kAbAnKaEpGl7vZARrSRYeMk5PT7Zjo1MwUTAdBgNVHQ4EFgQUKptKlsfnI/Tl
nJ4Kh0D4+taa2v4wHwYDVR0jBBgwFoAUKptKlsfnI/TlnJ4Kh0D4+taa2v4wDwYD
VR0TAQH/BAUwAwEB/zAKBggqhkjOPQQDAgNIADBFAiEAl91KvXmKPTA37ipGBAlh
tVWGzP4VptmWxVxQMliUyBECIGkEkH9gA9lXgr3J0MWtxb1dvECo1yMQ2/SNJ5hF
Rr/p
-----END CERTIFICATE-----
`;

test('a certificate that nobody vouches for is named, and a service that is off is not', async () => {
  const server = createServer({ key, cert });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const address = `https://127.0.0.1:${(server.address() as AddressInfo).port}`;
  expect(await findCertificateFault(address)).toMatch(
    /^The certificate of https:\S+ is of an authority that this computer does not know/,
  );
  server.close();
  await once(server, 'close');
  expect(await findCertificateFault(address)).toBe('');
});
