/*
 * Bundles a project module with Vite and serves it to the page under a made-up address, from which
 * the page imports it.
 */
import type { Page } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import { alias } from '../setup/aliases.mjs';

/**
 * Holds promises instead of finished text, so that overlapping calls for one entry share a single
 * build.
 */
const built = new Map<string, Promise<string>>();

/** Builds a module of this project, loads it in the page and names one of its exports globally. */
export async function bringModule(page: Page, entry: string, exported: string, name = exported) {
  if (!built.has(entry)) built.set(entry, buildModule(entry));
  const answer = { contentType: 'text/javascript', body: await built.get(entry) };
  await page.route(`**/${name}.js`, (route) => route.fulfill(answer), { times: 1 });
  // Passed as text, so the import is resolved by the page. Assigning to the undeclared name
  // creates the global.
  await page.evaluate(`import('/${name}.js').then((it) => { ${name} = it.${exported}; })`);
}

async function buildModule(entry: string): Promise<string> {
  const outputs = (await build({
    configFile: false,
    resolve: { alias },
    logLevel: 'warn',
    define: { 'process.env.NODE_ENV': '"development"' },
    build: { write: false, target: 'esnext', lib: { entry, formats: ['es'] } },
  })) as Rolldown.RolldownOutput[];
  // Nothing is written to disk; the code comes from the returned chunks, and assets, which have
  // none, count as empty.
  return outputs
    .flatMap(({ output }) => output.map((chunk) => ('code' in chunk ? chunk.code : '')))
    .join('');
}
