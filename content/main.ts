/*
 * Runs the content build from the command line: the positional arguments go to `buildContent` as
 * `only`, and the exit code is 1 if a step failed or the build threw.
 */
import { parseArgs } from 'node:util';
import { buildContent } from './runner/buildContent';
import { cacheFolder } from './runner/cache';
import { unpackDebianPackage } from './sources/debian';
import { STEPS } from './steps';

const { values, positionals } = parseArgs({
  options: {
    into: { type: 'string', default: 'build/content' },
    'at-once': { type: 'string', default: 'Infinity' },
  },
  allowPositionals: true,
});

const build = new AbortController();
// "disconnect" comes when the application that started the build has ended, however it did.
for (const event of ['SIGINT', 'SIGTERM', 'SIGHUP', 'disconnect']) {
  // Aborting comes first, since listeners on the signal run at once, and nothing runs after the
  // exit.
  process.on(event, () => {
    build.abort();
    process.exit(1);
  });
}
// If the parent was gone before the handler stood, its "disconnect" will not come any more.
if (process.send && !process.connected) process.exit(1);

try {
  const failed = await buildContent({
    steps: STEPS,
    stepsFolder: 'content',
    only: positionals,
    mostAtOnce: Number(values['at-once']),
    contentFolder: values.into,
    cacheFolder: cacheFolder(),
    sourcesFolder: process.env.QM_SOURCES,
    mirror: process.env.QM_SOURCE_MIRROR,
    unpackDebianPackage: (name, folder) => unpackDebianPackage(name, folder, build.signal),
    log: (line) => console.log(`  ${line}`),
    // Without a parent process there is no `send`, and nothing is reported.
    onStart: () => process.send?.('started'),
    signal: build.signal,
  });
  process.exit(failed.length > 0 ? 1 : 0);
} catch (error) {
  console.error((error as Error).message);
  process.exit(1);
}
