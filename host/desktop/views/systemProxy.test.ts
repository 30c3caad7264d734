import { once } from 'node:events';
import { createServer, request } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { afterEach, expect, test, vi } from 'vitest';
import { startOutsideProxy } from './outsideProxy';
import { fromEnvironment, isException, parseGnome, parseMac, parseWindows } from './systemProxy';

afterEach(() => vi.unstubAllEnvs());

const MAC = `<dictionary> {
  ExceptionsList : <array> {
    0 : *.local
    1 : 10.0.0.0/8
  }
  HTTPEnable : 0
  HTTPPort : 80
  HTTPProxy : old.example
  HTTPSEnable : 1
  HTTPSPort : 8080
  HTTPSProxy : proxy.example
}`;
const WINDOWS = `
    ProxyEnable    REG_DWORD    0x1
    ProxyOverride    REG_SZ    *.local;10.*;<local>
    ProxyServer    REG_SZ    ftp=a:21;https=proxy.example:8080\r\n`;
const GNOME = `org.gnome.system.proxy ignore-hosts ['localhost', '10.0.0.0/8']
org.gnome.system.proxy mode 'manual'
org.gnome.system.proxy.http host ''
org.gnome.system.proxy.http port 8080
org.gnome.system.proxy.https host 'proxy.example'
org.gnome.system.proxy.https port 8080`;

test.each([
  ['macOS', parseMac(MAC), ['*.local', '10.0.0.0/8']],
  ['Windows', parseWindows(WINDOWS), ['*.local', '10.*', '<local>']],
  ['GNOME', parseGnome(GNOME), ['localhost', '10.0.0.0/8']],
  [
    'the environment',
    fromEnvironment({ HTTPS_PROXY: 'proxy.example:8080', HTTP_PROXY: 'a', no_proxy: 'a.org, b' }),
    ['a.org', 'b'],
  ],
])('the proxy is read from the settings of %s', (_, settings, exceptions) => {
  expect(settings).toEqual({ http: '', https: 'proxy.example:8080', exceptions });
});

test.each([
  ['example.org', 'example.org', true],
  ['a.example.org', '.example.org', true],
  ['notexample.org', '*.example.org', false],
  ['10.1.2.3', '10.*', true],
  ['10.1.2.3', '10.0.0.0/8', true],
  ['11.1.2.3', '10.0.0.0/8', false],
  ['intranet', '<local>', true],
  ['example.org', '[::1]', false],
  ['example.org', '*', true],
])('%s is reached without a proxy by "%s": %s', (hostname, pattern, expected) => {
  expect(isException(hostname, [pattern])).toBe(expected);
});

test('where there is a proxy, outside pages come through it, and this machine stays closed', async () => {
  const asked: string[] = [];
  const upstream = createServer(({ url, headers }, response) => {
    asked.push(`${url} ${headers['proxy-authorization']}`);
    response.end('from outside');
  });
  upstream.on('connect', ({ url }, socket) => {
    asked.push(`${url}`);
    socket.end('HTTP/1.1 200 OK\r\n\r\nhello');
  });
  await once(upstream.listen(0, '127.0.0.1'), 'listening');
  const address = `http://ann:secret@127.0.0.1:${(upstream.address() as AddressInfo).port}`;
  vi.stubEnv('http_proxy', address);
  vi.stubEnv('https_proxy', address);

  const { port } = await startOutsideProxy();
  const get = async (path: string) => {
    const [response] = await once(request({ port, path }).end(), 'response');
    return (await response.toArray()).join('');
  };
  expect(await get('http://site.invalid/page?a=1')).toBe('from outside');
  for (const name of ['127.0.0.1', 'localhost', 'any.localhost']) {
    await expect(get(`http://${name}/`)).rejects.toThrow();
  }
  const tunnel = connect(port, '127.0.0.1');
  tunnel.write('CONNECT site.invalid:443 HTTP/1.1\r\nhost: site.invalid:443\r\n\r\n');
  expect((await tunnel.toArray()).join('')).toMatch(/^HTTP\/1.1 200 .*\r\n\r\nhello$/);
  expect(asked).toEqual([
    'http://site.invalid/page?a=1 Basic YW5uOnNlY3JldA==',
    'site.invalid:443',
  ]);
  upstream.close();
});
