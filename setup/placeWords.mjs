/*
 * Runs the built place-words tool from this folder's parent, once packages and the builds it needs
 * are ready.
 */
import { fileURLToPath } from 'node:url';
import { buildStale } from './build.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
await installPackages();
await buildStale('content', 'placeWordsTool');
await import('../build/place-words-tool/placeWords.js');
