import { fileURLToPath } from 'node:url';
import { buildStale, isStale, startContentBuild } from './build.mjs';
import { installPackages } from './packages.mjs';
import { exitIfAlreadyOpen, markRunning } from './running.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
await exitIfAlreadyOpen();
markRunning();
await installPackages();
const buildPage = () => Promise.all([buildStale('page'), startContentBuild()]);
// To look for changes takes a while, so a host that is up to date has it done while the browser starts.
if (isStale('host')) await Promise.all([buildStale('host'), buildPage()]);
else globalThis.buildPage = buildPage;
await import('../build/host/main.js');
