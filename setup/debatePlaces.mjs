import { fileURLToPath } from 'node:url';
import { buildStale } from './build.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
await installPackages();
await buildStale('content', 'debatePlacesTool');
await import('../build/debate-places-tool/main.js');
