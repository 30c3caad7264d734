import { fileURLToPath } from 'node:url';
import { buildStale, forgetBuild } from './build.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
installPackages();
// Asks once more for the sources that could not be had.
if (process.argv.includes('--again')) forgetBuild('content');
await buildStale('content');
