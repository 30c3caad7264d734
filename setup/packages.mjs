import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { isAlive } from './running.mjs';

const LOCK = 'package-lock.json';
const INSTALLED = 'node_modules/.installed-lock.json';
/** The binaries among them run with the major version of Node.js that they were made for. */
const MADE_FOR = 'node_modules/.made-for-node';
/** Holds the process id of the install that is under way. */
const INSTALLING = 'build/installing';
const { modules: kindOfNode } = process.versions;

/** Installs the locked packages when they are missing, no longer the locked ones or for another Node.js. */
export async function installPackages() {
  const locked = readFileSync(LOCK, 'utf8');
  const isLocked = () => read(INSTALLED) === locked;
  const isInstalled = () => isLocked() && (read(MADE_FOR) ?? kindOfNode) === kindOfNode;
  // Two at once would take each other's packages away.
  const isBusy = () => isAlive(Number(read(INSTALLING)));
  if (isBusy()) console.log('Waiting for another start, which is installing the packages…');
  while (isBusy()) await sleep(500);
  if (isInstalled()) return;
  console.log('Installing the packages, which takes about half a minute…');
  if (await runNpm(isLocked() ? 'rebuild' : 'ci')) {
    writeFileSync(MADE_FOR, kindOfNode);
    writeFileSync(INSTALLED, locked);
  } else {
    console.error('The packages could not be installed. The first time, this needs a connection.');
    process.exit(1);
  }
}

async function runNpm(command) {
  const isWindows = process.platform === 'win32';
  // A locked package's warnings are for its own makers: `docx` asks for an engine that it never uses.
  const options = [command, '--no-audit', '--no-fund', '--loglevel=error'];
  const npm = spawn(isWindows ? 'npm.cmd' : 'npm', options, {
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: isWindows,
  });
  mkdirSync('build', { recursive: true });
  writeFileSync(INSTALLING, String(npm.pid));
  const [status] = await once(npm, 'exit');
  rmSync(INSTALLING, { force: true });
  return status === 0;
}

function read(file) {
  return existsSync(file) ? readFileSync(file, 'utf8') : undefined;
}
