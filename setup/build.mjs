import { fork } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  realpathSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';

const PAGE_SOURCES = [
  'src',
  'contract',
  'core',
  'vite.config.ts',
  'setup/lightStart.ts',
  'package-lock.json',
];

const CONTENT_SOURCES = ['content', 'contract', 'core', 'package-lock.json'];

/** What is built, and the files and folders it is built from. */
const parts = {
  page: PAGE_SOURCES,
  testPage: PAGE_SOURCES,
  host: ['host', 'services', 'contract', 'core', 'package-lock.json'],
  service: ['services', 'contract', 'core', 'package-lock.json'],
  bench: ['bench', 'e2e', 'host', 'services', 'src', 'contract', 'core', 'package-lock.json'],
  contentTool: CONTENT_SOURCES,
  migrationTool: CONTENT_SOURCES,
  debatePlacesTool: CONTENT_SOURCES,
  placeWordsTool: CONTENT_SOURCES,
  content: CONTENT_SOURCES,
};

/** Each folder is looked at once, however many parts are built from it. */
const listings = new Map();

/** Builds those of the parts that have changed since they were last built. */
export async function buildStale(...wanted) {
  await Promise.all(
    wanted.filter(isStale).map((part) => (part === 'content' ? buildContent() : buildCode(part))),
  );
}

/** Resolves when the status says what is being built. That goes on, and ends with this process. */
export async function startContentBuild(options = []) {
  if (!isStale('content')) return;
  await new Promise((resolve) => {
    buildContent([], resolve, options)
      .catch((error) => console.error(error.message))
      .then(resolve);
  });
}

/**
 * Builds the named steps, or all. The stamp only saves starting the content tool when no file was
 * touched; which steps are out of date, the tool finds out by their hashes.
 */
export async function buildContent(steps = [], onStart, options = []) {
  const stamp = stampOf('content');
  rmSync(stampFile('content'), { force: true });
  await buildStale('contentTool');
  const tool = fork('build/content-tool/main.js', [...options, ...steps]);
  tool.once('message', () => onStart?.());
  const [status] = await once(tool, 'exit');
  if (status !== 0) throw new Error('Not all of the content could be built.');
  if (steps.length === 0) writeStamp('content', stamp);
}

async function buildCode(part) {
  if (part !== 'contentTool') console.log(`Building the ${part}…`);
  // Taken first: what changes while the build runs is built again next time.
  const stamp = stampOf(part);
  const builders = await import('./builders.mjs');
  await builders[part]();
  writeStamp(part, stamp);
}

function isStale(part) {
  // Without the King James text there is no workbench: it is asked for until it is there.
  if (part === 'content' && !existsSync('build/content/data/bibles/KJV')) return true;
  const built = readStamp(part);
  const now = stampOf(part);
  return built.files !== now.files || (now.texts !== undefined && built.texts !== now.texts);
}

/** What a part is built from: our files and, for the content, the folder of texts, if one is given. */
function stampOf(part) {
  const folder = process.env.QM_SOURCES;
  const hasTexts = part === 'content' && folder && existsSync(folder);
  return {
    files: fingerprint(parts[part]),
    texts: hasTexts ? fingerprint([realpathSync(folder)]) : undefined,
  };
}

function readStamp(part) {
  return existsSync(stampFile(part)) ? JSON.parse(readFileSync(stampFile(part), 'utf8')) : {};
}

function writeStamp(part, stamp) {
  mkdirSync('build/stamps', { recursive: true });
  writeFileSync(stampFile(part), JSON.stringify(stamp));
}

function stampFile(part) {
  return join('build', 'stamps', `${part}.json`);
}

function fingerprint(paths) {
  for (const path of paths) if (!listings.has(path)) listings.set(path, listing(path));
  return createHash('sha1')
    .update(paths.map((path) => listings.get(path)).join(''))
    .digest('hex');
}

/** The names, sizes and times of all files show a change without reading them. */
function listing(path) {
  if (/\.test\.tsx?$/.test(path)) return '';
  const stats = statSync(path);
  if (!stats.isDirectory()) return `${path}:${stats.size}:${stats.mtimeMs}\n`;
  return readdirSync(path)
    .sort()
    .map((name) => listing(`${path}/${name}`))
    .join('');
}
