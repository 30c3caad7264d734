import { fileURLToPath } from 'node:url';
import { buildStale, startContentBuild } from './build.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
await installPackages();
await buildStale('service');
await import('../build/service/main.js');
// The accounts are open meanwhile; the library's search and the assistant join once it is built.
// A congregation's machine is small, and nobody waits for it.
if (process.argv.length === 2) await startContentBuild(['--at-once=2']);
