/** The proxy by which this machine reaches the web, as its user has set it; no scripts of one. */
import { execFile } from 'node:child_process';
import { BlockList, isIPv4 } from 'node:net';
import { promisify } from 'node:util';

interface ProxySettings {
  /** Their addresses, such as "proxy.example:8080"; empty without a proxy. */
  http: string;
  https: string;
  /** The hosts that are reached without one, as the system writes them. */
  exceptions: string[];
}

/** As a request to it wants it. */
export interface SystemProxy {
  host: string;
  port: number;
  headers: Record<string, string>;
}

const run = promisify(execFile);
const WINDOWS_KEY = 'HKCU\\Software\\Microsoft\\Windows\\CurrentVersion\\Internet Settings';

/** What prints the settings of each system, and how they read. */
const SYSTEMS: Partial<Record<string, [string, string[], (text: string) => ProxySettings]>> = {
  darwin: ['scutil', ['--proxy'], parseMac],
  win32: ['reg', ['query', WINDOWS_KEY], parseWindows],
  linux: ['gsettings', ['list-recursively', 'org.gnome.system.proxy'], parseGnome],
};

/** A laptop comes into another network while the program runs. */
const KEEP_MS = 60_000;
let kept: { settings: Promise<ProxySettings | undefined>; at: number } | undefined;

/** The proxy by which the host is reached, if there is one. */
export async function findProxy(
  protocol: 'http' | 'https',
  hostname: string,
): Promise<SystemProxy | undefined> {
  if (!kept || Date.now() - kept.at > KEEP_MS) kept = { settings: readSettings(), at: Date.now() };
  const settings = await kept.settings;
  if (!settings?.[protocol] || isException(hostname, settings.exceptions)) return undefined;
  const address = settings[protocol].replace(/^(?!\w+:\/\/)/, 'http://');
  if (!URL.canParse(address) || !address.startsWith('http:')) return undefined;
  const { hostname: host, port, username, password } = new URL(address);
  const login = Buffer.from(decodeURIComponent(`${username}:${password}`)).toString('base64');
  const headers = username ? { 'proxy-authorization': `Basic ${login}` } : undefined;
  return { host, port: Number(port || 80), headers: { ...headers } };
}

async function readSettings(): Promise<ProxySettings | undefined> {
  const named = fromEnvironment(process.env);
  if (named.http || named.https) return named;
  const system = SYSTEMS[process.platform];
  if (!system) return undefined;
  const [program, args, parse] = system;
  // Other desktops don't have the program.
  const printed = await run(program, args).catch(() => undefined);
  return printed && parse(printed.stdout);
}

/** By "example.org", "*.example.org", "10.*", "10.0.0.0/8", or "<local>" for names without a dot. */
export function isException(hostname: string, exceptions: string[]): boolean {
  return exceptions.some((pattern) => {
    if (pattern === '<local>') return !hostname.includes('.');
    const [network = '', bits] = pattern.split('/');
    if (bits) {
      if (!isIPv4(network) || !isIPv4(hostname)) return false;
      const block = new BlockList();
      block.addSubnet(network, Math.min(32, Number(bits) || 0));
      return block.check(hostname);
    }
    const name = pattern
      .toLowerCase()
      .replace(/^\*?\./, '')
      .replace(/[^\w*-]/g, '\\$&');
    return new RegExp(`^(.*\\.)?${name.replaceAll('*', '.*')}$`).test(hostname);
  });
}

export function fromEnvironment(environment: Record<string, string | undefined>): ProxySettings {
  const read = (name: string) => environment[name] || environment[name.toUpperCase()] || '';
  const every = read('all_proxy');
  return {
    // In capitals a web server sets this one from a request.
    http: environment.http_proxy || every,
    https: read('https_proxy') || every,
    exceptions: listOf(read('no_proxy')),
  };
}

export function parseMac(text: string): ProxySettings {
  const field = (name: string) => new RegExp(`^\\s*${name} : (.*)$`, 'm').exec(text)?.[1] ?? '';
  const proxy = (kind: string) =>
    field(`${kind}Enable`) === '1' ? `${field(`${kind}Proxy`)}:${field(`${kind}Port`)}` : '';
  const exceptions = [...text.matchAll(/^\s*\d+ : (.*)$/gm)].map(([, host = '']) => host);
  return { http: proxy('HTTP'), https: proxy('HTTPS'), exceptions };
}

export function parseWindows(text: string): ProxySettings {
  const field = (name: string) =>
    new RegExp(`^\\s*${name}\\s+REG_\\w+\\s+(.*?)\\s*$`, 'm').exec(text)?.[1] ?? '';
  const server = Number(field('ProxyEnable')) ? field('ProxyServer') : '';
  // One for all, or "http=one:80;https=other:80".
  const proxy = (kind: string) =>
    server.includes('=') ? (new RegExp(`(?:^|;)${kind}=([^;]+)`).exec(server)?.[1] ?? '') : server;
  return {
    http: proxy('http'),
    https: proxy('https'),
    exceptions: listOf(field('ProxyOverride')),
  };
}

export function parseGnome(text: string): ProxySettings {
  const field = (schema: string, key: string) =>
    new RegExp(`^org\\.gnome\\.system\\.proxy${schema} ${key} (.*)$`, 'm').exec(text)?.[1] ?? '';
  const isSet = field('', 'mode') === "'manual'";
  const proxy = (schema: string) => {
    const host = field(schema, 'host').replaceAll("'", '');
    return isSet && host ? `${host}:${field(schema, 'port')}` : '';
  };
  const exceptions = [...field('', 'ignore-hosts').matchAll(/'([^']*)'/g)].map(
    ([, host = '']) => host,
  );
  return { http: proxy('.http'), https: proxy('.https'), exceptions };
}

function listOf(text: string): string[] {
  return text.split(/[\s,;]+/).filter(Boolean);
}
