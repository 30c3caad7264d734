import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

const LOCK = 'package-lock.json';
const INSTALLED = 'node_modules/.installed-lock.json';

/** Installs the locked packages when they are missing or no longer the locked ones. */
export function installPackages() {
  const locked = readFileSync(LOCK, 'utf8');
  if (existsSync(INSTALLED) && readFileSync(INSTALLED, 'utf8') === locked) return;
  console.log('Installing packages…');
  const isWindows = process.platform === 'win32';
  // A locked package's warnings are for its own makers: `docx` asks for an engine that it never uses.
  const options = ['--no-audit', '--no-fund', '--loglevel=error'];
  execFileSync(isWindows ? 'npm.cmd' : 'npm', ['ci', ...options], {
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: isWindows,
  });
  writeFileSync(INSTALLED, locked);
}
