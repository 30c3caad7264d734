import { isBuiltin } from 'node:module';
import { resolve } from 'node:path';
import { build } from 'rolldown';
import { readJson, sha256 } from './files';

export interface Program {
  /** One module, which takes its `Job` as its argument. */
  code: string;
  /** Of the code that is really used, and of the versions of the packages. */
  hash: string;
}

interface LockFile {
  packages: Record<
    string,
    { version: string; dependencies?: object; optionalDependencies?: object }
  >;
}

const ENTRY = '\0step';
/** Neither a path nor one of our aliases. */
const PACKAGE = /^(?!@(?:content|contract|core)\/)(?![A-Z]:)(?:@[^/]+\/)?[\w][^/]*/;

/** Bundles a step's `build.ts` without what it does not use, and without comments. */
export async function bundleStep(folder: string, dataPackages: string[] = []): Promise<Program> {
  const entry = `
    import { build } from ${JSON.stringify(resolve(folder, 'build.ts'))};
    import { work } from ${JSON.stringify(resolve('content/runner/worker.ts'))};
    await work(build, JSON.parse(process.argv[2]));`;
  const { output } = await build({
    input: ENTRY,
    platform: 'node',
    tsconfig: 'tsconfig.json',
    external: (name) => PACKAGE.test(name),
    plugins: [
      {
        name: 'step-entry',
        resolveId: (name) => (name === ENTRY ? name : null),
        load: (name) => (name === ENTRY ? entry : null),
      },
    ],
    output: { codeSplitting: false, comments: false },
    // It would name each file in a comment, and a move would change the hash.
    experimental: { attachDebugInfo: 'none' },
    write: false,
  });
  const [{ code, imports, dynamicImports }] = output;
  const packages = [...imports, ...dynamicImports]
    .filter((name) => !isBuiltin(name))
    .flatMap((name) => PACKAGE.exec(name) ?? []);
  const versions = lockedVersions([...packages, ...dataPackages]);
  return { code, hash: sha256([code, ...versions].join('\n')) };
}

/** Of the packages and all that they depend on, wherever those lie in node_modules. */
function lockedVersions(names: string[]): string[] {
  const locked = Object.entries(readJson<LockFile>('package-lock.json')?.packages ?? {});
  const wanted = new Set(names);
  const versions: string[] = [];
  for (const name of wanted) {
    for (const [path, { version, dependencies, optionalDependencies }] of locked) {
      if (!path.endsWith(`node_modules/${name}`)) continue;
      versions.push(`${name}@${version}`);
      for (const other of Object.keys({ ...dependencies, ...optionalDependencies }))
        wanted.add(other);
    }
  }
  return versions.sort();
}
