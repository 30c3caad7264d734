import { sendToService } from '@contract/account';
import { startTestService } from '@services/account/testService';
import { expect, test, vi } from 'vitest';
import { forwardTo, needsForwarding } from './forwarding';

// The certificates are Node.js's own affair.
vi.mock('node:https', () => import('node:http'));

const PAGE = 'http://page.example';

test('a page signs in and syncs through the host, and no other page does', async () => {
  const service = await startTestService();
  const address = await forwardTo(service.address, PAGE);
  const token = await service.signIn('anna@example.org');
  const items = [{ key: 'qm_tags', value: 'ä'.repeat(2_000_000) }];
  await sendToService(address, 'POST /kv/push', { device: 'desk', items }, token);
  const pulled = await sendToService(address, 'GET /kv/pull', { v: '2', since: '' }, token);
  expect(await pulled.json()).toMatchObject({ items });
  expect((await sendToService(address, 'GET /account', {}, 'wrong')).status).toBe(401);

  const askAs = (origin: string) => fetch(`${address}/web-policy`, { headers: { origin } });
  expect([(await askAs(PAGE)).status, (await askAs('http://other.example')).status]).toEqual([
    200, 403,
  ]);

  await service.stop();
  await expect(sendToService(address, 'GET /account', {}, token)).rejects.toThrow(
    'cannot be reached',
  );
});

test.each([
  ['https://accounts.example.org', 'package.json', true],
  ['https://accounts.example.org', 'no such file', false],
  ['https://accounts.example.org', undefined, false],
  ['http://127.0.0.1:8750', 'package.json', false],
  ['', 'package.json', false],
])('%s with the authorities of %s is asked through the host: %s', (service, file, expected) => {
  expect(needsForwarding(service, { NODE_EXTRA_CA_CERTS: file })).toBe(expected);
});
