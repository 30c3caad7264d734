import type { Page } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import type { kvStore } from '../src/store/kvStore';

declare global {
  /** The page's store, where a test has brought it in. */
  var pageStore: typeof kvStore;
}

let code: Promise<string> | undefined;

/**
 * Gives the page a store of the same code as its own, which no global names, as `pageStore`. It is
 * one more reader and writer of the window's bridge.
 */
export async function bringStore(page: Page): Promise<void> {
  code ??= buildStore();
  const body = await code;
  const answer = { contentType: 'text/javascript', body };
  await page.route('**/page-store.js', (route) => route.fulfill(answer), { times: 1 });
  await page.evaluate("import('/page-store.js').then((it) => { pageStore = it.kvStore; })");
}

async function buildStore(): Promise<string> {
  const built = (await build({
    configFile: false,
    logLevel: 'warn',
    build: {
      write: false,
      target: 'esnext',
      lib: { entry: 'src/store/kvStore.ts', formats: ['es'] },
    },
  })) as Rolldown.RolldownOutput[];
  return built
    .flatMap(({ output }) => output.map((chunk) => ('code' in chunk ? chunk.code : '')))
    .join('');
}
