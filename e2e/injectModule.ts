import type { Page } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import { alias } from '../setup/aliases.mjs';

const built = new Map<string, Promise<string>>();

/**
 * Builds a module of this project, runs it in the page and names one of its exports globally. Not
 * through `page.route`: a blocking call to the host that meets a route can hang the page for good.
 */
export async function injectModule(page: Page, entry: string, exported: string, name = exported) {
  if (!built.has(entry)) built.set(entry, buildModule(entry));
  // The module may await at its top level, so it is built as one and run as an async function.
  const [, code, list = ''] =
    /^(.*)export \{([^}]*)\};?\s*$/s.exec((await built.get(entry)) ?? '') ?? [];
  const exports = list.replace(/([\w$]+) as ([\w$]+)/g, '$2: $1');
  await page.evaluate(
    `(async () => { ${code}\nglobalThis.${name} = { ${exports} }.${exported}; })()`,
  );
}

async function buildModule(entry: string): Promise<string> {
  const outputs = (await build({
    configFile: false,
    resolve: { alias },
    logLevel: 'warn',
    define: { 'process.env.NODE_ENV': '"development"' },
    build: {
      write: false,
      target: 'esnext',
      lib: { entry, formats: ['es'] },
      rolldownOptions: { output: { codeSplitting: false } },
    },
  })) as Rolldown.RolldownOutput[];
  return outputs[0]?.output[0].code ?? '';
}
