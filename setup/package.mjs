import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { buildStale } from './build.mjs';
import { makePackage } from './makePackage.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
const { QM_RELEASE_FEED, QM_SIGNING_KEY, QM_DOWNLOAD_PAGE } = process.env;
if (!QM_RELEASE_FEED || !QM_SIGNING_KEY) {
  console.error(
    'Name the web folder of your releases in QM_RELEASE_FEED, and the file of your private key in QM_SIGNING_KEY.',
  );
  process.exit(1);
}

installPackages();
await buildStale('page', 'host', 'content');
const { version } = JSON.parse(readFileSync('package.json', 'utf8'));
const feed = QM_RELEASE_FEED.replace(/\/*$/, '/');
const node = process.platform === 'win32' ? 'node.exe' : 'node';
console.log('Packing…');
const archive = await makePackage({
  version,
  parts: {
    [node]: process.execPath,
    ...Object.fromEntries(
      ['package.json', 'build/host', 'build/page', 'build/content', ...packagesOfHost()].map(
        (path) => [path, path],
      ),
    ),
  },
  feed,
  downloadPage: QM_DOWNLOAD_PAGE ?? new URL('/pages/download', feed).href,
  signingKey: QM_SIGNING_KEY,
  folder: 'build/packages',
});
console.log(`${archive} is ready.`);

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
