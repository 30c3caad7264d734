/*
 * Finds the program of a Chromium-family browser to start. QM_BROWSER, when set, decides alone: it
 * leads to a program or the search ends in an error. Otherwise the commands on the PATH and the
 * usual install folders are tried, and those that can be started are kept. Only when none is left
 * is Chromium installed, and that needs root and apt-get.
 */
import { execFileSync } from 'node:child_process';
import { accessSync, constants, existsSync, statSync } from 'node:fs';
import { homedir } from 'node:os';
import { delimiter, join } from 'node:path';

/**
 * In order of preference: onPath tries one command in every folder before the next, so "chromium"
 * in the last folder comes before "google-chrome" in the first.
 */
const COMMANDS = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'msedge',
  'microsoft-edge',
];

const SNAP = '/snap/bin/chromium';

/** The Chromium-family browser whose windows the application uses. */
export function findBrowser(): string {
  // An empty QM_BROWSER counts as not set.
  const { QM_BROWSER, PATH = '' } = process.env;
  if (QM_BROWSER) {
    const named = programOf(QM_BROWSER);
    const program = [named, ...onPath(PATH, [named])].find(isProgram);
    if (program) return program;
    throw new Error(`QM_BROWSER is "${QM_BROWSER}", which is no program that can be started.`);
  }
  // The sort is stable, so apart from moving snaps to the end it keeps the order of the search.
  const found = [...onPath(PATH), ...usualPaths(process.platform, homedir(), process.env)]
    .filter(isProgram)
    // One from the snap store may not write to the profile's hidden folder.
    .sort((a, b) => Number(isSnap(a)) - Number(isSnap(b)))[0];
  if (found) return found;
  if (canInstall()) return installChromium();
  throw new Error(
    'Quillmeridian needs Chromium, Chrome or Edge: install one, or name its program in QM_BROWSER.',
  );
}

/** On macOS an application is a folder, and its program lies in it. */
export function programOf(path: string): string {
  // "/Applications/Chromium.app/" gives the name "Chromium" and so
  // "/Applications/Chromium.app/Contents/MacOS/Chromium". A path without ".app" at its end comes
  // back unchanged.
  const [, name] = /([^/]+)\.app\/?$/.exec(path) ?? [];
  return name ? join(path, 'Contents', 'MacOS', name) : path;
}

export function isSnap(path: string): boolean {
  // Ubuntu's /usr/bin/chromium-browser only starts the snap.
  return path.startsWith('/snap/') || (/chromium-browser$/.test(path) && existsSync(SNAP));
}

function onPath(path: string, commands = COMMANDS): string[] {
  // On Windows "chrome" becomes "chrome.exe" and "chrome.exe" stays. Elsewhere the suffix is
  // empty, which every name ends with, so names are left alone.
  const suffix = process.platform === 'win32' ? '.exe' : '';
  const folders = path.split(delimiter);
  return commands.flatMap((name) =>
    folders.map((folder) => join(folder, name.endsWith(suffix) ? name : name + suffix)),
  );
}

function isProgram(path: string): boolean {
  try {
    // Throws for a missing file, which counts as no program. Folders can pass it too, hence the
    // second check.
    accessSync(path, constants.X_OK);
    return statSync(path).isFile();
  } catch {
    return false;
  }
}

/** Where the system's installers put browsers that the PATH does not name. */
export function usualPaths(
  system: string,
  home: string,
  environment: Record<string, string | undefined>,
): string[] {
  if (system === 'darwin') {
    const folders = ['/Applications', `${home}/Applications`];
    const names = ['Google Chrome', 'Chromium', 'Microsoft Edge'];
    return folders.flatMap((folder) => names.map((name) => programOf(`${folder}/${name}.app`)));
  }
  if (system === 'win32') {
    const roots = ['LOCALAPPDATA', 'PROGRAMFILES', 'PROGRAMFILES(X86)'].flatMap(
      (name) => environment[name] ?? [],
    );
    const programs = [
      'Google\\Chrome\\Application\\chrome.exe',
      'Chromium\\Application\\chrome.exe',
      'Microsoft\\Edge\\Application\\msedge.exe',
    ];
    return programs.flatMap((program) => roots.map((root) => `${root}\\${program}`));
  }
  return ['/opt/google/chrome/chrome', '/opt/microsoft/msedge/msedge', SNAP];
}

function canInstall(): boolean {
  // Windows has no getuid, so the comparison fails there without an error.
  return process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
}

function installChromium(): string {
  console.log('No browser found: installing chromium…');
  const errorsOnly = { stdio: ['ignore', 'ignore', 'inherit'] as ['ignore', 'ignore', 'inherit'] };
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  // A failing command throws, so the path is returned only after both have succeeded.
  execFileSync('apt-get', ['update', '-qq'], { ...errorsOnly, env });
  execFileSync('apt-get', ['install', '-y', '-qq', 'chromium'], { ...errorsOnly, env });
  return '/usr/bin/chromium';
}
