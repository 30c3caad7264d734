import { sign } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { get } from 'node:https';
import { rootCertificates } from 'node:tls';
import { fileURLToPath } from 'node:url';
import { buildStale } from './build.mjs';
import { certificatesIn, makePackage } from './makePackage.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
const {
  QM_RELEASE_FEED,
  QM_SIGNING_KEY,
  QM_DOWNLOAD_PAGE,
  QM_ACCOUNT_SERVICE,
  QM_CERTIFICATE_AUTHORITY,
} = process.env;
/** What each member would otherwise have to set on his own computer. */
const PACKAGED_SETTINGS = ['QM_ACCOUNT_SERVICE', 'QM_SEARCH_SERVICE', 'QM_SUPPORT_ADDRESS'];

const manifest = JSON.parse(readFileSync('package.json', 'utf8'));
const [version = manifest.version] = process.argv.slice(2);

const missing = [
  // No installed copy takes an update over an open connection.
  !/^https:\/\/.+/.test(QM_RELEASE_FEED ?? '') &&
    'the https address of the web folder of your releases in QM_RELEASE_FEED',
  !canSign(QM_SIGNING_KEY) && 'the file of your private key in QM_SIGNING_KEY',
  QM_CERTIFICATE_AUTHORITY &&
    !(isFile(QM_CERTIFICATE_AUTHORITY) && certificatesIn(QM_CERTIFICATE_AUTHORITY)) &&
    "the file of your authority's certificate in QM_CERTIFICATE_AUTHORITY, or none",
  // A release that forgets it would part every member from the congregation's accounts.
  !/^(https:\/\/.+|none)$/.test(QM_ACCOUNT_SERVICE ?? '') &&
    'the https address of your account service in QM_ACCOUNT_SERVICE, or "none" where each computer keeps its own accounts',
].filter(Boolean);
if (!/^\d+\.\d+\.\d+$/.test(version)) {
  console.error(`"${version}" is no version such as 1.2.0.`);
  process.exit(1);
}
if (missing.length > 0) {
  console.error(`Please name ${missing.join(';\nand ')}.`);
  process.exit(1);
}

await installPackages();
await buildStale('page', 'host', 'content');
// Not beside the archive: all that lies there is uploaded.
mkdirSync('build/packageManifest', { recursive: true });
const ownManifest = 'build/packageManifest/package.json';
writeFileSync(ownManifest, JSON.stringify({ ...manifest, version }));
const feed = QM_RELEASE_FEED.replace(/\/*$/, '/');
const node = process.platform === 'win32' ? 'node.exe' : 'node';
console.log('Packing…');
const archive = await makePackage({
  version,
  parts: {
    [node]: process.execPath,
    'package.json': ownManifest,
    ...Object.fromEntries(
      ['build/host', 'build/page', 'build/content', ...packagesOfHost()].map((path) => [
        path,
        path,
      ]),
    ),
  },
  settings: Object.fromEntries(
    PACKAGED_SETTINGS.map((name) => [name, process.env[name]]).filter(
      ([, value]) => value && value !== 'none',
    ),
  ),
  authorities: QM_CERTIFICATE_AUTHORITY,
  feed,
  downloadPage: QM_DOWNLOAD_PAGE ?? new URL('download.html', feed).href,
  signingKey: QM_SIGNING_KEY,
  folder: 'build/packages',
});
console.log(`${archive} is ready.`);
if (QM_ACCOUNT_SERVICE !== 'none') {
  const fault = await faultOfService(QM_ACCOUNT_SERVICE);
  if (fault) console.error(`But no account service is found at ${QM_ACCOUNT_SERVICE}: ${fault}`);
  else console.log(`Whoever installs it signs in at ${QM_ACCOUNT_SERVICE}`);
}

function canSign(key = '') {
  try {
    return sign(null, Buffer.from('a release'), readFileSync(key)).length > 0;
  } catch {
    // Ignored: whatever else the file is, it is not the key.
    return false;
  }
}

function isFile(path = '') {
  return statSync(path, { throwIfNoEntry: false })?.isFile() === true;
}

/** Asked as an installed copy does, with the authority that it brings. */
function faultOfService(address) {
  const ca = QM_CERTIFICATE_AUTHORITY && [
    ...rootCertificates,
    certificatesIn(QM_CERTIFICATE_AUTHORITY),
  ];
  return new Promise((resolve) => {
    get(`${address.replace(/\/+$/, '')}/web-policy`, { ca }, (reply) => {
      resolve(reply.statusCode === 200 ? '' : `it replies ${reply.statusCode}`);
      reply.destroy();
    }).on('error', (error) => resolve(error.message));
  });
}

/** The folders of the packages that the built host imports, and of those that they need. */
function packagesOfHost() {
  const found = new Set();
  const add = (name) => {
    const folder = `node_modules/${name}`;
    if (found.has(folder) || !existsSync(folder)) return;
    found.add(folder);
    const { dependencies, optionalDependencies } = JSON.parse(
      readFileSync(`${folder}/package.json`, 'utf8'),
    );
    Object.keys({ ...dependencies, ...optionalDependencies }).forEach(add);
  };
  for (const file of readdirSync('build/host', { recursive: true })) {
    if (!file.endsWith('.js')) continue;
    const code = readFileSync(`build/host/${file}`, 'utf8');
    const imports = code.matchAll(/(?:from |import\()"((?:@[\w-]+\/)?[\w-]+)/g);
    for (const [, name] of imports) add(name);
  }
  return found;
}
