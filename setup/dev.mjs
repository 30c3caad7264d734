import { fileURLToPath } from 'node:url';
import { buildStale, startContentBuild } from './build.mjs';
import { installPackages } from './packages.mjs';
import { exitIfAlreadyOpen } from './running.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
await exitIfAlreadyOpen();
await installPackages();
await Promise.all([buildStale('host'), startContentBuild()]);
process.env.QM_DEV_PORT ??= '3000';
const { createServer } = await import('vite');
await (await createServer({ configFile: 'vite.config.ts' })).listen();
await import('../build/host/main.js');
