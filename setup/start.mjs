/*
 * Starts the application; an instance already open ends this process before it is marked as
 * running or anything is installed or built.
 */
import { fileURLToPath } from 'node:url';
import { buildStale, startContentBuild } from './build.mjs';
import { installPackages } from './packages.mjs';
import { exitIfAlreadyOpen, markRunning } from './running.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
await exitIfAlreadyOpen();
markRunning();
await installPackages();
await Promise.all([buildStale('page', 'host'), startContentBuild()]);
await import('../build/host/main.js');
