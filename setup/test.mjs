/**
 * `npm test` runs the linter, the type checks and all tests, side by side. With the names of test
 * files it runs only those, and builds only what they read. `npm run check` leaves out the tests that
 * need the whole product or its texts.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism, loadavg } from 'node:os';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { fileURLToPath } from 'node:url';
import { buildStale } from './build.mjs';
import { installPackages } from './packages.mjs';

const CHECKS = [
  ['biome', 'ci', '--error-on-warnings', '--colors=off'],
  ['tsc', '-p', '.'],
  ['tsc', '-p', 'host'],
  ['tsc', '-p', 'core'],
];
/** The modules that read it as they are loaded, and the folder itself. */
const READS_CONTENT = /\/(?:built\w*|hasContent|sourceTexts)'|build\/content/;
const TEST_FOLDERS = ['content', 'contract', 'core', 'e2e', 'host', 'services', 'setup', 'src'];

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
await installPackages();

const isCheck = process.argv[2] === '--check';
const options = process.argv.slice(isCheck ? 3 : 2);
const isWholeRun = options.length === 0 && !isCheck;
const allFiles = TEST_FOLDERS.flatMap(testFilesIn);
const files = isCheck
  ? allFiles.filter(isSmall)
  : allFiles.filter((file) => isWholeRun || options.some((option) => names(option, file)));
if (isWholeRun) rmSync('build/failures', { recursive: true, force: true });

const isQuiet = loadavg()[0] < availableParallelism() / 2;
if (files.length === 1 && isQuiet) process.env.QM_WAIT_LIMIT_MS ??= '10000';

const checks = isWholeRun || isCheck ? CHECKS.map(check) : [];
const passed = await runTests(files.length > 0 ? files : allFiles);
// Last, so that the tests' output does not bury them.
const failures = (await Promise.all(checks)).filter(Boolean);
for (const failure of failures) console.error(failure);
process.exit(passed && failures.length === 0 ? 0 : 1);

function testFilesIn(folder) {
  return readdirSync(folder, { recursive: true })
    .filter((name) => /\.test\.tsx?$/.test(name))
    .map((name) => join(folder, name).replaceAll('\\', '/'));
}

/** As Vitest reads a filter: any part of the path, or a whole path, perhaps with a line number. */
function names(option, file) {
  const filter = option.replace(/^\.\/|:\d+$/g, '').toLowerCase();
  return file.toLowerCase().includes(filter) || filter.endsWith(file.toLowerCase());
}

function isSmall(file) {
  const isPart = !file.startsWith('e2e/') && !file.startsWith('content/');
  return isPart && !READS_CONTENT.test(readFileSync(file, 'utf8'));
}

/** Content that a page's test only reads while it runs is built when it asks (builtContent.ts). */
function buildsFor(file) {
  const source = readFileSync(file, 'utf8');
  if (!file.startsWith('e2e/')) return READS_CONTENT.test(source) ? ['content'] : [];
  if (!source.includes('./fixture')) return [];
  return ['page', 'host', 'content', ...(source.includes('TEST_PAGE') ? ['testPage'] : [])];
}

async function runTests(files) {
  const parts = new Set(files.flatMap(buildsFor));
  await buildStale(...parts);
  if (parts.has('content')) process.env.QM_CONTENT_IS_BUILT = '1';
  // The build has set it to "production", in which React has no helpers for tests.
  process.env.NODE_ENV = 'test';
  const [status] = await once(
    start('vitest', ['run', ...(isCheck ? ['--maxWorkers=100%', ...files] : options)], 'inherit'),
    'exit',
  );
  return status === 0;
}

/** Gives what a failed check has printed. */
async function check([tool, ...toolOptions]) {
  const child = start(tool, toolOptions, 'pipe');
  const ended = [once(child, 'exit'), text(child.stdout), text(child.stderr)];
  const [[status], output, errors] = await Promise.all(ended);
  return status === 0 ? null : `${tool} ${toolOptions.join(' ')} failed:\n${output}${errors}`;
}

function start(tool, toolOptions, stdio) {
  const isWindows = process.platform === 'win32';
  const program = join('node_modules', '.bin', isWindows ? `${tool}.cmd` : tool);
  return spawn(program, toolOptions, { stdio, shell: isWindows });
}
