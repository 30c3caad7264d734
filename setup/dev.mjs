import { fileURLToPath } from 'node:url';
import { buildStale } from './build.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
installPackages();
await buildStale('host', 'content');
process.env.QM_DEV_PORT ??= '3000';
const { createServer } = await import('vite');
await (await createServer({ configFile: 'vite.config.ts' })).listen();
await import('../build/host/main.js');
