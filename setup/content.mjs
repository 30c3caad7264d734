import { fileURLToPath } from 'node:url';
import { buildContent, buildStale } from './build.mjs';
import { installPackages } from './packages.mjs';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
await installPackages();
const words = process.argv.slice(2);
// With "--again" the sources that could not be had are asked for once more.
const steps = words.filter((word) => word !== '--again');
try {
  await (words.length > 0 ? buildContent(steps) : buildStale('content'));
} catch (error) {
  console.error(error.message);
  process.exitCode = 1;
}
