import { type ChildProcess, spawn } from 'node:child_process';
import { mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { findBrowser } from '@host/desktop/findBrowser';
import { chromium, type Page } from 'playwright-core';
import { signInOnce } from '../e2e/signedIn';

/**
 * A browser program that notes when it is started and opens a port to look into its windows. A test
 * run has such a port too, but would be slower, for its requests are watched.
 */
export function watchedBrowser(profile: string): string {
  mkdirSync(profile, { recursive: true });
  signInOnce(profile);
  const program = join(profile, 'browser.sh');
  const lines = [
    '#!/bin/sh',
    'echo > "$0.started"',
    `exec '${findBrowser()}' --remote-debugging-port=0 "$@"`,
  ];
  writeFileSync(program, `${lines.join('\n')}\n`, { mode: 0o755 });
  return program;
}

export function browserStartedAt(profile: string): number {
  return statSync(join(profile, 'browser.sh.started')).mtimeMs;
}

/** Starts the workbench as a user does. */
export function startWorkbench(profile: string, environment = {}): ChildProcess {
  return spawn(process.execPath, ['setup/start.mjs'], {
    env: {
      ...process.env,
      ...environment,
      QM_USER_DATA: profile,
      QM_BROWSER: watchedBrowser(profile),
    },
    stdio: 'ignore',
  });
}

/** The first window's page, once the browser has had its time to start unwatched. */
export async function inspect(profile: string): Promise<Page> {
  await new Promise((resolve) => setTimeout(resolve, 2500));
  const [port] = readFileSync(join(profile, 'browser', 'DevToolsActivePort'), 'utf8').split('\n');
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  const page = browser.contexts()[0]?.pages()[0];
  if (!page) throw new Error('the browser shows no window');
  return page;
}
