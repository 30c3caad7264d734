import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

const LOCK = 'package-lock.json';
const INSTALLED = 'node_modules/.installed-lock.json';
/** The binaries among them run with the major version of Node.js that they were made for. */
const MADE_FOR = 'node_modules/.made-for-node';
const { modules: kindOfNode } = process.versions;

/** Installs the locked packages when they are missing, no longer the locked ones or for another Node.js. */
export function installPackages() {
  const locked = readFileSync(LOCK, 'utf8');
  const isLocked = read(INSTALLED) === locked;
  if (isLocked && (read(MADE_FOR) ?? kindOfNode) === kindOfNode) return;
  console.log('Installing the packages, which takes about half a minute…');
  const isWindows = process.platform === 'win32';
  // A locked package's warnings are for its own makers: `docx` asks for an engine that it never uses.
  const options = ['--no-audit', '--no-fund', '--loglevel=error'];
  execFileSync(isWindows ? 'npm.cmd' : 'npm', [isLocked ? 'rebuild' : 'ci', ...options], {
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: isWindows,
  });
  writeFileSync(MADE_FOR, kindOfNode);
  writeFileSync(INSTALLED, locked);
}

function read(file) {
  return existsSync(file) ? readFileSync(file, 'utf8') : undefined;
}
