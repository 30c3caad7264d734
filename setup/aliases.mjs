import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';

const { paths } = JSON.parse(readFileSync('tsconfig.json', 'utf8')).compilerOptions;

/** The import aliases of tsconfig.json, in the form that Vite takes. */
export const alias = Object.fromEntries(
  Object.entries(paths).map(([name, [folder]]) => [name.slice(0, -2), resolve(folder, '..')]),
);
