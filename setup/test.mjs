import { spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import { buildStale } from './build.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
installPackages();
run('biome', 'ci', '--error-on-warnings', '--colors=off');
run('tsc', '-p', '.');
run('tsc', '-p', 'host');
run('tsc', '-p', 'core');
await buildStale('page', 'testPage', 'host', 'content');
// The build has set it to "production", in which React has no helpers for tests.
process.env.NODE_ENV = 'test';
run('vitest', 'run', ...process.argv.slice(2));

function run(tool, ...options) {
  const program = process.platform === 'win32' ? `${tool}.cmd` : tool;
  const { status } = spawnSync(`node_modules/.bin/${program}`, options, { stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}
