import { rmSync } from 'node:fs';
import { build } from 'vite';
import { alias } from './aliases.mjs';
import { isAnotherRunning } from './running.mjs';

const silent = { logLevel: 'warn' };

export async function page() {
  // A running application still loads the chunks of the page that it started with.
  const emptyOutDir = !isAnotherRunning();
  await build({ ...silent, configFile: 'vite.config.ts', build: { emptyOutDir } });
}

/** The page with small screens in place of some real ones, for trying the workspace. */
export async function testPage() {
  const withTestScreens = {
    name: 'test-screens',
    transform: (code, file) =>
      file.endsWith('/src/main.tsx') ? `import './shell/workspace/testScreens';\n${code}` : null,
  };
  await build({
    ...silent,
    configFile: 'vite.config.ts',
    plugins: [withTestScreens],
    build: { outDir: '../build/test-page' },
  });
}

export async function host() {
  // A running application still loads the chunks that it started with.
  if (!isAnotherRunning()) rmSync('build/host', { recursive: true, force: true });
  await Promise.all([
    nodeProgram('host', 'host/main.ts'),
    nodeProgram('host', 'host/showRunning.ts'),
    nodeProgram('host', 'host/library/searchWorker.ts'),
    nodeProgram('host', 'services/backEnds/backEndWorker.ts'),
    windowScript('host', 'bridge', 'host/desktop/frame/bridge.ts'),
    windowScript('host', 'frame', 'host/desktop/frame/index.ts'),
    windowScript('host', 'viewPage', 'host/desktop/views/inPage/index.ts'),
    windowScript('host', 'siteCalls', 'host/desktop/views/siteCalls.ts'),
    windowScript('host', 'pageMetadata', 'host/webViewer/pageMetadata.ts'),
  ]);
}

export async function service() {
  await Promise.all([
    nodeProgram('service', 'services/account/main.ts'),
    nodeProgram('service', 'services/backEnds/backEndWorker.ts'),
  ]);
}

export async function bench() {
  const inPage = 'books content store morphology search warmUp links threads'.split(' ');
  await Promise.all([
    nodeProgram('bench', 'bench/main.ts'),
    ...inPage.map((name) => windowScript('bench', `${name}InPage`, `bench/${name}InPage.ts`, 'es')),
  ]);
}

export async function contentTool() {
  await nodeProgram('content-tool', 'content/main.ts');
}

export async function migrationTool() {
  await nodeProgram('migration-tool', 'content/library/migrations/main.ts');
}

export async function debatePlacesTool() {
  await nodeProgram('debate-places-tool', 'content/debates/analysis/placing/main.ts');
}

export async function placeWordsTool() {
  await nodeProgram('place-words-tool', 'content/library/placeWords.ts');
}

async function nodeProgram(folder, entry) {
  await build({
    ...silent,
    configFile: false,
    resolve: { alias },
    build: {
      ssr: entry,
      outDir: `build/${folder}`,
      emptyOutDir: false,
      target: 'node20',
    },
  });
}

/** A script to be put into a window: one file without imports. */
async function windowScript(folder, name, entry, format = 'iife') {
  await build({
    ...silent,
    configFile: false,
    resolve: { alias },
    // A script without a file of its own finds its workers beside the page's.
    define: { 'import.meta.url': 'location.href' },
    build: {
      outDir: `build/${folder}`,
      emptyOutDir: false,
      target: 'esnext',
      lib: { entry, formats: [format], name, fileName: () => `${name}.js` },
    },
  });
}
