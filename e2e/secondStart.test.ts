/*
 * Runs the setup scripts in throwaway copies of the project, each as a process of its own with the
 * copy as its working directory. What a script did is read from its output and from the files it
 * left in the copy's build folder.
 */
import { execFile } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, readdirSync, symlinkSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { expect, test } from './fixture';

const run = promisify(execFile);

function copyOf(paths: string[], folder: string): string {
  // Each path is kept relative, so a script finds its neighbours in the copy just where they are
  // in the project.
  for (const path of paths) cpSync(path, join(folder, path), { recursive: true });
  return folder;
}

test('a second npm start meets the running application before it installs or builds', async ({
  app,
  newFolder,
}) => {
  // Everything is out of date in this copy, and nothing can be built there.
  const cwd = copyOf(['package.json', 'setup', 'build/host'], newFolder());
  const env = { ...process.env, QM_USER_DATA: app.profile };
  const { stdout } = await run(process.execPath, ['setup/start.mjs'], { cwd, env });
  expect(stdout).toBe('');
  // Only the host folder was copied into build, so another entry there would mean that a build had
  // begun.
  expect(readdirSync(join(cwd, 'build'))).toEqual(['host']);
});

test("a build clears the page's old chunks away only when no application runs", async ({
  newFolder,
}) => {
  const cwd = copyOf(['package.json', 'tsconfig.json', 'setup'], newFolder());
  // Node heeds the junction type only on Windows, and a junction needs the absolute path that
  // resolve gives.
  symlinkSync(resolve('node_modules'), join(cwd, 'node_modules'), 'junction');
  writeFileSync(join(cwd, 'index.html'), '<p>A page</p>');
  writeFileSync(join(cwd, 'vite.config.ts'), `export default { build: { outDir: 'build/page' } };`);
  const chunk = join(cwd, 'build/page/old.js');
  mkdirSync(join(cwd, 'build/page'), { recursive: true });
  writeFileSync(chunk, '');

  const buildPage = `import('./setup/builders.mjs').then(({ page }) => page())`;
  // The inner build runs synchronously, so the process that called markRunning is alive until it
  // ends. Node offers child_process as a global to code given with -e.
  const whileRunning = `
    import('./setup/running.mjs').then(({ markRunning }) => {
      markRunning();
      child_process.execFileSync(process.execPath, ['-e', ${JSON.stringify(buildPage)}]);
    })`;
  await run(process.execPath, ['-e', whileRunning], { cwd });
  expect(readdirSync(join(cwd, 'build/page')).sort()).toEqual(['index.html', 'old.js']);
  await run(process.execPath, ['-e', buildPage], { cwd });
  expect(existsSync(chunk)).toBe(false);
});
